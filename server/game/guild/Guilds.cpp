/*
 * Keeps the guilds in one saved map and moves roles in and out of them. Much is held twice: a
 * guild lists its members, applicants and loans, and a role's group_data holds the matching guild,
 * applications and lent artifacts, so functions such as admit, dismiss, lend and recall write both
 * sides. Callers find a guild by id or role, change it, and push the result with tellChange.
 * Attributes live in the guild or in group_data, behind attributeOf and setAttribute. At midnight
 * a hook starts each guild's new day by choosing the opening time that defenceTime then reads.
 */
#include "server/game/guild/Guilds.h"

#include <utility>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/model/guild/GuildData.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using google::protobuf::Message;

// Ids run on from here without gaps; foundGuild gives them out and eachGuild counts through them,
// so both depend on it.
constexpr int64_t FIRST_ID = 1001;
// LOG_LENGTH holds for each type of log by itself.
constexpr int ALLOTMENTS_A_DAY = 5, LOG_LENGTH = 100;
using LogType = game::GuildData::LogType;

// The test keeps its own copy of the name, so it doesn't depend on the string it was made from. It
// fits any list whose entries have a username.
auto named(const std::string& username) {
    return [username](const auto& entry) { return entry.username() == username; };
}

// The time is that of the call. admit makes a new one, so a member's `since` is when he joined and
// not when he applied.
Guild::Person personOf(const Role& role) {
    Guild::Person person;
    person.set_username(role.username());
    person.set_since(role.now());
    return person;
}

// The office is worked out from the guild and not read from the role's own copy, so it is right
// even before updateMembers has run.
pb::GroupRole describe(const Role& role, const Guild& guild, const Guild::Person& person) {
    const pb::Leader& leader = role.data().leader();
    pb::GroupRole member;
    member.set_username(role.username());
    member.set_nickname(role.nickname());
    member.set_vip(role.data().vip_info().vip_level());
    member.set_image(leader.id());
    member.set_level(leader.level());
    *member.mutable_reincarnat_lev() = leader.reincarnat_lev();
    member.set_evolve(leader.evolve());
    member.set_status(statusOf(officeOf(guild, role.username())));
    member.set_last_act(lastSeen(role));
    member.set_total_contribution(person.total_contribution());
    member.set_power(formationOf(role).power());
    return member;
}

/// An attribute is the field of its name, in a guild's upgrades or in a role's guild data.
const google::protobuf::FieldDescriptor* attributeField(const Message& holder,
                                                        const game::GuildAttribute& attribute) {
    return holder.GetDescriptor()->FindFieldByName(attribute.name);
}

// Needs an attribute whose field exists in the holder, for reflection can't read through a null
// descriptor. The stored level goes through attribute.level, which puts in the default.
pb::GroupUpgrade read(const Message& holder, const game::GuildAttribute& attribute) {
    pb::GroupUpgrade value;
    value.CopyFrom(holder.GetReflection()->GetMessage(holder, attributeField(holder, attribute)));
    value.set_level(attribute.level(int(value.level())));
    return value;
}

void write(Message& holder, const game::GuildAttribute& attribute, const pb::GroupUpgrade& value) {
    holder.GetReflection()
        ->MutableMessage(&holder, attributeField(holder, attribute))
        ->CopyFrom(value);
}

// The guild's own level isn't stored under an attribute's name: it is split between `level` and
// the upgrades' `lv_exp`, so attributeOf and setAttribute must treat it apart.
bool isGuildLevel(const game::GuildAttribute& attribute) {
    return attribute.building == game::GuildBuilding::DONATION;
}

// The actor must be in a guild. The entry is already in the log when it is returned, and callers
// add their parameters to it there.
pb::GroupLog& addLog(Role& actor, LogType type, int logtype) {
    Guild& guild = guildOf(actor);
    auto& logs = *(*guild.mutable_logs())[type].mutable_logs();
    // Clients ask for pages by time, so no two entries may share one.
    const int64_t time = std::max(actor.now(), logs.empty() ? 0 : logs.rbegin()->opr_time() + 1);
    // The oldest entry stands first and goes first, so a log stays at 100 entries at most.
    if (logs.size() >= LOG_LENGTH) logs.DeleteSubrange(0, 1);
    pb::GroupLog& entry = *logs.Add();
    entry.set_logtype(logtype);
    entry.set_opr_username(actor.username());
    entry.set_opr_nickname(actor.nickname());
    entry.set_opr_status(statusOf(officeOf(guild, actor.username())));
    entry.set_opr_time(time);
    return entry;
}

