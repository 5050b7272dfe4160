/*
 * Feeds server messages, written as protobuf text, to the parsers and checks the records that come
 * out. Some parsers return a record and may take the older one as a base; others write into user
 * and post events. The recurring question is what happens to a part that wasn't sent: some parts
 * keep their old value, others are emptied, and the tests pin down which. Logins goes through a
 * whole player and therefore first prepares the character rows and picture files that decide which
 * pets are kept.
 */
#include <google/protobuf/text_format.h>

#include "app/config/guild/Gh_Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/social/MailTemp.h"
#include "app/config/text/Literal.h"
#include "app/config/text/String.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/model/UserData.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/challenge/EdenListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/parse/HeartBeat.h"
#include "app/model/parse/Login.h"
#include "app/model/social/MailParsing.h"
#include "app/model/social/MarriageParsing.h"
#include "app/model/store/MoneyParsing.h"
#include "app/model/store/MysteryShop.h"
#include "app/model/store/RechargeData.h"
#include "app/model/story/EventListData.h"
#include "app/model/town/TaskParsing.h"
#include "engine/files/Files.h"
#include "proto/login.pb.h"
#include "tests/app/model/Player.h"
#include "tests/engine/TempFolder.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// CAT has both a row and a picture in the login tests, OWL just the row and GHOST just the
// picture.
constexpr int64_t LEADER_ID = 11100000, CAT = 10050001, OWL = 10050002, GHOST = 10050003;

template <class Message>
Message read(const std::string& text) {
    // A text that can't be read fails the test and prints itself, but the test goes on with
    // whatever was filled in.
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    return message;
}

}  // namespace

