#pragma once

#include <vector>

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// Lines and areas of one colour each, with smooth edges, in the node's own space. They can be
/// cleared and drawn again at any time.
class Shapes : public Node {
public:
    void drawLine(Vec2 from, Vec2 to, double width, Color color);  ///< unused
    void drawLines(std::vector<Vec2> points, double width, Color color);
    void drawRect(const Rect& rect, double width, Color color);              ///< unused
    void fillRect(const Rect& rect, Color color);                            ///< unused
    void drawCircle(Vec2 centre, double radius, double width, Color color);  ///< unused
    void fillCircle(Vec2 centre, double radius, Color color);                ///< unused
    void drawPolygon(std::vector<Vec2> corners, double width, Color color);
    /// Any polygon that doesn't cross itself.
    void fillPolygon(std::vector<Vec2> corners, Color color);
    void clear();  ///< unused

    const char* kind() const override { return "shapes"; }

protected:
    void draw(Renderer& renderer, const Look& look) override;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Shapes(*this)); }

private:
    enum class Kind : uint8_t { Area, Ring, Line };
    struct Edge {
        double distance;
        Color color;
    };
    struct Shape {
        Kind kind;
        std::vector<Vec2> points;
        double width;
        Color color;
        std::vector<MeshPoint> corners = {};
        std::vector<uint16_t> triangles = {};

        void makeMesh(double pixel);
        void addArea(double pixel);
        void addStroke(double pixel);
        void addBand(const std::vector<Vec2>& line, const std::vector<Vec2>& out, Edge inner,
                     Edge outer);
    };

    void add(Kind kind, std::vector<Vec2> points, double width, Color color);

    std::vector<Shape> shapes_;
    double pixel_ = 0;  ///< the size of a pixel for which the triangles were made; 0 for none
};

}  // namespace engine
