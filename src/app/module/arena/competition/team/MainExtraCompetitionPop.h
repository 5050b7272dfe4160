#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::competition {

/// What the player can do with another member: befriend him, talk to him, look at him.
class MainExtraCompetitionPop : public PopupBaseView {
private:
    void viewDidLoad() override;
    void init() override;
    void addFriend() const;
    void talk() const;
};

}  // namespace game::competition
