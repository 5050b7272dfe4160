/*
 * Holds what is known of the player's guild and changes it as news comes in. A whole summary
 * replaces the old one, while single stages, booty cells and artifact cells are put in by their
 * key, or dropped while the part they belong to isn't loaded; each of these posts its event.
 * Questions about the guild war are answered from the clock, the constants and the war's history.
 */
#include "app/model/GuildData.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/Stage.h"
#include "app/config/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/model/LeaderData.h"
#include "app/model/PetListData.h"
#include "app/model/UserInfoCache.h"

namespace game {

namespace {

/// Puts a record in the place of the one with its key, or at the end.
template <class Record>
void put(std::vector<Record>& list, const Record& record, int64_t Record::*key) {
    const auto held = std::find_if(list.begin(), list.end(),
                                   [&](const Record& other) { return other.*key == record.*key; });
    if (held == list.end())
        list.push_back(record);
    else
        *held = record;
}

// Finds the fortress that has the stage already, else the one that the stage's row names, else
// adds an empty one. A stage without a row falls to fortress 0. The reference holds only until
// fortress_list grows again.
GuildCampaign::Fortress& areaOf(int64_t stage, GuildCampaign& campaign) {
    auto& areas = campaign.fortress_list;
    for (auto& area : areas)
        for (const auto& held : area.stage_list)
            if (held.stage_id == stage) return area;
    const Stage_ghRow* row = ixo.data->find<Stage_ghRow>(stage);
    const int64_t id = row ? row->Belong_Fortress : 0;
    for (auto& area : areas)
        if (area.fortress_id == id) return area;
    return areas.emplace_back(GuildCampaign::Fortress{id, {}});
}

}  // namespace

std::optional<GuildMember> GuildSummary::takeOut(const std::string& username) {
    // A vacant post has an empty username too, so an empty name would match it.
    if (username.empty()) return {};
    for (GuildMember* post : {&master, &deputy})
        if (post->username == username) return std::exchange(*post, {});
    const auto found = std::find_if(role_list.begin(), role_list.end(), [&](const auto& member) {
        return member.username == username;
    });
    if (found == role_list.end()) return {};
    GuildMember member = std::move(*found);
    role_list.erase(found);
    return member;
}

void GuildData::sync(GuildSummary guild) {
    data = std::move(guild);
    ixo.evt->post(GUILD_CHANGED);
}

void GuildData::appoint(GuildJob post, const std::string& username, const std::string& before) {
    if (!data) return;
    // The former holder goes back to the list before the post is overwritten. When both names are
    // the same, the member is put in the list and then taken out again for the post.
    if (auto former = data->takeOut(before)) data->role_list.push_back(std::move(*former));
    if (auto member = data->takeOut(username))
        (post == GuildJob::MASTER ? data->master : data->deputy) = std::move(*member);
}

void GuildData::leaveGuild() {
    RoleGuild& membership = ixo.user->role.group_data;
    // The wearers are found through the artifacts, so this has to come before the list is cleared.
    for (const GuildArtifact& artifact : membership.artifact_list) {
        CharacterRecord* wearer = ixo.user->pets.getPet(artifact.equiped_charid);
        if (wearer) wearer->equip_artifact_list.clear();
    }
    ixo.user->leader.override_avatar = {};
    membership.artifact_list.clear();
    membership.groupid = 0;
    logs.clear();
    pvp.reset();
    ixo.evt->post(GUILD_LEAVE);
}

// The result points into the campaign's lists; don't keep it across syncStage, which may move the
// stages.
const GuildCampaign::Stage* GuildData::getStage(int64_t id) const {
    if (!pve) return nullptr;
    for (const GuildCampaign::Fortress& fortress : pve->fortress_list)
        for (const GuildCampaign::Stage& stage : fortress.stage_list)
            if (stage.stage_id == id) return &stage;
    return nullptr;
}

void GuildData::syncStage(const GuildCampaign::Stage& stage,
                          const GuildCampaign::Challenge& challenge) {
    if (!pve) return;
    put(areaOf(stage.stage_id, *pve).stage_list, stage, &GuildCampaign::Stage::stage_id);
    // A challenge of stage 0 means that nobody fights here, so the entry to erase is found by the
    // stage's own id.
    if (challenge.stage_id > 0)
        pve->cur_challenge_list[challenge.stage_id] = challenge;
    else
        pve->cur_challenge_list.erase(stage.stage_id);
    ixo.evt->post(GUILD_INBATTLE_CHANGED);
}

void GuildData::syncGroupBootyCell(const GuildBooty::Cell& cell) {
    if (!booty) return;
    put(booty->booty_list, cell, &GuildBooty::Cell::id);
    ixo.evt->post(GUILD_BOOTY_CELL_CHANGED);
}

void GuildData::syncGroupArtifactCell(const GuildArtifacts::Cell& cell) {
    if (!artifact) return;
    put(artifact->artifact_list, cell, &GuildArtifacts::Cell::guid);
    ixo.evt->post(GUILD_ARTIFACT_CELL_CHANGED);
}

bool GuildData::isDefensing(int minutesBefore, int minutesAfter) const {
    const Const& war = ixo.data->constants();
    const int slot = pvp ? pvp->today_fight_idx : 0;
    // Slots count from 1, so slot 1 reads index 0. Slot 0, or no war data, means no defence today.
    if (slot < 1 || slot > std::ssize(war.GH_PVP_OPENTIME)) return false;
    const TimeOfDay& opens = war.GH_PVP_OPENTIME[size_t(slot - 1)];
    const engine::CalendarTime now = ixo.time->calendar();
    const int since =
        (now.hour - opens.hour) * 3600 + (now.minute - opens.min) * 60 + now.second - opens.sec;
    // The first second counts and the last bound doesn't. With 30 minutes before an opening at
    // 20:00:00, 19:30:00 gives -1800 and passes, 19:29:59 gives -1801 and fails.
    return since >= -minutesBefore * 60 && since < war.GH_PVP_TIME + minutesAfter * 60;
}

int64_t GuildData::isAttacking(bool evenIfOver) const {
    if (!pvp || pvp->fightHistory.empty()) return 0;
    // Only the last entry is looked at, so the history must keep its latest defence at the end.
    const GuildWar::Defence& last = pvp->fightHistory.back();
    const int64_t since = ixo.time->nowtime() - last.deftime;
    const bool on = since >= 0 && since < ixo.data->constants().GH_PVP_TIME;
    // With `evenIfOver` an attack that ended early still counts, but no longer than GH_PVP_TIME
    // from its start.
    return on && (evenIfOver || !last.is_over) ? last.groupid : 0;
}

}  // namespace game
