/*
 * Gives figures strolls, random actions and speech bubbles, driven frame by frame from the
 * figure's update(). resumeNormals() reads an NPC's row and adds the behaviours it asks for; each
 * then keeps its own clock, counting up in rested_ or down in busy_. Walks and actions work by
 * watching the figure's state, so they wait while something else moves it. Chatters on one figure
 * meet at its top node, where the name and data of the bubble tell them whose words are showing.
 */
#include "app/module/story/figures/NPCBehaviors.h"

#include "app/Registry.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/base/Random.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double STROLL = 200, NEAR = 50, BUBBLE_RAISE = 5;
// Put on a story's bubble as its data, so that another chatter of the same figure can tell it from
// idle talk.
constexpr const char* STORY_LINE = "story";

// The list must not be empty, as the last index would be -1; the callers check that first.
template <class T>
const T& anyOf(const std::vector<T>& list) {
    return list[size_t(random(0, int64_t(list.size()) - 1))];
}

std::array<double, 2> placesNear(const CharacterNPC& figure) {
    return {figure.x() - NEAR, figure.x() + NEAR};
}

/// Not around where it stands: a talk may have ended its last stroll anywhere.
RandomWalk strollAround(double home, RandomWalk walk) {
    // A range from the row is left alone. Without one, a home at 1000 gives 800 to 1200.
    if (walk.range.empty()) walk.range = {home - STROLL, home + STROLL};
    return walk;
}

void playAnyOf(const std::vector<int>& acts, CharacterNPC& figure) {
    if (!acts.empty()) figure.playAction(actionOfCode(anyOf(acts)));
}

}  // namespace

// Codes run from 1 to 6: 1 is WIN and 6 is ATTACK, while 0 or 7 gives IDLE.
const char* actionOfCode(int code) {
    constexpr const char* ACTIONS[] = {action::WIN,  action::INJURED, action::SKILL1,
                                       action::IDLE, action::DEAD,    action::ATTACK};
    return code >= 1 && code <= int(std::size(ACTIONS)) ? ACTIONS[code - 1] : action::IDLE;
}

// ---- walks and actions -------------------------------------------------------------------------

// Both watch their figure and give it no callback, so that a story can take it over at any moment
// and keeps its own.

void RandMoveBehavior::start() { home_ = gameObject<CharacterNPC>().x(); }

void RandMoveBehavior::update(double seconds) {
    auto& figure = gameObject<CharacterNPC>();
    // Rest isn't counted during a move, whoever ordered it.
    if (figure.moving()) return;
    // True only after a stroll of its own, and cleared at once, so one arrival brings one action.
    if (std::exchange(walking_, false)) playAnyOf(params().acts, figure);
    rested_ += seconds;
    if (rested_ >= params().interval) setOut(figure);
}

void RandMoveBehavior::setOut(CharacterNPC& figure) {
    // Anything but exactly two ends falls back on 200 either side of where it stood at the start.
    // turn_ then alternates between them, first end first.
    const std::vector<double> ends =
        params().range.size() == 2 ? params().range : std::vector{home_ - STROLL, home_ + STROLL};
    rested_ = 0;
    walking_ = true;
    // Set before each walk, because the figure goes back to its usual speed on every arrival.
    figure.speed = params().speed;
    figure.walk(ends[turn_++ % 2]);
}

void RandActionBehavior::update(double seconds) {
    auto& figure = gameObject<CharacterNPC>();
    // Only idle time counts towards the interval; during any other action the clock stands still.
    if (figure.state() != action::IDLE) return;
    rested_ += seconds;
    if (rested_ < params().interval) return;
    rested_ = 0;
    playAnyOf(params().acts, figure);
}

// ---- chatter -----------------------------------------------------------------------------------

void Message11Behavior::start() { speakAs(gameObject<CharacterNPC>()); }

void Message11Behavior::speakAs(CharacterNPC& speaker) {
    // A copy, since the range and automatic may be filled in here and times is counted down later.
    chatter_ = params();
    speaker_ = &speaker;
    // Fixed where the speaker stands now, 950 to 1050 for 1000; it doesn't move along with the
    // speaker.
    if (chatter_.type == Chatter::When::LEADER_IN_RANGE && !chatter_.range)
        chatter_.range = placesNear(speaker);
    if (chatter_.type == Chatter::When::TAPPED) {
        // From here on tap_ is set, which keeps update() from speaking unasked.
        tap_ = speaker_->clicks().addClick(speaker_->hitButton(), [this] { say(); });
        speaker_->dialogIcon().setVisible(false);
        speaker_->dialogHand().setVisible(false);
    } else if (chatter_.automatic || !chatter_.range) {
        // Without a range there is nothing to wait for, so it speaks now and whenever it is free.
        // This also ensures that a chatter which is neither automatic nor for taps has a range, as
        // wantsToSpeak() relies on.
        chatter_.automatic = true;
        say();
    }
}

void Message11Behavior::update(double seconds) {
    busy_ -= seconds;
    if (busy_ <= 0 && wantsToSpeak()) say();
}

