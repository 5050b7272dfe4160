/*
 * Keeps what the client knows of the player's guild: the summary with its members, the attributes,
 * the logs and data fetched for single screens. News from the server comes in through the sync
 * methods, which change the state and then post an event. The player's own membership lies in
 * role.group_data, apart from the summary, so either can be there without the other. Logs are
 * fetched in pages and merged, newest first.
 */
#include "app/model/guild/GuildData.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "app/Registry.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "net/Nets.h"
#include "proto/guild_hall.pb.h"

namespace game {

namespace {

/// The attribute that is the guild's own level.
constexpr std::string_view GUILD_LEVEL = "guild";

/// One of the five that each member raises for himself; null for any other name.
GuildLevel* ownUpgrade(std::string_view name) {
    // Maps the names to members of RoleGuild. The result points into the player's role, so
    // syncAttri can write through it.
    static constexpr std::pair<std::string_view, GuildLevel RoleGuild::*> UPGRADES[] = {
        {"jianshi_ug", &RoleGuild::jianshi_ug},
        {"mofashi_ug", &RoleGuild::mofashi_ug},
        {"daozei_ug", &RoleGuild::daozei_ug},
        {"fushi_ug", &RoleGuild::fushi_ug},
        {"gongjianshou_ug", &RoleGuild::gongjianshou_ug},
    };
    for (const auto& [known, upgrade] : UPGRADES)
        if (known == name) return &(ixo.user->role.group_data.*upgrade);
    return nullptr;
}

pb::GroupLogsGetReq logRequest(GuildData::LogType type) {
    pb::GroupLogsGetReq req;
    req.set_type(type);
    // The fetchers tell from this same number whether a page was whole, so the request and those
    // checks must agree.
    req.set_num(GuildData::LOG_BATCH_COUNT);
    return req;
}

void merge(std::vector<GuildLog>& list, const std::vector<GuildLog>& page) {
    // Equal entries aren't removed here; the callers see to it that a page is merged once. Newest
    // first is what lets them take front() and back() as the ends of the log.
    list.insert(list.end(), page.begin(), page.end());
    std::ranges::stable_sort(list, std::greater(), &GuildLog::opr_time);
}

void forgetFetched(GuildData& guild) {
    // The summary and the territory are left alone; dropMembership resets the territory itself.
    guild.cleanLogCache();
    guild.pve.reset();
    guild.booty.reset();
    guild.artifact.reset();
    guild.pvp.reset();
    guild.welfare.reset();
}

/// A player who was thrown out while the line was down learns of it by his next guild.
void replaceSummary(GuildData& guild, std::optional<GuildSummary> summary) {
    // The ids must be compared before the new summary moves in. Fetched data is dropped when both
    // are known and differ, and stays when either is missing.
    if (guild.data && summary && guild.data->groupid != summary->groupid) forgetFetched(guild);
    guild.data = std::move(summary);
}

}  // namespace

// ---- The guild and its members

std::optional<GuildMember> GuildSummary::takeOut(const std::string& username) {
    // A vacant office has an empty name, so an empty search would match it.
    if (username.empty()) return {};
    for (GuildMember* post : {&master, &deputy})
        if (post->username == username) return std::exchange(*post, {});
    const auto found = std::find_if(role_list.begin(), role_list.end(), [&](const auto& member) {
        return member.username == username;
    });
    if (found == role_list.end()) return {};
    // Moved out first, because erase() ends the life of the element.
    GuildMember member = std::move(*found);
    role_list.erase(found);
    return member;
}

// Asks the membership, not data, which may not have come yet.
bool GuildData::inGuild() const { return ixo.user->role.group_data.groupid != 0; }

void GuildData::sync(std::optional<GuildSummary> guild) {
    replaceSummary(*this, std::move(guild));
    // A full summary drops these two even when the guild is the same; syncPart keeps them then.
    pve.reset();
    pvp.reset();
    ixo.evt->post(GUILD_CHANGED);
}

void GuildData::syncPart(const pb::Group& part) {
    // The parser gets a copy of the held summary, or an empty one, so data still has the old id
    // when replaceSummary compares.
    replaceSummary(*this, parseGroup(part, data.value_or(GuildSummary())));
    ixo.evt->post(GUILD_CHANGED);
}

void GuildData::syncName(const std::string& name) {
    if (!data || data->name == name) return;
    data->name = name;
    ixo.evt->post(GUILD_CHANGED);
}

void GuildData::setAnouncement(const std::string& text) {
    if (!data) return;
    data->announcement = text;
    ixo.evt->post(GUILD_CHANGED);
}

std::vector<GuildMember> GuildData::getMembers() const {
    if (!data) return {};
    // A copy, so the offices set below don't reach the held summary.
    std::vector<GuildMember> members = data->role_list;
    // Master and deputy are held apart from role_list and are added here; a vacant office gives no
    // member.
    if (!data->master.username.empty())
        members.emplace_back(data->master).pos = GuildOffice::MASTER;
    if (!data->deputy.username.empty())
        members.emplace_back(data->deputy).pos = GuildOffice::DEPUTY;
    std::ranges::stable_sort(members, std::greater(), [](const GuildMember& member) {
        // Compared in this order, greatest first: the office, then real players before others,
        // then the contribution.
        return std::tuple(member.pos, isPlayer(member.username), member.total_contribution);
    });
    return members;
}

const GuildMember* GuildData::getRole(const std::string& username) const {
    // The pointer returned leads into data, so it holds only until the summary or its list of
    // members changes.
    if (!data || username.empty()) return nullptr;
    for (const GuildMember* post : {&data->master, &data->deputy})
        if (post->username == username) return post;
    const auto found = std::ranges::find(data->role_list, username, &GuildMember::username);
    return found == data->role_list.end() ? nullptr : &*found;
}

GuildOffice GuildData::getGuildPos() const {
    const GuildMember* own = getRole(ixo.user->role.username);
    // The office is told by where the member is stored, so the addresses are compared and pos
    // isn't read. Someone not found counts as MEMBER.
    if (own && own == &data->master) return GuildOffice::MASTER;
    return own && own == &data->deputy ? GuildOffice::DEPUTY : GuildOffice::MEMBER;
}

void GuildData::appoint(GuildOffice post, const std::string& username, const std::string& before) {
    if (!data) return;
    // The former holder must leave first, or the successor would overwrite him. When deputy B
    // follows master A, A joins the list, then B leaves the deputy's office vacant and becomes
    // master.
    if (auto former = data->takeOut(before)) data->role_list.push_back(std::move(*former));
    if (auto member = data->takeOut(username))
        (post == GuildOffice::MASTER ? data->master : data->deputy) = std::move(*member);
}

void GuildData::dropMembership() {
    if (data) data->takeOut(ixo.user->role.username);  // or late news would take him in again
    RoleGuild& membership = ixo.user->role.group_data;
    // The lent artifacts name their wearers, so this must run before the list is cleared below.
    for (const GuildArtifact& lent : membership.artifact_list) {
        CharacterRecord* wearer = ixo.user->pets.getPet(lent.equiped_charid);
        if (wearer) wearer->equip_artifact_list.clear();
    }
    ixo.user->leader.override_avatar = {};
    membership.artifact_list.clear();
    membership.groupid = 0;
    membership.name.clear();
    // The summary stays, without the player; that he is out shows in the groupid of 0.
    forgetFetched(*this);
    territory.reset();
    ixo.evt->post(UPDATE_LEADER);  // he stands in town without what the guild had lent him
}

// ---- Attributes

GuildLevel GuildData::getAttriByName(const std::string& name) const {
    // An unknown name keeps this default. The guild's own level comes first, then the values the
    // guild shares, then the player's upgrades.
    GuildLevel value;
    if (data && name == GUILD_LEVEL)
        value = {data->level, data->lv_exp};
    else if (data && data->other_data.contains(name))
        value = data->other_data.at(name);
    else if (const GuildLevel* own = ownUpgrade(name))
        value = *own;
    // The stored level is converted on reading; the exp stays as stored.
    if (const GuildAttribute* attribute = guildAttribute(name))
        value.level = attribute->level(value.level);
    return value;
}

std::vector<double> GuildData::getAttriParamsByName(const std::string& name) const {
    const GuildAttribute* attribute = guildAttribute(name);
    if (!attribute) return {};
    // The level has already been converted by getAttriByName and mustn't be converted again.
    return guildParameter(*ixo.data, *attribute, getAttriByName(name).level);
}

void GuildData::syncAttri(const std::string& name, GuildLevel value) {
    // The same order as in getAttriByName, so that a value is written where it will be read. It is
    // stored as given.
    if (data && name == GUILD_LEVEL) {
        data->level = value.level;
        data->lv_exp = value.exp;
    } else if (data && data->other_data.contains(name)) {
        // Replaces a value that is there already; a new name is never added.
        data->other_data[name] = value;
    } else if (GuildLevel* own = ownUpgrade(name)) {
        *own = value;
    } else {
        // Nothing was stored, so no event is posted.
        return;
    }
    ixo.evt->post(GUILD_ATTRI_CHANGED);
}

int GuildData::imgForAttri(GuildBuilding building) const {
    return guildBuildingLook(*ixo.data, building, getAttriByName(mainAtt(building).name).level);
}

// ---- The log. A reply counts only while the list still ends where it did when it was asked, so
// that asking twice brings no entry twice.

void GuildData::fetchNewerLogs(Fetched<std::vector<GuildLog>> done, LogType type) {
    // Reads the log through the registry, so that the callback sees the list as it is when the
    // reply comes.
    const auto newest = [type] {
        const std::vector<GuildLog>& list = ixo.user->guild.logs[type].list;
        return list.empty() ? ServerTime() : list.front().opr_time;
    };
    const ServerTime after = newest();
    pb::GroupLogsGetReq req = logRequest(type);
    // With an empty log no time is sent, and the request sets no lower bound.
    if (after) req.set_last_log_time(after.seconds);
    nets.ask("guild.get.logs", req, [=](const pb::GroupLogsGetResp& resp) {
        Logs& held = ixo.user->guild.logs[type];
        // If the newest entry has changed meanwhile, the page is left out, but done still gets the
        // list as held.
        if (newest() == after) {
            const std::vector<GuildLog> page = parseGroupLogs(resp.group_logs());
            // Behind a whole page more may be missing, and only paging can bring that.
            const bool whole = page.size() >= LOG_BATCH_COUNT;
            // A whole page replaces the older entries, so that no gap hides between them. A short
            // one joins them and leaves full as it was; into an empty list it brings the entire
            // log, which makes full true.
            if (whole || held.list.empty()) held = {{}, !whole};
            merge(held.list, page);
        }
        done(held.list);
    });
}

void GuildData::fetchOlderLogs(Fetched<std::vector<GuildLog>> done, LogType type) {
    // With no entry to page back from, or the beginning reached, nothing is asked and done isn't
    // called.
    if (logs[type].list.empty() || logs[type].full) return;
    const ServerTime before = logs[type].list.back().opr_time;
    pb::GroupLogsGetReq req = logRequest(type);
    req.set_before_log_time(before.seconds);
    nets.ask("guild.get.logs", req, [=](const pb::GroupLogsGetResp& resp) {
        Logs& held = ixo.user->guild.logs[type];
        // After cleanLogCache or another older page the end is a different one, and this page
        // would no longer fit.
        if (!held.list.empty() && held.list.back().opr_time == before) {
            const std::vector<GuildLog> page = parseGroupLogs(resp.group_logs());
            // A page that isn't whole has reached the beginning of the log.
            held.full = page.size() < LOG_BATCH_COUNT;
            merge(held.list, page);
        }
        done(held.list);
    });
}

void GuildData::cleanLogCache(std::optional<LogType> type) {
    // Without a type all logs are emptied. This resets full too, so fetching starts afresh.
    for (auto& [kind, held] : logs)
        if (!type || kind == *type) held = {};
}

}  // namespace game
