/*
 * Lays out the cards of one album page and reuses them from page to page. show() hides and unloads
 * what is there, then fills as many cards as the page has ids. The two subclasses decide which ids
 * a tab lists and which kind of card is made.
 */
#include "app/module/town/hall/albums/AlbumPage.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/town/hall/albums/EquipCell.h"
#include "app/module/town/hall/albums/PetPageCell.h"
#include "app/services/town/AchievementManager.h"

namespace game::hall {

using namespace engine;

// With 6 cards to a page and 8 ids, page 2 starts at index 6 and fills slots 0 and 1; the others
// stay hidden from clear(). A page past the end shows nothing.
void AlbumPage::show(std::span<const int64_t> list, int page) {
    clear();
    const int first = (page - 1) * perPage();
    for (int slot = 0; slot < perPage() && first + slot < std::ssize(list); ++slot) {
        AlbumCard& card = cardAt(slot);
        card.setVisible(true);
        card.updateUI(list[size_t(first + slot)]);
    }
}

void AlbumPage::clear() {
    for (const auto& card : cards_) {
        card->setVisible(false);
        card->unload();
    }
}

// Slots must be asked for in order, as a new card goes to the end of cards_. Positions are centred
// on the node: in the 3 by 2 grid with steps 230 and 250, slot 0 is at (-230, 125) and slot 4 at
// (0, -125).
AlbumCard& AlbumPage::cardAt(int slot) {
    if (slot < std::ssize(cards_)) return *cards_[size_t(slot)];
    const double across = slot % grid_.columns - (grid_.columns - 1) / 2.0;
    const double down = slot / grid_.columns - (grid_.rows - 1) / 2.0;
    return ex::set(*cards_.emplace_back(makeCard()),
                   op().name("card_" + std::to_string(slot + 1))
                       .anchor(CENTER)
                       .pos(across * grid_.step.x, -down * grid_.step.y)
                       .to(*this));
}

// The tab number is used directly as a Job, so the order of the tabs has to match the values of
// that enum.
std::vector<int64_t> PetPageNode::listOf(int tab) const {
    const PetListData& pets = ixo.user->pets;
    return pets.sort(pets.getPetListByType(Job(tab)), PetListData::Order::STAR).pets;
}

std::shared_ptr<AlbumCard> PetPageNode::makeCard() const { return make<PetPageCell>(); }

std::vector<int64_t> EquipPageNode::listOf(int tab) const {
    return achi::getEquipByType(achi::EquipTab(tab));
}

std::shared_ptr<AlbumCard> EquipPageNode::makeCard() const { return make<EquipCell>(); }

}  // namespace game::hall