// Gives 0 without a guild instead of refusing, unlike guildOf.
int64_t artifactPoints(const Role& role) {
    const Guild* guild = findGuild(role.world, guildIdOf(role));
    return guild ? guild->artifacts().artifact_val() : 0;
}

// Points belong to the guild, so what one member gains, all of them have. For a role without a
// guild nothing happens.
void addArtifactPoints(Role& role, int64_t more) {
    if (!findGuild(role.world, guildIdOf(role))) return;
    pb::GroupArtifacts& artifacts = *guildOf(role).mutable_artifacts();
    artifacts.set_artifact_val(artifacts.artifact_val() + more);
}

// A new choice in next_fight_idx counts only from midnight, so the hour of a defence can't move
// during its day.
void beginDay(World& world) {
    eachGuild(world, [](Guild& guild) {
        guild.mutable_defence()->set_today_fight_idx(guild.defence().next_fight_idx());
        guild.clear_gates_fell();
        guild.mutable_booty()->set_master_allot_times(ALLOTMENTS_A_DAY);
    });
}

const Hooks guildHooks{Currency{game::ITEM_GUILD_DKP, artifactPoints, addArtifactPoints},
                       Daily{MIDNIGHT, beginDay}};

}  // namespace

// ---- Finding

const Guild* findGuild(const World& world, int64_t id) {
    // Looks before it reads, because `at` needs a key that is there.
    const auto& guilds = world.state<saved::Guilds>().guilds();
    return guilds.count(id) ? &guilds.at(id) : nullptr;
}

int64_t guildIdOf(const Role& role) { return role.data().group_data().groupid(); }

// The check comes first so that a missing id ends in a refusal with words, and `at` is reached
// only with a known key.
Guild& guildOf(World& world, int64_t id) {
    require(findGuild(world, id), "There is no such guild.");
    return world.state<saved::Guilds>().mutable_guilds()->at(id);
}

const Guild& guildOf(const Role& member) {
    const Guild* guild = findGuild(member.world, guildIdOf(member));
    require(guild, "You are not in a guild.");
    return *guild;
}

// as_const picks the overload for const roles, which does the check; without it this function
// would call itself without end.
Guild& guildOf(Role& member) { return guildOf(member.world, guildOf(std::as_const(member)).id()); }

// Counts through the ids instead of walking the map, so the call may found guilds meanwhile. The
// number is read beforehand, so those new ones aren't visited: with 8 founded, it goes from 1001
// to 1008.
void eachGuild(World& world, const std::function<void(Guild&)>& call) {
    const int64_t founded = std::as_const(world).state<saved::Guilds>().founded();
    for (int64_t id = FIRST_ID; id < FIRST_ID + founded; ++id)
        if (findGuild(world, id)) call(guildOf(world, id));
}

// ---- Members

const Guild::Person* findMember(const Guild& guild, const std::string& username) {
    // The result points into the guild's list, so it mustn't be kept across a change of the
    // members.
    const auto found = std::ranges::find_if(guild.members(), named(username));
    return found == guild.members().end() ? nullptr : &*found;
}

// Doesn't check membership: a stranger's name also gives MEMBER.
GuildOffice officeOf(const Guild& guild, const std::string& username) {
    if (username == guild.master()) return GuildOffice::MASTER;
    return username == guild.deputy() ? GuildOffice::DEPUTY : GuildOffice::MEMBER;
}

Guild& governed(Role& role, GuildOffice office) {
    Guild& guild = guildOf(role);
    // Needs the offices to be ordered in the enum from MEMBER over DEPUTY to MASTER.
    require(officeOf(guild, role.username()) >= office, "That is not for you to decide.");
    return guild;
}

// The pointers are a list of their own, so a loop over them doesn't depend on the guild's list
// staying as it is.
std::vector<Role*> membersOf(World& world, const Guild& guild) {
    std::vector<Role*> members;
    for (const Guild::Person& member : guild.members())
        members.push_back(&world.role(member.username()));
    return members;
}

int64_t mostMembers(const World& world, const Guild& guild) {
    // The first number that the main attribute of MANAGEMENT gives at the guild's present level,
    // with any fraction cut off.
    return int64_t(parameterOf(world, guild, mainAtt(game::GuildBuilding::MANAGEMENT)).at(0));
}

void tellMembers(World& world, const Guild& guild, std::string_view keyword, const Message& message,
                 const Role* except) {
    // The exception is found by its address, so it has to be the world's own Role object.
    for (const Role* member : membersOf(world, guild))
        if (member != except) member->tell(keyword, message);
}

