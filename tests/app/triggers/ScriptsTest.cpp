/*
 * Follows a story script from its JSON to something that can be played. EventStep turns each phase
 * of a row into a list of calls, BehaviorFactory finds the behaviour for a call's keyword and
 * checks its parameters, and EventConfigure links rows into chains by their Follow column. Made-up
 * rows show the rules; the shipped tables in ixo.data are then held against the same checks.
 */
#include "Told.h"
#include "app/combat/Setups.h"
#include "app/config/story/GuideScript.h"
#include "app/manager/triggers/core/BehaviorFactory.h"

namespace game::triggers {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

class Scripts : public Told {};

TEST(EventSteps, BecomeCallsInTheFixedOrder) {
    // The order in the JSON doesn't count: go comes out before message2. A list inside the
    // parameters makes one call per element, and a list that is too short leaves its key out, as
    // for npc 7. With a plain delay of 0 beside it, range stays whole. A bare list, as in
    // selectequip, is one call, and masterx makes none.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"message2": {"talk": 9}, "go": false})", R"(go=false message2={"talk":9} )"},
        {R"({"smile": {"npc": [0, 7], "smile": [1]}})",
         R"(smile={"npc":0,"smile":1} smile={"npc":7} )"},
        {R"({"leadcheck": {"range": [1, 2]}})", R"(leadcheck={"range":1} leadcheck={"range":2} )"},
        {R"({"leadcheck": {"range": [1, 2], "delay": 0}})", R"(leadcheck={"range":[1,2]} )"},
        {R"({"story": {"story": []}, "addblack": {}})", R"(addblack={} story={"story":[]} )"},
        {R"({"selectequip": [1, 2]})", "selectequip=[1,2] "},
        {R"({"masterx": 5, "startbatttle": true})", ""},
    };
    for (const auto& [json, expected] : cases) {
        std::string calls;
        // A blank follows every call, which is why the expected strings end with one.
        for (const StepCall& call : EventStep(json).calls)
            calls += std::string(call.keyword) + "=" + call.params + " ";
        EXPECT_EQ(calls, expected);
    }
    // Lists for delay and tag are dealt out too: the second call gets 2.5 and b. masterx becomes a
    // field of the step, and the unknown dance is kept by name in ignored.
    const EventStep step(
        R"({"shake": {"delay": [1, 2.5], "tag": ["a", "b"]}, "masterx": 5, "dance": 1})");
    EXPECT_EQ(step.calls.at(1).delay, 2.5);
    EXPECT_EQ(step.calls.at(1).tag, "b");
    EXPECT_EQ(step.masterx, 5);
    EXPECT_THAT(step.ignored, ElementsAre("dance"));
}

TEST_F(Scripts, EveryShippedCallHasABehaviourThatTakesItsParameters) {
    for (const EventTable& table : eventTables())
        for (const EventRow& row : static_cast<const Table<EventRow>&>(ixo.data->all(table.type)))
            for (const EventStep* phase : {&row.READY, &row.Init, &row.CONTENT, &row.END})
                for (const StepCall& call : phase->calls) {
                    // Names the row and the keyword in any failure below, since the loops run
                    // through very many calls.
                    SCOPED_TRACE(std::to_string(row.ID) + " " + std::string(call.keyword));
                    const Keyword* keyword = BehaviorFactory::find(call.keyword);
                    // Stops the test here, because the next check goes through this pointer.
                    ASSERT_TRUE(keyword);
                    EXPECT_NO_THROW(keyword->check(call));
                }
}

TEST_F(Scripts, EveryShippedGuidePointsIntoPagesThatExist) {
    for (const GuideScriptRow& script : ixo.data->all<GuideScriptRow>())
        for (const EventRow& row : script.flush()) {
            // A guide's step must have at least one call; at() throws when there is none.
            const StepCall& call = row.CONTENT.calls.at(0);
            EXPECT_NO_THROW(BehaviorFactory::find(call.keyword)->check(call)) << row.ID;
            // A condition for skipping either counts battles or names a page, and only a page
            // needs a path.
            for (const SkipCondition& skip : row.Auto)
                EXPECT_TRUE(skip.battle_num || !GuideHelper::path(skip.ui).empty()) << row.ID;
        }
}

