/*
 * Runs the ladder screen: the player's standing, a strip of targets and an action button whose
 * meaning follows the state. Ranks, targets and the counts that set prices live in the shared
 * ladder data, which replies update; the screen itself keeps fightsLeft_ and the action last
 * drawn. action() is the one judge of that state: showAction draws its answer, act carries it out
 * and checkFightCD allows a fight by it. A tap on a target goes through askForTarget, whose reply
 * leads to the detail, to the fight or, if the ladder has moved, to a new strip.
 */
#include "app/module/arena/pvp/ladder/PvpLadderController.h"

#include "app/config/arena/LadderRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/ArenaEvents.h"
#include "app/events/ClockEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/arena/ArenaParsing.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/ladder/Strip.h"
#include "app/module/arena/pvp/record/Records.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/lists/PageStrip.h"
#include "app/module/common/players/Rank.h"
#include "app/module/common/rulers/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/arena/RankManager.h"
#include "app/utils/AmountsAndTimes.h"
#include "proto/ladder.pb.h"
#include "proto/rank.pb.h"

namespace game::pvp {

using namespace engine;
using Target = PvpData::Target;

namespace {

constexpr double CARD_WIDTH = 220;

PvpData::LadderData& ladder() { return arena().ladderData; }

}  // namespace

void PvpLadderController::viewDidLoad() {
    strip_ = &common::listIn<Target, PvpLadderCell>(
        view().get("targets"), {.sideways = true, .empty = ixo.text("arena.no_targets")});
    common::beginAtPage(*strip_);
    strip_->tapped = [this](const Target& target, int) { askForTarget(target, Wish::DETAIL); };
    strip_->fill = [this](PvpLadderCell& card, const Target& target, int) {
        card.setData(target);
        // The handler keeps its own copy of the target, because fill is only lent a reference and
        // the strip's items may be replaced before the tap.
        card.click("btn_fight", [this, target] {
            if (checkFightCD()) askForTarget(target, Wish::FIGHT);
        });
    };
    view().click("btn_action", [this] { act(); });
    view().click("btn_score", [] { ixo.game->openUI(PVP_INTEGRAL); });
    view().click("btn_rank", [] { ixo.game->openUI(PVP_RANK); });
    view().click("btn_records", [this] { openRecords(); });
    view().click("btn_charts", [this] { openCharts(); });
    // The rest runs out with time and no event tells of it, so the button is checked on each
    // frame. showAction returns early while nothing has changed, which keeps this cheap.
    perFrame([this] { showAction(); });
}

void PvpLadderController::init() {
    // Comes before the two calls below, since the standing and action() both read fightsLeft_.
    fightsLeft_ = ladderFightsLeft(ladder().fight_num, ladder().pay_num);
    refreshTargetList();
    showAction();
}

void PvpLadderController::onEnter() {
    ixo.evt->regist(this, PVP_POWER_CHANGE, [this] {
        showStanding();
        strip_->redraw();
    });
    ixo.evt->regist(this, PVP_POINT_SCORE, [this] { updatePoints(); });
    ixo.evt->regist(this, PVP_POINT_RANK, [this] { updatePoints(); });
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetch(); });
    // The events above tell only of later changes, so the points are drawn once on entering.
    updatePoints();
}

void PvpLadderController::onExit() { ixo.evt->post(PVP_POINT_LADDER); }

/// A purchase whose reply was lost with the line may have been made all the same.
void PvpLadderController::onLoginSuccess() { fetch(); }

// Loads the ladder anew and runs init again, which counts the fights afresh. init leaves the
// points alone; the event posted after it has them redrawn, here through updatePoints and on the
// score screen too.
void PvpLadderController::fetch() {
    fetchLadder(false, weakly(this, [this] {
                    init();
                    ixo.evt->post(PVP_POINT_SCORE);
                }));
}

void PvpLadderController::onBtnHelpClick() { ixo.game->openUI(common::PVP_RANK_RULER); }

Controller::GuideButton PvpLadderController::getGuideButton(std::string_view name) {
    if (name != "ladder_fight_btn") return SubController::getGuideButton(name);
    const int last = int(strip_->items().size()) - 1;
    // The guide points at the last card. It is scrolled to first so that it can have a cell; if
    // there is still none, an empty GuideButton goes back.
    strip_->scrollTo(last);
    PvpLadderCell* card = strip_->cellAt(last);
    return card ? GuideButton{card, &card->get("btn_fight")} : GuideButton{};
}

