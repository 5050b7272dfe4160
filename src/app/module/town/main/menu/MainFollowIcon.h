#pragma once

#include "app/module/common/icons/CharIcon.h"

namespace game::town {

/// A pet's icon, with a tick while it follows the leader.
class MainFollowIcon : public common::CharIcon {
public:
    explicit MainFollowIcon(common::IconOptions options = {});

    void setInTeam(bool follows) override { flag_->setVisible(follows); }

private:
    engine::NodePtr flag_;
};

}  // namespace game::town
