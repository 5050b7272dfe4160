#pragma once

#include "app/module/challenge/groupbattle/Chat.h"

namespace game::battle {

class BattleController;

/// The overlay of a group battle: a panel until all players are there, and what they call out to
/// each other.
class GroupBattleMediator : public Mediator {
public:
    explicit GroupBattleMediator(BattleController& scene) : scene_(scene) {}

    void init() override;
    void onEnter() override;

private:
    void showMessage(int64_t text, int position) const;

    BattleController& scene_;
    std::vector<groupbattle::Chat::Line> chats_;
};

}  // namespace game::battle
