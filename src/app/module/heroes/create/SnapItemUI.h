#pragma once

#include <functional>
#include <memory>

#include "app/extension/mvc/View.h"

namespace game {
struct RoleSnapshot;
}
namespace game::story {
class CharacterNPC;
}

namespace game::create {

/// One of an account's three slots: a hero with name and level, or room for a new one.
class SnapItemUI : public View {
public:
    /// Without a role it is empty. A tap calls back in either case.
    SnapItemUI(const RoleSnapshot* role, std::function<void()> tapped);

    void setSelected(bool selected);

private:
    void showRole(const RoleSnapshot& role);
    void showName(const RoleSnapshot& role);

    std::shared_ptr<story::CharacterNPC> figure_;
};

}  // namespace game::create
