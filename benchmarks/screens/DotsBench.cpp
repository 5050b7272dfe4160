/*
 * Times the rules that decide which menu buttons show a dot, in a case made to be slow. The login
 * lines up and trains a team, hoard then replaces the player's belongings with things of no use,
 * and each pass touches the lists before it asks for every button's flag and for the campaign's
 * check.
 */
#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/PointUtils.h"
#include "app/services/ReminderChecker.h"
#include "server/game/roles/RaisedRoles.h"

using namespace game;

namespace {

/// 64 pets and 2,000 things, of which nothing helps anybody: no rule can stop early.
void hoard(UserInfoCache& user) {
    constexpr size_t PETS = 64, THINGS = 2000;
    // The pets from the login stay and count towards the 64; made-up ids from 1000 on only fill
    // the gap.
    for (int64_t id = 1000; user.pets.list.size() < PETS; ++id) user.pets.list.add({.id = id});
    user.role.zcoin = 0;
    user.items.list.clear();
    user.equips.list.clear();
    user.cards.list.clear();
    std::vector<int64_t> plain;
    for (const EquipRow& row : ixo.data->all<EquipRow>())
        if (row.Quality <= 2) plain.push_back(row.ID);
    const auto& cards = ixo.data->all<CardRow>();
    // Half are equipment and half cards, 1000 of each. Guids start at 1, and the benchmark relies
    // on it when it edits guid 1 in both lists.
    for (size_t i = 1; i <= THINGS / 2; ++i) {
        user.equips.list.add({.guid = int64_t(i), .id = plain[i % plain.size()]});
        user.cards.list.add({.guid = int64_t(i), .id = cards[i % cards.size()].ID, .used = true});
    }
}

/// Each time after the bag has changed, so that nothing is cached.
void AllDotsOfTheMenu(benchmark::State& state) {
    LocalGame game;
    game.enterRich([](server::Role& role) {
        std::vector<int64_t> team;
        // Needs at least six pets in the role's data. The leader joins the list only after the
        // line-up, so he is trained with them but not lined up as a pet.
        for (int i = 0; i < 6; ++i) team.push_back(role.data().pet_list(i).id());
        server::lineUp(role, team);
        team.push_back(server::LEADER);
        server::train(role, team, 1);
    });
    UserInfoCache& user = *ixo.user;
    hoard(user);
    for (auto _ : state) {
        user.equips.list.edit(1);
        user.cards.list.edit(1);
        ixo.point->initData();
        for (int button = 0; button <= int(MenuDot::ActivityFirst); ++button)
            benchmark::DoNotOptimize(ixo.point->getMenuFlag(MenuDot(button)));
        benchmark::DoNotOptimize(checker::checkPve());
    }
    // Adds up two flags, so 0 tells that neither the leader nor the pets had a dot.
    state.counters["heroDots"] =
        ixo.point->getMenuFlag(MenuDot::MenuChar) + ixo.point->getMenuFlag(MenuDot::MenuPet);
}
BENCHMARK(AllDotsOfTheMenu)->Unit(benchmark::kMicrosecond);

}  // namespace
