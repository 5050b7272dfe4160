/*
 * Converts between a level with its own experience and the total since the last rebirth, and
 * spends new experience level by level. Rows come from one table for the first life and from
 * another for all later ones, both keyed by the level since the rebirth. climb() and takeExp() are
 * shared by the leader and pets: each caller passes a lambda that finds the row. climb() asks it
 * for levels since the rebirth, takeExp() for levels that go on counting, so the lambdas can't be
 * swapped.
 */
#include "app/config/heroes/growth/ExpRules.h"

#include <algorithm>

namespace game {

namespace {

constexpr int STAGE = CHARACTER_MAX_LEVEL;

template <class Row>
const ExpRow* petRow(const Tables& tables, int aptitude, int level) {
    // Each row type brings its own FIRST_KEY: aptitude 3 at level 25 is 140030025 in the first
    // life and 900030025 after a rebirth.
    return tables.find<Row>(Row::FIRST_KEY + aptitude * 10000 + level);
}

/// The level at which a curve needs more than the experience; its top when it never does.
template <class RowAt>
LevelAndExp climb(RowAt&& rowAt, int64_t total, int rebirths) {
    int64_t passed = 0;
    for (int level = 1; const ExpRow* row = rowAt(level); ++level) {
        // With TOTAL 100 and 250 in the first two rows, 180 passes level 1 and stops at level 2
        // with 80 left over; after one rebirth that is level 102. Exactly 100 is already level 2
        // with 0. Rows above 100 can't raise the level past the stage.
        if (total < row->TOTAL) return {std::min(level, STAGE) + STAGE * rebirths, total - passed};
        passed = row->TOTAL;
    }
    return {STAGE + STAGE * rebirths, total - passed};
}

ExpRow orEmpty(const ExpRow* row) { return row ? *row : ExpRow{}; }

/// The last one before a rebirth.
int topLevel(int level) { return STAGE * (rebirthsAt(level) + 1); }

template <class RowAt>
ExpTaken takeExp(RowAt&& rowAt, LevelAndExp now, int64_t exp, int lastLevel) {
    for (int64_t left = exp;;) {
        const ExpRow row = rowAt(now.level);
        const int64_t room = expRoom(row, now, lastLevel);
        // Stops on the last level, on a missing row, whose NEXT_LEVEL of 0 would otherwise let the
        // loop run on, or when the rest fits. From level 5 with 30 of 100, a gain of 120 fills 70,
        // and level 6 keeps 50.
        if (now.level >= lastLevel || row.NEXT_LEVEL == 0 || left < room) {
            const int64_t taken = std::min(left, room);
            // exp - left is what the levels before have used up; what was taken on this one comes
            // on top.
            return {{now.level, now.exp + taken}, exp - left + taken};
        }
        left -= room;
        // Naming the level alone sets the experience back to 0.
        now = {now.level + 1};
    }
}

}  // namespace

ExpRow getPlayerUpExp(const Tables& tables, int level) {
    if (level > STAGE) return orEmpty(tables.find<Zhuan_ExpRow>(levelSinceRebirth(level)));
    return orEmpty(tables.find<Player_ExpRow>(level));
}

int64_t getPlayerTotalExp(const Tables& tables, int level, int64_t exp) {
    // On level 101 the row before belongs to the life before the rebirth, and its TOTAL must not
    // be counted.
    const bool firstSinceRebirth = levelSinceRebirth(level) == 1;
    return firstSinceRebirth ? exp : getPlayerUpExp(tables, level - 1).TOTAL + exp;
}

LevelAndExp getPlayerLvAndExp(const Tables& tables, int64_t total, int rebirths) {
    const auto rowAt = [&](int level) -> const ExpRow* {
        if (rebirths > 0) return tables.find<Zhuan_ExpRow>(level);
        return tables.find<Player_ExpRow>(level);
    };
    return climb(rowAt, total, rebirths);
}

const ExpRow* getExpCfg(const Tables& tables, int aptitude, int levelSinceRebirth, int rebirths) {
    return rebirths > 0 ? petRow<Zhuan_PetExpRow>(tables, aptitude, levelSinceRebirth)
                        : petRow<BaoBao_ExpRow>(tables, aptitude, levelSinceRebirth);
}

ExpRow getPetUpExp(const Tables& tables, int level, int aptitude) {
    return orEmpty(getExpCfg(tables, aptitude, levelSinceRebirth(level), rebirthsAt(level)));
}

int64_t getPetTotalExp(const Tables& tables, int level, int64_t exp, int aptitude) {
    // On the first level this is 0; no row is expected under that key, so the empty one adds
    // nothing.
    const int before = levelSinceRebirth(level) - 1;
    return orEmpty(getExpCfg(tables, aptitude, before, rebirthsAt(level))).TOTAL + exp;
}

LevelAndExp getPetLvAndExp(const Tables& tables, int64_t total, int aptitude, int level) {
    const int rebirths = rebirthsAt(level);
    const auto rowAt = [&](int step) { return getExpCfg(tables, aptitude, step, rebirths); };
    return climb(rowAt, total, rebirths);
}

int64_t expRoom(const ExpRow& row, LevelAndExp now, int lastLevel) {
    if (now.level > lastLevel) return 0;
    // One point is held back on the last level: with 30 of 100 the room is 69 there and 70
    // elsewhere, so the bar never fills.
    return std::max<int64_t>(row.NEXT_LEVEL - now.exp - (now.level == lastLevel), 0);
}

ExpTaken takePlayerExp(const Tables& tables, LevelAndExp before, int64_t exp) {
    const auto rowAt = [&](int level) { return getPlayerUpExp(tables, level); };
    return takeExp(rowAt, before, exp, topLevel(before.level));
}

ExpTaken takePetExp(const Tables& tables, LevelAndExp before, int64_t exp, int aptitude,
                    int leaderLevel) {
    const auto rowAt = [&](int level) { return getPetUpExp(tables, level, aptitude); };
    // A pet at 95 under a leader at 130 stops at 100, its last level before a rebirth; one already
    // above its leader has no room and takes nothing.
    return takeExp(rowAt, before, exp, std::min(leaderLevel, topLevel(before.level)));
}

StaminaRow getTpData(const Tables& tables, int level) {
    const StaminaRow* row = tables.find<StaminaRow>(level);
    return row ? *row : StaminaRow{};
}

Feed_ProjectRow getFeedData(const Tables& tables, int curve, int level) {
    // Curve and level are ordinary columns, not the key, so the row is searched for.
    const Feed_ProjectRow* row = tables.all<Feed_ProjectRow>().first(
        [&](const Feed_ProjectRow& row) { return row.Type == curve && row.Level == level; });
    return row ? *row : Feed_ProjectRow{};
}

}  // namespace game
