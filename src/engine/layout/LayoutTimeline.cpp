/*
 * Turns the tracks of a layout's animation into a timeline and plays it on nodes. Reading pairs
 * each track with a row of a fixed property table, which supplies either a reader and a setter for
 * numbers on a curve or a maker of steps that jump at their times. Each start of the action makes
 * a run of its own, while the timeline is shared and constant. The run finds its nodes at the
 * first seek, then sets curve values, then steps, and last tells of events. Steps and events must
 * be in order of time, which reading ensures by sorting.
 */
#include "engine/layout/LayoutTimeline.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"
#include "engine/ui/Slider.h"

namespace engine {

namespace {

using Numbers = LayoutTimeline::Numbers;
using Property = LayoutTimeline::Property;
using Step = LayoutTimeline::Step;
using Track = LayoutTimeline::Track;

// ---- the properties ----------------------------------------------------------------------------

Numbers one(const Entry& value) { return {value.number(0)}; }
Numbers two(const Entry& value) { return {value.pair({}).x, value.pair({}).y}; }
// The parts become doubles so that a curve can pass through values between two keys; setColor
// brings them back with Color::part.
Numbers colour(const Entry& value) {
    const Color color = value.color();
    return {double(color.r), double(color.g), double(color.b)};
}

void setPosition(Node& node, const Numbers& v) { node.setPosition(v[0], v[1]); }
void setSize(Node& node, const Numbers& v) { node.forceSize({v[0], v[1]}); }
void setScale(Node& node, const Numbers& v) { node.setScale(v[0], v[1]); }
void setRotation(Node& node, const Numbers& v) { node.setRotation(v[0]); }
void setOpacity(Node& node, const Numbers& v) { node.setOpacity(v[0]); }
void setColor(Node& node, const Numbers& v) {
    node.setColor({Color::part(v[0]), Color::part(v[1]), Color::part(v[2])});
}
// A node that is neither a bar nor a slider is left as it is.
void setPercent(Node& node, const Numbers& v) {
    if (auto* bar = dynamic_cast<Progress*>(&node)) bar->setPercent(v[0]);
    if (auto* slider = dynamic_cast<Slider*>(&node)) slider->setPercent(v[0]);
}

Step visibility(const Entry& value) {
    return [visible = value.truth(true)](Node& node) { node.setVisible(visible); };
}
Step order(const Entry& value) {
    return [z = value.whole(0, -1'000'000, 1'000'000)](Node& node) { node.setZ(z); };
}
// The name is taken while reading, so playing doesn't need the entry any more. readTrack compares
// a row's step with this function to know which tracks hold pictures.
Step picture(const Entry& value) {
    return [name = value.text()](Node& node) {
        if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setPicture(name);
    };
}

// A row has either read and set, or step alone. readTrack chooses by step, and show calls set only
// when the curve has keys, so a row must not lack both. Tracks keep pointers into this table.
constexpr Property PROPERTIES[] = {
    {"pos", two, setPosition},          {"size", two, setSize},
    {"scale", two, setScale},           {"rotation", one, setRotation},
    {"opacity", one, setOpacity},       {"color", colour, setColor},
    {"percent", one, setPercent},       {"visible", nullptr, nullptr, visibility},
    {"img", nullptr, nullptr, picture}, {"z", nullptr, nullptr, order},
};

// ---- reading -----------------------------------------------------------------------------------

Track readTrack(const Entry& source) {
    Track track{source["node"].text()};
    const auto property = std::ranges::find(PROPERTIES, source["prop"].text(), &Property::name);
    // This must not return, since the next line dereferences what was found.
    if (property == std::end(PROPERTIES)) source["prop"].fail("there is no such property");
    track.property = &*property;
    source["keys"].each([&](const Entry& key) {
        // A key is [time, value, ease]. The ease is optional and matters to curves only; a step
        // ignores it.
        const double time = key.at(0).number(0);
        const Entry value = key.at(1);
        if (!value.given()) key.fail("[time, value] is expected");
        if (property->step == picture) track.pictures.push_back(value.text());
        if (property->step)
            track.steps.emplace_back(time, property->step(value));
        else
            track.curve.add({time, property->read(value), Ease(key.at(2).text("linear"))});
    });
    // Target::show searches this list by halves and needs the order. Being stable, the sort keeps
    // keys of equal time as they stand in the file, so the last of them wins.
    std::ranges::stable_sort(track.steps, {}, &std::pair<double, Step>::first);
    return track;
}

// ---- playing -----------------------------------------------------------------------------------

/// One pass over the nodes below the one on which it runs.
class TimelineRun : public ActionRun {
public:
    using EventCall = std::function<void(const std::string&)>;
    TimelineRun(LayoutTimeline::Ptr line, EventCall onEvent)
        : line_(std::move(line)), onEvent_(std::move(onEvent)) {}

