/*
 * Sets up the states of the town that are to be pictured: walks through campsites, a talk, the
 * camera's pan, the title card, the pet list and the prologue. Each shot enters as a suitable
 * role, opens or visits its subject and stops at a chosen moment.
 */
#include "app/module/story/talks/ScreenDialog.h"
#include "app/module/town/main/InTown.h"
#include "server/game/Role.h"
#include "shots/Shot.h"

using namespace game;

namespace {

class Visit : public InTown<Shot> {
protected:
    /// The road is wider than the screen.
    Visit() { tolerate("parallax"); }

    void enterWithPets() {
        enterRich([](server::Role& role) {
            // Stars run 3, 4, 5, 6 and begin again, so pets 0 and 9, who follow the leader, have 3
            // and 4. The role needs at least twenty pets.
            auto& data = role.data();
            for (int i = 0; i < 20; ++i) data.mutable_pet_list(i)->set_star(3 + i % 4);
            for (const int i : {0, 9})
                data.mutable_leader()->mutable_follow()->add_pet_list(data.pet_list(i).id());
        });
    }
    void stroll(int64_t campsite, double x) {
        enterWithPets();
        visit(campsite);
        // At 3000 a second the whole road of 2400 takes less than the second waited below, so the
        // leader has arrived.
        leader().speed = 3000;
        leader().move(x);
        wait(1s);
    }
};

}  // namespace

SHOT_F(Visit, Main, harbour) { stroll(70010001, 700); }
SHOT_F(Visit, Main, rain) { stroll(70020001, 2000); }
SHOT_F(Visit, Main, gorge) { stroll(70030001, 300); }
SHOT_F(Visit, Main, fair) { stroll(70090001, 1200); }

SHOT_F(Visit, Main, talk) {
    constexpr int64_t WAKE_UP = 90020002;
    enterAt(9);
    visit();
    story::ScreenDialog::show(WAKE_UP, {});
    wait(1s);
}

SHOT_F(Visit, MainStory, pan) {
    enterBeforeThistledown();
    visit(THISTLEDOWN);
    wait(2.5s);
}

SHOT_F(Visit, MainEntrance, title) {
    enter();
    visit();
    // The zoom falls from 1.3 to 1, so this stops shortly before its end.
    until([] { return scene().node().get("sceneNode").scaleX() < 1.05; });
}

SHOT_F(Visit, MainPetList, many) {
    enterWithPets();
    open(town::MAIN_PET_LIST);
}

SHOT_F(Visit, MainPetList, empty) {
    enter();
    open(town::MAIN_PET_LIST);
}

SHOT_F(Visit, Dream, desktop) {
    enter();
    ixo.game->openScene(town::DREAM);
    ixo.layers->sceneLayer->pauseTree();  // or the town would follow
}