// ---- What shows

void PvpLadderController::showStanding() {
    write(view(), "lab_rank", common::placeText(ladder().rank_idx));
    write(view(), "lab_fights", std::to_string(fightsLeft_) + "/" + std::to_string(FIGHT_NUM));
    common::showPower(view().get("own_power"), ownPower());
}

void PvpLadderController::refreshTargetList() {
    showStanding();
    Strip strip = arrangeTargets(ladder().tag_list, ladder().rank_idx);
    strip_->show(std::move(strip.targets));
    const double page = std::min(strip_->width(), common::PAGE_WIDTH);
    // How far the wanted card's right edge lies past the page. With card 5 and a page of 800, 5 *
    // 220 - 800 = 300, and the strip moves left by 300; with card 2 the result is below 0 and the
    // strip stays at its start.
    const double beyond = strip.lastInSight * CARD_WIDTH - page;
    strip_->table().table().scrollTo({-std::max(beyond, 0.0), 0});
}

void PvpLadderController::updatePoints() {
    PointUtils::update(view().get("btn_score"), arena().checkScoreReward());
    PointUtils::update(view().get("btn_rank"), arena().checkRankReward());
}

// ---- The action button

PvpLadderController::Action PvpLadderController::action() const {
    // The order decides: without fights left the button sells one even while a rest is running,
    // and a refresh is offered only when there are fights and no rest. checkFightCD relies on
    // this.
    if (fightsLeft_ <= 0) return {Action::BUY, extraFightPrice(*ixo.data, ladder().pay_num)};
    if (const int64_t rest = arena().restLeft()) return {Action::RESET, RESET_COST, rest};
    return {Action::REFRESH, opponentRefreshPrice(*ixo.data, ladder().refresh_num)};
}

void PvpLadderController::showAction() {
    // Indexed by Action::Kind, so the titles must stand in the order of that enum.
    constexpr TextName TITLES[] = {"arena.buy_fights", "arena.reset_rest",
                                   "arena.refresh_opponents"};
    const Action now = action();
    // shownAction_ is empty at first and so differs from any action, which makes the first call
    // draw. Later the rest counts as part of the action, so the text is renewed with each second
    // that passes.
    const std::optional<Action> before = std::exchange(shownAction_, now);
    if (before == now) return;
    write(view(), "btn_action", ixo.text(TITLES[now.kind]));
    write(view(), "lab_rest",
          now.rest ? ixo.text("arena.next_fight_in") + toCountTime1(double(now.rest)) : "");
    // Only a free refresh hides the cost.
    view().get("cost").setVisible(now.kind != Action::REFRESH || now.cost > 0);
    common::priceIn(view().get("price"), {ITEM_DIAMOND_ID, now.cost});
}

void PvpLadderController::act() {
    // Asks action() again and doesn't use the one last drawn, so that the price checked and the
    // request sent belong to the state at the tap.
    const Action wanted = action();
    if (!common::checkPrice({ITEM_DIAMOND_ID, wanted.cost}, "common.lacks_diamonds_arena_heroes"))
        return;
    // The button changes its meaning with the reply, and the second tap of two would pay for that.
    ex::delayEnable(view().get<Button>("btn_action"));
    if (wanted.kind == Action::BUY) return buyFight();
    if (wanted.kind == Action::RESET) return resetFight();
    // Only the strip needs drawing here; the next frame's showAction picks up the new refresh
    // price.
    fetchLadder(true, weakly(this, [this] { refreshTargetList(); }));
}

void PvpLadderController::buyFight() {
    sendRequest("pvp.buyFight", pb::PvpPayReq(), {},
                [self = shared(this)](const pb::PvpPayResp& resp) {
                    // The new count sets the price of the next fight, through extraFightPrice.
                    game::take(ladder().pay_num, resp.new_pay_num());
                    // Without this a rest still running would turn the button to RESET, and the
                    // fight just bought would have to wait.
                    arena().endRest();
                    // Buying is offered only when no fights are left, so the one bought is the
                    // only one.
                    self->fightsLeft_ = 1;
                    self->showStanding();
                });
}

