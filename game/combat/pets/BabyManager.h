#pragma once
#include <map>

#include "game/combat/pets/Pet.h"
#include "game/core/Singleton.h"

/// The pets in a room. The server's frames list which pets each hero has. The pets of the player's hero act here, and
/// this reports what they do; the pets of others follow the frames.
class BabyManager : public Singleton<BabyManager> {
public:
    /// Makes a pet that a frame lists for a hero, unless the hero has it already.
    void checkBaby(const Baby& listed, PlayerEvent& hero);
    /// Passes on what a frame says about another hero's pet, unless the pet is hidden.
    void updateBaby(const Baby& listed);

    /// What the pets of the player's hero do, for the next message. Null without pets. After the hero's fall this stays
    /// as it was until the hero comes back.
    const Json* getMyBabiesJsonData();
    /// Forgets the pets of the player's hero, because a new life begins.
    void clear();

private:
    struct Known {
        Ref<Pet> pet;
        Ref<PlayerEvent> hero;
    };
    std::map<std::string, Known> m_BabyBaseList;
    std::vector<Ref<Pet>> m_MyBabyList;
    std::shared_ptr<Json> m_MyBabies;  // their states, for the next message
};
