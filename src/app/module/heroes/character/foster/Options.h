#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "app/config/heroes/growth/TalentRules.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/heroes/CharacterRecord.h"

/// The pop-ups of the growth panels. A `rid` is one of the player's pets, or the leader by LEADER
/// or by his character.
namespace game::character {

struct HeroOptions {
    int64_t rid = LEADER;
};
inline constexpr Screen<HeroOptions> STAR_LVL_UP{"StarLvlUp"};
inline constexpr Screen<HeroOptions> AWAKE_SUCCESS_POP{"AwakeSuccessPop"};
inline constexpr Screen<HeroOptions> CHIP_LESS_GET{"ChipLessGet"};

struct RebirthOptions {
    int64_t id = LEADER;
};
inline constexpr Screen<RebirthOptions> REIN_SUCCESS_POP{"ReinSuccessPop"};

/// Opened when the hero has grown already.
struct QualityResultOptions {
    enum Style { ADVANCEMENT = 1, JOB_CHANGE = 2 };
    Style style = ADVANCEMENT;
    int64_t rid = LEADER;
};
inline constexpr Screen<QualityResultOptions> QUALITY_LVL_UP{"QualityLvlUp"};

inline constexpr Screen<> LVL_UP_BUY_ITEM{"LvlUpBuyItem"};

struct StarDesOptions {
    int64_t rid = LEADER;
    int star = 1;
};
inline constexpr Screen<StarDesOptions> STAR_DES_POP{"StarDesPop"};

struct AwakeAttriOptions {
    int index = 1;  ///< the kind of awakening, 1 to 4
    int64_t rid = LEADER;
};
inline constexpr Screen<AwakeAttriOptions> AWAKE_ATTRI{"AwakeAttri"};

struct ChipExchangeOptions {
    int64_t rid = LEADER;
    int cost = 0;   ///< chips for a level of awakening; 0: it is about the next star
    int index = 0;  ///< the kind of awakening
};
inline constexpr Screen<ChipExchangeOptions> CHIP_EXCHANGE_POP{"ChipExchangePop"};

/// Asks before universal chips are spent.
struct ChipFirmOptions {
    enum Purpose { STAR = 1, EXCHANGE = 2, AWAKENING = 3 };
    Purpose tp = STAR;
    int64_t num = 0;
    int64_t rid = LEADER;
    std::function<void()> cb = {};
};
inline constexpr Screen<ChipFirmOptions> CHIP_EXCHANGE_FIRM_POP{"ChipExchangeFirmPop"};

struct TalentOptions {
    int64_t rid = LEADER;
    int64_t id = 0;
    TalentPlace place = {};                ///< looked up when its page is 0
    std::optional<TalentView> value = {};  ///< in place of the talent's real state
};
inline constexpr Screen<TalentOptions> TALENT_LVLUP{"TalentLvlup"};
inline constexpr Screen<> TALENT_EXPLAIN{"TalentExplain"};

struct SkillDesOptions {
    int64_t id = 0;
    int64_t rid = LEADER;
};
inline constexpr Screen<SkillDesOptions> SKILL_DES_POP{"SkillDesPop"};
inline constexpr Screen<> SKILL_MARK_RULE{"SkillMarkRule"};

}  // namespace game::character
