/*
 * Reads clip files and plays them on the parts of an object. Reader turns the XML into a ClipSet
 * and collects problems as it goes; load() reports them, and ClipSets keeps each set so that
 * players with the same set name share it. onCreate() records where each part rests, which must
 * happen before a clip moves it. From then on crossFade() chooses the clip, onFrame() advances its
 * time and sends events, and show() writes rest and pose together to the transforms.
 */
#include "engine/motion/Clips.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <set>

#include "engine/base/Assets.h"
#include "engine/object/Game.h"

static const Registered<Clips> registered{"clips"};

const ClipSet::Clip* ClipSet::find(ClipName name) const {
    // The first clip with a name wins. The result points into `clips`, so it holds only while that
    // vector stays unchanged.
    const auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

namespace {

class Reader {
public:
    Reader(const std::filesystem::path& file, std::vector<Problem>& problems) : file_(file), problems_(problems) {}

    ClipSet read() {
        ClipSet set;
        // A file that cannot be read counts as empty text, which then fails to parse and is
        // reported below.
        text_ = readFile(file_).value_or("");
        pugi::xml_document document;
        if (const auto result = document.load_buffer(text_.data(), text_.size()); !result) {
            report(result.offset, result.description());
            return set;
        }
        const auto clips = document.child("clips").children("clip");
        for (const pugi::xml_node xml : clips) {
            // `set` holds only the clips read so far, so `like` finds nothing further down, nor
            // the clip itself.
            ClipSet::Clip clip = modelOf(xml, set);
            fill(clip, xml);
            for (const pugi::xml_node xmlPart : xml.children("part")) {
                ClipSet::Part part;
                fill(part, xmlPart);
                // Drops the part copied from the model, or an earlier one with the same path in
                // this clip: the last one counts. Events are not replaced but added to the copied
                // ones.
                std::erase_if(clip.parts, [&](const ClipSet::Part& old) { return old.path == part.path; });
                clip.parts.push_back(std::move(part));
            }
            for (const pugi::xml_node event : xml.children("event")) fill(clip.events.emplace_back(), event);
            set.clips.push_back(std::move(clip));
        }
        // Checked when all clips are known, since `then` may name one further down.
        for (const pugi::xml_node xml : clips)
            if (const auto then = ClipName::fromOutside(xml.attribute("then").value());
                !then.empty() && !set.find(then))
                report(xml.offset_debug(), "there is no clip '" + std::string(then) + "'");
        return set;
    }

private:
    /// The clip that a new one is a copy of (`like`), which must stand above it; empty without one.
    ClipSet::Clip modelOf(const pugi::xml_node& xml, const ClipSet& above) {
        const auto like = ClipName::fromOutside(xml.attribute("like").value());
        if (like.empty()) return {};
        if (const ClipSet::Clip* model = above.find(like)) return *model;
        report(xml.offset_debug(), "there is no clip '" + std::string(like) + "' above");
        return {};
    }

    template <class T>
    T& fill(T& what, const pugi::xml_node& xml) {
        // An invalid attribute is reported, and the others still apply. The type of `what` decides
        // which give() is called.
        for (const pugi::xml_attribute one : xml.attributes())
            if (!give(what, one.name(), one.value()))
                report(xml.offset_debug(),
                       "<" + std::string(xml.name()) + "> cannot have " + one.name() + "=\"" + one.value() + "\"");
        return what;
    }
    static bool give(ClipSet::Clip& clip, std::string_view name, std::string_view value) {
        if (name == "name") return parse(value, clip.name);
        if (name == "loops") return parse(value, clip.loops);
        if (name == "then") return parse(value, clip.then);
        // modelOf() has already dealt with it; it is accepted here only so that it is not
        // reported.
        if (name == "like") return true;
        float length = 0;
        // The length must be above 0 because advance() divides by it in fmod. A refused value
        // leaves the clip's earlier length in place.
        if (name != "length" || !parse(value, length) || length <= 0) return false;
        clip.length = length;
        return true;
    }
    static bool give(ClipSet::Part& part, std::string_view name, std::string_view value) {
        static constexpr std::array<std::string_view, 9> names{"x", "y", "z", "rx", "ry", "rz", "sx", "sy", "sz"};
        if (name == "path") return parse(value, part.path);
        // The place in `names` is the index of the curve: "ry" fills curve 4. poseOf() reads the
        // curves by the same numbers, so the two must be changed together.
        const auto place = std::ranges::find(names, name);
        return place != names.end() && parse(value, part.curves[static_cast<std::size_t>(place - names.begin())]);
    }
    static bool give(ClipSet::Event& event, std::string_view name, std::string_view value) {
        return name == "name" ? parse(value, event.name) : name == "time" && parse(value, event.time);
    }
    void report(std::ptrdiff_t offset, const std::string& message) {
        const auto line = 1 + std::count(text_.begin(), text_.begin() + offset, '\n');
        problems_.push_back({file_.string(), static_cast<int>(line), message});
    }

    const std::filesystem::path& file_;
    std::vector<Problem>& problems_;
    std::string text_;
};

}  // namespace

ClipSet ClipSet::read(const std::filesystem::path& file, std::vector<Problem>& problems) {
    return Reader(file, problems).read();
}

static std::shared_ptr<const ClipSet> load(const std::string& name) {
    const auto file = Game::current().part<Assets>().find("clips/" + name, ".xml");
    if (!file) fault("there are no clips '" + name + "'");
    std::vector<Problem> problems;
    // A missing file gives an empty set, not a null one, so onCreate() keeps it and does not look
    // for the file again.
    auto set = std::make_shared<const ClipSet>(file ? ClipSet::read(*file, problems) : ClipSet{});
    for (const Problem& problem : problems) fault(problem.text());
    return set;
}

namespace {
struct ClipSets {  // each file is read once per game
    std::map<std::string, std::shared_ptr<const ClipSet>> all;
    std::set<std::string> missed;  // each reported once
};
}  // namespace

void Clips::onCreate() {
    // A reference into the map: assigning to it also stores the set for the next player.
    auto& known = Game::current().part<ClipSets>().all[setName_];
    if (!known) known = load(setName_);
    // Sharing ownership keeps the clip pointers in `current_` and `before_` valid.
    set_ = known;
    // Goes through all clips, not just the first to play, so that show() can put a part back to
    // rest when the present clip leaves it out.
    for (const ClipSet::Clip& clip : set_->clips)
        for (const ClipSet::Part& part : clip.parts) {
            if (std::ranges::find(rests_, part.path, &Rest::path) != rests_.end()) continue;
            Object* moved = part.path.empty() ? &object() : object().child(part.path);
            if (!moved) continue;  // a figure need not have every part
            const Transform& place = moved->transform();
            rests_.push_back({part.path, moved, place.position(), place.angles(), place.scale()});
        }
    if (!first_.empty()) play(first_);
}

const ClipSet::Clip* Clips::find(ClipName name) const {
    const ClipSet::Clip* clip = set_ ? set_->find(name) : nullptr;
    // emplace() tells whether the name is new to `missed`, so each missing clip is reported once
    // per game, not once per player.
    if (!clip && set_ && Game::current().part<ClipSets>().missed.emplace(setName_ + "/" + std::string(name)).second)
        fault("clips '" + setName_ + "' have no '" + std::string(name) + "'");
    return clip;
}

void Clips::crossFade(ClipName name, float seconds) {
    const ClipSet::Clip* clip = find(name);
    if (!clip) return;
    // Only a blend lets a running clip go on. With 0 seconds, as from play(), or after its end, it
    // starts again.
    if (seconds > 0 && current_.clip == clip && !current_.over) return;
    before_ = current_;
    current_ = {clip};
    fade_ = 0;
    // With no earlier clip there is nothing to blend from, so the new one shows fully at once.
    fadeTime_ = before_.clip ? seconds : 0;
    show();
}

bool Clips::isPlaying(ClipName name) const { return isPlaying() && current_.clip->name == name; }

float Clips::length(ClipName name) const {
    const ClipSet::Clip* clip = find(name);
    return clip ? clip->length : 0;
}

bool Clips::ends(ClipName name) const {
    const ClipSet::Clip* clip = find(name);
    return !clip || (!clip->loops && clip->then.empty());
}

void Clips::advance(Playing& playing, bool tells) {
    if (!playing.clip || playing.over) return;
    const ClipSet::Clip& clip = *playing.clip;
    const float from = playing.time, to = from + Game::stepTime * speed_;
    const bool ends = to >= clip.length;
    playing.time = to;
    if (ends) {
        playing.over = !clip.loops;
        // A loop keeps the time beyond its end, so it does not drift: 0.41 in a clip of 0.4 goes
        // on at 0.01.
        playing.time = clip.loops ? std::fmod(to, clip.length) : clip.length;
    }
    if (!tells || event.empty()) return;
    for (const auto& [time, name] : clip.events) {
        // Each step covers `from` up to but not including `to`, so an event on the border is sent
        // once, by the next step. In a loop of 0.4 that goes from 0.39 to 0.41, an event at 0.395
        // has passed, and one at 0 has passed again, as 0 + 0.4 < 0.41.
        const bool passed = time >= from && (time < to || ends);  // also one at the very end
        const bool passedAgain = clip.loops && time + clip.length < to;
        if (passed || passedAgain) event(name);
        if (playing.clip != &clip) return;  // the listener started another clip
    }
}

void Clips::onFrame() {
    if (!current_.clip) return;
    // Read before advance(), so that the frame in which a clip ends still shows its last key and
    // starts `then` just once.
    const bool wasOver = current_.over;
    advance(current_, true);
    if (fade_ < fadeTime_) {
        fade_ += Game::stepTime;
        // The old clip keeps moving while it fades out, but sends no more events.
        advance(before_, false);
    } else if (wasOver) {
        return;  // rests at its last key
    }
    if (current_.over && !wasOver && !current_.clip->then.empty()) return crossFade(current_.clip->then, 0.1f);
    show();
}

Clips::Pose Clips::poseOf(const Playing& playing, const std::string& path) {
    Pose pose;
    if (!playing.clip) return pose;
    // A part that the clip does not mention gets the neutral pose: no move, no turn and a scale of
    // 1, which means its place at rest.
    const auto part = std::ranges::find(playing.clip->parts, path, &ClipSet::Part::path);
    if (part == playing.clip->parts.end()) return pose;
    const auto at = [&](std::size_t i, float rest) {
        return part->curves[i].empty() ? rest : part->curves[i].at(playing.time);
    };
    pose.move = {at(0, 0), at(1, 0), at(2, 0)};
    pose.turn = {at(3, 0), at(4, 0), at(5, 0)};
    pose.scale = {at(6, 1), at(7, 1), at(8, 1)};
    return pose;
}

void Clips::show() {
    // 0.05 seconds into a blend of 0.1 gives 0.5. Without a blend both times are 0, and the
    // comparison avoids dividing by 0.
    const float part = fade_ < fadeTime_ ? fade_ / fadeTime_ : 1;
    for (const Rest& rest : rests_) {
        if (!rest.object) continue;
        Pose pose = poseOf(current_, rest.path);
        if (part < 1) {
            const Pose old = poseOf(before_, rest.path);
            // Angles are mixed as plain numbers: halfway between 350 and 10 degrees is 180, not 0.
            pose = {glm::mix(old.move, pose.move, part), glm::mix(old.turn, pose.turn, part),
                    glm::mix(old.scale, pose.scale, part)};
        }
        Transform& place = rest.object->transform();
        // Set from the place at rest, not from the present one, so that poses do not add up from
        // frame to frame. Other changes to these parts are overwritten whenever this runs.
        place.setPosition(rest.position + pose.move);
        place.setAngles(rest.angles + pose.turn);
        place.setScale(rest.scale * pose.scale);
    }
}
