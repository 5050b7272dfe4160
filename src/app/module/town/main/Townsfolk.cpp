/*
 * Puts NPCs on the road from two sources, the camp's fixed list and a story's snapshot. Both go
 * through addNPC(), which names the figure, adds it to the road layer and registers it with the
 * story. The fixed ones must come first, because the snapshot looks them up by id to decide
 * whether to create anybody.
 */
#include "app/module/town/main/Townsfolk.h"

#include "app/Registry.h"
#include "app/config/story/NPC.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Log.h"

namespace game::town {

namespace {

story::CharacterNPC& addNPC(Scene& town, Story& story, story::NPCOptions options) {
    const auto figure = engine::make<story::CharacterNPC>(std::move(options));
    figure->setName("npc_" + std::to_string(figure->nid()));
    town.roadLayer().add(figure);
    story.addNPC(figure->nid(), figure);
    return *figure;
}

}  // namespace

void createFixNPCs(Scene& town, Story& story, const CampRow& camp) {
    for (const FixedNpc& npc : camp.NPC)
        addNPC(town, story,
               {.nid = npc.npc,
                .pos = {npc.x, town.npcY()},
                .flip = facingOf(npc.facing),
                .isfixed = true})
            .resumeBehaviors();
}

void restoreEventNPCs(Scene& town, Story& story, const Snapshot& snapshot) {
    for (const Snapshot::Figure& saved : snapshot.npcs) {
        // A fixed one, or one whom the snapshot of another story has brought back.
        if (engine::Node* present = story.getNPC(saved.npcid)) {
            // Somebody already present can only be hidden here; the saved place and direction are
            // not applied.
            if (!saved.visible) present->setVisible(false);
        } else if (!ixo.data->find<NPCRow>(saved.npcid)) {
            engine::logWarning("town", "there is no NPC " + std::to_string(saved.npcid));
        } else if (!saved.isfixed) {
            // A fixed NPC who is absent is not created from the snapshot.
            addNPC(town, story,
                   {.nid = saved.npcid, .pos = {saved.x, saved.y}, .flip = saved.direction})
                .setVisible(saved.visible);
        }
    }
}

}  // namespace game::town
