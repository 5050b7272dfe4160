/*
 * Keeps the player's own values and the guild artifacts lent to him, and tells the screens about
 * changes through events. Changes to names, currencies, stamina and guild data are stored first
 * and posted afterwards, so that a listener reads the new state. The artifact questions walk
 * through the list in `group_data`.
 */
#include "app/model/RoleData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/events/PlayerEvents.h"

namespace game {

// `expire` is on the server's clock and `nowtime` on the local one, so it is converted first. The
// second of expiry itself counts as expired.
bool GuildArtifact::expired() const { return ixo.time->nowtime() >= ixo.time->toLocal(expire); }

const GuildArtifact* RoleGuild::getArtifact(int64_t guid) const {
    for (const GuildArtifact& artifact : artifact_list)
        if (artifact.guid == guid) return &artifact;
    return nullptr;
}

// Empty when the player doesn't hold the artifact or the tables have no row for its id.
std::optional<GuildArtifactView> RoleGuild::getArtifactData(int64_t guid) const {
    const GuildArtifact* artifact = getArtifact(guid);
    if (!artifact) return {};
    const Gh_EquipRow* row = ixo.data->find<Gh_EquipRow>(artifact->id);
    if (!row) return {};
    const ArtifactStar star = artifactStar(*row, artifact->level);
    return GuildArtifactView{*artifact, row, star.star, star.fromLevel};
}

void RoleData::up(const Changes& changes) {
    // Tells whether a value was given, not whether it differs: setting 500 coins over 500 still
    // posts.
    const auto take = [](auto& field, const auto& value) {
        if (value) field = *value;
        return value.has_value();
    };
    const bool name = take(nickname, changes.nickname);
    const bool coins = take(zcoin, changes.zcoin);
    const bool diamonds = take(diamond, changes.diamond);
    take(vip_level, changes.vip_level);
    const bool score = take(vip_score, changes.vip_score);

    if (name) ixo.evt->post(UPDATE_NICKNAME);
    if (coins || diamonds) ixo.evt->post(UPDATE_MONEY);
    if (score) ixo.evt->post(UPDATE_VIP);
}

void RoleData::upPhypower(const PhyPower& power, double delay) {
    phypower = power;
    ixo.evt->post(UPDATE_PHY_POWER, {delay});
}

RoleGuild& RoleData::syncGroupData(RoleGuild guild) {
    group_data = std::move(guild);
    ixo.evt->post(GUILD_DATA_CHANGED);
    return group_data;
}

// Matched by guid, so a known artifact is overwritten in its place and an unknown one appended. No
// event is posted here.
void RoleData::syncGroupArtifactInfo(const GuildArtifact& artifact) {
    auto& list = group_data.artifact_list;
    const auto known = std::find_if(list.begin(), list.end(),
                                    [&](const auto& held) { return held.guid == artifact.guid; });
    if (known == list.end())
        list.push_back(artifact);
    else
        *known = artifact;
}

const GuildArtifact* RoleData::checkNewArtifact() const {
    for (const GuildArtifact& artifact : group_data.artifact_list)
        if (artifact.is_check) return &artifact;
    return nullptr;
}

bool RoleData::hasArtifact() const {
    const auto& list = group_data.artifact_list;
    return std::any_of(list.begin(), list.end(), [](const auto& held) { return !held.expired(); });
}

bool RoleData::hasUnequipArtifact() const {
    const auto& list = group_data.artifact_list;
    return std::any_of(list.begin(), list.end(), [](const GuildArtifact& held) {
        return held.equiped_charid <= 0 && !held.expired();
    });
}

}  // namespace game
