/*
 * Checks sound at three levels: how AudioSource turns distance into volume and side, how Mixer
 * blends voices into samples, and how the Sound from openSound behaves with SDL's dummy driver.
 * For the first, Speaker takes the place of the real output and keeps a list of voices that tests
 * can read or clear. The mixer is tested without a device, by asking it for samples and measuring
 * them.
 */
#include "engine/device/Sound.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/device/AudioSource.h"
#include "engine/device/Mixer.h"
#include "engine/object/World.h"

namespace {

/// Plays nothing, but records how loud each voice would be and from which side it would come.
struct Speaker final : Sound {
    struct Heard {
        float volume, side;
    };
    std::map<Voice, Heard> voices;
    Voice last = 0;

    float length(SoundName) override { return 1; }
    Voice play(SoundName, float volume, float side, bool, float) override {
        // A silent sound gets no voice. Because 0 means none, the numbers start at 1.
        if (volume <= 0) return 0;
        voices[++last] = {volume, side};
        return last;
    }
    void change(Voice voice, float volume, float side) override {
        // Without this check the index operator would bring a stopped voice back to life.
        if (isPlaying(voice)) voices[voice] = {volume, side};
    }
    void stop(Voice voice) override { voices.erase(voice); }
    bool isPlaying(Voice voice) override { return voices.contains(voice); }
    void playMusic(SoundName, float) override {}
    void makeWay(float) override {}
    void muteMusic(bool) override {}
    void muteEffects(bool) override {}
    void pause(bool) override {}
};

TEST(AudioSourceTest, AFireIsHeardFromNearbyAndFromItsSide) {
    Game game;
    auto& speaker = static_cast<Speaker&>(game.provide<Sound>(std::make_unique<Speaker>()));
    AudioSource& fire = game.world().add<AudioSource>("fire");
    fire.range = 10;
    fire.volume = 0.8f;
    fire.loops = true;
    // Moves the listener and runs one step, in which the source adjusts its voice. No voice at all
    // is reported as volume 0.
    const auto heardFrom = [&](float x) {
        game.part<Ears>().position = {x, 0, 0};
        game.step();
        return speaker.voices.empty() ? Speaker::Heard{0, 0} : speaker.voices.begin()->second;
    };
    // The fire starts while the listener is out of range, so it must begin to sound later, when he
    // comes near.
    heardFrom(-50);
    fire.play();
    EXPECT_TRUE(speaker.voices.empty());
    // At 5 of 10 units the factor is 0.75, and 0.8 times 0.75 is 0.6. The side is positive because
    // the fire is to the right of the listener.
    EXPECT_FLOAT_EQ(heardFrom(-5).volume, 0.6f);
    EXPECT_FLOAT_EQ(heardFrom(-5).side, 0.5f);
    // The curve replaces the usual fall with distance. It is read at the distance itself: 0.25 at
    // 5 units, times 0.8, gives 0.2.
    fire.rollOff = Curve({{0, 1}, {5, 0.25f}});
    EXPECT_FLOAT_EQ(heardFrom(5).volume, 0.2f);
    EXPECT_EQ(heardFrom(20).volume, 0);
    fire.flat = true;
    EXPECT_FLOAT_EQ(heardFrom(20).volume, 0.8f);
    fire.mute(true);
    EXPECT_EQ(heardFrom(0).volume, 0);
    fire.mute(false);
    // A looping source must notice that its voice is gone and start another.
    speaker.voices.clear();  // as when the player mutes all effects for a while
    EXPECT_GT(heardFrom(0).volume, 0);
    fire.object().hide();
    EXPECT_TRUE(speaker.voices.empty());

    playAt("exp"_sound, {6, 0, 0}, 0.5f);  // halfway to where such sounds become silent
    // The listener is still at 0, so this one is out of reach and gets no voice. The one voice
    // left is the sound at 6, with half of its 0.5.
    playAt("exp"_sound, {13, 0, 0}, 0.5f);
    ASSERT_EQ(speaker.voices.size(), 1u);
    EXPECT_FLOAT_EQ(speaker.voices.begin()->second.volume, 0.25f);
}

TEST(AudioSourceTest, ABurstNearbyIsHeardThoughAnotherHasJustBegunFarAway) {
    Game game;
    auto& mixer = static_cast<Mixer&>(game.provide<Sound>(std::make_unique<Mixer>()));
    // The far burst goes first. A sound that has just begun is not started a second time, and that
    // rule must not let the faint burst at 9 swallow the loud one at 0.
    for (const float x : {9.0f, 0.0f}) {
        AudioSource& burst = game.world().add<AudioSource>("burst");
        burst.clip = "explosion"_sound;
        burst.transform().setPosition({x, 0, 0});
        burst.play();
    }
    game.step();
    std::vector<vec2> moments(Mixer::rate / 5);
    mixer.mix(moments);
    EXPECT_GT(std::ranges::max(moments, {}, &vec2::x).x, 0.4f);
}

TEST(SoundTest, EffectsAreMutedSeparatelyAndMeasuredWithoutADeviceToo) {
    // With the dummy driver SDL opens an audio device that needs no hardware.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Game game;
    const std::unique_ptr<Sound> sound = openSound();
    unsetenv("SDL_AUDIODRIVER");
    EXPECT_GT(sound->length("levelup"_sound), 0.2f);
    // Silence has no device, yet must give nearly the same length.
    EXPECT_NEAR(sound->length("levelup"_sound), Silence().length("levelup"_sound), 0.02f);
    EXPECT_EQ(sound->length("missing"_sound), 0);

    const Sound::Voice first = sound->play("levelup"_sound, 1);
    EXPECT_TRUE(sound->isPlaying(first));
    sound->stop(first);
    const Sound::Voice second = sound->play("levelup"_sound, 1);
    sound->stop(first);  // must not stop the sound that took its channel
    EXPECT_TRUE(sound->isPlaying(second));
    sound->muteMusic(true);
    EXPECT_TRUE(sound->isPlaying(second));
    sound->muteEffects(true);
    EXPECT_FALSE(sound->isPlaying(second));
    EXPECT_EQ(sound->play("levelup"_sound, 1), 0);
    sound->muteEffects(false);
    EXPECT_NE(sound->play("levelup"_sound, 1), 0);
}

TEST(SoundTest, TheSoundCardMaySleepWhileTheGameIsAway) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const std::unique_ptr<Sound> sound = openSound();
    sound->pause(true);
    EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO));
    sound->pause(false);
    EXPECT_TRUE(SDL_WasInit(SDL_INIT_AUDIO));
    // Removed only now, because the end of the pause opens the device anew and needs the dummy
    // driver again.
    unsetenv("SDL_AUDIODRIVER");
}

