/*
 * Turns the player's items, equipment and unused cards into one sorted list for a bag tab, and
 * gives an entry its name and head. bagEntries feeds the records to a Gathering, which drops what
 * is unknown or belongs to other tabs and merges like pieces into piles. Items already come with a
 * count and stay separate entries.
 */
#include "app/module/goods/bag/BagEntries.h"

#include <algorithm>
#include <unordered_map>

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "engine/base/Log.h"

namespace game::bag {

namespace {

/// The entries of one tab while they are gathered.
class Gathering {
public:
    explicit Gathering(BagTab tab) : tab_(tab) {}

    void add(BagEntry entry, std::optional<int64_t> guid = {}) {
        const ItemConfig config = configOf(entry);
        if (!config) return engine::logWarning("bag", "unknown thing " + std::to_string(entry.id));
        if (!isInBagTab(config, tab_)) return;
        // Without a guid the entry is a whole stack with its own count; with one it is a single
        // piece, which has to find its pile below.
        if (!guid) return found_.push_back({bagSortKey(config), std::move(entry)});

        // The place noted is the one a new pile is about to take, and try_emplace leaves an older
        // place alone. If the first of three like cards lands at 5, the other two find 5 and num
        // ends at 3. The map copies the entry as its key, so it may be moved afterwards.
        const auto [place, isNew] = piles_.try_emplace(entry, found_.size());
        if (isNew) found_.push_back({bagSortKey(config), std::move(entry)});
        BagEntry& pile = found_[place->second].entry;
        pile.guids.push_back(*guid);
        pile.num = std::ssize(pile.guids);
    }

    /// Of two piles of one thing the more grown one comes first.
    std::vector<BagEntry> sorted() && {
        // Swapping a and b reverses a field: higher keys come first, then lower ids, then higher
        // stars and levels. A missing star or level compares below any value and so comes last.
        std::ranges::sort(found_, [](const Keyed& a, const Keyed& b) {
            return std::tie(b.key, a.entry.id, b.entry.star, b.entry.level) <
                   std::tie(a.key, b.entry.id, a.entry.star, a.entry.level);
        });
        std::vector<BagEntry> entries;
        entries.reserve(found_.size());
        // Sorting and moving spoil the places in piles_, which is why sorted can be called only on
        // an object that is given up.
        for (Keyed& each : found_) entries.push_back(std::move(each.entry));
        return entries;
    }

private:
    struct Keyed {
        int64_t key;
        BagEntry entry;
    };
    struct Hash {
        size_t operator()(const BagEntry& entry) const {
            // Entries that isLike holds equal must hash alike, so a field may enter here only if
            // isLike compares it. Id 2, level 3 and star 1 give (2 * 1009 + 3) * 101 + 1 = 204122.
            return (size_t(entry.id) * 1009 + size_t(entry.level.value_or(0))) * 101 +
                   size_t(entry.star.value_or(0));
        }
    };
    struct Alike {
        bool operator()(const BagEntry& a, const BagEntry& b) const { return a.isLike(b); }
    };

    BagTab tab_;
    std::vector<Keyed> found_;
    std::unordered_map<BagEntry, size_t, Hash, Alike> piles_;  ///< their places in `found_`
};

}  // namespace

std::vector<BagEntry> bagEntries(BagTab tab) {
    Gathering all(tab);
    for (const ItemData& item : ixo.user->items.list) all.add({item.id, item.num});
    for (const EquipRecord& equip : ixo.user->equips.list)
        all.add({.id = equip.id, .level = equip.level, .star = equip.star}, equip.guid);
    for (const CardRecord& card : ixo.user->cards.list)
        if (!card.used) all.add({.id = card.id, .level = card.level}, card.guid);
    return std::move(all).sorted();
}

ItemConfig configOf(const BagEntry& entry) { return getItemConfig(*ixo.data, entry.id); }

std::string nameOf(const BagEntry& entry) {
    const ItemConfig config = configOf(entry);
    if (config.equip) return equip::pieceName(entry.id, entry.star.value_or(0));
    // An empty level is never greater than 0, so the value is read only when there is one. Level 3
    // gives "+3 ", level 0 nothing.
    const std::string level = entry.level > 0 ? "+" + std::to_string(*entry.level) + " " : "";
    return level + common::itemName(entry.id);
}

void showEntryHead(const View& view, const BagEntry& entry) {
    common::itemIconIn(view.get("icon"),
                       {.data = {.id = entry.id, .star = entry.star}, .showStars = true});
    view.get<engine::Label>("name").setText(nameOf(entry));
    view.get<engine::Label>("count").setText(ixo.text("bag.how_many_inside", entry.num));
}

}  // namespace game::bag
