/*
 * Works out where a hero stood before a fight from his record after it, and animates a bar from
 * there to where he stands now. The gain functions turn level and experience into a running total,
 * take off the gain and turn the rest back into a level and a percentage. ExpBar then draws such a
 * point at once or plays the way between two of them. The record must be synced first, or the gain
 * would be taken off twice.
 */
#include "app/module/battle/results/ExpBar.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/table/Tables.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/draw/Progress.h"
#include "engine/text/Label.h"

namespace game::battle {

namespace {

using namespace engine;

/// The top level asks for nothing more: its bar is full.
ExpGain::Point pointOf(LevelAndExp standing, const ExpRow& row) {
    // With 50 experience of the 200 that the next level needs, the bar stands at 25 percent.
    return {standing.level,
            row.NEXT_LEVEL > 0 ? 100.0 * double(standing.exp) / double(row.NEXT_LEVEL) : 100};
}

/// Experience below 0 says that the hero takes no more.
LevelAndExp standingOf(const CharacterRecord& hero) {
    return {hero.totalLv(), std::max<int64_t>(hero.exp, 0)};
}

}  // namespace

ExpGain leaderExpGain(const CharacterRecord& leader, int64_t gain) {
    const Tables& tables = *ixo.data;
    const LevelAndExp now = standingOf(leader);
    const int64_t total = getPlayerTotalExp(tables, now.level, now.exp);
    // A gain larger than the total ends at 0 instead of below it. The rebirths come from the
    // present level, as the total alone is not all that the lookup asks for.
    const LevelAndExp before =
        getPlayerLvAndExp(tables, std::max<int64_t>(total - gain, 0), rebirthsAt(now.level));
    return {pointOf(before, getPlayerUpExp(tables, before.level)),
            pointOf(now, getPlayerUpExp(tables, now.level))};
}

ExpGain petExpGain(const CharacterRecord& pet, int64_t gain) {
    const Tables& tables = *ixo.data;
    // What a pet needs for a level depends on its aptitude, so the same value has to go into all
    // the lookups below.
    const int aptitude = tables.get<CharacterRow>(pet.id).Qualifications;
    const LevelAndExp now = standingOf(pet);
    const int64_t total = getPetTotalExp(tables, now.level, now.exp, aptitude);
    const LevelAndExp before =
        getPetLvAndExp(tables, std::max<int64_t>(total - gain, 0), aptitude, now.level);
    return {pointOf(before, getPetUpExp(tables, before.level, aptitude)),
            pointOf(now, getPetUpExp(tables, now.level, aptitude))};
}

void ExpBar::show(ExpGain::Point point) const {
    bar.setPercent(point.percent);
    level.setText(getShowLv(point.level, LvStyle::PLAIN));
}

void ExpBar::playGetExpEffect(const ExpGain& gain, const std::function<void(int)>& passed,
                              std::function<void()> ended) const {
    constexpr double FULL = GET_EXP_ANIMATION_SPEED, PULSE = 0.1;
    const auto [from, to] = gain;
    // No level is passed, so the bar runs straight to its end. The time follows the target and not
    // the distance: 60 percent takes 0.3 seconds, wherever the bar starts.
    if (from.level >= to.level) {
        bar.run(act::sequence(act::progressTo(to.percent / 100 * FULL, to.percent).ease("sineOut"),
                              act::call([ended = std::move(ended)] {
                                  if (ended) ended();
                              })));
        return;
    }
    // The label swells to double size, changes its text at the peak and shrinks again. The inner
    // lambda copies `passed`, because it runs long after the caller's reference may be gone.
    const auto pulse = [&label = level, &passed](int reached) {
        const auto show = [&label, passed, reached] {
            label.setText(getShowLv(reached, LvStyle::PLAIN));
            passed(reached);
        };
        return act::on(
            label.shared_from_this(),
            act::sequence(act::scaleTo(PULSE, 2), act::call(show), act::scaleTo(PULSE, 1)));
    };
    // From level 3 at 40 percent to level 5 at 20: the bar fills in 0.3 seconds and 4 pulses, it
    // fills again in 0.25 and 5 pulses, then it runs from 0 to 20 in half a second. The last level
    // is therefore announced before the bar comes to rest.
    std::vector<Action> steps{act::progressTo((100 - from.percent) / 100 * FULL, 100).ease("in:2"),
                              pulse(from.level + 1)};
    for (int reached = from.level + 2; reached <= to.level; ++reached)
        steps.push_back(act::sequence(act::progressFromTo(FULL / 2, 0, 100), pulse(reached)));
    steps.push_back(act::progressFromTo(FULL, 0, to.percent).ease("out:2"));
    bar.run(act::sequence(std::move(steps)));
}

}  // namespace game::battle
