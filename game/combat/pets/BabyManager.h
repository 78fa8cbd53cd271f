#pragma once
#include <map>

#include "game/combat/pets/Pet.h"
#include "game/core/Singleton.h"

/// The pets in a room, where heroes have those that the server's frames list for them. Those of the own hero act here,
/// and this tells what they do; the others follow the frames.
class BabyManager : public Singleton<BabyManager> {
public:
    /// A hero's frame lists this pet: makes it, unless the hero has it already.
    void checkBaby(const Baby& listed, PlayerEvent& hero);
    /// What a frame says of another hero's pet. One that is hidden hears nothing.
    void updateBaby(const Baby& listed);

    /// What the own hero's pets do, for the next message; none without pets. Those of a fallen hero keep their last
    /// word until it comes back.
    const Json* getMyBabiesJsonData();
    /// The own hero begins a new life, with other pets.
    void clear();

private:
    struct Known {
        Ref<Pet> pet;
        Ref<PlayerEvent> hero;
    };
    std::map<std::string, Known> m_BabyBaseList;
    std::vector<Ref<Pet>> m_MyBabyList;
    std::shared_ptr<Json> m_MyBabies;  // of each of those
};
