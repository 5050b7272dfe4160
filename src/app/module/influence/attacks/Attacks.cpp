/*
 * Leads from a screen of mines to a fight and draws who keeps each mine. attackMine() completes
 * the mine's arguments and may ask for consent, attackOrBuy() checks the attacks left and their
 * price, and startFight() opens the formation screen. showKeepers() works in two steps: guards
 * come from the config at once, holders' figures only with the server's answer.
 */
#include "app/module/influence/attacks/Attacks.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/players/Figure.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"

namespace game::influence {

using namespace engine;

namespace {

void showFigure(const Node& spot, CharacterLook look, double scale, const std::string& name) {
    Node& holder = spot.get("figure");
    holder.setVisible(true);
    holder.setScale(scale);
    common::figureIn(holder, std::move(look));
    write(spot, "lab_keeper", name, 230);
}

// A mine with `pos` gets the fixed scale of 0.85. Otherwise the guard's own percentage counts too:
// a `scale` of 120 gives 0.85 * 120 / 100 = 1.02.
void showGuard(const MineSpot& spot) {
    constexpr double SCALE = 0.85;
    const StageFace& face = guardStageOf(*ixo.data, spot.mine.id)->Boss_Image;
    const auto& guard = ixo.data->get<CharacterRow>(face.character);
    // Only the world mines have room for their guards' own sizes.
    showFigure(*spot.node, {.id = guard.ID, .star = guard.Star_Level},
               spot.mine.pos ? SCALE : SCALE * face.scale / 100, ixo.string(guard.NAME_ID));
}

}  // namespace

// attackCost() is an optional, so this tests whether there is a price, not whether it is above
// zero.
bool attackIsForSale() { return war().leftOccupyTimes() <= 0 && war().attackCost(); }

std::string attacksText() {
    if (!war().attackCost()) return ixo.text("influence.no_attacks_left");
    return ixo.text("common.left_today_of", war().leftOccupyTimes(), war().getMaxOccupyTimes());
}

std::string ruleOfTheDayText() { return ixo.text("influence.today_is") + war().getTodayBuffStr(); }

void attackOrBuy(Controller& screen, int64_t stage, MineArgs mine, std::function<void()> bought) {
    const std::optional<int> cost = war().attackCost();
    // A missing price ends it before the attacks left are even counted, as in attacksText(), so
    // text and button agree.
    if (!cost) return ixo.game->showTip(ixo.text("influence.no_attacks_left"));
    if (war().leftOccupyTimes() > 0) return startFight(stage, std::move(mine));
    ixo.game->confirm("common.please_note", ixo.text("influence.ask_buy_attack", *cost),
                      [price = *cost, redraw = weakly(&screen, std::move(bought))] {
                          // The price that the player confirmed is the one sent, even if the cost
                          // has changed since. `bought` runs only on this path, not when a fight
                          // starts.
                          war().buyRobTimes(price, redraw);
                      });
}

void attackMine(Controller& screen, int64_t stage, MineArgs mine, bool warn,
                std::function<void()> bought) {
    // Both fields are set before the paths part, so they reach the formation screen with or
    // without the question.
    mine.reward_type = PRODUCTION;
    mine.curProduction = war().getMyMineProduction();
    if (!warn || !war().myMineData)
        return attackOrBuy(screen, stage, std::move(mine), std::move(bought));
    // Captures of a lambda that isn't mutable are const, so `mine` and `bought` are copied here,
    // not moved.
    const auto leave = [&screen, stage, mine, bought] { attackOrBuy(screen, stage, mine, bought); };
    ixo.game->confirm("common.please_note", ixo.text("influence.ask_leave_mine"),
                      weakly(&screen, leave));
}

void startFight(int64_t stage, MineArgs mine) {
    ixo.game->openUI(
        team::TEAM,
        {.type = BattleType::INFLUENCE_PVP,
         .args = {.stage = stage, .formation = BattleType::PVE, .mode = std::move(mine)}});
}

double hourlyOutput(const WarMine& mine, int morePercent) {
    // The percentages are added, not multiplied: with a base of 200 an hour, 10 more and a bonus
    // of 20 give 130 percent, so 260.
    const int percent = 100 + morePercent + war().bonusOf(WorldRule::PRODUCTION);
    return guardStageOf(*ixo.data, mine.id)->Production * OUTPUTS_PER_HOUR * percent / 100.0;
}

void showKeepers(Controller& screen, const std::vector<MineSpot>& spots, double holdersScale) {
    std::vector<std::string> holders;
    for (const MineSpot& spot : spots) {
        const WarMine& mine = spot.mine;
        const WarSnap* snap = mine.held() ? war().snapOf(mine.username) : nullptr;
        Node& attack = spot.node->get("btn_attack");
        ex::gray(attack, mine.held() && mine.index == war().role_data.index);
        screen.view().clicks().setClick(
            spot.node->get("btn_keeper"),
            [&screen, holder = snap ? *snap : WarSnap{{.username = mine.username}}] {
                if (!holder.username.empty()) openRoleDetail(screen, holder, true);
            });
        if (!mine.held()) {
            showGuard(spot);
            continue;
        }
        holders.push_back(mine.username);
        // A figure from an earlier drawing is hidden until the answer brings the holder's.
        spot.node->get("figure").setVisible(false);
        write(*spot.node, "lab_keeper", snap ? snap->nickname : "", 230);
    }
    if (holders.empty()) return;
    const auto told = [spots, holdersScale](const std::vector<WarTarget>& targets) {
        // Holders are matched by username, not by position, so the answer may come in another
        // order or lack some; those spots stay without a figure. The copied spots hold bare node
        // pointers, which have to live as long as the screen.
        for (const MineSpot& spot : spots) {
            const auto holder =
                std::ranges::find(targets, spot.mine.username, &WarTarget::username);
            if (spot.mine.held() && holder != targets.end())
                showFigure(*spot.node, lookOf(holder->leader), holdersScale, holder->nickname);
        }
    };
    war().getEnemyInfo(holders, weakly(&screen, told));
}

}  // namespace game::influence
