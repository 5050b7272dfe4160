/*
 * Runs the tab for the cards in a piece of equipment: it draws the holes and the selected card,
 * opens the picker to put in or change cards, and feeds spare cards to the selected one. The piece
 * comes from the screen, and hole_ says which of its cards is meant. Changes mostly mark the
 * screen or tab dirty instead of drawing at once. Feeding goes from startFeeding() through
 * previewFeeding() and upgradeCard() to playCardUpgradeEffect(). While that effect runs, growing_
 * holds the card as it was before, and endCardUpgradeEffect() has to clear it before the new level
 * shows.
 */
#include "app/module/goods/equip/CardTab.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/EquipRequests.h"
#include "app/module/goods/equip/EquipUIController.h"
#include "app/module/goods/summon/Options.h"
#include "app/services/social/ChatManager.h"
#include "engine/ui/ScrollView.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr int MOST_HOLES = 5;
constexpr double HOLE_WIDTH = 138, CARD_NAME_ROOM = 320, CARD_LINE_ROOM = 400;
constexpr double FLIGHT = 0.25, FLYING_SCALE = 0.35;

// No piece counts as no holes. The cap keeps the result within the nodes card_1 to card_5 of the
// layout: a configured 7 would give 5.
int holesOf(const EquipRecord* piece) {
    return piece ? std::min(ixo.data->get<EquipRow>(piece->id).Hole, MOST_HOLES) : 0;
}

Seat seatOf(const EquipRecord& piece) { return ixo.data->get<EquipRow>(piece.id).Seat; }

}  // namespace

// Holes count from 0 in the code, but their nodes from 1: hole 0 is "card_1".
CardTab::CardTab(EquipUIController& screen) : EquipTab(screen, "View/EquipUI/CardTabContent.csb") {
    for (int hole = 0; hole < MOST_HOLES; ++hole)
        equipCardIn(get("card_" + std::to_string(hole + 1)), {.showBgIfNoData = true})
            .onClick([this, hole] { onCardClick(hole); });
    click("ui.btn_remove", [this] { takeOut(); });
    click("ui.btn_change", [this] { change(); });
    click("ui.btn_strengthen", [this] { startFeeding(); });
    click("ui_strengthen.btn_return", [this] { showFeeding(false); });
    click("ui_strengthen.btn_strengthen", [this] { previewFeeding(); });
    click("btn_worldboss", [] { ixo.game->openUI(summon::SUMMON_EX); });
    click("btn_share", [this] { share(); });
    click("btn_rule", [] { ixo.game->openUI(EQUIP_CARD_RULER); });

    materials_ = &listIn<Pile>(
        get("materials"),
        {.layout = "View/EquipUI/MaterialCardCell.csb", .sideways = true, .empty = std::nullopt});
    // With no food chosen foodLevel_ is empty and equals no level, so no pile is ticked.
    materials_->fill = [this](View& cell, const Pile& pile, int) {
        IconData card = iconOf(pile.card);
        card.num = pile.count;
        equipCardIn(cell.get("icon"), {card}).check(pile.card.level == foodLevel_);
    };
    // Remembers the level and not the row, because rows can shift when the list is updated. A
    // level names one pile, as the piles of a card are keyed by it.
    materials_->tapped = [this](const Pile& pile, int) {
        foodLevel_ = pile.card.level;
        materials_->redraw();
    };
}

// ---- what is selected --------------------------------------------------------------------------

EquipCard& CardTab::place(int hole) const {
    return *childOf<EquipCard>(get("card_" + std::to_string(hole + 1)));
}

// Null covers several cases: no piece, a hole with nothing in it, a guid that the user's cards
// don't know, and a card without a config row. Callers may therefore treat any null as an empty
// hole.
const CardRecord* CardTab::cardIn(int hole) const {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece || hole >= std::ssize(piece->cards)) return nullptr;
    const CardRecord* card = ixo.user->cards.getCard(piece->cards[size_t(hole)]);
    return card && ixo.data->find<CardRow>(card->id) ? card : nullptr;
}

