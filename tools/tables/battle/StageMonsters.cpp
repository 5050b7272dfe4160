#include "tools/tables/battle/StageMonsters.h"

#include <algorithm>
#include <cmath>

#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/TeamRules.h"

namespace game {

namespace {

/// Of the places of a team, on which monsters stand as well.
constexpr int BOSS_SLOT = 4;

bool isBoss(int64_t monster) {
    constexpr int64_t DREAMT_MUFFLE = 40'940'362;
    return monster / 10'000 == 4002 || monster == DREAMT_MUFFLE;
}

bool isArcher(const Tables& tables, int64_t monster) {
    constexpr double ARMS_LENGTH = 100;
    return tables.find<CharacterRow>(tables.find<MonsterRow>(monster)->C_ID)->Att_Dis > ARMS_LENGTH;
}

/// By slot. Those in front fill up from the middle, or from both sides around it.
std::vector<int64_t> placeWave(const Tables& tables, const std::vector<int64_t>& monsters) {
    using Order = std::vector<int>;
    if (monsters.empty()) return {};
    const Order behind = {5, 6, 7, 4, 1, 2, 3}, alone = {1, 2, 3, 4, 5, 6, 7},
                together = {2, 3, 1, 4, 5, 6, 7};
    const auto fighters = std::ranges::count_if(
        monsters, [&](int64_t monster) { return !isBoss(monster) && !isArcher(tables, monster); });
    std::vector<int64_t> slots(TEAM_PLACES);
    for (const int64_t monster : monsters)
        if (isBoss(monster)) slots[BOSS_SLOT - 1] = monster;
    for (const int64_t monster : monsters) {
        if (isBoss(monster)) continue;
        const Order& order = isArcher(tables, monster) ? behind : fighters == 1 ? alone : together;
        const auto free = std::ranges::find_if(order, [&](int slot) { return !slots[slot - 1]; });
        slots[*free - 1] = monster;
    }
    return slots;
}

/// The percentage that brings a sum to what is wanted.
double percentage(double wanted, double sum) {
    return std::max(1.0, std::round(100 * wanted / std::max(sum, 1.0)));
}

/// Friends join one by one during the first levels.
double partySize(double level) { return std::min(1.0, 0.3 + 0.07 * level); }

}  // namespace

// Both curves follow the growth of characters, their quality steps and their equipment, and were
// fitted to what `fight tune` found.
double partyLife(double level) {
    return (44'000 + 7'000 * level + 170 * level * level) * (1 + 1.2e-4 * level * level) *
           partySize(level);
}

double partyDamage(double level) {
    return 0.9 * (1'250 + 90 * level + 7.5 * level * level) * (1 + 1.7e-4 * level * level) *
           partySize(level);
}

double partyArms(double level) { return 0.37 + 0.63 * std::pow(std::min(1.0, level / 30), 4); }

void placeMonsters(const Tables& tables, StageRow& stage, const Waves& waves) {
    for (const auto& monsters : waves) {
        const bool boss = std::ranges::any_of(monsters, isBoss);
        stage.Monster_List.push_back(placeWave(tables, monsters));
        stage.Boss.push_back(boss ? std::vector{BOSS_SLOT} : std::vector<int>());
        stage.Blood.push_back(boss);
    }
    const auto boss = std::ranges::find_if(waves.back(), isBoss);
    const int64_t face = boss == waves.back().end() ? waves.back().front() : *boss;
    stage.Boss_Image = {tables.find<MonsterRow>(face)->C_ID, isBoss(face)};
}

void copyMonsters(StageRow& stage, const StageRow& other) {
    stage.Monster_List = other.Monster_List;
    stage.Boss = other.Boss;
    stage.Blood = other.Blood;
    stage.Boss_Image = other.Boss_Image;
}

void copyLastWave(StageRow& stage, const StageRow& other) {
    stage.Monster_List = {other.Monster_List.back()};
    stage.Boss = {other.Boss.back()};
    stage.Blood = {other.Blood.back()};
    stage.Boss_Image = other.Boss_Image;
}

void placeBoss(const Tables& tables, StageRow& stage, int64_t boss) {
    stage.Monster_List = {{boss}};
    stage.Boss = {{1}};
    stage.Blood = {1};
    stage.Boss_Image = {tables.find<MonsterRow>(boss)->C_ID, true};
}

std::vector<MonsterAtSlot> placeHelpers(const Tables& tables, const std::vector<int64_t>& helpers) {
    std::vector<MonsterAtSlot> places;
    const std::vector<int64_t> slots = placeWave(tables, helpers);
    for (int slot = 1; slot <= TEAM_PLACES; ++slot)
        if (slots[slot - 1]) places.push_back({slots[slot - 1], slot});
    return places;
}

void fitMonsters(const Tables& tables, StageRow& stage, const Strength& strength) {
    double life = 0, attack = 0;
    for (const auto& wave : stage.Monster_List)
        for (const int64_t monster : wave)
            if (const MonsterRow* row = tables.find<MonsterRow>(monster)) {
                life += row->HP;
                attack += std::max(row->Physics_At, row->Magic_At);
            }
    // Monsters strike less often than once a second, and ever fewer of a wave are left to do it.
    constexpr double STRIKES = 0.36;
    const auto waves =
        std::ranges::count_if(stage.Monster_List, [](const auto& wave) { return !wave.empty(); });
    const double strikes = STRIKES * strength.seconds / double(waves);
    const double hp =
        percentage(partyDamage(strength.level) * strength.arms * strength.seconds, life);
    const double hits = percentage(partyLife(strength.level) * strength.danger, attack * strikes);
    stage.Att_Aid = {hp, hits, hits, 0, 0, 100, 100, double(strength.star)};
}

void fitPower(StageRow& stage, double power) {
    constexpr double ALL_SKILLS = 7;
    // A floor is reached from far below; a share of the player's power from either side.
    const double start = power > 0 ? 1 : 100;
    stage.Att_Aid = {start, start, start, 0, 0, 100, 100, ALL_SKILLS, power};
}

}  // namespace game
