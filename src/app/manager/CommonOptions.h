#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {
class Node;
}

/// The options of screens that the whole game opens.
namespace game {

/// Of "Message" and "Alert".
struct MessageOptions {
    std::string title;  ///< may carry markup; a plain heading when empty
    std::string msg;
    std::function<void(bool confirmed)> cb;  ///< the box closes by itself
    std::string label1;                      ///< on the button that cancels
    std::string label2;                      ///< on the button that confirms
};

struct WaitingOptions {
    std::string msg = "...";
    std::string dialog_pos;  ///< "top", "bottom", or else the middle
};

struct ConnectAlertOptions {
    bool is_back_login = false;  ///< connecting again isn't offered
    int err_code = 0;
};

struct LoadingOptions {
    std::weak_ptr<engine::Node> dataSource;  ///< the screen that loads
    int image_index = 0;                     ///< 0 for any
};

struct BattleLevelUpOptions {
    int prevLv = 0;  ///< levels count on through rebirths
    int curLv = 0;
    int tp = 0;  ///< stamina that came with it, 0 for none
    std::function<void()> onClose;
};

struct GuildArtifactReceiveOptions {
    int64_t artifact = 0;  ///< guid of one that the guild has lent to the player
};

/// Of "Tip" and "Buy".
struct TipOptions {
    std::shared_ptr<engine::Node> tip;
};

/// Of the screens where a publisher asks for the player's account.
struct PublisherOptions {
    std::string panelname;  ///< "firstpanel", "startpanel" …
};

struct DiamondAffirmOptions {
    int tp = 1;  ///< what is short: 1 coins, 2 diamonds
};

/// Of "PayAgree", the terms that some countries want to be read before each purchase.
struct PayAgreeOptions {
    std::function<void(bool agreed)> callback;
};

struct SelectRoleOptions {
    bool ischange = false;  ///< the player comes back from the world
};

struct SummonOptions {
    int page = 1;
};

struct ShopOptions {
    int type = 1;
};

}  // namespace game
