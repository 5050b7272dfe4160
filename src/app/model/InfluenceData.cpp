/*
 * Tells the war's phase by the clock; asking whether the player can sign up renews `status` as
 * well.
 */
#include "app/model/InfluenceData.h"

#include "app/Registry.h"
#include "app/model/GameSettings.h"

namespace game {

WarStatus InfluenceData::updateStatus() {
    return status = warPhaseAt(ixo.time->nowtime().seconds).status;
}

bool InfluenceData::enbleSignup() { return updateStatus() == WarStatus::SIGN_UP && !isSignUp(); }

bool InfluenceData::checkHasRedPoint() { return enbleSignup(); }

// Any stored value counts, even an empty one.
bool InfluenceData::getAnimFLag() { return ixo.sets->getRole("inf_playAnim").has_value(); }

}  // namespace game
