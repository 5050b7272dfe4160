/*
 * Presents up to EquipOptions::MOST pieces of equipment side by side and reports which one the
 * player took. viewDidLoad sets up the tab row and the button; init then fills the nodes of the
 * layout from the arguments and makes each a tab, with createItem drawing its icon, name, dressed
 * leader and attributes. confirm reads the selected tab, closes the screen and hands the index to
 * the caller's callback.
 */
#include "app/module/story/rewards/EventEquipController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/story/Options.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Errors.h"

namespace game::story {

using namespace engine;

namespace {

constexpr int64_t FIRST_HAT = 171400004, FIRST_WINGS = 172500008;
constexpr double PIECE_STEP = 222, NAME_ROOM = 190, LINE_HEIGHT = 25;

// The piece replaces only what is worn on its own seat. With null the leader appears in his
// present outfit.
CharacterLook leaderWearing(const EquipRow* piece) {
    EquipSlots worn = ixo.user->leader.equip_list;
    if (piece) worn[piece->Seat] = EquipRecord{.id = piece->ID};
    return lookOf(ixo.user->leader.id, worn);
}

}  // namespace

void EventEquipController::viewDidLoad() {
    pieces_.emplace(view());
    view().click("okButton", [this] { confirm(); });
}

void EventEquipController::init() {
    const EquipOptions& offer = arguments(EVENT_EQUIP);
    view().get("CPanel").removeChildren();
    view().get("CPanel").add(common::wholeCard(offer.cid, Facing::RIGHT));

    // Pieces beyond MOST are not shown, and nodes of the layout without a piece are hidden.
    const int count = std::min(int(offer.equips.size()), EquipOptions::MOST);
    // The old tabs must go first, because the loop adds one for each piece shown.
    pieces_->removeTabItems();
    for (int i = 0; i < EquipOptions::MOST; ++i) {
        Node& piece = view().get("equipNode_" + std::to_string(i + 1));
        piece.setVisible(i < count);
        if (i >= count) continue;
        // Centres the row around x = 0: two pieces stand at -111 and 111, three at -222, 0 and
        // 222.
        piece.setX((i - (count - 1) / 2.0) * PIECE_STEP);
        createItem(piece, offer.equips[i]);
        pieces_->addTabItem(piece.get("hitButton"), [&piece](bool selected) {
            piece.get("selectImage").setVisible(selected);
        });
    }
    // Comes after the loop, since createItem hides each selectImage and the tabs have to exist.
    pieces_->setSelectedIndex(1);
}

void EventEquipController::createItem(Node& piece, int64_t equip) {
    // The nodes belong to the layout and are filled by adding children, so what an earlier offer
    // left there has to be removed.
    for (const char* part : {"nameNode", "charNode", "attrNode"}) piece.get(part).removeChildren();
    piece.get("selectImage").setVisible(false);
    common::itemIconIn(piece.get("iconNode"), {.data = {.id = equip}});
    const auto name = ex::richLabel(op().str(formatText("[i={1}]", equip))
                                        .fontSize(22)
                                        .strColor(WHITE)
                                        .outline({1, BLACK})
                                        .anchor(CENTER)
                                        .to(piece.get("nameNode")));
    // Long names shrink to fit, short ones keep their size: a width of 380 gives a scale of 0.5, a
    // width of 100 stays at 1.
    name->setScale(std::min(1.0, NAME_ROOM / name->getTextWidth()));

    const auto* row = ixo.data->find<EquipRow>(equip);
    piece.get("charNode")
        .add(make<CharacterNPC>(
            NPCOptions{.look = leaderWearing(row), .hitdisable = true, .shadow = false}));
    // An unknown piece still has its icon, name and figure, but no attributes.
    if (!row) return;
    // The lines run downwards from the node, at 0, -25, -50 and so on.
    double y = 0;
    for (const auto& line : common::attributeLines(getEquipAttributes(*ixo.data, equip))) {
        ex::richLabel(op().str(line.text())
                          .fontSize(20)
                          .strColor(WHITE)
                          .outline({1, BLACK})
                          .anchor(LEFT_CENTER)
                          .y(y)
                          .to(piece.get("attrNode")));
        y -= LINE_HEIGHT;
    }
}

void EventEquipController::confirm() {
    // The offer is copied and the choice read before close(), as both are needed for the callback
    // after it.
    const EquipOptions offer = arguments(EVENT_EQUIP);
    if (std::ranges::count(offer.equips, FIRST_HAT)) ixo.tracking->tell_hat_selected();
    if (std::ranges::count(offer.equips, FIRST_WINGS)) ixo.tracking->tell_wing_selected();
    const int chosen = pieces_->getSelectedIndex();
    close();
    callBack(offer.callback, chosen);
}

}  // namespace game::story
