#pragma once

#include <cstdint>
#include <memory>

#include "app/extension/mvc/Screen.h"

namespace engine {
class Node;
}

/// The town and its menu.
namespace game::town {

struct MainOptions {
    std::weak_ptr<engine::Node> loading;  ///< the SceneLoading on top, which the town starts
};
inline constexpr Screen<MainOptions> MAIN{"Main"};
/// The scene behind a change of role.
inline constexpr Screen<> MAIN_EMPTY{"MainEmpty"};
/// The prologue.
inline constexpr Screen<> DREAM{"Dream"};

/// The cards that lead into a campsite's story.
inline constexpr Screen<> MAIN_STORY{"MainStory"};
struct MainEntranceOptions {
    std::weak_ptr<engine::Node> sceneNode;  ///< of the town, which it zooms out
};
inline constexpr Screen<MainEntranceOptions> MAIN_ENTRANCE{"MainEntrance"};
/// The pets who follow the leader.
inline constexpr Screen<> MAIN_PET_LIST{"MainPetList"};

inline constexpr Screen<> MAIN_MENU{"MainMenu"};

/// Coins and stamina for diamonds.
inline constexpr Screen<> MAIN_BUY_COIN{"MainBuyCoin"};
inline constexpr Screen<> MAIN_BUY_POWER{"MainBuyPower"};
struct CoinResultOptions {
    int64_t reward = 0;  ///< the coins that were bought
};
inline constexpr Screen<CoinResultOptions> MAIN_COIN_RESULT{"MainCoinResult"};

/// The profile, and behind it: a new name, the sound switches, a gift code.
inline constexpr Screen<> USER_DETAIL{"UserDetail"};
inline constexpr Screen<> MAIN_EDIT{"MainEdit"};
inline constexpr Screen<> AUDIO_SET{"AudioSet"};
inline constexpr Screen<> CDKEY_DIALOG{"CDKeyDialog"};

}  // namespace game::town
