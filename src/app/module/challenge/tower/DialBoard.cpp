/*
 * Turns a ring of eight levels under a fixed pointer. The ring's angle is firstAngle_ plus
 * angleDelta_: a drag or a snap changes only the second, and the first takes it over when the
 * movement ends. place derives everything visible from that sum, including selected_, so it has to
 * run after each change of either. A touch ends in a snap that brings the chosen level exactly to
 * the pointer.
 */
#include "app/module/challenge/tower/DialBoard.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/config/challenge/TowerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/TowerData.h"
#include "app/module/common/icons/BaseIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::tower {

using namespace engine;

namespace {

constexpr int LEVELS = 8;
// Eight levels have seven gaps between them, so a step is 168 / 7 = 24 degrees: level 1 lies at 0,
// level 8 at 168.
constexpr double RADIUS = 210, ARC = 168, STEP = ARC / (LEVELS - 1);
constexpr double SNAP_TIME = 0.2, DRAG_BEGINS = 5, HALO_SPEED = 100;

double angleOf(int level) { return (level - 1) * STEP; }

double onArc(double degrees) { return std::clamp(degrees, 0.0, ARC); }

}  // namespace

DialBoard::DialBoard() : View("View/Tower/DialBoard.csb") {
    setName("dial");
    setSize({});
    for (int level = 1; level <= LEVELS; ++level) {
        Sprite& button = item(level).get<Sprite>("btn");
        button.setPicture("View/Tower/tower_icon_level_" + std::to_string(level) + ".png");
        button.onTouch(
            [this, level](TouchPhase phase, const Touch& touch) { onItem(level, phase, touch); });
    }
    perFrame([this](double dt) {
        Node& halo = item(selected_).get("halo");
        halo.setRotation(std::fmod(halo.rotation() + dt * HALO_SPEED, 360));
    });
    place();
}

Node& DialBoard::item(int level) const { return get("level_" + std::to_string(level)); }

void DialBoard::select(int level) {
    // The clamp also covers the highest open level, so the result is 1 to 8 whatever the record
    // says.
    level = std::clamp(level < 1 ? ixo.user->tower.getMaxLevel() : level, 1, LEVELS);
    stop(snap_);
    firstAngle_ = angleOf(level);
    angleDelta_ = 0;
    place();
    onSelected(level);
}

void DialBoard::place() {
    const TowerData& tower = ixo.user->tower;
    const double base = onArc(firstAngle_ + angleDelta_);
    // Rounds to the nearest level, and a tie goes to the lower one. At 30 degrees, 1.25 - 0.5
    // rounds up to 1, which is level 2; at 12 degrees, 0.5 - 0.5 is 0, which is level 1.
    selected_ = int(std::ceil(base / STEP - 0.5)) + 1;
    for (int level = 1; level <= LEVELS; ++level) {
        Node& each = item(level);
        // The level whose own angle equals base comes to 0 degrees, the rightmost point of the
        // ring.
        const double angle = radians(base - angleOf(level));
        each.setPosition(RADIUS * std::cos(angle), RADIUS * std::sin(angle));
        for (const char* mark : {"halo", "mask"}) each.get(mark).setVisible(level == selected_);
        // A level is open when its condition is reached and the level before it is passed; level 1
        // has none before it.
        const bool open =
            tower.checkLevelReached(level) && (level == 1 || tower.checkPass(level - 1));
        common::setGrayed(each.get("btn"), !open);
    }
    const Difficult_towerRow* row = towerRow(*ixo.data, selected_);
    Label& needed = get<Label>("lab_open");
    needed.setVisible(row && !tower.checkLevelReached(selected_));
    if (needed.visible())
        needed.setText(std::to_string(row->Condition) + ixo.text("tower.leader_level_ending"));
}

void DialBoard::onItem(int level, TouchPhase phase, const Touch& touch) {
    if (phase == TouchPhase::Began) {
        // A touch during a snap completes it at once, so the drag starts from a ring at rest.
        if (running(snap_)) endSnap();
        selectedBefore_ = selected_;
        dragged_ = false;
        return;
    }
    const Vec2 way = touch.position - touch.start;
    // Measured from the start of the touch, so it replaces the last value and isn't added to it. A
    // move of 88 in y gives 88 / 210 in radians, about 24 degrees or one level.
    angleDelta_ = way.y / RADIUS * 180 / PI;
    // Once set it stays set, so a drag that returns to its start doesn't count as a tap.
    dragged_ |= std::abs(way.x) > DRAG_BEGINS || std::abs(way.y) > DRAG_BEGINS;
    place();
    if (phase == TouchPhase::Moved) return;

    // The clamp takes away what was dragged beyond either end, so the snap starts from where the
    // ring is seen.
    firstAngle_ = onArc(firstAngle_ + std::exchange(angleDelta_, 0));
    // A drag chooses the level at the pointer, a tap the level that was touched.
    const int chosen = dragged_ ? selected_ : level;
    if (chosen != selectedBefore_) onSelected(chosen);
    snapTo(chosen);
}

void DialBoard::snapTo(int level) {
    stop(snap_);
    snapTarget_ = level;
    // The way is worked out once, as firstAngle_ stays the same until endSnap.
    const auto turn = [this, way = angleOf(level) - firstAngle_](Node&, double progress) {
        angleDelta_ = progress * way;
        place();
    };
    snap_ = run(act::sequence(act::tween(SNAP_TIME, turn), act::call([this] { endSnap(); })));
}

void DialBoard::endSnap() {
    stop(snap_);
    firstAngle_ = angleOf(snapTarget_);
    angleDelta_ = 0;
    place();
}

}  // namespace game::tower
