#pragma once

#include "app/config/table/Tables.h"
#include "app/model/heroes/AttrList.h"

namespace game::combat {

/// Somebody's strength in one number: the root of attack × (life + `defence`) × `factor`.
struct Power {
    double power = 0;    ///< unrounded
    double factor = 0;   ///< what all ratings and defences multiply by
    double defence = 0;  ///< the life that the defences are worth
};

/// Ratings beyond all reason (a dodge of 200) give a power and a factor of 0.
Power calc_power_by_atrib_list(const Tables& tables, const AttrList& list);

}  // namespace game::combat
