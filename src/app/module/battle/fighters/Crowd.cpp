#include "app/module/battle/fighters/Crowd.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/fighters/BattleRoleList.h"

namespace game::battle {

namespace {

constexpr int LANES = 3;
constexpr double SPEED = 160;  ///< points a second

struct Member {
    BattleBaseRole* role;
    double x;          ///< where the fight has it
    double place = 0;  ///< where it would stand if the whole lane stood shoulder to shoulder from 0
};

/// Neighbours who touch. They stand so that, weighed, they have moved as little as possible.
struct Huddle {
    size_t size;
    double weight;
    double shift;  ///< from the members' `place` to the stage
};

/// The nearest, since units cross from one to another.
int laneAt(double y) {
    constexpr double APART = positionY(1) - positionY(2);
    return std::clamp(int(std::lround((positionY(1) - y) / APART)) + 1, 1, LANES);
}

/// A figure's head and arms reach beyond its body.
double roomOf(const Member& member) { return 1.3 * member.role->body().width; }

std::vector<Huddle> huddlesOf(const std::vector<Member>& lane) {
    std::vector<Huddle> huddles;
    for (const Member& member : lane) {
        Huddle last{1, std::pow(roomOf(member), 2), member.x - member.place};
        for (; !huddles.empty() && huddles.back().shift > last.shift; huddles.pop_back()) {
            const Huddle& left = huddles.back();
            const double weight = left.weight + last.weight;
            last = {left.size + last.size, weight,
                    (left.shift * left.weight + last.shift * last.weight) / weight};
        }
        huddles.push_back(last);
    }
    return huddles;
}

void spreadLane(std::vector<Member>& lane, double step) {
    std::ranges::stable_sort(lane, {}, [](const Member& member) { return std::round(member.x); });
    for (size_t i = 1; i < lane.size(); ++i)
        lane[i].place = lane[i - 1].place + (roomOf(lane[i - 1]) + roomOf(lane[i])) / 2;

    auto member = lane.begin();
    for (const Huddle& huddle : huddlesOf(lane))
        for (size_t i = 0; i < huddle.size; ++i, ++member) {
            BattleBaseRole& role = *member->role;
            const double wanted = member->place + huddle.shift - member->x;
            if (!role.isPause()) role.setAside(combat::approach(role.aside(), wanted, step));
        }
}

}  // namespace

void spreadCrowd(const BattleRoleList& roleList, double dt) {
    std::array<std::vector<Member>, LANES> lanes;
    for (const auto& [key, role] : roleList.list())
        if (role->visible() && !role->isDeadState() && role->body().width > 0)
            lanes[size_t(laneAt(role->position().y) - 1)].push_back(
                {role.get(), role->position().x - role->aside()});
    for (std::vector<Member>& lane : lanes) spreadLane(lane, SPEED * dt);
}

}  // namespace game::battle
