/*
 * Stacks a character's picture and its effects in `layers_`, inside `clip_`, and shows a region of
 * them. The constructor adds the layers from back to front, which also finds the size in `card_`,
 * then lets `setRect` choose the region and starts the motion. Choosing another region only moves
 * `layers_` under the clip and loads nothing again. With `autoStart`, effects and skeleton stop
 * and restart together as the card leaves and enters the scene.
 */
#include "app/module/common/figures/CharacterCard.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/CharacterFiles.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "engine/anim/FlipBook.h"
#include "engine/draw/Clip.h"
#include "engine/files/Files.h"

namespace game::common {

using namespace engine;

namespace {

constexpr Size CARD{480, 640};
constexpr double BACKGROUND_SCALE = 4;

}  // namespace

std::shared_ptr<CharacterCard> wholeCard(int64_t character, Facing dir) {
    const auto card = make<CharacterCard>(
        CharacterCardOptions{.id = character, .expand = CharacterCardOptions::WHOLE, .dir = dir});
    card->setName("card");
    // The card's position is its centre, so (240, 320) puts its lower left corner at the origin.
    card->setPosition(CARD.width / 2, CARD.height / 2);
    return card;
}

std::vector<std::string> filesOfCard(int64_t character) {
    const std::string stem = figureFile(CARD_PATH, character);
    // Makes the same choice as `addMain`, a skeleton before a still picture, so a change to one
    // belongs in the other.
    std::vector<std::string> all{
        files::exists(stem + ".json") ? stem : CARD_PATH + std::to_string(character) + ".png"};
    for (const char* effect : {"_b.gaf", "_f.gaf", "_Add.gaf"})
        if (files::exists(stem + effect + ".json")) all.push_back(stem + effect);
    return all;
}

std::string cardBackground(int colour) {
    return "View/PetUI/common_card_bg_" + std::to_string(colour) + ".jpg";
}

CharacterCard::CharacterCard(CharacterCardOptions options)
    : options_(options), clip_(make<Clip>()), layers_(make<Node>()) {
    add(clip_);
    if (options_.fill) {
        const auto* row = ixo.data->find<CharacterRow>(id());
        // A character without a row, or with colour 0, gets background 1.
        const int colour = std::max(row ? row->background_colour : 0, 1);
        background_ =
            ex::sprite(op().img(cardBackground(colour)).scale(BACKGROUND_SCALE).to(clip_));
    }
    clip_->add(layers_);
    const std::string stem = figureFile(CARD_PATH, id());
    addEffect(stem + "_b.gaf");
    addMain(stem);
    addEffect(stem + "_f.gaf");
    addEffect(stem + "_Add.gaf");

    setAnchor(CENTER);
    setScaleX(scaleOf(options_.dir));
    // Only after `addMain`, which sets `card_`: the default region is the whole card.
    setRect(options_.rect.value_or(Rect{0, 0, card_.width, card_.height}));
    // Runs even without `autoStart`, which only governs entering and leaving the scene.
    resumeCard();
}

void CharacterCard::addEffect(const std::string& file) {
    if (build.LOW_SWITCH || !files::exists(file + ".json")) return;
    effects_.push_back(ex::effect(op().path("").file(file).y(CARD.height).to(layers_)));
}

void CharacterCard::addMain(const std::string& stem) {
    const std::string name = std::to_string(id()), picture = CARD_PATH + name + ".png";
    if (files::exists(stem + ".json")) {
        card_ = CARD;
        skeleton_ = ex::skeleton(
            op().path(CARD_PATH).file(name).pos(CARD.width / 2, CARD.height / 2).to(layers_));
    } else if (files::exists(picture)) {
        card_ = ex::sprite(op().img(picture).anchor(LEFT_BOTTOM).to(layers_))->size();
    }
}

// ---- the region --------------------------------------------------------------------------------

void CharacterCard::setRect(const Rect& rect) {
    const double margin = options_.expand, left = margin + options_.left;
    // With `expand` 10, `left` 5 and a region of 200 x 300 the clip begins at (-15, -10) and is
    // 225 x 320, while the node itself stays 200 x 300.
    clip_->setArea({-left, -margin, left + rect.width + margin, rect.height + 2 * margin});
    layers_->setPosition(-rect.x, -rect.y);
    setSize({rect.width, rect.height});
    if (background_) background_->setPosition(rect.width / 2, rect.height / 2);
}

void CharacterCard::autoFocus(Size window) {
    const auto* row = ixo.data->find<CharacterRow>(id());
    // The face is `Offset[1]` above the middle of the card. With an offset of 100, a 300 x 200
    // window shows the region at x 480 - 300 = 180 and y 420 - 100 = 320.
    const double face = card_.height / 2 + (row ? row->Offset[1] : 0);
    setRect({card_.width - window.width, face - window.height / 2, window.width, window.height});
}

// ---- motion ------------------------------------------------------------------------------------

void CharacterCard::pauseCard() {
    for (const auto& effect : effects_) effect->stop();
    if (skeleton_) skeleton_->clearTracks();
}

void CharacterCard::resumeCard() {
    for (const auto& effect : effects_) effect->play(true);
    if (skeleton_) skeleton_->setAnimation(0, action::IDLE, true);
}

void CharacterCard::entered() {
    if (options_.autoStart) resumeCard();
}

void CharacterCard::left() {
    if (options_.autoStart) pauseCard();
}

void CharacterCard::setGray(bool gray) {
    setTreeEffect(gray ? std::optional(Effect::Grey) : std::nullopt);
}

}  // namespace game::common
