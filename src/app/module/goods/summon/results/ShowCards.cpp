/*
 * Shows one gain large on the screen: a pet, or a card with its attributes. LargeGain supplies the
 * shine and the button that closes, and each subclass fills the view in init() from the table row
 * of the id in its arguments. An id without a row closes the screen and leaves the rest of init()
 * undone.
 */
#include "app/module/goods/summon/results/ShowCards.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/goods/summon/PetBadges.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/share/Options.h"
#include "app/utils/GameUtils.h"

namespace game::summon {

using namespace engine;
using namespace common;

namespace {

constexpr int CARD_STARS = 7;

}  // namespace

void LargeGain::viewDidLoad() {
    view().click("centerPanel.btn", [this] { close(); });
    view().play("shine", true);
}

Controller::GuideButton LargeGain::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("centerPanel.btn")};
}

void SummonShowCardUIController::init() {
    const auto [id, exchanged] = arguments(SUMMON_SHOW_CARD);
    const auto* pet = rowOrClose<CharacterRow>(*this, id);
    if (!pet) return;
    showPetBadges(view(), *pet, CARD_STARS);
    view().get<Label>("jobName").setText(
        ixo.text("summon.calling_" + std::to_string(int(pet->Job_Type))));
    view()
        .get<Label>("headline")
        .setText(ixo.text(exchanged ? "summon.old_friend" : "summon.new_friend"));
    // A card from an earlier init() is removed, or the two would lie on top of each other.
    view().get("card").removeChildren();
    view().get("card").add(make<CharacterCard>(CharacterCardOptions{
        .id = id, .expand = CharacterCardOptions::WHOLE, .dir = Facing::RIGHT}));

    view().get("chips").setVisible(exchanged);
    // The number of chips comes from the pet's table row and not from the arguments.
    if (exchanged) {
        itemIconIn(view().get("chipIcon"), {.data = iconOf(petFragment(id))});
        view().get<Label>("chipCount").setText(ixo.text("summon.times", pet->REWARD_PIECE));
    }
    view().get("btn_share").setVisible(checkShare() && pet->Qualifications >= share::RARE);
    // The handler keeps a pointer to the table row, so the row must outlive the screen.
    view().click("btn_share", [pet] {
        ixo.game->openUI(share::SHARE, {pet->ID, pet->Qualifications});
    });
    // The bonds open a frame later, when init() is through, and just for a new pet: one exchanged
    // for chips was owned before.
    nextFrame("bonds", [pet, isNew = !exchanged] {
        if (isNew && ixo.user->pets.checkActiveRelationship(pet->ID))
            ixo.game->openUI(pet::PET_RELATION_SHIP, {pet->ID});
    });
}

void SummonShowCardUIController2::init() {
    const auto* card = rowOrClose<CardRow>(*this, arguments(SUMMON_SHOW_CARD2).id);
    if (!card) return;
    ex::set(view().get("name"),
            op().str(ixo.string(card->NAME_ID)).strColor(qualityColor(card->Grade)));
    std::vector<AttributeLine> lines = itemAttributes(iconOf(card->ID));
    // Puts each line into the form of a gain: the name Attack with a value of 12 becomes "Attack："
    // and "+12".
    for (AttributeLine& line : lines) line = {line.name + "：", "+" + line.now};
    showAttributes(view().get("attributes"), lines, {.lineHeight = 30, .fontSize = 22});
    equipCardIn(view().get("card"), {.data = iconOf(card->ID)});
}

}  // namespace game::summon
