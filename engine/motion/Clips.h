#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/object/Component.h"
#include "engine/object/Signal.h"
#include "engine/object/Template.h"

/// The clips of one kind of figure, read from `assets/clips/NAME.xml`:
///
///     <clips>
///         <clip name="run" length="0.4" loops="yes">
///             <part path="body" y="0:0 0.1:0.15 0.2:0" sx="0:1 0.1:0.95 0.2:1"/>
///             <event time="0.2" name="step"/>
///         </clip>
///     </clips>
///
/// `then="stand"` names the clip that follows one that does not loop. `like="run"` starts from a copy of a clip above:
/// a part that is written again replaces the copied one.
///
/// A curve says how far a part moves from its place at rest: x y z move it, rx ry rz turn it by degrees, and sx sy sz
/// multiply its scale. So one set of clips fits every figure whose parts have these names.
struct ClipSet {
    struct Part {
        std::string path;  // empty: the object itself
        std::array<Curve, 9> curves;
    };
    struct Event {
        float time = 0;
        std::string name;
    };
    struct Clip {
        ClipName name;
        float length = 1;
        bool loops = false;
        ClipName then;  // the clip that follows; empty: it stays as it ends
        std::vector<Part> parts;
        std::vector<Event> events;
    };
    std::vector<Clip> clips;

    /// Anything invalid is left out and reported in `problems`.
    static ClipSet read(const std::filesystem::path& file, std::vector<Problem>& problems);
    const Clip* find(ClipName name) const;
};

/// Plays clips on an object and its children: `clips->crossFade("run"_clip, 0.1f)`.
class Clips final : public Component {
public:
    static constexpr int order = 100;
    static auto fields() { return Fields{field("set", &Clips::setName_), field("plays", &Clips::first_)}; }

    /// Plays a clip from its beginning, even if it is playing already: for hits and shots.
    void play(ClipName name) { crossFade(name, 0); }
    /// Blends into a clip from the current pose. If it is playing already, it just goes on: for standing and running.
    void crossFade(ClipName name, float seconds);
    bool isPlaying(ClipName name) const;
    bool isPlaying() const { return current_.clip && !current_.over; }
    ClipName playing() const { return current_.clip ? current_.clip->name : ClipName(); }
    /// Seconds of a clip at normal speed; 0 for an unknown one.
    float length(ClipName name) const;
    /// Whether a clip plays once and nothing follows it by itself.
    bool ends(ClipName name) const;
    void setSpeed(float speed) { speed_ = speed; }
    /// Sends the name of each event in a clip when its time has come.
    Signal<std::string_view> event;

    void onCreate() override;
    void onFrame() override;

private:
    struct Playing {
        const ClipSet::Clip* clip = nullptr;
        float time = 0;
        bool over = false;
    };
    struct Rest {  // a part and its place when no clip moves it
        std::string path;
        Ref<Object> object;
        vec3 position{0}, angles{0}, scale{1};
    };
    struct Pose {
        vec3 move{0}, turn{0}, scale{1};
    };
    const ClipSet::Clip* find(ClipName name) const;
    void advance(Playing& playing, bool tells);
    void show();
    static Pose poseOf(const Playing& playing, const std::string& path);

    std::string setName_;
    ClipName first_;
    std::shared_ptr<const ClipSet> set_;
    std::vector<Rest> rests_;
    Playing current_, before_;
    float fade_ = 0, fadeTime_ = 0;
    float speed_ = 1;
};

/// `co_await clipEnd(*clips)` waits until the current clip is over, replaced by another one, or hidden.
class ClipEnd final : public Wait {
public:
    explicit ClipEnd(Clips& clips) : clips_(clips), clip_(clips.playing()) {}
    bool isOver() override {
        return !clips_ || !clips_->isRunning() || !clips_->isPlaying() || clips_->playing() != clip_;
    }

private:
    Ref<Clips> clips_;
    ClipName clip_;
};
inline ClipEnd clipEnd(Clips& clips) { return ClipEnd(clips); }
