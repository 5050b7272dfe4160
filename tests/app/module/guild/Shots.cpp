/*
 * Brings the guild's screens one by one into a state worth a picture. Each shot builds its guild
 * on the server, opens a screen and leaves it standing as the shot ends. Shots of the screens for
 * joining and founding use no fixture, since the player has no guild there. Where a screen waits
 * for an answer or plays an animation, the shot settles or waits first, so that the picture shows
 * the finished state.
 */
#include "InGuild.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "server/game/heroes/Heroes.h"
#include "tests/shots/Shot.h"

namespace game::guild {
namespace {

class AtHome : public InGuild<Shot> {
protected:
    AtHome() { tolerate("scroll"); }

    // Gives two artifacts to look at: one of level 9 that nobody holds, and one of level 95 that
    // Ann has lent to Cleo.
    void withArtifacts() {
        arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
            guild.mutable_artifacts()->set_artifact_val(123'400);
            forge(guild, 1, 9);
            lend(member("Ann"), forge(guild, 2, 95), member("Cleo"));
        });
    }
    void withBooty() {
        arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
            pb::GroupBootyCell& dust = server::bootyOf(guild, DUST);
            dust.set_num(7);
            // The order here is that of the queue, so Ann, the player, is third of four.
            for (const char* name : {"Dusty", "Bo", "Ann", "Cleo"}) {
                auto& application = *dust.add_applyinfo_list();
                application.set_username(member(name).username());
                application.set_nickname(name);
            }
        });
        open(GUILD_BOOTY);
        settle();
    }
    // Works for any screen that takes just an attribute, and fills the purse so that there is
    // something to give.
    void donateTo(const char* attribute, Screen<AttributeOptions> screen) {
        arrive();
        give(ITEM_CONTRIBUTION_ID, 5'000);
        open(screen, {guildAttribute(attribute)});
    }
};

SHOT_F(AtHome, Guild, young) {
    arrive(GuildOffice::MASTER, [](server::Guild& guild) {
        guild.set_level(1);
        guild.clear_announcement();
    });
}
SHOT_F(AtHome, Guild, grown) {
    // The clock is moved before the guild exists, so the home is first drawn at the hour of the
    // defence.
    skipTo("21:00");
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        guild.set_level(45);
        // With 89 bytes this comes one short of the longest notice a player can save.
        guild.set_announcement(
            "We light the lamps at seven and hold the gates at nine. Bring a "
            "ladder, and a WARM SCARF.");
        guild.mutable_upgrades()->mutable_people()->set_level(20);
        guild.mutable_upgrades()->mutable_welfare_lv()->set_level(22);
        addApplicant(guild, world().addPlayer("Eve", 30));
    });
}

SHOT(GuildList, full) {
    enterAt(30);
    open(GUILD_LIST);
    tap("cell_3.btn_apply");
}
// No guild has this number, so the list stays empty.
SHOT(GuildList, nothingFound) {
    enterAt(30);
    open(GUILD_LIST, {.guid = 7});
    settle();
}
SHOT(GuildCreate, filled) {
    enterAt(30);
    open(GUILD_CREATE);
    type("input", "Moths");
    tap("btn_badge");
    tap("badge_7");
}
SHOT(GuildCreate, empty) {
    enterAt(30);
    open(GUILD_CREATE);
}
SHOT(GuildBadgeSelect, chosen) {
    enterAt(30);
    open(GUILD_BADGE_SELECT, {.origin = 3});
}

SHOT_F(AtHome, GuildManage, master) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        // Two more make six members. The name of twelve characters shows whether the column is
        // wide enough.
        for (const char* name : {"Marshmallow1", "Fen"}) admit(guild, world().addPlayer(name, 120));
        addApplicant(guild, world().addPlayer("Eve", 30));
    });
    open(GUILD_MANAGE);
}
SHOT_F(AtHome, GuildMember, deputy) {
    arrive();
    open(GUILD_MEMBER, {member("Cleo").username()});
    settle();
}
// Needs no settling, unlike the card of another member, since the player's own data are already
// there.
SHOT_F(AtHome, GuildMember, own) {
    arrive(GuildOffice::MEMBER);
    open(GUILD_MEMBER, {role().username()});
}
SHOT_F(AtHome, GuildApplyList, full) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        for (const char* name : {"Eve", "Fen", "Gus", "Marshmallow1", "Ivy", "Jo"})
            addApplicant(guild, world().addPlayer(name, 60));
    });
    open(GUILD_APPLY_LIST);
    settle();
}
SHOT_F(AtHome, GuildApplyList, empty) {
    arrive();
    open(GUILD_APPLY_LIST);
    settle();
}
SHOT_F(AtHome, GuildRename, open) {
    arrive();
    open(GUILD_RENAME);
}
SHOT_F(AtHome, GuildNoticeEdit, open) {
    arrive();
    tap("btn_notice");
}

