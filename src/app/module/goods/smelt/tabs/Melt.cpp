/*
 * Lets the player pick equipment or a stack of cards from the bag and melt it. Equipment goes from
 * the list through selection_, a question about good pieces and the gain pop-up to the request in
 * melt; cards are grouped into stacks, and the SMELT_CARD pop-up does the rest. Both tabs rebuild
 * their list on each onActive, which also drops the choice made before.
 */
#include "app/module/goods/smelt/tabs/Melt.h"

#include <algorithm>
#include <unordered_set>

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/MeltingRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "engine/text/Label.h"
#include "proto/smelt.pb.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

// From this quality up, a selected piece makes confirm ask first.
constexpr int GOOD_QUALITY = 4;
constexpr double NAME_ROOM = 128;

int qualityOf(int64_t id) { return getItemConfig(*ixo.data, id).quality(); }

ListLook grid(const std::string& whenEmpty) {
    return {.layout = "View/SmeltUI/MeltCell.csb", .columns = 5, .gap = 0, .empty = whenEmpty};
}

void showCell(View& cell, const IconData& thing, bool chosen) {
    itemIconIn(cell.get("icon"), {.data = thing, .showStars = true, .showLevel = true})
        .select(chosen);
    equip::writeName(cell, itemName(thing.id), qualityOf(thing.id), NAME_ROOM);
    cell.get("img_chk").setVisible(chosen);
}

}  // namespace

// ---- equipment ---------------------------------------------------------------------------------

Melt::Melt()
    : SmeltTab("View/SmeltUI/Melt.csb"),
      list_(&listIn<EquipRecord>(get("table"), grid(ixo.text("smelt.nothing_to_melt")))) {
    list_->fill = [this](View& cell, const EquipRecord& piece, int) {
        // The mark is looked up by guid, since two pieces may share the same id.
        showCell(cell, iconOf(piece), std::ranges::count(selection_, piece.guid) > 0);
    };
    list_->tapped = [this](const EquipRecord& piece, int) { toggle(piece.guid); };
    click("btn_batch", [this] {
        if (list_->items().empty()) return ixo.game->showTip(ixo.text("smelt.nothing_to_melt"));
        ixo.game->openUI(SMELT_EQUIP_QUA_SELECT,
                         {weakly(this, [this](std::optional<int> upTo) { selectUpTo(upTo); })});
    });
    click("btn_melt", [this] { confirm(); });
}

// Lists the pieces that have a row without Destiny_C, the lowest first. The tuple compares
// quality, then star, level, seat and id: quality 2 with 3 stars comes before quality 3 with none.
// The pointers lead into the user's own list, which must stay unchanged until the pieces are
// copied.
void Melt::reload() {
    using Ranked = std::pair<std::tuple<int, int, int, Seat, int64_t>, const EquipRecord*>;
    std::vector<Ranked> ranked;
    for (const EquipRecord& piece : ixo.user->equips.list)
        if (const auto* row = ixo.data->find<EquipRow>(piece.id); row && !row->Destiny_C)
            ranked.push_back(
                {{row->Quality, piece.star, piece.level, row->Seat, piece.id}, &piece});
    std::ranges::sort(ranked);
    std::vector<EquipRecord> pieces;
    pieces.reserve(ranked.size());
    for (const Ranked& each : ranked) pieces.push_back(*each.second);
    // Cleared before the list is shown, so that no cell is drawn as chosen from old guids.
    selection_.clear();
    list_->show(std::move(pieces));
    showSelection();
}

void Melt::toggle(int64_t guid) {
    // Erase returns how many guids it removed; 0 means that the piece was not selected yet, so it
    // is added.
    if (!std::erase(selection_, guid)) selection_.push_back(guid);
    showSelection();
}

// Replaces whatever was tapped before. With 3, pieces of quality 1 and 3 are selected and one of
// quality 4 is not; without a quality the selection ends up empty.
void Melt::selectUpTo(std::optional<int> quality) {
    selection_.clear();
    for (const EquipRecord& piece : list_->items())
        if (quality && qualityOf(piece.id) <= *quality) selection_.push_back(piece.guid);
    showSelection();
}

void Melt::showSelection() {
    list_->redraw();
    get<Label>("lab_count").setText(ixo.text("smelt.selected", selection_.size()));
}

// Walks the list rather than selection_, so a guid that is no longer listed yields no piece.
std::vector<EquipRecord> Melt::selectedPieces() const {
    const std::unordered_set<int64_t> guids(selection_.begin(), selection_.end());
    std::vector<EquipRecord> pieces;
    for (const EquipRecord& piece : list_->items())
        if (guids.contains(piece.guid)) pieces.push_back(piece);
    return pieces;
}

