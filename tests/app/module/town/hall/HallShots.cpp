/*
 * Puts the hall, its garden, and the achievement and album windows into chosen states for
 * screenshots. Every shot first enters the game through one of the enter verbs, then opens its
 * screen. Records that the picture depends on are changed between those two steps or in the
 * entering callback. Taps, drags and waits after the opening bring the screen to the wanted
 * moment, sometimes in the middle of an animation.
 */
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/town/AchievementListData.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/town/hall/InHall.h"
#include "app/module/town/hall/albums/CardPetController.h"
#include "app/services/town/AchievementManager.h"
#include "engine/ui/ScrollView.h"
#include "proto/collection.pb.h"
#include "tests/shots/Shot.h"

namespace game::hall {
namespace {

using Visit = InHall<Shot>;

SHOT_F(Visit, Hall, waiting) {
    enterAt(30);
    open(HALL);
}

SHOT_F(Visit, Hall, farEnd) {
    tolerate("stage");
    enterAt(30);
    open(HALL);
    // The hall opens at its right end, as HallTest checks, so the far end has to be scrolled to.
    node<engine::ScrollView>("sv").scrollToStart();
}

SHOT_F(Visit, Hall, zooming) {
    tolerate("Hall");
    enterAt(30);
    open(HALL);
    tapAt(middleOf(GATE));
    // Still inside the zoom: HallTest finds the hall on screen 2.2 seconds after the gate is
    // touched.
    wait(0.8s);
    node("mask").setVisible(false);
}

SHOT_F(Visit, Garden, lively) {
    tolerate("move");
    // Nine pets, i from 0 to 8. The first two have a reward time 60 seconds in the past; the other
    // seven come due 3720 to 4080 seconds from now.
    enterWithGarden(9, 2);
    open(GARDEN);
    wait(10.5s);  // until they talk
}

SHOT_F(Visit, Garden, empty) {
    enterAt(30);
    open(GARDEN);
}

SHOT_F(Visit, GardenPetChose, picking) {
    enterRich();
    open(GARDEN_PET_CHOSE);
    tap("cell_2");
    tap("cell_10");
}

SHOT_F(Visit, GardenPetChose, nobody) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    open(GARDEN_PET_CHOSE);
}

SHOT_F(Visit, GardenPetRemove, asking) {
    enterAt(30, trainParty);
    open(GARDEN_PET_REMOVE, {FRIEND});
}

SHOT_F(Visit, AchiMain, waiting) {
    enterAt(30);
    open(ACHI_MAIN);
}

SHOT_F(Visit, AchiFoster, growth) {
    enterAt(30);
    // Done after entering, because the leader's id is read from the client's record.
    does({server::Deed::SKILL_LEVEL, ixo.user->leader.id, 7});
    open(ACHI_FOSTER, {AchievementType::GROWTH});
    tap("cell_1.b_get");
    wait(2s);
    back();
}

SHOT_F(Visit, AchiFoster, claimed) {
    enterAt(30);
    open(ACHI_FOSTER, {AchievementType::LIFE});
    tap("cell_1.b_get");
    wait(2s);
    back();
    drag("cell_3", {0, 150});
}

SHOT_F(Visit, AchiFoster, empty) {
    enterAt(30);
    // The client's record and the server's role are both emptied, so there is nothing to list
    // whichever of them the window draws on.
    ixo.user->achi = {};
    role().data().clear_achv_list();
    open(ACHI_FOSTER, {AchievementType::CHALLENGE});
}

SHOT_F(Visit, AchiLvl, high) {
    enterAt(30);
    ixo.user->achi.level = 45;
    open(ACHI_LVL);
}

SHOT_F(Visit, CardPet, pets) {
    enterAt(30, trainParty);
    const auto pets = ixo.user->pets.getPetListByType(Job::GENERAL);
    // Places 0, 2 and 3 of the star order are given and 1 is passed over, so owned pets needn't
    // stand in one unbroken run.
    for (const int i : {0, 2, 3}) give(ixo.user->pets.sort(pets, PetListData::Order::STAR).pets[i]);
    open(CARD_PET, {AlbumKind::PETS});
    wait(1s);
}

SHOT_F(Visit, CardPet, equipment) {
    enterAt(30);
    const auto pieces = achi::getEquipByType(achi::EquipTab::ALL);
    for (const int i : {12, 13, 17, 22}) give(pieces[i]);
    open(CARD_PET, {AlbumKind::EQUIPMENT});
    tap("b_next");
    wait(1s);
}

SHOT_F(Visit, CardPet, turning) {
    enterAt(30);
    open(CARD_PET, {AlbumKind::EQUIPMENT});
    node<CardPetController>("CardPet").turn(1);
    wait(0.2s);
    // Freezes the page 0.2 seconds into its turn, so that the picture doesn't depend on when it is
    // taken.
    node("n_turn").pauseTree();
}

SHOT_F(Visit, CardPetDes, friendly) {
    enterAt(30);
    open(CARD_PET_DES, {FRIEND});
}

SHOT_F(Visit, CardAttri, oneComplete) {
    enterAt(30);
    const auto albums = [](server::Role&, const pb::CollectListReq&) {
        pb::CollectListResp resp;
        resp.mutable_list()->mutable_equip()->set_level(15);
        resp.mutable_list()->mutable_equip()->set_num(140);
        return resp;
    };
    // The handler has to be in place before the window opens. It fills in the equipment album
    // alone; the other fields of the reply keep their protobuf defaults.
    server.answerWith({{"get.card.info", albums}});
    open(CARD_ATTRI);
}

SHOT_F(Visit, AchiEquipNormal, refined) {
    enterAt(30);
    const int64_t jewel = achi::getEquipByType(achi::EquipTab::JEWELS).at(0);
    open(ACHI_EQUIP_NORMAL, {jewel, int(Seat::RING), 42, 5});
}

SHOT_F(Visit, AchiEquipSpine, weapon) {
    enterAt(30);
    open(ACHI_EQUIP_SPINE, {achi::getEquipByType(achi::EquipTab::WEAPON).at(0), int(Seat::WEAPON)});
}

SHOT_F(Visit, AchiEquipSpine, wings) {
    enterAt(30);
    open(ACHI_EQUIP_SPINE,
         {achi::getEquipByType(achi::EquipTab::WING).at(0), int(Seat::WING), 80, 10});
}

}  // namespace
}  // namespace game::hall
