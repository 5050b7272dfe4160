#pragma once

#include <vector>

#include "app/config/heroes/Units.h"
#include "app/config/heroes/growth/Levels.h"
#include "app/model/TimeData.h"
#include "app/model/goods/EquipRecord.h"
#include "app/model/heroes/AttrBonus.h"

namespace game {

/// Stands for the player's own leader wherever a character's id is asked for: in formations, in
/// requests, in `getPet`.
constexpr int64_t LEADER = 1;

/// A bond with companions or equipment.
struct Fate {
    int64_t id = 0;
    bool enable = false;
    std::vector<int64_t> factor_list;  ///< unused
};
struct FateList {
    std::vector<Fate> fates;
    AttrBonus attr_bonus;
};

/// The levels in the four kinds of awakening; -1 for one that the server leaves out, since the
/// character hasn't got it.
struct Awakening {
    int lijx_lv = -1;
    int jingjx_lv = -1;
    int libz_lv = -1;
    int jingbz_lv = -1;
    bool state = false;  ///< the character has awoken

    std::array<int, 4> list() const { return {lijx_lv, jingjx_lv, libz_lv, jingbz_lv}; }
};

/// A guild artifact in use.
struct WornArtifact {
    int64_t guid = 0;
    bool is_show = false;  ///< its look covers that of the equipment
};

/// Somebody who fights: the player's leader, a pet, or another player's hero or pet.
///
/// The cards in the equipment are not here: the player's are `ixo.user->cards`, and whoever shows
/// somebody else's character has got their cards with it.
struct CharacterRecord {
    struct Feeding {
        int level = 0;
        int64_t exp = 0;
    };

    int64_t id = 0;  ///< a row of Character
    int level = 0;   ///< before the first rebirth; see showLv and totalLv
    int64_t exp = 0;
    int star = 0;
    int evolve = 0;  ///< the step of quality
    int64_t power = 0;
    std::vector<Learned> skill_list;
    std::vector<Learned> talent_list;
    EquipSlots equip_list;
    FateList fate_list;
    Awakening awakedata;
    std::vector<WornArtifact> equip_artifact_list;
    Feeding feed;
    std::vector<int> reincarnat_lev;  ///< the level reached since each rebirth
    int64_t destiny = 0;  ///< the skill that a destiny weapon has put in the place of the combo

    const Learned* getSkillById(int64_t skill) const;
    const Learned* getTalentById(int64_t talent) const;

    int rebornLv() const { return int(reincarnat_lev.size()); }
    /// The level since the last rebirth, as players call it.
    int showLv() const { return shownLevel(level, reincarnat_lev); }
    /// The level that goes on counting through rebirths.
    int totalLv() const { return totalLevel(level, reincarnat_lev); }

    /// Lends the skill of a destiny weapon while it is worn, and takes it back. To be called
    /// whenever skills or equipment were replaced; calling it again changes nothing.
    void syncDestiny();
};

/// A player's leader, who shows more than pets do.
struct HeroRecord : CharacterRecord {
    /// The look of an artifact that covers a piece of equipment.
    struct Cover {
        int64_t id = 0;
        ServerTime expire;
        bool show = false;
    };
    struct Covers {
        Cover weapon;
        Cover wing;
        Cover head;
    };

    Covers override_avatar;
    std::vector<int64_t> followpets;  ///< walk behind the leader in town; 0 for an empty place

    int64_t weapon() const { return equip_list.id(Seat::WEAPON); }  ///< unused
    int64_t wing() const { return equip_list.id(Seat::WING); }      ///< unused
    int64_t head() const { return equip_list.id(Seat::HEAD); }      ///< unused
};

}  // namespace game
