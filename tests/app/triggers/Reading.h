/*
 * Adds to a test's base class the one move that gets a player past a waiting story. A loop calls
 * answer() once a turn: it deals with the first thing it finds and tells whether there was any, so
 * the caller can do something else when there was not.
 */
#pragma once

#include "app/Play.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/story/figures/CharacterNPC.h"

/// A player who reads everything, and takes the second of whatever a story offers him.
template <class Base>
class Reading : public Base {
protected:
    /// Taps whatever a story waits for; false when it waits for nothing.
    static bool answer() {
        // The order is the precedence: an open dialog is read before a box or a figure is touched.
        constexpr const char* READ_ON[] = {"ScreenDialog.hit", "MainStory.skipButton",
                                           "StoryBox.hit", "Summon.btn_close",
                                           "PetRelationShip.closeButton"};
        for (const char* button : READ_ON)
            if (Base::shows(button)) return Base::tap(button), true;
        if (Base::shows("EventJob")) return chooseJob(), true;
        if (Base::shows("EventEquip")) return chooseEquip(), true;
        // The card can be closed only when the mask over it has gone.
        if (Base::shows(game::summon::SUMMON_SHOW_CARD) && !Base::shows(game::summon::SUMMON_MASK))
            return Base::tap("centerPanel.btn"), true;
        // Returns right after the tap, so the list of figures isn't walked on after it may have
        // changed.
        for (const auto& [id, figure] : game::triggers::TriggerEngine::running().town.figures())
            if (figure->dialogHand().visible() && !ixo.layers->uiLocks())
                return Base::tap(figure->hitButton()), true;
        return false;
    }

private:
    static void chooseJob() {
        Base::tap("choices.row.2");
        // The chosen strip needs a moment to open before its button can be tapped.
        Base::wait(1s);
        Base::tap("changeButton");
        Base::tap("btn_confirm");
        Base::until([] { return !Base::shows("EventJob"); });
    }
    static void chooseEquip() {
        Base::tap("equipNode_2.hitButton");
        Base::tap("okButton");
    }
};
