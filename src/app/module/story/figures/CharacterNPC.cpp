/*
 * Puts a figure on the road and keeps its body, action, way and callbacks in step. Each update()
 * first moves it along way_ and then runs its behaviours, while the skeleton's Complete events
 * drive playedOnce(), which counts plays and picks what follows. An action's callback waits in
 * played_ and a move's in arrived_; both are taken out of their member before they are called, so
 * a callback can start the next action or move at once. The skeleton can be replaced at any time,
 * so what must outlast it, such as direction_ and weight_, is kept in the figure.
 */
#include "app/module/story/figures/CharacterNPC.h"

#include <cmath>
#include <stdexcept>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/story/NPC.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/figures/NPCTaskComponent.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double MIX_TIME = 0.1, ABOVE_HEAD = 10, ABOVE_THE_DEAD = 30;
constexpr Size NAME_PLATE{20, 30};  ///< beside the name, and in all
constexpr int FLASH_HIDES_AT = 10;  ///< the frame in which the cloud covers the body

// Ordered pairs, from and to: the way back is an entry of its own. They belong to one skeleton, so
// createSpine() sets them on each new one.
constexpr std::pair<const char*, const char*> MIXES[] = {
    {action::MOVE, action::IDLE},   {action::RUN, action::IDLE},
    {action::MOVE, action::ATTACK}, {action::RUN, action::ATTACK},
    {action::IDLE, action::RUN},    {action::ATTACK, action::IDLE},
    {action::ATTACK, action::MOVE}, {action::ATTACK, action::INJURED}};

}  // namespace

CharacterNPC::CharacterNPC(NPCOptions options)
    : View("View/EventUI/NPC.csb"),
      leader_(options.leader),
      isfixed_(options.isfixed),
      homeX_(options.pos.x),
      look_(std::move(options.look)) {
    // The order settles who it is when several options are given: the leader wins over a look, a
    // look over nid, and nid over cid. Only the nid branch sets ninfo_, so names and idle habits
    // exist for that kind alone.
    if (leader_) {
        cid_ = ixo.user->leader.id;
    } else if (look_) {
        cid_ = look_->id;
    } else if (options.nid) {
        ninfo_ = ixo.data->find<NPCRow>(options.nid);
        if (!ninfo_) throw std::invalid_argument("there is no NPC " + std::to_string(options.nid));
        cid_ = ninfo_->C_ID;
    } else {
        cid_ = options.cid;
    }
    setPosition(options.pos);
    get("shadow").setVisible(options.shadow);
    get("circlenode").setVisible(options.showcircle);
    hitButton().setTouch(!options.hitdisable);
    if (options.showcircle) play("circle", true);
    play("marks", true);
    play("hand", true);
    showName();
    // Needs cid_ from above, and must come before setDirection(), which turns the skeleton.
    createSpine();
    setDirection(options.flip);
    if (options.isadd) flash(true);
}

// The behaviours still find a whole figure when they clear away.
CharacterNPC::~CharacterNPC() { removeAllBehaviors(); }

void CharacterNPC::update(double seconds) {
    const NodePtr self = shared_from_this();  // a callback or a behaviour may remove it
    // The step comes first, so behaviours see an arrival in the same frame in which it happens.
    if (way_) step(seconds);
    updateBehaviors(seconds);
}

// ---- who it is ---------------------------------------------------------------------------------

int64_t CharacterNPC::nid() const { return ninfo_ ? ninfo_->ID : 0; }

// A Rotation of 0 in the row means that it turns.
bool CharacterNPC::flipDirection() const { return ninfo_ && !ninfo_->Rotation; }

// Looks through the siblings anew at each call and keeps no pointer, so a leader who has left the
// road is not found any more.
const CharacterNPC* CharacterNPC::master() const {
    if (!parent()) return nullptr;
    for (const NodePtr& node : parent()->children())
        if (const auto* figure = dynamic_cast<const CharacterNPC*>(node.get());
            figure && figure->leader_)
            return figure;
    return nullptr;
}

void CharacterNPC::showName() {
    if (!ninfo_ || !ninfo_->ShowName) return;
    Label& name = get<Label>("nameTxt");
    // The text goes in before the plate is measured: a name 100 wide gets a plate of 120 by 30.
    name.setText(ixo.string(ninfo_->Name_ID));
    get("nameBg").forceSize({name.width() + NAME_PLATE.width, NAME_PLATE.height});
    get("nameNode").setVisible(true);
}

