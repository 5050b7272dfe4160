#pragma once

#include "InGuild.h"
#include "app/config/campaign/Stage.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/services/guild/TerritoryWar.h"
#include "proto/guild_hall.pb.h"
#include "proto/guild_war.pb.h"
#include "server/game/Answers.h"
#include "server/game/guild/GuildWarFights.h"
#include "server/game/heroes/Formations.h"

namespace game::guild {

/// The Moths in their campaign and in their wars; for Play or Shot.
template <class Base = Play>
class AtWar : public InGuild<Base> {
protected:
    using Warrior = server::Warrior;
    static constexpr int64_t GARDEN = 790000001, IVY_WALL = 780100001;
    /// The Moths defend at 21:00, the Lamplighters at 19:00.
    static constexpr int64_t MOTHS = 1001, LAMPLIGHTERS = 1003;

    // ---- The campaign, on the server

    /// Somebody goes into the stage that the guild has reached, and gives its record.
    pb::GroupStage beginStage(server::Session& member) {
        const auto pve = server::ask<pb::GroupPVEInfoResp>(member, "guild.pve.fetch").pve();
        const pb::GroupStage front = *pve.fortress_list().rbegin()->stage_list().rbegin();
        member.role().data().mutable_group_data()->set_pve_challenge_times(1);
        pb::GroupPVEFightReadyReq req;
        req.set_stage_id(front.stage_id());
        req.set_zhenxing_id(int(BattleType::PVE));
        req.add_zhenxing_roleid(server::LEADER);
        server::ask<pb::GroupPVEFightReadyResp>(member, "guild.pve.prepare", req);
        return front;
    }
    /// Bo kills all monsters of that stage but so many.
    void wearDown(int spared = 0) {
        server::Session bo(this->world());
        bo.play(this->member("Bo"));
        const pb::GroupStage front = beginStage(bo);
        pb::GroupPVEFightReq req;
        req.set_stage_id(front.stage_id());
        for (int i = 0; i < front.monsters_size() - spared; ++i)
            req.mutable_rcd()->add_preview()->set_guid(100 + front.monsters(i).idx());
        server::ask<pb::GroupPVEFightResp>(bo, "guild.pve.battle", req);
    }
    void openMap() {
        this->open(GUILD_PVE);
        this->settle();
        this->tap("btn_enter");
    }

    // ---- Wars

    void saveFormation() {
        server::savedFormation(this->role(), BattleType::GUILD_PVP) = formationOf(this->role());
        ixo.user->formation.syncFormation(BattleType::GUILD_PVP, ixo.user->formation.pve);
    }
    server::GuildWar& warIn(int64_t territory) {
        allGuilds(this->world());
        return warFor(this->world(), guildOf(this->world(), territory));
    }
    void goToStillWar(int64_t territory) {
        this->skipTo(territory == MOTHS ? "20:59" : "18:59");
        this->arrive();
        beginStillWar(territory);
    }
    /// The war of the Moths against the Lamplighters, in whose territory it may be. The made-up
    /// players stand in no field, and do nothing by themselves. It is a minute before its time.
    void beginStillWar(int64_t territory) {
        server::GuildWar& war = warIn(territory);
        war.set_besieged(true);
        declareWar(this->world(), war,
                   guildOf(this->world(), territory == MOTHS ? LAMPLIGHTERS : MOTHS),
                   server::ANY_LEVEL);
        holdMadeUpStill(territory);
        this->skip(1min);
        saveFormation();
    }
    void holdMadeUpStill(int64_t territory) {
        for (Warrior& each : *warIn(territory_ = territory).mutable_fighters()) {
            if (each.shown().username() == this->role().username()) continue;
            each.set_next_fight(theWar().begin() + server::DAY);
            march(this->world(), theWar(), each, PvpField::NONE);
        }
    }
    void enterTerritory() {
        war::openTerritory(territory_);
        this->settle();
        this->wait(0.5s);
    }
    /// Taps a place, and waits until the player is there.
    void walkTo(const std::string& place) {
        this->tap(place + ".btn");
        this->skip(10s);
        this->wait(0.5s);
    }

    server::GuildWar& theWar() { return warIn(territory_); }
    Warrior& warrior(const std::string& nickname) {
        return *server::findWarrior(theWar(), this->member(nickname).username());
    }
    /// One of the Lamplighters, from 0 for the strongest to 8.
    Warrior& lamplighter(int number) {
        return *server::findWarrior(
            theWar(), guildOf(this->world(), LAMPLIGHTERS).members(number).username());
    }
    /// He has arrived there, unless he is to be on his way.
    Warrior& post(Warrior& who, PvpField field, bool arrived = true) {
        march(this->world(), theWar(), who, field);
        if (arrived) {
            who.mutable_shown()->clear_enter_time();
            pb::GroupFightChangeFieldNotify notify;
            *notify.mutable_role_info() = who.shown();
            this->role().tell("guild.pvp.move.notify", notify);
        }
        return who;
    }
    /// On the server only.
    void setLife(int64_t npc, int64_t life) {
        std::ranges::find(*theWar().mutable_guards(), npc, &pb::GroupGuard::npc_id)
            ->set_cur_hp(life);
    }
    void attackAnn(Warrior& foe) {
        attack(this->world(), theWar(), foe, warrior("Ann"));
        foe.set_next_fight(theWar().begin() + server::DAY);
        this->wait(0.5s);
        this->settle();
    }

private:
    int64_t territory_ = 0;
};

}  // namespace game::guild
