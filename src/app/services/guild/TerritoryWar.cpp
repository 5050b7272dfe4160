/*
 * Sends the player's steps in a guild territory to the server and works the answers and pushes
 * into the one held copy. That copy, guild().territory, is shared by all functions here: null
 * means the player is outside. Entering and moving both end in the same handler, which fills the
 * copy before it posts the event and calls back. Replies arrive later, so the callbacks first
 * compare the guild id or the territory with what was held when asking, and drop an answer that no
 * longer fits. A battle push gathers its news and posts it as one event at the end.
 */
#include "app/services/guild/TerritoryWar.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/record/RecordCheck.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/BattleSwitch.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/parse/Take.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/team/Options.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/guild_war.pb.h"

namespace game::war {

namespace {

using Notices = std::vector<std::string>;

GuildData& guild() { return ixo.user->guild; }

/// Null outside of a territory, and before the player has picked a field.
GuildFighter* ownFighter() {
    return guild().territory ? guild().territory->findRole(ixo.user->role.username) : nullptr;
}

// ---- Entering and moving

void showRefusal(int64_t errcode, int64_t owner) {
    constexpr int64_t NO_FORMATION = 16;
    static constexpr std::pair<int64_t, TextName> TIPS[] = {
        {1, "guildwar.not_in_guild"},       {2, "guildwar.not_at_war"},
        {3, "guildwar.no_attacks_left"},    {4, "guildwar.guild_too_young"},
        {5, "guildwar.too_many_attackers"}, {6, "guildwar.cannot_attack_home"},
        {7, "guildwar.move_still_on_way"},  {8, "guildwar.move_still_recovering"},
        {9, "guildwar.no_way_through"},     {15, "guildwar.not_joined"}};
    // This refusal can be mended on the spot: once the formation is saved, the same territory is
    // asked for again. It has to be forced, because after a refused move the territory is still
    // held and would be handed back without a request.
    if (errcode == NO_FORMATION)
        return askForFormation("guildwar.defend_button", [owner] { openTerritory(owner, true); });
    // A code that isn't in the table, such as 10, falls through to the general tip below.
    for (const auto& [code, tip] : TIPS)
        if (code == errcode) return ixo.game->showTip(ixo.text(tip));
    ixo.game->showTip(ixo.text("common.did_not_work"));
}

void receive(const pb::GroupFightEnterResp& resp, int64_t owner, const Arrived& done) {
    // A refusal changes nothing in the held territory and doesn't call back.
    if (resp.has_errcode()) return showRefusal(resp.errcode(), owner);
    RoleGuild& membership = ixo.user->role.group_data;
    // After a move the existing object is filled anew instead of being replaced, so a screen that
    // was given the pointer sees the new field.
    if (!guild().territory) guild().territory = std::make_shared<GuildTerritory>();
    // This copy of the pointer keeps the territory alive for the callback, even if a listener of
    // the event below lets go of the shared one.
    const std::shared_ptr<GuildTerritory> land = guild().territory;
    land->guild = owner;
    land->side = owner == membership.groupid ? WarSide::DEFENDERS : WarSide::ATTACKERS;
    land->field = parsePvpField(resp.field_id());
    land->def_role_list = parseGroupFightRoleBaseInfoList(resp.def_role_list());
    land->atk_role_list = parseGroupFightRoleBaseInfoList(resp.atk_role_list());
    land->npc_list = parseGroupFightNPCInfoList(resp.npc_list());
    TAKE(*land, resp, begin_time, groupname);
    TAKE_SENT(*land, resp, grouplevel);

    TAKE_SENT(membership, resp, gf_challenge_times);
    // Protobuf can't tell an empty list from one that wasn't sent, so an empty one leaves the old
    // entries in place.
    if (!resp.gf_groupid_list().empty())
        membership.gf_groupid_list = parseGFGroupInfoList(resp.gf_groupid_list());
    if (!resp.fight_groupid_list().empty()) {
        if (!guild().pvp) guild().pvp = GuildWar();
        guild().pvp->fightHistory = parseGroupDefInfoList(resp.fight_groupid_list());
    }
    ServerTime now;
    take(now, resp.server_time());
    // The clock is set before the event goes out, so that listeners already reckon with the
    // server's time.
    if (now) ixo.time->set(now);

    ixo.evt->post(GUILD_FIGHT_INFO_CHANGED);
    done(land);
}

void startBattle(GuildWarArgs attack) {
    if (!guild().territory) return;
    // With nextFightTime at 1000 and the clock at 995, the tip names 5 and no battle starts; at
    // 1000 the wait is 0 and it does.
    const int64_t wait = guild().nextFightTime - ixo.time->nowtime();
    if (wait > 0) return ixo.game->showTip(ixo.text("guildwar.catch_breath", wait));
    // The callers fill in just the target's name or npc id; the guild comes from the territory
    // held at this moment.
    attack.guild = guild().territory->guild;
    ixo.battle->enter({}, BattleType::GUILD_PVP, {.stage = ARENA_STAGE, .mode = std::move(attack)});
}

// ---- The fights of others

void gateFell(PvpField field, Notices& notices) {
    notices.push_back(ixo.text(field == PvpField::BASE    ? "guildwar.great_gate_fell"
                               : field == PvpField::FRONT ? "guildwar.south_gate_fell"
                                                          : "guildwar.north_gate_fell"));
    // The fall of the great gate also ends the fight. The event waits for the fetched result, so
    // that its listeners don't read the old one.
    if (field == PvpField::BASE)
        guild().fetchFightInfo(true, [](const GuildWar&) { ixo.evt->post(GUILD_FIGHT_END); });
}

void updateRole(GuildTerritory& land, const pb::GroupFightLife& life, Notices& notices) {
    // An entry with a username is about a player, one without is about an npc. A player whom the
    // territory doesn't list is passed over.
    if (!life.username().empty()) {
        if (GuildFighter* fighter = land.findRole(life.username()))
            TAKE(*fighter, life, cur_hp, max_hp);
        return;
    }
    const auto held = std::ranges::find(land.npc_list, life.npc_id(), &GuildNpc::npc_id);
    if (held != land.npc_list.end()) TAKE(*held, life, cur_hp, max_hp);
    // The gate is judged by a fresh npc built from the push, not by the listed one, so its fall is
    // announced even if it isn't in the held list.
    GuildNpc npc;
    TAKE(npc, life, npc_id, cur_hp, max_hp);
    if (npc.isGate() && npc.destroyed()) gateFell(npc.field(), notices);
}

void wasAttacked(const pb::GroupFightBattleNotify& notify) {
    GuildWarRecord record;
    try {
        // A record that can't be read costs just the tip and the cached entry; the caller goes on
        // with the rest of the push.
        record.rcd =
            std::make_shared<combat::BattleRecord>(combat::receiveRecord(*ixo.data, notify.rcd()));
    } catch (const combat::BadRecord& fault) {
        return engine::logWarning("guild", fault.what());
    }
    take(record.attacker.nickname, notify.atker_nickname());
    take(record.attacker.image, notify.atker_icon());
    take(record.attacker.evolve, notify.atker_evolve());
    TAKE(record, notify, battle_time, self_battle_contribution, enemy_battle_contribution,
         self_series_kill_times, atker_series_kill_times);

    // The attacker fights as side 1, so a win for side 1 means that the player was beaten.
    const combat::Winner winner = record.rcd->result.winner;
    const TextName tip = winner == combat::Winner::SIDE_1   ? "guildwar.news_beaten_by"
                         : winner == combat::Winner::SIDE_2 ? "guildwar.news_held_out"
                                                            : "guildwar.news_drawn";
    ixo.game->showTip(
        ixo.text(tip, ex::literal(record.attacker.nickname), getLeftHp(*record.rcd).percent()));
    // Comes last, since the move empties the record that the tip above still reads.
    guild().rcdcache.push_back(std::move(record));
}

// One fight can bring both notices: the winner's streak goes on, and the loser's ends. A streak of
// 2 isn't told, one of 3 is. A push without streaks reads as zeros and adds nothing.
void addStreaks(const pb::GroupFightStreak& streak, Notices& notices) {
    constexpr int64_t WORTH_TELLING = 3;
    const auto color = [](int64_t camp) {
        return WarSide(camp) == WarSide::DEFENDERS ? "{{TXT|c=0,0,255,255}}"
                                                   : "{{TXT|c=255,0,0,255}}";
    };
    const std::string camp =
        ixo.text(WarSide(streak.win_camp()) == WarSide::DEFENDERS ? "guildwar.defenders_side"
                                                                  : "guildwar.attackers_side");
    // Nicknames are passed as literals because these texts carry markup, which a name must not be
    // able to add to.
    const std::string winner = ex::literal(streak.win_nickname());
    if (streak.win_series_kill_num() >= WORTH_TELLING)
        notices.push_back(ixo.text("guildwar.news_streak_goes_on", camp, color(streak.win_camp()),
                                   winner, streak.win_series_kill_num()));
    if (streak.lose_series_kill_num() >= WORTH_TELLING)
        notices.push_back(ixo.text("guildwar.news_streak_ended", camp, color(streak.win_camp()),
                                   winner, color(streak.lose_camp()),
                                   ex::literal(streak.lose_nickname())));
}

}  // namespace

void enter(int64_t owner, Arrived done, bool force) {
    if (const auto held = guild().territory; held && !force) return done(held);
    // Letting go first means that the reply builds a new object, and that the answer to an earlier
    // move no longer matches and is dropped.
    exit();
    pb::GroupFightEnterReq req;
    req.set_groupid(owner);
    const int64_t own = ixo.user->role.group_data.groupid;
    nets.ask("guild.pvp.enter", req, [=](const pb::GroupFightEnterResp& resp) {
        // The player's guild may have changed while the request was on its way. The side would
        // then be worked out against the wrong guild, so the reply is dropped without a callback.
        const bool thrownOut = ixo.user->role.group_data.groupid != own;
        if (!thrownOut) receive(resp, owner, done);
    });
}

void askForFormation(TextName title, std::function<void()> saved) {
    team::TeamOptions formation;
    formation.type = BattleType::GUILD_PVP;
    formation.battleTitle = ixo.text(title);
    formation.disableBattle = true;
    formation.onSaved = std::move(saved);
    ixo.game->openUI(team::TEAM, std::move(formation));
}

void openTerritory(int64_t owner, bool force, std::function<void()> entered) {
    const std::string scene = ixo.game->currentSceneName();
    const auto open = [scene, entered](const std::shared_ptr<GuildTerritory>& land) {
        // This runs even if the player has changed the scene; just the screen depends on that.
        if (entered) entered();
        if (ixo.game->inScene(scene)) ixo.game->openUI(guild::GUILD_PVP_TERRITORY, {land});
    };
    // A plain request hands back any held territory. While that of guild 7 is held, asking for
    // guild 9 must therefore be forced, whereas asking for 7 calls back at once.
    enter(owner, open, force || (guild().territory && guild().territory->guild != owner));
}

void move(PvpField field, Arrived done) {
    const std::shared_ptr<GuildTerritory> land = guild().territory;
    // Moving to the field where the player already stands is silently ignored, without a callback.
    if (!land || field == land->field) return;
    const bool breached =
        land->gates(PvpField::FRONT).destroyed() || land->gates(PvpField::BACK).destroyed();
    // Attackers need one fallen side gate before they may go to the base; defenders may go there
    // at any time. As a field whose own gate has fallen is closed too, an attacker can go to BASE
    // once the FRONT gate is down, but no longer to FRONT.
    if (field == PvpField::BASE && land->side == WarSide::ATTACKERS && !breached)
        return ixo.game->showTip(ixo.text("guildwar.side_gate_first"));
    if (land->gates(field).destroyed())
        return ixo.game->showTip(ixo.text("guildwar.gate_has_fallen"));

    pb::GroupFightChangeFieldReq req;
    req.set_groupid(land->guild);
    req.set_field_id(int(field));
    nets.ask("guild.pvp.move", req, [land, done](const pb::GroupFightEnterResp& resp) {
        // Compares the objects, not the guild ids: leaving and entering the same territory again
        // makes a new object, for which this answer is out of date. The captured pointer keeps the
        // old one alive, so its address can't be used again meanwhile.
        if (guild().territory == land) receive(resp, land->guild, done);
    });
}

void exit() { guild().territory.reset(); }

void attack(const GuildFighter& target) { startBattle({.username = target.username}); }
void attack(const GuildNpc& target) { startBattle({.npc_id = target.npc_id}); }

void revive(std::function<void()> done) {
    const GuildFighter* own = ownFighter();
    if (!own || ixo.time->nowtime() >= own->revive_time) return;
    // While an answer is awaited, a second tap must not buy the revival again.
    if (nets.socket.waits("guild.pvp.revive")) return;
    pb::GroupFightBuyReviveReq req;
    req.set_groupid(guild().territory->guild);
    nets.ask("guild.pvp.revive", req, [done](const pb::GroupFightBuyReviveResp& resp) {
        if (resp.has_errcode()) return ixo.game->showTip(ixo.text("common.did_not_work"));
        // The player's goods are brought up to date before the callback, which may show them.
        syncGeneral(resp.rsync());
        done();
    });
}

void onGuildPvpMove(const pb::GroupFightChangeFieldNotify& notify) {
    GuildTerritory* land = guild().territory.get();
    if (!land || !notify.has_role_info()) return;
    const GuildFighter fighter = parseGroupFightRoleBaseInfo(notify.role_info());
    // Somebody who is now in the player's field is added or renewed, and somebody elsewhere is
    // taken off the list. If the player himself was put elsewhere, the whole field has to be
    // fetched, and another event follows once it has arrived.
    if (fighter.field_id == land->field)
        land->insertRole(fighter);
    else if (!isPlayer(fighter.username))
        land->removeRole(fighter);
    else
        return move(fighter.field_id,
                    [](const auto&) { ixo.evt->post(GUILD_FIGHT_FORCE_FIELD_CHANGED); });
    ixo.evt->post(GUILD_FIGHT_FIELD_CHANGED, fighter);
}

void onGuildPvpBattle(const pb::GroupFightBattleNotify& notify) {
    if (!guild().territory) return;
    Notices notices;
    for (const pb::GroupFightLife& life : notify.char_list())
        updateRole(*guild().territory, life, notices);
    ixo.evt->post(GUILD_FIGHT_ROLE_CHANGED);

    if (notify.has_rcd()) wasAttacked(notify);
    addStreaks(notify.series_killinfo(), notices);
    if (notify.has_mdinfo())
        notices.push_back(ixo.text("guildwar.news_master_beaten",
                                   ex::literal(notify.mdinfo().master_nickname()),
                                   ex::literal(notify.mdinfo().atker_nickname())));
    // A battle may also send a fighter to another field. Without such a move the message is empty,
    // and the call returns at once.
    onGuildPvpMove(notify.change_field_notify());
    if (!notices.empty()) ixo.evt->post(GUILD_FIGHT_NOTIFY, notices);
}

// Adds up the units whose guid lies from 200 to 207, both included. Two of them with 30 of 100 and
// 50 of 100 left give 80 of 200; if none is found, both sums stay 0.
Life getLeftHp(const combat::BattleRecord& rcd) {
    constexpr int FIRST_DEFENDER = 200, LAST_DEFENDER = 207;
    Life life;
    for (const combat::Preview& unit : rcd.preview) {
        if (unit.guid < FIRST_DEFENDER || unit.guid > LAST_DEFENDER) continue;
        life.left += unit.left_hp;
        life.max += unit.max_hp;
    }
    return life;
}

}  // namespace game::war