/// Messages become records.
class Parsers : public Player {
protected:
    // The zone is an hour away from zero, so a server time that was taken over without conversion
    // doesn't pass for a local one.
    Parsers() { time.setTimezoneDiff(3600), time.set({1'700'000'000}); }

    // Parses the role alone, without the rest of a login answer.
    void login(const std::string& role) { parseRoleData(read<pb::RoleData>(role)); }
    LocalTime local(int64_t seconds) { return time.toLocal({seconds}); }
};

// ---- Goods and heroes

TEST_F(Parsers, EquipmentWithoutIdOrGuidIsNone) {
    // The first piece is complete. The second has a level below zero and comes out like a fresh
    // record. The third lacks an id and the fourth a guid, so both are left out.
    const auto pieces = read<pb::RoleData>(R"(
        equip_list { guid: 1 id: 171000001 data { level: 5 star: 2 bless_level: 3 card_uids: [7, 8] } }
        equip_list { guid: 2 id: 171000002 data { level: -1 } }
        equip_list { guid: 3 }
        equip_list { id: 171000002 })");
    EXPECT_THAT(parseEquipList(pieces.equip_list()),
                ElementsAre(EquipRecord{1, 171000001, 5, 2, 3, {7, 8}}, EquipRecord{2, 171000002}));

    // Of four entries one is kept: the second has no guid, and positions 0 and 9 lie outside the
    // eight seats. Position 1 is the head, so the other seven seats stay empty.
    const auto pet = parsePet(read<pb::Pet>(R"(
        equip_list { posi: 1 equip { guid: 9 id: 171000001 } }
        equip_list { posi: 2 equip { id: 171000001 } }
        equip_list { posi: 0 equip { guid: 9 id: 171000001 } }
        equip_list { posi: 9 equip { guid: 9 id: 171000001 } })"));
    EXPECT_EQ(pet.equip_list.id(Seat::HEAD), 171000001);
    EXPECT_EQ(std::count(pet.equip_list.begin(), pet.equip_list.end(), std::nullopt), 7);
}

TEST_F(Parsers, AKindOfAwakeningThatIsntSentIsntThere) {
    // A level sent as 0 stays 0, while the two that weren't sent become -1. The parser has to ask
    // whether a field is present, since its value alone reads as 0 both times.
    const auto pet = parsePet(read<pb::Pet>("awakedata { status: 1 lijx_lv: 3 libz_lv: 0 }"));
    EXPECT_THAT(pet.awakedata.list(), ElementsAre(3, -1, 0, -1));
}

TEST_F(Parsers, NumbersThatDontFitBecomeTheNearest) {
    // The level and the star don't fit into 32 bits and have to be limited before they are
    // narrowed, here to 100 and 0. An amount that isn't a number is dropped, while a negative one
    // is kept. An is_show of 2 doesn't count as shown.
    const auto pet = parsePet(read<pb::Pet>(R"(
        id: 10050001 level: 9000000000 star: -9000000000
        artifact_data { equip_artifact_list { guid: 5 is_show: 1 } equip_artifact_list { is_show: 2 } }
        fate_list { attr_bonus { value { hp: nan str: 3 int: -2 } } })"));
    EXPECT_EQ(pet.level, 100);
    EXPECT_EQ(pet.star, 0);
    EXPECT_TRUE(pet.equip_artifact_list[0].is_show);
    EXPECT_FALSE(pet.equip_artifact_list[1].is_show);
    EXPECT_THAT(pet.fate_list.attr_bonus.value,
                ElementsAre(AttrAmount{Attrib::STR, 3}, AttrAmount{Attrib::INT, -2}));
}

TEST_F(Parsers, ALeaderShowsTheArtifactsOfTheirGuild) {
    // Level 12 is past the steps 0 and 10 but not 20, so the second picture applies: 52 for the
    // wings. The sword reaches its second step too but has one picture, which leaves its id at 0.
    Gh_EquipRow wings{.ID = 1, .Seat = 2, .Avatar = {51, 52, 53}, .fendang = {0, 10, 20}};
    Gh_EquipRow sword{.ID = 2, .Seat = 5, .Avatar = {61}, .fendang = {0, 10}};
    tables.put(std::vector{wings, sword});
    RoleGuild guild;
    guild.artifact_list = {{.guid = 7, .id = 1, .level = 12, .expire = {99}},
                           {.guid = 8, .id = 2, .level = 12}};

    // The message names artifacts by guid alone; id, level and expiry come from the guild. That is
    // why the guild has to be known first, and why guid 9, which it doesn't have, shows nothing.
    const auto message = read<pb::Leader>(R"(
        id: 11100000 follow { pet_list: [10050001, 0] }
        artifact_data {
            equip_artifact_list { guid: 7 is_show: 1 }
            equip_artifact_list { guid: 8 is_show: 1 }
            equip_artifact_list { guid: 9 is_show: 1 }
        })");
    const HeroRecord hero = parseLeader(message, guild);
    EXPECT_EQ(hero.override_avatar.wing.id, 52);
    EXPECT_EQ(hero.override_avatar.wing.expire, ServerTime{99});
    EXPECT_EQ(hero.override_avatar.weapon.id, 0) << "its star has no picture";

    // The older hero serves as a base for the followers but not for the artifacts: without
    // artifact_data the wings are gone.
    const HeroRecord later = parseLeader(read<pb::Leader>("id: 11100000 level: 3"), guild, hero);
    EXPECT_THAT(later.followpets, ElementsAre(CAT, 0)) << "followers stay when nothing is said";
    EXPECT_EQ(later.override_avatar.wing.id, 0);
}

// ---- Money

TEST_F(Parsers, StaminaKnowsWhenItIsFull) {
    struct Case {
        int limit, val, recovered;  // the last: seconds ago
        int power, next, all;
    };
    // A point takes 300 seconds. With 57 of 60, three are missing; 100 seconds after the last one
    // the next is due in 200, and all of them in 200 + 2 * 300 = 800. A late heartbeat makes the
    // next time negative instead of adding the point here. A recovery that seems to lie ahead
    // counts as just now.
    const Case cases[] = {
        {60, 60, 100, 0, 300, 0},     // full
        {60, 75, 100, 0, 300, 0},     // more than full
        {60, 57, 100, 3, 200, 800},   // on its way
        {60, 57, 400, 3, -100, 500},  // a heartbeat is due
        {60, 57, -50, 3, 300, 900},   // the server's clock is ahead
    };
    for (const Case& c : cases) {
        pb::PhyPower php;
        php.set_limit(c.limit);
        php.set_val(c.val);
        php.set_last_recover_time(1'700'000'000 - c.recovered);
        const PhyPower power = parsePhyPower(php);
        EXPECT_THAT(
            (std::array{power.left_recover_power, power.left_recover_time, power.left_all_time}),
            ElementsAre(c.power, c.next, c.all))
            << c.limit << " " << c.val << " " << c.recovered;
        // There is no next point to wait for when nothing is missing.
        EXPECT_EQ(bool(power.next_recover_time), c.power > 0);
    }
}

TEST_F(Parsers, PurchasesJoinThoseThatAreKnown) {
    const auto bought = read<pb::Recharge>(R"(
        products { product: 1 total: 1 } products { product: 2 total: 1 }
        records { product: 1 order: "a" })");
    parseRecharge(bought);
    // Product 1 is replaced, product 2 stays because it isn't mentioned, and so does the record of
    // the order.
    parseRecharge(read<pb::Recharge>("products { product: 1 total: 5 }"));
    EXPECT_EQ(user.recharge.products.size(), 2u);
    EXPECT_EQ(user.recharge.getProduct(1)->total, 5);
    EXPECT_EQ(user.recharge.getRechargeTimes(), 1);
}

TEST_F(Parsers, HeartbeatsTellWhatChangesByItself) {
    const int& vip = heard(UPDATE_VIP);
    const int& shops = heard(MYSTERYSHOP_ACTIVE_CHANGE);
    // The server's time has to be taken over before the stamina is worked out. The last point came
    // 100 seconds before the new time, which leaves 200; by the old clock it would lie in the
    // future and give 300. The vip score changes without UPDATE_VIP.
    parseDataRsyncInfo(read<pb::HeartBeatSync>(R"(
        server_time: 1700000500 wealth { z: 4 } vip_info { vip_score: 9 }
        php { limit: 60 val: 59 last_recover_time: 1700000400 } spshop: 1700000600)"));
    EXPECT_EQ(time.nowtime(), local(1'700'000'500));
    EXPECT_EQ(user.role.zcoin, 4);
    EXPECT_EQ(user.role.vip_score, 9);
    EXPECT_EQ(user.role.phypower.left_recover_time, 200) << "by the clock as it is now";
    EXPECT_EQ(vip, 0);
    EXPECT_TRUE(user.mysteryshop.isActive());

    // The shop's end has now come. Its opening and its closing make two events, and the empty
    // heartbeat after them adds none and leaves the coins alone.
    time.set({1'700'000'600});
    user.mysteryshop.checkEvent();
    parseDataRsyncInfo({});
    EXPECT_EQ(shops, 2);
    EXPECT_EQ(user.role.zcoin, 4);
}

// ---- Letters

TEST_F(Parsers, LettersFillThePlacesOfTheirTemplateInOrder) {
    tables.put(std::vector<MailTempRow>{{.ID = 3, .TITLE = 1, .CONTENT = 2, .CONTENT1 = 3}});
    // A place reaches from a brace to the one that closes it, so {the {big} boss} is a single
    // place and takes the second value. In the last text the outer brace never closes and stays as
    // it is, while the {7} inside it is filled.
    tables.put(
        std::vector<StringRow>{{.ID = 1, .CONTENT = "Hello {1}"},
                               {.ID = 2, .CONTENT = "{name} beat {the {big} boss} {times} times"},
                               {.ID = 3, .CONTENT = "Just {{7}, {"}});
    const std::string values = R"(
        content_params { strvalue1: "[c=#] {2}" } content_params { strvalue1: "Grog" }
        content_params { intvalue1: 12 })";

    const MailRecord mail = parseMail(read<pb::Mail>("ins_id: 9 tempid: 3" + values));
    // The values belong to the content, so the title keeps its brace.
    EXPECT_EQ(mail.title, "Hello {1}");
    // The first value has a brace of its own, which must not be filled in turn. Its bracket is
    // stored in another form, so that it can't act as a mark, and shown turns it back.
    EXPECT_EQ(shown(mail.content), "[c=#] {2} beat Grog 12 times");
    EXPECT_EQ(mail.content.find('['), std::string::npos) << "a name is no mark";
    EXPECT_EQ(shown(parseMail(read<pb::Mail>("tempid: 3 is_content1: 1" + values)).content),
              "Just {[c=#] {2}, {")
        << "what stays open is no place";
    // The template has no row, and the content that was sent along doesn't step in for it.
    EXPECT_EQ(parseMail(read<pb::Mail>("tempid: 4 content: 'x'")).content, "");
}

TEST_F(Parsers, LettersWithoutGiftsHaveNothingToTake) {
    // A letter without rewards counts as taken even if the server says otherwise, or it would ask
    // for attention for good.
    EXPECT_TRUE(parseMail(read<pb::Mail>("reward_flag: 0")).reward_flag);
    // The first entry holds an item and a card, of which the item counts. The equipment has no
    // guid and is dropped, so two of the three entries remain.
    const MailRecord mail = parseMail(read<pb::Mail>(R"(
        reward { item { item { id: 5 num: 2 } } card { guid: 1 id: 2 } }
        reward { equip { id: 3 } }
        reward { card { guid: 1 id: 2 } })"));
    EXPECT_FALSE(mail.reward_flag);
    ASSERT_EQ(mail.reward.size(), 2u) << "the first part of each entry counts";
    EXPECT_EQ(std::get<ItemData>(mail.reward[0]).num, 2);
    EXPECT_EQ(std::get<CardRecord>(mail.reward[1]).id, 2);
}

// ---- Tasks

TEST_F(Parsers, TasksSpeakForThemselvesWhenTheServerSaysSo) {
    const std::string detail = R"(ins_id: 7 type: 2 detail {
        title: "Fish" reward { reward { item { item { id: 5 num: 2 } } } reward { card { id: 1 } } }
        tnotes { idx: 1 desc { key: "stage" val: [11, 12] } desc { key: "des" val: 600008 } }
    })";
    // The same text without force_detail gives no detail, although everything for it was sent.
    EXPECT_FALSE(parseTask(read<pb::Task>(detail)).detail);
    const TaskRecord task = parseTask(read<pb::Task>("force_detail: 1 " + detail));
    EXPECT_EQ(task.type, TaskType::BRANCH);
    EXPECT_EQ(task.detail->name, "Fish");
    // The reward list takes items; the card beside the item is left out.
    EXPECT_THAT(task.detail->rewards, ElementsAre(ItemCount{5, 2}));
    EXPECT_THAT(task.detail->target_froms.at(1).stage, ElementsAre(11, 12));
    EXPECT_EQ(task.detail->target_froms.at(1).des, 600008);

    // The main task comes first and the daily one last, whatever the order in the text. Tasks that
    // can be accepted go into a list of their own.
    parseTaskList(
        read<pb::TaskList>("daily { ins_id: 2 } main { ins_id: 1 } acceptable { ins_id: 3 }"));
    EXPECT_EQ(user.tasks.tasks.tasks.front().guid, 1);
    EXPECT_EQ(user.tasks.tasks.tasks.back().guid, 2);
    EXPECT_TRUE(user.tasks.accepts.has(3));
}

// ---- Activities

TEST_F(Parsers, PartsOfActivitiesTakeThePlaceOfOldOnes) {
    parseActivity(read<pb::ActivityState>(R"(
        goal_actvys { activity_id: 1 } goal_actvys { activity_id: 2 }
        new_qian_dao { day_count: 3 got_reward_days: [1, 2] } yue_ka { today_status: 1 })"));
    // A part that is sent replaces the old one whole. Merging the messages would append to the
    // lists and keep the old numbers, giving three goals and a day_count of 3. The part not
    // mentioned, yue_ka, stays.
    parseActivity(read<pb::ActivityState>(R"(
        goal_actvys { activity_id: 3 } new_qian_dao { got_reward_days: 3 })"));
    const pb::ActivityState& info = *user.activity.info;
    ASSERT_EQ(info.goal_actvys_size(), 1);
    EXPECT_EQ(info.goal_actvys(0).activity_id(), 3);
    EXPECT_EQ(info.new_qian_dao().day_count(), 0);
    EXPECT_EQ(info.new_qian_dao().got_reward_days_size(), 1);
    EXPECT_EQ(info.yue_ka().today_status(), 1);

    parseActivityList(read<pb::ActivityList>("activity_list { id: 20100001 end_time: 50 }"));
    EXPECT_EQ(user.activity.current.at(0).endtime, local(50));
    // An empty list means that no activity is running, so the old ones must go.
    parseActivityList({});
    EXPECT_THAT(user.activity.current, IsEmpty());

    // Rewards come as pairs of id and number, and the 7 left over at the end is ignored. If
    // arcreward is there, it is used instead of reward.
    EXPECT_THAT(parseRewards(read<pb::ActivityCell>("reward: [5, 1, 6, 2, 7]")),
                ElementsAre(ItemCount{5, 1}, ItemCount{6, 2}));
    EXPECT_THAT(parseRewards(read<pb::ActivityCell>("reward: [5, 1] arcreward { arcell: [8, 3] }")),
                ElementsAre(ItemCount{8, 3}));
}

TEST_F(Parsers, StepsOfActivitiesAreTakenOnce) {
    // Condition 20 stands in both lists, and then it counts as taken.
    auto goal = read<pb::GoalList::Entity1>(R"(
        conds { idx: 1 cond: 10 } conds { idx: 2 cond: 20 } got_conds { idx: 3 cond: 20 })");
    EXPECT_TRUE(find(goal, 20).taken);
    EXPECT_FALSE(find(goal, 10).taken);
    EXPECT_FALSE(find(goal, 30).step);
    // Completing goes by idx, finding by cond: idx 1 is the step with 10. The second call must not
    // add it again, so got_conds ends with two entries.
    complete(goal, 1);
    complete(goal, 1);
    EXPECT_TRUE(find(goal, 10).taken);
    EXPECT_EQ(goal.got_conds_size(), 2);

    pb::ActivityState::VipGift gifts;
    EXPECT_FALSE(get_info(gifts, 4));
    // The first purchase creates the entry, the second raises its count.
    buy(gifts, 4);
    buy(gifts, 4);
    EXPECT_EQ(get_info(gifts, 4)->cur_times(), 2);
}

// ---- Guilds

TEST_F(Parsers, APartOfAGuildLeavesTheRest) {
    const GuildSummary whole = parseGroup(read<pb::Group>(R"(
        groupid: 5 name: "Lamps" master { username: "mabel" }
        role_list { list { username: "otis" } }
        other_data { lv_exp: 7 sq_hat { level: 2 exp: 3 } })"));
    EXPECT_EQ(whole.master.username, "mabel");
    EXPECT_EQ(whole.deputy.username, "");
    // One of these parts was sent, yet all 27 are there.
    EXPECT_EQ(whole.other_data.size(), 27u);
    EXPECT_EQ(whole.other_data.at("sq_hat").exp, 3);

    // The earlier summary is the base: what isn't sent is copied from it, the list of members
    // included.
    const GuildSummary later = parseGroup(read<pb::Group>("announcement: 'Oil!' level: 0"), whole);
    EXPECT_EQ(later.announcement, "Oil!");
    EXPECT_EQ(later.name, "Lamps");
    EXPECT_EQ(later.role_list.size(), 1u);

    const RoleGuild role = parseGroupData(
        read<pb::RoleGroupData>("groupid: 5 joingroupids: [11, 12] jianshi_ug { level: 4 }"));
    // A payment sends little more than the new contribution. The id and the upgrades stay, but the
    // list of guilds asked to join is emptied when it is missing.
    const RoleGuild paid = parseGroupData(read<pb::RoleGroupData>("contribution: 30"), role);
    EXPECT_EQ(paid.contribution, 30);
    EXPECT_EQ(paid.groupid, 5);
    EXPECT_EQ(paid.jianshi_ug.level, 4);
    EXPECT_THAT(paid.joingroupids, IsEmpty()) << "this list always comes whole";
}

TEST_F(Parsers, OneFightInAStageOfTheGuild) {
    // Fights are kept by stage, so the later entry for stage 5 replaces the first.
    const GuildCampaign campaign = parseGroupPVE(read<pb::GroupPve>(R"(
        cur_challenge_list { stage_id: 5 role { username: "mabel" } }
        cur_challenge_list { stage_id: 5 role { username: "otis" } challenge_time: 9 })"));
    ASSERT_EQ(campaign.cur_challenge_list.size(), 1u);
    EXPECT_EQ(campaign.cur_challenge_list.at(5).role.username, "otis");
    EXPECT_EQ(campaign.cur_challenge_list.at(5).challenge_time, local(9));
}

// ---- Cats and marriage

TEST_F(Parsers, GatesCountTheFightsThatAreLeft) {
    // A flag of 1 opens a gate, 2 doesn't.
    const auto flags = read<pb::EdenOpenFlags>("oruncat_open: 1 runcat_open: 1 expcat_open: 2");
    parseEdenOpen(flags);
    // The server sends fights used and the most allowed; the record keeps what is left, 3 - 1 = 2,
    // and never less than 0 here. The gates that were sent are made anew and lose their open flag,
    // so the flags have to be parsed again afterwards. The coin gate wasn't sent and stays open.
    parseEdenInfo(read<pb::Eden>(R"(
        eden_run_cat { challenge_times: 5 max_challenge_times: 3 difficultyinfos { type: 1 } }
        eden_exp_cat { challenge_times: 1 max_challenge_times: 3 })"));
    EXPECT_EQ(user.eden.cat_run.challenge_times, 0);
    EXPECT_EQ(user.eden.cat_exp.challenge_times, 2);
    EXPECT_TRUE(user.eden.cat_coin.open_flag);
    EXPECT_FALSE(user.eden.cat_run.open_flag) << "to be opened anew";
    parseEdenOpen(flags);
    EXPECT_TRUE(user.eden.cat_run.open_flag);
    EXPECT_FALSE(user.eden.cat_exp.open_flag);

    // This count isn't held at 0: 3 - 5 gives -2.
    parseEdenLib(read<pb::CatLabs>(
        "refresh_times: 4 challenge_times: 5 max_challenge_times: 3 stage_list { stage_id: 1 }"));
    EXPECT_EQ(user.eden.cat_fragment.challenge_times, -2);
    // Numbers that aren't sent go back to 0, but the stages are kept.
    parseEdenLib(read<pb::CatLabs>("max_challenge_times: 3"));
    EXPECT_EQ(user.eden.cat_fragment.refresh_times, 0);
    EXPECT_EQ(user.eden.cat_fragment.stage_list.size(), 1u);
}

TEST_F(Parsers, MarriagesCountTheirDays) {
    const auto days = [&](int status, int64_t sinceMidnight, int64_t since) {
        // The server time at which a local day begins: a whole number of days, less the hour of
        // the time zone.
        const int64_t midnight = 19'000 * 86'400 - 3600;
        time.set({midnight + since});
        pb::Marriage marriage;
        marriage.set_status(status);
        marriage.set_propose_time(midnight + sinceMidnight);
        return parseMarriage(marriage).days;
    };
    EXPECT_EQ(days(MarriageRecord::ENGAGED, 36'000, 54'000), 1);
    // Proposed at 10:00 and asked at 9:00 the next morning: only 23 hours have passed, but it is
    // the second calendar day. The day of the proposal counts as the first, which is why the case
    // above gives 1.
    EXPECT_EQ(days(MarriageRecord::WED, 36'000, 86'400 + 32'400), 2);
    EXPECT_EQ(days(MarriageRecord::SINGLE, 36'000, 54'000), 0);
}

// ---- The whole player

class Logins : public Parsers {
protected:
    Logins() {
        CharacterRow cat, owl, leader;
        cat.ID = CAT, owl.ID = OWL, leader.ID = LEADER_ID;
        tables.put(std::vector{cat, owl, leader});
        // The picture lies in a folder named after the figure and has the same name. OWL is passed
        // over on purpose, and GHOST gets a picture without a row.
        for (const int64_t figure : {CAT, GHOST}) {
            const std::string name = std::to_string(figure);
            files.put("Spine/" + name + "/" + name + ".png", "");
        }
        engine::files::addRoot(files.path());
    }
    // Runs before the folder itself is destroyed, so the root is taken off the search while it
    // still exists.
    ~Logins() override { engine::files::removeRoot(files.path()); }

    TempFolder files;
};

TEST_F(Logins, FillsTheRecords) {
    const int& money = heard(UPDATE_MONEY);
    const int& vip = heard(UPDATE_VIP);
    const int& told = heard(LOGIN_DATA);
    // One answer fills nearly all records at once. The counters above are bound first because the
    // events are posted during this call.
    readLogin(read<pb::LoginResp>(R"(
        result: "OK" login_times: 3 create_stamp: 77
        snaps { snap_list { last_login_time: 5 data { nickname: "Mabel" } } snap_list {} blocked: 1 }
        role_data {
            username: "mabel_willow" nickname: "Mabel" wealth { z: 500 diamond: 20 }
            vip_info { vip_level: 2 vip_score: 300 reward_flags: [1, 2] }
            leader { id: 11100000 level: 12 equip_list { posi: 5 equip { guid: 1 id: 175200001 } } }
            pet_list { id: 10050001 level: 4 } pet_list { id: 10050002 } pet_list { id: 10050003 }
            item_list { id: 164010001 num: 9 }
            card_list { guid: 1 id: 180500001 used: 1 }
            zhenxing_list { pve { power: 900 role_list: [0, 1, 10050001] } }
            event_list { events { id: 10001 main_id: 1 is_comp: 2 } events { id: 20001 main_id: 2 is_comp: 1 } }
            pve { chapter_list { campsite: 70010001 fortress_list { id: 5 stage_list { id: 6 star: 3 } } }
                  relic_list { relics { id: 8 } pass_limit: 3 } }
            other_data { unread_mail_num: 2 pet_exp_pool: 40 }
        })"));

    // The name shown is the beginning of the username, seven characters long, and not the
    // nickname.
    EXPECT_EQ(user.role.showname, "mabel_w");
    EXPECT_EQ(user.role.zcoin, 500);
    EXPECT_EQ(user.role.ext_info.login_times, 3);
    EXPECT_EQ(user.role.pet_exp_pool, 40);
    EXPECT_EQ(user.leader.weapon(), 175200001);
    ASSERT_EQ(user.pets.list.size(), 1u) << "without a figure or a row nobody can be shown";
    EXPECT_EQ(user.pets.list[0].id, CAT);
    EXPECT_TRUE(user.cards.getCard(1)->used);
    EXPECT_EQ(user.formation.pve.power, 900);
    EXPECT_FALSE(user.formation.group_fight);
    // An is_comp of 2 is an event still running, 1 a completed one; both are looked up by their
    // main_id.
    EXPECT_TRUE(user.events.getProcessEvent(1));
    EXPECT_TRUE(user.events.getCompletedEvent(2));
    EXPECT_EQ(user.pve.chapters.at(0).fortresses.at(0).stages.at(0).star, 3);
    EXPECT_EQ(user.pve.ruinPassLimit, 3);
    ASSERT_EQ(user.user.snaps.size(), 2u);
    EXPECT_EQ(user.user.snaps[0].data->nickname, "Mabel");
    // An empty snap is kept as an entry without data, so the places in the list don't shift.
    EXPECT_FALSE(user.user.snaps[1].data);
    // Many parts of the answer touch these records, but each of the three events is posted once.
    EXPECT_EQ(money, 1);
    EXPECT_EQ(vip, 1);
    EXPECT_EQ(told, 1);
}

TEST_F(Logins, OfASecondLoginKeepsWhatItDoesntSay) {
    login(R"(item_list { id: 5 num: 1 } card_list { guid: 1 id: 2 } pet_list { id: 10050001 }
             equip_list { guid: 3 id: 171000001 }
             pve { chapter_list {} next_update_time: 9 } other_data { talent_val: 3 })");
    // A pve part without chapters is passed over together with its time, so 9 stays and not 10. An
    // empty other_data likewise leaves the talent value alone.
    login("leader { id: 11100000 } pve { next_update_time: 10 } other_data {}");
    EXPECT_EQ(user.items.list.size(), 1u);
    EXPECT_EQ(user.equips.list.size(), 1u);
    EXPECT_EQ(user.pets.list.size(), 1u);
    EXPECT_TRUE(user.cards.list.empty()) << "cards always come whole";
    EXPECT_EQ(user.pve.chapters.size(), 1u);
    EXPECT_EQ(user.pve.nextUpdateTime, ServerTime{9});
    EXPECT_EQ(user.role.talent_val, 3);
}
