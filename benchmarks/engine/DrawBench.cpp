/*
 * Sets frames of the scene graph against bare code that does comparable work: moving sprites
 * against a plain loop of OpenGL ES calls, resting nodes against a recursive walk over their
 * transforms. A last benchmark reads the heap. Those that draw call `openWindow` first, because
 * textures, shaders and buffers need its context. The scene graph ones then hand a root to the
 * director, time its `step()` and reset it afterwards.
 */
#include <GLES2/gl2.h>
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/draw/ColorLayer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

// Four corners each make 20,000 vertices, which 16-bit indices can still address; the limit would
// be 16,384 sprites.
constexpr int SPRITES = 5000;

/// A window so small that the pixels cost next to nothing: what counts is the way to them.
void openWindow() {
    // The final 0 keeps a driver that the environment already names, so the same benchmarks can
    // run in a visible window.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    director().reset();
    window::open({.width = 96, .height = 54});
}

/// Where the moving things are in a frame; both contenders use it.
struct Motion {
    Vec2 place;
    double angle;
};
// A pure function of its arguments, so both contenders get the same frames. Thing 1 in frame 1 has
// `way` 39, which gives the place (39, 273) and the angle 2; the remainders keep places within
// 1136 × 640.
Motion motion(int thing, int frame) {
    const int way = thing * 37 + frame * 2;
    return {{double(way % 1136), double(way * 7 % 640)}, double((thing + frame) % 360)};
}

/// 5,000 moving, turning, half-transparent sprites of one sheet in the scene graph …
void SpritesInScene(benchmark::State& state) {
    openWindow();
    const auto sheet = std::make_shared<Texture>(Image{256, 256, {}});
    const auto root = make<Node>();
    std::vector<std::shared_ptr<Sprite>> sprites;
    for (int i = 0; i < SPRITES; ++i) {
        // The eight cells of the sheet repeat: i = 9 shows the one that starts at x = 32.
        sprites.push_back(make<Sprite>(Picture{sheet, {double(i % 8 * 32), 0, 32, 32}}));
        sprites.back()->setOpacity(128);
        root->add(sprites.back());
    }
    director().replaceScene(root);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < SPRITES; ++i) {
            const Motion now = motion(i, frame);
            sprites[size_t(i)]->setPosition(now.place);
            sprites[size_t(i)]->setRotation(now.angle);
        }
        director().step();
        // Waits until the queued drawing is done; otherwise its cost could slip out of the frame
        // that caused it.
        glFinish();
    }
    state.counters["draw calls"] = window::drawCalls();
    director().reset();
}
BENCHMARK(SpritesInScene)->Unit(benchmark::kMicrosecond);

// One vertex as the attribute pointers below describe it: position at byte 0, texture coordinates
// at 8, tint at 16, 20 bytes in all. Whoever changes a member has to change those offsets too.
struct Corner {
    float x, y, u, v;
    uint8_t tint[4];
};

