#pragma once

#include <memory>

#include "app/extension/mvc/PopupBaseView.h"

namespace game::common {
class LvLabel;
class RoleAniWithEff;
class VipIcon;
}  // namespace game::common

namespace game::town {

/// The player's leader and account at a glance, and the way to the personal settings.
class UserDetailController : public PopupBaseView {
private:
    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override;
    void closeSelf() override { popSelf(); }

    void showName();
    void showLeader();
    void askToChangeSex();
    void changeSex();

    std::shared_ptr<common::LvLabel> level_;
    std::shared_ptr<common::VipIcon> vip_;
    std::shared_ptr<common::RoleAniWithEff> figure_;
};

}  // namespace game::town
