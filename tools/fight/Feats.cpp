/*
 * Plays a feat with one team per seed and averages how they fare; masteredAt repeats this at
 * different levels to find where mastery begins.
 */
#include "tools/fight/Feats.h"

#include "app/config/campaign/CampaignRules.h"
#include "app/config/heroes/growth/ExpRules.h"

namespace game::combat {

Attempt attempt(Trials& trials, const Feat& feat, int level, int seeds) {
    Attempt mean;
    for (int seed = 1; seed <= seeds; ++seed) {
        Trials::Terms terms{.type = feat.type};
        double won = 0, fights = 0, seconds = 0, damage = 0, life = 0, power = 0;
        // Ends with the first defeat or after the last stage. Of ten stages, a loss in the fourth
        // gives 3 wins in 4 fights and 0.3 reached. The list must not be empty, as the shares are
        // divided by its size and by the fights.
        while (won == fights && won < double(feat.stages.size())) {
            const StageRow& stage = *findStage(trials.tables(), feat.stages[size_t(fights++)]);
            const Trials::Fought fought = trials.fight(stage, level, seed, terms);
            won += fought.winner == Winner::SIDE_1;
            seconds += fought.seconds;
            damage += fought.damage();
            // Life and power are overwritten, so those of the last fight remain, while damage adds
            // up.
            life = fought.life();
            power = double(fought.power);
            terms.wounds = fought.wounds();
        }
        const double reached =
            feat.damage ? damage / feat.damage : won / double(feat.stages.size());
        mean.mastered += double(reached >= 1) / seeds;
        mean.reached += reached / seeds;
        mean.seconds += seconds / fights / seeds;
        mean.life += life / seeds;
        mean.power += power / seeds;
    }
    return mean;
}

int masteredAt(Trials& trials, const Feat& feat, int seeds, double share) {
    // The lab's guards grow with the player, so they are met first at the level that opens it.
    int low = feat.type == BattleType::CAT_FRAGMENT ? feat.opens : 1,
        high = CHARACTER_MAX_LEVEL + 1;
    // Bisection, which relies on higher levels faring no worse. The upper end is one above the
    // highest level and is not tried itself; it comes back when no level will do.
    while (low < high) {
        const int level = (low + high) / 2;
        if (attempt(trials, feat, level, seeds).mastered > share)
            high = level;
        else
            low = level + 1;
    }
    return low;
}

}  // namespace game::combat
