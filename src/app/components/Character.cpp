/*
 * Turns a CharacterLook into a figure on the screen: a skeleton, effects that run beside its
 * actions, a ring, a name, a health bar and the things worn. Constructor and setData() both end in
 * show(), which clears the old figure and builds the new one in a fixed order: skeleton first,
 * since effects and clothes hang on it, and idling last. What play(), setAvatar() and setGray()
 * change later is not kept in look_, so the next setData() drops it.
 */
#include "app/components/Character.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/ArtifactRules.h"
#include "app/config/Character.h"
#include "app/config/Folders.h"
#include "app/config/Tables.h"
#include "app/extension/Ex.h"
#include "app/model/LeaderData.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/UserInfoCache.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/DigitStrip.h"
#include "engine/draw/Label.h"
#include "engine/files/Files.h"
#include "engine/ui/Bar.h"

namespace game {

namespace {

using namespace engine;

constexpr int64_t STRANGER = 10010050;  ///< shown for those who have no figure of their own
constexpr double EFFECT_FPS = 30, STEP_MIX = 0.2, HEALTH_ABOVE = 50, NAME_ABOVE = 72;
constexpr int STARS = 7;

/// In the order of the effects in a character's row.
constexpr const char* ACTION_LIST[] = {
    action::ATTACK, action::DEAD,   action::IDLE,   action::MOVE,    action::RUN,
    action::SKILL1, action::SKILL2, action::SKILL3, action::INJURED, action::WIN};

const CharacterRow* rowOf(int64_t id) { return ixo.data->find<CharacterRow>(id); }

}  // namespace

Character::Character(CharacterLook look, CharacterOptions options)
    : View("View/Common/Character.csb"), look_(std::move(look)), options_(options) {
    setAnchor({0.5, 0.1});
    get("hit").setSwallow(Swallow::No);
    get("top").setVisible(options_.showName);
    show();
}

// ---- who is shown ------------------------------------------------------------------------------

void Character::setData(CharacterLook look) {
    look_ = std::move(look);
    show();
}

// Gives the id whose files are used: LEADER becomes the player's own, and an id without a picture,
// such as 123 without "123/123.png" under SPINE_PATH, becomes STRANGER.
int64_t Character::resolved() const {
    const int64_t id = look_.id == LEADER ? ixo.user->leader.id : look_.id;
    const std::string name = std::to_string(id);
    return files::exists(SPINE_PATH + name + "/" + name + ".png") ? id : STRANGER;
}

void Character::show() {
    if (skeleton_) skeleton_->remove();
    skeleton_.reset();
    effects_.clear();
    // Must be emptied, or the play() at the end would take a former "idle" for running and skip
    // the new skeleton.
    action_.clear();
    get("tips").setVisible(look_.tips.has_value());
    if (look_.tips) get<DigitStrip>("tips").setText(std::to_string(*look_.tips));
    get("base").setVisible(options_.showBase && look_.id);
    get("hp").setVisible(options_.showHPBar && look_.id);
    get<Label>("name").setText("");
    // With nobody to show, skeleton_ stays null; setAction(), setGray() and wear() test for that.
    if (!look_.id) return;

    const int64_t id = resolved();
    loadSkeleton(id);
    const CharacterRow* row = rowOf(id);
    if (!row) return;
    loadEffects(id);
    const double zoom = row->Zoom / 1000;
    get("char").setScale(options_.autoFit ? zoom : 1);
    if (options_.showName) get<Label>("name").setText(ixo.string(row->NAME_ID));
    if (options_.showBase) showBase(look_.star.value_or(row->Star_Level));
    // With "char" at 0, a box of 200 and a zoom of 1 the head is at 200, the bar at 250 and the
    // name at 272.
    const double head = get("char").position().y + row->Bounding_Box[1] * zoom;
    get("hp").setY(head + HEALTH_ABOVE);
    get("top").setY(head + NAME_ABOVE);
    get<Bar>("hp.bar").setPercent(look_.percent);
    if (row->AI_Type == AiType::HERO)
        setAvatar(look_.weapon, look_.wing, look_.head, look_.override_avatar);
    // Starts idling a second time, now with its effects, which did not exist when loadSkeleton()
    // began it.
    play(action::IDLE, {.loop = true});
}

// Stars outside 1 to 7 share the ring of folder "0". The old ring goes first, or rings would pile
// up with each setData().
void Character::showBase(int star) {
    const std::string name = std::to_string(star >= 1 && star <= STARS ? star : 0);
    Node& base = get("base");
    base.removeChildren();
    ex::effect(
        op().file("View/Common/character_base/" + name + "/" + name + ".gaf").loop(true).to(base));
}

// ---- its body ----------------------------------------------------------------------------------

void Character::loadSkeleton(int64_t id) {
    // Figures are drawn looking to the left.
    skeleton_ = ex::skeleton(
        op().file(std::to_string(id))
            .scaleX(-1)
            .mix({{action::IDLE, action::MOVE, STEP_MIX}, {action::MOVE, action::IDLE, STEP_MIX}})
            .to(get("char")));
    skeleton_->setAnimation(0, action::IDLE, true);
}

// Effects are named by id and place in the row: for id 123 the idle action, place 2, has
// "123/1232.gaf" and "123/1232_Add.gaf". The row must exist, which show() has checked.
void Character::loadEffects(int64_t id) {
    if (build.LOW_SWITCH) return;
    const std::string folder = std::to_string(id) + "/" + std::to_string(id);
    const auto effect = [&](int kind, const std::string& name) -> std::shared_ptr<FlipBook> {
        if (kind == 0) return nullptr;
        auto book = ex::effect(op().path(ACTION_PATH).file(folder + name + ".gaf").to(*skeleton_));
        book->stop();
        book->setVisible(false);
        // Holds a bare pointer: a shared one would make the book own itself, and it would not be
        // freed.
        book->onFinished([book = book.get()] { book->setVisible(false); });
        return book;
    };
    const auto& kinds = rowOf(id)->Action_Eff;
    for (size_t i = 0; i < kinds.size(); ++i) {
        // A string_view compares the letters, not the addresses of the two constants.
        if (options_.onlyIdle && ACTION_LIST[i] != std::string_view(action::IDLE)) continue;
        // One of the two may be null, so users of Effects test each book.
        if (kinds[i].plain || kinds[i].additive)
            effects_[ACTION_LIST[i]] = {effect(kinds[i].plain, std::to_string(i)),
                                        effect(kinds[i].additive, std::to_string(i) + "_Add")};
    }
}

// ATTACK_IDLE borrows the effects of ATTACK. Null means that the action has none, as for the empty
// action_ after show() has cleared it.
Character::Effects* Character::effectsOf(const std::string& action) {
    const auto found = effects_.find(action == action::ATTACK_IDLE ? action::ATTACK : action);
    return found == effects_.end() ? nullptr : &found->second;
}

void Character::play(const std::string& action, ActionOptions how) {
    // action_ stays set after an action has run out, so a second blow in a row needs setAction().
    if (action != action_) setAction(action, how);
}

void Character::setAction(const std::string& action, ActionOptions how) {
    if (!skeleton_) return;
    // Silences the effects of the old action while action_ still names it; they may be cut off
    // halfway.
    if (const Effects* last = effectsOf(action_))
        for (const auto& book : *last)
            if (book) {
                book->gotoAndStop(1);
                book->setVisible(false);
            }
    action_ = action;
    skeleton_->setTimeScale(how.timeScale);
    skeleton_->setAnimation(how.track, action, how.loop);
    if (const Effects* now = effectsOf(action))
        for (const auto& book : *now)
            if (book) {
                book->setVisible(true);
                // Keeps effects in step with the body: a timeScale of 2 plays them at 60 frames a
                // second.
                book->setFps(EFFECT_FPS * how.timeScale);
                book->play(how.loop);
            }
}

void Character::setGray(bool gray) {
    if (skeleton_) skeleton_->setEffect(gray ? std::optional(Effect::Grey) : std::nullopt);
}

// ---- what it wears -----------------------------------------------------------------------------

void Character::setAvatar(int64_t weapon, int64_t wing, int64_t head,
                          const HeroRecord::Covers& covers) {
    // A cover counts only with an id, switched on and not yet expired; else the own piece shows.
    const auto worn = [](int64_t own, const HeroRecord::Cover& cover) {
        const bool lasts = ixo.time->toLocal(cover.expire) > ixo.time->nowtime();
        return cover.id && cover.show && lasts ? cover.id : own;
    };
    // Without a weapon he keeps the one that was drawn for him.
    if (const int64_t id = worn(weapon, covers.weapon)) {
        wear("weapon", id);
        wear("weapon_sub", id, "_sub");
    }
    wear("wing", worn(wing, covers.wing));
    wear("hat", worn(head, covers.head));
}

// For id 501 and part "_sub" the look "501_sub" comes from "501/501.atlas", so both parts of a
// weapon share an atlas. An id of 0 empties the slot.
void Character::wear(const char* slot, int64_t id, const char* part) {
    if (!skeleton_) return;
    const std::string look = std::to_string(id);
    if (id)
        skeleton_->setLook(slot, AVATAR_PATH + look + "/" + look + ".atlas", look + part);
    else
        skeleton_->setLook(slot, "", "");
}

void Character::setAvatarBySnap(const RoleSnapshot& snapshot) {
    HeroRecord::Covers covers;
    for (const RoleSnapshot::Artifact& lent : snapshot.artifact_list) {
        const auto* artifact = ixo.data->find<Gh_EquipRow>(lent.id);
        if (!artifact) continue;
        const int star = artifactStar(*artifact, lent.level).star;
        // Stars count from 1: star 3 takes Avatar[2], and one beyond the list is passed over.
        if (star < 1 || size_t(star) > artifact->Avatar.size()) continue;
        const HeroRecord::Cover cover{artifact->Avatar[size_t(star) - 1], lent.expire,
                                      lent.is_show};
        // Of two artifacts for one seat the later wins; those for other seats don't show.
        if (artifact->Seat == int(Seat::WEAPON)) covers.weapon = cover;
        if (artifact->Seat == int(Seat::WING)) covers.wing = cover;
        if (artifact->Seat == int(Seat::HEAD)) covers.head = cover;
    }
    const EquipSlots& worn = snapshot.equip_list;
    setAvatar(worn.id(Seat::WEAPON), worn.id(Seat::WING), worn.id(Seat::HEAD), covers);
}

// Seats count from 1, and those past the end read as 0: with 6 entries the weapon's seat 11 is
// empty, so seat 5, equips[4], counts.
CharacterLook fighterLook(int64_t id, std::span<const int64_t> equips) {
    const auto worn = [&](size_t lent, size_t own) {
        const auto at = [&](size_t seat) { return seat <= equips.size() ? equips[seat - 1] : 0; };
        return at(lent) > 0 ? at(lent) : at(own);
    };
    return {.id = id, .weapon = worn(11, 5), .wing = worn(10, 2), .head = worn(9, 1)};
}

// ---- fingers -----------------------------------------------------------------------------------

void Character::onClick(std::function<void(Character&)> clicked) {
    click("hit", [this, clicked = std::move(clicked)] { clicked(*this); });
}

void Character::onPress(std::function<void(Character&, bool)> pressed) {
    clicks().addLongPress(
        get("hit"), [this, pressed = std::move(pressed)](bool held) { pressed(*this, held); });
}

}  // namespace game
