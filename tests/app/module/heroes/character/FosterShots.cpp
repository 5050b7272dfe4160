/*
 * Stages the growth screens and their popups for pictures and checks no expectations. A case first
 * enters with a role shaped to the figures it needs, tops up goods with have() or give() where
 * they matter, and opens one screen. Where the picture is of something in motion or behind a
 * button, a tap, hold or wait follows. Goods and requests come before open(), so the screen is
 * built from records that already hold them.
 */
#include "app/module/heroes/character/foster/GrowthRequests.h"
#include "app/services/heroes/SkillManager.h"
#include "tests/app/module/heroes/character/Growing.h"
#include "tests/shots/Shot.h"

namespace game::character {

namespace {

using Grown = Growing<Shot>;
using pet::PET_FOSTER;

SHOT_F(Grown, Foster, quality) {
    enterWith(LEADER, {.level = 30, .evolve = 5});
    have(ITEM_COIN_ID, 100);
    open(FOSTER);
}
SHOT_F(Grown, Foster, job) {
    enterWith(LEADER, {.level = 40, .star = 2, .evolve = 9});
    open(FOSTER);
}
SHOT_F(Grown, Foster, novice) {
    enter([](server::Role& role) { role.data().mutable_leader()->set_evolve(3); });
    open(FOSTER);
}
SHOT_F(Grown, Foster, noviceSkills) {
    enter();
    open(FOSTER, {.tab = Growth::SKILL});
}
SHOT_F(Grown, Foster, noviceStars) {
    enter();
    open(FOSTER, {.tab = Growth::STAR});
}
SHOT_F(Grown, Foster, skills) {
    enterWith(LEADER, {.level = 60, .skills = 42});
    open(FOSTER, {.tab = Growth::SKILL});
}
SHOT_F(Grown, Foster, talents) {
    enterWith(LEADER, {.level = 60, .evolve = 9, .talents = 43});
    open(FOSTER, {.tab = Growth::TALENT});
}
SHOT_F(Grown, Foster, rebirth) {
    enterWith(LEADER, {.level = 95, .star = 6, .evolve = 18, .talents = 120});
    open(FOSTER, {.tab = Growth::REBIRTH});
}
SHOT_F(Grown, Foster, beingReborn) {
    enterReadyForRebirth();
    open(FOSTER, {.tab = Growth::REBIRTH});
    // Half a second after the tap the rebirth is caught under way; the next case shows the tab
    // once it is over.
    tap("b_reincarnat");
    wait(0.5s);
}
SHOT_F(Grown, Foster, reborn) {
    enterReadyForRebirth();
    // Asks for the rebirth without the screen and settles before opening, so the tab is built for
    // a leader already reborn.
    askRebirth(LEADER, [] {});
    settle();
    open(FOSTER, {.tab = Growth::REBIRTH});
}

SHOT_F(Grown, PetFoster, quality) {
    enterAt(30);
    open(PET_FOSTER);
}
SHOT_F(Grown, PetFoster, level) {
    enterWith(GIFTED, {.level = 57, .evolve = 12});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::LEVEL});
    tap("lvl");
}
SHOT_F(Grown, PetFoster, highestLevel) {
    enterWith(GIFTED, {.level = 100});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::LEVEL});
}
SHOT_F(Grown, PetFoster, stars) {
    enterWith(GIFTED, {.level = 57});
    have(petFragment(GIFTED), 20);
    have(ITEM_CHIP_ALL, 15);
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
}
SHOT_F(Grown, PetFoster, conditions) {
    // All seven stars but no .awake: the star tab then has the conditions of awakening to show.
    // The next case sets .awake and gets the kind_N rows.
    enterWith(GIFTED, {.level = 80, .star = 7, .evolve = 12, .talents = 60});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
}
SHOT_F(Grown, PetFoster, awakened) {
    enterWith(BEST, {.level = 190, .star = 7, .evolve = 25, .awake = true});
    open(PET_FOSTER, {.rid = BEST, .tab = Growth::STAR});
    hold("kind_2.b_lvl", 1.2s);
}
SHOT_F(Grown, PetFoster, empty) {
    enterAt(30, [](server::Role& role) {
        // The line-up is emptied before the pets are cleared, so no place in it names a pet that
        // is gone. The screen then opens without a rid and with no pet to pick.
        server::lineUp(role, {});
        role.data().clear_pet_list();
    });
    open(PET_FOSTER);
}

