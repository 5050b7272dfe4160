#pragma once

#include "engine/scene/Node.h"

namespace game {

class View;

/// The banner that tells of a completed achievement. Its position is its centre.
class AchiShow : public engine::Node {
public:
    AchiShow();

    /// It hides again when its effect has played. An id without a row ends it at once.
    void start(int64_t achievement);
    bool getIsEnd() const { return ended_; }

    const char* kind() const override { return "achievement"; }

private:
    void end();

    std::shared_ptr<View> view_;
    bool ended_ = false;
};

}  // namespace game
