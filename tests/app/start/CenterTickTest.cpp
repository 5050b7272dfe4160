#include "app/Play.h"
#include "app/events/ActivityEvents.h"
#include "app/model/InfluenceData.h"
#include "app/model/RoleData.h"
#include "app/model/TimeData.h"
#include "engine/base/Calendar.h"
#include "proto/activity.pb.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// Somebody in the world, who waits.
class CenterTicks : public Play {
protected:
    CenterTicks() {
        enter();
        ixo.center->inGame = true;
    }
    ~CenterTicks() override { engine::setDeviceTime({}); }

    void seconds(int count) { frames(count * 60); }
    static void setClock(std::string_view time) {
        ixo.time->set(ixo.time->toServer(TimeData::parse(time)));
    }
    int asked(const char* keyword) const {
        return int(std::ranges::count(server.asked, keyword, &server::GameServer::Asked::keyword));
    }
};

/// The war as its service tells of it.
struct War : InfluenceData {
    War() { ixo.influence = this; }
    ~War() override { ixo.influence = nullptr; }
    bool inCompetition() const override { return on; }
    bool checkOpenUI() const override { return looks; }
    bool freeOpenBox() const override { return true; }
    void updateMineData(News what) override { news.push_back(what); }

    bool on = false, looks = false;
    std::vector<int> news;
};

}  // namespace

TEST_F(CenterTicks, MidnightAndFiveBringNewActivitiesEachDay) {
    int days = 0, refreshed = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_GAME_DAY, [&] { ++days; });
    listeners.add(REFRESH_ACTIVITY, [&] { ++refreshed; });
    setClock("2026/5/1 23:59:58");
    seconds(2);
    EXPECT_EQ(days, 0);
    seconds(7);
    EXPECT_EQ(days, 1);
    EXPECT_EQ(refreshed, 1);
    seconds(10);
    EXPECT_EQ(days, 1) << "once an hour is enough";
    for (const char* time : {"2026/5/2 05:00:00", "2026/5/3 00:30:00"}) {
        setClock(time);
        seconds(7);
    }
    EXPECT_EQ(days, 3);
    EXPECT_EQ(asked("activity.info"), 3);
}

TEST_F(CenterTicks, TheCupIsFollowedInTheDaytime) {
    setClock("2026/5/1 08:59:50");
    seconds(5);
    EXPECT_EQ(asked("pvp.getCupData"), 0);
    seconds(10);
    EXPECT_EQ(asked("pvp.getCupData"), 1);
    ixo.center->inGame = false;
    seconds(1800);
    EXPECT_EQ(asked("pvp.getCupData"), 1) << "not before the player is back in the world";
}

TEST_F(CenterTicks, StaminaComesBackByTheServersCount) {
    const double now = double(server.clock.now());
    engine::setDeviceTime(now);
    pb::PhyPower& stamina = *server.players["ann"]->role().data.mutable_php();
    stamina.set_val(57);
    stamina.set_last_recover_time(int64_t(now) - 295);
    ixo.center->tick.heartBeat();
    until([] { return !nets.socket.busying(); });
    const PhyPower& shown = ixo.user->role.phypower;
    EXPECT_EQ(shown.val, 57);
    EXPECT_EQ(shown.left_all_time, 605);
    const int before = asked("heart.beat");
    seconds(3);
    EXPECT_EQ(asked("heart.beat"), before);
    EXPECT_EQ(shown.left_all_time, 602);
    engine::setDeviceTime(now + 6);
    seconds(3);
    EXPECT_EQ(shown.val, 58);
    EXPECT_EQ(shown.left_recover_power, 2);
    EXPECT_EQ(asked("heart.beat"), before + 1);
}

TEST_F(CenterTicks, NewsOfTheWarForThoseWhoAreInIt) {
    War war;
    seconds(200);
    EXPECT_THAT(war.news, ElementsAre());
    war.on = true;
    seconds(200);
    war.looks = true;
    seconds(200);
    EXPECT_THAT(war.news,
                ElementsAre(InfluenceData::BOXES, InfluenceData::MINES, InfluenceData::BOXES));
}
