/*
 * Lists guilds page by page, finds one by its number, and sends the player's applications. Each
 * page is fetched in two steps: first the guilds already asked, kept in joins_, then the page
 * itself. arrange() merges the two before fill() draws the cells. Applying goes from join()
 * through obstacleTo() to onJoined(), which brings joins_ in line with the reply and lays the list
 * out again. joins_ thus decides the order of the rows, the look of the buttons and the count of
 * applications left.
 */
#include "app/module/guild/joining/ListUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/GuildJoiningRules.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/utils/AmountsAndTimes.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

/// The page that lists the guilds which the player has asked.
constexpr int OWN_APPLICATIONS = 0;

pb::GroupSearchReq pageRequest(int page) {
    pb::GroupSearchReq req;
    req.set_page(page);
    return req;
}

}  // namespace

ListUIController::ListUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild.png"}) {}

void ListUIController::viewDidLoad() {
    list_ = &common::pagedListIn<GuildSummary>(
        view().get("list"),
        {.layout = "View/Guild/joining/ListCell.csb", .empty = ixo.text("guild.no_guilds")});
    list_->fill = [this](View& cell, const GuildSummary& guild, int) { fill(cell, guild); };
    list_->fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
    list_->arrange = [this](int page, const Guilds& guilds) { return arrange(page, guilds); };
    list_->turnWith(view(), view().get("pager"));
    view().click("btn_search", [this] {
        if (const auto id = typedGuildId(view())) onSearchGuild(*id);
    });
    view().click("btn_create", [] {
        if (records().inGuild()) return ixo.game->showTip(ixo.text("guild.already_in_one"));
        ixo.game->openUI(GUILD_CREATE);
    });
}

// A guild number in the options starts the search at once; 0 means none was given and loads the
// pages instead.
void ListUIController::init() {
    searched_ = false;
    list_->clear();
    showApplications();
    const int64_t wanted = arguments(GUILD_LIST).guid;
    write(view(), "input", wanted ? std::to_string(wanted) : "");
    wanted ? onSearchGuild(wanted) : list_->restart();
}

// ---- Pages and the search

void ListUIController::fetch(int page, const List::Deliver& deliver) {
    const auto takePage = [self = shared(this), page, deliver](const pb::GroupSearchResp& resp) {
        // An empty page beyond the first isn't delivered; the list only arranges anew what it has.
        // An empty first page is delivered, with the number of pages raised to at least 1.
        if (resp.group_list().empty() && page > 1) return self->list_->rearrange();
        deliver(parseGroupList(resp.group_list()), std::max(int(resp.total_page()), 1));
    };
    // The applications are asked for before the page, because arrange() needs a current joins_ to
    // sort out doubles. The callbacks hold a shared pointer, so the controller outlives both
    // replies.
    nets.ask("guild.search", pageRequest(OWN_APPLICATIONS),
             [self = shared(this), page, takePage](const pb::GroupSearchResp& resp) {
                 self->joins_ = parseGroupList(resp.group_list());
                 self->showApplications();
                 nets.ask("guild.search", pageRequest(page), takePage);
             });
}

void ListUIController::onSearchGuild(int64_t groupid) {
    pb::GroupSearchReq req;
    req.set_groupid(groupid);
    nets.ask("guild.search", req, [self = shared(this)](const pb::GroupSearchResp& resp) {
        self->searched_ = true;
        self->list_->showOnly(parseGroupList(resp.group_list()));
    });
}

// ---- Applying

bool ListUIController::hasApplied(int64_t groupid) const {
    return std::ranges::count(joins_, groupid, &GuildSummary::groupid) > 0;
}

// The first obstacle found is the one told: the waiting time, a full guild, a guild of his own,
// then the limit on applications. That limit doesn't hold for a guild already asked, as another
// request to it adds none.
std::string ListUIController::obstacleTo(const GuildSummary& guild) const {
    // anti_time is brought to local time first, so that it can be compared with nowtime(). A
    // result of 0 or less means the wait is over.
    const int64_t wait = ixo.time->toLocal(membership().anti_time) - ixo.time->nowtime();
    if (wait > 0) return ixo.text("guild.join_again_in", formatTimeStamp(double(wait)));
    if (guild.member >= guild.people_max) return ixo.text("guild.is_full");
    if (records().inGuild()) return ixo.text("guild.already_in_one");
    if (!hasApplied(guild.groupid) && std::ssize(joins_) >= MAX_APPLY_TIMES)
        return ixo.text("common.enough_applications");
    return "";
}

void ListUIController::join(const GuildSummary& guild) {
    if (const std::string why = obstacleTo(guild); !why.empty()) return ixo.game->showTip(why);
    pb::GroupJoinReq req;
    req.set_groupid(guild.groupid);
    askGuild("guild.join", req,
             {{1, "guild.already_in_one"}, {OTHER_CODES, "common.did_not_work_guild_fights"}},
             [self = shared(this), guild](const pb::GroupJoinResp& resp) {
                 self->onJoined(guild, resp);
             });
}

// The new membership data must be stored first, since joingroupids is then read from it. A guild
// missing there leaves joins_, and one present is added unless it is in already, so no guild
// stands there twice.
void ListUIController::onJoined(const GuildSummary& guild, const pb::GroupJoinResp& resp) {
    if (resp.has_role_group_data()) {
        ixo.user->role.syncGroupData(parseGroupData(resp.role_group_data()));
        if (!membership().joingroupids.contains(guild.groupid))
            std::erase_if(joins_,
                          [&](const auto& other) { return other.groupid == guild.groupid; });
        else if (!hasApplied(guild.groupid))
            joins_.push_back(guild);
    }
    list_->rearrange();
    showApplications();
}

// ---- Drawing

ListUIController::Guilds ListUIController::arrange(int page, const Guilds& guilds) const {
    if (searched_) return guilds;
    // With 7 and 9 asked, a first page of 9 and 4 becomes 7, 9, 4, and a second page of 7 and 5
    // becomes just 5. Pages can therefore be longer or shorter than the server sent them.
    Guilds shown = page == 1 ? joins_ : Guilds();
    for (const GuildSummary& guild : guilds)
        if (!hasApplied(guild.groupid)) shown.push_back(guild);
    return shown;
}

void ListUIController::showApplications() {
    // Kept from going below 0 in case joins_ holds more than the limit. With a limit of 3 and two
    // guilds asked it would read 1/3.
    const int64_t left = std::max<int64_t>(MAX_APPLY_TIMES - std::ssize(joins_), 0);
    write(view(), "lab_applications",
          ixo.text("guild.applications_left") + formatText("{1}/{2}", left, MAX_APPLY_TIMES));
}

void ListUIController::fill(View& cell, const GuildSummary& guild) {
    showBadge(cell.get("badge"), guild.icon);
    write(cell, "name", guild.name);
    write(cell, "id", ixo.text("guild.number", guild.groupid));
    write(cell, "level", guild.level);
    write(cell, "members", formatText("{1}/{2}", guild.member, guild.people_max));
    const bool applied = hasApplied(guild.groupid);
    write(cell, "btn_apply", ixo.text(applied ? "common.has_applied" : "common.apply_button"));
    // The guild is copied into the handler, which runs long after the reference has gone. The
    // handler is set for guilds already asked too; only the brightness differs.
    cell.click("btn_apply", [this, guild] { join(guild); });
    cell.get("btn_apply").setBright(!applied);
}

}  // namespace game::guild
