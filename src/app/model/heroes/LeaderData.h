#pragma once

#include <optional>

#include "app/config/heroes/TeamRules.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

/// The player's own hero.
class LeaderData : public HeroRecord {
public:
    /// Levels, as players call them, for the result screen of a fight.
    struct LevelUp {
        int prevLv = 0;
        int curLv = 0;
    };

    bool activityShowed = false;  ///< the pop-up of activities was shown after this login

    /// Posts UPDATE_EXP.
    void up(int64_t newExp);
    /// The leader as the server has sent it; what a message leaves out is taken from the present
    /// leader before. Posts UPDATE_LEADER.
    void sync(HeroRecord hero);
    /// Posts UPDATE_LEADER. What is given in `shown` waits until a result screen takes it.
    void levelUp(int newLevel, int64_t newExp, std::optional<LevelUp> shown = {});
    std::optional<LevelUp> clearLevelUpData();

    /// Puts a piece in the place of the worn one with its guid and posts GROW_LEADER_EQUIP_SYNCED;
    /// false when it isn't worn.
    bool syncEquipOn(const EquipRecord& equip);
    /// Of the leader or of a pet.
    void syncFate(int64_t character, FateList fates);

    /// Places of the formation that the leader's level opens.
    OpenPlaces getActiveCount() const;

private:
    std::optional<LevelUp> levelUpData_;
};

}  // namespace game
