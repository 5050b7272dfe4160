#pragma once

#include "app/extension/mvc/Controller.h"

namespace pb {
class GetRoleBaseResp;
}

namespace game::friends {

/// Another player's leader and team; a tap on one of them shows the details.
class FriendCheckPop : public Controller {
    void viewDidLoad() override;
    void init() override;

    void showLeader(const std::string& name, const pb::GetRoleBaseResp& role);
    void showPets(const std::string& name, const pb::GetRoleBaseResp& role);
};

}  // namespace game::friends
