#pragma once

#include "app/config/guild/Fortress_gh.h"
#include "app/manager/SubController.h"
#include "app/module/guild/Scene.h"

namespace game::guild {

/// The chapters of the guild's campaign, counted from 1, and how far each has come.
class PveUIController : public SubController, public PveScreen {
public:
    PveUIController();

    void refresh() override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    /// Null where the layout has none.
    engine::Node* buttonOf(int chapter) const;
    int lastOpenChapter() const;
    void showChapter(int number, const Fortress_ghRow& chapter, engine::Node& button);
    void select(int number);
    void enter();

    int selected_ = 0;
};

}  // namespace game::guild
