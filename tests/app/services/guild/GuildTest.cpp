/*
 * Drives the player's guild record and the guild war code against a scripted server, and reads
 * back state, events, tips and request counts. State comes in two ways: sync parses a text message
 * straight into the record, while reply and tell supply answers and pushes as the server would.
 * Requests are answered later, so tests call settle or wait before they look at the outcome. The
 * war tests first enter a territory, which then lives in the record and is changed by pushes until
 * the player leaves or is thrown out.
 */
#include "app/StandIn.h"
#include "app/combat/record/BattleRecord.h"
#include "app/config/Const.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/events/GuildEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/services/Scripted.h"
#include "app/services/guild/TerritoryWar.h"
#include "proto/fights.pb.h"
#include "proto/guild_hall.pb.h"
#include "proto/guild_war.pb.h"
#include "server/game/Role.h"

using namespace game;
using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The constructor enters the game with the server's role already in guild 5, so each test starts
// as a member. A test that needs an outsider must clear the group data itself.
class Guilds : public Scripted {
protected:
    // The message texts below write these ids as plain 5 and 6, so changing a constant means
    // changing those texts too.
    static constexpr int64_t OURS = 5, THEIRS = 6;
    Guilds() {
        enter([](server::Role& ann) { ann.data().mutable_group_data()->set_groupid(OURS); });
    }
    // A field left out of the text takes its protobuf default, so sync("") stands for a guild
    // without id, members or attributes.
    void sync(const std::string& text) { record.sync(parseGroup(message<pb::Group>(text))); }
    static constexpr auto IGNORE = [](const auto&) {};

    GuildData& record = ixo.user->guild;
};

// The number after each name is the post: 2 for the master, 1 for a deputy, 0 for a member. Thus
// "ann_00010" is ann_0001 with post 0. She precedes fox although her contribution is 0, because
// the player heads the plain members; fox with 9 then precedes grog with 1.
TEST_F(Guilds, MembersStandByPostThenThePlayerThenByContribution) {
    sync(R"(deputy { username: "otis" } master { username: "mabel" } role_list {
        list { username: "grog" total_contribution: 1 } list { username: "ann_0001" }
        list { username: "fox" total_contribution: 9 } })");
    const auto members = [&] {
        std::string names;
        for (const GuildMember& member : record.getMembers())
            names += member.username + std::to_string(int(member.pos)) + " ";
        return names;
    };
    EXPECT_EQ(members(), "mabel2 otis1 ann_00010 fox0 grog0 ");
    EXPECT_EQ(record.getGuildPos(), GuildOffice::MEMBER);

    hear(GUILD_CHANGED);
    // One push carries four changes. Mabel goes, fox joins a second time yet stays a single entry,
    // and otis hands the deputy's post to the player, falling back among the members.
    tell<pb::GroupDataNotify>("guild.data.notify", R"(group_info { name: "Lamps" }
        gkick_role { kicked_username: "mabel" } new_join_role { username: "fox" }
        gstatus_change { opr_type: 1 old_username: "otis" new_username: "ann_0001" })");
    EXPECT_EQ(members(), "ann_00011 fox0 grog0 otis0 ");
    EXPECT_EQ(record.getGuildPos(), GuildOffice::DEPUTY);
    EXPECT_FALSE(record.getRole(""));
    // The guild already bears this name. The count that follows covers both the push and this
    // call.
    record.syncName("Lamps");
    EXPECT_EQ(heard.size(), 2u);
}

// With the guild's scene open, a kick that names the player updates the leader first and then
// reports the leaving. The interrupt is listened for too, so the exact match also proves that it
// stays silent when no territory is held.
TEST_F(Guilds, AKickInTheGuildsOwnSceneIsALeaving) {
    const StandIn home(guild::GUILD, ScreenKind::SCENE);
    open(guild::GUILD);
    hear(GUILD_LEAVE, GUILD_FIGHT_INTERRUPT, UPDATE_LEADER);
    tell<pb::GroupDataNotify>("guild.data.notify", "gkick_role { kicked_username: 'ann_0001' }");
    EXPECT_THAT(heard, ElementsAre("update.leader", "guild.leave"));
}

