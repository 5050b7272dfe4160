/*
 * Turns the guild messages from the server into the records of the model. The small parsers fill a
 * fresh record field by field, by names that message and record share, and the larger ones apply
 * them to nested messages and lists. `parseGroup` and `parseGroupData` instead work over a record
 * that is already known, so that a partial message leaves the rest of it standing.
 * `syncGroupStage` and `syncFightInfo` go further and change the player's held guild, which also
 * posts the events for it.
 */
#include "app/model/guild/GuildParsing.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/guild_war.pb.h"

namespace game {

namespace {

// Serves both the guild's buildings and the player's own upgrades, which come in the same message
// type.
GuildLevel parseGroupUpgradeData(const pb::GroupUpgrade& message) {
    GuildLevel level;
    TAKE(level, message, level, exp);
    return level;
}

/// Every building and whatever else has a level, under the name of its field.
std::map<std::string, GuildLevel> parseLevels(const pb::Group::Upgrades& message) {
    // Goes through the message by reflection, so a new building needs no code here. Plain fields
    // such as `lv_exp` have no message type and are skipped. The cast relies on each remaining
    // field being a single `GroupUpgrade`; a field of another message type, or a repeated one,
    // would break it. Fields that weren't sent read as default messages and so get an entry too.
    // The keys are the names in the proto file, so renaming a field there changes the key.
    std::map<std::string, GuildLevel> levels;
    const google::protobuf::Descriptor& fields = *message.GetDescriptor();
    for (int i = 0; i < fields.field_count(); ++i)
        if (fields.field(i)->message_type())
            levels[fields.field(i)->name()] =
                parseGroupUpgradeData(static_cast<const pb::GroupUpgrade&>(
                    message.GetReflection()->GetMessage(message, fields.field(i))));
    return levels;
}

GuildApplicant parseJoinInfo(const pb::GroupApplicant& message) {
    GuildApplicant applicant;
    TAKE(applicant, message, username, nickname, vip, level, reincarnat_lev, jointime, image,
         power);
    return applicant;
}

void parseGroupFightInfo(GuildWar& schedule, const pb::GroupFightInfo& message) {
    TAKE(schedule, message, today_fight_idx, next_fight_idx);
}

template <class Response>
GuildWar syncSchedule(const Response& resp) {
    // Starts from the held schedule, or an empty one, because a response may bring only a part of
    // it. Working on a copy also gives the caller a result that later changes to the held schedule
    // don't reach.
    GuildWar schedule = ixo.user->guild.pvp.value_or(GuildWar());
    if (resp.has_groupfightinfo()) parseGroupFightInfo(schedule, resp.groupfightinfo());
    // A repeated field can't tell "none" from "not sent", so an empty list keeps the history that
    // is held. Whoever wants it gone must reset `pvp` first, as `fetchFightInfo` does.
    if (!resp.fight_groupid_list().empty())
        schedule.fightHistory = parseGroupDefInfoList(resp.fight_groupid_list());
    // The schedule has to be in place before the event, since listeners read it from the guild.
    ixo.user->guild.pvp = schedule;
    ixo.evt->post(GUILD_FIGHT_INFO_CHANGED);
    return schedule;
}

}  // namespace

// ---- The guild and its members -----------------------------------------------------------------

GuildSummary parseGroup(const pb::Group& message, GuildSummary known) {
    TAKE_SENT(known, message, groupid, icon, name, level, announcement, power, member, create_time,
              people_max, joins_count);
    // Reading an unset submessage gives an empty one, so without these checks a partial message
    // would turn master and deputy into nobody.
    if (message.has_master()) known.master = parseGroupRole(message.master());
    if (message.has_deputy()) known.deputy = parseGroupRole(message.deputy());
    // The list sits in a message of its own, which is why an empty list can be told from one that
    // wasn't sent: the first clears the members, the second keeps them.
    if (message.has_role_list())
        known.role_list = parseEach(message.role_list().list(), parseGroupRole);
    if (message.has_join_list()) known.join_list = parseJoinList(message.join_list().list());
    // Levels are replaced together: `parseLevels` builds a new map, so a building left out of a
    // sent `other_data` falls back to the default level.
    if (message.has_other_data()) {
        TAKE(known, message.other_data(), lv_exp);
        known.other_data = parseLevels(message.other_data());
    }
    return known;
}

std::vector<GuildSummary> parseGroupList(const Messages<pb::Group>& guilds) {
    // The lambda leaves `known` at its default, so each guild of the list starts from an empty
    // summary and takes nothing from the one before.
    return parseEach(guilds, [](const pb::Group& guild) { return parseGroup(guild); });
}

GuildMember parseGroupRole(const pb::GroupRole& message) {
    // `pos` isn't part of the message and stays at MEMBER here, even for a master or deputy; the
    // post follows from where the summary keeps the member.
    GuildMember member;
    TAKE(member, message, username, nickname, vip, image, level, reincarnat_lev, evolve, status,
         guid, last_act, total_contribution, power);
    return member;
}

std::vector<GuildApplicant> parseJoinList(const Messages<pb::GroupApplicant>& applicants) {
    return parseEach(applicants, parseJoinInfo);
}

// ---- The player's own part ---------------------------------------------------------------------

RoleGuild parseGroupData(const pb::RoleGroupData& message, RoleGuild known) {
    TAKE_SENT(known, message, groupid, name, icon, status, anti_time, next_clear_joinlist_time);
    TAKE_SENT(known, message, contribute_times, contribute_times_max, contribution,
              buy_contribution_times, buy_contribution_times_max, last_operate_time);
    // Until the server says how many resets are left, all are.
    if (known.max_pve_reset_challenge_times == 0 && message.has_max_pve_reset_challenge_times())
        take(known.pve_reset_challenge_times, message.max_pve_reset_challenge_times());
    // Has to come after the check above, which looks for a maximum that is still 0, and this line
    // fills it. If a first message brings a maximum of 3 and no count of resets left, the count
    // stays at 3; if it brings both, the count sent replaces the assumed one here.
    TAKE_SENT(known, message, pve_challenge_times, max_pve_challenge_times,
              pve_reset_challenge_times, max_pve_reset_challenge_times);
    TAKE_SENT(known, message, gf_challenge_times, max_gf_challenge_times, today_gf_welfare_got,
              last_gf_time);

    // This list is replaced even by an empty one, so the last application can disappear. The two
    // lists after it are kept when nothing comes for them.
    known.joingroupids = {message.joingroupids().begin(), message.joingroupids().end()};
    if (!message.gf_groupid_list().empty())
        known.gf_groupid_list = parseGFGroupInfoList(message.gf_groupid_list());
    if (!message.artifact_list().empty())
        known.artifact_list = parseEach(message.artifact_list(), parseGroupArtifactInfo);

    // Each upgrade is checked on its own, so a message about one of them leaves the other four as
    // they are.
    if (message.has_jianshi_ug()) known.jianshi_ug = parseGroupUpgradeData(message.jianshi_ug());
    if (message.has_mofashi_ug()) known.mofashi_ug = parseGroupUpgradeData(message.mofashi_ug());
    if (message.has_daozei_ug()) known.daozei_ug = parseGroupUpgradeData(message.daozei_ug());
    if (message.has_fushi_ug()) known.fushi_ug = parseGroupUpgradeData(message.fushi_ug());
    if (message.has_gongjianshou_ug())
        known.gongjianshou_ug = parseGroupUpgradeData(message.gongjianshou_ug());
    return known;
}

GuildArtifact parseGroupArtifactInfo(const pb::GroupArtifact& message) {
    GuildArtifact artifact;
    TAKE(artifact, message, guid, id, level, equiped_charid, is_check, allot_time, expire);
    return artifact;
}

// ---- The campaign ------------------------------------------------------------------------------

GuildCampaign parseGroupPVE(const pb::GroupPve& message) {
    GuildCampaign campaign;
    campaign.fortress_list =
        parseEach(message.fortress_list(), [](const pb::GroupPve::Fortress& fortress) {
            return GuildCampaign::Fortress{fortress.fortress_id(),
                                           parseEach(fortress.stage_list(), parseGroupStage)};
        });
    // Keyed by stage, so there is one challenge for each; if a stage were sent twice, the later
    // entry would win. `lives` is left empty, to be filled on demand.
    for (const pb::GroupChallenge& challenge : message.cur_challenge_list())
        campaign.cur_challenge_list[challenge.stage_id()] = parseGroupChallenge(challenge);
    return campaign;
}

// Used for the whole campaign and for news of a single stage alike, so that a stage put in by
// `syncStage` is as complete as a fetched one.
GuildCampaign::Stage parseGroupStage(const pb::GroupStage& message) {
    GuildCampaign::Stage stage;
    TAKE(stage, message, stage_id, status);
    stage.monsters = parseEach(message.monsters(), [](const pb::GroupStage::Monster& sent) {
        Wounds monster;
        TAKE(monster, sent, idx, monster_id, cost_hp, left_sp);
        return monster;
    });
    return stage;
}

GuildCampaign::Challenge parseGroupChallenge(const pb::GroupChallenge& message) {
    GuildCampaign::Challenge challenge;
    TAKE(challenge, message, stage_id, challenge_time, expire);
    // The fighter is a message of its own; when it wasn't sent, an empty one is parsed.
    challenge.role = parseRoleBaseInfo(message.role());
    return challenge;
}

// ---- Booty and artifacts -----------------------------------------------------------------------

void syncGroupStage(const pb::GroupStageChange& change) {
    // When no challenge was sent, an empty one is parsed with stage_id 0, and `syncStage` takes
    // that as the end of the fight and frees the stage.
    ixo.user->guild.syncStage(parseGroupStage(change.stage()),
                              parseGroupChallenge(change.cur_challenge_info()));
}

GuildBooty parseGroupBooty(const pb::GroupBooty& message) {
    GuildBooty booty;
    TAKE(booty, message, master_allot_times);
    booty.booty_list = parseEach(message.booty_list(), parseGroupBootyCell);
    return booty;
}

GuildBooty::Cell parseGroupBootyCell(const pb::GroupBootyCell& message) {
    GuildBooty::Cell cell;
    TAKE(cell, message, id, num);
    // Only these three fields are taken; picture, quality and power keep their defaults until
    // `getBootyQueue` adds them from the member list.
    cell.applyinfo_list = parseEach(message.applyinfo_list(), [](const auto& sent) {
        GuildBooty::Application application;
        TAKE(application, sent, username, nickname, time);
        return application;
    });
    return cell;
}

GuildArtifacts parseGroupArtifact(const pb::GroupArtifacts& message) {
    GuildArtifacts artifacts;
    TAKE(artifacts, message, artifact_val);
    artifacts.artifact_list = parseEach(message.artifact_list(), parseGroupArtifactCell);
    return artifacts;
}

GuildArtifacts::Cell parseGroupArtifactCell(const pb::GroupArtifactCell& message) {
    GuildArtifacts::Cell cell;
    TAKE(cell, message, guid, id, level, pos);
    // For an artifact that is lent to nobody, an unset `allotinfo` reads as an empty message,
    // which leaves the names empty.
    TAKE(cell.allotinfo, message.allotinfo(), username, nickname, allot_time, expire);
    return cell;
}

// ---- The log and the war -----------------------------------------------------------------------

std::vector<GuildLog> parseGroupLogs(const pb::GroupLogs& message) {
    return parseEach(message.logs(), [](const pb::GroupLog& line) {
        GuildLog log;
        TAKE(log, line, logtype, opr_username, opr_nickname, opr_status, opr_time);
        // The message numbers its parameters from 1 and the array from 0, so `int_param1` becomes
        // `int_param[0]`. The same goes for the strings.
        log.int_param = {line.int_param1(), line.int_param2(), line.int_param3(),
                         line.int_param4()};
        log.str_param = {line.str_param1(), line.str_param2()};
        return log;
    });
}

// `isAttacking` takes the last entry as the latest fight, so the order of this list carries
// meaning and must be kept.
std::vector<GuildWar::Defence> parseGroupDefInfoList(const Messages<pb::GroupDefence>& fights) {
    return parseEach(fights, [](const pb::GroupDefence& message) {
        GuildWar::Defence defence;
        TAKE(defence, message, groupid, groupname, grouplevel, deftime, attacker_count,
             max_attacker_count, total_join_count, artifact_val, total_diamond);
        // Comes as a number and is therefore taken apart from the fields above; whatever isn't 0
        // means that the fight is over.
        defence.is_over = message.is_over() != 0;
        return defence;
    });
}

std::vector<RoleGuild::Attacked> parseGFGroupInfoList(const Messages<pb::GroupAttacked>& guilds) {
    return parseEach(guilds, [](const pb::GroupAttacked& message) {
        RoleGuild::Attacked attacked;
        TAKE(attacked, message, groupid, begin_time);
        return attacked;
    });
}

// Both responses carry the schedule under the same field names, so one template serves them, and
// both store it and post the event before it is returned.
GuildWar syncFightInfo(const pb::GroupFightInfoResp& resp) { return syncSchedule(resp); }
GuildWar syncFightInfo(const pb::GroupFightSetDefTimeResp& resp) { return syncSchedule(resp); }

PvpField parsePvpField(int64_t field) {
    // The range is checked on the full 64-bit number, before the cast, so a large value can't be
    // cut down to a valid field. From 1 up to `BASE` it is taken as it is; 0, -1 or `BASE` + 1
    // becomes `NONE`. A field added after `BASE` would need this bound moved.
    return field > 0 && field <= int64_t(PvpField::BASE) ? PvpField(field) : PvpField::NONE;
}

GuildFighter parseGroupFightRoleBaseInfo(const pb::GroupFighter& message) {
    GuildFighter fighter;
    TAKE(fighter, message, username, nickname, groupid, groupname, status, level, max_hp, cur_hp,
         enter_time, revive_time, image, evolve, buy_revive_times);
    // Named differently in the message, so the list above can't cover it.
    take(fighter.vip, message.vip_lv());
    // Both fields go through the range check, so that the rest of the code meets known values
    // only.
    fighter.field_id = parsePvpField(message.field_id());
    fighter.last_field_id = parsePvpField(message.last_field_id());
    return fighter;
}

std::vector<GuildFighter> parseGroupFightRoleBaseInfoList(const Messages<pb::GroupFighter>& list) {
    return parseEach(list, parseGroupFightRoleBaseInfo);
}

std::vector<GuildNpc> parseGroupFightNPCInfoList(const Messages<pb::GroupGuard>& list) {
    return parseEach(list, [](const pb::GroupGuard& message) {
        GuildNpc npc;
        TAKE(npc, message, npc_id, npc_lv, max_hp, cur_hp);
        return npc;
    });
}

std::vector<GuildWarRank> parseGFRoleConbunInfoList(const Messages<pb::GroupFightRank>& list) {
    // Each line begins as a fresh record, so nothing carries over from one player to the next.
    return parseEach(list, [](const pb::GroupFightRank& message) {
        GuildWarRank line;
        TAKE(line, message, username, nickname, groupid, groupname, status, kill_num, killed_num,
             total_damage, contribution);
        return line;
    });
}

}  // namespace game
