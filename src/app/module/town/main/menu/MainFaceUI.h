#pragma once

#include <memory>

#include "app/extension/mvc/View.h"

namespace game::common {
class ImageNumber;
class LvLabel;
class VipIcon;
}  // namespace game::common

namespace game::town {

/// The player's portrait, name, levels and power in the menu's corner; a tap opens the profile.
class MainFaceUI : public View {
public:
    MainFaceUI();

private:
    void entered() override;
    void updateInfo();
    void updateFace();

    std::shared_ptr<common::LvLabel> level_;
    std::shared_ptr<common::VipIcon> vip_;
    std::shared_ptr<common::ImageNumber> power_;
};

}  // namespace game::town