// A group_info that brings an id and lists the player takes her in. A later one with just a name
// renames the guild she is in. After the disbanding the same kind of push must change nothing, or
// the player would seem to belong to a guild again.
TEST_F(Guilds, NewsOfItTakeThePlayerInAndBringItsNewNameUntilItEnds) {
    const auto told = [this](const char* news) {
        tell<pb::GroupDataNotify>("guild.data.notify", news);
        return player().group_data.name;
    };
    // Undoes the membership given by the fixture, so that the first push has to create it.
    player().group_data = {};
    EXPECT_EQ(told(R"(group_info { groupid: 5 name: "Moths"
                      role_list { list { username: "ann_0001" } } })"),
              "Moths");
    EXPECT_TRUE(record.inGuild());
    EXPECT_EQ(told("group_info { name: 'Lamps' }"), "Lamps");
    EXPECT_EQ(told("disband: 1"), "");
    EXPECT_EQ(told("group_info { name: 'Owls' }"), "");
    EXPECT_FALSE(record.inGuild());
}

// The log is tied to the group id. Syncing 7 again keeps the entry, while 8 empties the list,
// since entries of one guild must not show in another.
TEST_F(Guilds, AnotherGuildHasNotTheLogOfTheLast) {
    sync("groupid: 7");
    record.logs[GuildData::SYSTEM_LOG].list.resize(1);
    sync("groupid: 7");
    EXPECT_EQ(record.logs[GuildData::SYSTEM_LOG].list.size(), 1u);
    sync("groupid: 8");
    EXPECT_TRUE(record.logs[GuildData::SYSTEM_LOG].list.empty());
}

// Attributes are reached by name, though they are kept in different places. With nothing but the
// level given, welfare_lv reads 1 and jianshi_ug reads 0.
TEST_F(Guilds, AttributesAreFoundWhereverTheyAreHeld) {
    sync("level: 11");
    EXPECT_EQ(record.getAttriByName("welfare_lv").level, 1);
    EXPECT_EQ(record.getAttriByName("jianshi_ug").level, 0);
    EXPECT_EQ(imgForCertainLv(record.imgForAttri(GuildBuilding::DONATION), GuildBuilding::DONATION),
              "View/Guild/scene/btn_donation_2.png");
    hear(GUILD_ATTRI_CHANGED);
    // Setting this one raises no change event here.
    record.syncAttri("welfare_lv", {4, 0});
    EXPECT_TRUE(heard.empty());

    sync("level: 1 other_data { lv_exp: 3 }");
    for (const GuildAttribute& attribute : guildAttributes()) {
        // The attribute's own id serves as its experience, so a value written to one attribute and
        // read from another would show up as a wrong number.
        record.syncAttri(attribute.name, {1, attribute.id});
        EXPECT_EQ(record.getAttriByName(attribute.name).exp, attribute.id) << attribute.name;
    }
    EXPECT_EQ(player().group_data.jianshi_ug.level, 1);
    EXPECT_THAT(record.getAttriParamsByName("jianshi_ug"), ElementsAre(3, 5));
}

