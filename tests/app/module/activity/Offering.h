#pragma once

#include <set>

#include "app/config/activity/ActivityRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/VIP.h"
#include "app/model/RoleData.h"
#include "app/module/activity/Festive.h"
#include "app/module/goods/summon/Options.h"
#include "proto/activity_offers.pb.h"
#include "server/game/Answers.h"
#include "server/game/Session.h"
#include "server/game/Trade.h"

// Products.
constexpr int64_t MONTH_CARD = 67010001, YEAR_CARD = 67080001, SMALL_GIFT_BOX = 67120001,
                  FIVE_BOXES = 67180001;
// Goods of the exchanges.
constexpr int64_t RED_PIECE = 171500011, GOLD_PIECE = 171500012, ESSENCE = 167100045,
                  GOLD_CARD = 180010001, ORE = 164010031, HAMMER = 164010032;

// Of the summons.
constexpr int64_t NEW_PET = 10090002, COUPON = 167100404;

/// The verbs of the activities that sell, exchange and rank.
template <class Base>
class Offering : public Festive<Base> {
protected:
    /// On the first day of the kind's first run.
    void enterDuring(int kind) {
        const auto* first = this->server.tables.template all<game::ActivityRow>().first(
            [&](const game::ActivityRow& row) {
                return game::activityKind(row.Activity_ID) == kind;
            });
        this->enterOnDay(int(first->Activity_Start));
    }
    void holdDiamonds(int64_t diamonds) {
        this->give(game::ITEM_DIAMOND_ID, diamonds - this->player().diamond);
    }
    /// Taps a button that buys for money and closes what follows, whose screens it names.
    std::set<std::string> payWith(const Hands::Target& button) {
        this->tap(button);
        this->wait(4s);
        if (this->shows("Message")) this->tap(this->saying("All right"));
        this->wait(1s);
        std::set<std::string> seen;
        for (const char* screen : {"VipUp", "ShowReward"})
            if (this->shows(screen)) seen.insert(screen);
        for (size_t i = 0; i < seen.size(); ++i) {
            this->back();
            this->wait(1s);
        }
        return seen;
    }
    void becomeVip(int level) {
        this->enterAgain([level](server::Role& role) {
            server::Trade(role).give(game::ITEM_VIP_SCORE_ID,
                                     role.tables().get<game::VIPRow>(level).RECHARGE.front());
        });
    }
    /// Until all have turned; the large picture of each pet is closed.
    void watchTheSlabs() {
        for (int pets = 0; pets <= 10 && !this->shows("controls"); ++pets) {
            this->wait(3s);
            if (this->shows("SummonShowCard")) ixo.game->closeUI(game::summon::SUMMON_SHOW_CARD);
        }
        this->wait(1s);
    }
    /// Paid draws of which the client learns at its next login, which follows.
    void summonOnTheServer(game::ScoreDraw draw, int times = 1) {
        this->enterAgain([=](server::Role& role) {
            server::Trade(role).give(game::ITEM_DIAMOND_ID, times * game::scoreDrawPrice(draw));
            server::Session session(role.world);
            session.play(role);
            pb::ActvyQiangJiFenSummonReq req;
            req.set_type(int(draw));
            for (int i = 0; i < times; ++i)
                server::ask<pb::ActvyQiangJiFenSummonResp>(session, "activity.scorerank.summon",
                                                           req);
        });
    }
};