void CardTab::selectCard(int hole) {
    hole_ = hole;
    selectionChanged();
}

// A running effect belongs to the old selection, so it is ended before the tab goes back from
// feeding to the normal view.
void CardTab::selectionChanged() {
    endCardUpgradeEffect();
    showFeeding(false);
}

void CardTab::showFeeding(bool feeding) {
    get("ui").setVisible(!feeding);
    get("ui_strengthen").setVisible(feeding);
    // Food chosen earlier may not suit the card that is selected next, so it is forgotten on
    // entering and on leaving.
    foodLevel_.reset();
    screen_.markTabDirty();
}

// ---- drawing -----------------------------------------------------------------------------------

void CardTab::redraw() {
    showHoles();
    showCard();
    showMaterials();
}

void CardTab::showHoles() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    const int holes = holesOf(piece);
    for (int hole = 0; hole < MOST_HOLES; ++hole) {
        EquipCard& icon = place(hole);
        icon.parent()->setVisible(hole < holes);
        if (hole >= holes) continue;
        const CardRecord* card = cardIn(hole);
        // During the effect the record already has its new level; drawing the old copy keeps the
        // rise from showing before the animation does. The pointer into growing_ is used within
        // this pass alone.
        if (card && growing_ && growing_->guid == card->guid) card = &*growing_;
        icon.setData(card ? iconOf(*card) : IconData{});
        icon.select(card && hole == hole_);
        // The plus appears on an empty hole when an unused card fits the seat. The piece can't be
        // null here, since without one holes is 0 and the loop has moved on.
        icon.pt().setVisible(!card && ixo.user->cards.hasUnusedCard(seatOf(*piece)));
    }
    get("txt_no_hole").setVisible(piece && holes == 0);

    auto& strip = get<ScrollView>("holes");
    // Few holes are centred, many scroll. In a strip 600 wide, 2 holes take 276 and the row starts
    // at (600 - 276) / 2 = 162; 5 holes take 690, so the inner size grows to 690 and the row
    // starts at 0.
    const double width = HOLE_WIDTH * holes;
    strip.setInnerSize({std::max(width, strip.width()), strip.height()});
    get("row").setX(std::max(strip.width() - width, 0.0) / 2);
}

void CardTab::showCard() {
    const CardRecord* card = getSelectedCard();
    get("lab_name").setVisible(card);
    get("attributes").setVisible(card);
    get("txt_no_card").setVisible(!card);
    if (!card) return;
    writeName(*this, *card, CARD_NAME_ROOM);
    writeLines(*this, attributeTexts(*card), CARD_LINE_ROOM, "lab_att_");
}

void CardTab::showMaterials() {
    std::vector<Pile> piles;
    // The piles are gathered just while the feeding panel is visible, so showFeeding() must come
    // before the redraw. Inserting at the front reverses their order.
    if (const CardRecord* card = getSelectedCard(); card && get("ui_strengthen").visible())
        for (const auto& [level, pile] : ixo.user->cards.getUnusedCardPiles(card->id))
            piles.insert(piles.begin(), pile);
    get("no_material").setVisible(piles.empty());
    materials_->update(std::move(piles));
}

// ---- putting in and taking out -----------------------------------------------------------------

bool CardTab::hasCardsToOffer() const {
    // Without a piece the seat stays empty and cards for any seat count. Fragments count as well,
    // because the picker can turn them into cards. The tip is shown here, so callers simply stop
    // on false.
    std::optional<Seat> seat;
    if (const EquipRecord* piece = screen_.getSelectedEquip()) seat = seatOf(*piece);
    const bool any =
        !ixo.user->cards.getUnusedCards(seat).empty() || ixo.user->items.hasCardFragment(seat);
    if (!any) ixo.game->showTip(ixo.text("equip.no_free_card"));
    return any;
}

void CardTab::onCardClick(int hole) {
    // A filled hole is selected; an empty one opens the picker, with 0 for "nothing to replace".
    if (cardIn(hole))
        selectCard(hole);
    else if (hasCardsToOffer())
        openPicker(0, hole);
}

