#pragma once

#include "app/Play.h"
#include "app/config/story/Guide.h"
#include "app/config/story/GuideIds.h"
#include "app/config/story/GuideScript.h"
#include "app/config/table/Tables.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/guides/GuideManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/GuideListData.h"
#include "engine/debug/Fingers.h"
#include "server/game/GameServer.h"
#include "server/game/story/Guides.h"

/// The verbs of a player who does what the tutorial says, for a fixture derived from Play or Shot.
/// Other fixtures have no tutorial.
///
///     beginGuide(GUIDE_ID::CLOTHES);
///     followGuide(GUIDE_ID::CLOTHES);
template <class Base = Play>
class Guided : public Base {
protected:
    Guided() { this->server.tutorial = true; }

    /// In the place of the shipped scripts, on both sides: rows of U_Event.json.
    void guideScripts(const std::string& rows) {
        const auto read = game::tableType<game::GuideScriptRow>().read("[" + rows + "]");
        const auto& table = static_cast<const game::Table<game::GuideScriptRow>&>(*read);
        for (game::Tables* tables : {ixo.data, &this->server.tables})
            tables->put<game::GuideScriptRow>({table.begin(), table.end()});
    }
    /// Such a row, for a guide that ends with its last step.
    static std::string scriptOf(int64_t guide, const std::string& steps, bool weak = false) {
        return R"({"ID": )" + std::to_string(game::scriptOfGuide(guide)) + R"(, "Step": )" +
               std::to_string(guide) + R"(, "Weak": )" + std::to_string(weak) + R"(, "Steps": [)" +
               steps + R"(, {"clear": {}}]})";
    }
    /// The server hands it out, though a role that was put at a level has done with all of them.
    void beginGuide(int64_t guide) {
        for (int64_t id = guide; id;) {
            forget(*this->role().data().mutable_guide_list()->mutable_history(), id);
            forget(ixo.user->guide.history_list, id);
            const auto* row = ixo.data->find<game::GuideRow>(id);
            id = row ? row->Next : 0;
        }
        server::beginGuide(this->role(), guide);
        Base::frames(5);
    }

    static game::story::GuideLightLayer& light() { return *ixo.guide->current(); }
    /// A hand, a talk or a picture waits for the player, and nothing holds him back.
    static bool guideAsks() {
        return ixo.guide->current() && light().asking() && ixo.layers->uiLocks() == 0;
    }
    static bool isGuideOver(int64_t guide) { return ixo.user->guide.hasHistory(guide); }

    /// Taps where the hand points, or reads on: in a guide's talk, or in a story's.
    static void followHand() {
        if (!Base::until(isAsked)) throw std::runtime_error("no hand and no talk shows");
        Base::frames(20);
        Base::tapAt(guideAsks() ? light().rect().centre() : engine::Vec2{480, 100});
    }
    /// Follows the hand until something has come about; answers how many taps that took.
    static int followUntil(const std::function<bool()>& done) {
        constexpr int MOST_TAPS = 200;
        for (int taps = 0; taps < MOST_TAPS; ++taps) {
            Base::until([&] { return done() || isAsked(); });
            if (done()) return taps;
            followHand();
        }
        throw std::runtime_error("the hand leads nowhere");
    }
    static int followGuide(int64_t guide) {
        return followUntil([=] { return isGuideOver(guide); });
    }

private:
    template <class Guides>
    static void forget(Guides& history, int64_t guide) {
        const auto isIt = [guide](const auto& known) {
            if constexpr (requires { known.id(); })
                return known.id() == guide;
            else
                return known.id == guide;
        };
        history.erase(std::remove_if(history.begin(), history.end(), isIt), history.end());
    }
    static bool isAsked() { return guideAsks() || Base::shows("ScreenDialog"); }
};