// The answering lambda plays a server whose log has one entry for each second from newest down to
// 1. Since times are consecutive, the newest time and the length of the list together tell whether
// a page left a hole or was added twice.
TEST_F(Guilds, TheLogIsPagedWithoutHolesOrRepeats) {
    int64_t newest = 40;
    server.answerWith(
        {{"guild.get.logs", [&](server::Role&, const pb::GroupLogsGetReq& req) {
              pb::GroupLogsGetResp resp;
              auto& logs = *resp.mutable_group_logs();
              // Pages run backwards in time. Without a before time they start at newest, otherwise
              // one below it, and they stop above last_log_time or once num entries are in. With
              // newest at 40 and a page of 20, the first answer holds 40 to 21.
              int64_t time = req.has_before_log_time() ? req.before_log_time() - 1 : newest;
              for (; time > req.last_log_time() && logs.logs_size() < req.num(); --time)
                  logs.add_logs()->set_opr_time(time);
              return resp;
          }}});
    std::pair<int64_t, size_t> held;
    const auto note = [&](const std::vector<GuildLog>& list) {
        // Needs a list with at least one entry, as at(0) throws on an empty one. When a fetch
        // never calls back, held keeps its earlier reading.
        held = {list.at(0).opr_time.seconds, list.size()};
    };
    const auto fetch = [&](auto operation) {
        // Both requests go out before either is answered, so a page that arrives twice must still
        // be counted once.
        for (int twice = 0; twice < 2; ++twice) (record.*operation)(note, GuildData::SYSTEM_LOG);
        settle();
        return held;
    };
    using Held = decltype(held);
    // There is nothing yet to be older than, so the callback stays silent and held is still zero.
    EXPECT_EQ(fetch(&GuildData::fetchOlderLogs), Held());
    EXPECT_EQ(fetch(&GuildData::fetchNewerLogs), Held(40, 20));
    EXPECT_EQ(fetch(&GuildData::fetchOlderLogs), Held(40, 40));
    // The list already reaches down to 1, so this page comes back empty and marks the end. The
    // next call must then send no request.
    fetch(&GuildData::fetchOlderLogs);
    const int asks = timesAsked("guild.get.logs");
    fetch(&GuildData::fetchOlderLogs);
    EXPECT_EQ(timesAsked("guild.get.logs"), asks) << "the end was reached";
    newest = 43;
    // Entries 43, 42 and 41 join the 40 held.
    EXPECT_EQ(fetch(&GuildData::fetchNewerLogs), Held(43, 43));
    newest = 100;
    // Now 57 entries are newer than 43 but a page brings just 20, namely 100 to 81. Keeping the
    // old list would leave a hole from 80 to 44, so it is dropped. Older pages then work again and
    // bring 80 to 61, which shows that the mark for the end went with it.
    EXPECT_EQ(fetch(&GuildData::fetchNewerLogs), Held(100, 20));
    EXPECT_EQ(fetch(&GuildData::fetchOlderLogs), Held(100, 40));
    record.cleanLogCache();
    EXPECT_EQ(fetch(&GuildData::fetchNewerLogs), Held(100, 20));
}

// The second fetch is served from the record, yet still calls back. A forced fetch does ask again,
// and when it is refused it neither calls back nor discards the campaign held. That leaves two
// calls for three fetches. Replacing the guild drops the data.
TEST_F(Guilds, TheCampaignIsFetchedOnceUntilTheGuildIsReplaced) {
    reply<pb::GroupPVEInfoResp>("guild.pve.fetch", R"(pve { cur_challenge_list { stage_id: 7 }
        fortress_list { fortress_id: 2 stage_list { stage_id: 7 } } })");
    int calls = 0;
    const auto fetch = [&](bool force) {
        record.fetchPveData([&](const GuildCampaign&) { ++calls; }, force);
        settle();
        return timesAsked("guild.pve.fetch");
    };
    EXPECT_EQ(fetch(false), 1);
    EXPECT_EQ(fetch(false), 1);
    EXPECT_TRUE(record.getFortress(2) && record.getStage(7) && record.getStageInBattle(7));
    refuse("guild.pve.fetch");
    EXPECT_EQ(fetch(true), 2);
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(record.pve);
    sync("");
    EXPECT_FALSE(record.getFortress(2));
}

// The player is listed first but applied at time 9, after mabel at time 3, so her position is 2.
// Position 0 means that she isn't in the queue, and isApplying gives the id of the booty applied
// for, or 0.
TEST_F(Guilds, BootyIsQueuedForByTime) {
    sync("master { username: 'mabel' power: 900 }");
    reply<pb::GroupBootyInfoResp>("guild.booty.fetch", R"(booty { booty_list { id: 1 num: 4 }
        booty_list { id: 2 applyinfo_list { username: "ann_0001" time: 9 }
                           applyinfo_list { username: "mabel" time: 3 } } })");
    record.fetchBootyData(IGNORE);
    settle();
    EXPECT_EQ(record.getBootyCount(1), 4);
    EXPECT_EQ(record.isApplying(), 2);
    EXPECT_EQ(record.isApplying(1), 0);
    EXPECT_EQ(record.getBootyQueue(1).position, 0);
    EXPECT_EQ(record.getBootyQueue(2).position, 2);
    // The application carries no power. The 900 comes from the member entry synced above, matched
    // by username.
    EXPECT_EQ(record.getBootyQueue(2).list.at(0).power, 900);
}

