/*
 * Fills the result screen of a fight between players from the combat record and the duel
 * arguments. init works out which side is the player's and hands that on: showRanks writes the
 * ladder figures, showSide builds one column of damage rows per side, and takeReward picks what
 * opens shortly afterwards. The fight's type decides throughout whether ranks, real qualities and
 * rewards count. Columns are emptied before they are filled, so init can run again on the same
 * view.
 */
#include "app/module/battle/results/PvpWinUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/Field.h"
#include "app/config/arena/LadderRules.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "app/model/PlayerRules.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/common/icons/Icons.h"
#include "engine/draw/Progress.h"

namespace game::battle {

namespace {

using namespace engine;
using enum BattleType;

constexpr double ROW_STEP = 84, BARS_AFTER = 0.2, BARS_FILL = 0.5;
constexpr int ROWS = 5;

/// Of side 1 or 2; empty when the record doesn't tell.
std::string nameOf(const std::vector<std::string>& names, int side) {
    // With one recorded name, side 2 gives an empty string instead of reading past the end.
    return side <= std::ssize(names) ? names[size_t(side - 1)] : "";
}

bool earnsNothing(BattleType type) {
    return type == REPLAY || type == FRIEND_FIGHT || type == INFLUENCE_PVP;
}

}  // namespace

void PvpWinUIController::init() {
    require(wanted().data != nullptr);
    const combat::Result& result = wanted().result;
    // Side 1 is taken as the player's own unless the record names the player on side 2. The sides
    // are 1 and 2, so 3 - own is the other one.
    const int own = isPlayer(nameOf(result.guid, 2)) ? 2 : 1, rival = 3 - own;
    const bool won = int(result.winner) == own;
    const SprobotRow* robot = robotOf(*ixo.data, nameOf(result.guid, rival));

    view()
        .get<Sprite>("result_bg")
        .setPicture(won ? "View/Battle/battlePvp/battle_pvp_winbg.png"
                        : "View/Battle/battlePvp/battle_pvp_losebg.png");
    view().get<Sprite>("outcome").setPicture(won ? "View/Battle/battle_reward_win.png"
                                                 : "View/Battle/battle_reward_lose.png");
    view().get<Label>("wName").setText(nameOf(result.nickname, own));
    view().get<Label>("lName").setText(robot ? ixo.string(robot->STRING)
                                             : nameOf(result.nickname, rival));
    showRanks(won, robot);
    showSide(own, true);
    showSide(rival, false);

    view().exit("btn_close", [this] {
        if (const auto told = wanted().onComplete) told();
    });
    stopActions();
    // A robot counts only when it was beaten; after a defeat takeReward falls back to the plain
    // gains. An empty function means that no timer is started.
    if (auto showReward = takeReward(won ? robot : nullptr))
        after(BARS_AFTER, std::move(showReward));
}

bool PvpWinUIController::isRanked() const {
    return !earnsNothing(wanted().type) && wanted().type != COMPETITION;
}

// A win moves the player only upwards. At rank 120, beating rank 100 shows 100 and a rise of 20;
// beating rank 150 leaves 120 and a rise of 0.
void PvpWinUIController::showRanks(bool won, bool robot) {
    const auto& args = wanted().data->of<DuelArgs>();
    view().get("pvpNode").setVisible(args.pvpType == pvp::LADDER && !earnsNothing(wanted().type));
    view().get("ranks").setVisible(!robot);
    // A myRank of 0 means unranked, so the rise is counted from the last ladder rank.
    const int before = args.myRank ? args.myRank : LAST_LADDER_RANK;
    const int rank = won && (args.rank < args.myRank || !args.myRank) ? args.rank : args.myRank;
    view()
        .get<Label>("cur_rank")
        .setText(rank ? std::to_string(rank) : ixo.text("common.not_ranked"));
    view().get<Label>("up_rank").setText(std::to_string(won ? std::max(before - args.rank, 0) : 0));
    view().get<Label>("get_score").setText(std::to_string(won ? WIN_SCORE : LOSS_SCORE));
}

void PvpWinUIController::showSide(int side, bool own) {
    Node& column = view().get(own ? "winNode" : "loseNode");
    column.removeChildren();
    double most = 0;
    // The highest damage is taken over both sides, so bars in the two columns share one scale.
    for (const combat::Preview& unit : wanted().roleList) most = std::max(most, unit.hit_value);

    // The top row is the leader's; a competition team has three, of whom it is the first unit's.
    int below = 0;
    bool topFree = true;
    for (const combat::Preview& unit : wanted().roleList) {
        if (combat::groupOf(unit.guid) != side) continue;
        const bool top = topFree && unit.type == combat::UnitType::LEADER;
        // In a competition the first unit uses up the top place even if it isn't a leader; later
        // leaders then go below.
        if (top || wanted().type == COMPETITION) topFree = false;
        const auto row =
            make<View>(own ? "View/Battle/PvpOwnRow.csb" : "View/Battle/PvpRivalRow.csb");
        ex::set(*row, op().anchor(own ? LEFT_TOP : RIGHT_TOP)
                          .y(top ? 0 : -ROW_STEP * ++below)
                          .name("unit_" + std::to_string(unit.guid))
                          .to(column));
        common::charIconIn(row->get("icon"),
                           {.data = {.id = unit.id, .qua = qualityOf(unit, own)}});
        row->get<Label>("damage").setText(std::to_string(int64_t(unit.hit_value)));
        // A unit with 300 damage where the highest is 1200 fills its bar to 25. If nobody dealt
        // damage, the check avoids a division by zero.
        row->get("bar").run(
            act::sequence(act::delay(BARS_AFTER),
                          act::progressTo(BARS_FILL, most > 0 ? 100 * unit.hit_value / most : 0)));
    }
    // Up to five rows keep full size. With five below the top one, the column shrinks to 5/6; the
    // top place counts even when it stays empty.
    column.setScale(std::min(1.0, double(ROWS) / (below + 1)));
}

// Own qualities come from the player's hero records, the rival's from the duel arguments. Whatever
// is unranked or can't be found there counts as 1.
int PvpWinUIController::qualityOf(const combat::Preview& unit, bool own) const {
    if (!isRanked()) return 1;
    const bool leader = unit.type == combat::UnitType::LEADER;
    if (own) {
        const CharacterRecord* hero = getBaseData(leader ? LEADER : unit.id);
        return hero ? hero->evolve : 1;
    }
    const auto& rival = wanted().data->of<DuelArgs>().pvpTargets;
    if (!rival) return 1;
    if (leader) return rival->leader;
    return rival->pets.contains(unit.id) ? rival->pets.at(unit.id) : 1;
}

// The returned function runs after a delay, so it holds copies of the id and the gains, not
// references. A competition can still give gains here, although isRanked excludes it.
std::function<void()> PvpWinUIController::takeReward(const SprobotRow* beaten) const {
    const auto& gains = wanted().data->of<DuelArgs>().gains;
    if (earnsNothing(wanted().type)) return {};
    if (beaten) return [id = beaten->ID, gains] { ixo.game->openUI(pvp::PVP_ONLINE, {id, gains}); };
    if (!gains) return {};
    return [gains] { showRewards(*gains); };
}

}  // namespace game::battle
