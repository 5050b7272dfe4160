/*
 * Gathers the triangles of pictures, fills, nine-slices and meshes in one list of points and one
 * of indices, which flush() sends to OpenGL ES as a single draw call. Places are transformed and
 * tints premultiplied when they are added, but program, uniforms, texture and blending are set
 * only in flush(). So whatever changes the clip, stencil or view flushes first, and use() flushes
 * when texture, effect or blending change or the list is full. Drawing belongs between begin() and
 * end(), and each push needs its pop, in reverse order.
 */
#include "engine/draw/Renderer.h"

#include <GLES2/gl2.h>

#include <bit>
#include <utility>

#include "engine/base/Log.h"

namespace engine {

namespace {

// Indices have 16 bits, so a batch holds at most 65535 points and its highest index is 65534.
constexpr size_t MOST_POINTS = 0xFFFF;

// Goes before both shaders, since both declare `at` with PLACES.
const char* const PRECISION = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
#define PLACES highp
#else
#define PLACES mediump
#endif
)";

// The third row of the view ends up in w, by which the card divides; that is how a 3 by 3 matrix
// gives perspective.
const char* const VERTEX_SHADER = R"(
attribute vec2 place;
attribute vec2 texturePlace;
attribute vec4 tint;
uniform mat3 view;
varying PLACES vec2 at;
varying lowp vec4 tinted;
void main() {
    vec3 seen = view * vec3(place, 1.0);
    gl_Position = vec4(seen.xy, 0.0, seen.z);
    at = texturePlace;
    tinted = tint;
})";

/// Places in large textures need the finer numbers, where the card has them.
const char* const FRAGMENT_START = R"(
precision mediump float;
varying PLACES vec2 at;
varying lowp vec4 tinted;
uniform sampler2D picture;
uniform PLACES vec2 texel;
uniform PLACES vec4 region;
uniform float threshold;
uniform float radius;
uniform vec4 outline;
)";

/// By Effect::Kind: plain, grey, blur, outline; and the one that shapes stencils.
const char* const FRAGMENT_SHADERS[] = {
    R"(
void main() { gl_FragColor = texture2D(picture, at) * tinted; })",
    R"(
void main() {
    vec4 color = texture2D(picture, at) * tinted;
    gl_FragColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
})",
    R"(
void main() {
    vec4 sum = vec4(0.0);
    for (float x = -5.0; x <= 5.0; x += 1.0)
        for (float y = -5.0; y <= 5.0; y += 1.0) {
            PLACES vec2 near = clamp(at + vec2(x, y) / 5.0 * radius * texel, region.xy, region.zw);
            sum += texture2D(picture, near) * (6.0 - abs(x)) * (6.0 - abs(y)) / 1296.0;
        }
    gl_FragColor = sum * tinted;
})",
    R"(
vec4 inside(PLACES vec2 place) {
    PLACES vec2 within = step(region.xy, place) * step(place, region.zw);
    return texture2D(picture, place) * within.x * within.y;
}
void main() {
    vec4 color = inside(at);
    float around = 0.0;
    for (float x = -2.0; x <= 2.0; x += 1.0)
        for (float y = -2.0; y <= 2.0; y += 1.0)
            around = max(around, inside(at + vec2(x, y) / 2.0 * radius * texel).a);
    gl_FragColor = (color + outline * around * (1.0 - color.a)) * tinted;
})",
    R"(
void main() {
    if (texture2D(picture, at).a * tinted.a <= threshold) discard;
    gl_FragColor = vec4(1.0);
})"};

// The place of the stencil shader in FRAGMENT_SHADERS, behind the four effects; programs_ has five
// places to match.
constexpr size_t STENCIL_PROGRAM = 4;
constexpr size_t MOST_STENCILS = 8;  // one bit each

// Joins the three texts in this order, because `start` already uses PLACES. A failure is logged,
// and the shader's number is returned all the same.
unsigned compile(unsigned kind, const char* start, const char* source) {
    const char* const parts[] = {PRECISION, start, source};
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 3, parts, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char text[512] = {};
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        logError("renderer", text);
    }
    return shader;
}