// Level 35 in slot 1 shows three stars from base 30, with no new look at the next level. Level 9
// in slot 2 shows one star from base 0, and its next level brings the second avatar. Slot 3 is
// empty and is treated as about to gain the first.
TEST_F(Guilds, ArtifactsGainStarsAndLooks) {
    reply<pb::GroupArtifactInfoResp>("guild.artifact.fetch", R"(artifact {
        artifact_list { guid: 8 id: 800100101 level: 35 pos: 1 }
        artifact_list { guid: 9 id: 800100101 level: 9 pos: 2 } })");
    record.fetchArtifactData(IGNORE);
    settle();
    const auto& avatars = ixo.data->get<Gh_EquipRow>(800100101).Avatar;
    const std::tuple<int, int, int64_t> slots[] = {
        {3, 30, 0}, {1, 0, avatars[1]}, {1, 0, avatars[0]}};
    // Slots count from 1, the table of expected values from 0.
    for (int slot = 1; slot <= 3; ++slot) {
        const GuildArtifacts::View view = record.getArtifactData(slot);
        EXPECT_EQ(std::tuple(view.star, view.base, record.isArtifactNextLevelUpgrade(slot)),
                  slots[slot - 1]);
    }
    sync("other_data {}");
    // The full cost is read before the discount is set, so that the two can be compared.
    const int full = record.getArtifactGrowCost(1);
    record.syncAttri("artifact_discount", {10, 0});
    EXPECT_LT(record.getArtifactGrowCost(1), full);

    // The push replaces the artifact with guid 9 by one whose id has no row in the table. Asking
    // about its next level must then give 0.
    tell<pb::GroupArtifactChangeNotify>("guild.artifact.change.notify",
                                        "artifactcell { guid: 9 id: 1 pos: 2 }");
    EXPECT_EQ(record.getArtifactByGuid(9)->id, 1);
    EXPECT_EQ(record.isArtifactNextLevelUpgrade(2), 0) << "an unknown id";
}

// ---- The war

class GuildWars : public Guilds {
protected:
    // Begins with a space and carries its own braces, so it can follow npc_list or char_list
    // directly. A life of 0 describes a gate that has fallen.
    static std::string gate(int64_t id, int life) {
        return " { npc_id: " + std::to_string(id) + " max_hp: 9 cur_hp: " + std::to_string(life) +
               " }";
    }
    // Entering and changing fields share one response type, so the request type is named
    // explicitly. The fight begins at the moment this is called, both gates stand at full health,
    // and more adds fields to the player's own entry. The field in the answer is fixed, whatever
    // field is asked for.
    template <class Request>
    void arriveIn(const char* keyword, int field, const std::string& more = "") {
        reply<pb::GroupFightEnterResp, Request>(
            keyword, "field_id: " + std::to_string(field) +
                         " begin_time: " + std::to_string(server.now()) + " npc_list" +
                         gate(PVP_NPC_FRONT_GATE, 9) + " npc_list" + gate(PVP_NPC_BASE_GATE, 9) +
                         " atk_role_list { username: 'ann_0001' groupid: 5 " + more + " }");
    }
    // The reference points into the record, so it must not be used after the territory is left or
    // replaced.
    GuildTerritory& invade(const std::string& ann = "") {
        arriveIn<pb::GroupFightEnterReq>("guild.pvp.enter", 2, ann);
        war::enter(THEIRS, IGNORE, true);
        settle();
        return *record.territory;
    }
    void battle(const std::string& text) {
        tell<pb::GroupFightBattleNotify>("guild.pvp.battle.notify", text);
    }
    // The words are looked for half a second after the replies are in. The four seconds that
    // follow let the tip pass before the next check, and they also move time on.
    bool tipped(const std::string& words) {
        settle();
        wait(0.5s);
        const bool said = says(words);
        wait(4s);
        return said;
    }
};