// The message is built once and sent to everybody, so call it after the change is complete.
void tellChange(World& world, const Guild& guild, const Role* except) {
    pb::GroupDataNotify notify;
    *notify.mutable_group_info() = describe(world, guild);
    tellMembers(world, guild, "guild.data.notify", notify, except);
}

// The order matters: the master is named before admit, because admit has updateMembers write his
// office into his group_data.
Guild& foundGuild(Role& master, const std::string& name, int64_t icon) {
    saved::Guilds& all = master.world.state<saved::Guilds>();
    const int64_t id = FIRST_ID + all.founded();
    // The count only goes up, so an id is never given out twice.
    all.set_founded(all.founded() + 1);
    Guild& guild = (*all.mutable_guilds())[id];
    guild.set_id(id);
    guild.set_name(name);
    guild.set_icon(icon);
    guild.set_level(1);
    guild.set_create_time(master.now());
    guild.set_master(master.username());
    guild.mutable_booty()->set_master_allot_times(ALLOTMENTS_A_DAY);
    // Spreads the guilds over the opening times, counted from 1. With 4 of them, guild 1001 gets 1
    // + 1001 % 4 = 2, and guild 1004 gets 1. Both indices are set, so that the first day has an
    // hour before any midnight.
    const int64_t hour = 1 + id % std::ssize(master.tables().constants().GH_PVP_OPENTIME);
    guild.mutable_defence()->set_today_fight_idx(hour);
    guild.mutable_defence()->set_next_fight_idx(hour);
    admit(guild, master);
    return guild;
}

// Writes both sides, the guild's applicants and the role's joingroupids. A second application
// changes neither.
void addApplicant(Guild& guild, Role& applicant) {
    if (std::ranges::any_of(guild.applicants(), named(applicant.username()))) return;
    *guild.add_applicants() = personOf(applicant);
    applicant.data().mutable_group_data()->add_joingroupids(guild.id());
}

// Clears both sides, even if only one has an entry; the result speaks of the guild's list.
bool dropApplicant(Guild& guild, Role& applicant) {
    eraseIf(*applicant.data().mutable_group_data()->mutable_joingroupids(),
            [&](int64_t id) { return id == guild.id(); });
    return eraseIf(*guild.mutable_applicants(), named(applicant.username()));
}

// Doesn't look at the number of members, so callers compare with mostMembers first. An application
// to this guild is dropped silently, and telling its members is left to the caller.
void admit(Guild& guild, Role& newcomer) {
    World& world = newcomer.world;
    pb::RoleGroupData& own = *newcomer.data().mutable_group_data();
    // Walks over a copy, because dropApplicant takes entries out of the very list.
    for (const int64_t id : std::vector(own.joingroupids().begin(), own.joingroupids().end())) {
        dropApplicant(guildOf(world, id), newcomer);
        if (id != guild.id()) tellChange(world, guildOf(world, id));
    }
    *guild.add_members() = personOf(newcomer);
    // This also writes the newcomer's groupid; until then guildOf doesn't find his guild.
    updateMembers(world, guild);
    updatePower(newcomer);
}

// Ends a deputy's office too, but leaves the guild's `master` as it is. What the member has raised
// for himself stays in his group_data.
void dismiss(Guild& guild, Role& member) {
    const std::string& name = member.username();
    eraseIf(*guild.mutable_members(), named(name));
    if (guild.deputy() == name) guild.clear_deputy();
    for (pb::GroupArtifactCell& artifact : *guild.mutable_artifacts()->mutable_artifact_list())
        if (artifact.allotinfo().username() == name) recall(member.world, artifact);
    for (pb::GroupBootyCell& booty : *guild.mutable_booty()->mutable_booty_list())
        leaveQueue(booty, name);
    pb::RoleGroupData& own = *member.data().mutable_group_data();
    // The name and status must go with the id: updateMembers compares them to see whether a role
    // needs writing when it is admitted again.
    own.set_groupid(0);
    own.clear_name();
    own.clear_icon();
    own.clear_status();
    updatePower(member);
}

// Offices come from officeOf, so call it after a change of master or deputy.
void updateMembers(World& world, const Guild& guild) {
    for (Role* member : membersOf(world, guild)) {
        const int status = statusOf(officeOf(guild, member->username()));
        const pb::RoleGroupData& held = std::as_const(*member).data().group_data();
        if (held.name() == guild.name() && held.status() == status) continue;
        pb::RoleGroupData& own = *member->data().mutable_group_data();
        own.set_groupid(guild.id());
        own.set_name(guild.name());
        own.set_icon(guild.icon());
        own.set_status(status);
    }
}