void CardTab::change() {
    if (!hasCardsToOffer()) return;
    const EquipRecord* piece = screen_.getSelectedEquip();
    // With a card selected, the picker replaces it. With an empty hole, the picker fills it, and
    // leaving without a choice explains that a card is needed. With no holes at all, the text
    // depends on whether a piece is selected.
    if (const CardRecord* card = getSelectedCard())
        openPicker(card->guid, hole_);
    else if (holesOf(piece) > 0)
        openPicker(0, hole_, [] { explain("equip.choose_card_first"); });
    else
        explain(piece ? "equip.no_room_for_cards" : "equip.choose_piece_first");
}

void CardTab::openPicker(int64_t replaced, int hole, std::function<void()> left) {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return explain("equip.choose_piece_first");
    // An empty card means that the picker was left by its return button, which closes the picker
    // itself. For a chosen card, closing is up to putIn(), which gets a closer for that.
    const auto chosen = [=, this](Controller& picker, std::optional<CardChoice> card) {
        screen_.markTabDirty();
        if (card)
            putIn(replaced, hole, *card, closer(picker));
        else if (left)
            left();
    };
    // The piece is passed as the one whose own cards the picker leaves out.
    ixo.game->openUI(EQUIP_CARD_SELECT, {seatOf(*piece), *piece, weakly(this, chosen)});
}

void CardTab::putIn(int64_t replaced, int hole, const CardChoice& choice,
                    std::function<void()> closePicker) {
    // Looks the piece up again instead of keeping a pointer from openPicker(), as time has passed
    // while the picker was open.
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return explain("equip.choose_piece_first");
    // Replacing goes through unloadCard with the new choice, so old and new card travel in one
    // call. takeOut() uses the same call with an empty choice.
    if (replaced)
        return ask::unloadCard(screen_.ownerId(), piece->guid, replaced, choice, closePicker);
    const auto inlaid = [this, hole, closePicker](const EquipRecord&) {
        selectCard(hole);
        closePicker();
        ixo.audio->playCommon(sound::CARD_IN);
    };
    ask::inlayCard(screen_.ownerId(), piece->guid, choice, weakly(this, inlaid));
}

void CardTab::takeOut() {
    if (const CardRecord* card = getSelectedCard())
        ask::unloadCard(screen_.ownerId(), screen_.getSelectedEquip()->guid, card->guid, {},
                        [] { ixo.audio->playCommon(sound::CARD_OUT); });
}

void CardTab::share() {
    const CardRecord* card = getSelectedCard();
    if (!card) return ixo.game->showTip(ixo.text("equip.choose_card_first"));
    ixo.chat->share({.tp = ChatLink::CARD, .id = card->id, .guid = card->guid, .lvl = card->level});
}

// ---- feeding -----------------------------------------------------------------------------------

void CardTab::startFeeding() {
    if (!screen_.getSelectedEquip()) return explain("equip.choose_piece_first");
    if (!getSelectedCard()) return explain("equip.choose_card_first");
    showFeeding(true);
    // Draws at once, so that the piles are there as soon as the panel opens.
    redraw();
}

