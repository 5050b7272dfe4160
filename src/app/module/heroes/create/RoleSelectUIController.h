#pragma once

#include <array>
#include <memory>

#include "app/extension/mvc/Controller.h"

namespace game::create {

class SnapItemUI;

/// The account's three roles on the quay: one is chosen to play, or a free place to make one.
class SelectUIController : public Controller {
private:
    void viewDidLoad() override;
    void onEnter() override;

    void addBackdrop();
    void addSlots();
    void select(int slot);
    void create(int slot);
    void requestRole();
    void roleArrived();
    void askFriends();
    void enterWorld();
    void back();

    std::array<std::shared_ptr<SnapItemUI>, 3> slots_;
    int selectedIndex_ = 0;  ///< from 1; 0 for none
    int arrivedIndex_ = 0;   ///< the role that the server has let in
    bool entered_ = false;
};

}  // namespace game::create