pb::Group describeInShort(World& world, const Guild& guild) {
    pb::Group group;
    group.set_groupid(guild.id());
    group.set_name(guild.name());
    group.set_icon(guild.icon());
    group.set_level(guild.level());
    group.set_announcement(guild.announcement());
    group.set_member(guild.members_size());
    group.set_people_max(mostMembers(world, guild));
    return group;
}

// Whoever is online counts as seen now. A made-up player away for 3 days and 2 hours is shown as
// away for 2 hours.
int64_t lastSeen(const Role& role) {
    if (role.online()) return role.now();
    const int64_t away = role.now() - role.data().ext_info().last_login_stamp();
    // Made-up players never log in, and would seem to have left for good.
    return role.now() - (role.madeUp() ? away % DAY : away);
}

pb::Group describe(World& world, const Guild& guild) {
    pb::Group group = describeInShort(world, guild);
    group.set_create_time(guild.create_time());
    group.set_joins_count(guild.applicants_size());
    *group.mutable_other_data() = guild.upgrades();
    // Both are sent also when they are empty: clients keep what a part leaves out.
    pb::GroupRole& deputy = *group.mutable_deputy();
    pb::Group::Members& others = *group.mutable_role_list();
    for (const Guild::Person& person : guild.members()) {
        const GuildOffice office = officeOf(guild, person.username());
        // Only the chosen branch runs, so add_list makes no empty row for the master or the
        // deputy.
        pb::GroupRole& member = office == GuildOffice::MASTER   ? *group.mutable_master()
                                : office == GuildOffice::DEPUTY ? deputy
                                                                : *others.add_list();
        member = describe(world.role(person.username()), guild, person);
        // The guild's power isn't stored but summed here from its members.
        group.set_power(group.power() + member.power());
    }
    return group;
}

// ---- Buildings

pb::GroupUpgrade attributeOf(const Guild& guild, const game::GuildAttribute& attribute) {
    if (!isGuildLevel(attribute)) return read(guild.upgrades(), attribute);
    pb::GroupUpgrade value;
    value.set_level(guild.level());
    value.set_exp(guild.upgrades().lv_exp());
    return value;
}

std::vector<double> parameterOf(const World& world, const Guild& guild,
                                const game::GuildAttribute& attribute) {
    return guildParameter(world.tables, attribute, int(attributeOf(guild, attribute).level()));
}

// A field of that name in the role's group_data makes the attribute his own, and then he needs no
// guild; otherwise the guild's value is given, and guildOf refuses a role without one.
pb::GroupUpgrade attributeOf(const Role& member, const game::GuildAttribute& attribute) {
    const pb::RoleGroupData& own = member.data().group_data();
    return attributeField(own, attribute) ? read(own, attribute)
                                          : attributeOf(guildOf(member), attribute);
}

// Looks in the guild first, while attributeOf looks in the member first, so an attribute's name
// may stand in only one of the two messages. Only the member's own attributes change his power
// here.
void setAttribute(Role& member, const game::GuildAttribute& attribute,
                  const pb::GroupUpgrade& value) {
    Guild& guild = guildOf(member);
    if (isGuildLevel(attribute)) {
        guild.set_level(value.level());
        guild.mutable_upgrades()->set_lv_exp(value.exp());
    } else if (attributeField(guild.upgrades(), attribute)) {
        write(*guild.mutable_upgrades(), attribute, value);
    } else {
        write(*member.data().mutable_group_data(), attribute, value);
        updatePower(member);
    }
}

void donate(Role& member, const game::GuildAttribute& attribute, int64_t exp) {
    pb::GroupUpgrade value = attributeOf(member, attribute);
    value.set_exp(value.exp() + exp);
    // One gift can raise several levels. If levels 3 and 4 need 100 and 150, then 30 held and 240
    // given make 270: level 4 with 170 left, then level 5 with 20. Where no further need is given,
    // the loop ends and the rest is kept.
    while (const auto needed = guildExperience(member.tables(), attribute, int(value.level()))) {
        if (value.exp() < *needed) break;
        value.set_exp(value.exp() - *needed);
        value.set_level(value.level() + 1);
    }
    setAttribute(member, attribute, value);
    for (Guild::Person& person : *guildOf(member).mutable_members())
        if (person.username() == member.username())
            person.set_total_contribution(person.total_contribution() + exp);
    addLog(member, LogType::SYSTEM_LOG, attribute.id).set_int_param1(exp);
}