    void seek(Node& node, double time) override {
        // The node is known only from here on, so the names are looked up at the first seek and
        // not again.
        if (!std::exchange(begun_, true)) findTargets(node);
        // Nodes that are gone by now are skipped.
        for (Target& target : targets_)
            if (const NodePtr moved = target.node.lock()) target.show(*moved, time);
        const auto& events = line_->events;
        // The index only grows, so a run tells of an event once, even if time goes back. It moves
        // on before the call. A callback may stop the action, hence the check before each event.
        while (nextEvent_ < events.size() && events[nextEvent_].first <= time + SAME_TIME &&
               !presentActionStopped()) {
            callBack(onEvent_, events[nextEvent_++].second);
        }
    }

private:
    struct Target {
        // Refers into the timeline, which line_ keeps alive as long as the run.
        const Track& track;
        std::weak_ptr<Node> node;
        long shown = 0;  ///< the number of steps that were reached

        void show(Node& moved, double time) {
            if (!track.curve.empty()) track.property->set(moved, track.curve.at(time));
            const auto next = std::ranges::upper_bound(track.steps, time + SAME_TIME, {},
                                                       &std::pair<double, Step>::first);
            // With steps at 0, 1 and 2, a seek to 1.5 reaches two, so the step at 1 runs. Another
            // to 1.7 reaches two again and does nothing. A leap from 0.5 to 2.5 runs only the step
            // at 2. Before the first step nothing runs, and nothing is undone.
            const long reached = next - track.steps.begin();
            if (reached != std::exchange(shown, reached) && reached > 0)
                std::prev(next)->second(moved);
        }
    };

    // An empty name means the node itself. A track whose node isn't found is left out silently.
    void findTargets(Node& node) {
        for (const Track& track : line_->tracks)
            if (Node* target = track.node.empty() ? &node : node.find(track.node))
                targets_.push_back({track, target->weak_from_this()});
    }

    LayoutTimeline::Ptr line_;
    EventCall onEvent_;
    std::vector<Target> targets_;
    size_t nextEvent_ = 0;
    bool begun_ = false;
};

}  // namespace

LayoutTimeline::Ptr LayoutTimeline::read(const std::string& name, const Entry& source) {
    const auto line = std::make_shared<LayoutTimeline>();
    line->name = name;
    source["tracks"].each([&](const Entry& track) { line->tracks.push_back(readTrack(track)); });
    source["events"].each([&](const Entry& event) {
        line->events.emplace_back(event.at(0).number(0), event.at(1).text());
    });
    std::ranges::stable_sort(line->events, {}, &std::pair<double, std::string>::first);
    // Without a length in the file the last key of any track decides; events don't count. A curve
    // that ends at 2, a step at 3 and an event at 5 give 3.
    for (const Track& track : line->tracks) {
        line->length = std::max(line->length, track.curve.end());
        if (!track.steps.empty()) line->length = std::max(line->length, track.steps.back().first);
    }
    // At least a frame, so that even one that only sets values can be played for ever.
    line->length = std::max(FRAME, source["length"].number(line->length));
    return line;
}

// The timeline is captured by shared pointer, so the action may outlive whoever read it.
Action LayoutTimeline::play(const Ptr& timeline, std::function<void(const std::string&)> onEvent) {
    return {timeline->length, [timeline, onEvent = std::move(onEvent)] {
                return std::make_unique<TimelineRun>(timeline, onEvent);
            }};
}

}  // namespace engine