unsigned cardFactor(Blend::Factor factor) {
    // Must keep the order of Blend::Factor, whose value is the index. SRC is the picture being
    // drawn, DST what is behind it.
    constexpr unsigned FACTORS[] = {GL_ZERO,      GL_ONE,
                                    GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA,
                                    GL_SRC_COLOR, GL_ONE_MINUS_SRC_COLOR,
                                    GL_DST_COLOR, GL_ONE_MINUS_DST_COLOR,
                                    GL_DST_ALPHA, GL_ONE_MINUS_DST_ALPHA};
    return FACTORS[size_t(factor)];
}

// Adding 0.5 rounds to the nearest step, so 0.5 gives 128; the clamp keeps brighter tints from
// wrapping round.
uint8_t byte(double value) { return uint8_t(std::clamp(value, 0.0, 1.0) * 255 + 0.5); }

}  // namespace

Renderer::Renderer() {
    vertices_.reserve(MOST_POINTS);
    // A picture takes four points and six indices, hence one and a half times as many.
    indices_.reserve(MOST_POINTS * 3 / 2);
}

Renderer::~Renderer() {
    // Programs that were never used still have the id 0, which OpenGL ignores here.
    for (const Program& program : programs_) glDeleteProgram(program.id);
}

/// The program for what is drawn next, compiled when first used.
Renderer::Program& Renderer::program() {
    // While a stencil is shaped its program replaces that of the effect, so a grey or blurred
    // shape counts by its plain opacity.
    const size_t number = shapingStencil_ ? STENCIL_PROGRAM : size_t(effect_.kind);
    Program& program = programs_[number];
    if (program.id) return program;
    program.id = glCreateProgram();
    glAttachShader(program.id, compile(GL_VERTEX_SHADER, "", VERTEX_SHADER));
    glAttachShader(program.id,
                   compile(GL_FRAGMENT_SHADER, FRAGMENT_START, FRAGMENT_SHADERS[number]));
    // Names are bound to numbers when the program is linked, so this must come before it; flush()
    // feeds the attributes by these numbers.
    glBindAttribLocation(program.id, 0, "place");
    glBindAttribLocation(program.id, 1, "texturePlace");
    glBindAttribLocation(program.id, 2, "tint");
    glLinkProgram(program.id);
    // A uniform that the shader doesn't use gets -1, and flush() leaves it out.
    program.view = glGetUniformLocation(program.id, "view");
    program.texel = glGetUniformLocation(program.id, "texel");
    program.region = glGetUniformLocation(program.id, "region");
    program.threshold = glGetUniformLocation(program.id, "threshold");
    program.radius = glGetUniformLocation(program.id, "radius");
    program.outline = glGetUniformLocation(program.id, "outline");
    return program;
}

