/*
 * Builds the movements of a jointed figure as JSON: each action has a length, and may have keys
 * for bones, pictures of the eyes and timed events. Most actions are written as whole poses, which
 * posed() splits into keys for the bones. A fight starts from a text of durations: timeline()
 * turns it into moments of blows, styleOf() picks the strokes, and fightAction() sets poses round
 * each blow; combo() adds effects, a camera and a tossed enemy. Keys stay in the order of the
 * calls and nothing sorts them, so moments must be handed over in rising time.
 */
#include "Actions.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace art {

double rounded(double value) { return std::round(value * 100) / 100; }

namespace {

using Json = nlohmann::ordered_json;

/// One action: keys of bones, pictures of the eyes, events.
class Action {
public:
    // The length is set first and so stands first in the result, as ordered_json keeps names in
    // the order they were added. The other parts appear only once something is added to them.
    explicit Action(double length) { json_["length"] = rounded(length); }

    /// Keys (time, degrees) of a bone, the easing that of all.
    Action& turn(const char* bone, const std::vector<std::pair<double, double>>& keys,
                 const char* easing = "sineInOut") {
        // Bracket access creates what is missing on the way, and push_back makes a list of a null,
        // so a bone needs no setup. A second call for the same bone adds to its list, which
        // posed() relies on when it hands over one key at a time.
        for (const auto& [time, angle] : keys)
            json_["bones"][bone]["rotate"].push_back({rounded(time), rounded(angle), easing});
        return *this;
    }
    // A key is time, x and y.
    Action& move(const char* bone, const std::vector<std::array<double, 3>>& keys,
                 const char* easing = "sineInOut") {
        return vectors(bone, "move", keys, easing);
    }
    // These are factors, so 1, 1 leaves the bone as it is.
    Action& scale(const char* bone, const std::vector<std::array<double, 3>>& keys,
                  const char* easing = "sineInOut") {
        return vectors(bone, "scale", keys, easing);
    }
    Action& eyes(const std::vector<std::pair<double, const char*>>& keys) {
        for (const auto& [time, picture] : keys)
            json_["slots"]["eyes"]["picture"].push_back({rounded(time), picture});
        return *this;
    }
    // Events stand in the order of the calls, not of their times: combo() adds showPower after the
    // damage of the blows, though it comes before them.
    Action& event(double time, const char* name) {
        json_["events"].push_back({rounded(time), name});
        return *this;
    }
    // Lets actions() assign an Action straight to a name in its JSON. It hands out a copy, so the
    // result outlives a temporary such as win().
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

// The first and last keys of each bone are equal, so the action can repeat without a jump: the
// tail starts at -4 and is back there at 3.2. The head turns a tenth of a second later than the
// arms, which keeps the two from moving in step. The blink lasts from 2.7 to 2.82.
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

// ---- poses -------------------------------------------------------------------------------------

/// How a figure stands at one moment. It looks to the left; angles are degrees, anticlockwise.
struct Pose {
    // Negative x is ahead, since the figure looks to the left.
    double x = 0, y = 0;  ///< of the whole figure, in points
    double tilt = 0;      ///< of the whole figure, round its feet
    // The width gives way as the height grows: posed() scales across by 2 - tall, so a figure 1.06
    // tall is 0.94 wide.
    double tall = 1;      ///< stretched, or squashed
    // Of the body, and of the head. posed() takes the lean off the hand again, so leaning doesn't
    // spoil the aim.
    double lean = 0, nod = 0;
    double arm = 0;  ///< the near one: -90 points ahead
    double aim = 0;  ///< of what it holds, whatever the arm does: a blade is up at -35, ahead at 55
    double reach = 0;  ///< the shoulder comes forward, which keeps the weapon out of the face
    double other = 0;  ///< the far arm
    // The legs turn by this angle in opposite directions, legA by minus and legB by plus, so a
    // negative stride swaps them.
    double stride = 0;
    double flutter = 0;  ///< of cape, wings and tail
    const char* eyes = "eyes";
};

// A pose and the time at which it is reached. posed() needs at least one of these, because the
// time of the last is the length of the action.
struct Moment {
    double time;
    Pose pose;
    const char* easing = "sineInOut";  ///< towards it
};

/// From pose to pose; bones that never stir get no keys.
Action posed(const std::vector<Moment>& moments) {
    Action action(moments.back().time);
    // Tells whether some moment differs from a default Pose in one of these fields. It asks all
    // the moments, not just the one at hand, so a bone gets a key at each moment or none. With
    // keys only where it differs, it would lack those that bring it back to rest.
    const auto stirs = [&](std::initializer_list<double Pose::*> parts) {
        return std::ranges::any_of(parts, [&](double Pose::*part) {
            return std::ranges::any_of(
                moments, [&](const Moment& moment) { return moment.pose.*part != Pose{}.*part; });
        });
    };
    // Nothing is shown before the first moment, so that one writes its picture, and later ones
    // only when the name changes. The four moments of hurt() thus give two keys: eyes_hurt at 0
    // and eyes at 0.45.
    std::string_view eyes;
    for (const auto& [at, pose, easing] : moments) {
        if (stirs({&Pose::x, &Pose::y})) action.move("rig", {{at, pose.x, pose.y}}, easing);
        if (stirs({&Pose::tilt})) action.turn("rig", {{at, pose.tilt}}, easing);
        if (stirs({&Pose::tall})) action.scale("rig", {{at, 2 - pose.tall, pose.tall}}, easing);
        if (stirs({&Pose::lean})) action.turn("body", {{at, pose.lean}}, easing);
        if (stirs({&Pose::nod})) action.turn("head", {{at, pose.nod}}, easing);
        // Minus, because reaching forward means going left.
        if (stirs({&Pose::reach})) action.move("armA", {{at, -pose.reach, 0}}, easing);
        if (stirs({&Pose::stride}))
            action.turn("legA", {{at, -pose.stride}}, easing)
                .turn("legB", {{at, pose.stride}}, easing);
        if (stirs({&Pose::flutter}))
            action.turn("wing", {{at, pose.flutter}}, easing)
                .turn("tail", {{at, pose.flutter}}, easing);
        // Arms and hand get keys at each moment without asking stirs(). The hand turns by what
        // lean and arm leave of the aim: at the blow of CHOP that is 80 + 58 - 13 = 125, and 13 -
        // 58 + 125 is 80 again. The tilt isn't taken off, so the weapon turns along with the whole
        // figure.
        action.turn("armA", {{at, pose.arm}}, easing)
            .turn("handA", {{at, pose.aim - pose.arm - pose.lean}}, easing)
            .turn("armB", {{at, pose.other}}, easing);
        if (std::exchange(eyes, pose.eyes) != pose.eyes) action.eyes({{at, pose.eyes}});
    }
    return action;
}

// ---- on the way --------------------------------------------------------------------------------

/// A walk, or a run when it is quick.
Action walk(double length, double stride, double hop, double lean) {
    // Side is 1 or -1 with one leg or the other ahead, and 0 where they pass. The near arm swings
    // round a point a little ahead: at a stride of 24 it goes between 9.6 and -24, while the far
    // one goes between -24 and 24.
    const auto step = [&](double side) {
        return Pose{.tall = 1 - hop / 200,
                    .lean = lean,
                    .nod = -lean / 2,
                    .arm = (side * 0.7 - 0.3) * stride,
                    .aim = 12 + side * 8,
                    .reach = 2,
                    .other = -side * stride,
                    .stride = side * stride,
                    .flutter = lean};
    };
    // Between two steps the legs are together, and the figure is off the ground and stretched as
    // much as a step squashes it: 1.035 against 0.965 for a hop of 7.
    Pose between = step(0);
    between.y = hop;
    between.tall = 1 + hop / 200;
    between.flutter = lean * 1.8;
    // The cycle ends with the step it began with, so it can repeat. The figure stays at x 0;
    // covering ground is not part of the action.
    return posed({{0, step(1)},
                  {length / 4, between, "sineIn"},
                  {length / 2, step(-1), "sineOut"},
                  {length * 3 / 4, between, "sineIn"},
                  {length, step(1), "sineOut"}});
}

// ---- in a fight --------------------------------------------------------------------------------

/// The pose before a blow, and at its very moment.
struct Stroke {
    Pose ready, blow;
};

// clang-format off
const Stroke CHOP = {
    {.x = 8, .tall = 1.03, .lean = -11, .nod = -4, .arm = -110, .aim = -38, .reach = 15, .other = 40, .stride = -8},
    {.x = -22, .tall = 0.95, .lean = 13, .nod = -4, .arm = -58, .aim = 80, .reach = 7, .other = 45, .stride = 32, .flutter = 12}};
// Goes from low to high: the arm from 25 to -105, the aim from 140 to -8. Fields left out keep the
// defaults of Pose, and C++ wants the named ones in the order of their declaration.
const Stroke RISING = {
    {.x = -4, .tall = 0.92, .lean = 10, .arm = 25, .aim = 140, .other = -20, .stride = 20},
    {.x = -20, .y = 8, .tall = 1.06, .lean = -7, .arm = -105, .aim = -8, .reach = 15, .other = 55, .stride = 26, .flutter = 14}};
// The aim hardly changes, from 52 to 55, so the weapon travels along its own length while x goes
// from 14 to -32.
const Stroke THRUST = {
    {.x = 14, .tall = 0.95, .lean = -9, .arm = 30, .aim = 52, .other = -25, .stride = 14},
    {.x = -32, .tall = 0.94, .lean = 12, .nod = -8, .arm = -92, .aim = 55, .reach = 11, .other = 65, .stride = 42, .flutter = 18}};
// Ready hangs in the air at 46, and the blow comes with the landing, at y 0 and squashed to 0.85.
const Stroke LEAP = {
    {.x = -4, .y = 46, .tilt = -8, .tall = 1.07, .lean = -8, .arm = -115, .aim = -36, .reach = 15, .other = 95, .stride = 30, .flutter = 22},
    {.x = -28, .tall = 0.85, .lean = 17, .arm = -56, .aim = 88, .reach = 9, .other = 60, .stride = 38, .flutter = 8}};
// The blow throws the figure back, here from x -3 to 9, and likewise in KNEEL and VAULT.
const Stroke SHOOT = {
    {.x = -3, .tall = 0.97, .lean = -6, .nod = 5, .arm = -62, .aim = 10, .reach = 10, .other = -65, .stride = 20},
    {.x = 9, .tall = 1.02, .lean = -9, .arm = -72, .aim = 4, .reach = 15, .other = 60, .stride = 24, .flutter = -6}};
// Both poses keep y at -5 and the stride at 52, so the figure stays down between them.
const Stroke KNEEL = {
    {.x = -6, .y = -5, .tall = 0.9, .lean = 5, .nod = -4, .arm = -74, .aim = 10, .reach = 10, .other = -70, .stride = 52},
    {.x = 12, .y = -5, .tall = 0.93, .lean = -6, .arm = -76, .aim = 2, .reach = 15, .other = 75, .stride = 52, .flutter = -10}};
const Stroke VAULT = {
    {.x = 10, .y = 44, .tilt = 10, .tall = 1.05, .arm = -72, .aim = 16, .reach = 11, .other = -65, .stride = 34, .flutter = 18},
    {.x = 22, .y = 36, .tilt = -6, .arm = -72, .aim = 26, .reach = 15, .other = 85, .stride = 20, .flutter = 6}};
const Stroke CAST = {
    {.x = 6, .y = 4, .tall = 1.04, .lean = -9, .nod = -5, .arm = -98, .aim = -30, .reach = 15, .other = 70},
    {.x = -12, .tall = 0.96, .lean = 9, .nod = -4, .arm = -80, .aim = 42, .reach = 11, .other = 45, .stride = 22, .flutter = 12}};
// The eyes are shut only in the first pose; the second leaves them at the default and so opens
// them at the blow. SOAR does the same.
const Stroke INVOKE = {
    {.tall = 0.86, .lean = 8, .nod = 9, .arm = -12, .aim = 20, .other = -25, .stride = 14, .eyes = "eyes_shut"},
    {.y = 20, .tall = 1.08, .lean = -7, .nod = -7, .arm = -108, .aim = -18, .reach = 16, .other = 105, .stride = 16, .flutter = 16}};
const Stroke SOAR = {
    {.x = 4, .y = 42, .tall = 1.05, .lean = -6, .nod = -7, .arm = -100, .aim = -20, .reach = 16, .other = 100, .stride = -10, .flutter = 20, .eyes = "eyes_shut"},
    {.x = -12, .y = 28, .tilt = 12, .lean = 5, .arm = -82, .aim = 46, .reach = 12, .other = 60, .stride = 24, .flutter = 24}};
// clang-format on

/// The strokes of an action with many blows take turns; the first one named ends it.
using Strokes = std::vector<const Stroke*>;
// Holds pointers to the constants above, which live as long as the program, so copies of a Style
// stay good.
struct Style {
    Strokes attack, skill1, skill2, skill3, combo;
};

// Lists play backwards towards the last blow: four blows of the default combo are CHOP, RISING,
// THRUST, LEAP, and a fifth would put another LEAP in front. The default case serves Fight::Blow
// and any number that the enum doesn't name.
Style styleOf(Fight fight) {
    switch (fight) {
        case Fight::Shot:
            return {{&SHOOT}, {&KNEEL}, {&INVOKE}, {&VAULT}, {&VAULT, &KNEEL, &SHOOT}};
        case Fight::Smite:
            return {
                {&RISING, &THRUST}, {&LEAP, &CAST}, {&INVOKE}, {&SOAR}, {&SOAR, &RISING, &CHOP}};
        case Fight::Spell:
            return {{&CAST}, {&SOAR, &CAST}, {&INVOKE}, {&LEAP, &CAST}, {&SOAR, &INVOKE, &CAST}};
        default:
            return {{&CHOP, &RISING},
                    {&LEAP, &RISING, &CHOP},
                    {&INVOKE},
                    {&THRUST},
                    {&LEAP, &THRUST, &RISING, &CHOP}};
    }
}

/// Draws back before each blow and strikes at its very moment.
Action fightAction(const Strokes& strokes, const Timeline& time) {
    // Needs at least one blow and one stroke, for the index below divides by the number of strokes
    // and the ending reads the last blow. timeline() and styleOf() provide both.
    std::vector<Moment> moments = {{0, {}}};
    for (size_t i = 0; i < time.blows.size(); ++i) {
        // Counted from the end, so the first stroke named falls on the last blow: two strokes over
        // three blows give the indices 0, 1, 0.
        const Stroke& stroke = *strokes[(time.blows.size() - 1 - i) % strokes.size()];
        const double before = moments.back().time, blow = time.blows[i];
        // The strike takes a tenth of a second, or 35% of the gap when blows follow closely: 0.2
        // apart leaves 0.07. So it begins after the blow before, and times keep rising.
        const double swing = blow - std::min(0.1, (blow - before) * 0.35);
        // A long wait goes by at rest, and a leap doesn't hang in the air.
        if (i == 0 && swing > 0.6) moments.push_back({swing - 0.5, {.tall = 0.94, .lean = 3}});
        // A pose a little short of ready, reached after 65% of the wait, so the figure creeps on
        // into ready and doesn't freeze. A first blow at 0.67 has its swing at 0.57 and this pose
        // at about 0.37.
        Pose drawn = stroke.ready;
        drawn.y *= 0.85;
        drawn.lean *= 0.8;
        // Measured from the moment pushed last, not from the blow before, as the pose of rest may
        // have come in between.
        moments.push_back(
            {moments.back().time + (swing - moments.back().time) * 0.65, drawn, "sineOut"});
        moments.push_back({swing, stroke.ready});
        moments.push_back({blow, stroke.blow, "in:2"});
    }
    // The last blow carries on a little, a tenth further in x and a fifth lower in y, for 0.2
    // seconds or 40% of the time left, whichever is shorter.
    const double last = time.blows.back(), left = time.end - last;
    Pose held = moments.back().pose;
    held.x *= 1.1;
    held.y *= 0.8;
    moments.push_back({last + std::min(0.2, left * 0.4), held, "sineOut"});
    // With enough time left, the figure is at rest half a second after the blow and waits there;
    // otherwise the return takes all that remains. A blow at 0.67 and an end at 1.67 give keys at
    // 0.87, 1.17 and 1.67.
    if (left > 0.55) moments.push_back({last + 0.5, {}});
    moments.push_back({time.end, {}});
    Action action = posed(moments);
    for (const double blow : time.blows) action.event(blow, "damage");
    return action;
}

/// Each blow tosses the victim higher, and the last one dashes him down.
void juggle(Action& action, const Timeline& time) {
    // The keys at 0 hold the victim in place until the first blow, which finds it at height 0 as
    // well.
    action.event(0.04, "showEnemy").move("enemy", {{0, 0, 0}}).turn("enemy", {{0, 0}});
    double height = 0;
    for (const double blow : time.blows) {
        // Told by its time and not its index, so a blow at the very moment of the last one counts
        // as last too.
        const bool last = blow == time.blows.back();
        // A blow catches the victim upright, fallen to 0.8 of its height, and a tenth of a second
        // later it is 16 above the new height. Over three blows y goes 0, 24, 6.4, 32, 12.8 and
        // finally -35.
        action.move("enemy", {{blow, 0, height * 0.8}}, "in:2").turn("enemy", {{blow, 0}});
        height = last ? -35 : height + 8;
        action
            .move("enemy", {{blow + 0.1, last ? -45.0 : -12.0, height + (last ? 0 : 16)}}, "out:2")
            .turn("enemy", {{blow + 0.1, last ? 80.0 : 18.0}}, "out:2");
    }
}

/// The great blow that two fighters share: power gathers, then hit follows hit.
Action combo(const Strokes& strokes, const Timeline& time, Staging staging) {
    Action action = fightAction(strokes, time);
    const double first = time.blows.front(), last = time.blows.back();
    // Blows at 0.6 and 0.8 put showPower at 0.12 and showLight at 0.62.
    action.event(first * 0.2, "showPower").event(last - 0.18, "showLight");
    // Strokes and events so far are the same for each staging; only CloseUp and Grab go on to move
    // the camera.
    if (staging == Staging::AtTarget) return action;

    action.event(0.02, "showCamera")
        .scale("camera", {{0, 1, 1}, {first, 1.2, 1.2}, {last, 1.25, 1.25}, {time.end, 1.1, 1.1}})
        .move("camera", {{0, 0, 0}, {first, 30, 0}, {time.end, 0, 0}});
    if (staging == Staging::Grab) juggle(action, time);
    return action;
}

// The recoil is there after 0.07 seconds, is held until 0.16 and fades by 0.45. Ahead is negative,
// so x 11 is a step back.
Action hurt() {
    const Pose hit{.x = 11,
                   .tilt = -9,
                   .tall = 0.93,
                   .lean = -8,
                   .nod = -9,
                   .arm = -45,
                   .aim = 40,
                   .reach = 5,
                   .other = 55,
                   .stride = 22,
                   .flutter = -12,
                   .eyes = "eyes_hurt"};
    return posed({{0, {.eyes = "eyes_hurt"}}, {0.07, hit, "out:2"}, {0.16, hit}, {0.45, {}}});
}

/// Thrown on its back, it comes to lie on its own shadow.
Action dead() {
    // One angle drives the limbs: the far arm goes the opposite way and the legs follow by half.
    // As posed() leaves the tilt in the aim, half of it comes off here: the last pose has 60 - 5 +
    // 41 = 96.
    const auto falling = [](double x, double y, double tilt, double arm) {
        return Pose{.x = x,
                    .y = y,
                    .tilt = tilt,
                    .arm = arm,
                    .aim = 60 + arm / 2 - tilt / 2,
                    .other = -arm,
                    .stride = -arm / 2,
                    .eyes = "eyes_hurt"};
    };
    // The body lands at 0.45, bounces from 22 to 31 and settles at 0.7. The last pose isn't rest,
    // so the action ends with the figure lying down.
    return posed({{0, {.eyes = "eyes_hurt"}},
                  {0.2, falling(-6, 26, -32, -70), "out:2"},
                  {0.45, falling(-48, 22, -82, -50), "in:2"},
                  {0.57, falling(-47, 31, -80, -65), "out:2"},
                  {0.7, falling(-46, 22, -82, -20), "in:2"},
                  {0.9, falling(-46, 22, -82, -10)}});
}

// ---- glad, and busy ----------------------------------------------------------------------------

Action win() {
    // Up lifts both arms, at 35 from -75 to -110 and from 85 to 120; below zero it lowers them for
    // the crouch before the jump. The stride equals the height, so the legs part only in the air.
    const auto cheer = [](double y, double tall, double up) {
        return Pose{.y = y,
                    .tall = tall,
                    .nod = -up / 4,
                    .arm = -75 - up,
                    .aim = -5 - up / 2,
                    .reach = 15,
                    .other = 85 + up,
                    .stride = y,
                    .flutter = up / 2,
                    .eyes = "eyes_happy"};
    };
    return posed({{0, cheer(0, 1, 0)},
                  {0.15, cheer(0, 0.9, -15)},
                  {0.4, cheer(26, 1.06, 35), "sineOut"},
                  {0.65, cheer(0, 0.92, 0), "sineIn"},
                  {0.9, cheer(0, 1.02, 25)},
                  {1.2, cheer(0, 1, 0)}});
}

Action sing() {
    // The swaying goes round a raised pose, not round rest: y runs between 1 and 9, the near arm
    // between -68 and -92.
    const auto sway = [](double side) {
        return Pose{.y = 5 + 4 * side,
                    .nod = 4 * side,
                    .arm = -80 - 12 * side,
                    .aim = -16 - 8 * side,
                    .reach = 15,
                    .other = 80 + 14 * side,
                    .flutter = 7 + 6 * side,
                    .eyes = "eyes_shut"};
    };
    return posed({{0, sway(-1)}, {0.6, sway(1)}, {1.2, sway(-1)}});
}

}  // namespace

Timeline timeline(const std::string& times) {
    Timeline result;
    double sum = 0;
    // Only the text before the first slash counts, or all of it without one. With exceptions off,
    // broken text becomes a value that is no array and ends in the default below. An item that
    // isn't a number still throws.
    const Json lists = Json::parse(times.substr(0, times.find('/')), nullptr, false);
    if (lists.is_array() && !lists.empty() && lists[0].is_array())
        for (const Json& length : lists[0])
            result.blows.push_back(sum += length.get<double>() / 100);
    // A single number can't be both a blow and an end. This fallback also guarantees fightAction()
    // its blow.
    if (result.blows.size() < 2) return {{0.67}, 1.67};
    // For [[60, 20, 80]] the sums are 0.6, 0.8 and 1.6: the last becomes the end and two blows
    // remain.
    result.end = result.blows.back();
    result.blows.pop_back();
    return result;
}

nlohmann::ordered_json actions(Fight fight, const std::string& attack, std::string skills,
                               const std::string& comboTimes, Staging staging) {
    const Style style = styleOf(fight);
    // Each call takes the first list off skills, so skills comes by value and the three calls must
    // keep their order. Without a slash, min() makes erase() take everything, and the skills still
    // to come get the default times.
    const auto nextSkill = [&] {
        const Timeline time = timeline(skills);
        skills.erase(0, std::min(skills.find('/'), skills.size()) + 1);
        return time;
    };
    Json all;
    all["attack"] = fightAction(style.attack, timeline(attack));
    all["dead"] = dead();
    all["idle"] = idle();
    all["move"] = walk(0.72, 24, 2.5, 3);
    all["run"] = walk(0.48, 44, 7, 11);
    all["skill1"] = fightAction(style.skill1, nextSkill());
    all["skill2"] = fightAction(style.skill2, nextSkill());
    all["skill3"] = fightAction(style.skill3, nextSkill());
    all["underattack"] = hurt();
    all["win"] = win();
    all["combo"] = combo(style.combo, timeline(comboTimes), staging);
    all["sing"] = sing();
    // These are copies, so the names on the right must be set by now: asking for one that isn't
    // there yet would add it as null.
    all["stand"] = all["idle"];
    all["animation"] = all["run"];
    all["star"] = all["win"];  // for who shows up when a fight is won
    all["1"] = all["idle"];    // chests to choose from count what they do
    // Built anew, because win itself must stay without the shake. At 0.65 the jump lands.
    all["2"] = win().event(0.65, "shake");
    return all;
}

}  // namespace art
