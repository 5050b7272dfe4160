// Records on the wire, their check, and puppets.
#include "app/combat/Sparring.h"
#include "app/combat/record/RecordCheck.h"
#include "app/combat/record/Wire.h"
#include "app/combat/replay/Replay.h"
#include "proto/battle.pb.h"

namespace game::combat {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A record of one leader against one boss, to which each test adds frames. The hundreds of a guid
// tell where a unit belongs: 1 is the player's side, 2 the enemies of the first round, 3 those of
// the second.
struct Replays : Sparring {
    Replays() {
        for (const int guid : {101, 203})
            record.preview.push_back({.guid = guid,
                                      .id = guid == 101 ? LEADER_ROW : MONSTER,
                                      .type = guid == 101 ? UnitType::LEADER : UnitType::BOSS,
                                      .max_hp = 1000,
                                      .comming_hp = 900,
                                      .mv_sp = 100'000,
                                      .att_range = 15});
        record.result.winner = Winner::SIDE_2;
    }
    // Rounds count from 1. A frame for a later round also creates the empty ones before it, and
    // earlier rounds are never cut off.
    void addFrame(std::vector<Action> actions, size_t round = 1) {
        record.rcd.resize(std::max(record.rcd.size(), round));
        record.rcd[round - 1].frame_list.push_back({std::move(actions)});
    }
    // The views are bound before the first round begins, so that they don't miss anything it
    // shows.
    void show(std::unique_ptr<Fight> made) {
        replay = std::move(made);
        replay->binding(101, left);
        replay->binding(203, right);
        replay->next_round();
    }
    void start() {
        // A sixteenth of a second is exact in binary, so the steps add up without rounding.
        show(create_role_list_rcd({.tables = tables, .dt = 0.0625, .ctrl = &screen}, record));
    }
    // The fight may not end before the last of the steps, whose result is returned.
    Winner play(int steps) {
        replay->run();
        for (int step = 1; step < steps; ++step) EXPECT_EQ(replay->do_frame(), Winner::NONE);
        return replay->do_frame();
    }
    /// One of each kind of action.
    void addEverything() {
        // The same buff is used for an action of its own and inside the combo.
        const act::AddBuff buffed{7, 1, true};
        // A negative guid carries the time, here 37. The order matters to
        // ARecordThatCannotBeShownIsRefused, which spoils actions by their place: 2 is the Move, 6
        // the first Skill, 18 the Sync, 20 the AddBuff and 21 the Combo.
        addFrame(
            {{-37, act::Marker{}},
             {0, act::Marker{}},
             {101, act::Move{1, 2, 3, 4, 5}},
             {101, act::Flip{Facing::RIGHT}},
             {101, act::Sing{1.5}},
             {101, act::Sing{0}},
             {101, act::Skill{A, 0, Motion::ATTACK, {203}, Point{1, 2}}},
             {101, act::Skill{B, 0, Motion(6)}},
             {101, act::Fly{1, 203, A}},
             {101, act::RemoveFly{1}},
             {101, act::Zone{2, A, 3, 4}},
             {101, act::RemoveZone{2}},
             {101, act::Flash{Facing::LEFT, 5, 6}},
             {101, act::Idle{}},
             {101, act::QteEnd{}},
             {101, act::SpUpdate{1500}},
             {101, act::Busy{true}},
             {101, act::Target{203}},
             {203, act::Sync{500}},
             {203, act::Hit{900, 10, A, 101, 0, 2, 300}},
             {203, buffed},
             {101,
              act::Combo{COMBO, 3, {{203, {5, 0, A, 101, 295}}}, {{203, buffed}}, {{203, {7}}}}},
             {203, act::RemoveBuff{7}},
             {203, act::RemoveBuff{8}}});
    }

