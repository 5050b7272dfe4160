/*
 * Builds a shared battle record from the server's message and the game's tables. A `BadRecord` is
 * logged, shown to the player as a tip and answered with null; other exceptions pass through.
 */
#include "app/services/battle/DecidedFight.h"

#include "app/Registry.h"
#include "app/combat/record/RecordCheck.h"
#include "app/manager/GameManager.h"
#include "engine/base/Log.h"

namespace game {

std::shared_ptr<combat::BattleRecord> receiveFight(const pb::BattleRecord& rcd) {
    try {
        return std::make_shared<combat::BattleRecord>(combat::receiveRecord(*ixo.data, rcd));
    } catch (const combat::BadRecord& fault) {
        engine::logWarning("battle", fault.what());
        ixo.game->showTip(ixo.text("battle.cannot_show"));
        return nullptr;
    }
}

}  // namespace game
