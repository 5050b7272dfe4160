/*
 * Arranges the smelting screen, tab by tab, and its smaller windows for pictures, without
 * assertions. The role is made first, since the windows read their contents from it or from
 * options computed out of its records.
 */
#include "app/config/goods/MeltingRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/model/heroes/FreshStart.h"
#include "app/module/goods/equip/Dressed.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "tests/shots/Shot.h"

namespace game::smelt {
namespace {

using namespace equip;

SHOT(Smelt, coldForge) {
    enterAt(60);
    open(SMELT);
}

SHOT(Smelt, forge) {
    enterAt(60);
    give(164010031, 100);
    open(SMELT, {{"forge", 172500016}});
}

SHOT(Smelt, melt) {
    enterRich();
    open(SMELT, {{"melt"}});
    tap("cell_2");
    tap("cell_8");
}

SHOT(Smelt, nothingToMelt) {
    enterAt(60);
    open(SMELT, {{"melt"}});
}

SHOT(Smelt, cards) {
    enterRich([](server::Role& role) { addCard(role, RED_CARD, 3); });
    open(SMELT, {{"meltcard"}});
    tap("cell_2");
}

SHOT(Smelt, nobodyReborn) {
    enterAt(60);
    open(SMELT, {{"reborn"}});
}

SHOT(Smelt, reborn) {
    enterAt(60, trainParty);
    open(SMELT, {{"reborn"}});
    tap("btn_choose_2");
    tap("cell_1");
}

SHOT(SmeltEquipSelect, weapons) {
    enterAt(60);
    open(SMELT_EQUIP_SELECT);
    tap("qualities.tab_4");
    tap("slots.tab_2");
}

SHOT(SmeltEquipPreview, wings) {
    enterAt(60, trainParty);
    open(SMELT_EQUIP_PREVIEW, {172500016});
}

SHOT(SmeltGain, grown) {
    enterAt(60);
    // The return is computed by the same rule as in the game, for a sword with five levels and
    // four stars, so the grid has more than the bare minimum.
    open(SMELT_GAIN, {meltReturn(*ixo.data, {{RED_SWORD, 5, 4}})});
}

SHOT(SmeltGainEx, pet) {
    enterAt(60, trainParty);
    // The party has been trained first, which gives the pet some growth to return.
    open(SMELT_GAIN_EX, {freshStartReturn(*ixo.data, *getBaseData(FRIEND))});
    tap("rate_2");
}

SHOT(SmeltEquipQuaSelect, purple) {
    enter();
    open(SMELT_EQUIP_QUA_SELECT);
    tap("quality_4");
}

SHOT(SmeltCard, three) {
    // Filled while enter() builds the role, so the window can be opened with the guids only after
    // that call.
    std::vector<int64_t> guids;
    enter([&](server::Role& role) {
        for (int i = 0; i < 3; ++i) guids.push_back(addCard(role, RED_CARD, 2));
    });
    open(SMELT_CARD, {{RED_CARD, 2, guids}});
    tap("btn_plus");
}

}  // namespace
}  // namespace game::smelt