void CardTab::previewFeeding() {
    // One effect at a time: growing_ is set until the last one has ended.
    if (growing_) return;
    if (!screen_.getSelectedChar()) return explain("equip.choose_hero_first");
    if (!screen_.getSelectedEquip()) return explain("equip.choose_piece_first");
    if (!getSelectedCard()) return explain("equip.choose_card_first");
    // Copies, here and for the food, because the answer to the preview comes later and the user's
    // list may have changed by then.
    const CardRecord card = *getSelectedCard();
    const auto& row = ixo.data->get<CardRow>(card.id);
    const int top = getCardMaxLv(*ixo.data, row);
    if (card.level >= top) return explain("equip.card_at_highest_level");
    if (!foodLevel_) return explain("equip.choose_card_to_feed");
    const auto piles = ixo.user->cards.getUnusedCardPiles(card.id);
    // The chosen pile may have been used up since the tap, and at() below needs the level to
    // exist.
    if (!piles.contains(*foodLevel_)) return explain("equip.choose_card_first");

    const CardRecord food = piles.at(*foodLevel_).card;
    const auto answered = [this, card, food, top](bool confirmed, Controller& preview) {
        if (!confirmed) return preview.close();
        // The closer is stored in the lambda because feeding may wait for a second question. The
        // preview closes before the request is sent.
        const auto feed = [this, card, food, close = closer(preview)] {
            close();
            upgradeCard(card, food);
        };
        // Asks again if levels would be lost. With a top of 10, a card of level 6 and food of
        // level 3 give 6 + 3 + 1 = 10 and go ahead; food of level 4 gives 11 and brings up the
        // question.
        if (card.level + food.level + 1 <= top) return feed();
        ixo.game->confirm(ixo.text("equip.ask_feed_in_vain", top), weakly(this, feed));
    };
    // Just id and level are filled in: this record serves the preview and isn't a card that the
    // user owns.
    const CardRecord to{.id = card.id,
                        .level = cardLevelAfter(*ixo.data, row, card.level, food.level)};
    ixo.game->openUI(EQUIP_CARD_UPGRADE_RESULT, {card, to, weakly(this, answered)});
}

void CardTab::upgradeCard(const CardRecord& card, const CardRecord& food) {
    ask::feedCard(screen_.ownerId(), card.guid, food.guid,
                  weakly(this, [this, card, food](const CardRecord& grown) {
                      playCardUpgradeEffect(card, food, grown);
                  }));
}

void CardTab::playCardUpgradeEffect(const CardRecord& before, const CardRecord& food,
                                    const CardRecord& grown) {
    const CardRecord* selected = getSelectedCard();
    // The answer may come late. The effect is skipped if another one runs, the tab is hidden, or a
    // different card is selected by now, since the flight would end at the wrong icon.
    if (growing_ || !shown() || !selected || selected->guid != grown.guid) return;
    growing_ = before;
    EquipCard& target = place(hole_);
    const auto arrived = [this, &target, grown] {
        ixo.audio->playCommon(sound::CARD_LEVEL);
        target.playLvUpEffect(iconOf(grown), [this] { endCardUpgradeEffect(); });
    };

    // The list still shows the pile that the card was taken from.
    const std::vector<Pile>& piles = materials_->items();
    // If no pile has that level, the index is one past the end; whenever there is no cell to start
    // from, the card skips its flight and the level effect begins at once.
    const auto pile = std::ranges::find(piles, food.level, [](auto& p) { return p.card.level; });
    if (const View* cell = materials_->cellAt(int(pile - piles.begin()))) {
        // Both ends of the flight are turned from screen positions into those of the "flight"
        // node, because the list cell and the hole have different parents.
        Node& air = get("flight");
        const auto middle = [&](const Node& node) {
            return air.fromScreen(node.screenRect().centre());
        };
        createEquipCard({iconOf(food)}, op().pos(middle(*cell)).scale(FLYING_SCALE).to(air))
            ->run(act::sequence(
                act::parallel(act::moveTo(FLIGHT, middle(target)), act::scaleTo(FLIGHT, 0))
                    .ease("in:3"),
                act::call(arrived), act::removeSelf()));
    } else {
        arrived();
    }
    // Comes last, because a redraw before the search above would update the piles and could remove
    // the cell from which the card takes off.
    screen_.markDirty(true);
}

void CardTab::endCardUpgradeEffect() {
    // Clears growing_ and returns if it was empty already. That makes the call harmless when
    // nothing runs, as selectionChanged() makes it each time, and lets the redraw below show the
    // new level.
    if (!std::exchange(growing_, std::nullopt)) return;
    get("flight").removeChildren();
    for (int hole = 0; hole < MOST_HOLES; ++hole) place(hole).stopActions();
    screen_.markDirty();
}

}  // namespace game::equip
