#pragma once

#include "app/config/town/Achievement.h"
#include "app/extension/mvc/View.h"
#include "app/module/common/controls/Claim.h"

namespace game::hall {

/// One achievement in the list, with its progress, its reward and the button that claims it.
class AchiFosterCell : public View {
public:
    AchiFosterCell();

    /// It hides what it has shown when the id has no row.
    void setData(int64_t id, AchievementType type);

private:
    common::Claim state() const;
    void showProgress();
    void showReward(const std::vector<ItemCount>& reward);
    void claim();

    int64_t id_ = 0;
    AchievementType type_ = {};
};

}  // namespace game::hall
