#pragma once

#include "app/combat/skills/Skill.h"

namespace game::combat {

/// The areas that lie on the ground and hit whoever stands in them, once for each `Skill_Value`.
class Zones {
public:
    void create(Skill& skill, Point point, Actions actions);
    void update_zone(double dt, Actions actions);
    /// Takes those off the screen that outlast their round.
    void clear();

private:
    struct Zone {
        int guid;
        Skill* skill;
        Point point;
        double next_time;
        double cur_time = 0;
        int idx = 1;  ///< the number of the next pulse
        bool ended = false;
    };

    static void pulse(Zone& zone, Actions actions);

    std::vector<Zone> zones_;
};

}  // namespace game::combat