TEST_F(Scripts, FaultsAreNamed) {
    // The message has to lead an author to the spot: the table and the column here, and below also
    // the row and the phase.
    EXPECT_THAT([] { rowsOf(R"([{"ID": 7, "Folow": 8}])"); },
                ThrowsMessage<std::exception>(HasSubstr("Event: unknown column Folow")));
    EXPECT_THAT([] { rowsOf(R"([{"ID": 7, "Init": 3}])"); },
                ThrowsMessage<std::exception>(HasSubstr("Event, row 7, Init")));
    // All four are read without complaint; only the check of the keyword finds the wrong type, the
    // unknown parameter, the missing module or the wrong form.
    for (const char* json : {R"({"wait": "soon"})", R"({"npcstatus": {"npc": 1, "visibel": true}})",
                             R"({"openmodule": {"id": 9999}})", R"({"changecamp": 5})"}) {
        const StepCall call = EventStep(json).calls.at(0);
        EXPECT_ANY_THROW(BehaviorFactory::find(call.keyword)->check(call)) << json;
    }
    // The same faulty call that check() refuses can still be created: the check is for the tests,
    // while a running game does with it what it can.
    const StepCall call = EventStep(R"({"npcstatus": {"npc": 1, "visibel": true}})").calls.at(0);
    EXPECT_TRUE(BehaviorFactory::create(story(), call)) << "a player sees what can be read";
}

TEST_F(Scripts, ChainsAreWalkedToTheirEndsAndNeverInCircles) {
    // Beside the chain of three there are two rows that follow each other in a circle, and one
    // that follows a row that doesn't exist.
    script({"", R"("Property_Change": {"ignore": true})", ""},
           R"(,{"ID": 110020001, "Follow": 110020002}, {"ID": 110020002, "Follow": 110020001},
               {"ID": 110030001, "Follow": 110030002})");
    const EventConfigure& scripts = story().configure;
    // The start isn't among its own follows, but the last step yields itself. A circle yields
    // nothing.
    EXPECT_THAT(scripts.getFollows(FIRST), ElementsAre(FIRST + 1, FIRST + 2));
    EXPECT_THAT(scripts.getFollows(FIRST + 2), ElementsAre(FIRST + 2));
    EXPECT_THAT(scripts.getFollows(110020001), IsEmpty());
    EXPECT_EQ(scripts.getEnd(FIRST), FIRST + 2);
    // An id without a row is its own end. A circle and a broken link have no end at all, which is
    // a different answer.
    EXPECT_EQ(scripts.getEnd(119990001), 119990001);
    EXPECT_EQ(scripts.getEnd(110020001), std::nullopt);
    EXPECT_EQ(scripts.getEnd(110030001), std::nullopt);
}

TEST_F(Scripts, ATableThatIsMissingIsLeftOut) {
    // The tables come from this function instead of files: Event7 fails to load, Event8 has two
    // rows and the rest are empty.
    const Tables tables([](const std::string& name) -> std::string {
        if (name == "Event7") throw std::runtime_error("no Event7");
        return name == "Event8" ? R"([{"ID": 320010001}, {"ID": 320010002}])" : "[]";
    });
    // The failure is expected in the log, and this must be said before the tables are read.
    expectLogged("no Event7");
    EventConfigure scripts(tables);
    scripts.loadEvents();
    EXPECT_FALSE(scripts.getEvent(310010001));
    // The id is from the last row of Event8, so loading went on after the table that failed.
    EXPECT_EQ(scripts.getCampsiteLastID(7), 320010002);
}

TEST_F(Scripts, TellAFightWhichUnitsToHoldBack) {
    script({R"("C_Trigger": {"round": 3, "monster_count": 1},
               "CONTENT": {"b_add_unit": {"pos": [15, 16], "monster_id": [7, 8]}})",
            ""});
    // battleEvents() gives a lookup over the tables, which is then asked for one event. The
    // parallel lists have become two units, and the second pairs position 16 with monster 8.
    const auto event = combat::battleEvents(*ixo.data)(FIRST);
    ASSERT_TRUE(event);
    EXPECT_EQ(event->round, 3);
    EXPECT_EQ(event->Follow, FIRST + 1);
    EXPECT_EQ(event->b_add_unit.at(1).pos, 16);
    EXPECT_EQ(event->b_add_unit.at(1).monster_id, 8);
}

}  // namespace
}  // namespace game::triggers