// ---- Artifacts and booty

bool isLent(const World& world, const pb::GroupArtifactCell& artifact) {
    // A cell without a loan has an expiry of 0 and so isn't lent. In the very second of the expiry
    // the artifact is free again.
    return artifact.allotinfo().expire() > world.now();
}

void lend(Role& master, pb::GroupArtifactCell& artifact, Role& bearer) {
    const Guild& guild = guildOf(master);
    // The last bearer must lose his copy before the loan is overwritten, since only allotinfo
    // knows his name. This ends a running loan too, so callers check isLent.
    recall(master.world, artifact);
    pb::GroupArtifactCell::Allotment& loan = *artifact.mutable_allotinfo();
    loan.set_username(bearer.username());
    loan.set_nickname(bearer.nickname());
    loan.set_allot_time(master.now());
    loan.set_expire(master.now() + game::ARTIFACT_LOAN_DAYS * DAY);

    pb::GroupArtifactAllotNotify lent;
    pb::GroupArtifact& held = *lent.mutable_artifactinfo();
    held.set_guid(artifact.guid());
    held.set_id(artifact.id());
    held.set_level(artifact.level());
    held.set_is_check(1);
    held.set_allot_time(loan.allot_time());
    held.set_expire(loan.expire());
    *bearer.data().mutable_group_data()->add_artifact_list() = held;
    bearer.tell("guild.artifact.allot.notify", lent);

    pb::GroupArtifactChangeNotify change;
    *change.mutable_artifactcell() = artifact;
    tellMembers(master.world, guild, "guild.artifact.change.notify", change, &master);

    pb::GroupLog& entry = addLog(master, LogType::ARTIFACT_LOG, game::ARTIFACT_LENT_LOG);
    entry.set_int_param2(artifact.id());
    entry.set_int_param3(artifact.level());
    entry.set_int_param4(statusOf(officeOf(guild, bearer.username())));
    entry.set_str_param2(bearer.nickname());
}

// allotinfo is cleared last because it names the bearer, and his power is worked out only after
// the artifact is off his heroes. Without a loan nothing happens.
void recall(World& world, pb::GroupArtifactCell& artifact) {
    if (!artifact.has_allotinfo()) return;
    Role& bearer = world.role(artifact.allotinfo().username());
    takeOff(bearer, artifact.guid());
    eraseIf(*bearer.data().mutable_group_data()->mutable_artifact_list(),
            [&](const pb::GroupArtifact& held) { return held.guid() == artifact.guid(); });
    updatePower(bearer);
    artifact.clear_allotinfo();
}

void takeOff(Role& bearer, int64_t guid) {
    eachHero(bearer, [&](auto& hero) {
        // Asked first, because the mutable call would give empty artifact data to heroes who have
        // none.
        if (hero.has_artifact_data())
            eraseIf(*hero.mutable_artifact_data()->mutable_equip_artifact_list(),
                    [&](const auto& worn) { return worn.guid() == guid; });
    });
}

// Adds an entry when it finds none, so even asking changes the guild.
pb::GroupBootyCell& bootyOf(Guild& guild, int64_t item) {
    for (pb::GroupBootyCell& booty : *guild.mutable_booty()->mutable_booty_list())
        if (booty.id() == item) return booty;
    pb::GroupBootyCell& booty = *guild.mutable_booty()->add_booty_list();
    booty.set_id(item);
    return booty;
}

bool leaveQueue(pb::GroupBootyCell& booty, const std::string& username) {
    return eraseIf(*booty.mutable_applyinfo_list(), named(username));
}

// ---- The daily defence

int64_t defenceTime(const World& world, const Guild& guild) {
    if (guild.level() < guildBuilding(game::GuildBuilding::PVP).available) return 0;
    // The index counts from 1 and the table from 0, so index 1 reads the first opening time.
    const auto& opens =
        world.tables.constants().GH_PVP_OPENTIME.at(size_t(guild.defence().today_fight_idx() - 1));
    return world.clock.today(opens.hour * HOUR + opens.min * MINUTE + opens.sec);
}

bool isDefending(const World& world, const Guild& guild, int64_t before, int64_t after) {
    const int64_t begin = defenceTime(world, guild), now = world.now();
    // The first second counts and the last doesn't. With a begin of 1000, a GH_PVP_TIME of 600, 60
    // before and 30 after, it holds from 940 to 1629. A begin of 0 means no defence.
    return begin && begin - before <= now &&
           now < begin + world.tables.constants().GH_PVP_TIME + after;
}

}  // namespace server
