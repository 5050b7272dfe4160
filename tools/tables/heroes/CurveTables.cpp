// Experience, stamina and feeding, level by level.
#include <cmath>

#include "app/config/heroes/growth/Exp.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "tools/tables/Maker.h"
#include "tools/tables/heroes/Growth.h"

using game::Tables;

namespace {

constexpr int TOP = game::CHARACTER_MAX_LEVEL;

/// Writes a curve from what each level needs.
template <class Need, class WriteRow>
void writeCurve(Need&& need, WriteRow&& writeRow) {
    // The total includes the need of the row's own level, so at level 1 both numbers are equal.
    // checkCurve() adds up the finished rows in the same way.
    int64_t total = 0;
    for (int level = 1; level <= TOP; ++level) {
        const int64_t next = need(level);
        total += next;
        writeRow(level, next, total);
    }
}

// These rows have no ID column: the level is the key, which is why growthChecks looks them up with
// a first key of 0.
TableText leaderCurve(int64_t (*need)(int level)) {
    TableText text({"LEVEL", "NEXT_LEVEL", "TOTAL"});
    writeCurve(need, [&](int level, int64_t next, int64_t total) { text.row(level, next, total); });
    return text;
}

/// A stage costs six stamina and gives as much experience: the first levels take one stage each.
int64_t leaderNeed(int level) {
    static constexpr int FIRST[] = {6,   6,   6,   6,   6,   6,   6,   12,  12,  12,  18,  30,
                                    40,  50,  60,  70,  80,  90,  100, 110, 120, 130, 140, 160,
                                    180, 200, 220, 240, 260, 280, 300, 320, 340, 355, 365, 410,
                                    455, 505, 550, 600, 645, 690, 740, 785, 835};
    constexpr int GIVEN = int(std::size(FIRST));
    // The 45 given levels end at 835. Beyond them each level needs 48 more than the one before:
    // 883 at level 46, 931 at level 47.
    return level <= GIVEN ? FIRST[level - 1] : FIRST[GIVEN - 1] + 48 * (level - GIVEN);
}

/// The last level before it leads nowhere.
int64_t rebornLeaderNeed(int level) {
    if (level == TOP) return 0;
    // Level 1 needs 3500 and level 2 needs 3587, about 2.5 percent more each time. The power ends
    // at level 32; level 33 starts the straight line below at 10000.
    if (level <= 32) return std::llround(3500 * std::pow(1.024952, level - 1));
    // The cast drops the fraction: level 34 comes to 10977.047 and needs 10977.
    return int64_t(10000.1 + 976.947 * (level - 33));
}

/// Better pets take longer.
int64_t petNeed(int aptitude, int level) {
    static constexpr int FIRST[] = {20,  40,   70,   90,   120,  190,  260,  330,  400,  480, 670,
                                    860, 1050, 1240, 1440, 1840, 2240, 2640, 3050, 3450, 3810};
    constexpr int GIVEN = int(std::size(FIRST));
    const int past = level - GIVEN;
    // Past the 21 given levels the need grows as a square: level 22 adds 380 * 1 to 3810 and needs
    // 4190, level 23 adds 400 * 2 and needs 4610.
    const int64_t need = past <= 0 ? FIRST[level - 1] : FIRST[GIVEN - 1] + (360 + 20 * past) * past;
    // The order of the whole-number steps matters: dividing before multiplying by ten rounds down
    // to a multiple of ten. For aptitude 13 at level 1, 20 * 13 / 100 is 2, so 20 are needed and
    // not 26. Aptitude 10 leaves the need as it is.
    return need * aptitude / 100 * 10;
}

// Row gives only its FIRST_KEY, so the two pet tables built from this differ in their keys and
// hold the same needs.
template <class Row>
TableText petCurves() {
    TableText text({"ID", "LEVEL", "NEXT_LEVEL", "Qualifications", "TOTAL"});
    for (const int aptitude : APTITUDES)
        writeCurve([&](int level) { return petNeed(aptitude, level); },
                   [&](int level, int64_t next, int64_t total) {
                       // Aptitude 13 at level 7 gets FIRST_KEY + 130007. growthChecks builds its
                       // keys by the same rule, so both must change together.
                       const int64_t key = Row::FIRST_KEY + aptitude * 10000 + level;
                       text.row(key, level, next, aptitude, total);
                   });
    return text;
}

const Maker leader("Player_Exp", [](const Tables&) { return leaderCurve(leaderNeed); });
const Maker rebornLeader("Zhuan_Exp", [](const Tables&) { return leaderCurve(rebornLeaderNeed); });
const Maker pets("BaoBao_Exp", [](const Tables&) { return petCurves<game::BaoBao_ExpRow>(); });
const Maker rebornPets("Zhuan_PetExp",
                       [](const Tables&) { return petCurves<game::Zhuan_PetExpRow>(); });

const Maker stamina("Stamina", [](const Tables&) {
    // The two lines meet without a jump: 98 at level 20, 100 at level 21, 101 at level 22.
    // NEXT_LEVEL is therefore 2 up to level 20 and 1 after it.
    const auto cap = [](int level) { return level <= 20 ? 58 + 2 * level : 79 + level; };
    const auto grantedAtLevelUp = [](int level) {
        return level <= 20 ? 18 : level <= 25 ? 24 : level <= 30 ? 36 : 54;
    };
    TableText text({"LEVEL", "TOTAL", "Re_Stamina", "NEXT_LEVEL"});
    // Runs to twice the top level of the other curves. The last row asks for the cap one level
    // further, which the formula still gives.
    for (int level = 1; level <= 2 * TOP; ++level)
        text.row(level, cap(level), grantedAtLevelUp(level), cap(level + 1) - cap(level));
    return text;
});

// Each curve starts with a row for feeding level 0, which companionChecks looks for. Next_Exp
// rises by 20 every ten levels, since n / 10 drops the remainder: 40 for levels 0 to 9, 60 for 10
// to 19.
const Maker feeding("Feed_Project", [](const Tables&) {
    struct Curve {
        int type, hp, patk, matk, pdef, mdef, pcrit, mcrit, hit, dodge;  // per level
    };
    constexpr Curve CURVES[] = {
        {1, 100, 0, 0, 5, 5, 0, 0, 0, 0},  // guards
        {2, 60, 0, 8, 0, 0, 0, 2, 0, 0},   // mages
        {3, 60, 8, 0, 0, 0, 2, 0, 0, 1},   // thieves
        {4, 80, 0, 5, 0, 5, 0, 0, 0, 0},   // healers
        {5, 50, 8, 0, 0, 0, 1, 0, 2, 0},   // archers
    };
    TableText text({"ID", "Type", "Level", "Next_Exp", "HP", "Patk", "Matk", "Pdef", "Mdef",
                    "PCrit", "MCrit", "Hit", "Dodge", "SP", "Spre"});
    // The ids run on through all the curves, so another curve in the middle or another
    // FEEDING_MAX_LEVEL shifts the ids that follow.
    int id = 0;
    for (const Curve& c : CURVES)
        for (int n = 0; n <= game::FEEDING_MAX_LEVEL; ++n)
            text.row(++id, c.type, n, 40 + n / 10 * 20, c.hp * n, c.patk * n, c.matk * n,
                     c.pdef * n, c.mdef * n, c.pcrit * n, c.mcrit * n, c.hit * n, c.dodge * n, 0,
                     0);
    return text;
});

}  // namespace
