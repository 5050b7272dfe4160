#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::heirlooms {

/// An heirloom has woken: the team's power before and after.
class InheritSuccess : public PopupBaseView {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void init() override;
};

}  // namespace game::heirlooms
