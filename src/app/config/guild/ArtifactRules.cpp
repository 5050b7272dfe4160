/*
 * Turns an artifact's table row and level into its star, its attribute values and the price of its
 * next step. No state is kept; the caller supplies the level.
 */
#include "app/config/guild/ArtifactRules.h"

#include <cmath>

#include "app/config/guild/Gh_qiang.h"

namespace game {

ArtifactStar artifactStar(const Gh_EquipRow& artifact, int level) {
    ArtifactStar result;
    for (const int from : artifact.fendang) {
        // The thresholds must ascend, because the loop stops at the first one above the level.
        // With 1, 10, 20 and level 12 the result is star 2 from level 10; below the first
        // threshold it stays star 0.
        if (from > level) break;
        result = {result.star + 1, from};
    }
    return result;
}

std::vector<ArtifactAttribute> artifactAttributes(const Gh_EquipRow& artifact, int level) {
    std::vector<ArtifactAttribute> attributes;
    for (size_t i = 0; i < artifact.Attri_Type.size(); ++i) {
        const ArtifactValue base = artifact.AttriBase.at(i);
        const ArtifactValue grow =
            i < artifact.Qiang_Grow.size() ? artifact.Qiang_Grow[i] : ArtifactValue();
        attributes.push_back(
            {artifact.Attri_Type[i],
             {base.percent + level * grow.percent, base.flat + level * grow.flat}});
    }
    return attributes;
}

int artifactCost(const Tables& tables, int64_t artifact, int level, bool owned, double discount) {
    int base = 0;
    if (owned) {
        const auto* row = tables.find<Gh_qiangRow>(Gh_qiangRow::keyOf(artifact, level));
        base = row ? row->cost : 0;
    } else {
        const auto* row = tables.find<Gh_EquipRow>(artifact);
        base = row ? row->Fragment : 0;
    }
    // Subtracted before rounding up, so a real fraction still costs a whole point: 55 less 10 % is
    // 49.5 and becomes 50. A missing row leaves 0.
    constexpr double ROUNDING = 1e-6;  // 1000 less 10 % is 900, not 901
    return int(std::ceil(base * (100 - discount) / 100 - ROUNDING));
}

}  // namespace game