// Qualities 2 and 3 go straight to the gain, while 2 and 4 bring the question first, and refusing
// it leaves the selection as it was.
void Melt::confirm() {
    if (list_->items().empty()) return ixo.game->showTip(ixo.text("smelt.nothing_to_melt"));
    if (selection_.empty()) return ixo.game->showTip(ixo.text("smelt.choose_melting_first"));
    const auto isGood = [](const EquipRecord& piece) {
        return qualityOf(piece.id) >= GOOD_QUALITY;
    };
    if (std::ranges::none_of(selectedPieces(), isGood)) return showGain();
    ixo.game->confirm("common.please_note", ixo.text("smelt.ask_melt_good_pieces"),
                      weakly(this, [this] { showGain(); }));
}

void Melt::showGain() {
    std::vector<GrownEquip> pieces;
    for (const EquipRecord& piece : selectedPieces())
        pieces.push_back({piece.id, piece.star, piece.level});
    // The return is worked out at the full rate; the pop-up hands back the number of the chosen
    // rate, which melt sends on.
    ixo.game->openUI(SMELT_GAIN, {meltReturn(*ixo.data, pieces),
                                  weakly(this, [this](int choice) { melt(choice); })});
}

void Melt::melt(int choice) {
    // A reconnection under the pop-up clears the selection.
    if (selection_.empty()) return ixo.game->showTip(ixo.text("smelt.choose_melting_first"));
    pb::SmeltReq req;
    req.mutable_equip_guids()->Assign(selection_.begin(), selection_.end());
    // Choices count from 1, the request from 0: the first rate is sent as 0.
    req.set_cost_type(choice - 1);
    sendRequest("smelt.smelt", req, {.rewards = true},
                [self = shared(this)](const pb::SmeltResp& resp) {
                    // Cards that sat in the melted pieces come back by guid. MeltCard::reload
                    // passes over cards marked as used.
                    for (const int64_t card : resp.equip_unload_card_guids())
                        ixo.user->cards.unusedCard(card);
                    // Also clears selection_, so the guids just melted can't be sent again.
                    self->reload();
                });
}

// ---- cards -------------------------------------------------------------------------------------

MeltCard::MeltCard()
    : SmeltTab("View/SmeltUI/MeltCard.csb"),
      list_(&listIn<CardStack>(get("table"), grid(ixo.text("smelt.no_cards")))) {
    list_->fill = [this](View& cell, const CardStack& stack, int index) {
        IconData card{.id = stack.id, .num = std::ssize(stack.guids)};
        // A level of 0 leaves the icon's level at its default.
        if (stack.level > 0) card.level = stack.level;
        // An empty chosen_ equals no index, so nothing is marked until a tap.
        showCell(cell, card, index == chosen_);
    };
    // A second tap on the same stack keeps it chosen, unlike the toggling of equipment.
    list_->tapped = [this](const CardStack&, int index) {
        chosen_ = index;
        list_->redraw();
    };
    click("btn_melt", [this] {
        // Tests whether there is a choice, not its value: index 0 is a valid stack.
        if (!chosen_) return ixo.game->showTip(ixo.text("smelt.choose_card_first"));
        ixo.game->openUI(SMELT_CARD,
                         {list_->items()[size_t(*chosen_)], weakly(this, [this] { reload(); })});
    });
}

// Groups the free cards of the meltable grade by id and level, in the order in which they first
// appear. Cards (7, level 1), (7, level 2) and (7, level 1) give two stacks, with 2 guids and 1.
void MeltCard::reload() {
    std::vector<CardStack> stacks;
    for (const CardRecord& card : ixo.user->cards.list) {
        const auto* row = ixo.data->find<CardRow>(card.id);
        if (!row || row->Grade != MELTABLE_CARD_GRADE || card.used) continue;
        auto stack = std::ranges::find_if(stacks, [&](const CardStack& each) {
            return each.id == card.id && each.level == card.level;
        });
        // Insertion may move the vector's storage, so the iterator is taken anew from its result.
        if (stack == stacks.end()) stack = stacks.insert(stack, {card.id, card.level});
        stack->guids.push_back(card.guid);
    }
    // The index belongs to the old list and might point past the end of the new one.
    chosen_.reset();
    list_->update(std::move(stacks));
}

}  // namespace game::smelt
