/*
 * Shows either a single fight of a guild war or the summary of the whole war, depending on whether
 * the options carry battle data. Both pick one of the outcome panels and pass it to announce,
 * which plays the banner and fades the rest in behind it, except after a defeat. A single fight
 * also starts a countdown that ends in finish, the same exit that the button takes. The summary
 * has no countdown and waits for the button.
 */
#include "app/module/battle/results/GuildPvpResultUIController.h"

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/config/table/Tables.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/text/Label.h"

namespace game::battle {

namespace {

using namespace engine;
using combat::Winner;
using common::write;

constexpr double BANNER_DOWN = 50, STEP_FADE = 0.5;
constexpr int STARS = 5, STREAK = 3, COUNTDOWN = 5;

// A guard with a row in the monster table goes by the name given there; any other rival goes by
// his nickname.
std::string rivalOf(const GuildWarArgs& fight) {
    const auto* guard = ixo.data->find<MonsterRow>(fight.npc_id.value_or(0));
    return guard ? ixo.string(guard->NAME_ID) : fight.enemy_nickname;
}

}  // namespace

void GuildPvpResultUIController::viewDidLoad() {
    initEffect({.show_star = false});
    effect().setY(-BANNER_DOWN);
    view().exit("btn_complete", [this] { finish(); });
    wanted().data ? showFight(*wanted().data) : showWar();
}

void GuildPvpResultUIController::showWar() {
    announce(wanted().result ? "win" : "lose");
    const auto& info = wanted().info;
    view().get("plate").setVisible(info.has_value());
    // Without numbers for the player the plate stays hidden, and the outcome is all that shows.
    if (!info) return;
    Node& panel = view().get("info");
    panel.setVisible(true);
    write(panel, "kill", ixo.text("guildwar.wins_and_defeats", info->kill_num, info->killed_num));
    write(panel, "rank", info->rank);
    write(panel, "damage", info->total_damage);
    // The reward depends on the territory's level and the player's rank, and the outcome picks one
    // of the row's two lists. Without a matching row the items stay empty.
    if (const ghpvp_rewardRow* row = territoryReward(*ixo.data, info->level, info->rank))
        common::rewardsIn(panel.get("items"),
                          iconsOf(wanted().result ? row->reward_list_win : row->reward_list_lost),
                          {.scale = 0.9});
}

void GuildPvpResultUIController::showFight(const BattleArgs& args) {
    const auto& fight = args.of<GuildWarArgs>();
    // A fight without a record has no winner. It is then neither won nor lost below, and so counts
    // as a draw.
    const Winner winner = args.pvp_rcd ? args.pvp_rcd->result.winner : Winner::NONE;
    // In a reverted fight the player is side 2: a win of side 2 is then his, and a win of side 1
    // is his defeat.
    const bool won = winner == (fight.revert ? Winner::SIDE_2 : Winner::SIDE_1);
    const bool lost = winner == (fight.revert ? Winner::SIDE_1 : Winner::SIDE_2);
    const char* const outcome = won ? "win" : lost ? "lose" : "draw";
    const Node& panel = view().get(outcome);
    const bool streak = fight.self_series_kill_times >= STREAK;
    write(panel, "reward",
          ixo.text("guildwar.result_contribution", fight.self_battle_contribution));
    if (won) {
        write(panel, "result", ixo.text("guildwar.you_beat", rivalOf(fight)));
        if (streak)
            write(panel, "combo", ixo.text("guildwar.wins_in_row", fight.self_series_kill_times));
        // This picture marks a rival who had at least three wins in a row himself.
        panel.get("img").setVisible(fight.enemy_series_kill_times >= STREAK);
    } else if (lost) {
        write(panel, "result", ixo.text("guildwar.beaten_by", rivalOf(fight)));
        if (streak) write(panel, "combo", ixo.text("guildwar.streak_ended_by", rivalOf(fight)));
    }
    announce(outcome);
    countDown(COUNTDOWN);
}

void GuildPvpResultUIController::announce(std::string_view outcome) {
    view().get(outcome).setVisible(true);
    // A defeat hides the banner and leaves the panel as it is, with no fade to wait for.
    if (outcome == "lose") return effect().setVisible(false);
    view().get("ui").setOpacity(0);
    // A win passes five stars to the banner, a draw passes no number at all. The lock opens when
    // the fade is over, so the exit can't cut it short.
    playEffect(outcome == "win" ? std::optional(STARS) : std::nullopt, [this] {
        view().get("ui").run(act::fadeIn(STEP_FADE));
        after(STEP_FADE, [this] { lock = false; });
    });
}

void GuildPvpResultUIController::countDown(int seconds) {
    view().get<Label>("txt").setText(ixo.text("guildwar.result_back_in_seconds", seconds));
    // Started with 5, it shows 5 at once and a lower number each second, and at 0 it leaves after
    // five seconds.
    if (seconds == 0) return finish();
    after(1, [this, seconds] { countDown(seconds - 1); });
}

void GuildPvpResultUIController::finish() {
    if (lock) return;
    // Stops the countdown, so that leaving by the button doesn't tell the caller a second time at
    // 0.
    stopActions();
    if (const auto told = wanted().onComplete) told(*this);
}

}  // namespace game::battle
