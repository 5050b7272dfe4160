#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/components/figures/CharacterLook.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/Facing.h"
#include "app/extension/mvc/View.h"

namespace game {

struct CharacterOptions {
    bool showBase = false;  ///< a ring below the feet
    bool autoFit = false;   ///< as large as the character is among others
    bool showName = false;
    bool showHPBar = false;
    bool onlyIdle = false;   ///< other actions come without effects
    bool autoClean = false;  ///< the files of whoever it has shown don't stay in the caches
};

/// The figure of a hero, pet or monster, with what it wears and the effects of what it does. It
/// stands on its position, looks to the right, and idles.
///
///     figure_ = make<Character>(lookOf(pet), CharacterOptions{.showBase = true});
///     figure_->play(action::ATTACK);
class Character : public View {
public:
    explicit Character(CharacterLook look = {}, CharacterOptions options = {});
    ~Character() override;

    /// Shows somebody else. LEADER without equipment is the leader as he is dressed now.
    void setData(CharacterLook look);
    const CharacterLook& data() const { return look_; }
    /// Bones, mixes, events, pauses and single parts of the look; null when nobody is shown.
    CharacterSkeleton* skeleton() const { return skeleton_.get(); }
    /// Holds the skeleton, and is scaled with it.
    engine::Node& getContainer() const { return get("char"); }

    /// Does nothing when this action plays already.
    void play(const std::string& action, ActionOptions how = {});
    /// Begins anew in any case.
    void setAction(const std::string& action, ActionOptions how = {});
    /// Whoever is shown later looks there too.
    void setDirection(Facing direction);

    /// Dresses a leader as in another look.
    void setAvatar(const CharacterLook& look);
    void setGray(bool gray);
    /// The ring below the feet.
    void showCircle(bool shown) { get("base").setVisible(shown); }
    /// As large as the character is among others, and as it was drawn.
    void fitToSize();
    void resetSize() { getContainer().setScale(1); }

    void onClick(std::function<void(Character& figure)> clicked);
    /// Without a function, the figure hears neither presses nor clicks any more.
    void onPress(std::function<void(Character& figure, bool held)> pressed = {});  ///< unused

    const char* kind() const override { return "figure"; }

private:
    void show();
    void loadSkeleton();
    void unloadSkeleton();
    void showBase(int star);

    CharacterLook look_;
    CharacterOptions options_;
    std::shared_ptr<CharacterSkeleton> skeleton_;
    Facing direction_ = Facing::RIGHT;
};

/// Puts a figure into a parent.
std::shared_ptr<Character> loadRole(CharacterLook look, Facing direction, engine::Node& parent,
                                    CharacterOptions options = {});

}  // namespace game