// A new skeleton knows nothing of the old one, so its direction, mixes, listener and equipment are
// set again here. It is given no action; changeCharacter() sees to that afterwards.
void CharacterNPC::createSpine() {
    if (spine_) spine_->remove();
    spine_ = make<CharacterSkeleton>(cid_);
    spine_->setScaleX(scaleOf(direction_));
    for (const auto& [from, to] : MIXES) spine_->setMix(from, to, MIX_TIME);
    spine_->on(SkeletonEvent::Complete, [this](const SkeletonEvent& event) {
        // Other tracks may complete too, but only track 0 carries the counted action.
        if (event.track == 0) playedOnce();
    });
    get("spine").add(spine_);

    if (const auto* row = ixo.data->find<CharacterRow>(spine_->character())) {
        // Zoom is in thousandths: 2000 doubles the figure, and a box of 100 by 150 gives a weight_
        // of 200 by 300. The hit area and the height of the marks follow from it below.
        const double scale = row->Zoom / 1000;
        weight_ = {row->Bounding_Box[0] * scale, row->Bounding_Box[1] * scale};
        get("spine").setScale(scale);
        get("shadow").setScale(shadowScale(row->Ti_Type));
    }
    hitButton().setSize(weight_);
    setBodyPos();
    updateEquips();
}

void CharacterNPC::changeCharacter(int64_t cid) {
    cid_ = cid;
    createSpine();
    // Not idle() for a standing figure: that would do nothing if the new skeleton already reported
    // IDLE, and the count and callback of the old body's action would stay behind.
    way_ ? playGait() : setAnimation(action::IDLE, {.loop = NPCAction::ENDLESS});
}

void CharacterNPC::updateEquips() {
    // The leader's look is fetched afresh each time, while look_ never changes. Figures made from
    // nid or cid keep the skeleton's own outfit.
    if (leader_)
        spine_->setAvatar(ownLook(LEADER).avatar());
    else if (look_)
        spine_->setAvatar(look_->avatar());
}

void CharacterNPC::setBodyPos() {
    // playsLeft_ is 0 only once the fall is over, so the marks stay at head height while it falls:
    // at 190 for a body 180 high, then at 30.
    const bool lies = state() == action::DEAD && playsLeft_ == NPCAction::ENDLESS;
    topNode().setY(lies ? ABOVE_THE_DEAD : weight_.height + ABOVE_HEAD);
}

// ---- actions -----------------------------------------------------------------------------------

void CharacterNPC::playAction(const std::string& action, NPCAction how) {
    // The same action isn't restarted, and its count and waiting callback stay as they are; only
    // the new callback is called, at once.
    action == state() ? callBack(how.callback) : setAnimation(action, std::move(how));
}

// The order matters: the new action and its callback are in place before the interrupted one is
// called, so whatever that callback starts comes last and stays. A finite action moves its
// callback into played_ and leaves how.callback empty; an endless one has no end to wait for, so
// its callback is called right here.
void CharacterNPC::setAnimation(const std::string& action, NPCAction how) {
    const auto interrupted = std::exchange(played_, {});
    // A negative count is endless as well.
    playsLeft_ = std::max(how.loop, NPCAction::ENDLESS);
    spine_->setAction(action, {.loop = playsLeft_ != 1, .timeScale = how.timeScale});
    setBodyPos();
    if (playsLeft_ != NPCAction::ENDLESS) played_ = std::exchange(how.callback, {});
    callBack(interrupted);
    callBack(how.callback);
}

void CharacterNPC::playedOnce() {
    // With loop 3 the first two completions count down to 2 and 1 and return; the third reaches 0
    // and goes on. As 0 is also ENDLESS, later completions are ignored.
    if (playsLeft_ == NPCAction::ENDLESS || --playsLeft_ > 0) return;
    const NodePtr self = shared_from_this();
    const auto played = std::exchange(played_, {});
    if (state() == action::DEAD) {
        // However often it fell, it stays down.
        spine_->setAnimation(0, action::DEAD, false);
        // Jumps to the end of the fall, so that the last pose shows and not a second fall.
        spine_->setTrackTime(0, spine_->duration(action::DEAD));
        setBodyPos();
    } else if (way_) {
        playGait();
    } else {
        // Not idle(), which would do nothing after a counted IDLE.
        setAnimation(action::IDLE, {.loop = NPCAction::ENDLESS});
    }
    // Last, so that an action chosen by the callback isn't replaced by the gait or the idling
    // above.
    callBack(played);
}

