/*
 * Checks the two story screens on which the player must choose: a job and a present. A job is
 * looked at, confirmed and granted by the server before its screen closes, while a present is
 * chosen by tapping and handed to a callback as an index from 1. Neither screen can be left
 * without a choice, because the story goes on from its result.
 */
#include "app/Play.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/story/Options.h"
#include "server/game/Role.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Heroes.h"

namespace game::story {
namespace {

using testing::ElementsAre;

class Jobs : public Play {
protected:
    static void look(int job) {
        tap("choices.row." + std::to_string(job));
        wait(1s);
    }
};

TEST_F(Jobs, StripsOpenAndCloseAndTakeNoTapsMeanwhile) {
    enter();
    open(EVENT_JOB);
    EXPECT_FALSE(shows("btn_close"));
    for (const int job : {1, 5, 3}) {
        tap("choices.row." + std::to_string(job));
        // Falls while the strip is still opening and must not switch to another job.
        tapAt({300, 300});
        wait(1s);
        EXPECT_EQ(text("ui.info.job_3.name"), ixo.text("event.calling_3_" + std::to_string(job)));
        tap("btn_close");
        wait(1s);
        EXPECT_FALSE(shows("changeButton") || shows("btn_close"));
        for (int i = 0; i < 5; ++i) {
            const engine::Vec2 place = node("strip_" + std::to_string(i + 1)).position();
            // Five strips share a width of 1136, 227.2 each, so the third must return to 454.4.
            EXPECT_NEAR(place.x, i * 1136 / 5.0, 0.01);
            EXPECT_NEAR(place.y, 0, 0.01);
        }
    }
    back();
    EXPECT_TRUE(shows(EVENT_JOB)) << "the story would wait for ever";
}

TEST_F(Jobs, OnlyAConfirmedAndGrantedJobClosesTheScreenAndTheSexStays) {
    enter();
    for (const int64_t novice : {10000000, 10100000}) {
        enterAgain([&](server::Role& role) {
            server::become(role, role.tables().get<CharacterRow>(novice));
        });
        const int before = timesAsked("change.job");
        open(EVENT_JOB);
        look(4);
        tap("changeButton");
        tap("btn_cancel");
        EXPECT_EQ(timesAsked("change.job"), before);

        refuse("change.job");
        tap("changeButton");
        tap("btn_confirm");
        mend();
        // Takes away the message of the refusal, after which the screen must still be there for a
        // second try.
        ixo.game->hideMsg();
        tap("changeButton");
        tap("btn_confirm");
        // The job is the digit of the millions: 10000000 becomes 14000000 and 10100000 becomes
        // 14100000, so the digit that tells the two novices apart stays.
        EXPECT_EQ(ixo.user->leader.id, novice + 4'000'000);
        EXPECT_FALSE(shows(EVENT_JOB));
    }
}

TEST_F(Jobs, ASkillTellsWhatItDoes) {
    enter();
    open(EVENT_JOB);
    look(2);
    tap(common::childOf<common::SkillIcon>(node("skill_4"))->button());
    picture("job.tip");
    EXPECT_TRUE(shows("Tip"));
}

class Presents : public Play {};

TEST_F(Presents, TheFirstIsChosenUntilAnotherIsTappedAndOnlyOkCloses) {
    enter();
    std::vector<int> chosen;
    const EquipOptions offer{.callback = [&](int index) { chosen.push_back(index); }};
    open(EVENT_EQUIP, offer);
    EXPECT_FALSE(ixo.game->popTop());
    tap("okButton");

    open(EVENT_EQUIP, offer);
    tap("equipNode_3.hitButton");
    EXPECT_TRUE(shows("equipNode_3.selectImage") && !shows("equipNode_1.selectImage"));
    // Kept as a place because the first tap closes the screen and the button with it. The second
    // tap on the same spot must not call back again.
    const engine::Vec2 ok = node("okButton").screenRect().centre();
    tapAt(ok);
    tapAt(ok);
    EXPECT_THAT(chosen, ElementsAre(1, 3));
}

}  // namespace
}  // namespace game::story