// The defence is set for the last opening time of the day, and the test walks past it from one
// hour before. At 15 minutes before, isDefensing() already holds but isDefensing(0) doesn't. At 15
// minutes after, both hold and the war is open. At 35 minutes after, all is over.
TEST_F(GuildWars, TheClockDecidesWhoIsAtWar) {
    const TimeOfDay opens = ixo.data->constants().GH_PVP_OPENTIME.back();
    skipTo(formatText("%02d:%02d", opens.hour - 1, opens.min));
    reply<pb::GroupFightInfoResp>("guild.pvp.fetch",
                                  "groupfightinfo { today_fight_idx: 3 } fight_groupid_list { "
                                  "groupid: 6 is_over: 2 deftime: " +
                                      std::to_string(server.now() + 3600) + " }");
    record.fetchFightInfo(false, IGNORE);
    settle();
    EXPECT_TRUE(record.alreadyAttack(THEIRS));
    EXPECT_FALSE(record.isDefensing());
    EXPECT_TRUE(record.isGuildPvpRequiredSetFormation());
    skip(45min);
    // With a formation saved, the record no longer asks for one, as is checked after the next
    // skip.
    ixo.user->formation.syncFormation(BattleType::GUILD_PVP, {.role_list = {0, 1}});
    EXPECT_TRUE(record.isDefensing() && !record.isDefensing(0) && !record.guildPvpIsOpen());
    skip(30min);
    EXPECT_TRUE(record.isDefensing(0) && record.guildPvpIsOpen());
    EXPECT_EQ(record.isAttacking(), 0);
    EXPECT_EQ(record.isAttacking(true), THEIRS);
    EXPECT_FALSE(record.isGuildPvpRequiredSetFormation());
    skip(20min);
    EXPECT_FALSE(record.isDefensing() || record.isAttacking(true));
    EXPECT_TRUE(record.isGuildPvpFormationDirty());
}

// Code 15 has a tip of its own. Code 0 without any land still counts as a failure and gets the
// general tip. Code 16 opens the formation screen instead.
TEST_F(GuildWars, ARefusalIsATipOrLeadsThroughTheFormation) {
    const StandIn formation(team::TEAM);
    const StandIn screen(guild::GUILD_PVP_TERRITORY);
    const auto refusedWith = [&](const char* errcode) {
        reply<pb::GroupFightEnterResp, pb::GroupFightEnterReq>("guild.pvp.enter", errcode);
        war::openTerritory(THEIRS);
        settle();
    };
    refusedWith("errcode: 15");
    EXPECT_TRUE(tipped(ixo.text("guildwar.not_joined")));
    refusedWith("errcode: 0");
    EXPECT_TRUE(tipped(ixo.text("common.did_not_work")));
    refusedWith("errcode: 16");
    EXPECT_FALSE(record.territory);
    // The answer must be changed before the formation is saved, because onSaved tries the entry
    // again and this time has to succeed.
    arriveIn<pb::GroupFightEnterReq>("guild.pvp.enter", 0);
    wait(1s);
    formation.openings.at(0).onSaved();
    wait(1s);
    EXPECT_EQ(screen.openings.at(0).data->guild, THEIRS);

    // Without the third argument that invade passes, enter hands over the land already held, even
    // though another guild is named. openTerritory does switch, and on her own land the player is
    // a defender.
    war::enter(OURS, [](const auto& land) { EXPECT_EQ(land->guild, THEIRS); });
    war::openTerritory(OURS);
    settle();
    EXPECT_EQ(record.territory->side, WarSide::DEFENDERS);
    EXPECT_TRUE(record.isFighting());
    skip(31min);
    EXPECT_FALSE(record.isFighting());
}

