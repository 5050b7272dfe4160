/*
 * Shows one character in a view: its skeleton, ring, name and health bar. Every change of who is
 * shown goes through show, which drops the old skeleton, loads the new one and then sets each part
 * from the table row. The view and its container outlive the skeletons, so whatever belongs to the
 * figure itself, such as direction and scale, is applied again for a new one. Without a skeleton
 * the body's methods do nothing.
 */
#include "app/components/figures/Character.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Log.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/Bar.h"

namespace game {

namespace {

using namespace engine;

constexpr double STEP_MIX = 0.2, HEALTH_ABOVE = 50, NAME_ABOVE = 72;
constexpr int STARS = 7;

// Asks the skeleton, not the look, because the skeleton has the leader's real id where the look
// says LEADER. Nobody shown and an id without a row both give null.
const CharacterRow* rowOf(const CharacterSkeleton* skeleton) {
    return skeleton ? ixo.data->find<CharacterRow>(skeleton->character()) : nullptr;
}

}  // namespace

Character::Character(CharacterLook look, CharacterOptions options)
    : View("View/Common/Character.csb"), look_(std::move(look)), options_(options) {
    setAnchor({0.5, 0.1});
    get("top").setVisible(options_.showName);
    show();
}

Character::~Character() {
    // Only the last skeleton is left to drop here; unloadSkeleton did it for those before.
    if (skeleton_ && options_.autoClean) skeleton_->uncache();
}

std::shared_ptr<Character> loadRole(CharacterLook look, Facing direction, Node& parent,
                                    CharacterOptions options) {
    const auto figure = make<Character>(std::move(look), options);
    figure->setDirection(direction);
    parent.add(figure);
    return figure;
}

// ---- who is shown ------------------------------------------------------------------------------

void Character::setData(CharacterLook look) {
    look_ = std::move(look);
    show();
}

void Character::show() {
    unloadSkeleton();
    if (look_.id) loadSkeleton();
    const CharacterRow* row = rowOf(skeleton());
    // The number in place of a figure needs both: no id, and tips that are set.
    const bool number = !look_.id && look_.tips;
    get("tips").setVisible(number);
    if (number) {
        get<DigitStrip>("tips").setText(std::to_string(*look_.tips));
        logInfo("character", "no character id specified.");
    }
    showCircle(options_.showBase && row);
    get("hp").setVisible(options_.showHPBar && row);
    get<Label>("name").setText(options_.showName && row ? ixo.string(row->NAME_ID) : "");
    // The container keeps its scale from whoever was shown before, so it is reset when the new one
    // isn't fitted.
    options_.autoFit ? fitToSize() : resetSize();
    // What follows needs the row; ring, bar and name have been hidden or emptied above.
    if (!row) return;

    if (options_.showBase) showBase(look_.star.value_or(row->Star_Level));
    // Zoom counts in thousandths: a box 200 high with a zoom of 1200 puts the head at 240, the bar
    // at 290 and the name at 312.
    const double head = row->Bounding_Box[1] * row->Zoom / 1000;
    get("hp").setY(head + HEALTH_ABOVE);
    get("top").setY(head + NAME_ABOVE);
    get<Bar>("bar").setPercent(look_.percent);
    // Compares what would be seen, so a cover that has run out counts as no equipment.
    const bool asDressed = look_.id == LEADER && look_.avatar() == Avatar{};
    if (row->AI_Type == AiType::LEADER) setAvatar(asDressed ? ownLook(LEADER) : look_);
}

void Character::loadSkeleton() {
    skeleton_ = make<CharacterSkeleton>(look_.id == LEADER ? ixo.user->leader.id : look_.id,
                                        options_.onlyIdle);
    // A new skeleton doesn't know the direction that was set for the one before.
    skeleton_->setScaleX(scaleOf(direction_));
    skeleton_->setMix(action::IDLE, action::MOVE, STEP_MIX);
    skeleton_->setMix(action::MOVE, action::IDLE, STEP_MIX);
    getContainer().add(skeleton_);
}

void Character::unloadSkeleton() {
    // The member is emptied first, so show finds no skeleton when the new look has no id.
    const auto old = std::exchange(skeleton_, {});
    if (!old) return;
    if (options_.autoClean) old->uncache();
    old->remove();
}

void Character::showBase(int star) {
    // Stars 1 to 7 have a ring each; 0, 8 or a negative number takes ring 0.
    const std::string name = std::to_string(star >= 1 && star <= STARS ? star : 0);
    Node& ring = get("star_ring");
    // Otherwise the rings of earlier characters would pile up.
    ring.removeChildren();
    ex::effect(op().file("View/Common/character_base/" + name + "/" + name + ".gaf")
                   .loop(true)
                   .additive(true)
                   .to(ring));
}

// ---- its body ----------------------------------------------------------------------------------

void Character::play(const std::string& action, ActionOptions how) {
    if (skeleton_) skeleton_->play(action, how);
}

void Character::setAction(const std::string& action, ActionOptions how) {
    if (skeleton_) skeleton_->setAction(action, how);
}

void Character::setDirection(Facing direction) {
    direction_ = direction;
    if (skeleton_) skeleton_->setScaleX(scaleOf(direction));
}

void Character::setAvatar(const CharacterLook& look) {
    if (skeleton_) skeleton_->setAvatar(look.avatar());
}

void Character::setGray(bool gray) {
    // An empty optional takes the effect away again.
    if (skeleton_) skeleton_->setEffect(gray ? std::optional(Effect::Grey) : std::nullopt);
}

void Character::fitToSize() {
    if (const CharacterRow* row = rowOf(skeleton())) getContainer().setScale(row->Zoom / 1000);
}

// ---- fingers -----------------------------------------------------------------------------------

void Character::onClick(std::function<void(Character&)> clicked) {
    click("hit", [this, clicked = std::move(clicked)] { clicked(*this); });
}

void Character::onPress(std::function<void(Character&, bool)> pressed) {
    if (!pressed) return clicks().unregist(get("hit"));
    // The function moves into the click's own closure, which also holds this figure by a plain
    // pointer.
    clicks().addLongPress(
        get("hit"), [this, pressed = std::move(pressed)](bool held) { pressed(*this, held); });
}

}  // namespace game
