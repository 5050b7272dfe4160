#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/config/goods/Shop_Currency.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/goods/IconData.h"

namespace engine {
class Node;
}

namespace game {
class Controller;
}

/// The dialogs, covers and tips that the whole game opens.
namespace game::common {

struct MessageOptions {
    std::string title;  ///< may carry markup; a plain heading when empty
    std::string msg;
    std::function<void(bool confirmed)> cb;  ///< the box closes by itself
    std::string label1;                      ///< on the button that cancels
    std::string label2;                      ///< on the button that confirms
};
inline constexpr Screen<MessageOptions> MESSAGE{"Message"};
inline constexpr Screen<MessageOptions> ALERT{"Alert"};

struct WaitingOptions {
    std::string msg = "...";
    std::string dialog_pos;  ///< "top", "bottom", or else the middle
};
inline constexpr Screen<WaitingOptions> WAITING_DIALOG{"WaitingDialog"};

struct ConnectAlertOptions {
    bool is_back_login = false;  ///< connecting again isn't offered
    int err_code = 0;
};
inline constexpr Screen<ConnectAlertOptions> CONNECT_ALERT{"ConnectAlert"};
inline constexpr Screen<> REQUEST_ALERT{"RequestAlert"};

struct LoadingOptions {
    std::weak_ptr<engine::Node> dataSource;  ///< the screen that loads
    int image_index = 0;                     ///< 0 for any
};
inline constexpr Screen<LoadingOptions> LOADING{"Loading"};
inline constexpr Screen<> DATA_LOADING{"DataLoading"};

/// Which sounds are loaded on the way, in place of those that were needed before.
enum class SoundPlan { NONE, BATTLE, TOWN };

struct SceneLoadingOptions {
    std::vector<std::string> images;  ///< files to load, as a Preloader takes them
    int otherCount = 0;               ///< further steps, which the caller reports itself
    bool request_camp = false;        ///< tells the stories first that the player is coming
    SoundPlan audiopreload = SoundPlan::NONE;
};
inline constexpr Screen<SceneLoadingOptions> SCENE_LOADING{"SceneLoading"};

struct TipOptions {
    std::shared_ptr<engine::Node> tip;
};
inline constexpr Screen<TipOptions> TIP{"Tip"};
inline constexpr Screen<TipOptions> BUY{"Buy"};

// Call-outs of the currencies.
inline constexpr Screen<> PHY_POWER_TIP{"PhyPowerTip"};
inline constexpr Screen<> ORUN_TIP{"OrunTip"};
inline constexpr Screen<> DIAMOND_TIP{"DiamondTip"};

/// Stamina potions, for a player who is short of stamina and holds one.
inline constexpr Screen<> EXCHANGE_POWER{"ExchangePower"};

/// Where an item or equipment can be obtained.
struct DropDetailOptions {
    IconData item;
    std::optional<int64_t> num = {};  ///< how many the player still needs
};
inline constexpr Screen<DropDetailOptions> DROP_DETAIL{"DropDetail"};

/// What a chest holds, and the button that claims it.
struct ChestOptions {
    std::string title;
    std::vector<ItemCount> drop;
    std::function<void(Controller& chest)> onOpen = {};  ///< claims, and closes the screen
    bool disabled = false;                               ///< it can't be claimed yet
};
inline constexpr Screen<ChestOptions> CHEST{"Chest"};

struct DiamondAffirmOptions {
    enum Short { COINS = 1, DIAMONDS } tp = COINS;
};
inline constexpr Screen<DiamondAffirmOptions> DIAMOND_AFFIRM{"DiamondAffirm"};

struct ShopOptions {
    Shop_CurrencyRow::Shop type = Shop_CurrencyRow::ARENA;
};
inline constexpr Screen<ShopOptions> SHOP{"Shop"};

}  // namespace game::common
