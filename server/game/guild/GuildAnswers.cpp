// Finding, founding and running a guild.
#include <utility>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildJoiningRules.h"
#include "app/config/guild/GuildProfileRules.h"
#include "app/config/heroes/NameRules.h"
#include "app/model/guild/GuildData.h"
#include "engine/base/Utf8.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/guild/MadeUpGuilds.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

// Entries on a page, both for browsing guilds and for the list of applicants.
constexpr int PAGE = 5;
// The codes start at 1 because 0 stands for success, as in the answer of create.
enum NameError { NAME_TAKEN = 1, NAME_NOT_ALLOWED };
enum LeaveError { AT_WAR = 1, NOT_POSSIBLE };

const pb::RoleGroupData& ownData(const Role& role) { return role.data().group_data(); }

// The answer's type is a parameter because founding and renaming refuse with different messages
// but the same codes.
template <class Response>
void checkName(World& world, const std::string& name) {
    requireCode<Response>(game::validateNameString(name) == game::NameCheck::VALID,
                          NAME_NOT_ALLOWED);
    // Names that differ only in capitals count as the same. The guild being renamed isn't left
    // out, so it can't take its own name again with other capitals.
    for (const Guild* guild : allGuilds(world))
        requireCode<Response>(engine::smallLetters(guild->name()) != engine::smallLetters(name),
                              NAME_TAKEN);
}

// ---- Finding and founding

