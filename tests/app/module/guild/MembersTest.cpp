/*
 * Covers how players come into a guild, what its home shows them, and how members and officers
 * deal with each other. The tests for joining enter without a guild, the others start from arrive
 * with the office that matters for the case. Most of them tap a button, then check the message
 * shown, the client's records and how often the server was asked, because many refusals have to
 * come from the client alone. A simulated refusal by the server stays in force until mend is
 * called.
 */
#include "InGuild.h"
#include "app/StandIn.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/main/Options.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"

namespace game::guild {
namespace {

// ---- Finding and founding

class Joining : public InGuild<> {};

// Four applications are made on the first page and the fifth on the second. One more tap must be
// answered by the client, so the server counts five requests.
TEST_F(Joining, AskedGuildsStandFirstAndFiveAreTheMost) {
    enterAt(30);
    open(GUILD_LIST);
    for (const char* row : {"cell_2", "cell_3", "cell_4", "cell_5"})
        tap(row + std::string(".btn_apply"));
    tap("pager.next");
    tap("cell_1.btn_apply");
    EXPECT_EQ(text("lab_applications"), "Applications left: 0/5");
    tap("cell_1.btn_apply");
    EXPECT_TRUE(tells("common.enough_applications"));
    EXPECT_EQ(timesAsked("guild.join"), 5);

    tap("pager.previous");
    // The asked guilds have moved to the front and fill the first page. Tapping one of them takes
    // its application back, so the count goes from 0 to 1.
    EXPECT_EQ(text("cell_5.name"), "TeaAndSwords");
    tap("cell_1.btn_apply");
    EXPECT_EQ(text("lab_applications"), "Applications left: 1/5");
}

// Opening with a guid shows just that guild, on a single page. The input takes letters too, so the
// check for a number comes only with the search.
TEST_F(Joining, ASearchShowsOneGuildAndTheListStaysWhenItTakesThePlayerIn) {
    enterAt(30);
    open(GUILD_LIST, {.guid = 1004});
    settle();
    EXPECT_EQ(text("cell_1.name"), "NightOwls");
    EXPECT_EQ(text("pager.page"), "1/1");
    type("input", "10a1");
    tap("btn_search");
    EXPECT_TRUE(tells("common.enter_a_number"));
    tap("btn_confirm");
    type("input", "1001");
    tap("btn_search");
    tap("cell_1.btn_apply");
    EXPECT_TRUE(until([] { return records().inGuild(); }));
    // The list is still open after the guild has taken the player in, and has to notice that by
    // itself.
    tap("cell_1.btn_apply");
    EXPECT_TRUE(tells("guild.already_in_one"));
}

// The page number must not move on before the page has come: it stays 1/2 after the refusal and
// becomes 2/2 once the server answers.
TEST_F(Joining, APageThatIsRefusedCanBeAskedForAgain) {
    enterAt(30);
    open(GUILD_LIST);
    settle();
    refuse("guild.search");
    tap("pager.next");
    tap("btn_confirm");
    EXPECT_EQ(text("pager.page"), "1/2");
    mend();
    tap("pager.next");
    EXPECT_EQ(text("pager.page"), "2/2");
}

// Each step mends just the fault named before it, so the order of the checks shows: with an empty
// name and 199 diamonds, the purse is what the player hears about.
TEST_F(Joining, FoundingChecksThePurseThenTheNameThenTheBadge) {
    enterAt(30);
    open(GUILD_CREATE);
    const auto objectsWith = [](const std::string& name, TextName text) {
        // An empty name leaves the input as it is.
        if (!name.empty()) type("input", name);
        tap("btn_create");
        EXPECT_TRUE(tells(text)) << name;
        tap("btn_confirm");
    };
    give(ITEM_DIAMOND_ID, 199 - player().diamond);
    objectsWith("", "common.lacks_diamonds_guild_equip_resets");
    give(ITEM_DIAMOND_ID, 1);
    objectsWith("", "guild.name_empty");
    objectsWith("ThirteenChars", "guild.name_too_long");
    objectsWith("Two words", "guild.name_bad_characters");
    // These letters take three bytes each in UTF-8, so the name is far longer in bytes than the
    // one refused for its length. It gets past that check, which therefore counts characters.
    objectsWith("กกกกกกกกกกกก", "guild.choose_badge_first");
    tap("btn_badge");
    tap("badge_7");
    // Here the helper's confirmation says yes to the question, so the request goes out and the
    // server finds the name taken. The 200 diamonds stay.
    objectsWith("NightOwls", "guild.ask_found");
    EXPECT_TRUE(tells("guild.name_taken"));
    EXPECT_EQ(lastAsked<pb::CreateGroupReq>("guild.create").icon(), 7);
    EXPECT_EQ(player().diamond, 200);
}

// ---- The home

class Home : public InGuild<> {};

// At level 2 the guild is one short of what the building needs.
TEST_F(Home, YoungGuildsHaveNoWarRoomAndOnlyOfficersWriteTheNotice) {
    arrive(GuildOffice::MEMBER, [](server::Guild& guild) { guild.set_level(2); });
    tap("scroll.other.btn");
    EXPECT_TRUE(says("Opens at guild level 3."));
    tap("btn_notice");
    EXPECT_TRUE(tells("guild.officers_write_notices"));
    // A drag that starts on a button must scroll and not count as a tap: the button gets its plain
    // colour back and opens nothing.
    drag("scroll.manage.btn", engine::Vec2{0, 220});
    EXPECT_EQ(node("scroll.manage.btn").color(), engine::WHITE);
    EXPECT_FALSE(shows(GUILD_MANAGE));
}

TEST_F(Home, TheCrossLeadsToTown) {
    arrive();
    tap("btn_close");
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

// The guild has level 3 from arrive, which is enough for this building, so only the date still
// holds it shut.
TEST_F(Home, ABuildingWaitsForItsOpeningDay) {
    arrive();
    ixo.time->set({1482440400});
    tap("scroll.other.btn");
    EXPECT_TRUE(says("Opens on 2016-12-30 05:00."));
}

TEST_F(Home, ShowsWhatAnotherPlayerDoesUntilHeThrowsThePlayerOut) {
    arrive(GuildOffice::MEMBER, [](server::Guild& guild) {
        guild.set_level(10);
        guild.mutable_upgrades()->set_lv_exp(164'990);
    });
    server::Session bo(server);
    bo.play(member("Bo"));
    pb::GroupAnnouncementReq notice;
    // The notice holds a colour tag and a placeholder. Both have to appear letter by letter, as
    // players may write anything.
    notice.set_announcement("[c=#FF0000]No soup {1}");
    server::ask<pb::GroupAnnouncementResp>(bo, "guild.announce", notice);
    // The building starts at 164'990, so a gift of 20 carries it to 165'010 and its picture has to
    // change. The gift is made on the server's data, so tellChange has to pass it on.
    donate(member("Bo"), mainAtt(GuildBuilding::DONATION), 20);
    tellChange(server, moths());
    wait(0.5s);
    EXPECT_EQ(text("btn_notice.txt"), notice.announcement());
    EXPECT_EQ(records().imgForAttri(GuildBuilding::DONATION), 2);

    pb::GroupKickReq kick;
    kick.set_username(role().username());
    server::ask<pb::GroupKickResp>(bo, "guild.kick", kick);
    wait(0.5s);
    EXPECT_TRUE(tells("guild.no_longer_member"));
    back();
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
}

// After one frame the scene isn't up yet. A notice that comes now must not get lost, but be there
// when the home appears.
TEST_F(Home, TakesNewsThatComeWhileItLoads) {
    arrive();
    ixo.game->openScene(GUILD);
    frames(1);
    ASSERT_FALSE(shows("btn_notice"));
    records().setAnouncement("Early");
    EXPECT_TRUE(until([] { return text("btn_notice.txt") == "Early"; }));
}

// Thirty letters of three bytes make exactly 90 and are taken; with the exclamation mark it is 91
// and refused.
TEST_F(Home, TheNoticeHoldsNinetyBytes) {
    arrive(GuildOffice::DEPUTY);
    tap("btn_notice");
    EXPECT_EQ(text("input"), summary().announcement);
    std::string notice;
    for (int i = 0; i < 30; ++i) notice += "ก";
    type("input", notice + "!");
    tap("btn_save");
    EXPECT_TRUE(tells("guild.notice_too_long"));
    type("input", notice);
    tap("btn_save");
    EXPECT_FALSE(shows(GUILD_NOTICE_EDIT));
    EXPECT_EQ(text("btn_notice.txt"), notice);
}

// ---- Members

class Members : public InGuild<> {
protected:
    void openCard(const std::string& nickname) {
        open(GUILD_MEMBER, {member(nickname).username()});
        settle();
    }
    /// What the card of a member offers beside a look at his team.
    std::string offers(const std::string& nickname) {
        openCard(nickname);
        std::string enabled;
        // Each name is followed by a space, so the expected strings end with one too. On the card
        // of somebody else, "leave" expels him.
        for (const char* name : {"transfer", "assign", "disband", "leave", "friend", "talk"})
            if (node("btn_" + std::string(name)).bright()) enabled += name + std::string(" ");
        back();
        return enabled;
    }
};

// The master's own card offers to leave, but the tap is answered without asking the server.
TEST_F(Members, TheMasterMayDoAllToOthersButMustStay) {
    arrive();
    EXPECT_EQ(offers("Cleo"), "transfer assign disband leave friend talk ");
    EXPECT_EQ(offers("Ann"), "disband leave ");
    // Cleo's card asks for her data; Ann's own card needs no request.
    EXPECT_EQ(timesAsked("role.get.base"), 1);
    openCard("Ann");
    tap("btn_leave");
    EXPECT_TRUE(tells("guild.master_cannot_leave"));
    EXPECT_EQ(timesAsked("guild.exit"), 0);
}

// The deputy has no power over the master, and over a plain member only that of expelling. Three
// of the four remain.
TEST_F(Members, TheDeputyMayOnlyExpelMembers) {
    arrive(GuildOffice::DEPUTY);
    EXPECT_EQ(offers("Bo"), "friend talk ");
    EXPECT_EQ(offers("Dusty"), "leave friend talk ");
    openCard("Dusty");
    tap("btn_leave");
    tap("btn_confirm");
    EXPECT_FALSE(shows(GUILD_MEMBER));
    EXPECT_EQ(records().getMembers().size(), 3u);
}

// The list sorts by office. Cleo, the deputy, stands second until she is demoted; then Dusty
// becomes master and goes to the top, and Ann falls to second place and loses her rights as an
// officer.
TEST_F(Members, OfficesChangeHandsAndTheListFollows) {
    arrive();
    tap("scroll.manage.btn");
    tap("cell_2");
    EXPECT_EQ(text("btn_assign"), "Demote");
    tap("btn_assign");
    tap("btn_confirm");
    EXPECT_EQ(text("cell_2.job"), "Member");
    tap(saying("Dusty"));
    tap("btn_transfer");
    tap("btn_confirm");
    EXPECT_EQ(text("cell_1.name"), "Dusty");
    EXPECT_TRUE(shows("cell_2.own"));
    EXPECT_FALSE(shows("btn_rename"));
    tap("btn_applicants");
    EXPECT_TRUE(tells("guild.officers_decide"));
}

// Ann holds a lent artifact, so leaving also has to take it from her.
TEST_F(Members, NobodyLeavesDuringTheDefenceAndWhoLeavesLaterHasToWait) {
    arrive(GuildOffice::MEMBER,
           [this](server::Guild& guild) { lend(member("Bo"), forge(guild, 1, 1), member("Ann")); });
    skipTo("21:10");
    openCard("Ann");
    tap("btn_leave");
    EXPECT_TRUE(tells("guild.busy_defending"));
    skipTo("21:31");
    tap("btn_leave");
    tap("btn_confirm");
    until([] { return shows("go_btn"); });
    EXPECT_FALSE(records().inGuild());
    EXPECT_TRUE(membership().artifact_list.empty());
    open(GUILD_LIST);
    tap("cell_1.btn_apply");
    // The wait is an hour and has begun to run, so it reads 59 minutes; the seconds are left out
    // as they vary.
    EXPECT_TRUE(says("You can join another guild in 00:59:"));
}

// The button concerns the whole guild, on whosever card it is tapped, so Bo loses his guild as
// well.
TEST_F(Members, DisbandingSendsEverybodyHome) {
    arrive();
    openCard("Bo");
    tap("btn_disband");
    tap("btn_confirm");
    EXPECT_TRUE(until([] { return ixo.game->inScene(town::MAIN); }));
    EXPECT_FALSE(records().inGuild());
    EXPECT_EQ(member("Bo").data().group_data().groupid(), 0);
}

TEST_F(Members, TheCardLeadsToTeamChatAndFriendship) {
    // Takes the place of the chat screen and records the options it is opened with, so the partner
    // can be checked.
    const StandIn talk(chat::CHAT);
    arrive();
    // Without the base data the card still opens, but its button for the team must lead nowhere.
    refuse("role.get.base");
    openCard("Bo");
    tap("btn_confirm");
    tap("btn_team");
    EXPECT_FALSE(shows(pvp::PVP_DETAIL));
    mend();
    back();

    openCard("Bo");
    tap("btn_team");
    EXPECT_EQ(text("PvpDetail.lab_name"), "Bo");
    EXPECT_FALSE(node("pet_1").children().empty());
    EXPECT_FALSE(shows("btn_fight"));
    back();
    tap("btn_talk");
    back();
    EXPECT_EQ(talk.openings.at(0).partner.nickname, "Bo");
    tap("btn_friend");
    EXPECT_FALSE(shows(GUILD_MEMBER));
    // The second tap on a new card for the same player must not send another request.
    openCard("Bo");
    tap("btn_friend");
    EXPECT_EQ(timesAsked("apply.friend"), 1);
}

TEST_F(Members, ApplicantsAreDecidedOnUntilNoPageIsLeft) {
    arrive(GuildOffice::DEPUTY, [this](server::Guild& guild) {
        for (const char* name : {"Eve", "Fen"}) addApplicant(guild, world().addPlayer(name, 20));
    });
    open(GUILD_APPLY_LIST);
    // The guild has four members, so a limit of four makes it full in the client's eyes.
    records().data->people_max = 4;
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("guild.is_full"));
    tap("cell_1.btn_refuse");
    // Fen withdraws on the server alone. The list still shows him, so accepting him fails and has
    // to remove the row.
    dropApplicant(moths(), member("Fen"));
    tap("cell_1.btn_accept");
    EXPECT_TRUE(tells("guild.applicant_changed_mind"));
    EXPECT_EQ(text("pager.page"), "0/0");
    tap("pager.next");
    EXPECT_EQ(timesAsked("guild.get.applicants"), 3);
}

// The checks run in the order of sameness, purse, length. Eight characters are too many and seven
// are taken, so a new name must be shorter than one chosen at founding, and it costs all of the
// 2000 diamonds.
TEST_F(Members, ANewNameIsShortAndDear) {
    arrive();
    tap("scroll.manage.btn");
    tap("btn_rename");
    const auto saysAfter = [](const std::string& name, TextName text) {
        type("input", name);
        tap("GuildRename.btn_rename");
        EXPECT_TRUE(tells(text)) << name;
        tap("btn_confirm");
    };
    saysAfter("Moths", "guild.name_is_the_same");
    saysAfter("Eight888", "common.lacks_diamonds_guild_equip_resets");
    give(ITEM_DIAMOND_ID, 2000 - player().diamond);
    saysAfter("Eight888", "guild.name_too_long");
    saysAfter("Seven77", "guild.ask_rename");
    EXPECT_EQ(text("lab_name"), "Seven77");
    EXPECT_EQ(player().diamond, 0);
}

// The gifts rise from 1 to 25, so the amount tells the entries apart and the newest, +25, comes
// first. The first request doesn't bring them all; dragging to the end has to fetch the rest just
// once.
TEST_F(Members, TheLogFetchesOlderEntriesAtItsEnd) {
    arrive(GuildOffice::MEMBER, [this](server::Guild&) {
        for (int i = 1; i <= 25; ++i) donate(member("Bo"), mainAtt(GuildBuilding::DONATION), i);
    });
    skip(2min);
    open(GUILD_LOG);
    settle();
    EXPECT_TRUE(says("1 min ago Bo gave something to the Guild Hall: +25"));
    EXPECT_EQ(timesAsked("guild.get.logs"), 1);
    for (int i = 0; i < 4; ++i) drag("list", engine::Vec2{0, 300});
    wait(2s);
    EXPECT_EQ(records().logs[GuildData::SYSTEM_LOG].list.size(), 25u);
    EXPECT_EQ(timesAsked("guild.get.logs"), 2);
}

}  // namespace
}  // namespace game::guild
