/*
 * Small helpers that keep no state of their own: cutting text into pieces, testing whether a point
 * lies in an outline, telling whether this build can share, and saving a picture of a node or the
 * screen.
 */
#include "app/utils/GameUtils.h"

#include "app/BuildConfig.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Snapshot.h"

namespace game {

std::vector<std::string> subForNum(std::string_view text, size_t bytes) {
    std::vector<std::string> pieces;
    for (const std::string& character : engine::utf8Characters(text)) {
        const auto first = static_cast<unsigned char>(character.front());
        // Keeps ASCII except NUL, and characters of three bytes. Those of two or four bytes, such
        // as accented letters and most emoji, are left out.
        if (character.size() != 3 && (first == 0 || first >= 0x80)) continue;
        // The size is checked before a character is added, so a piece may exceed the limit: with 4
        // bytes, two characters of three bytes share a piece of 6.
        if (pieces.empty() || pieces.back().size() >= bytes) pieces.emplace_back();
        pieces.back() += character;
    }
    return pieces;
}

bool judgeInNode(engine::Vec2 point, std::span<const engine::Vec2> outline) {
    bool inside = false;
    for (size_t i = 0; i < outline.size(); ++i) {
        // The first corner is joined to the last, so the outline closes itself.
        const engine::Vec2 a = outline[i], b = outline[(i + outline.size() - 1) % outline.size()];
        // Counts the edges to the right of the point; an odd number means inside. Level edges fail
        // the first test, which also keeps the division from meeting zero.
        if ((a.y > point.y) != (b.y > point.y) &&
            point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

bool checkShare() {
    return build.is("zantor_and") || build.is("zantor_ios") || build.is("zantor_ios_1") ||
           build.is("zantor_ios_3");
}

void capture(engine::Node* node, std::function<void(bool, const std::string&)> done) {
    namespace snapshot = engine::snapshot;
    // A null node stands for the whole screen.
    snapshot::save(*(node ? snapshot::of(*node) : snapshot::ofScreen()), CAPTURE_FILE,
                   std::move(done));
}

}  // namespace game
