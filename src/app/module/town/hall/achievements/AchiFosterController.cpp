/*
 * Pages through the achievements of the type given in the screen's arguments and shows the points
 * and level above them. Paging, a claimed reward and a new login all end in refresh(), which reads
 * the ids again from the records and cuts out the current page. The server's list is merged into
 * those records when the screen opens, so the drawing code never touches a reply.
 */
#include "app/module/town/hall/achievements/AchiFosterController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/TaskParsing.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/town/hall/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/town/AchievementManager.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "proto/task.pb.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

constexpr int PER_PAGE = 10;
/// By type, from 1.
constexpr const char* TITLES[] = {"cz", "equip", "zd", "pvp", "lt", "rs"};

}  // namespace

AchievementType AchiFosterController::type() const { return arguments(ACHI_FOSTER).tp; }

void AchiFosterController::viewDidLoad() {
    list_ = &listIn<int64_t, AchiFosterCell>(view().get("n_list"));
    list_->fill = [this](AchiFosterCell& cell, int64_t id, int) { cell.setData(id, type()); };
    pager_.emplace(view(), view().get("pager"), [this](int step) { turnTo(page_ + step); });
    view().click("b_level", [] { ixo.game->openUI(ACHI_LVL); });
}

// The first page is drawn at once from the records at hand, and again when the reply has updated
// them. shared(this) keeps the controller alive until then.
void AchiFosterController::init() {
    // Types count from 1 and the array from 0: type 2 takes "equip". A type outside 1 to 6 would
    // read past the array.
    setTitle(
        formatText("View/Common/txt/common_txt_navi_achievement_{1}.png", TITLES[int(type()) - 1]));
    turnTo(1);
    pb::AchvListReq req;
    req.set_type(int(type()));
    sendRequest("get.ach.list", req, {}, [self = shared(this)](const pb::AchvListResp& resp) {
        if (resp.has_achv_list()) parseAchvList(resp.achv_list());
        self->turnTo(1);
    });
}

void AchiFosterController::onEnter() {
    ixo.evt->regist(this, GET_ACHI_REWARD_RESP, [this] { refresh(); });
}

// AchiMainController closes itself before it opens this screen, so the way back has to open it
// anew.
void AchiFosterController::onBtnCloseClick() {
    if (!popSelf(false)) return;
    ixo.point->updateHallFlag();
    ixo.game->openUI(ACHI_MAIN);
}

// The page may lie outside the list, as refresh() brings it into range. Only a turn scrolls to the
// top; a refresh after a claim does not.
void AchiFosterController::turnTo(int page) {
    page_ = page;
    refresh();
    list_->scrollTo(0);
}

void AchiFosterController::refresh() {
    const std::vector<int64_t> ids = achi::getAchiList(type());
    // Rounds up: 23 ids make 3 pages, and the third takes ids 20 to 22. With no ids there are 0
    // pages, but page_ stays 1, so the range below is empty and valid.
    const int count = int(ids.size()), pages = (count + PER_PAGE - 1) / PER_PAGE;
    page_ = std::clamp(page_, 1, std::max(pages, 1));
    list_->update(
        {ids.begin() + (page_ - 1) * PER_PAGE, ids.begin() + std::min(count, page_ * PER_PAGE)});
    pager_->show(page_, pages);
    showHeader();
}

void AchiFosterController::showHeader() {
    const int level = ixo.user->achi.level, score = achi::getCompleteTotalAchi();
    const LevelProgress progress = achievementProgress(*ixo.data, level, score);
    write(view(), "t_points",
          ixo.text("common.number_of", achi::getCurTotalAchi(type()), achi::getTotalAchi(type())));
    write(view(), "t_total", ixo.text("hall.total_points", score));
    write(view(), "t_level", ixo.text("common.number_of", progress.have, progress.need));
    // Starting with 100.0 keeps the division from being done in whole numbers: 3 of 8 gives 37.5.
    view().get<Bar>("levelBar").setPercent(100.0 * progress.have / progress.need);
    view().get<Button>("b_level").title().setText(ixo.text("hall.level", level));
}

}  // namespace game::hall
