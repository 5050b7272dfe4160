/*
 * Shows the stages dealt to the player in the cat lab, previews the reward of the selected one and
 * leads on to its fight. The stages themselves sit in the shared user record, so a paid refresh
 * just stores the reply and posts EDEN_SYNCED, and showLab() then reads the record again. The
 * selection is a number from 1, which selectedCell() turns into a cell or null; highlight, reward
 * and fight go by its answer. viewDidLoad() has to fill cells_ before init() runs, because
 * showLab() dereferences every entry.
 */
#include "app/module/challenge/eden/EdenLibFightController.h"

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/events/ChallengeEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/challenge/EdenListData.h"
#include "app/module/challenge/eden/EdenLibFightCell.h"
#include "app/module/challenge/eden/EdenService.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "proto/cats.pb.h"

namespace game::eden {

using namespace engine;

namespace {

const EdenLab& lab() { return ixo.user->eden.cat_fragment; }

// There is no gate record for FRAGMENT, so todayAt() falls through to the lab's own counters.
bool anyLeft() { return todayAt(CatType::FRAGMENT).anyLeft(); }

/// Of the next refresh; nothing when today has no more.
std::optional<int> getCost() { return catLabRefreshPrice(*ixo.data, lab().refresh_times); }

void refresh() {
    const std::optional<int> cost = getCost();
    // The empty price is tested first, since *cost may not be read without one. A failed price
    // check ends here too, before anything is sent.
    if (!cost || !common::checkPrice({ITEM_DIAMOND_ID, *cost})) return;
    sendRequest("cat.libfight.refresh", pb::CatLabsRefreshReq(), {},
                [](const pb::CatLabsRefreshResp& resp) {
                    // The event goes out even if the reply brings no labs; the screen then redraws
                    // from the record as it was.
                    if (resp.has_cat_labs()) parseEdenLib(resp.cat_labs());
                    ixo.evt->post(EDEN_SYNCED);
                });
}

}  // namespace

EdenLibFightController::EdenLibFightController()
    : SubController({.title = "View/EdenUI/gate/eden_gate_img_title_100.png", .show_help = true}) {}

void EdenLibFightController::viewDidLoad() {
    constexpr int COLUMNS = 4;
    constexpr Vec2 STEP{240, 245};
    for (int at = 0; at < std::ssize(cells_); ++at) {
        const auto cell = make<EdenLibFightCell>();
        cell->setName("cell_" + std::to_string(at + 1));
        cell->setAnchor({0.5, 0});
        // Integer division gives the row. For at = 5 the column is 1 and the row 1, so the cell
        // stands at x = 1.5 * 240 = 360 and y = 245.
        cell->setPosition((at % COLUMNS + 0.5) * STEP.x, at / COLUMNS * STEP.y);
        cell->click("i_bg", [this, at] { updateSelect(at + 1); });
        view().get("n_cell").add(cell);
        // A plain pointer, which keeps no cell alive: the cells have to stay in n_cell as long as
        // this array is used.
        cells_[size_t(at)] = cell.get();
    }
    view().click("b_refresh", refresh);
    view().click("b_fight", [this] { fight(); });
}

void EdenLibFightController::init() {
    selected_ = arguments(EDEN_LIB_FIGHT).index;
    showLab();
}

void EdenLibFightController::onEnter() {
    ixo.evt->regist(this, EDEN_SYNCED, [this] { showLab(); });
}

void EdenLibFightController::onBtnHelpClick() { ixo.game->openUI(common::EDEN_LIB_FIGHT_RULER); }

void EdenLibFightController::showLab() {
    const auto& dealt = lab().stage_list;
    // With six stages dealt, cells 7 and 8 get null and count as empty.
    for (size_t at = 0; at < cells_.size(); ++at)
        cells_[at]->setData(at < dealt.size() ? ixo.data->find<Stage_CatlabRow>(dealt[at].stage_id)
                                              : nullptr);
    // Has to follow setData(): selectedCell() asks the cell for its stage, and the same number may
    // now mean another stage or an empty cell.
    updateSelect(selected_);

    const std::optional<int> cost = getCost();
    view().get("t_cost").setVisible(cost.has_value());
    if (cost) common::priceIn(view().get("t_cost"), {ITEM_DIAMOND_ID, *cost});
    ex::gray(view().get("b_refresh"), !cost);
}

void EdenLibFightController::updateSelect(int index) {
    selected_ = index;
    // If selectedCell() is null no cell matches, which clears the highlight everywhere.
    for (EdenLibFightCell* cell : cells_) cell->setSelect(cell == selectedCell());
    updateReward();
}

void EdenLibFightController::updateReward() {
    const EdenLibFightCell* cell = selectedCell();
    view().get("t_des").setVisible(!cell);
    view().get("n_item").setVisible(cell);
    if (!cell) return;
    const std::vector<ItemCount>& drops = cell->stage()->Show_Drop;
    // A stage without drops gets a blank icon and an empty name, so nothing stays from the cell
    // selected before.
    common::itemIconIn(
        view().get("n_reward"),
        {.data = drops.empty() ? IconData() : iconOf(drops.front()), .enableTipOnScreen = true});
    view().get<Label>("t_reward").setText(drops.empty() ? "" : common::itemName(drops.front().id));
}

const EdenLibFightCell* EdenLibFightController::selectedCell() const {
    // The range is checked before indexing, so 0 and a stray argument such as 9 both mean no
    // selection.
    if (selected_ < 1 || selected_ > std::ssize(cells_)) return nullptr;
    const EdenLibFightCell* cell = cells_[size_t(selected_ - 1)];
    return cell->stage() ? cell : nullptr;
}

void EdenLibFightController::fight() const {
    const EdenLibFightCell* cell = selectedCell();
    if (!cell) return;
    // A missing companion is reported before used-up challenges, so with both in the way the
    // player sees the first tip.
    if (!cell->getHas()) return ixo.game->showTip(ixo.text("eden.experiment_needs_companion"));
    if (!anyLeft()) return ixo.game->showTip(ixo.text("common.no_fights_left"));
    team::TeamOptions lineUp{.type = BattleType::CAT_FRAGMENT};
    lineUp.args.stage = cell->stage()->Stage_ID;
    lineUp.args.formation = BattleType::PVE;
    ixo.game->openUI(team::TEAM, std::move(lineUp));
}

}  // namespace game::eden
