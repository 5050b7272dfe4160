/*
 * Takes a snapshot of the living nodes and textures and of the engine's totals, and writes it as
 * lines of text. The snapshot copies names and numbers, so toText asks nothing of the engine and
 * can run later.
 */
#include "engine/debug/Counters.h"

#include "engine/base/Errors.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

namespace engine::debug {

Counters counters() {
    Counters all;
    Node::each([&](const Node& node) { ++all.nodes[node.kind()]; });
    Texture::each([&](const Texture& texture) {
        // Asking through the weak pointer counts the owners without adding one for the question.
        all.textures.push_back({texture.name(), texture.width(), texture.height(),
                                texture.weak_from_this().use_count()});
    });
    all.timers = timers::count();
    all.actions = actions::count();
    all.drawCalls = window::drawCalls();
    all.frameSeconds = director().frameSeconds();
    all.errors = caughtErrors();
    return all;
}

std::string Counters::toText() const {
    std::string text;
    const auto line = [&](const std::string& name, const std::string& value) {
        text += name + ": " + value + "\n";
    };
    for (const auto& [kind, count] : nodes) line(kind, std::to_string(count));
    size_t bytes = 0;
    for (const TextureUse& texture : textures) {
        line(texture.name, std::to_string(texture.width) + " x " + std::to_string(texture.height) +
                               ", " + std::to_string(texture.holders) + " holders");
        // Reckons four bytes a pixel, widened first so that the product doesn't overflow an int.
        // 1024 x 1024 makes 4 MB; the shift below rounds the total down, so less than 1 MB shows
        // as 0.
        bytes += size_t(texture.width) * size_t(texture.height) * 4;
    }
    line("textures", std::to_string(bytes >> 20) + " MB");
    line("timers", std::to_string(timers));
    line("actions", std::to_string(actions));
    line("draw calls", std::to_string(drawCalls));
    line("frame", std::to_string(int(frameSeconds * 1e6)) + " microseconds");
    line("errors", std::to_string(errors));
    return text;
}

}  // namespace engine::debug
