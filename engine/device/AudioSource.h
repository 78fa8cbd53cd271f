#pragma once
#include "engine/device/Sound.h"
#include "engine/object/Component.h"

/// The position from which sounds are heard. The game has one, kept at the hero or the camera by whatever moves them.
struct Ears {
    vec3 position{0};
};

/// Plays a clip at the position of its object: quieter with the distance from the ears, and panned to the side it comes
/// from. `<source clip="fire" loops="yes" plays="yes"/>`; with `music="yes"` it plays as the game's music instead.
class AudioSource final : public Component {
public:
    static auto fields() {
        return Fields{field("clip", &AudioSource::clip),   field("volume", &AudioSource::volume),
                      field("range", &AudioSource::range), field("rollOff", &AudioSource::rollOff),
                      field("loops", &AudioSource::loops), field("plays", &AudioSource::playsAtOnce),
                      field("flat", &AudioSource::flat),   field("music", &AudioSource::music)};
    }

    SoundName clip;
    float volume = 1;
    float range = 10;  ///< silent beyond this distance
    Curve rollOff;     ///< volume by distance; without a curve it fades over the range, slowly at first
    bool loops = false;
    bool playsAtOnce = false;
    bool flat = false;  ///< equally loud everywhere
    bool music = false;

    void play();
    void stop();
    void mute(bool muted);

    void onEnable() override;
    void onLateFrame() override;
    void onDisable() override { stop(); }

private:
    struct Heard {
        float volume, side;
    };
    Heard heard() const;
    void begin();

    Sound::Voice voice_ = 0;
    bool plays_ = false, muted_ = false;
};

/// Plays a clip once at a point of the world; quieter with the distance from the `Ears`.
void playAt(SoundName clip, vec3 point, float volume = 1);
