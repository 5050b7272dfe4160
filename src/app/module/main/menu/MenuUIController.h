#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::town {

/// The main menu, which lies over the town and lets the touches beside its buttons through.
class MenuUIController : public Controller {
public:
    void setMenuVisible(bool visible);
    bool menuVisible() const { return view().visible(); }

    /// Where coins, diamonds and stamina are counted: gains fly there.
    engine::Node& getOrunIcon() const { return view().get("zcoinButton"); }
    engine::Node& getDiamondIcon() const { return view().get("diamondButton"); }
    engine::Node& getPhypowerIcon() const { return view().get("phypower"); }

    GuideButton getGuideButton(std::string_view name) override;
};

}  // namespace game::town
