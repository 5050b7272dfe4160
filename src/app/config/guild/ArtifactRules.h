#pragma once

#include <vector>

#include "app/config/guild/Gh_Equip.h"
#include "app/config/table/Tables.h"

/// The guild's artifacts: their stars, their values, what they cost, and how long they are lent.
namespace game {

/// No artifact grows so many minutes before the guild defends itself, and after that.
constexpr int ARTIFACT_REST_BEFORE = 10, ARTIFACT_REST_AFTER = 5;
/// So long a member has the artifact that he was lent.
constexpr int ARTIFACT_LOAN_DAYS = 3;

struct ArtifactStar {
    int star = 0;
    int fromLevel = 0;
    bool operator==(const ArtifactStar&) const = default;
};
ArtifactStar artifactStar(const Gh_EquipRow& artifact, int level);

/// What each of an artifact's attributes is worth at a level, exactly.
struct ArtifactAttribute {
    int id = 0;
    ArtifactValue value;
};
std::vector<ArtifactAttribute> artifactAttributes(const Gh_EquipRow& artifact, int level);

/// Artifact points for the next level, or to create the artifact when the guild doesn't own it;
/// less the guild's discount in percent. 0 when there is no such level.
int artifactCost(const Tables& tables, int64_t artifact, int level, bool owned, double discount);

}  // namespace game