void Renderer::begin(Size screen, const Rect& pixels, Color background, bool upsideDown) {
    screen_ = screen;
    pixels_ = pixels;
    upsideDown_ = upsideDown;
    clips_.clear();
    stencils_.clear();
    projections_.clear();
    // Needs the new screen_ and upsideDown_ and the emptied projections_, so it comes after them.
    setView();
    glViewport(int(pixels.x), int(pixels.y), int(pixels.width), int(pixels.height));
    // Has to be off before glClear, which would otherwise clear only inside the last clip.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    // The background is premultiplied like everything else: a red of 255 with an alpha of 128 is
    // cleared as 0.5 red and 0.5 alpha.
    const float alpha = background.a / 255.f, light = alpha / 255;
    glClearColor(background.r * light, background.g * light, background.b * light, alpha);
    // pushStencil() leaves the mask on a single bit, and glClear touches only the bits in the
    // mask.
    glStencilMask(0xFF);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Renderer::end() {
    flush();
    texture_ = nullptr;  // whoever shows it decides how long it lives
}

void Renderer::use(const TexturePtr& texture, Effect effect, Blend blend, size_t points) {
    // Call this before adding points and read vertices_.size() only afterwards, as a flush empties
    // the list. With 65533 points waiting, a picture's four no longer fit. A mesh is never split,
    // so it must fit into a batch by itself.
    if (texture == texture_ && effect == effect_ && blend == blend_ &&
        vertices_.size() + points <= MOST_POINTS)
        return;
    flush();
    texture_ = texture;
    effect_ = effect;
    blend_ = blend;
}

void Renderer::picture(const Picture& picture, const Rect& area, const Look& look, Blend blend) {
    if (!picture || look.opacity <= 0) return;
    const Effect effect = look.effect.value_or(Effect::None);
    // Plain and grey read just their own pixel and need no region_, so they can share a batch;
    // this relies on the order of Effect::Kind.
    if (effect.kind < Effect::Blur) return addPicture(picture, area, look, blend);
    // These look at the pixels around, but not at other pictures in the texture.
    flush();
    const Size texture{double(picture.texture->width()), double(picture.texture->height())};
    const Rect& region = picture.region;
    // The region as a fraction of the texture. Blur holds its samples inside it, and outline takes
    // what lies outside as empty. use() doesn't compare it, so the flushes before and after keep
    // it to this one picture.
    region_ = {region.x / texture.width, region.y / texture.height, region.width / texture.width,
               region.height / texture.height};
    if (effect.kind == Effect::Outline) {
        // The outline lies outside the picture, so region and area both grow, in the same
        // proportion, while region_ stays as it was. With a radius of 4, a region 100 wide and an
        // area 50 wide, x is 2: 108 pixels are drawn on 54 points.
        const double r = effect.radius;
        const double x = r * area.width / region.width, y = r * area.height / region.height;
        addPicture({picture.texture,
                    {region.x - r, region.y - r, region.width + 2 * r, region.height + 2 * r}},
                   {area.x - x, area.y - y, area.width + 2 * x, area.height + 2 * y}, look, blend);
    } else {
        addPicture(picture, area, look, blend);
    }
    // mesh() sets region_ before it calls use(), so this batch must be gone by then.
    flush();
}

void Renderer::addPicture(const Picture& picture, const Rect& area, const Look& look, Blend blend) {
    use(picture.texture, look.effect.value_or(Effect::None), blend, 4);
    const double column = 1.0 / picture.texture->width(), row = 1.0 / picture.texture->height();
    // Lines of a texture count downwards, so region.top(), the larger y, is the lower edge of the
    // picture.
    const float left = float(picture.region.x * column),
                right = float(picture.region.right() * column), top = float(picture.region.y * row),
                bottom = float(picture.region.top() * row);
    const Transform& t = look.transform;
    const Vec2 corner = t * Vec2{area.x, area.y};
    // The sides of the area as turned and scaled vectors; adding them to one transformed corner
    // gives the other three.
    const Vec2 across{t.a * area.width, t.b * area.width}, up{t.c * area.height, t.d * area.height};
    const Vec2 far = corner + across + up;
    // Premultiplied, as the normal blending adds the source unweighted.
    const uint8_t r = byte(look.red * look.opacity), g = byte(look.green * look.opacity),
                  b = byte(look.blue * look.opacity), a = byte(look.opacity);
    const size_t first = vertices_.size();
    const auto point = [&](Vec2 place, float u, float v) {
        return Vertex{float(place.x), float(place.y), u, v, {r, g, b, a}};
    };
    vertices_.insert(vertices_.end(),
                     {point(corner, left, bottom), point(corner + across, right, bottom),
                      point(corner + up, left, top), point(far, right, top)});
    const auto index = [first](size_t place) { return uint16_t(first + place); };
    // Two triangles that share the side from the lower right to the upper left corner.
    indices_.insert(indices_.end(), {index(0), index(1), index(2), index(2), index(1), index(3)});
}

void Renderer::fill(const Rect& area, Color color, const Look& look, Blend blend) {
    const Transform& t = look.transform;
    if (t.b == 0 && t.c == 0)
        return picture(Picture::whole(Texture::white()), area, look.tinted(color), blend);
    // A turned area gets a seam that fades out over one pixel.
    const Vec2 seam =
        Vec2{0.5 / std::hypot(t.a, t.b), 0.5 / std::hypot(t.c, t.d)} * (1 / pixelsPerPoint());
    // The first four points lie half a pixel inside the corners, the other four half a pixel
    // outside with no opacity. At a scale of 2 and 2 pixels per point the seam is 0.5 / 2 / 2 =
    // 0.125 units of the node. Bit 0 of the index means right, bit 1 top.
    MeshPoint points[8];
    for (size_t i = 0; i < 4; ++i) {
        const bool right = i & 1, top = i & 2;
        const Vec2 corner{right ? area.right() : area.x, top ? area.top() : area.y};
        const Vec2 out = seam * Vec2{right ? 1.0 : -1.0, top ? 1.0 : -1.0};
        points[i] = {corner - out, 0, 0, color};
        points[i + 4] = {corner + out, 0, 0, {color.r, color.g, color.b, 0}};
    }
    // Two triangles for the inside, then two for each of the four sides of the seam.
    constexpr uint16_t TRIANGLES[] = {0, 1, 2, 2, 1, 3, 0, 4, 1, 1, 4, 5, 1, 5, 3,
                                      3, 5, 7, 3, 7, 2, 2, 7, 6, 2, 6, 0, 0, 6, 4};
    mesh(Texture::white(), points, TRIANGLES, look, blend);
}

void Renderer::sliced(const Picture& whole, const Borders& borders, const Rect& area,
                      const Look& look, Blend blend) {
    const Rect& from = whole.region;
    // The factor that makes two borders fit a length. With borders of 20, an area of 100 by 20
    // gives `down` 0.5 and `across` 0.5, so corners are 10 by 10; one of 20 by 100 gives 1 and
    // 0.5, so they are 10 by 20.
    const auto shrink = [](double length, double first, double second) {
        return first + second > length ? length / (first + second) : 1;
    };
    // On a flat area corners stay round; the ends of a short bar stay as high as the bar.
    const double down = shrink(area.height, borders.top, borders.bottom),
                 across = std::min(down, shrink(area.width, borders.left, borders.right));
    const double fromX[] = {from.x, from.x + borders.left, from.right() - borders.right,
                            from.right()};
    // Runs down the texture from its upper line, while toY starts at the top of the area and
    // falls, so equal indices are the same cut.
    const double fromY[] = {from.y, from.y + borders.top, from.top() - borders.bottom, from.top()};
    const double toX[] = {area.x, area.x + borders.left * across,
                          area.right() - borders.right * across, area.right()};
    const double toY[] = {area.top(), area.top() - borders.top * down,
                          area.y + borders.bottom * down, area.y};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Rect part{fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]};
            const Rect place{toX[x], toY[y + 1], toX[x + 1] - toX[x], toY[y] - toY[y + 1]};
            // Shrunk borders meet and leave nothing between them, so the middle row or column
            // drops out.
            if (place.width > 0 && place.height > 0)
                picture({whole.texture, part}, place, look, blend);
        }
}