// Moves are checked against the gates before anything is sent. The count of 1 shows that the move
// to FRONT, the one past the standing gate and the one back through the fallen gate never reached
// the server.
TEST_F(GuildWars, GatesDecideWhereOneMayGo) {
    invade();
    arriveIn<pb::GroupFightChangeFieldReq>("guild.pvp.move", 4);
    war::move(PvpField::FRONT, IGNORE);
    war::move(PvpField::BASE, IGNORE);
    EXPECT_TRUE(tipped(ixo.text("guildwar.side_gate_first")));
    battle("char_list" + gate(PVP_NPC_FRONT_GATE, 0));
    war::move(PvpField::BASE, IGNORE);
    settle();
    EXPECT_EQ(record.territory->field, PvpField::BASE);
    // The answer to the move listed the front gate at full health again, so its fall has to be
    // pushed once more.
    battle("char_list" + gate(PVP_NPC_FRONT_GATE, 0));
    war::move(PvpField::FRONT, IGNORE);
    EXPECT_TRUE(tipped(ixo.text("guildwar.gate_has_fallen")));
    EXPECT_EQ(timesAsked("guild.pvp.move"), 1);

    hear(GUILD_FIGHT_FORCE_FIELD_CHANGED);
    // Being sent back raises one event and also makes a move request. With the move to BACK below,
    // that brings the count from 1 to 3.
    battle("change_field_notify { role_info { username: 'ann_0001' field_id: 1 } }");
    settle();
    EXPECT_EQ(heard.size(), 1u) << "the server sends the fallen back";

    war::move(PvpField::BACK, IGNORE);
    // Leaving comes before settle on purpose, so the answer to the move arrives when there is no
    // territory for it.
    war::exit();
    settle();
    EXPECT_EQ(timesAsked("guild.pvp.move"), 3);
    EXPECT_FALSE(record.territory) << "a late reply doesn't bring it back";
}

// Four arrivals name three defenders, since grog comes twice. Otis then goes to field 3 and drops
// out, leaving grog and fox in order of arrival.
TEST_F(GuildWars, PushesKeepTheFieldAliveUntilTheLastGateFalls) {
    const GuildTerritory& land = invade();
    const auto goes = [&](const std::string& name, int field) {
        tell<pb::GroupFightChangeFieldNotify>(
            "guild.pvp.move.notify",
            formatText("role_info { groupid: 6 username: '%s' field_id: %d }", name, field));
    };
    for (const char* name : {"grog", "fox", "otis", "grog"}) goes(name, 2);
    goes("otis", 3);
    ASSERT_EQ(land.def_role_list.size(), 2u);
    EXPECT_EQ(land.def_role_list[0].username, "grog");

    std::vector<std::string> notices;
    listeners.add(GUILD_FIGHT_NOTIFY,
                  [&](const std::vector<std::string>& told) { notices = told; });
    // Fox's health is updated in place. A streak of 2 is too short for a notice, while the streaks
    // of 3 below are told.
    battle(
        "char_list { username: 'fox' cur_hp: 4 } char_list { npc_id: 43100055 } "
        "series_killinfo { win_series_kill_num: 2 }");
    EXPECT_EQ(land.def_role_list[1].cur_hp, 4);
    EXPECT_TRUE(notices.empty());

    reply<pb::GroupFightInfoResp>("guild.pvp.fetch", "");
    hear(GUILD_FIGHT_ROLE_CHANGED, GUILD_FIGHT_INFO_CHANGED, GUILD_FIGHT_END);
    // The nickname holds a format sign and markup, and must come out literally in the notice. The
    // fallen gate is told first, then the winning streak in blue, the losing streak in red, and
    // last the line with Mabel.
    battle("char_list" + gate(PVP_NPC_BASE_GATE, 0) + R"( mdinfo { master_nickname: "Mabel" }
        series_killinfo { win_series_kill_num: 3 win_camp: 1 win_nickname: "%s{{IMG}}"
                          lose_series_kill_num: 3 })");
    settle();
    EXPECT_THAT(notices, ElementsAre(ixo.text("guildwar.great_gate_fell"),
                                     HasSubstr("{{TXT|c=0,0,255,255}}" + ex::literal("%s{{IMG}}")),
                                     HasSubstr("{{TXT|c=255,0,0,255}}"), HasSubstr("Mabel")));
    EXPECT_THAT(heard, ElementsAre("guild.fight.role.changed", "guild.fight.info.changed",
                                   "guild.fight.end"));
}

