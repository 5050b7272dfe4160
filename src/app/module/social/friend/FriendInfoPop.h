#pragma once

#include "app/module/social/friend/Options.h"
#include "app/module/social/friend/PlayerCard.h"

namespace game::friends {

/// The card of a friend, an applicant or a player who was searched for.
class FriendInfoPop : public PlayerCard {
    void viewDidLoad() override;
    void init() override;

    void chat(const FriendRecord& player);
    void check(const FriendRecord& player);
    void fight(const FriendRecord& player);
    void unfriend(const FriendRecord& player);
    void befriend(const FriendRecord& player);
    /// For a reply: posts the event, and closes the card if it still shows that player.
    std::function<void()> finish(const Event<>& event, const std::string& name);

    const std::optional<FriendRecord>& player() const { return arguments(FRIEND_INFO).data; }
};

}  // namespace game::friends