void Message11Behavior::destroy() {
    // The click holds a pointer to this behaviour, so it must not outlast it.
    if (tap_) speaker_->clicks().remove(speaker_->hitButton(), *tap_);
}

bool Message11Behavior::wantsToSpeak() const {
    if (tap_) return false;
    if (chatter_.automatic) return true;
    const bool toLeader = chatter_.type == Chatter::When::LEADER_IN_RANGE;
    // There may be no leader on the road, and then nobody is in range.
    const CharacterNPC* watched = toLeader ? speaker_->master() : speaker_;
    const auto [from, to] = *chatter_.range;
    return watched && watched->x() >= from && watched->x() <= to;
}

void Message11Behavior::say() {
    // Checked here as well as in update(), because a tap comes straight to this method: taps
    // during a bubble or the silence after it do nothing.
    if (busy_ > 0 || chatter_.paopao.empty()) return;
    // An NPC may have two chatters. Its newest words take the place of the others, but for the
    // line of a story, which is still there when the NPC takes up its idle talk again.
    Node& top = speaker_->topNode();
    Node* before = top.find("chatter");
    const bool ofStory = chatter_.dir.has_value();
    // Leaves before times and busy_ are touched, so a line held back isn't counted and can be
    // tried again in the next frame.
    if (before && before->data() == STORY_LINE && !ofStory) return;
    if (before) before->remove();

    // With times 2 the first bubble leaves 1, and the second reaches 0 and completes the
    // behaviour, yet is still shown. A negative count is never touched.
    if (chatter_.times >= 0 && --chatter_.times <= 0) setCompleted();
    const double stays = chatter_.clear > 0 ? chatter_.clear : 1;
    const auto [least, most] = chatter_.interval;
    // The silence starts when the bubble goes: clear 2 with an interval of 2 to 5 makes 4 to 7
    // seconds until the next words, and 2 to 2 makes exactly 4.
    busy_ = stays + (least < most ? double(random(int64_t(least), int64_t(most))) : least);
    const auto bubble =
        make<BubbleDialog>(BubbleDialog::Options{.msg = ixo.string(anyOf(chatter_.paopao)),
                                                 .dir = chatter_.dir.value_or(Facing::RIGHT),
                                                 .clear = stays});
    bubble->setName("chatter");
    if (ofStory) bubble->setData(STORY_LINE);
    bubble->setY(BUBBLE_RAISE);
    top.add(bubble);
}

// Speaks while the leader stands in the range, both ends included; with clear 1 it is free again
// after 3 seconds. The bubble turns left when 220 to the right would pass the map's end: on a map
// 2000 wide, at x 1790 but not yet at 1780.
void CloseMessageBehavior::update(double seconds) {
    constexpr double PAUSE = 2, ROOM = 220;
    auto& leader = gameObject<CharacterNPC>();
    const Remark& remark = params();
    busy_ -= seconds;
    if (busy_ > 0 || leader.x() < remark.range[0] || leader.x() > remark.range[1]) return;
    const double stays = remark.clear > 0 ? remark.clear : 1;
    busy_ = stays + PAUSE;
    leader.topNode().add(make<BubbleDialog>(BubbleDialog::Options{
        .msg = ixo.string(remark.paopao),
        .dir = leader.x() + ROOM > remark.mapWidth ? Facing::LEFT : Facing::RIGHT,
        .clear = stays}));
}

// ---- an NPC's day ------------------------------------------------------------------------------

void resumeNormals(CharacterNPC& figure) {
    const NPCRow* row = figure.ninfo();
    if (!row) return;
    // One or the other: a row with a walk doesn't get its random actions as well.
    if (row->RandMove)
        figure.addBehavior<RandMoveBehavior>(strollAround(figure.homeX(), *row->RandMove));
    else if (row->RandAction)
        figure.addBehavior<RandActionBehavior>(*row->RandAction);

    if (figure.hasBehavior<Message11Behavior>()) return;  // it was resumed before
    const auto chat = [&](Chatter chatter) {
        const auto behavior = std::make_shared<Message11Behavior>();
        behavior->setParams(std::move(chatter));
        figure.addBehavior(behavior);
    };
    if (row->Default_Talk_ID)
        chat({.paopao = {row->Default_Talk_ID}, .type = Chatter::When::TAPPED});
    // Idle talk needs both the text and its settings, and comes on top of the talk for taps.
    if (!row->Random_Talk_ID || !row->Talk_Para) return;
    // Mode 0 sets no range, so speakAs() makes it automatic, with the row's pauses. In other modes
    // it speaks when the leader comes within 50 of where the NPC stood at the start.
    if (const IdleTalk& talk = *row->Talk_Para; talk.mode == 0)
        chat({.paopao = {row->Random_Talk_ID},
              .interval = {double(talk.minPause), double(talk.maxPause)}});
    else
        chat({.paopao = {row->Random_Talk_ID}, .type = Chatter::When::LEADER_IN_RANGE});
}

}  // namespace game::story
