/*
 * Lists the fights held in the player's records and starts their replays. The list is filled from
 * that cache each time the screen is initialised, with no request from here. A tap on a row hands
 * its fight to the battle switch as a replay.
 */
#include "app/module/guild/war/PvpRecordUIController.h"

#include "app/Registry.h"
#include "app/combat/record/BattleRecord.h"
#include "app/manager/BattleSwitch.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::guild {

namespace {

// The player was the defender, so the attacker goes in as the enemy and his kill streak as the
// enemy's.
void replay(const GuildWarRecord& fight) {
    const GuildWarArgs defence{.enemy_nickname = fight.attacker.nickname,
                               .self_series_kill_times = fight.self_series_kill_times,
                               .enemy_series_kill_times = fight.atker_series_kill_times,
                               .self_battle_contribution = fight.self_battle_contribution,
                               .enemy_battle_contribution = fight.enemy_battle_contribution,
                               .revert = true};
    ixo.battle->enter({}, BattleType::GUILD_PVP_REPLAY,
                      {.stage = ARENA_STAGE, .pvp_rcd = fight.rcd, .mode = defence});
}

void fillFight(View& cell, const GuildWarRecord& fight, int /*index*/) {
    // The player is side 2 in these fights, so a win of side 1 is his defeat, and any other result
    // shows as a draw. Each entry must carry a recording, since rcd is dereferenced without a
    // test.
    const combat::Winner winner = fight.rcd->result.winner;
    const bool won = winner == combat::Winner::SIDE_2, lost = winner == combat::Winner::SIDE_1;
    cell.get("win").setVisible(won);
    cell.get("lose").setVisible(lost);
    cell.get("draw").setVisible(!won && !lost);
    common::charIconIn(cell.get("head"),
                       {.data = {.id = fight.attacker.image, .qua = fight.attacker.evolve}});
    write(cell, "name", fight.attacker.nickname);
    write(cell, "contribution",
          ixo.text("guildwar.record_contribution", fight.self_battle_contribution));
    // The time of the fight is brought to the local clock first, because it is compared with the
    // local now.
    write(cell, "time",
          formatTimeDuration(ixo.time->nowtime(), ixo.time->toLocal(fight.battle_time)));
    // The copy keeps the fight available to the handler after this call, whatever happens to the
    // list's entry.
    cell.click("btn_replay", [fight] { replay(fight); });
}

}  // namespace

PvpRecordUIController::PvpRecordUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_fights.png"}) {}

void PvpRecordUIController::viewDidLoad() {
    list_ = &common::listIn<GuildWarRecord>(
        view().get("list"),
        {.layout = "View/Guild/pvp/PvpRecordCell.csb", .empty = ixo.text("guildwar.no_records")});
    list_->fill = fillFight;
}

void PvpRecordUIController::init() { list_->update(records().rcdcache); }

}  // namespace game::guild
