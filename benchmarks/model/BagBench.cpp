/*
 * Times questions about a large inventory: which heroes could wear something better, after a
 * change and without one, and how many there are of each card. `RichPlayer` fills the model with
 * random records and enters itself in the registry `ixo` for as long as it lives. Therefore there
 * can be just one at a time, and each benchmark makes its own before the loop.
 */
#include <benchmark/benchmark.h>

#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "engine/base/Random.h"

using namespace game;

namespace {

/// Somebody who has played for a year: 60 pets with all they wear, 600 pieces and 400 cards.
struct RichPlayer {
    RichPlayer() {
        // The registry is set before the first record is added, so that code reached from the
        // lists can already use it.
        ixo.data = &tables;
        ixo.evt = &events;
        ixo.user = &user;
        // A fixed seed makes each run draw the same player. All draws share one sequence, so a new
        // draw in between changes everything after it.
        engine::seedRandom(7);
        for (int guid = 1; guid <= 600; ++guid) user.equips.list.add(piece(guid));
        const auto& cards = tables.all<CardRow>();
        for (int guid = 1; guid <= 400; ++guid)
            user.cards.list.add({.guid = guid, .id = any(cards).ID, .used = guid % 2 == 0});
        for (const CharacterRow& row : tables.all<CharacterRow>()) {
            // Stops at 60 pets; a shorter table gives fewer.
            if (user.pets.list.size() == 60) break;
            CharacterRecord pet;
            pet.id = row.ID;
            pet.level = int(engine::random(40, 100));
            for (int i = 0; i < 12; ++i) {
                // Each pet has a block of 100 guids: the id 161020008 leads to 2000800 … 2000811.
                const EquipRecord equip = piece(int(pet.id % 100000 * 100 + i));
                // Keyed by seat, so a later piece for the same seat replaces the earlier one, and
                // a pet may end up with fewer than twelve.
                pet.equip_list[tables.find<EquipRow>(equip.id)->Seat] = equip;
            }
            user.pets.list.add(std::move(pet));
        }
    }
    // The registry points into this object and is emptied before the members go.
    ~RichPlayer() { ixo = {}; }

    template <class Row>
    static const Row& any(const Table<Row>& table) {
        // The upper limit is the last index, so the table needs at least one row.
        return table[size_t(engine::random(0, int64_t(table.size()) - 1))];
    }
    EquipRecord piece(int guid) const {
        return {.guid = guid,
                .id = any(tables.all<EquipRow>()).ID,
                .level = int(engine::random(0, 9)),
                .star = int(engine::random(0, 3))};
    }

    int heroesWithBetterEquip() const {
        int count = 0;
        for (const CharacterRecord& pet : user.pets.list)
            count += user.equips.hasBetterEquipBelowLevel(pet);
        return count;
    }

    // `user` stands last and is destroyed first, while tables and events still exist.
    Tables tables{tableFiles(resourceFolders())};
    EventManager events;
    UserInfoCache user;
};

}  // namespace

/// Which heroes have a better piece to wear? After a change that has to take less than 2 ms.
static void BetterEquipmentAfterAChange(benchmark::State& state) {
    RichPlayer player;
    int64_t guid = 1'000'000;
    for (auto _ : state) {
        // Takes out the piece of the round before, so the bag stays at 601. The first round finds
        // nothing to remove, as the bag starts with the guids 1 to 600.
        player.user.equips.list.remove(guid);
        player.user.equips.list.add(player.piece(int(++guid)));
        benchmark::DoNotOptimize(player.heroesWithBetterEquip());
    }
}
BENCHMARK(BetterEquipmentAfterAChange)->Unit(benchmark::kMicrosecond);

/// The same while nothing has changed.
static void BetterEquipmentAskedAgain(benchmark::State& state) {
    RichPlayer player;
    for (auto _ : state) benchmark::DoNotOptimize(player.heroesWithBetterEquip());
}
BENCHMARK(BetterEquipmentAskedAgain)->Unit(benchmark::kMicrosecond);

/// Red points ask how much there is of everything that something costs.
static void CountsOfThings(benchmark::State& state) {
    RichPlayer player;
    const auto& cards = player.tables.all<CardRow>();
    int64_t sum = 0;
    for (auto _ : state)
        for (const CardRow& card : cards) sum += player.user.items.getItemNum(card.ID);
    benchmark::DoNotOptimize(sum);
    // One item is one call of `getItemNum`, so the rate does not depend on the size of the card
    // table.
    state.SetItemsProcessed(state.iterations() * int64_t(cards.size()));
}
BENCHMARK(CountsOfThings)->Unit(benchmark::kMicrosecond);
