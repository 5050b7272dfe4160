/*
 * Fills a card frame from its options and handles taps on the rim. Each update empties the frame
 * and builds the card anew, and without a character's row only the background is set.
 */
#include "app/module/common/figures/PetCardCell.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/town/hall/Options.h"
#include "engine/base/Errors.h"
#include "engine/draw/Sprite.h"

namespace game::common {

using namespace engine;

namespace {

// Makes the card of 480 x 640 into 288 x 384, which fits the frame of 300 x 400.
constexpr double CARD_SCALE = 0.6;

}  // namespace

PetCardCell::PetCardCell(PetCardOptions options) : View("View/Common/Foster/PetCardCell.csb") {
    setAnchor(anchor::CENTER);
    click("i_card_rim", [this] { tapped(); });
    updateUI(std::move(options));
}

void PetCardCell::updateUI(PetCardOptions options) {
    // Must come before `options_` is overwritten, or the former callback would be lost.
    if (!options.callback) options.callback = std::move(options_.callback);
    options_ = std::move(options);
    get("n_card").removeChildren();
    const auto* row = ixo.data->find<CharacterRow>(options_.rid);
    get<Sprite>("i_bg").setPicture(cardBackground(row ? row->background_colour : 0));
    if (!row) return;
    const auto card = make<CharacterCard>(CharacterCardOptions{.id = row->ID});
    card->setScale(-CARD_SCALE, CARD_SCALE);
    get("n_card").add(card);
}

void PetCardCell::tapped() {
    if (options_.disableClick)
        callBack(options_.callback);
    else if (options_.rid)
        ixo.game->openUI(hall::CARD_PET_DES, {.rid = options_.rid});
}

}  // namespace game::common
