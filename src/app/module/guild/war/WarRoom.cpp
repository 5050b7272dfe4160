/*
 * Leads from the war room to defending, attacking and choosing the hour. Both fight buttons fetch
 * a fresh schedule first and then decide from the guild's records whether to refuse with a tip,
 * open a territory or go on to the choice of a target. The two labels are drawn from the same
 * records, again whenever GUILD_FIGHT_INFO_CHANGED arrives.
 */
#include "app/module/guild/war/WarRoom.h"

#include "app/Registry.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/services/guild/TerritoryWar.h"

namespace game::guild {

namespace {

/// Goes on at once, or after the player has saved a formation where one is due.
void withTeam(TextName title, std::function<void()> then) {
    if (!GuildData::isGuildPvpRequiredSetFormation()) return then();
    war::askForFormation(title, std::move(then));
}

}  // namespace

PvpUIController::PvpUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_pvp.png", .show_help = true}) {
}

void PvpUIController::viewDidLoad() {
    view().click("btn_defense", [this] { withFreshSchedule(*this, [this] { defend(); }); });
    view().click("btn_attack", [this] { withFreshSchedule(*this, [this] { attack(); }); });
    view().click("btn_settime", [] {
        if (!may(guild_right::SET_DEFENCE_TIME))
            return ixo.game->showTip(ixo.text("guildwar.officers_choose_hour"));
        ixo.game->openUI(GUILD_PVP_TIME_SELECTOR);
    });
}

void PvpUIController::init() {
    // Draws what is already known, then asks for news. The callback is empty because redrawing is
    // left to the event registered in onEnter.
    refresh();
    withFreshSchedule(*this, [] {});
}

void PvpUIController::onEnter() {
    ixo.evt->regist(this, GUILD_FIGHT_INFO_CHANGED, [this] { refresh(); });
}

void PvpUIController::onBtnHelpClick() { ixo.game->openUI(common::GUILD_PVP_RULER); }

void PvpUIController::refresh() {
    // Without a schedule a default GuildWar stands in, so the labels are written either way.
    const GuildWar schedule = records().pvp.value_or(GuildWar());
    write(view(), "lab_today", ixo.text("guild.defence_time", warWindow(schedule.today_fight_idx)));
    write(view(), "lab_settime", warWindow(schedule.next_fight_idx));
}

// A territory that is still held here is left over from an earlier war, so both ways ask anew.

void PvpUIController::defend() {
    // DEBUG_FIGHT opens the way even when nobody attacks.
    if (!records().isDefensing() && !records().DEBUG_FIGHT)
        return ixo.game->showTip(ixo.text("guildwar.nobody_attacks_you"));
    withTeam("guildwar.defend_button", [] { war::openTerritory(membership().groupid, true); });
}

void PvpUIController::attack() {
    // The order matters: a guild that is needed at home can't attack, even with a target. A target
    // other than 0 leads straight to its territory, without the formation step; 0 means one has
    // yet to be picked.
    if (records().isDefensing(0)) return ixo.game->showTip(ixo.text("guildwar.needed_at_home"));
    if (const int64_t target = records().isAttacking()) return war::openTerritory(target, true);
    withTeam("common.attack_button", [] { ixo.game->openUI(GUILD_PVP_ATTACK); });
}

}  // namespace game::guild