void CharacterNPC::idle() { playAction(action::IDLE, {.loop = NPCAction::ENDLESS}); }

void CharacterNPC::hideNPC() { flash(false); }

// Coming, the body is hidden until the cloud covers it at frame 10; going, the cloud plays
// backwards and the body vanishes at that frame. At the end only the cloud is removed, or the
// whole figure with it. That waits for the next frame because the call comes from the cloud
// itself.
void CharacterNPC::flash(bool appear) {
    Node& body = get("spine");
    if (appear) body.setVisible(false);
    common::GAFSprite::show(
        *this, {.url = std::string(EFFECT_PATH) + "View/Team/5050061/5050061.gaf",
                .loop = false,
                .reversed = !appear,
                .has_add = true,
                .frame_callback =
                    [&body, appear](int frame) {
                        if (frame == FLASH_HIDES_AT) body.setVisible(appear);
                    },
                .complete_callback =
                    [this, appear](Node& cloud) { (appear ? cloud : *this).removeNextFrame(); }});
}

// ---- movement ----------------------------------------------------------------------------------

void CharacterNPC::setDirection(Facing direction) {
    direction_ = direction;
    spine_->setScaleX(scaleOf(direction));
}

void CharacterNPC::move(double x, std::function<void()> arrived) {
    setOut(x, Gait::RUN, std::move(arrived));
}

void CharacterNPC::walk(double x, std::function<void()> arrived) {
    setOut(x, Gait::WALK, std::move(arrived));
}

// A replaced callback is dropped without being called. A target equal to x faces right, and a
// speed of 0 or less counts as SPEED. From 500 to 200 at 150, the figure faces left and the way's
// speed is -150.
void CharacterNPC::setOut(double to, Gait gait, std::function<void()> arrived) {
    if (arrived) arrived_ = std::move(arrived);
    gait_ = gait;
    setDirection(to < x() ? Facing::LEFT : Facing::RIGHT);
    way_ = Way{.end = to, .speed = signOf(direction_) * (speed > 0 ? speed : SPEED)};
    playGait();
}

void CharacterNPC::playGait() {
    playAction(gait_ == Gait::RUN ? action::RUN : action::MOVE, {.loop = NPCAction::ENDLESS});
}

void CharacterNPC::stopmove() {
    // The way itself stays, so that the next step() ends it like any arrival, with the speed reset
    // and the callback. Until then moving() is still true.
    if (way_) way_->speed = 0;
}

void CharacterNPC::pos(double x, std::optional<double> y) {
    setPosition(x, y.value_or(this->y()));
    stopmove();
    idle();
}

void CharacterNPC::step(double seconds) {
    if (way_->speed != 0) {
        const double stride = way_->speed * seconds;
        // At 300 a second and 0.016 seconds the stride is 4.8. With 3 left the figure is set
        // exactly on the end, so it can't overshoot and turn back and forth.
        if (std::abs(way_->end - x()) >= std::abs(stride)) return setX(x() + stride);
        setX(way_->end);
    }
    // Everything is cleared and the idling begun before the callback, which may set a speed, start
    // an action or set out again without losing it.
    way_.reset();
    speed = SPEED;
    touchmove = false;
    const auto arrived = std::exchange(arrived_, {});
    idle();
    callBack(arrived);
}

// ---- its own life ------------------------------------------------------------------------------

void CharacterNPC::puaseBehaviors() {
    if (!isfixed_) return;
    behaviorState_ = false;
    removeAllBehaviors();
}

void CharacterNPC::resumeBehaviors() {
    if (!isfixed_) return;
    behaviorState_ = true;
    // Tasks go first; the strolls and chatter of the row come only when there is none to resume.
    if (!NPCTaskComponent::resumeTasks(*this)) resumeNormals(*this);
}

}  // namespace game::story
