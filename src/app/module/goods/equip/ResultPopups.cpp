/*
 * Fills the question and result screens of the equipment module from the options they are opened
 * with. For a star or a blessing the record afterwards is worked out from the one before and both
 * go through compare; for a card both come with the options. The alert and the card preview pass
 * the player's answer to the opener's callback and send no request of their own.
 */
#include "app/module/goods/equip/ResultPopups.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/Options.h"
#include "engine/text/Label.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr double RESULT_NAME_ROOM = 250, RESULT_LINE_ROOM = 230;

}  // namespace

// ---- diamonds for materials --------------------------------------------------------------------

void EquipAlertPop::viewDidLoad() {
    view().click("btn_confirm", [this] { confirm(); });
    view().click("btn_cancel", [this] { closeSelf(); });
}

void EquipAlertPop::init() {
    const std::vector<ItemCount>& items = arguments(EQUIP_ALERT).items;
    // The price covers what is missing from the materials at this moment; confirm draws up the
    // bill again, so it goes by what is held then.
    view().get<Label>("txt_msg").setText(
        ixo.text("equip.ask_replace_materials", starBill(*ixo.data, items, held).diamonds));
    materialsIn(view().get("materials"), items, {.step = 110});
}

void EquipAlertPop::confirm() {
    const AlertOptions& options = arguments(EQUIP_ALERT);
    const StarBill bill = starBill(*ixo.data, options.items, held);
    // Whatever is left in `lacking` stops the purchase. The last entry picks the message, so coins
    // are named just when they stand at the end.
    if (!bill.lacking.empty())
        ixo.game->showTip(ixo.text(bill.lacking.back() == ITEM_COIN_ID
                                       ? "common.lacks_orun"
                                       : "equip.no_shop_has_materials"));
    else if (checkPrice({ITEM_DIAMOND_ID, bill.diamonds},
                        "common.lacks_diamonds_guild_equip_resets"))
        if (options.onConfirm) options.onConfirm();
    // Closes after a refusal too. It comes last because `options` refers to this screen's
    // arguments.
    closeSelf();
}

// ---- a star or a blessing ----------------------------------------------------------------------

void PieceResult::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
}

// The blessing is written in both panels, but only if it differs: from 2 to 3 they read 2 and 3,
// while a new star on a piece blessed to 2 leaves both blank.
void PieceResult::compare(const std::string& title, const EquipRecord& before,
                          const EquipRecord& after) {
    showTitleLight(view().get("n_title"), {.text = title});
    for (const auto& [name, piece] : {std::pair("panel_cur", before), {"panel_nxt", after}}) {
        const Node& panel = view().get(name);
        writeName(panel, piece, RESULT_NAME_ROOM);
        itemIconIn(panel.get("icon"),
                   {.data = iconOf(piece), .showStars = true, .showLevel = true});
        writeLines(panel, attributeTexts(piece), RESULT_LINE_ROOM);
        panel.get<Label>("lab_bless_lv")
            .setText(before.bless_level == after.bless_level
                         ? ""
                         : ixo.text("equip.blessing_level", piece.bless_level));
    }
}

Controller::GuideButton PieceResult::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("btn_close")};
}

void UpgradeResultUIController::init() {
    const EquipRecord& before = arguments(EQUIP_UPGRADE_RESULT).data;
    // A star costs the piece its levels: star 2 at level 40 becomes star 3 at level 0.
    EquipRecord after = before;
    after.level = 0;
    ++after.star;
    compare(ixo.text("equip.refined"), before, after);
    // Must follow compare, which blanks this label because the blessing is the same on both sides.
    view()
        .get("panel_nxt")
        .get<Label>("lab_bless_lv")
        .setText(ixo.text("equip.level_starts_again"));
}

void DestinyResultUIController::init() {
    // Bound by position, so the order of the fields in DestinyResultOptions matters.
    const auto& [before, reached] = arguments(EQUIP_DESTINY_RESULT);
    EquipRecord after = before;
    // From level 4 an absent target gives 5, and a target of 10 gives 10.
    after.bless_level = reached.value_or(before.bless_level + 1);
    compare(ixo.text("equip.blessed"), before, after);
}

// ---- feeding a card ----------------------------------------------------------------------------

void CardUpgradeResultUIController::viewDidLoad() {
    view().click("btn_confirm", [this] { answer(true); });
    view().click("btn_cancel", [this] { answer(false); });
}

void CardUpgradeResultUIController::init() {
    const CardUpgradeOptions& options = arguments(EQUIP_CARD_UPGRADE_RESULT);
    for (const auto& [name, card] :
         {std::pair("panel_cur", options.fm), {"panel_nxt", options.to}}) {
        const Node& panel = view().get(name);
        writeName(panel, card, RESULT_NAME_ROOM);
        equipCardIn(panel.get("icon"), {iconOf(card)});
        std::vector<std::string> lines;
        // A card that the tables don't know keeps its name and icon and gets no attribute lines.
        if (const auto* row = ixo.data->find<CardRow>(card.id))
            for (const AttributeLine& line :
                 attributeLines(cardAttributes(*ixo.data, *row, card.level)))
                lines.push_back(line.text());
        writeLines(panel, lines, RESULT_LINE_ROOM);
    }
}

// With a callback, closing is its business, which lets it keep the preview open while a request
// runs. The callback is copied, as it may close this screen before it returns. Without one the
// screen closes itself.
void CardUpgradeResultUIController::answer(bool confirmed) {
    if (const auto onReturn = arguments(EQUIP_CARD_UPGRADE_RESULT).onReturn)
        onReturn(confirmed, *this);
    else
        close();
}

}  // namespace game::equip