Vec2 Renderer::toWholePixel(Vec2 screenPoint) const {
    // At 1.5 pixels per point, 10.5 becomes 15.75, is rounded to 16 and comes back as 10.67.
    const double x = pixels_.width / screen_.width, y = pixels_.height / screen_.height;
    return {std::round(screenPoint.x * x) / x, std::round(screenPoint.y * y) / y};
}

void Renderer::mesh(const TexturePtr& texture, std::span<const MeshPoint> points,
                    std::span<const uint16_t> triangles, const Look& look, Blend blend) {
    if (!texture || look.opacity <= 0) return;
    // Meshes have no region of their own, so effects may look at the whole texture. No waiting
    // batch is harmed: picture() flushes those that depend on another region.
    region_ = {0, 0, 1, 1};
    use(texture, look.effect.value_or(Effect::None), blend, points.size());
    const size_t first = vertices_.size();
    for (const MeshPoint& point : points) {
        const Vec2 place = look.transform * point.place;
        const double opacity = look.opacity * point.tint.a / 255;
        vertices_.push_back({float(place.x),
                             float(place.y),
                             float(point.u),
                             float(point.v),
                             {byte(look.red * point.tint.r / 255 * opacity),
                              byte(look.green * point.tint.g / 255 * opacity),
                              byte(look.blue * point.tint.b / 255 * opacity), byte(opacity)}});
    }
    // The caller counts from its own first point, the batch from the first of all.
    for (const uint16_t index : triangles) indices_.push_back(uint16_t(first + index));
}

