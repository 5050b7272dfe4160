#pragma once

#include <memory>

#include "app/extension/mvc/Controller.h"

namespace game::ex {
class TabNode;
}

namespace game::developer {

/// A sandbox for tabs, long lists, several screens of one kind and the cache of closed ones.
class BagUIController : public Controller {
private:
    void viewDidLoad() override;
    void init() override;
    void addTabs();
    void popParent(bool remove);

    std::shared_ptr<ex::TabNode> tabs_;
};

}  // namespace game::developer
