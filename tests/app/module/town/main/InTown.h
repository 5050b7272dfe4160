#pragma once

#include "app/Play.h"
#include "app/manager/LayerManager.h"
#include "app/model/RoleData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/common/Options.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/town/main/Options.h"
#include "app/module/town/main/Scene.h"
#include "server/game/story/Story.h"

/// The verbs of the town, for a fixture derived from Play or Shot.
template <class Base = Play>
class InTown : public Base {
protected:
    static constexpr int64_t THISTLEDOWN = 70020005, THISTLEDOWN_ARRIVAL = 260010001;

    /// The first chapter is told; the arrival in the second waits for the player.
    void enterBeforeThistledown() {
        Base::enter([](server::Role& role) {
            for (const int64_t last : {110010005, 110040001}) server::completeChain(role, last);
        });
    }
    static void visit(int64_t campsite = 70010001) {
        Base::player().campsite = campsite;
        Base::goToTown();
    }

    static game::town::Scene& scene() {
        return ixo.layers->sceneLayer->get<game::town::Scene>(game::town::MAIN.name);
    }
    static game::town::Story& story() { return ixo.trigger->townStory(); }
    static game::story::CharacterNPC& leader() { return *scene().master(); }
    /// How far the camera is from the road's left end.
    static double camera() { return scene().roadLayer().fromScreen({}).x; }
};
