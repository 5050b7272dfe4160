/*
 * Fills one cell of the pet list and works out what a tap on it may do. setData looks the pet up
 * among the player's own; if it is missing, showChips compares the chips held with those needed
 * and may raise the state to COMPOSABLE. The list reads that state when the cell is tapped.
 */
#include "app/module/heroes/pet/PetCell.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/ui/Bar.h"

namespace game::pet {

using namespace engine;
using namespace common;

namespace {

constexpr double NAME_ROOM = 236, LEVEL_ROOM = 112;
constexpr Vec2 DOT_OFFSET{-8, -5};

}  // namespace

void PetCell::setData(int64_t rid) {
    rid_ = rid;
    const CharacterRow* row = getCharacterRow(rid);
    const CharacterRecord* pet = getBaseData(rid);
    write(*this, "t_name", characterName(rid), NAME_ROOM);
    write(*this, "t_level",
          pet ? getShowLv(*pet, LvStyle::FULL) : ixo.text("common.short_level", 0), LEVEL_ROOM);
    // An owned pet shows the stars it has reached, a missing one those it starts with, and one
    // without a table row none.
    const int star = pet ? pet->star : row ? row->Star_Level : 0;
    charIconIn(get("n_head"), {.data = {.id = rid, .star = star}}).setGray(!pet, true);
    get("i_sz").setVisible(ixo.user->formation.checkInPveList(rid));
    get("owned").setVisible(pet);
    get("n_chips").setVisible(!pet);

    // Set before showChips, which only ever raises MISSING to COMPOSABLE. The badge and the dot
    // below read the final state, so they have to come after it.
    state_ = pet ? State::OWNED : State::MISSING;
    if (pet)
        powerIn(get("n_pow"), {.tp = PowKind::PET, .rid = rid}, {PowAlign::LEFT, 10});
    else if (row)
        showChips(*row);
    get("i_get").setVisible(state_ == State::COMPOSABLE);
    PointUtils::update(get("s_bg"), pet ? canImprove(*pet) : state_ == State::COMPOSABLE,
                       DOT_OFFSET);
}

void PetCell::showChips(const CharacterRow& row) {
    const int64_t chips = held(getChipID(rid_));
    const bool enough = canBeMade(row, chips);
    if (enough) state_ = State::COMPOSABLE;
    get<Label>("t_chips").setText(
        ixo.text("common.number_of_chips_members_friends", chips, row.PIECE));
    // With 15 chips out of 60 the bar stands at 25 percent; a surplus stays at 100.
    get<Bar>("n_chips").setPercent(enough ? 100 : 100.0 * double(chips) / row.PIECE);
}

}  // namespace game::pet
