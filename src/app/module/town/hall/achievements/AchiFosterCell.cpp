/*
 * Fills one row of the achievement list and sends the claim for its reward. setData() keeps the id
 * and type, and the other methods look the player's records up by these two, so the cell holds no
 * copy of the progress. A claim doesn't redraw the cell: the reply changes the shared records,
 * then an event makes the listening screen fill its cells again.
 */
#include "app/module/town/hall/achievements/AchiFosterCell.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/EventManager.h"
#include "app/events/TownEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/model/town/TaskParsing.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/services/PointUtils.h"
#include "app/services/town/AchievementManager.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/ui/Bar.h"
#include "proto/task.pb.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

// The records are changed first and the events posted last, because a listener such as
// AchiFosterController draws from the records as soon as it hears of the reward. The claimed ids
// are completed before the achievements that follow them are added.
void takeReward(const pb::AchvRewardResp& resp, AchievementType type) {
    AchievementListData& own = ixo.user->achi;
    for (const int64_t id : resp.achv_id()) own.afterAchiComplete(id, type);
    for (const pb::Achievement& next : resp.new_achv()) own.addProcessAchievement(parseAchv(next));
    // An absent protobuf field reads as its default, so without these checks a reply that leaves
    // out the points or the level would pass on a 0.
    if (resp.achv_list().has_point()) take(own.score, resp.achv_list().point());
    if (resp.achv_list().has_level()) take(own.level, resp.achv_list().level());
    ixo.evt->post(GET_ACHI_REWARD_RESP);
    ixo.point->updateHallFlag();
    ixo.evt->post(UPDATEA_HALL_POINT);  // the back key leads past the menu that tells the hall
}

}  // namespace

AchiFosterCell::AchiFosterCell() : View("View/Hall/Achi/FosterCell.csb") {
    click("b_get", [this] { claim(); });
}

void AchiFosterCell::setData(int64_t id, AchievementType type) {
    constexpr double NAME_ROOM = 250, WORDS_ROOM = 380;
    const AchievementRow* row = ixo.data->find<AchievementRow>(id);
    content().setVisible(row);
    if (!row) return;
    // Both are set before showProgress(), since state() and the progress are looked up by them.
    id_ = id;
    type_ = type;
    if (const std::string icon = achi::getIcon(id); !icon.empty())
        get<Sprite>("i_icon").setPicture(ICON_PATH + icon);
    write(*this, "t_name", ixo.string(row->Ach_Name), NAME_ROOM);
    write(*this, "t_des", ixo.string(row->Ach_Dsr), WORDS_ROOM);
    write(*this, "t_point", ixo.text("hall.achievement_points", row->Ach_Point));
    showProgress();
    showReward(row->Reward);
}

// The completed records are asked first, so a claimed achievement counts as TAKEN whatever the
// records in progress say. One that is in neither is UNREACHED.
Claim AchiFosterCell::state() const {
    const AchievementListData& own = ixo.user->achi;
    if (own.getCompletedAchievement(id_, type_)) return Claim::TAKEN;
    const AchievementRecord* record = own.getProcessAchievement(id_, type_);
    return record && record->is_completed ? Claim::WAITS : Claim::UNREACHED;
}

void AchiFosterCell::showProgress() {
    const bool rewarded = state() == Claim::TAKEN;
    const auto [progress, target] = achi::getAchiProgress(id_, type_);
    // 3 of 12 gives 25. A target of 0 gives an empty bar and avoids the division. Once the reward
    // is taken the bar is full regardless of this value.
    const double percent = target > 0 ? 100.0 * double(progress) / double(target) : 0;
    get<Bar>("bar").setPercent(rewarded ? 100 : percent);
    write(*this, "t_count", ixo.text("common.number_of", progress, target)).setVisible(!rewarded);
    get("rewarded").setVisible(rewarded);

    showClaim(get<Button>("b_get"), state());
}

void AchiFosterCell::showReward(const std::vector<ItemCount>& reward) {
    constexpr double SLOT_STEP = 100;
    Node* slots[] = {&get("reward_1"), &get("reward_2")};
    // Used as an index, 0 or 1. A single reward other than coins takes the second slot, and still
    // stands at x 0 because the position follows i. Two rewards take both slots, at 0 and 100; a
    // third is not shown.
    const size_t first = reward.size() == 1 && reward[0].id != ITEM_COIN_ID;
    for (Node* slot : slots) slot->setVisible(false);
    for (size_t i = 0; i < reward.size() && i < std::size(slots); ++i) {
        Node& slot = ex::set(*slots[first + i], op().visible(true).x(SLOT_STEP * double(i)));
        slot.get<Sprite>("picture").setPicture(itemPicture(reward[i].id));
        slot.get<Label>("count").setText(formatNumber(reward[i].count));
    }
}

void AchiFosterCell::claim() {
    if (state() != Claim::WAITS)
        return ixo.game->showTip(
            ixo.text(state() == Claim::TAKEN ? "hall.already_claimed" : "hall.not_there_yet"));
    pb::AchvRewardReq req;
    req.add_achv_id(id_);
    // The type is copied and the cell is not captured, so the reply is handled correctly even if
    // the cell has been filled with another achievement by then.
    sendRequest("get.ach.reward", req, {.rewards = true},
                [type = type_](const pb::AchvRewardResp& resp) { takeReward(resp, type); });
}

}  // namespace game::hall