// ---- what limits and bends the picture ---------------------------------------------------------

void Renderer::pushClip(const Rect& rect, const Transform& toScreen) {
    // What waits was drawn under the old clip and must go out before it changes.
    flush();
    const Rect flat = toScreen * rect;
    const Rect seen = projections_.empty() ? flat : projections_.back() * flat;
    // The scissor cuts only upright rectangles. A turned one, or one in perspective, keeps it as a
    // rough limit and gets a stencil for the exact shape.
    const bool turned = toScreen.b != 0 || toScreen.c != 0 || !projections_.empty();
    clips_.push_back({clips_.empty() ? seen : clips_.back().rect.cut(seen), turned});
    applyClip();
    Look look;
    look.transform = toScreen;
    // The seam of fill() falls from full to no opacity across the true edge, so 0.5 cuts it there.
    if (turned) pushStencil([&] { fill(rect, WHITE, look); }, 0.5, false);
}

void Renderer::popClip() {
    flush();
    // Takes the topmost stencil, so stencils pushed inside the clip must already be popped.
    if (clips_.back().stencil) popStencil();
    clips_.pop_back();
    applyClip();
}

void Renderer::applyClip() {
    if (clips_.empty()) return glDisable(GL_SCISSOR_TEST);
    const double x = pixels_.width / screen_.width, y = pixels_.height / screen_.height;
    const Rect& clip = clips_.back().rect;
    // Upside down the clip is mirrored: on a screen 100 high, 10 to 30 becomes 70 to 90.
    const double low = upsideDown_ ? screen_.height - clip.top() : clip.y;
    // Edges are rounded rather than sizes, so clips that touch share an edge without gap or
    // overlap.
    const int left = int(std::lround(pixels_.x + clip.x * x));
    const int bottom = int(std::lround(pixels_.y + low * y));
    const int right = int(std::lround(pixels_.x + clip.right() * x));
    const int top = int(std::lround(pixels_.y + (low + clip.height) * y));
    glEnable(GL_SCISSOR_TEST);
    // OpenGL refuses a negative size and would keep the old scissor, so an empty clip becomes 0.
    glScissor(left, bottom, std::max(0, right - left), std::max(0, top - bottom));
}

void Renderer::pushStencil(const std::function<void()>& drawShape, double threshold,
                           bool inverted) {
    flush();
    if (stencils_.size() >= MOST_STENCILS) logOnce("renderer", "too many stencils in one another");
    // The first stencil gets bit 1, the next 2, then 4. Past eight the bit is 0: nothing is
    // written or tested, so that one limits nothing, but it is still pushed for popStencil() to
    // remove.
    const auto bit = uint8_t(stencils_.size() < MOST_STENCILS ? 1 << stencils_.size() : 0);
    glEnable(GL_STENCIL_TEST);
    // Limits both the clear and the writing to this bit, so the stencils around it keep theirs.
    glStencilMask(bit);
    glClear(GL_STENCIL_BUFFER_BIT);
    // Each pixel the shader doesn't discard gets the bit, whatever the outer stencils say;
    // applyStencils() tests them all together later.
    glStencilFunc(GL_ALWAYS, bit, bit);
    glStencilOp(GL_KEEP, GL_REPLACE, GL_REPLACE);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    shapingStencil_ = true;
    threshold_ = threshold;
    drawShape();
    // The shape must be sent while colours are off and shapingStencil_ is set, as program() looks
    // at it only now.
    flush();
    shapingStencil_ = false;
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    stencils_.push_back({bit, inverted});
    applyStencils();
}

