#include "app/module/common/tips/CurrencyTips.h"

#include "app/Registry.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"

namespace game::common {

using engine::Label;

namespace {

constexpr const char* NO_TIME = "--:--:--";

}  // namespace

void PhyPowerTipController::viewDidLoad() {
    view().get<Label>("phy_timeText").setText(ixo.text("goods.stamina_refills"));
    updateInfo();
    every(1, [this] { updateInfo(); });
}

void PhyPowerTipController::updateInfo() {
    const PhyPower& power = ixo.user->role.phypower;
    const int64_t toGift = power.next_free_time.seconds - ixo.time->nowtime().seconds;
    const auto write = [this](const char* line, std::string text) {
        view().get<Label>(line).setText(std::move(text));
    };
    write("phy_buyText", formatText("{1}/{2}", power.cur_buy_times, power.max_buy_times));
    write("phy_nextText",
          power.left_recover_power > 0 ? toCountTime(power.left_recover_time) : NO_TIME);
    write("phy_allText", toGift > 0 ? toCountTime(double(toGift)) : NO_TIME);
}

void OrunTipController::viewDidLoad() {
    view().get<Label>("orunText").setText(formatn(ixo.user->role.zcoin));
}

void DiamondTipController::viewDidLoad() {
    view().get<Label>("diamondText").setText(formatn(ixo.user->role.diamond));
}

}  // namespace game::common
