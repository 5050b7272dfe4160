/*
 * Looks up what a star costs by aptitude and turns a character's star percentages into a growth
 * factor.
 */
#include "app/config/heroes/growth/StarRules.h"

#include <algorithm>
#include <numeric>

#include "app/config/heroes/Character.h"

namespace game {

StarCost starCost(const Tables& tables, int aptitude, int star) {
    const auto* row =
        tables.find<BaoBao_Rising_StarRow>(BaoBao_Rising_StarRow::keyOf(aptitude, star));
    return row ? row->NEXT_LEVEL : StarCost{};
}

double starFactor(const CharacterRow& character, int star) {
    // The first star adds nothing: with rises of 10 and 20, star 3 gives 1.3, and so does star 9.
    const int risen = std::clamp(star, 1, int(character.Star_Rise.size()) + 1) - 1;
    const auto first = character.Star_Rise.begin();
    return (100 + std::accumulate(first, first + risen, 0.0)) / 100;
}

}  // namespace game