SHOT_F(Grown, QualityLvlUp, advancement) {
    enterWith(GIFTED, {.level = 40, .evolve = 7});
    open(QUALITY_LVL_UP, {.rid = GIFTED});
    wait(1s);
}
SHOT_F(Grown, QualityLvlUp, job) {
    enterReadyForRebirth();
    open(QUALITY_LVL_UP, {.style = QualityResultOptions::JOB_CHANGE});
    wait(1s);
}
SHOT_F(Grown, StarLvlUp, skill) {
    enterWith(GIFTED, {.level = 40, .star = 4});
    open(STAR_LVL_UP, {GIFTED});
    wait(1.5s);
}
SHOT_F(Grown, StarDesPop, full) {
    enterRich();
    open(STAR_DES_POP, {GIFTED, 4});
}
SHOT_F(Grown, AwakeAttri, raised) {
    enterWith(BEST, {.star = 7, .awake = true});
    // The 1 asked for here is the same 1 handed to the screen below; change both together, or the
    // picture shows something other than what was raised.
    askAwakening(BEST, 1, 12, [] {});
    settle();
    open(AWAKE_ATTRI, {1, BEST});
}
SHOT_F(Grown, AwakeSuccessPop, pet) {
    enterRich();
    open(AWAKE_SUCCESS_POP, {BEST});
    wait(1s);
}
SHOT_F(Grown, ReinSuccessPop, leader) {
    enterReadyForRebirth();
    askRebirth(LEADER, [] {});
    settle();
    open(REIN_SUCCESS_POP);
    wait(1s);
}
SHOT_F(Grown, ReinSuccessPop, pet) {
    // Level 101 already lies past the rebirth, so no request is sent, unlike the leader's case
    // above.
    enterWith(GIFTED, {.level = 101, .star = 7, .evolve = 21});
    open(REIN_SUCCESS_POP, {GIFTED});
    wait(1s);
}
SHOT_F(Grown, ChipExchangePop, star) {
    enterRich();
    have(petFragment(GIFTED), 20);
    have(ITEM_CHIP_ALL, 37);
    open(CHIP_EXCHANGE_POP, {GIFTED});
}
SHOT_F(Grown, ChipExchangeFirmPop, exchange) {
    enter();
    open(CHIP_EXCHANGE_FIRM_POP, {ChipFirmOptions::EXCHANGE, 37, GIFTED});
}
SHOT_F(Grown, ChipGet, pet) {
    enterAt(20);
    give(petFragment(GIFTED), 35);
    open(pet::CHIP_GET, {GIFTED, true});
}
SHOT_F(Grown, ChipLessGet, pet) {
    enterAt(12);
    open(CHIP_LESS_GET, {PLAIN});
}
SHOT_F(Grown, TalentLvlup, learned) {
    enterWith(GIFTED, {.talents = 3});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::TALENT});
    tap("n_1.i_talent");
}
SHOT_F(Grown, TalentLvlup, waiting) {
    enterRich();
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::TALENT});
    tap("n_6.i_talent");
}
SHOT_F(Grown, SkillDesPop, combo) {
    enterRich();
    // front() needs a pet with at least one skill. Taking the id from GIFTED's own list keeps
    // skill and owner matching.
    open(SKILL_DES_POP, {skill::getSkillList(GIFTED).front(), GIFTED});
}

}  // namespace

}  // namespace game::character
