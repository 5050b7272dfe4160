/*
 * Poses the job choice, its confirmation and the choice of equipment for pictures. Choosing makes
 * the role a given novice while it enters, since the choice is drawn for the character the player
 * has by then. lookAt() then opens the strip of one job and waits a second for it to unfold.
 */
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/module/story/Options.h"
#include "server/game/Role.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Heroes.h"
#include "shots/Shot.h"

using namespace game;

namespace {

struct Choosing : Shot {
    void openAs(int64_t novice) {
        enter([=](server::Role& role) {
            server::become(role, role.tables().get<CharacterRow>(novice));
        });
        open(story::EVENT_JOB);
    }
    // Jobs count from 1. The default novice is the first of the two that the shots use, so the
    // other has to be named.
    void lookAt(int job, int64_t novice = 10000000) {
        openAs(novice);
        tap("choices.row." + std::to_string(job));
        wait(1s);
    }
};

}  // namespace

SHOT_F(Choosing, EventJob, women) { openAs(10000000); }
SHOT_F(Choosing, EventJob, men) { openAs(10100000); }
SHOT_F(Choosing, EventJob, warrior) { lookAt(1); }
SHOT_F(Choosing, EventJob, mage) { lookAt(2, 10100000); }
SHOT_F(Choosing, EventJob, thief) { lookAt(3); }
SHOT_F(Choosing, EventJob, minister) { lookAt(4, 10100000); }
SHOT_F(Choosing, EventJob, archer) { lookAt(5); }
SHOT_F(Choosing, EventJobConfirm, asking) {
    lookAt(1);
    tap("changeButton");
}

SHOT(EventEquip, three) {
    enter();
    open(story::EVENT_EQUIP);
}
SHOT(EventEquip, two) {
    enterAt(30);
    open(story::EVENT_EQUIP, {.equips = {171400004, 172500008}});
}
