/*
 * Shows how far a hero has come with each of the suit bonuses, and below that a list of the suits
 * of one chosen type. Opening the screen works out which suits are active and stores their ids;
 * the cells at the top and in the list both take their colours from that set, so it must be filled
 * before anything is drawn. The tabs and the quality menu then swap the list without working out
 * the progress again.
 */
#include "app/module/goods/equip/SuitUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/goods/equip/Options.h"
#include "app/services/goods/EquipSuitManager.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr int LOWEST_QUALITY = 3, HIGHEST_QUALITY = 7;
constexpr Color ACTIVE{96, 211, 92}, INACTIVE{197, 197, 197}, COMPLETE{235, 161, 59};
constexpr double SUIT_NAME_ROOM = 250;

// The type is one int for both qualities and card suits; 3 to 7, both ends included, count as a
// quality.
bool isQuality(int type) { return type >= LOWEST_QUALITY && type <= HIGHEST_QUALITY; }

std::string qualityTitle(int quality) {
    return ixo.text("equip.set_of_quality_" + std::to_string(quality));
}

}  // namespace

void SuitUIController::viewDidLoad() {
    View& panel = view();
    Node& menu = panel.get("menu");
    panel.click("btn_close", [this] { popSelf(false); });
    panel.click("btn_rule", [] { ixo.game->openUI(EQUIP_SUIT_RULER); });
    panel.click("btn_left", [&menu] { menu.setVisible(!menu.visible()); });
    panel.click("btn_center", [this] { showSuitType(int(SuitKind::CARD_LEVEL)); });
    panel.click("btn_right", [this] { showSuitType(int(SuitKind::CARD_GRADE)); });
    panel.click("around_menu", [&menu] { menu.setVisible(false); });
    // The layout must have a button for each quality, btn_type_3 to btn_type_7.
    for (int quality = LOWEST_QUALITY; quality <= HIGHEST_QUALITY; ++quality) {
        const std::string button = "btn_type_" + std::to_string(quality);
        panel.get<Button>(button).setTitle(qualityTitle(quality));
        // quality is captured by value, since the loop variable is gone by the time of a click.
        panel.click(button, [this, &menu, quality] {
            menu.setVisible(false);
            showSuitType(quality);
        });
    }

    list_ = &listIn<const Equip_MasterRow*>(panel.get("table"),
                                            {.layout = "View/EquipUI/SuitCell.csb", .gap = 4});
    // active_ is read when a cell is filled, not when this is set up, so cells filled after init
    // show the new state.
    list_->fill = [this](View& cell, const Equip_MasterRow* suit, int) {
        showSuit(cell, *suit);
        cell.get("img_active").setVisible(active_.contains(suit->ID));
    };
}

void SuitUIController::init() {
    const int64_t id = arguments(EQUIP_SUIT).id;
    const CharacterRecord* hero = getBaseData(id);
    const CharacterRow* row = getCharacterRow(id);
    // A hero without a table row counts as GENERAL, for whom bonusText leaves nothing out.
    job_ = row ? row->Job_Type : Job::GENERAL;
    // An unknown hero is treated as one who wears nothing, so progress can still be worked out.
    const std::vector<WornEquip> worn = wornEquips(hero ? hero->equip_list : EquipSlots());
    auto suits = ixo.suit->checkCharacterSuit(id, false, true).value_or(EquipSuitManager::Suits{});

    active_.clear();
    for (int kind = 1; kind <= std::ssize(suits); ++kind) {
        // A reference on purpose: the first suit of the kind replaces a missing one in the array
        // itself, and the last line of init reads suits[0] from there.
        int64_t& suit = suits[size_t(kind) - 1];
        if (!suit) suit = getFirstEquipSuit(*ixo.data, kind);
        const auto [has, need] = getEquipSuitProgress(*ixo.data, suit, worn);
        // Must come before showSuit, which colours the cell by this set. With 4 of 6 pieces the
        // suit stays out and its status shows the count; with 6 of 6 it goes in.
        if (has >= need) active_.insert(suit);

        const Node& cell = view().get("suit_" + std::to_string(kind));
        showSuit(cell, ixo.data->get<Equip_MasterRow>(suit));
        auto& status = cell.get<Label>("lab_status");
        status.setText(has >= need ? "(" + ixo.text("common.is_active") + ")"
                                   : ixo.text("equip.set_pieces_worn", has, need));
        status.setTextColor(has >= need ? COMPLETE : INACTIVE);
    }
    view().get("menu").setVisible(false);
    // Forced, because the type may be the one shown already while the active suits have changed.
    showSuitType(ixo.data->get<Equip_MasterRow>(suits[0]).Type, true);
}

void SuitUIController::showSuitType(int type, bool force) {
    // Stores the new type and compares the old one in one step, so type_ is right even when
    // nothing is redrawn.
    if (std::exchange(type_, type) == type && !force) return;
    auto& left = view().get<Button>("btn_left");
    // The chosen tab is the dimmed one: the left button loses its brightness for a quality, the
    // other two turn gray for their own kind. The left title keeps the last quality while a card
    // type shows.
    left.setBright(!isQuality(type));
    if (isQuality(type)) left.setTitle(qualityTitle(type));
    ex::gray(view().get("btn_center"), type == int(SuitKind::CARD_LEVEL));
    ex::gray(view().get("btn_right"), type == int(SuitKind::CARD_GRADE));

    std::vector<const Equip_MasterRow*> rows;
    for (const Equip_MasterRow& suit : ixo.data->all<Equip_MasterRow>())
        if (suit.Type == type) rows.push_back(&suit);
    list_->show(rows);
    // Finds the first active suit in table order and scrolls to its index; without one no
    // scrolling is asked for.
    const auto active =
        std::ranges::find_if(rows, [&](auto* s) { return active_.contains(s->ID); });
    if (active != rows.end()) list_->scrollTo(int(active - rows.begin()));
}

// Mages and ministers lose the physical attack from the text and other jobs the magical one, so a
// MAGE sees no PHYATT entry. GENERAL keeps both. This affects the text alone, not the bonus.
std::string SuitUIController::bonusText(const Equip_MasterRow& suit) const {
    const bool magical = job_ == Job::MAGE || job_ == Job::MINISTER;
    const int useless = magical ? Attrib::PHYATT : Attrib::MAGATT;
    std::string text;
    for (const auto& [id, value] : suit.Add_Attri)
        if (id != useless || job_ == Job::GENERAL)
            text += formatText("{1} {2} ", attributeName(id), value);
    return text;
}

void SuitUIController::showSuit(const Node& cell, const Equip_MasterRow& suit) const {
    const Color color = active_.contains(suit.ID) ? ACTIVE : INACTIVE;
    const ex::Op look = op().strColor(color);
    // The name is shrunk after its text is set, as the width depends on it.
    shrinkTo(ex::set(cell.get("lab_name"), look.with(op().str(ixo.string(suit.Note)))),
             SUIT_NAME_ROOM);
    ex::set(cell.get("lab_attr"), look.with(op().str(bonusText(suit))));
}

}  // namespace game::equip