// The vertex shader maps 1136 × 640 units to the whole viewport: (0, 0) becomes (-1, -1) and (568,
// 320) the centre.
unsigned bareProgram() {
    const char* const sources[] = {
        "attribute vec2 a; attribute vec2 b; attribute vec4 c; varying mediump vec2 at;"
        "varying lowp vec4 tint; void main() { at = b; tint = c;"
        "gl_Position = vec4(a / vec2(568.0, 320.0) - 1.0, 0.0, 1.0); }",
        "precision mediump float; varying vec2 at; varying lowp vec4 tint;"
        "uniform sampler2D s; void main() { gl_FragColor = texture2D(s, at) * tint; }"};
    const unsigned program = glCreateProgram();
    for (int i = 0; i < 2; ++i) {
        const unsigned shader = glCreateShader(i ? GL_FRAGMENT_SHADER : GL_VERTEX_SHADER);
        glShaderSource(shader, 1, &sources[i], nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    // Fixes the locations 0, 1 and 2 that the attribute pointers use. Such bindings take effect at
    // linking, so they have to come before it.
    for (unsigned i = 0; i < 3; ++i)
        glBindAttribLocation(program, i, i == 0 ? "a" : i == 1 ? "b" : "c");
    glLinkProgram(program);
    return program;
}

/// … and the same quads from a bare loop of OpenGL ES calls.
void SpritesBare(benchmark::State& state) {
    openWindow();
    const Texture sheet(Image{256, 256, {}});
    const unsigned program = bareProgram();
    unsigned buffers[2];
    glGenBuffers(2, buffers);
    std::vector<Corner> corners(SPRITES * 4);
    std::vector<uint16_t> indices;
    // Two triangles share the edge between corners 1 and 2; sprite 1 gets 4, 5, 6, 6, 5, 7.
    for (int i = 0; i < SPRITES; ++i)
        for (const int corner : {0, 1, 2, 2, 1, 3}) indices.push_back(uint16_t(i * 4 + corner));
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < SPRITES; ++i) {
            const Motion now = motion(i, frame);
            // Cosine and sine are scaled by 16, half the side of a sprite. At angle 0 and place
            // (100, 100) the quad reaches from (84, 84) to (116, 116).
            const float angle = float(radians(now.angle)), c = std::cos(angle) * 16,
                        s = std::sin(angle) * 16, x = float(now.place.x), y = float(now.place.y);
            // A cell is 32 of 256 pixels, or 0.125 of the sheet; i = 9 takes 0.125 to 0.25.
            const float left = float(i % 8) / 8, right = left + 0.125f;
            Corner* const quad = &corners[size_t(i) * 4];
            // Colour and alpha are both 128, because the blending with GL_ONE below expects
            // colours already multiplied by their alpha.
            quad[0] = {x - c - s, y + s - c, left, 0.125f, {128, 128, 128, 128}};
            quad[1] = {x + c - s, y - s - c, right, 0.125f, {128, 128, 128, 128}};
            quad[2] = {x - c + s, y + s + c, left, 0, {128, 128, 128, 128}};
            quad[3] = {x + c + s, y - s + c, right, 0, {128, 128, 128, 128}};
        }
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glUseProgram(program);
        glBindTexture(GL_TEXTURE_2D, sheet.card());
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBufferData(GL_ARRAY_BUFFER, long(corners.size() * sizeof(Corner)), corners.data(),
                     GL_STREAM_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, long(indices.size() * 2), indices.data(),
                     GL_STREAM_DRAW);
        // While a buffer is bound, OpenGL takes the pointer argument as a byte offset into it,
        // hence the cast.
        const auto at = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
        glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(0));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(8));
        // GL_TRUE scales the bytes to 0 … 1, so 128 reaches the shader as about 0.502.
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), at(16));
        for (const unsigned attribute : {0u, 1u, 2u}) glEnableVertexAttribArray(attribute);
        glDrawElements(GL_TRIANGLES, int(indices.size()), GL_UNSIGNED_SHORT, nullptr);
        SDL_GL_SwapWindow(SDL_GL_GetCurrentWindow());
        glFinish();
    }
}
BENCHMARK(SpritesBare)->Unit(benchmark::kMicrosecond);

// ---- nodes at rest -----------------------------------------------------------------------------

/// 10,000 nodes, ten to a parent, as a large screen has them.
NodePtr restingTree() {
    // A thousand parents with nine children each make the 10,000; the root comes on top.
    const auto root = make<Node>();
    for (int i = 0; i < 1000; ++i) {
        const auto parent = make<Node>();
        for (int j = 0; j < 9; ++j) parent->add(make<Node>());
        root->add(parent);
    }
    return root;
}

// The caller builds the tree, so that its construction stays out of the time. The scene is set
// after `openWindow`, since that resets the director.
void frames(benchmark::State& state, const NodePtr& root) {
    openWindow();
    director().replaceScene(root);
    for (auto _ : state) director().step();
    director().reset();
}

// One empty node shows the fixed price of a step, to be taken off the results of the two trees
// below.
void FrameOfNothing(benchmark::State& state) { frames(state, make<Node>()); }
BENCHMARK(FrameOfNothing)->Unit(benchmark::kMicrosecond);

void FrameOfRestingNodes(benchmark::State& state) { frames(state, restingTree()); }
BENCHMARK(FrameOfRestingNodes)->Unit(benchmark::kMicrosecond);

void FrameOfHiddenNodes(benchmark::State& state) {
    const NodePtr root = restingTree();
    // Just the root is hidden; the nodes below keep their own flags.
    root->setVisible(false);
    frames(state, root);
}
BENCHMARK(FrameOfHiddenNodes)->Unit(benchmark::kMicrosecond);

/// The least that drawing a tree takes: where each node stands on the screen.
double walk(const Node& node, const Transform& above) {
    const Transform here = above * node.toParent();
    double sum = here.tx;
    for (const NodePtr& child : node.children()) sum += walk(*child, here);
    return sum;
}

void WalkOverRestingNodes(benchmark::State& state) {
    const NodePtr root = restingTree();
    for (auto _ : state) benchmark::DoNotOptimize(walk(*root, {}));
}
BENCHMARK(WalkOverRestingNodes)->Unit(benchmark::kMicrosecond);

/// What the engine itself holds with an open window and 10,000 nodes, textures aside: the heap of
/// the process, graphics driver included.
void MemoryAtRest(benchmark::State& state) {
    openWindow();
    director().replaceScene(restingTree());
    for (auto _ : state) director().step();
    // `uordblks` counts the bytes in use within the arenas; large blocks are mapped on their own
    // and appear in `hblkhd`, so both are needed.
    state.counters["heap MB"] = double(mallinfo2().uordblks + mallinfo2().hblkhd) / (1 << 20);
    director().reset();
}
// The heap is read once, after the loop, so a fixed handful of frames will do.
BENCHMARK(MemoryAtRest)->Iterations(10)->Unit(benchmark::kMicrosecond);

}  // namespace
