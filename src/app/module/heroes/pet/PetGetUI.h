#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::pet {

/// Out of a white flash steps the pet that was just made.
class PetGetUI : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;

    void reveal();
    void loadFigure();

    int64_t rid_ = 0;
    int qua_ = 0;
};

}  // namespace game::pet
