#pragma once

#include <cstdint>
#include <functional>

#include "app/config/battle/BattleType.h"
#include "app/extension/mvc/Screen.h"
#include "app/manager/BattleSwitch.h"

namespace pb {
class Leader;
class PVEResp;
class ResourceSync;
}  // namespace pb

/// The battle scene and its results.
namespace game::battle {

struct BattleOptions {
    int64_t stage = 0;
    BattleType type = {};
    BattleArgsPtr args = {};
    std::optional<std::vector<DropCell>> drop = {};  ///< without it no monster leaves anything
};
inline constexpr Screen<BattleOptions> BATTLE{"Battle"};

// Result screens never close themselves: `onComplete` takes the player away.

struct ExpResultOptions {
    std::shared_ptr<const pb::PVEResp> data;  ///< the screen applies `rsync` and `first_5star_rd`
    bool isRuin = false;
    std::function<void()> onComplete = {};
    std::function<void()> aniComplete = {};  ///< in its place, as soon as all has been shown
};
inline constexpr Screen<ExpResultOptions> BATTLE_EXP_RESULT{"BattleExpResult"};

/// What the player wants to do about a defeat.
enum class LoseChoice { CLOSE, NEW_PET, IMPROVE_PET, IMPROVE_EQUIPMENT };
struct LoseOptions {
    BattleType type = {};                                ///< unused
    std::shared_ptr<const pb::ResourceSync> rsync = {};  ///< both for the screen to apply, or null
    std::shared_ptr<const pb::Leader> leader = {};
    std::function<void(LoseChoice)> onComplete = {};
};
inline constexpr Screen<LoseOptions> BATTLE_LOSE{"BattleLose"};

struct DmgResultOptions {
    std::shared_ptr<const pb::ResourceSync> rsync;  ///< for the screen to apply, or null
    double damage = 0;
    std::function<void()> onComplete = {};
};
inline constexpr Screen<DmgResultOptions> BATTLE_DMG_RESULT{"BattleDmgResult"};
inline constexpr Screen<DmgResultOptions> BATTLE_WORLD_BOSS_RESULT{"BattleWorldBossResult"};
inline constexpr Screen<DmgResultOptions> BATTLE_GUILD_PVE_RESULT{"BattleGuildPveResult"};

struct PvpWinOptions {
    BattleArgsPtr data;  ///< with DuelArgs, whose `gains` are shown at the end
    std::vector<combat::Preview> roleList = {};  ///< empty when the fight wasn't shown
    BattleType type = {};
    combat::Result result = {};
    std::function<void()> onComplete = {};
};
inline constexpr Screen<PvpWinOptions> BATTLE_PVP_WIN{"BattlePvpWin"};

struct GuildPvpResultOptions {
    BattleArgsPtr data;   ///< one fight of the war; without it, the summary of a whole war:
    bool result = false;  ///< the player's guild has won it
    struct Info {
        int kill_num = 0;
        int killed_num = 0;
        int64_t total_damage = 0;
        int rank = 0;
        int level = 3;  ///< of the guild
    };
    std::optional<Info> info = {};
    std::function<void(Controller& screen)> onComplete = {};
};
inline constexpr Screen<GuildPvpResultOptions> BATTLE_GUILD_PVP_RESULT{"BattleGuildPvpResult"};

struct BattleLevelUpOptions {
    int prevLv = 0;  ///< levels count on through rebirths
    int curLv = 0;
    int tp = 0;  ///< stamina that came with it, 0 for none
    std::function<void()> onClose;
};
inline constexpr Screen<BattleLevelUpOptions> BATTLE_LEVEL_UP{"BattleLevelUp"};

/// The extra reward of a first victory with all stars; it has been applied already.
struct FirstRewardOptions {
    std::shared_ptr<const pb::ResourceSync> data;
    bool mvp = false;  ///< chooses the title
    std::function<void()> onClose = {};
};
inline constexpr Screen<FirstRewardOptions> BATTLE_FIRST_REWARD{"BattleFirstReward"};

/// A conversation of two.
struct TalkOptions {
    enum Side { NONE, LEFT, RIGHT };
    struct Line {
        Side speaker = NONE;
        std::string word;
    };
    std::vector<Line> conversations;
    std::string leftCharactorName = "LeftCharactor";
    std::string leftCharactorRes = "View/Battle/battle_talk_img_player.png";
    std::string rightCharactorName = "RightCharactor";
    std::string rightCharactorRes = "View/Battle/battle_talk_img_boss.png";
    std::function<void()> talkUIDidClose = {};
};
inline constexpr Screen<TalkOptions> BATTLE_TALK{"BattleTalk"};

}  // namespace game::battle
