#include "Actions.h"

#include <algorithm>
#include <cmath>

namespace art {

namespace {

using Json = nlohmann::ordered_json;

double rounded(double value) { return std::round(value * 100) / 100; }

/// One action: keys of bones, pictures of the eyes, events.
class Action {
public:
    explicit Action(double length) { json_["length"] = rounded(length); }

    /// Keys (time, degrees) of a bone, the easing that of all.
    Action& turn(const char* bone, const std::vector<std::pair<double, double>>& keys,
                 const char* easing = "sineInOut") {
        for (const auto& [time, angle] : keys)
            json_["bones"][bone]["rotate"].push_back({rounded(time), rounded(angle), easing});
        return *this;
    }
    Action& move(const char* bone, const std::vector<std::array<double, 3>>& keys,
                 const char* easing = "sineInOut") {
        return vectors(bone, "move", keys, easing);
    }
    Action& scale(const char* bone, const std::vector<std::array<double, 3>>& keys,
                  const char* easing = "sineInOut") {
        return vectors(bone, "scale", keys, easing);
    }
    Action& eyes(const std::vector<std::pair<double, const char*>>& keys) {
        for (const auto& [time, picture] : keys)
            json_["slots"]["eyes"]["picture"].push_back({rounded(time), picture});
        return *this;
    }
    Action& event(double time, const char* name) {
        json_["events"].push_back({rounded(time), name});
        return *this;
    }
    operator Json() const { return json_; }

private:
    Action& vectors(const char* bone, const char* what,
                    const std::vector<std::array<double, 3>>& keys, const char* easing) {
        for (const auto& [time, x, y] : keys)
            json_["bones"][bone][what].push_back({rounded(time), rounded(x), rounded(y), easing});
        return *this;
    }

