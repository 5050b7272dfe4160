#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Turns its children out of the screen, about the horizontal or the vertical axis through its
/// anchor. They are seen in perspective, and touches find them where they are seen.
class Tilt : public Node {
public:
    /// Degrees. About the horizontal axis a negative tilt leans the top edge away; about the
    /// vertical one it leans the right edge away.
    double horizontal() const { return horizontal_; }
    void setHorizontal(double degrees) { horizontal_ = degrees; }
    double vertical() const { return vertical_; }
    void setVertical(double degrees) { vertical_ = degrees; }

    const char* kind() const override { return "tilt"; }
    std::optional<Projection> projection() const override;
    void visit(Renderer& renderer, const Look& parent) override;

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new Tilt(*this)); }

private:
    double horizontal_ = 0, vertical_ = 0;
};

/// For Tilt nodes; others stay as they are.
namespace act {

Action tiltTo(double seconds, double horizontal, double vertical);

}  // namespace act

}  // namespace engine