pb::GetGroupResp getGuild(const Role& role) {
    pb::GetGroupResp resp;
    // A role without a guild still gets an answer, which then holds only its own group data.
    if (const Guild* guild = findGuild(role.world, guildIdOf(role)))
        *resp.mutable_group_info() = describe(role.world, *guild);
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

/// Page 0 is the guilds that the role has asked.
pb::GroupSearchResp searchGuilds(const Role& role, const pb::GroupSearchReq& req) {
    // There are three ways to search: a given id wins whatever the page is, page 0 lists the
    // role's own applications, and other pages browse through the guilds.
    const bool browsing = !req.has_groupid() && req.page() != 0;
    const auto isWanted = [&](int64_t id) {
        return req.has_groupid() ? id == req.groupid()
                                 : std::ranges::count(ownData(role).joingroupids(), id) > 0;
    };
    std::vector<pb::Group> found;
    for (const Guild* guild : allGuilds(role.world))
        if (browsing || isWanted(guild->id())) found.push_back(describeInShort(role.world, *guild));
    pb::GroupSearchResp resp;
    // Only browsing is cut into pages. The other two ways return everything they found and leave
    // the number of pages unset.
    if (browsing)
        resp.set_total_page(copyPage(found, req.page(), PAGE, *resp.mutable_group_list()));
    else
        resp.mutable_group_list()->Add(found.begin(), found.end());
    return resp;
}

/// Asking a second time takes the application back.
pb::GroupJoinResp join(Role& role, const pb::GroupJoinReq& req) {
    enum { HAS_A_GUILD = 1, NO_WAY };
    World& world = role.world;
    requireCode<pb::GroupJoinResp>(!guildIdOf(role), HAS_A_GUILD);
    // The guild is looked up first so that an unknown id is answered with a code before guildOf is
    // called.
    requireCode<pb::GroupJoinResp>(findGuild(world, req.groupid()), NO_WAY);
    Guild& guild = guildOf(world, req.groupid());
    // The call does the withdrawing itself and tells whether there was anything to withdraw. The
    // conditions below therefore bind only new applications: one can be taken back even when the
    // guild is full.
    if (!dropApplicant(guild, role)) {
        // The pause set by leave() must be over: with an anti_time of 1500, asking at 1500 works
        // and at 1499 doesn't. There must also be room in the guild and in the role's own number
        // of applications.
        requireCode<pb::GroupJoinResp>(
            ownData(role).anti_time() <= role.now() &&
                ownData(role).joingroupids_size() < game::MAX_APPLY_TIMES &&
                guild.members_size() < mostMembers(world, guild),
            NO_WAY);
        addApplicant(guild, role);
        // Comes before the members are told and the role's data is copied, so both follow whatever
        // is decided here.
        considerApplicants(world, guild);
    }
    tellChange(world, guild);
    pb::GroupJoinResp resp;
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

pb::CreateGroupResp create(Role& role, const pb::CreateGroupReq& req) {
    require(!guildIdOf(role), "You are already in a guild.");
    require(req.icon() >= 1 && req.icon() <= game::GUILD_BADGES, "There is no such badge.");
    // The badge and the name are checked before the diamonds are taken and the guild is founded.
    checkName<pb::CreateGroupResp>(role.world, req.name());

    pb::CreateGroupResp resp;
    Trade(role, resp)
        .take(game::ITEM_DIAMOND_ID, role.tables().constants().GROUP_CREATE_COST_DIAMOND);
    const Guild& guild = foundGuild(role, req.name(), req.icon());
    attractApplicants(role.world, guild);
    resp.set_errcode(0);
    *resp.mutable_group_info() = describe(role.world, guild);
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

// ---- Applicants

pb::GroupApplicantsResp applicants(Role& role, const pb::GroupApplicantsReq& req) {
    // The whole list is built first, because the number of pages is reckoned from it; then one
    // page is copied.
    std::vector<pb::GroupApplicant> waiting;
    for (const Guild::Person& person :
         governed(role, guild_right::DECIDE_APPLICATIONS).applicants()) {
        // The application supplies only the name and the time. Level, power and the rest are read
        // from the role, so they are those of now and not of the day of asking.
        const Role& other = role.world.role(person.username());
        const pb::Leader& leader = other.data().leader();
        pb::GroupApplicant& applicant = waiting.emplace_back();
        applicant.set_username(other.username());
        applicant.set_nickname(other.nickname());
        applicant.set_vip(other.data().vip_info().vip_level());
        applicant.set_level(leader.level());
        *applicant.mutable_reincarnat_lev() = leader.reincarnat_lev();
        applicant.set_image(leader.id());
        applicant.set_power(formationOf(other).power());
        applicant.set_jointime(person.since());
    }
    pb::GroupApplicantsResp resp;
    resp.set_total_page(copyPage(waiting, req.page(), PAGE, *resp.mutable_join_list()));
    return resp;
}

pb::GroupHandleJoinResp decide(Role& role, const pb::GroupHandleJoinReq& req) {
    // These codes travel in an ordinary answer together with the guild's present data, so the
    // client can put its list right when an application is gone.
    enum { DONE, JOINED_ANOTHER, WITHDRAWN, DEFENDING };
    World& world = role.world;
    Guild& guild = governed(role, guild_right::DECIDE_APPLICATIONS);
    Role& applicant = world.role(req.username());
    // Type 0 accepts and any other type declines.
    const bool accepting = req.type() == 0;

    pb::GroupHandleJoinResp resp;
    resp.set_code(DONE);
    // Tested before dropApplicant, so an application that can't be accepted during the defence
    // stays in the list. Declining is still possible then.
    if (accepting && isDefending(world, guild)) {
        resp.set_code(DEFENDING);
    } else if (!dropApplicant(guild, applicant)) {
        // Nothing was dropped, so the application had already gone: the applicant either has a
        // guild by now or took it back.
        resp.set_code(guildIdOf(applicant) ? JOINED_ANOTHER : WITHDRAWN);
    } else if (accepting) {
        require(guild.members_size() < mostMembers(world, guild), "This guild is full.");
        welcome(guild, applicant, &role);
    } else {
        tellChange(world, guild, &role);
    }
    *resp.mutable_group_info() = describe(world, guild);
    return resp;
}

// ---- Members and offices

pb::GroupMembersResp members(const Role& role) {
    pb::GroupMembersResp resp;
    *resp.mutable_group_info() = describe(role.world, guildOf(role));
    return resp;
}

pb::GroupMasterResp assign(Role& role, const pb::GroupMasterReq& req) {
    using game::NEW_DEPUTY, game::NEW_MASTER, game::NO_DEPUTY;
    Guild& guild = governed(role, guild_right::APPOINT);
    // Refers to the request and not to the guild, so it outlives the clearing of the deputy below.
    const std::string& name = req.username();
    // The one who assigns can't be the target, so a master can't step down without naming another.
    require(findMember(guild, name) && name != role.username(), "There is no such member.");
    // The offices have to be numbered in a row from NEW_DEPUTY to NO_DEPUTY for this test to hold.
    require(req.type() >= NEW_DEPUTY && req.type() <= NO_DEPUTY, "There is no such office.");
    // Done for each type: it is all that NO_DEPUTY needs, and it keeps a deputy who becomes master
    // from holding both offices. For a member who isn't the deputy, NO_DEPUTY changes nothing.
    if (guild.deputy() == name) guild.clear_deputy();
    // There is one deputy at a time, so the new name replaces the former one.
    if (req.type() == NEW_DEPUTY) guild.set_deputy(name);
    if (req.type() == NEW_MASTER) guild.set_master(name);
    updateMembers(role.world, guild);
    tellChange(role.world, guild, &role);

    pb::GroupMasterResp resp;
    *resp.mutable_group_info() = describe(role.world, guild);
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

pb::GroupKickResp kick(Role& role, const pb::GroupKickReq& req) {
    // No single right is asked for here, since whether a member may be expelled depends on both
    // offices, which mayExpel compares.
    Guild& guild = guildOf(role);
    requireCode<pb::GroupKickResp>(!isDefending(role.world, guild), AT_WAR);
    requireCode<pb::GroupKickResp>(
        findMember(guild, req.username()) &&
            mayExpel(officeOf(guild, role.username()), officeOf(guild, req.username())),
        NOT_POSSIBLE);
    Role& member = role.world.role(req.username());
    dismiss(guild, member);
    pb::GroupDataNotify notify;
    notify.mutable_gkick_role()->set_kicked_username(member.username());
    // The member is out of the guild by now and so is told directly, apart from the others.
    member.tell("guild.data.notify", notify);
    tellChange(role.world, guild, &role);

    pb::GroupKickResp resp;
    *resp.mutable_group_info() = describe(role.world, guild);
    return resp;
}

pb::GroupExitGroupResp leave(Role& role) {
    Guild& guild = guildOf(role);
    requireCode<pb::GroupExitGroupResp>(!isDefending(role.world, guild), AT_WAR);
    // A master has to hand the office over with assign, or disband the guild.
    requireCode<pb::GroupExitGroupResp>(guild.master() != role.username(), NOT_POSSIBLE);
    dismiss(guild, role);
    // Starts the pause that join() checks: leaving at 1000 with a pause of 500 bars new
    // applications until 1500.
    role.data().mutable_group_data()->set_anti_time(role.now() + game::GUILD_PAUSE);
    tellChange(role.world, guild);

    pb::GroupExitGroupResp resp;
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

pb::GroupDisbandResp disband(Role& role) {
    World& world = role.world;
    Guild& guild = governed(role, guild_right::DISBAND);
    requireCode<pb::GroupDisbandResp>(!isDefending(world, guild), AT_WAR);
    pb::GroupDataNotify notify;
    notify.set_disband(1);
    // The members have to be told while they still belong to the guild; after the next line there
    // is nobody left to find.
    tellMembers(world, guild, "guild.data.notify", notify, &role);
    for (Role* member : membersOf(world, guild)) dismiss(guild, *member);
    // The list shrinks with each step, so the first applicant is taken until none is left, instead
    // of walking over a list that changes.
    while (!guild.applicants().empty())
        dropApplicant(guild, world.role(guild.applicants(0).username()));
    // This comes last because the reference to the guild ends with its entry. The answer below
    // uses only the role's data.
    world.state<saved::Guilds>().mutable_guilds()->erase(guild.id());

    pb::GroupDisbandResp resp;
    *resp.mutable_role_group_data() = ownData(role);
    return resp;
}

// ---- Name, notice and log

pb::GroupChangeNameResp renameGuild(Role& role, const pb::GroupChangeNameReq& req) {
    checkName<pb::GroupChangeNameResp>(role.world, req.new_name());
    // Counted in characters and not in bytes. This limit comes on top of checkName and applies to
    // renaming alone.
    requireCode<pb::GroupChangeNameResp>(
        engine::utf8Length(req.new_name()) <= game::LONGEST_GUILD_RENAME, NAME_NOT_ALLOWED);
    Guild& guild = governed(role, guild_right::RENAME);
    pb::GroupChangeNameResp resp;
    // Paid only after the name and the right to change it have been checked.
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, game::GUILD_RENAME_PRICE);
    guild.set_name(req.new_name());
    updateMembers(role.world, guild);
    tellChange(role.world, guild, &role);
    resp.set_new_name(guild.name());
    return resp;
}

pb::GroupAnnouncementResp announce(Role& role, const pb::GroupAnnouncementReq& req) {
    Guild& guild = governed(role, guild_right::WRITE_NOTICE);
    // Counted in bytes, unlike the name: where a letter takes three bytes, 300 bytes hold 100
    // letters. An empty notice passes and clears the old one.
    require(req.announcement().size() <= game::LONGEST_GUILD_NOTICE, "That is too long.");
    guild.set_announcement(req.announcement());
    tellChange(role.world, guild, &role);
    return {};
}

pb::GroupLogsGetResp logs(const Role& role, const pb::GroupLogsGetReq& req) {
    const auto& kinds = guildOf(role).logs();
    pb::GroupLogsGetResp resp;
    // A kind with no entries yet gives an empty answer, not a refusal.
    if (!kinds.count(req.type())) return resp;
    const auto& all = kinds.at(req.type()).logs();
    auto& page = *resp.mutable_group_logs()->mutable_logs();
    // Walks from the end of the log, and entries outside the bounds don't use up the number asked
    // for. With times 10, 20, 30 and 40, after 10, before 40 and at most 2, it returns 30 and then
    // 20. Both bounds are exclusive.
    for (auto entry = all.rbegin(); entry != all.rend() && page.size() < req.num(); ++entry)
        if (entry->opr_time() > req.last_log_time() &&
            (!req.has_before_log_time() || entry->opr_time() < req.before_log_time()))
            *page.Add() = *entry;
    return resp;
}

const Answers guildAnswers{
    {"guild.get", getGuild},
    {"guild.search", searchGuilds},
    {"guild.join", join},
    {"guild.create", create},
    {"guild.get.applicants", applicants},
    {"guild.join.handle", decide},
    {"guild.get.roles", members},
    {"guild.assign", assign},
    {"guild.kick", kick},
    {"guild.exit", leave},
    {"guild.disband", disband},
    {"guild.rename", renameGuild},
    {"guild.announce", announce},
    {"guild.get.logs", logs},
};

}  // namespace

}  // namespace server
