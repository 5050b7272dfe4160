#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/config/Facing.h"
#include "engine/scene/Node.h"

namespace engine {
class Clip;
class FlipBook;
class Skeleton;
}  // namespace engine

namespace game::common {

struct CharacterCardOptions {
    /// An `expand` with which nothing is cut off.
    static constexpr double WHOLE = 999;

    int64_t id = 0;                         ///< a character
    double expand = 0;                      ///< so much more than the region shows on every side
    double left = 0;                        ///< and so much more on its left
    std::optional<engine::Rect> rect = {};  ///< the region, in the card's points; else all of it
    Facing dir = Facing::LEFT;
    bool autoStart = true;  ///< begins anew whenever it comes into the scene
    bool fill = false;      ///< on the background of the character's colour
};

/// The large picture of a character, 480 x 640, between its effects, or a region of it. Its
/// position is its centre.
///
///     make<CharacterCard>(CharacterCardOptions{.id = speaker, .dir = Facing::RIGHT});
class CharacterCard : public engine::Node {
public:
    explicit CharacterCard(CharacterCardOptions options);

    int64_t id() const { return options_.id; }
    /// Shows another region; the node becomes as large as that.
    void setRect(const engine::Rect& rect);
    /// Shows a window at the card's right edge, as high up as the face is: for banners.
    void autoFocus(engine::Size window);

    /// Stops all that moves, and starts it from its beginning.
    void pauseCard();
    void resumeCard();
    void setGray(bool gray);  ///< unused

    const char* kind() const override { return "card"; }
    std::string describe() const override { return std::to_string(id()); }

protected:
    void entered() override;
    void left() override;

private:
    void addEffect(const std::string& file);
    void addMain(const std::string& stem);

    CharacterCardOptions options_;
    engine::Size card_;
    std::shared_ptr<engine::Clip> clip_;
    engine::NodePtr background_, layers_;
    std::shared_ptr<engine::Skeleton> skeleton_;
    std::vector<std::shared_ptr<engine::FlipBook>> effects_;
};

/// All of a card, named "card", with its lower left corner at the origin of its parent.
std::shared_ptr<CharacterCard> wholeCard(int64_t character, Facing dir);

/// What the card of a character is made of, as a Preloader takes it.
std::vector<std::string> filesOfCard(int64_t character);

/// The picture behind cards of a `background_colour`.
std::string cardBackground(int colour);

}  // namespace game::common
