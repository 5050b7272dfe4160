#pragma once

#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Look.h"

namespace engine {

/// How a picture is laid over what is behind it. Textures are premultiplied, so "straight" and
/// "premultiplied" are one way here, and additive pictures fade with their opacity.
struct Blend {
    enum class Factor : uint8_t {
        Zero,
        One,
        Alpha,
        OneMinusAlpha,
        Color,
        OneMinusColor,
        OtherColor,
        OneMinusOtherColor
    };
    Factor source = Factor::One;
    Factor target = Factor::OneMinusAlpha;
    bool operator==(const Blend&) const = default;
};

namespace blend {
inline constexpr Blend NORMAL{};
inline constexpr Blend ADDITIVE{Blend::Factor::One, Blend::Factor::One};
inline constexpr Blend OPAQUE{Blend::Factor::One, Blend::Factor::Zero};
}  // namespace blend

/// The borders of a nine-slice in pixels of its picture: corners keep their size, the rest
/// stretches.
struct Borders {
    double left = 0, top = 0, right = 0, bottom = 0;
    static Borders thirds(Size size) {
        return {size.width / 3, size.height / 3, size.width / 3, size.height / 3};
    }
};

/// A corner of a triangle in the node's space; u and v from 0 to 1, from the texture's top left.
struct MeshPoint {
    Vec2 place;
    double u = 0, v = 0;
    Color tint;
};

/// Collects what the nodes draw and sends it in as few draw calls as possible: consecutive pictures
/// with the same texture, blending, effect and clip share one.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// Starts a picture on the bound target; `screen` points fill the given pixels.
    void begin(Size screen, const Rect& pixels);
    void end() { flush(); }

    /// A picture stretched over an area of the node's space.
    void picture(const Picture& picture, const Rect& area, const Look& look, Blend blend = {});
    /// As a nine-slice; on areas smaller than its borders these shrink in proportion.
    void sliced(const Picture& picture, const Borders& borders, const Rect& area, const Look& look,
                Blend blend = {});
    void fill(const Rect& area, Color color, const Look& look, Blend blend = {});
    /// Triangles, three indices each.
    void mesh(const TexturePtr& texture, std::span<const MeshPoint> points,
              std::span<const uint16_t> triangles, const Look& look, Blend blend = {});

    /// Only what lies in the rectangle (screen points) shows until the clip is popped.
    void pushClip(const Rect& screenRect);
    void popClip();

    /// The resolution, for what must be as sharp as the screen.
    double pixelsPerPoint() const { return pixels_.height / screen_.height; }
    /// The pixel corner nearest to a screen point.
    Vec2 toWholePixel(Vec2 screenPoint) const;

    void flush();
    /// Of the last whole frame.
    int drawCalls() const { return lastDrawCalls_; }

private:
    struct Vertex {
        float x, y, u, v;
        uint8_t tint[4];
    };
    struct Program {
        unsigned id = 0;
        int screen = -1, texel = -1;
    };

    void use(const TexturePtr& texture, Effect effect, Blend blend, size_t points);
    void applyClip();
    Program& program(Effect effect);

    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
    std::vector<Rect> clips_;
    Program programs_[4];
    TexturePtr texture_;
    Effect effect_ = Effect::None;
    Blend blend_;
    Size screen_;
    Rect pixels_;
    unsigned buffers_[2] = {};
    int drawCalls_ = 0, lastDrawCalls_ = 0;
};

}  // namespace engine
