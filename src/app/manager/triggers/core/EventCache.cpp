/*
 * Stores snapshots of the town as JSON in one role setting, keyed first by an event's chain and
 * then by its step. Saving and clearing read the whole setting, change one chain and write
 * everything back, so the other chains survive. Restoring looks up the step before the given one
 * and turns it into a snapshot, with missing or malformed data ending as an empty result.
 */
#include "app/manager/triggers/core/EventCache.h"

#include <nlohmann/json.hpp>

#include "app/Registry.h"
#include "app/config/story/Event.h"
#include "app/manager/triggers/core/TownStage.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Log.h"

namespace game::triggers {

namespace {

using Json = nlohmann::json;

constexpr const char* SETTING = "events";

void print(const std::string& what, int64_t id) {
    engine::logInfo("TRIGGER===EventCache", what + std::to_string(id));
}

Json read() {
    // Parsing with exceptions off gives a discarded value for bad text. That isn't an object, so a
    // damaged setting is replaced by a fresh one and the next save still works.
    Json chains = Json::parse(ixo.sets->getRole(SETTING).value_or(""), nullptr, false);
    return chains.is_object() ? chains : Json{{"name", SETTING}};
}

void write(const Json& chains) {
    ixo.sets->addToRole(SETTING, chains.dump());
    ixo.sets->save();
}

town::Snapshot snapshotOf(const Json& saved) {
    // The campsite and masterx must be there, or at() throws and restoreEventCache returns
    // nothing. The flags fall back to false, so an entry without them can still be read.
    town::Snapshot snapshot{.campsite = saved.at("campsite"),
                            .masterx = saved.at("masterx"),
                            .lockmove = saved.value("lockmove", false),
                            .isclosefly = saved.value("isclosefly", false),
                            .movie = saved.value("movie", false),
                            .npcs = {}};
    // A figure without a position is logged and skipped; the rest of the town is still restored.
    for (const Json& npc : saved.value("npcs", Json::array()))
        if (npc.contains("x") && npc.contains("y"))
            snapshot.npcs.push_back({npc.at("npcid"), npc.at("x"), npc.at("y"),
                                     facingOf(npc.value("direction", 1)),
                                     npc.value("visible", true), npc.value("isfixed", false)});
        else
            print("not restore npc=>", npc.value("npcid", int64_t(0)));
    return snapshot;
}

}  // namespace

void EventCache::saveEventCache(int64_t id) const {
    const story::CharacterNPC* leader = town_.master();
    if (!leader) return;
    const std::string chain = std::to_string(chainOf(id)), step = std::to_string(eventStep(id));
    Json saved{{"campsite", ixo.user->role.campsite},
               {"masterx", leader->x()},
               {"main_id", chain},
               {"sub_id", step},
               {"lockmove", town_.lockMasterMove},
               {"isclosefly", town_.isclosefly},
               {"npcs", Json::array()}};
    // Written only when true, as the reader takes a missing entry for false.
    if (town_.movie) saved["movie"] = true;
    for (const auto& [npcid, figure] : town_.figures())
        saved["npcs"].push_back({{"npcid", npcid},
                                 {"x", figure->x()},
                                 {"y", figure->y()},
                                 {"direction", scaleOf(figure->direction())},
                                 {"visible", figure->visible()},
                                 {"isfixed", figure->isfixed()}});
    Json chains = read();
    // Indexing a missing chain creates a null, which becomes an object here before a step is put
    // in. Saving the same step again overwrites its entry.
    if (!chains[chain].is_object()) chains[chain] = Json::object();
    chains[chain][step] = std::move(saved);
    write(chains);
    print("EventCache==>save===>", id);
}

void EventCache::clearEventCache(int64_t id) const {
    Json chains = read();
    // Any id of the chain will do, since the step plays no part; erasing a chain that isn't there
    // is harmless.
    chains.erase(std::to_string(chainOf(id)));
    write(chains);
    print("EventCache==>clear===>", id);
}

std::optional<town::Snapshot> EventCache::restoreEventCache(int64_t id) const {
    try {
        // For step 3 this reads what was saved under step 2 of the same chain.
        return snapshotOf(
            read().at(std::to_string(chainOf(id))).at(std::to_string(eventStep(id) - 1)));
    } catch (const Json::exception&) {
        return {};
    }
}

}  // namespace game::triggers