void PvpLadderController::resetFight() {
    sendRequest("pvp.resetFight", pb::PvpResetCDReq(), {},
                [](const pb::PvpResetCDResp&) { arena().endRest(); });
}

// ---- The targets

bool PvpLadderController::checkFightCD() const {
    // REFRESH is what action() gives when there are fights left and no rest, which is just when a
    // fight may begin. The other two kinds each have their tip.
    const Action::Kind due = action().kind;
    if (due == Action::REFRESH) return true;
    ixo.game->showTip(
        ixo.text(due == Action::BUY ? "common.no_fights_left" : "arena.still_resting"));
    return false;
}

// Sends both the rank and the name, as the strip may be out of date by the time of the tap. wish
// is kept until the reply and decides there between the detail screen and the fight.
void PvpLadderController::askForTarget(const Target& target, Wish wish) {
    pb::PvpGetTargetDetailReq req;
    req.set_rank_idx(target.rank_idx);
    req.set_user_name(target.data.username);
    const auto got = [self = shared(this), target, wish](const pb::PvpGetTargetDetailResp& resp) {
        // A list in the reply means that the ladder has moved, and it is used in place of the
        // detail.
        const bool moved = !resp.tag_list().empty();
        if (moved) ladder().tag_list = parseEach(resp.tag_list(), parseLadderTarget);
        // Comes after the new list is stored, so the shared data is up to date even if the screen
        // has gone; only what shows is skipped.
        if (!self->inScene()) return;
        if (!moved) return self->openDetailView(target, parseDetail(resp.role_data()), wish);
        ixo.game->showTip(ixo.text("arena.ladder_moved"));
        self->refreshTargetList();
    };
    sendRequest("pvp.getDetail", req, {}, got);
}

void PvpLadderController::openDetailView(const Target& target, PvpDetailOptions detail, Wish wish) {
    // The detail may know a newer power than the card. The cards are changed in a copy of the
    // items, matched by name, and handed back, so that both screens show the same number.
    if (detail.team.power != target.data.snap.pvp_power) {
        std::vector<Target> cards = strip_->items();
        for (Target& card : cards)
            if (card.data.username == target.data.username)
                card.data.snap.pvp_power = detail.team.power;
        strip_->update(std::move(cards));
    }
    detail.username = target.data.username;
    detail.rank = target.rank_idx;
    detail.myRank = ladder().rank_idx;
    if (wish == Wish::FIGHT) return challenge(detail, LADDER);
    // Only a target that may be attacked gets the check, and the detail screen shows its fight
    // button only with one.
    if (target.attack)
        detail.checkFightCD = [weak = std::weak_ptr(shared(this))] {
            // Held weakly so that the open detail doesn't keep the ladder alive. If the ladder has
            // gone, the answer is no.
            const auto self = weak.lock();
            return self && self->checkFightCD();
        };
    ixo.game->openUI(PVP_DETAIL, std::move(detail));
}

// ---- Records and the best

void PvpLadderController::openRecords() {
    pb::PvpFightRecordListReq req;
    req.set_page(1);
    sendRequest("pvp.getRankRecord", req, {},
                [self = shared(this)](const pb::PvpFightRecordListResp& resp) {
                    // Stored before the screen is looked at, so the records are kept even when it
                    // has closed meanwhile.
                    arena().setRecordList(parseEach(resp.list(), parseFightRecord));
                    if (self->inScene()) ixo.game->openUI(PVP_RECORD, {ladder().record_list});
                });
}

void PvpLadderController::openCharts() {
    pb::RankReq req;
    req.set_type(int(RankingType::ARENA));
    sendRequest("get.rank.list", req, {}, [self = shared(this)](const pb::RankResp& resp) {
        PvpChartsOptions best{.role_list = parseEach(resp.pvp().role_list(), parseRoleBaseInfo)};
        // The player's own rank goes along, since the charts use it to mark his row.
        TAKE(best, resp.pvp(), rank);
        if (self->inScene()) ixo.game->openUI(PVP_CHARTS, std::move(best));
    });
}

}  // namespace game::pvp