// The defending unit keeps 20 of 80 health, which gives the 25 percent in the tip. The record is
// kept in rcdcache.
TEST_F(GuildWars, AnAttackOnThePlayerIsToldAndKept) {
    invade();
    const std::string unit =
        " type: 1 att_sp: 1000 mv_sp: 1000 id: " + std::to_string(ixo.user->leader.id);
    battle(
        "atker_nickname: 'Grog' rcd { rcd {} result { winner: 2 } preview { guid: 101 max_hp: 50" +
        unit + " } preview { guid: 201 max_hp: 80 left_hp: 20" + unit + " } }");
    EXPECT_TRUE(tipped(ixo.text("guildwar.news_held_out", "Grog", 25.0)));
    // Announced before the push, as the broken record is reported in the log while it is handled.
    // It must not join the one already cached.
    expectLogged("bad battle record");
    battle("rcd { preview { guid: 9999 } }");
    EXPECT_EQ(record.rcdcache.size(), 1u);
    // Nobody fought, so there is no maximum to divide by, and the share is 0.
    EXPECT_EQ(war::getLeftHp({}).percent(), 0);
}

TEST_F(GuildWars, AttacksWaitForTheCoolDownAndOnlyTheDeadRevive) {
    // A copy, because the second invade below brings a new territory while the target of the first
    // may still be needed.
    const GuildNpc target = invade().gates(PvpField::FRONT);
    reply<pb::GroupFightBattleResp, pb::GroupFightBattleReq>("guild.pvp.battle", "errcode: 1");
    // One second is left, so the attack ends in a tip. Setting the time to now is enough to let
    // the next one through.
    record.nextFightTime = ixo.time->nowtime() + 1;
    war::attack(target);
    EXPECT_TRUE(tipped(ixo.text("guildwar.catch_breath", 1)));
    record.nextFightTime = ixo.time->nowtime();
    war::attack(target);
    settle();
    EXPECT_EQ(lastAsked<pb::GroupFightBattleReq>("guild.pvp.battle").npc_id(), PVP_NPC_FRONT_GATE);

    reply<pb::GroupFightBuyReviveResp, pb::GroupFightBuyReviveReq>("guild.pvp.revive", "");
    int revivals = 0;
    // The player has no revive_time here, so nothing is bought and the callback stays silent.
    // After entering again with a time 60 seconds ahead, the same call goes through once.
    war::revive([&] { ++revivals; });
    invade("revive_time: " + std::to_string(server.now() + 60));
    war::revive([&] { ++revivals; });
    settle();
    EXPECT_EQ(revivals, 1);
}

// Listeners to the interrupt must still find the fight going on, so the event has to come before
// the territory is dropped. The leaving event isn't raised in this case. Afterwards guild,
// territory and welfare are all gone.
TEST_F(GuildWars, BeingThrownOutInterruptsTheWarBeforeItSeemsOver) {
    invade();
    reply<pb::GroupWelfareInfoResp>("guild.welfare.fetch", "group_fight_flag: 2");
    record.fetchWelfare(IGNORE);
    settle();
    EXPECT_EQ(record.welfare.value().group_fight_flag, 2);
    hear(GUILD_LEAVE, GUILD_FIGHT_INTERRUPT);
    listeners.add(GUILD_FIGHT_INTERRUPT, [&] { EXPECT_TRUE(record.isFighting()); });
    tell<pb::GroupDataNotify>("guild.data.notify", "disband: 1");
    EXPECT_THAT(heard, ElementsAre("guild.fight.interrupt"));
    EXPECT_FALSE(record.inGuild() || record.territory || record.welfare);
}

}  // namespace
