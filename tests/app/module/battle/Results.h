#pragma once

#include "app/config/battle/Skill.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/LeaderData.h"
#include "proto/fights.pb.h"
#include "tests/app/module/battle/Fights.h"
#include "tests/app/module/common/ChangeRow.h"

namespace game::battle {

/// What tests and shots of the result screens share: outcomes without the fights before them.
template <class Base>
class Results : public WholeFights<Base> {
protected:
    /// What the server says when it gives these things.
    std::shared_ptr<pb::ResourceSync> gains(const std::vector<ItemCount>& things) {
        const auto sync = std::make_shared<pb::ResourceSync>();
        server::Trade(this->role(), *sync).give(things);
        return sync;
    }

    /// A victory with 500 coins, in which the leader has risen by so many levels.
    std::shared_ptr<pb::PVEResp> victory(int stars, int levels = 0, bool withPets = false) {
        const auto resp = std::make_shared<pb::PVEResp>();
        const int before = this->role().level();
        int64_t exp = 6;
        for (int i = 0; i < levels; ++i) exp += getPlayerUpExp(*ixo.data, before + i).NEXT_LEVEL;
        *resp->mutable_rsync() =
            *gains({{ITEM_COIN_ID, 500}, {ITEM_STRENGTHEN_ID, 3}, {ITEM_CHIP_ALL, 1}});
        pb::ResourceSync::Amount& learned = *resp->mutable_rsync()->add_get_list()->mutable_item();
        learned.mutable_item()->set_id(ROLE_EXP_ID);
        learned.mutable_item()->set_num(exp);
        server::setLevel(this->role(), before + levels);
        this->role().data().mutable_leader()->set_exp(6);
        *resp->mutable_leader() = this->role().data().leader();
        if (levels) ixo.user->leader.levelUp(before + levels, 6, {{before, before + levels}});
        if (withPets) {
            server::Trade trade(this->role(), *resp);
            *resp->mutable_pet_list() =
                server::trainParty(this->role(), trade, BattleType::PVE, 900);
        }
        resp->set_star(stars);
        resp->mutable_stage()->set_id(EASY_STAGE);
        return resp;
    }

    /// Lets the warrior's second skill open with a level. All skills of the isles open with stars.
    static void openSkillAt(int level) {
        changeRow<SkillRow>(24010002,
                            [=](SkillRow& skill) { skill.Skill_Star = SKILL_STAR_LEVELS + level; });
    }

    /// A fight against Bob on the ladder.
    PvpWinOptions ladderFight(bool won, int myRank, int rank) {
        combat::BattleRecord record = this->duel();
        record.result.winner = won ? combat::Winner::SIDE_1 : combat::Winner::SIDE_2;
        return {.data = std::make_shared<BattleArgs>(BattleArgs{
                    .mode = DuelArgs{.pvpType = pvp::LADDER, .rank = rank, .myRank = myRank}}),
                .roleList = record.preview,
                .type = BattleType::PVP,
                .result = record.result};
    }

    /// A fight against Bob in the guild war; both had won four in a row.
    static BattleArgsPtr warFight(combat::Winner winner, bool revert = false) {
        return std::make_shared<BattleArgs>(
            BattleArgs{.pvp_rcd = std::make_shared<combat::BattleRecord>(
                           combat::BattleRecord{.result = {.winner = winner}}),
                       .mode = GuildWarArgs{.enemy_nickname = "Bob",
                                            .self_series_kill_times = 4,
                                            .enemy_series_kill_times = 4,
                                            .self_battle_contribution = 30,
                                            .revert = revert}});
    }
};

}  // namespace game::battle