TEST(MixerTest, TheMixNeverClicksOrClips) {
    Game game;
    Mixer mixer;
    vec2 last{0};
    float loudest = 0, greatestStep = 0;
    // Mixes the next stretch and measures only that one. The last sample is kept between calls, so
    // a jump at the seam of two stretches counts as well.
    const auto hear = [&](float seconds) {
        std::vector<vec2> moments(static_cast<std::size_t>(seconds * Mixer::rate));
        mixer.mix(moments);
        loudest = greatestStep = 0;
        for (const vec2 moment : moments) {
            loudest = std::max(loudest, std::abs(moment.x));
            greatestStep = std::max(greatestStep, std::abs(moment.x - std::exchange(last, moment).x));
        }
    };
    constexpr float click = 0.1f;
    mixer.playMusic("music_lobby"_sound, 0.5f);
    hear(1);
    EXPECT_GT(loudest, 0.05f);
    mixer.playMusic("music_arena"_sound, 0.5f);
    // Long enough to catch the change from one piece to the other, where a hard cut would show as
    // a large step between two samples.
    hear(0.2f);
    EXPECT_LT(greatestStep, click) << "one piece fades into the next";
    mixer.pause(true);
    hear(0.1f);
    EXPECT_LT(greatestStep, click);
    // The stretch before was the fade, so this one has to be silent throughout.
    hear(0.1f);
    EXPECT_EQ(loudest, 0) << "the app is away";
    mixer.pause(false);
    // From here on only effects are to be heard, and the limits below apply to them alone.
    mixer.muteMusic(true);
    hear(0.5f);

    const Sound::Voice jingle = mixer.play("victory"_sound, 1);
    hear(1);
    mixer.stop(jingle);
    hear(0.1f);
    EXPECT_LT(greatestStep, click);
    // After a stop the sound has to fade to nearly zero within the 0.1 seconds just mixed.
    EXPECT_LT(std::abs(last.x), 0.001f);

    // Eight different sounds at full volume start together, so that their sum has to be held below
    // the limit of 0.9.
    for (const SoundName one : {"explosion"_sound, "fellground"_sound, "dead1"_sound, "voice_brimstone"_sound,
                                "hitother1"_sound, "hitother2"_sound, "burst_cracker"_sound, "voice_spikes"_sound})
        mixer.play(one, 1);
    EXPECT_EQ(mixer.play("explosion"_sound, 1), 0) << "it has just begun";
    hear(0.3f);
    EXPECT_GT(loudest, 0.5f);
    EXPECT_LE(loudest, 0.9f);
}

}  // namespace
