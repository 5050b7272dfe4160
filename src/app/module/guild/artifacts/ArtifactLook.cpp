/*
 * Turns an artifact's id and level into its name, picture and quality, and tells whether a loan
 * still runs.
 */
#include "app/module/guild/artifacts/ArtifactLook.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/heroes/growth/QualityColor.h"

namespace game::guild {

std::string ArtifactLook::colorMark() const {
    const engine::Color color = qualityColor(quality);
    return formatText("{{TXT|c=%d,%d,%d,255}}", color.r, color.g, color.b);
}

void ArtifactLook::showName(engine::Label& label) const {
    label.setText(name);
    label.setTextColor(qualityColor(quality));
}

ArtifactLook lookOfArtifact(int64_t id, int level) {
    const Gh_EquipRow* row = ixo.data->find<Gh_EquipRow>(id);
    if (!row) return {};
    // Stars count from 1 and the row's lists from 0: star 3 reads index 2, and star 0 is raised to
    // 1 and reads index 0.
    const size_t star = size_t(std::max(artifactStar(*row, level).star, 1) - 1);
    std::string name = ixo.string(row->NAME_ID.at(star));
    if (level > 0) name += "+" + std::to_string(level);
    return {name, row->Avatar.at(star), row->Quality.at(star), level};
}

bool isAllotted(const GuildArtifacts::Cell& artifact) {
    const GuildArtifacts::Allotment& loan = artifact.allotinfo;
    // Without an `allot_time` there is no loan. The end itself no longer counts as lent.
    return loan.allot_time && ixo.time->nowtime() < ixo.time->toLocal(loan.expire);
}

}  // namespace game::guild
