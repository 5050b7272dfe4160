/*
 * Lists guilds to attack and leads from a tap on a row to the march on a territory. Pages and the
 * search by number use the same request, but a page is handed to the paged list, while a search
 * result replaces what is listed. A tap either opens the ranking of a finished war or goes through
 * the reasons against an attack, then a question, then the opening of the territory. The day of
 * the last loading is kept, so that the list starts over when the schedule of another day arrives.
 */
#include "app/module/guild/war/PvpAttackUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/services/guild/TerritoryWar.h"
#include "engine/ui/TextField.h"
#include "proto/guild_war.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// With DEBUG_FIGHT a finished war counts as open, so its row offers the attack. whyNotAttack skips
// its checks of time under the same flag.
bool isOver(const GuildWar::Defence& target) { return target.is_over && !records().DEBUG_FIGHT; }

void showSpoil(Node& holder, int64_t id, int64_t count) {
    common::itemIconIn(holder, {.data = {.id = id, .num = count}, .showZero = true});
}

}  // namespace

// The first reason that applies is the one told, so the order of the tests decides what the player
// reads.
TextName whyNotAttack(const GuildWar::Defence& target) {
    // Having no attempts left doesn't matter for a guild that he has already attacked: he may go
    // back there.
    if (membership().gf_challenge_times <= 0 && !records().alreadyAttack(target.groupid))
        return "guildwar.no_attacks_left";
    if (target.attacker_count >= target.max_attacker_count) return "guildwar.too_many_attackers";
    if (!records().DEBUG_FIGHT) {
        if (records().isAttacking(true)) return "guildwar.last_war_goes_on";
        const int64_t since = ixo.time->nowtime() - target.deftime;
        // The start belongs to the war and the end doesn't. With a length of 1800, a difference of
        // 0 or 1799 passes, while -1 and 1800 are refused.
        if (since < 0 || since >= ixo.data->constants().GH_PVP_TIME || target.is_over)
            return "guildwar.not_at_war";
    }
    // An empty name counts as false, which is how choose sees that nothing stands in the way.
    return GuildData::isFormationSet() ? TextName() : "guildwar.set_formation_first";
}

PvpAttackUIController::PvpAttackUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_targets.png"}) {}

void PvpAttackUIController::viewDidLoad() {
    list_ = &common::pagedListIn<GuildWar::Defence>(view().get("list"),
                                                    {.layout = "View/Guild/pvp/PvpAttackCell.csb",
                                                     .gap = 3,
                                                     .empty = ixo.text("guildwar.no_targets")});
    list_->fill = [this](View& cell, const GuildWar::Defence& target, int) { fill(cell, target); };
    list_->fetch = fetch;
    list_->turnWith(view(), view().get("pager"));
    // Nothing is asked when the field holds no usable number.
    view().click("btn_search", [this] {
        if (const auto id = typedGuildId(view())) onSearchGuild(*id);
    });
}

void PvpAttackUIController::init() {
    day_ = TimeData::dayId(ixo.time->nowtime());
    write(view(), "input", "");
    showAttacksLeft();
    list_->restart();
}

void PvpAttackUIController::onEnter() {
    ixo.evt->regist(this, GUILD_DATA_CHANGED, [this] { showAttacksLeft(); });
    // The guild's grounds ask for the new day's schedule.
    ixo.evt->regist(this, GUILD_FIGHT_INFO_CHANGED, [this] {
        // News within the same day leaves the list and its page alone. init stores the new day, so
        // the next event doesn't start the list over again.
        if (day_ != TimeData::dayId(ixo.time->nowtime())) init();
    });
}

void PvpAttackUIController::showAttacksLeft() {
    write(view(), "lab_times",
          ixo.text("guildwar.attacks_left_of", membership().gf_challenge_times,
                   membership().max_gf_challenge_times));
}

// ---- Pages and the search

