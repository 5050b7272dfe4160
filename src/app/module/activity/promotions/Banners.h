#pragma once

#include <cstdint>

#include "app/config/heroes/Character.h"
#include "app/model/activity/ActivityListData.h"

/// The banners of the featured activities.
namespace game::activity {

struct Banner {
    int64_t picture = 0;
    int64_t showcase = 0;  ///< an item or a pet on it; 0 for none
};
/// Of two pictures, novices and warriors get the first and the other jobs the second.
Banner bannerOf(const Activity& activity, Job job);

/// Opens what the activity's banner advertises, or says that it is over.
void followBanner(const Activity& activity);

}  // namespace game::activity
