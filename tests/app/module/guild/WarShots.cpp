/*
 * Brings the screens of the guild's stages and wars into fixed states for pictures. A body
 * prepares the server's world, opens the screen and stops at the moment to be shown. The short
 * waits choose the point in an animation, and the skips move the clock past times of rest. Stages
 * are prepared by `advance` and the crowded battlefield by `defendTheFront`, both of which call
 * for a fresh arrival, so they come first.
 */
#include "AtWar.h"
#include "tests/shots/Shot.h"

namespace game::guild {
namespace {

class Fighting : public AtWar<Shot> {
protected:
    /// So many stages have fallen, all but the last of them yesterday; the next is half dead.
    void advance(int stages) {
        // Working inside the arrival lets the client's first look find the progress made. With 0
        // the loop is skipped and the first stage is merely wounded.
        arrive(GuildOffice::MASTER, [&](server::Guild& guild) {
            for (int stage = 0; stage < stages; ++stage) {
                wearDown();
                // The last fallen stage keeps its state and so counts as today's.
                if (stage + 1 == stages) continue;
                pb::GroupPve::Fortress& area =
                    *guild.mutable_pve()->mutable_fortress_list(stage / 6);
                // A fortress has six stages: stage 7 is the one at index 1 of the fortress at
                // index 1.
                area.mutable_stage_list(stage % 6)->set_status(0);
            }
            wearDown(3);
        });
    }
    void letCleoFight() {
        // Cleo plays in a session of her own on the same world. The wait lets the news of her
        // fight reach the screen, which must already be open.
        server::Session cleo(world());
        cleo.play(member("Cleo"));
        beginStage(cleo);
        wait(1.5s);
    }
    void defendTheFront() {
        goToStillWar(MOTHS);
        // The lives and posts are settled before the territory is entered, so the first data
        // fetched shows the complete field.
        setLife(PVP_NPC_FRONT_GATE, 9'000'000);
        setLife(PVP_NPC_BACK_GATE, 0);
        for (const char* name : {"Bo", "Cleo"}) post(warrior(name), PvpField::FRONT);
        // The numbers run from 0 to 8, and the shots below pick their attackers from them.
        for (int number = 0; number < 9; ++number) post(lamplighter(number), PvpField::FRONT);
        enterTerritory();
        walkTo("front");
    }
};

SHOT_F(Fighting, GuildPve, begun) {
    arrive();
    open(GUILD_PVE);
    settle();
}
SHOT_F(Fighting, GuildPve, advanced) {
    advance(13);
    open(GUILD_PVE);
    settle();
}
SHOT_F(Fighting, GuildPveMap, garden) {
    advance(3);
    openMap();
    letCleoFight();
}
SHOT_F(Fighting, GuildPveMap, offices) {
    advance(6);
    openMap();
}
SHOT_F(Fighting, GuildPveMap, stair) {
    advance(18);
    openMap();
}
SHOT_F(Fighting, GuildPveLevel, open) {
    advance(0);
    openMap();
    tap("centerPanel.1.btn");
}
SHOT_F(Fighting, GuildPveLevel, taken) {
    advance(4);
    openMap();
    // Changes the client's copy, so the panel appears as for a player without attempts.
    membership().pve_challenge_times = 0;
    tap("centerPanel.5.btn");
    letCleoFight();
}
SHOT_F(Fighting, GuildPveNotice, full) {
    advance(2);
    openMap();
    tap("GuildPveMap.btn_notice");
    tap("cell_2.icon_3");
    tap(node<View>("GuildPveNotice.cell_2").get("btn"));
}

SHOT_F(Fighting, GuildPvp, full) {
    arrive();
    open(GUILD_PVP);
}
SHOT_F(Fighting, GuildPvpTimeSelector, full) {
    arrive();
    open(GUILD_PVP);
    tap("btn_settime");
}
SHOT_F(Fighting, GuildPvpAttack, full) {
    goToStillWar(LAMPLIGHTERS);
    records().fetchFightInfo(true, [](const GuildWar&) {});
    open(GUILD_PVP_ATTACK);
    settle();
}
SHOT_F(Fighting, GuildPvpAttack, empty) {
    // With this flag set the world counts as populated and adds no guilds, which leaves no targets
    // to list.
    arrive(GuildOffice::MASTER,
           [this](server::Guild&) { world().state<saved::Guilds>().set_populated(true); });
    open(GUILD_PVP_ATTACK);
    settle();
}

SHOT_F(Fighting, GuildPvpTerritory, first_visit) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
}
SHOT_F(Fighting, GuildPvpTerritory, moving) {
    goToStillWar(LAMPLIGHTERS);
    enterTerritory();
    // No wait follows, because the way takes ten seconds and the picture shows it under way.
    tap("back.btn");
}
SHOT_F(Fighting, GuildPvpTerritory, field) {
    defendTheFront();
    // Passing false sends him off without letting him arrive.
    post(lamplighter(2), PvpField::FRONT, false);
    // A series of four wins is announced by hand instead of being fought out.
    pb::GroupFightBattleNotify news;
    news.mutable_series_killinfo()->set_win_series_kill_num(4);
    news.mutable_series_killinfo()->set_win_camp(1);
    news.mutable_series_killinfo()->set_win_nickname("Cleo");
    push("guild.pvp.battle.notify", news);
    wait(0.5s);
}
SHOT_F(Fighting, GuildPvpTerritory, role) {
    tolerate("grounds");
    defendTheFront();
    tap("attackers.cell_1");
}
SHOT_F(Fighting, GuildPvpTerritory, dead) {
    defendTheFront();
    attackAnn(lamplighter(0));
    wait(4s);
}
SHOT_F(Fighting, GuildPvpTerritory, risen) {
    defendTheFront();
    attackAnn(lamplighter(0));
    // A minute is enough for the fallen to rise without paying.
    skip(1min);
    wait(1.4s);
}
SHOT_F(Fighting, GuildPvpRank, full) {
    defendTheFront();
    for (int number = 8; number > 5; --number) attackAnn(lamplighter(number));
    open(GUILD_PVP_RANK, {MOTHS, WarSide::DEFENDERS});
    settle();
}
SHOT_F(Fighting, GuildPvpRank, empty) {
    arrive();
    warIn(MOTHS);
    open(GUILD_PVP_RANK, {MOTHS});
    settle();
}
SHOT_F(Fighting, GuildPvpRecord, full) {
    defendTheFront();
    for (const int number : {8, 7, 0}) attackAnn(lamplighter(number));
    // Lets the fights grow older, so their times in the record aren't all fresh.
    skip(3min);
    tap("btn_record");
    wait(4s);
}
SHOT_F(Fighting, GuildPvpRecord, empty) {
    arrive();
    open(GUILD_PVP_RECORD);
}
SHOT_F(Fighting, ChatUF, full) {
    goToStillWar(MOTHS);
    enterTerritory();
    tap("btn_chat");
    for (const char* words : {"They are at the south gate!", "Bring soup #2"}) {
        type("ChatUF.input", words);
        tap("btn_send");
    }
}

}  // namespace
}  // namespace game::guild
