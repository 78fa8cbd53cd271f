#pragma once
#include "engine/device/Sound.h"
#include "engine/object/Component.h"

/// Where sounds are heard from: one for the game, kept at the hero or the camera by whoever moves it.
struct Ears {
    vec3 position{0};
};

/// Plays a clip at the place of its object: fainter with the distance from the ears, and to the side it comes from.
/// `<source clip="fire" loops="yes" plays="yes"/>`; with `music="yes"` it is the one piece of music instead.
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
    float range = 10;  ///< not heard from farther away
    Curve rollOff;     ///< volume by distance; without one it fades over the range, slowly at first
    bool loops = false;
    bool playsAtOnce = false;
    bool flat = false;  ///< the same from everywhere
    bool music = false;

    void play();
    void stop();
    void mute(bool muted);
    bool isMuted() const { return muted_; }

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

/// Plays a clip once at a point of the world; faint or silent when that is far from the `Ears`.
void playAt(SoundName clip, vec3 point, float volume = 1);