    Json json_;
};

Action idle() {
    Action action(3.2);
    action.move("body", {{0, 0, 0}, {0.8, 0, -3}, {1.6, 0, 0}, {2.4, 0, -3}, {3.2, 0, 0}})
        .turn("head", {{0, 0}, {0.9, 1.6}, {1.7, 0}, {2.5, -1.2}, {3.2, 0}})
        .turn("armA", {{0, 0}, {0.8, 4}, {1.6, 0}, {2.4, 4}, {3.2, 0}})
        .turn("armB", {{0, 0}, {0.8, -4}, {1.6, 0}, {2.4, -4}, {3.2, 0}})
        .turn("tail", {{0, -4}, {0.8, 8}, {1.6, -4}, {2.4, 8}, {3.2, -4}})
        .scale("wing", {{0, 1, 1}, {0.8, 0.93, 1}, {1.6, 1, 1}, {2.4, 0.93, 1}, {3.2, 1, 1}})
        .eyes({{0, "eyes"}, {2.7, "eyes_shut"}, {2.82, "eyes"}});
    return action;
}

/// A walk, or a run when it is quick.
Action walk(double length, double stride, double hop, double lean) {
    const double quarter = length / 4;
    Action action(length);
    action.turn("legA", {{0, stride}, {2 * quarter, -stride}, {length, stride}})
        .turn("legB", {{0, -stride}, {2 * quarter, stride}, {length, -stride}})
        .turn("armA", {{0, -stride}, {2 * quarter, stride * 0.6}, {length, -stride}})
        .turn("armB", {{0, stride}, {2 * quarter, -stride * 0.6}, {length, stride}})
        .move("body", {{0, 0, 0},
                       {quarter, 0, hop},
                       {2 * quarter, 0, 0},
                       {3 * quarter, 0, hop},
                       {length, 0, 0}})
        .turn("body", {{0, lean}, {length, lean}})
        .turn("head", {{0, -lean},
                       {quarter, 2 - lean},
                       {2 * quarter, -lean},
                       {3 * quarter, -2 - lean},
                       {length, -lean}})
        .turn("tail", {{0, 6}, {2 * quarter, -8}, {length, 6}})
        .scale("wing", {{0, 1, 1},
                        {quarter, 0.8, 1},
                        {2 * quarter, 1, 1},
                        {3 * quarter, 0.8, 1},
                        {length, 1, 1}});
    return action;
}

struct Stroke {
    double back, forth;  // degrees of the arm
    double lean, reach;  // of the body, at the blow
    double hand;         // how the thing in the hand turns with it
};
Stroke strokeOf(Fight fight, bool other) {
    switch (fight) {
        case Fight::Shot:
            return {-60, -92, -4, 8, 0};
        case Fight::Spell:
            return {-70, -160, -5, 6, 10};
        case Fight::Throw:
            return {40, -110, 10, -12, 30};
        default:
            return other ? Stroke{-20, -120, 10, -26, 95} : Stroke{-175, -48, 14, -30, 78};
    }
}

/// Draws back before each blow and strikes at its very moment.
Action fightAction(Fight fight, const Timeline& time, double vigour) {
    Action action(time.end);
    std::vector<std::pair<double, double>> arm = {{0, 0}}, other = {{0, 0}}, hand = {{0, 0}},
                                           body = {{0, 0}};
    std::vector<std::array<double, 3>> step = {{0, 0, 0}};
    double before = 0;
    for (size_t i = 0; i < time.blows.size(); ++i) {
        const double blow = time.blows[i], ready = blow - std::min(0.12, (blow - before) * 0.35);
        const Stroke stroke = strokeOf(fight, i % 2);
        const double more = vigour * (i + 1 == time.blows.size() ? 1.3 : 1);
        const double back = before + (ready - before) * 0.75;
        for (const double at : {back, ready}) {
            arm.emplace_back(at, stroke.back);
            hand.emplace_back(at, 0);
            body.emplace_back(at, -stroke.lean * 0.8 * more);
            other.emplace_back(at, 30);
            step.push_back({at, 10 * more, i ? 0 : 6 * more});
        }
        arm.emplace_back(blow, stroke.forth);
        hand.emplace_back(blow, stroke.hand);
        body.emplace_back(blow, stroke.lean * more);
        other.emplace_back(blow, -40);
        step.push_back({blow, stroke.reach * more, 0});
        before = blow;
        action.event(blow, "damage");
    }
    const double rest = std::min(time.end, before + 0.2), home = std::min(time.end, before + 0.5);
    for (auto* keys : {&arm, &hand, &body, &other}) {
        keys->emplace_back(rest, keys->back().second * 0.9);
        keys->emplace_back(home, 0);
    }
    step.push_back({home, 0, 0});
    action.turn("armA", arm).turn("handA", hand).turn("body", body).turn("armB", other);
    action.move("body", step).eyes({{0, "eyes"}});
    return action;
}

/// "[[60, 20, 80], …]": blows at the running sums, the last of which is the end.
Timeline timeline(const std::string& times) {
    Timeline result;
    double sum = 0;
    const Json lists = Json::parse(times, nullptr, false);
    if (lists.is_array() && !lists.empty() && lists[0].is_array())
        for (const Json& length : lists[0])
            result.blows.push_back(sum += length.get<double>() / 100);
    if (result.blows.size() < 2) return {{0.67}, 1.67};
    result.end = result.blows.back();
    result.blows.pop_back();
    return result;
}

std::vector<Timeline> timelines(const std::string& all) {
    std::vector<Timeline> result;
    for (size_t at = 0; at < all.size(); at = all.find('/', at) + 1)
        result.push_back(timeline(all.substr(at, all.find('/', at) - at)));
    return result;
}

Action hurt() {
    Action action(0.45);
    action.turn("body", {{0, 0}, {0.08, -16}, {0.45, 0}}, "out:2")
        .move("body", {{0, 0, 0}, {0.08, 14, 0}, {0.45, 0, 0}}, "out:2")
        .turn("head", {{0, 0}, {0.1, -12}, {0.45, 0}})
        .turn("armA", {{0, 0}, {0.1, -50}, {0.45, 0}})
        .turn("armB", {{0, 0}, {0.1, 50}, {0.45, 0}})
        .eyes({{0, "eyes_hurt"}, {0.4, "eyes"}});
    return action;
}

Action dead() {
    Action action(0.9);
    action
        .turn("rig", {{0, 0}, {0.15, -10}, {0.5, -88}, {0.6, -80}, {0.7, -88}, {0.9, -88}}, "in:2")
        .move("rig", {{0, 0, 0}, {0.15, 6, 12}, {0.5, 6, 34}, {0.9, 6, 34}})
        .turn("armA", {{0, 0}, {0.3, -80}, {0.6, -30}})
        .turn("armB", {{0, 0}, {0.3, 70}, {0.6, 20}})
        .eyes({{0, "eyes_hurt"}});
    return action;
}

Action win() {
    Action action(1.2);
    action
        .move("rig", {{0, 0, 0}, {0.15, 0, 0}, {0.4, 0, 26}, {0.65, 0, 0}, {1.2, 0, 0}}, "sineOut")
        .scale("rig", {{0, 1, 1},
                       {0.15, 1.06, 0.92},
                       {0.4, 0.97, 1.05},
                       {0.65, 1.05, 0.93},
                       {0.85, 1, 1},
                       {1.2, 1, 1}})
        .turn("armA", {{0, -150}, {0.6, -170}, {1.2, -150}})
        .turn("armB", {{0, 150}, {0.6, 170}, {1.2, 150}})
        .turn("tail", {{0, -8}, {0.3, 14}, {0.6, -8}, {0.9, 14}, {1.2, -8}})
        .eyes({{0, "eyes_happy"}});
    return action;
}

Action sing() {
    Action action(1.2);
    action.turn("armA", {{0, -120}, {0.6, -135}, {1.2, -120}})
        .turn("armB", {{0, 120}, {0.6, 135}, {1.2, 120}})
        .move("body", {{0, 0, 0}, {0.6, 0, 6}, {1.2, 0, 0}})
        .turn("head", {{0, -4}, {0.6, 4}, {1.2, -4}})
        .eyes({{0, "eyes_shut"}});
    return action;
}

/// The great blow that two fighters share: the camera comes close, then hit follows hit.
Action combo(Fight fight, const Timeline& time) {
    Action action = fightAction(fight, time, 1.6);
    const double first = time.blows.front();
    action.event(std::min(0.05, first / 3), "showCamera")
        .event(first * 0.5, "showPower")
        .event(time.blows.back() - 0.02, "showLight")
        .scale("camera",
               {{0, 1, 1}, {first, 1.25, 1.25}, {time.blows.back(), 1.25, 1.25}, {time.end, 1, 1}})
        .move("camera", {{0, 0, 0}, {first, -30, 0}, {time.end, 0, 0}});
    return action;
}

}  // namespace

nlohmann::ordered_json actions(Fight fight, const std::string& attack, const std::string& skills,
                               const std::string& combined) {
    Json all;
    all["attack"] = fightAction(fight, timeline(attack.substr(0, attack.find('/'))), 1);
    all["dead"] = dead();
    all["idle"] = idle();
    all["move"] = walk(0.72, 24, 5, 2);
    all["run"] = walk(0.48, 40, 10, 9);
    std::vector<Timeline> own = timelines(skills);
    own.resize(3, {{0.8}, 1.8});
    all["skill1"] = fightAction(fight, own[0], 1.3);
    all["skill2"] = fightAction(Fight::Spell, own[1], 1.2);
    all["skill3"] = fightAction(fight == Fight::Blow ? Fight::Throw : fight, own[2], 1.5);
    all["underattack"] = hurt();
    all["win"] = win();
    all["combo"] = combo(fight, timeline(combined.substr(0, combined.find('/'))));
    all["sing"] = sing();
    all["stand"] = all["idle"];
    all["animation"] = all["run"];
    all["star"] = all["win"];  // for who shows up when a fight is won
    all["1"] = all["idle"];    // chests to choose from count what they do
    all["2"] = win().event(0.65, "shake");
    return all;
}

}  // namespace art