SHOT_F(AtHome, GuildLog, donations) {
    arrive(GuildOffice::MASTER, [this](server::Guild&) {
        // Even numbers give Dusty and the first attribute, odd ones Bo and the second, so
        // neighbouring lines differ in both.
        for (int i = 0; i < 12; ++i)
            donate(member(i % 2 ? "Bo" : "Dusty"), guildAttributes()[size_t(i % 2)], 100);
    });
    // Lets the entries grow old enough to be dated in hours.
    skip(3h);
    open(GUILD_LOG);
    settle();
}
SHOT_F(AtHome, GuildLog, artifacts) {
    withArtifacts();
    open(GUILD_LOG, {.artifacts = true});
    settle();
}
SHOT_F(AtHome, GuildLog, empty) {
    arrive();
    open(GUILD_LOG);
    settle();
}

SHOT_F(AtHome, GuildDonation, office) {
    arrive();
    open(GUILD_DONATION, {.tab = "guild.building_office"});
}
// Level 2 is one below what the war room asks for.
SHOT_F(AtHome, GuildDonation, locked) {
    arrive(GuildOffice::MEMBER, [](server::Guild& guild) { guild.set_level(2); });
    open(GUILD_DONATION, {.tab = "guild.building_war_room"});
}
// Four steps forward from where the screen opens.
SHOT_F(AtHome, GuildDonation, preview) {
    arrive();
    open(GUILD_DONATION);
    for (int i = 0; i < 4; ++i) tap("btn_next");
}
SHOT_F(AtHome, GuildDonationActive, open) { donateTo("jianshi_ug", GUILD_DONATION_ACTIVE); }
SHOT_F(AtHome, GuildDonationDonate, given) {
    donateTo("gf_field_main_monster", GUILD_DONATION_DONATE);
    tap("btn_donate_3");
    wait(3s);
}
SHOT_F(AtHome, GuildDonationExchange, open) {
    arrive();
    open(GUILD_DONATION_EXCHANGE);
}
SHOT_F(AtHome, GuildDonationLevelUp, open) {
    arrive();
    // The numbers are the level before and the level after.
    open(GUILD_DONATION_LEVEL_UP, {guildAttribute("gf_field_main_npc"), 2, 3});
    wait(1s);
}

SHOT_F(AtHome, GuildWelfare, waiting) {
    arrive();
    open(GUILD_WELFARE);
    settle();
}
SHOT_F(AtHome, GuildWelfare, reduced) {
    arrive();
    skipTo("22:00");
    // Set on the server before the screen opens, so the first thing drawn is already the smaller
    // welfare.
    moths().set_gates_fell(true);
    open(GUILD_WELFARE);
    settle();
}

SHOT_F(AtHome, GuildArtifact, master) {
    withArtifacts();
    tap("btn_artifact");
}
SHOT_F(AtHome, GuildArtifact, empty) {
    arrive(GuildOffice::MEMBER);
    tap("btn_artifact");
}
// The first artifact has level 9, so one tap brings it to 10 and to its next star. The wait lets
// the animation end.
SHOT_F(AtHome, GuildArtifact, newStar) {
    tolerate("GuildArtifact");
    withArtifacts();
    tap("btn_artifact");
    tap("btn_lvup");
    wait(3s);
}
SHOT_F(AtHome, GuildArtifactAllot, open) {
    withArtifacts();
    tap("btn_artifact");
    tap("btn_allot");
}
SHOT_F(AtHome, GuildArtifactList, full) {
    arrive(GuildOffice::MASTER, [this](server::Guild& guild) {
        server::Role& ann = member("Ann");
        // Ann lends three artifacts to herself, of levels 31, 62 and 93.
        for (int slot = 1; slot <= 3; ++slot) lend(ann, forge(guild, slot, slot * 31), ann);
        auto& lent = *ann.data().mutable_group_data()->mutable_artifact_list();
        // The leader wears the first and the first pet the second; the third stays free, so the
        // list shows each case.
        lent[0].set_equiped_charid(server::LEADER);
        lent[1].set_equiped_charid(ann.data().pet_list(0).id());
    });
    open(GUILD_ARTIFACT_LIST);
}
SHOT_F(AtHome, GuildArtifactList, empty) {
    arrive();
    open(GUILD_ARTIFACT_LIST);
}
SHOT_F(AtHome, GuildArtifactReceive, lent) {
    arrive(GuildOffice::MEMBER);
    // Lent only after the player is home, because the screen opens by itself when the news
    // arrives.
    lend(member("Bo"), forge(moths(), 1, 35), role());
    wait(1s);
}

SHOT_F(AtHome, GuildBooty, chosen) {
    withBooty();
    // The place of the booty in the list isn't fixed here, so the cells are tapped in turn until
    // one shows a queue. It ends only because withBooty has put the player into one.
    for (int i = 1; !shows("nod_rank"); ++i) tap("cell_" + std::to_string(i));
}
SHOT_F(AtHome, GuildBooty, empty) {
    withBooty();
    tap("btn_1");
}
SHOT_F(AtHome, GuildBootyAllot, open) {
    withBooty();
    open(GUILD_BOOTY_ALLOT, {DUST});
}
SHOT_F(AtHome, GuildBootyQueue, full) {
    withBooty();
    open(GUILD_BOOTY_QUEUE, {DUST});
}
SHOT_F(AtHome, GuildBootyQueue, empty) {
    withBooty();
    // Nobody has applied for this booty, so its queue is empty though the guild has another that
    // is full.
    open(GUILD_BOOTY_QUEUE, {164010032});
}

}  // namespace
}  // namespace game::guild
