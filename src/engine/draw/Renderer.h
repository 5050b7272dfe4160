#pragma once

#include <functional>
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
        OneMinusOtherColor,
        OtherAlpha,
        OneMinusOtherAlpha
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

    /// Clears the bound target and starts a picture on it; `screen` points fill the given pixels.
    /// Textures have their first line at the top, so what is drawn into them is drawn upside down.
    void begin(Size screen, const Rect& pixels, Color background = BLACK, bool upsideDown = false);
    void end();

    /// A picture stretched over an area of the node's space.
    void picture(const Picture& picture, const Rect& area, const Look& look, Blend blend = {});
    /// As a nine-slice; on areas smaller than its borders these shrink in proportion.
    void sliced(const Picture& whole, const Borders& borders, const Rect& area, const Look& look,
                Blend blend = {});
    void fill(const Rect& area, Color color, const Look& look, Blend blend = {});
    /// Triangles, three indices each.
    void mesh(const TexturePtr& texture, std::span<const MeshPoint> points,
              std::span<const uint16_t> triangles, const Look& look, Blend blend = {});

    /// Only what lies in the rectangle of a node's space shows until the clip is popped.
    void pushClip(const Rect& rect, const Transform& toScreen);
    void popClip();
    /// Only what lies where `drawShape` draws shows, or only what lies elsewhere. Of the shape
    /// counts what is more opaque than the threshold (0 to 1). Up to eight inside one another.
    void pushStencil(const std::function<void()>& drawShape, double threshold, bool inverted);
    void popStencil();
    /// What follows is seen in perspective.
    void pushProjection(const Projection& projection);
    void popProjection();

    /// The resolution, for what must be as sharp as the screen.
    double pixelsPerPoint() const { return pixels_.height / screen_.height; }
    /// The pixel corner nearest to a screen point.
    Vec2 toWholePixel(Vec2 screenPoint) const;

    void flush();
    /// Since the window was opened.
    int drawCalls() const { return drawCalls_; }

private:
    struct Vertex {
        float x, y, u, v;
        uint8_t tint[4];
    };
    /// One for each effect, and one that leaves out what is transparent, for stencils.
    struct Program {
        unsigned id = 0;
        int view = -1, texel = -1, region = -1, threshold = -1, radius = -1, outline = -1;
    };
    struct Clip {
        Rect rect;     ///< what all clips up to this one leave, on the screen
        bool stencil;  ///< a turned rectangle, which also is a stencil
    };
    struct Stencil {
        uint8_t bit;
        bool inverted;
    };

    void use(const TexturePtr& texture, Effect effect, Blend blend, size_t points);
    void addPicture(const Picture& picture, const Rect& area, const Look& look, Blend blend);
    void applyClip();
    void applyStencils();
    void setView();
    Program& program();

    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
    std::vector<Clip> clips_;
    std::vector<Stencil> stencils_;
    std::vector<Projection> projections_;
    Program programs_[5];
    TexturePtr texture_;
    Effect effect_ = Effect::None;
    Blend blend_;
    Rect region_;  ///< of the picture in its texture, for effects that look at neighbours
    Size screen_;
    Rect pixels_;
    float view_[9] = {};  ///< from screen points to the card's own
    double threshold_ = 0;
    int drawCalls_ = 0;
    bool upsideDown_ = false, shapingStencil_ = false;
};

}  // namespace engine
