#pragma once

#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/campaign/map/PveController.h"
#include "app/module/common/Options.h"
#include "server/game/Deeds.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::campaign {

constexpr int64_t FERRY_ROAD = 80020001, MILL_HILL = 80020002, GOATFOOT_PASS = 80030001;
constexpr int64_t STAGE = 50020003, BOSS_STAGE = 50020008;   // on the Ferry Road
constexpr int64_t RUIN = 600020001, RUIN_STAGE = 610201001;  // on Mill Hill

/// What tests and shots of the campaign share.
template <class Base = Play>
class OnMap : public Base {
protected:
    static constexpr const char* TALK = "ScreenDialog";
    using RoleChange = typename Base::RoleChange;

    /// With all stages before this one mastered, and the stories told up to that level.
    void enterBefore(int64_t stage, int level, const RoleChange& more = {}) {
        this->enterAt(level, [&](server::Role& role) {
            server::skipToStage(role, stage);
            server::report(role, {server::Deed::STAGE_WON, stage - 1});  // finds the ruins
            if (more) more(role);
            for (pb::Relic& ruin :
                 *role.data().mutable_pve()->mutable_relic_list()->mutable_relics())
                ruin.set_is_enter(std::max<int64_t>(ruin.is_enter(), RUIN_ANNOUNCED));
        });
    }
    /// With so many stars on the first stages of the first ruin.
    void enterWithRuin(std::vector<int> stars, int passesToday = 0, int level = 30) {
        this->enterAt(level, [&](server::Role& role) {
            for (int i = 0; i < std::ssize(stars); ++i) {
                pb::Stage& stage = *server::ruinOf(role, RUIN).mutable_stage_list(i);
                stage.set_pass_num(1);
                stage.set_star(stars[size_t(i)]);
                stage.set_today_pass_num(passesToday);
            }
        });
    }
    void setStamina(int stamina) {
        this->give(ITEM_PHYPOWER_ID, stamina - Base::player().phypower.val);
    }

    static PveController& map() { return Base::template node<PveController>(PVE.name); }
    static void awaitMap() {
        Base::frames(2);  // a scene that is being replaced goes
        if (!Base::until([] {
                return Base::shows(PVE) && !Base::shows(common::LOADING) && !map().moving();
            }))
            throw std::runtime_error("the map doesn't come to rest");
        Base::wait(0.6s);
    }
    /// The world, a chapter, or an area of it.
    static void openMap(int chapter = 0, int64_t area = 0) {
        ixo.game->openScene(PVE, {.chapter = chapter, .area = area});
        awaitMap();
    }
    void dismissRefusal() {
        this->mend();
        ixo.game->hideMsg();
        Base::wait(0.5s);
    }
    /// Taps through a talk that fills the screen.
    static void hearTalk() {
        if (!Base::until([] { return Base::shows(TALK); }))
            throw std::runtime_error("nobody talks");
        for (int taps = 0; taps < 40 && Base::shows(TALK); ++taps) Base::tapAt({568, 100});
        Base::wait(0.5s);
    }
    static engine::Node& guided(std::string_view name) {
        engine::Node* const button = map().getGuideButton(name).button;
        if (!button) throw std::runtime_error("no guide button " + std::string(name));
        return *button;
    }
};

}  // namespace game::campaign
