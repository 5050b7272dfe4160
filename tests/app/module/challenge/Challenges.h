#pragma once

#include "app/combat/attributes/StageBoss.h"
#include "app/config/challenge/BossRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/module/battle/Fights.h"
#include "app/module/challenge/hub/ChallengeHub.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/challenge/hub/Panorama.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/challenge/worldboss/Options.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/fights.pb.h"

namespace game::challenge {

/// The day on which tests begin.
constexpr int WEDNESDAY = 3;

/// The report of a fight, without the fight.
inline pb::BattleRecord reportOf(double damage, bool won = false) {
    pb::BattleRecord rcd;
    rcd.mutable_result()->add_hit(damage);
    rcd.mutable_result()->set_winner(int(won ? combat::Winner::SIDE_1 : combat::Winner::SIDE_2));
    return rcd;
}

/// What tests and shots of the hub and its modes share.
template <class Base>
class InHub : public battle::WithTeam<Base> {
protected:
    using Status = MenuUIController::Status;

    static MenuUIController& hub() { return Base::template node<MenuUIController>("PveMenu"); }
    static Panorama& panorama() { return Base::template node<Panorama>("panorama"); }
    static bool rests() {
        return Base::until(
            [] { return Base::shows("panorama") && hub().status() == Status::FREE; });
    }
    void openHub() {
        ixo.game->openScene(PVE_MENU);
        ASSERT_TRUE(rests());
        ASSERT_TRUE(this->until([] { return !Base::shows("Loading"); }));
    }
    /// From the hub, by its button and its building.
    void visit(int station, const std::string& screen) {
        this->tap("btn_pt_" + std::to_string(station));
        ASSERT_TRUE(rests());
        this->tapAt(engine::director().centre());
        ASSERT_TRUE(this->until([&] { return Base::shows(screen); }));
        this->settle();
    }
    /// From the formation screen to a result screen.
    void fightUntil(const std::string& result) {
        this->tap("btn_start_battle");
        ASSERT_TRUE(this->until([&] { return Base::shows(result); }, 6000));
    }

    void passMidnight() {
        ixo.center->inGame = true;  // as the town leaves it
        this->skipTo("00:00:01");
        this->wait(7s);
    }

    /// Reports a fight on a stage behind the screens' back, and gives the reply.
    template <class Response, class Request>
    Response report(const char* keyword, int64_t stage, const Request& req) {
        Response reply;
        if (const auto refused =
                this->server.attempt([&] { server::prepareFight(this->role(), stage, {}); })) {
            reply.set_result(refused->text);
            return reply;
        }
        const auto keep = [&](const Response& resp) { reply = resp; };
        nets.ask(keyword, req, keep, keep);
        this->settle();
        return reply;
    }

    std::string strikeDevil(double damage, int difficulty = 1) {
        pb::DevilTrialFightReq req;
        req.set_stage_id(trialStage(difficulty, WEDNESDAY));
        *req.mutable_rcd() = reportOf(damage);
        ixo.user->devil.markAsDirty();
        return report<pb::DevilTrialFightResp>("devil.battle", req.stage_id(), req).result();
    }
};

}  // namespace game::challenge
