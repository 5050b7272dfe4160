#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/PopupBaseView.h"

namespace game {
struct ChatPerson;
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
    void chatWith(const ChatPerson& partner);
};

/// Opens the chat, or brings it to the front.
void openPrivateChat(const ChatPerson& partner);

}  // namespace game::friends
