#pragma once

#include <functional>

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// A picture that curls away to the left like the page of a book, or comes back.
class PageTurn : public Node {
public:
    PageTurn(Picture page, Size size);

    /// Both take half a second, then call back.
    void turnAway(std::function<void()> done = {}) { turnTo(1, std::move(done)); }
    void turnBack(std::function<void()> done = {}) { turnTo(0, std::move(done)); }
    /// From 0, flat, to 1, gone.
    double turned() const { return turned_; }
    void setTurned(double turned) { turned_ = turned; }

    const char* kind() const override { return "page turn"; }

protected:
    PageTurn(const PageTurn&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new PageTurn(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    void turnTo(double end, std::function<void()> done);
    MeshPoint point(double across, double up) const;

    Picture page_;
    double turned_ = 0;
};

}  // namespace engine
