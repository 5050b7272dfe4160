#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/PopupBaseView.h"

namespace game {
struct PlayerBrief;
struct RoleSnapshot;
}  // namespace game

namespace game::friends {

/// A pop-up about another player, as the friend list and the chat show it.
class PlayerCard : public PopupBaseView {
protected:
    /// Null leaves the card blank.
    void showPlayer(const RoleSnapshot* player);
    /// These stand side by side; the others hide.
    void showButtons(const std::vector<std::string>& names);

    /// Closes the card, and shows the private chat.
    void chatWith(const PlayerBrief& partner);
};

}  // namespace game::friends
