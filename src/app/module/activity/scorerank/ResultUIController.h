#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/common/figures/Slabs.h"

namespace game::activity {

/// Reveals what a summon for a score has brought, and offers the same once more.
class ResultUIController : public Controller {
    void adjust(ScreenOptions& options) override { options.viewTransition = ViewTransition::NONE; }
    void viewDidLoad() override;
    void init() override;
    bool guideReady() const override { return revealed(); }
    GuideButton getGuideButton(std::string_view name) override;

    bool revealed() const { return hasView() && view().get("controls").visible(); }
    void showScore();

    std::shared_ptr<common::Slabs> slabs_;
};

}  // namespace game::activity
