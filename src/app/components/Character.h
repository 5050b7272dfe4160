#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "app/extension/mvc/View.h"
#include "app/model/CharacterRecord.h"

namespace engine {
class FlipBook;
class Skeleton;
}  // namespace engine

namespace game {

struct RoleSnapshot;

/// What the bodies of all characters can do. The first ten may come with effects.
namespace action {
constexpr const char *ATTACK = "attack", *DEAD = "dead", *IDLE = "idle", *MOVE = "move",
                     *RUN = "run", *SKILL1 = "skill1", *SKILL2 = "skill2", *SKILL3 = "skill3",
                     *INJURED = "underattack", *WIN = "win";
constexpr const char *ATTACK_IDLE = "attack_idle", *COMBO = "combo", *SING = "sing";
/// Seconds that a blow takes at its usual speed.
constexpr double ATTACK_TIME = 1.67;
}  // namespace action

/// Who a figure is, and what shows of him.
struct CharacterLook {
    int64_t id = 0;           ///< LEADER stands for the player's own; 0 for nobody
    std::optional<int> star;  ///< of the ring below the feet; else as the character has it
    int64_t weapon = 0, wing = 0, head = 0;  ///< equipment
    HeroRecord::Covers override_avatar;
    double percent = 0;       ///< of health
    std::optional<int> tips;  ///< a number in place of a figure
};

struct CharacterOptions {
    bool showBase = false;  ///< a ring below the feet
    bool autoFit = false;   ///< as large as the character is among others
    bool showName = false;
    bool showHPBar = false;
    bool onlyIdle = false;  ///< other actions come without effects
};

struct ActionOptions {
    bool loop = false;
    double timeScale = 1;
    int track = 0;
};

/// The figure of a hero, pet or monster, with what it wears and the effects of what it does. It
/// stands on its position, looks to the right, and idles.
///
///     figure_ = std::make_shared<Character>(CharacterLook{.id = pet.id, .star = pet.star},
///                                           CharacterOptions{.showBase = true});
///     figure_->play(action::ATTACK);
class Character : public View {
public:
    explicit Character(CharacterLook look = {}, CharacterOptions options = {});

    void setData(CharacterLook look);
    const CharacterLook& data() const { return look_; }
    /// Null when nobody is shown.
    engine::Skeleton* skeleton() const { return skeleton_.get(); }

    /// Does nothing when this action plays already.
    void play(const std::string& action, ActionOptions how = {});
    /// Begins anew in any case.
    void setAction(const std::string& action, ActionOptions how = {});

    /// What a leader wears: things lent for a time cover the equipment while they last.
    void setAvatar(int64_t weapon, int64_t wing, int64_t head, const HeroRecord::Covers& covers);
    void setAvatarBySnap(const RoleSnapshot& snapshot);
    void setGray(bool gray);

    void onClick(std::function<void(Character& figure)> clicked);
    void onPress(std::function<void(Character& figure, bool held)> pressed);

    const char* kind() const override { return "figure"; }

private:
    using Effects = std::array<std::shared_ptr<engine::FlipBook>, 2>;  ///< plain and additive

    int64_t resolved() const;
    void show();
    void loadSkeleton(int64_t id);
    void loadEffects(int64_t id);
    void showBase(int star);
    void wear(const char* slot, int64_t id, const char* part = "");
    Effects* effectsOf(const std::string& action);

    CharacterLook look_;
    CharacterOptions options_;
    std::shared_ptr<engine::Skeleton> skeleton_;
    std::map<std::string, Effects> effects_;
    std::string action_;
};

/// What a fighter wears, by seat; seats 9 to 11 hold what is lent to the first, second and fifth.
CharacterLook fighterLook(int64_t id, std::span<const int64_t> equips);

}  // namespace game