    BattleRecord record;
    Witness left, right;
    std::unique_ptr<Fight> replay;
};

TEST_F(Replays, EveryKindOfActionSurvivesTheWireAndReachesItsView) {
    addEverything();
    record.preview[0].skill_list = {A};
    record.preview[0].skill_list_new = {{2, A, 1, 2}};
    record.preview[0].equip_list = {5, 0};
    record.result = {Winner::SIDE_2, {1, 2}, SpPool{1, 2, 3}, {"ann", "bob"}, {"Ann", "Bob"}};
    // Comparing whole records means that a field forgotten on either way of the conversion shows
    // up here.
    EXPECT_TRUE(receiveRecord(tables, toMessage(record)) == record);

    start();
    play(1);
    EXPECT_THAT(left.seen, ElementsAre("turn right", "sing 1.5", "stop singing", "skill 1",
                                       "fly 203", "zone 2", "zone ends 2", "flash 5", "idle"));
    EXPECT_THAT(right.seen, ElementsAre("hit 900", "hidden 1", "buff ends 1"));
    EXPECT_THAT(screen.seen, ElementsAre("time 37", "skill ends", "combo 101"));
    EXPECT_EQ(right.place.x, 500);
    // The boss comes in with 900 life, loses all of it, is revived with 300 and then loses 5 to
    // the combo.
    EXPECT_EQ(right.logic()->HP(), 295);
    // The SpUpdate says 1500, but the bar stops at 1000.
    EXPECT_EQ(screen.sp[1], 1000);
    EXPECT_TRUE(replay->get_rcd() == record) << "a replay only reads";
}

// The skill comes out first although in_cd was set before it. An in_cd that is present counts even
// when it is 0, and becomes Busy{false}.
TEST_F(Replays, ThePartsOfOneActionArePlayedInAFixedOrder) {
    pb::BattleFrame frame;
    pb::BattleAction& action = *frame.add_action_list();
    action.set_guid(101);
    action.mutable_in_cd()->set_in_cd(0);
    action.mutable_skill()->set_skill_id(A);
    EXPECT_TRUE(parsePvpFrame(frame) == (Frame{{{101, act::Skill{A}}, {101, act::Busy{false}}}}));
}

// The hits of a combo lose their last two fields on the way. The 300 of the revival therefore
// arrives as cur_hp, or the puppet would stay dead with 0.
TEST_F(Replays, WhoIsRevivedInsideAComboLivesOnAfterTheWire) {
    addFrame({{101, act::Combo{COMBO, 0, {{203, {900, 0, A, 101, 0, 1, 300}}}}}});
    record = receiveRecord(tables, toMessage(record));
    EXPECT_EQ(
        std::get<act::Combo>(record.rcd[0].frame_list[0].action_list[0].kind).hit_list[0].what,
        (act::Hit{900, 0, A, 101, 300}));
}

TEST_F(Replays, AReportHasNeitherRoundsNorEquipmentNorSkillLists) {
    addEverything();
    record.preview[0].skill_list = record.preview[0].equip_list = {1};
    record.preview[0].power = 77;
    record.ext_log = {5, {{101, LEADER_ROW, 9, {{A, 2}}}}};
    const pb::BattleRecord report = toReport(record);
    // Sizes can't be negative, so a sum of 0 means that all three lists are empty.
    EXPECT_EQ(report.rcd_size() + report.preview(0).skill_list_size() +
                  report.preview(0).equip_list_size(),
              0);
    EXPECT_EQ(report.preview(0).power(), 77);
    EXPECT_EQ(report.ext_log().role_list(0).skill_list(0).num(), 2);
}

TEST_F(Replays, ARecordThatCannotBeShownIsRefused) {
    addEverything();
    using Message = pb::BattleRecord;
    // Being static, it can be used by the lambdas below without a capture, and without captures
    // they convert to the plain function pointers of the table.
    static constexpr auto action = [](Message& m, int place) {
        return m.mutable_rcd(0)->mutable_frame_list(0)->mutable_action_list(place);
    };
    // Guid 303 is an enemy of the second round, which leaves the first without any. The guid 2^32
    // + 101 would pass for 101 if it were cut to 32 bits, and INT64_MIN is no time because it
    // can't be negated.
    const std::pair<void (*)(Message&), const char*> CASES[] = {
        {[](Message& m) { m.clear_preview(); }, "nobody on side 1"},
        {[](Message& m) { m.clear_result(); }, "unknown winner 0"},
        {[](Message& m) { m.mutable_preview(1)->set_guid(211); }, "no place for unit 211"},
        {[](Message& m) { m.mutable_preview(1)->set_guid(501); }, "no place for unit 501"},
        {[](Message& m) { m.mutable_preview(1)->set_guid(101); }, "twice the unit 101"},
        {[](Message& m) { m.mutable_preview(1)->set_guid(303); }, "no enemies in round 1"},
        {[](Message& m) { m.mutable_preview(1)->set_type(2); }, "unknown character or monster"},
        {[](Message& m) { m.mutable_preview(0)->set_mv_sp(NAN); }, "impossible number"},
        {[](Message& m) { m.mutable_preview(0)->add_skill_list(77); }, "unknown skill 77"},
        {[](Message& m) { action(m, 2)->set_guid((int64_t(1) << 32) + 101); }, "unknown unit"},
        {[](Message& m) { action(m, 0)->set_guid(INT64_MIN); }, "impossible time"},
        {[](Message& m) { action(m, 6)->mutable_skill()->add_tags(202); }, "unknown unit 202"},
        {[](Message& m) { action(m, 18)->mutable_sync()->set_x(INFINITY); }, "impossible place"},
        {[](Message& m) { action(m, 20)->mutable_add_buff()->set_buff_id(77); }, "unknown buff 77"},
        {[](Message& m) { action(m, 21)->mutable_combo()->mutable_hit_list(0)->set_guid(5); },
         "unknown unit 5"},
    };
    for (const auto& [spoil, fault] : CASES) {
        // Each case spoils a fresh message, so one fault can't hide behind another.
        Message message = toMessage(record);
        spoil(message);
        EXPECT_THAT([&] { receiveRecord(tables, message); },
                    testing::ThrowsMessage<BadRecord>(testing::HasSubstr(fault)));
    }
}

TEST_F(Replays, AFrameLastsATenthOfASecondAndEarlierRoundsAreWon) {
    record.preview.push_back(record.preview[1]);
    // Guid 401 is an enemy of the third round, so the second has neither enemies nor frames.
    record.preview.back().guid = 401;
    addFrame({{101, act::Sync{7}}});
    addFrame({});
    addFrame({}, 3);
    start();
    // Two frames last 0.2 seconds. Three steps come to 0.1875 and the fourth passes it. The record
    // says that side 2 wins, but more enemies are still to come, so this round counts as won by
    // side 1.
    EXPECT_EQ(play(4), Winner::SIDE_1);
    ASSERT_TRUE(replay->next_round());
    // The Sync had moved the leader to 7; a new round puts it back in its place.
    EXPECT_EQ(left.logic()->position(), homeOf(101));
    // The recorded winner appears now, so the empty second round was passed over. One frame of 0.1
    // seconds takes two steps.
    EXPECT_EQ(play(2), Winner::SIDE_2);
    // A puppet does what the record says and takes no orders.
    EXPECT_FALSE(replay->do_combo(*left.logic(), true));
}

TEST_F(Replays, PuppetsWalkToTheirTargetsUnlessAManualSkillHoldsThem) {
    addFrame({{203, act::Target{101}}, {101, act::Skill{A, 1, Motion::SKILL1}}});
    // The 51 frames last 5.1 seconds, longer than the 76 steps below with their 4.75, so the
    // record can't run out first. The manual skill ends in the eleventh frame.
    for (int frame = 0; frame < 50; ++frame)
        addFrame(frame == 9 ? std::vector<Action>{{101, act::QteEnd{}}} : std::vector<Action>{});
    start();
    play(16);
    EXPECT_TRUE(right.paused);
    // The target was set in the same frame as the skill, but after one second the boss still
    // stands at home, because the skill holds it.
    EXPECT_EQ(right.logic()->position(), homeOf(203));
    EXPECT_EQ(screen.sp[1], 10);
    play(60);
    EXPECT_FALSE(right.paused);
    // It stops short of its target: the 15 is the att_range from its preview.
    EXPECT_EQ(right.place, (Point{350 + 40 + 15, 181}));
    EXPECT_THAT(right.seen, ElementsAre("idle"));
    EXPECT_THAT(screen.ready, IsEmpty());
}

TEST_F(Replays, AStreamPlaysWhatIsPushedAndKeepsThePlayersButtons) {
    record.preview[0].isSelf = true;
    // The last two numbers are the seconds still to wait and the whole wait of a skill.
    record.preview[0].skill_list_new = {
        {2, A, 6, 10}, {2, 22010010, 8, 8}, {2, 26010005, 4, 4}, {3, COMBO, 0, 5}};
    record.preview.push_back(record.preview[1]);
    // An enemy of the second round, so that next_round has somewhere to go.
    record.preview.back().guid = 301;
    show(create_role_list_zdz({.tables = tables, .dt = 1, .ctrl = &screen}, record.preview));

    replay->do_zdz({{{101, act::Skill{22010010, 2, Motion::SKILL2}}}});
    replay->do_zdz({{{101, act::QteEnd{}}}});
    // Pushed frames are checked as well: nobody has the guid 102.
    EXPECT_THROW(replay->do_zdz({{{102, act::Idle{}}}}), BadRecord);
    replay->do_frame();
    replay->do_frame();
    EXPECT_EQ(replay->cur_time(), 1) << "while it is stopped only pushes make it step";
    EXPECT_THAT(screen.seen, ElementsAre("icon 26010005", "skill ends"));
    // One second has passed: 1 of 4 for skill 26010005 is 25%, and 1 of 8 for 22010010 is 12.5%.
    // The combo had nothing left to wait for and is at 100.
    EXPECT_EQ(screen.ready, (std::map<int, double>{{1, 25}, {2, 12.5}}));
    EXPECT_EQ(screen.comboReady[1], 100);
    EXPECT_TRUE(replay->next_round());
    EXPECT_EQ(screen.seen.back(), "icon 22010010") << "as on the server";

    // With the leader alone there are no enemies left, and such a stream is refused from the
    // start.
    record.preview.resize(1);
    EXPECT_THROW(create_role_list_zdz({tables}, record.preview), BadRecord);
}

}  // namespace
}  // namespace game::combat
