#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/social/MarriageData.h"

namespace pb {
class ProPoseReplyResp;
}

namespace game::marriage {

/// One proposal with its ring: to be answered, or the own one with its answer so far.
class ProposeController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void refresh();
    void answer(bool yes);
    void onAccepted(const std::string& proposer, const pb::ProPoseReplyResp& resp);

    MarriageMessage message_;
};

}  // namespace game::marriage