void Renderer::popStencil() {
    flush();
    // The bit stays in the buffer; the next stencil at this depth clears it first.
    stencils_.pop_back();
    applyStencils();
}

/// A point shows when it lies on the right side of every stencil.
void Renderer::applyStencils() {
    if (stencils_.empty()) return glDisable(GL_STENCIL_TEST);
    // With bit 1 normal and bit 2 inverted, `counted` is 3 and `wanted` 1: a point shows where the
    // first is set and the second is not.
    int wanted = 0, counted = 0;
    for (const Stencil& stencil : stencils_) {
        counted |= stencil.bit;
        if (!stencil.inverted) wanted |= stencil.bit;
    }
    glStencilFunc(GL_EQUAL, wanted, unsigned(counted));
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

void Renderer::pushProjection(const Projection& projection) {
    flush();
    // The inner projection applies first, then those around it.
    projections_.push_back(projections_.empty() ? projection : projections_.back() * projection);
    setView();
}

void Renderer::popProjection() {
    flush();
    projections_.pop_back();
    setView();
}

void Renderer::setView() {
    const double up = upsideDown_ ? -1 : 1;
    // Maps 0 to the width onto -1 to 1, and the height likewise, with its sign turned when upside
    // down.
    const Projection toCard{{2 / screen_.width, 0, -1, 0, 2 * up / screen_.height, -up, 0, 0, 1}};
    const Projection view = projections_.empty() ? toCard : toCard * projections_.back();
    // Projection stores rows and OpenGL expects columns, so this transposes: i = 1 takes m[3].
    // OpenGL ES 2 can't do it itself.
    for (size_t i = 0; i < 9; ++i) view_[i] = float(view.m[i % 3 * 3 + i / 3]);
}

void Renderer::flush() {
    if (indices_.empty()) return;
    const Program& program = this->program();
    glUseProgram(program.id);
    glUniformMatrix3fv(program.view, 1, GL_FALSE, view_);
    if (program.texel >= 0)
        glUniform2f(program.texel, 1 / float(texture_->width()), 1 / float(texture_->height()));
    if (program.region >= 0)
        glUniform4f(program.region, float(region_.x), float(region_.y), float(region_.right()),
                    float(region_.top()));
    if (program.threshold >= 0) glUniform1f(program.threshold, float(threshold_));
    if (program.radius >= 0) glUniform1f(program.radius, effect_.radius);
    if (program.outline >= 0) {
        const Color& color = effect_.color;
        // The alpha of the colour isn't used; the shader scales the outline by the opacity it
        // finds around.
        glUniform4f(program.outline, color.r / 255.f, color.g / 255.f, color.b / 255.f, 1);
    }
    glBindTexture(GL_TEXTURE_2D, texture_->card());
    glBlendFunc(cardFactor(blend_.source), cardFactor(blend_.target));

    // The card reads straight from the list: x and y at byte 0, u and v at 8, the tint at 16.
    // These numbers must follow Vertex, and the lists may be cleared only after the draw call.
    const char* const first = reinterpret_cast<const char*>(vertices_.data());
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), first);
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), first + 8);
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), first + 16);
    for (const unsigned attribute : {0u, 1u, 2u}) glEnableVertexAttribArray(attribute);
    glDrawElements(GL_TRIANGLES, int(indices_.size()), GL_UNSIGNED_SHORT, indices_.data());
    ++drawCalls_;
    vertices_.clear();
    indices_.clear();
}

}  // namespace engine