void PvpAttackUIController::fetch(int page, List::Deliver deliver) {
    pb::GroupFightDefListReq req;
    req.set_page(page);
    nets.ask("guild.pvp.search", req, [page, deliver](const pb::GroupFightDefListResp& resp) {
        // An empty page after the first is dropped without a delivery. Page 1 is delivered even
        // when empty, so that the list can say that there are no targets.
        if (resp.group_list().empty() && page > 1) return;
        std::vector<GuildWar::Defence> targets;
        // The first page opens with the player's earlier wars. From each reply his own guild and
        // the guilds already attacked are left out, so those aren't listed a second time: 10 rows
        // with his own guild and 2 attacked ones add 7.
        if (page == 1 && records().pvp) targets = records().pvp->fightHistory;
        for (GuildWar::Defence& target : parseGroupDefInfoList(resp.group_list()))
            if (target.groupid != membership().groupid && !records().alreadyAttack(target.groupid))
                targets.push_back(std::move(target));
        // A total of 0 becomes 1, so there is a page to stand on even without targets.
        deliver(std::move(targets), std::max(int(resp.total_page()), 1));
    });
}

void PvpAttackUIController::onSearchGuild(int64_t groupid) {
    pb::GroupFightDefListReq req;
    req.set_groupid(groupid);
    // The shared pointer keeps the controller alive until the reply is handled.
    nets.ask("guild.pvp.search", req, [self = shared(this)](const pb::GroupFightDefListResp& resp) {
        if (resp.group_list().empty()) return ixo.game->showTip(ixo.text("guildwar.no_such_guild"));
        // The result isn't filtered as in fetch, so a guild attacked before can be found by its
        // number.
        self->list_->showOnly(parseGroupDefInfoList(resp.group_list()));
    });
}

// ---- Rows

void PvpAttackUIController::fill(View& cell, const GuildWar::Defence& target) {
    const CalendarTime opens = TimeData::calendar(target.deftime);
    write(cell, "name", target.groupname);
    write(cell, "id", ixo.text("guild.number", target.groupid));
    write(cell, "level", target.grouplevel);
    write(cell, "time", warWindowFrom(opens.hour, opens.minute));
    write(cell, "count", formatText("{1}/{2}", target.attacker_count, target.max_attacker_count));
    cell.get("attacked").setVisible(records().alreadyAttack(target.groupid));

    // The spoils follow from the target's own artifact value and diamonds, so they differ from row
    // to row. An amount of zero is still shown.
    const WarSpoils spoils = warSpoils(*ixo.data, target.artifact_val, target.total_diamond);
    showSpoil(cell.get("points"), ITEM_GUILD_DKP, spoils.points);
    showSpoil(cell.get("diamonds"), ITEM_DIAMOND_ID, spoils.diamonds);
    write(cell, "btn_target",
          ixo.text(isOver(target) ? "guildwar.results_button" : "common.attack_button"));
    // The handler holds its own copy of the target, so it doesn't depend on the entry in a list
    // that a turn of the page replaces.
    cell.click("btn_target", [this, target] { choose(target); });
}

void PvpAttackUIController::choose(const GuildWar::Defence& target) {
    if (isOver(target)) {
        // With nobody having joined there is no ranking to open, so a tip takes its place.
        if (target.total_join_count <= 0)
            return ixo.game->showTip(ixo.text("guildwar.nobody_came"));
        return void(ixo.game->openUI(GUILD_PVP_RANK, {.guild = target.groupid}));
    }
    // Tested at the tap and not when the row is drawn, because the clock and the number of
    // attackers' attempts move on while the list is open.
    if (const TextName why = whyNotAttack(target)) return ixo.game->showTip(ixo.text(why));
    // The answer comes after this call has returned, so the id is copied and the target isn't
    // referred to. The screen closes through the callback handed to openTerritory, not at the
    // moment of the answer.
    const auto march = [this, id = target.groupid] {
        war::openTerritory(id, true, weakly(this, [this] { close(); }));
    };
    ixo.game->confirm("common.please_note", ixo.text("guildwar.ask_declare_war"),
                      weakly(this, march));
}

}  // namespace game::guild
