#pragma once

#include "app/combat/Team.h"
#include "app/combat/record/BattleRecord.h"
#include "app/config/battle/BattleType.h"
#include "proto/battle.pb.h"
#include "proto/pve.pb.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"

/// What the fights of all modes have in common.
namespace server {

/// Keeps the line-up of a request as the formation for that occasion, and gives it with its power.
/// Refuses one that the role can't field.
pb::Zhenxing takeLineUp(Role& role, game::BattleType type,
                        const google::protobuf::RepeatedField<int64_t>& places);
/// The same without a fight, for which it may be empty.
pb::Zhenxing keepLineUp(Role& role, game::BattleType type,
                        const google::protobuf::RepeatedField<int64_t>& places);

/// A fight that is over. It belongs to the day on which it began: a later day's counts are none of
/// its business.
struct EndedFight {
    pb::Drops drops;  ///< what a victory brings
    int64_t begun = 0;
    bool ofToday = true;
};
/// Ends the fight that "pve.prepare" has begun, so that it is settled once only. Refuses when the
/// role isn't fighting on this stage.
EndedFight endPreparedFight(Role& role, int64_t stage);
/// The stage of that fight, 0 for none.
int64_t preparedStage(const Role& role);
/// Refuses a stage that can't be fought now (see `BeforeFight`).
void prepareFight(Role& role, int64_t stage, pb::Drops drops);

/// Fights two teams out. `game::combat::toMessage` makes the `rcd` of a reply of the record.
game::combat::BattleRecord fightOut(const game::Tables& tables, const game::combat::Team& left,
                                    const game::combat::Team& right);
/// The same with two roles' formations for an occasion, and their names in the result.
game::combat::BattleRecord fightOut(const Role& left, const Role& right,
                                    game::BattleType type = game::BattleType::PVP);

/// Of a fight that the client reports (see `game::fightStars`).
int starsOf(const pb::BattleRecord& rcd);
bool isWon(const pb::BattleRecord& rcd);
/// The damage that the player's side has done in it.
int64_t dealtIn(const pb::BattleRecord& rcd);
/// Reports the monsters that have fallen in it.
void reportSlain(Role& role, const pb::BattleRecord& rcd);
/// Gives each pet of a formation experience, up to the leader's level; gives them as they are now.
google::protobuf::RepeatedPtrField<pb::Pet> trainParty(Role& role, Trade& trade,
                                                       game::BattleType type, int64_t exp);

}  // namespace server
