// The guild's campaign, its booty and its artifacts.
#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildCampaignProgress.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "net/Nets.h"
#include "proto/guild_hall.pb.h"

namespace game {

namespace {

/// Puts a record in the place of the one with its key, or at the end.
template <class Record>
void put(std::vector<Record>& list, const Record& record, int64_t Record::*key) {
    // The whole record is replaced, not merged, so whoever calls this must hand over a complete
    // one. A replaced record keeps its place in the list, and a new one goes last. Were a key held
    // twice, only the first would be touched.
    const auto held = std::find_if(list.begin(), list.end(),
                                   [&](const Record& other) { return other.*key == record.*key; });
    if (held == list.end())
        list.push_back(record);
    else
        *held = record;
}

// Looks in three steps for the fortress that a stage belongs to: one that already lists the stage,
// then one with the id that Stage_gh names, and at last a new, empty one. So a stage can be synced
// although the campaign held neither it nor its fortress.
GuildCampaign::Fortress& areaOf(int64_t stage, GuildCampaign& campaign) {
    auto& areas = campaign.fortress_list;
    for (auto& area : areas)
        for (const auto& held : area.stage_list)
            if (held.stage_id == stage) return area;
    // A stage without a row counts as belonging to fortress 0, so that it still finds a place.
    const Stage_ghRow* row = ixo.data->find<Stage_ghRow>(stage);
    const int64_t id = row ? row->Belong_Fortress : 0;
    for (auto& area : areas)
        if (area.fortress_id == id) return area;
    // The reference points into `fortress_list` and holds only until that grows again; `syncStage`
    // uses it at once.
    return areas.emplace_back(GuildCampaign::Fortress{id, {}});
}

template <class Record, class Key>
const Record* findIn(const std::vector<Record>& list, Key value, Key Record::*key) {
    // The result points into the vector itself, so it must not be kept across a sync or a fetch,
    // which may move or replace the records.
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

}  // namespace

// ---- The campaign

void GuildData::fetchPveData(Fetched<GuildCampaign> done, bool force) {
    if (pve && !force) return done(*pve);
    // The answer comes later, so the callback is captured by value and the guild is reached
    // through `ixo` instead of `this`.
    nets.ask("guild.pve.fetch", [done](const pb::GroupPVEInfoResp& resp) {
        // `emplace` drops the old campaign as a whole, with the lives worked out for it, and
        // returns the new one that is now held. That held record is what `done` gets.
        done(ixo.user->guild.pve.emplace(parseGroupPVE(resp.pve())));
    });
}

const GuildCampaign::Fortress* GuildData::getFortress(int64_t fortress) const {
    return pve ? findIn(pve->fortress_list, fortress, &GuildCampaign::Fortress::fortress_id)
               : nullptr;
}

const GuildCampaign::Stage* GuildData::getStage(int64_t stage) const {
    return pve ? findGuildStage(*pve, stage) : nullptr;
}

const GuildCampaign::Challenge* GuildData::getStageInBattle(int64_t stage) const {
    // The check comes first because `at` throws for a missing key. The pointer leads into the map:
    // other stages may come and go, but it ends when this stage's entry is erased or the campaign
    // is fetched anew.
    if (!pve || !pve->cur_challenge_list.contains(stage)) return nullptr;
    return &pve->cur_challenge_list.at(stage);
}

void GuildData::syncStage(const GuildCampaign::Stage& stage,
                          const GuildCampaign::Challenge& challenge) {
    // Without the whole campaign the news is dropped. Keeping it would create a campaign of one
    // stage, which `fetchPveData` would then hand out as complete.
    if (!pve) return;
    put(areaOf(stage.stage_id, *pve).stage_list, stage, &GuildCampaign::Stage::stage_id);
    // A challenge with stage 0 says that nobody fights any more, and then only the stage itself
    // tells which entry to remove. For stage 12, a challenge with stage_id 12 is stored under 12,
    // while one with stage_id 0 erases entry 12.
    if (challenge.stage_id > 0)
        pve->cur_challenge_list[challenge.stage_id] = challenge;
    else
        pve->cur_challenge_list.erase(stage.stage_id);
    ixo.evt->post(GUILD_INBATTLE_CHANGED);
}

// ---- Booty

void GuildData::fetchBootyData(Fetched<GuildBooty> done, bool force) {
    // An empty `booty` means that it was never fetched or has been dropped; a fetched one with no
    // cells still counts as held and is handed out without asking.
    if (booty && !force) return done(*booty);
    nets.ask("guild.booty.fetch", [done](const pb::GroupBootyInfoResp& resp) {
        done(ixo.user->guild.booty.emplace(parseGroupBooty(resp.booty())));
    });
}

int GuildData::getBootyCount(int64_t item) const {
    const auto* cell = booty ? findIn(booty->booty_list, item, &GuildBooty::Cell::id) : nullptr;
    return cell ? cell->num : 0;
}

int64_t GuildData::isApplying(int64_t item) const {
    if (!booty) return 0;
    // With item 0 the cells are searched in the order of the list, and the first one with the
    // player among its applicants is the answer.
    for (const GuildBooty::Cell& cell : booty->booty_list)
        if ((!item || cell.id == item) &&
            std::ranges::any_of(cell.applyinfo_list, isPlayer, &GuildBooty::Application::username))
            return cell.id;
    return 0;
}

// Works on copies, so neither the sorting nor the added looks reach the held booty. An unknown
// item, or booty not yet fetched, gives an empty list and position 0.
GuildBooty::Queue GuildData::getBootyQueue(int64_t item) const {
    GuildBooty::Queue queue;
    if (!booty) return queue;
    for (const GuildBooty::Cell& cell : booty->booty_list) {
        if (cell.id != item) continue;
        for (const GuildBooty::Application& application : cell.applyinfo_list) {
            GuildBooty::Application& applicant = queue.list.emplace_back(application);
            // An application arrives with names and time only, so looks and power come from the
            // member list. Somebody whom `getRole` doesn't find stays in the queue with the
            // default values.
            if (const GuildMember* member = getRole(application.username)) {
                applicant.image = member->image;
                applicant.evolve = member->evolve;
                applicant.power = member->power;
            }
        }
    }
    // The sort is stable, so applications of the same second keep the order in which they were
    // held and places don't jump between calls.
    std::ranges::stable_sort(queue.list, {}, &GuildBooty::Application::time);
    // Positions count in the sorted list, so this has to follow the sort. With times 30, 10 and
    // 20, the last being the player's, the order becomes 10, 20, 30 and his position is 2.
    for (size_t i = 0; i < queue.list.size(); ++i)
        if (isPlayer(queue.list[i].username)) queue.position = int(i) + 1;
    return queue;
}

void GuildData::syncGroupBootyCell(const GuildBooty::Cell& cell) {
    if (!booty) return;
    put(booty->booty_list, cell, &GuildBooty::Cell::id);
    ixo.evt->post(GUILD_BOOTY_CELL_CHANGED);
}

// ---- Artifacts

void GuildData::fetchArtifactData(Fetched<GuildArtifacts> done, bool force) {
    if (artifact && !force) return done(*artifact);
    nets.ask("guild.artifact.fetch", [done](const pb::GroupArtifactInfoResp& resp) {
        // A copy of its own goes to `done`, which is called after the event was posted. It so
        // doesn't depend on what listeners do to the held record.
        const GuildArtifacts artifacts = parseGroupArtifact(resp.artifact());
        ixo.user->guild.syncArtifact(artifacts);
        done(artifacts);
    });
}

// The whole record posts the same event as a single cell does, so a listener can't tell which of
// the two has changed.
void GuildData::syncArtifact(GuildArtifacts artifacts) {
    artifact = std::move(artifacts);
    ixo.evt->post(GUILD_ARTIFACT_CELL_CHANGED);
}

void GuildData::syncGroupArtifactCell(const GuildArtifacts::Cell& cell) {
    if (!artifact) return;
    put(artifact->artifact_list, cell, &GuildArtifacts::Cell::guid);
    ixo.evt->post(GUILD_ARTIFACT_CELL_CHANGED);
}

const GuildArtifacts::Cell* GuildData::getArtifactByGuid(int64_t guid) const {
    return artifact ? findIn(artifact->artifact_list, guid, &GuildArtifacts::Cell::guid) : nullptr;
}

const GuildArtifacts::Cell* GuildData::getArtifact(int slot) const {
    // Null stands both for an empty slot and for artifacts that weren't fetched yet.
    return artifact ? findIn(artifact->artifact_list, slot, &GuildArtifacts::Cell::pos) : nullptr;
}

int64_t GuildData::getArtifactId(int slot, TextName tab) {
    constexpr int64_t IN_EVERY_SLOT = 800100101;
    // Slots 1 to 3 exist, and on this one tab only; slot 0, slot 4 or another tab gives 0.
    const bool exists = tab == GuildArtifacts::TAB && slot >= 1 && slot <= GuildArtifacts::SLOTS;
    return exists ? IN_EVERY_SLOT : 0;
}

GuildArtifacts::View GuildData::getArtifactData(int slot, TextName tab) const {
    // A filled slot is answered from its cell whatever the tab; the tab counts only for what an
    // empty slot would hold.
    if (const GuildArtifacts::Cell* cell = getArtifact(slot))
        return getArtifactDataByArtifactCell(*cell);
    GuildArtifacts::View empty;
    empty.id = getArtifactId(slot, tab);
    empty.pos = slot;
    empty.config = ixo.data->find<Gh_EquipRow>(empty.id);
    empty.star = 1;
    return empty;
}

GuildArtifacts::View GuildData::getArtifactDataByArtifactCell(const GuildArtifacts::Cell& cell) {
    const Gh_EquipRow* row = ixo.data->find<Gh_EquipRow>(cell.id);
    const ArtifactStar star = row ? artifactStar(*row, cell.level) : ArtifactStar();
    // The braces fill the `Cell` part first and then `config`, `star` and `base` in the order in
    // which `View` declares them, so the fields there can't be reordered without changing this
    // line.
    return {cell, row, star.star, star.fromLevel};
}

int64_t GuildData::isArtifactNextLevelUpgrade(int slot, TextName tab) const {
    const GuildArtifacts::View now = getArtifactData(slot, tab);
    if (!now.config) return 0;
    // An empty slot shows nothing yet, so its first artifact brings the first avatar.
    if (!getArtifact(slot)) return now.config->Avatar.at(0);
    // `fendang` and `Avatar` run in parallel: the place of a level in the one is the place of its
    // looks in the other. With levels 0, 10, 20 an artifact at level 9 finds 10 at index 1 and
    // gets `Avatar` 1; at level 10 it looks for 11, finds none and gets 0.
    const std::vector<int>& levels = now.config->fendang;
    const auto star = std::ranges::find(levels, int64_t(now.level) + 1);
    return star == levels.end() ? 0 : now.config->Avatar.at(size_t(star - levels.begin()));
}

int GuildData::getArtifactGrowCost(int slot) const {
    const GuildArtifacts::View now = getArtifactData(slot);
    const std::vector<double> discount = getAttriParamsByName("artifact_discount");
    // An empty slot and a cell at level 0 look alike in `now`, so the cell pointer is passed as
    // well. Without a row for the discount's level, the discount is 0.
    return artifactCost(*ixo.data, now.id, now.level, getArtifact(slot),
                        discount.empty() ? 0 : discount.front());
}

}  // namespace game
