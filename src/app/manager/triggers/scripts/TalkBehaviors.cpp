// What figures say: by themselves, in bubbles; and to a player who taps them, in a talk.
#include <cmath>

#include "app/components/figures/BubbleDialog.h"
#include "app/config/story/NPC.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/talks/ScreenDialog.h"

namespace game::triggers {

namespace {

using story::CharacterNPC;

// ---- by themselves -----------------------------------------------------------------------------

struct ChatterParams {
    std::vector<int64_t> paopao;
    double clear = 2;
    std::vector<double> interval;
    story::Chatter::When type = story::Chatter::When::SPEAKER_IN_RANGE;
    std::optional<std::array<double, 2>> range;
    bool automatic = false;
    int times = -1;  ///< it never ends, whatever this says

    // Written out because the script's key `auto` is a C++ keyword and can't be a member's name;
    // `Meeting` does the same.
    template <class Fields>
    static void fields(Fields& visit) {
        using P = ChatterParams;
        visit("paopao", &P::paopao)("clear", &P::clear)("interval", &P::interval)("type", &P::type)(
            "range", &P::range)("auto", &P::automatic)("times", &P::times);
    }
    // `times` is not passed on. One interval value serves as both ends, so {3} becomes {3, 3} and
    // {2, 5} stays as it is; an empty one leaves the default of `Chatter`.
    operator story::Chatter() const {
        story::Chatter chatter{
            .paopao = paopao, .clear = clear, .type = type, .range = range, .automatic = automatic};
        if (!interval.empty()) chatter.interval = {interval.front(), interval.back()};
        return chatter;
    }
};

/// A chatter that is part of a step, and so has a speaker and an end.
struct Lines {
    Lines() = default;
    // `npc` and `dir` are taken out before the rest is read, as `ChatterParams` has no such
    // fields. Without an `npc` the leader speaks.
    explicit Lines(const StepCall& call)
        : npc(call.field("npc").whole().value_or(SCRIPTS_LEADER)),
          chatter(readParams<ChatterParams>(call.without("npc").without("dir"))) {
        // Read from the call again, since the conversion to `Chatter` drops it. In a step the
        // default is one time, not endless.
        chatter.times = int(call.field("times").whole().value_or(1));
        chatter.dir = bubbleSideOf(int(call.field("dir").whole().value_or(1)));
        // A negative count also drops the pauses, whatever `interval` the step gave.
        if (chatter.times < 0) chatter.interval = {0, 0};
    }
    int64_t npc = 0;
    story::Chatter chatter;
};

// Runs a chatter as a step, spoken by the figure that `npc` names. The figure's own behaviors rest
// from `start()` to `destroy()`.
class Message1Behavior : public story::Message11Behavior {
public:
    using Params = Lines;
    // The speaker is kept aside, because the base class takes only the chatter.
    void setParams(const Lines& lines) {
        npc_ = lines.npc;
        Message11Behavior::setParams(lines.chatter);
    }

private:
    void start() override {
        auto* figure = dynamic_cast<CharacterNPC*>(TriggerEngine::running().town.getActor(npc_));
        // Leaves before `figure_` is set. `destroy()` resumes the figure's behaviors only when it
        // is set, so that pause and resume stay a pair.
        if (!figure || params().paopao.empty()) return setCompleted();
        figure_ = std::static_pointer_cast<CharacterNPC>(figure->shared_from_this());
        figure->puaseBehaviors();
        speakAs(*figure);
    }
    void update(double seconds) override {
        // `figure_` keeps the object alive even after it has left the stage, so the missing parent
        // is what tells that the speaker is gone.
        figure_ && figure_->parent() ? Message11Behavior::update(seconds) : setCompleted();
    }
    void destroy() override {
        Message11Behavior::destroy();
        if (figure_) figure_->resumeBehaviors();
    }

    int64_t npc_ = 0;
    std::shared_ptr<CharacterNPC> figure_;
};

struct RemarkParams {
    int64_t paopao = 0;
    double clear = 1;
    std::array<double, 2> range = {};
    FIELDS(RemarkParams, paopao, clear, range)

    operator story::Remark() const {
        return {paopao, clear, range, TriggerEngine::running().town.scene()->mapSize().width};
    }
};

class DeleteCloseMessageBehavior : public InstantBehavior<> {
    void act() override { manager.town.silenceMaster(); }
};

// ---- to the player, once he taps them ----------------------------------------------------------

struct Meeting {
    int64_t npc = 0, talk = 0;
    bool automatic = false;  ///< a talk that opens at once, without an NPC
    int act = 0;

    template <class Fields>
    static void fields(Fields& visit) {
        using M = Meeting;
        visit("npc", &M::npc)("talk", &M::talk)("auto", &M::automatic)("act", &M::act);
    }
};

/// Marks an NPC and listens to taps on it. It lives in a step, and then rests the NPC's own life
/// meanwhile, or on the NPC.
class MeetingBehavior : public TriggerBehavior<Meeting>, public GoTarget {
protected:
    // Called from `doGO()` with `busy_` set and the leader stopped. Further taps are ignored until
    // a subclass clears `busy_`.
    virtual void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) = 0;

    void start() override {
        // On an NPC the behavior finds it as its own game object and doesn't look at
        // `params().npc`; in a step it looks the NPC up by that id.
        auto* npc = dynamic_cast<CharacterNPC*>(&gameObject());
        inStep_ = !npc;
        if (inStep_) npc = dynamic_cast<CharacterNPC*>(manager.town.getActor(params().npc));
        if (!npc) return setCompleted();
        npc_ = std::static_pointer_cast<CharacterNPC>(npc->shared_from_this());
        completeWithout(*npc);
        if (inStep_) npc->puaseBehaviors();
        tap_ = npc->clicks().addClick(npc->hitButton(), [this] { doGO(); });
        showMarks(*npc, true);
    }
    // Undoes `start()`: the tap, the marks and, in a step, the rest. `npc_` is empty if no NPC was
    // found or it is gone, and then there is nothing to undo.
    void destroy() override {
        const auto npc = npc_.lock();
        if (!npc) return;
        npc->clicks().remove(npc->hitButton(), tap_);
        showMarks(*npc, false);
        if (inStep_) npc->resumeBehaviors();
    }

    static void showMarks(CharacterNPC& npc, bool shown) {
        npc.dialogIcon().setVisible(shown);
        npc.dialogHand().setVisible(shown);
    }
    /// From the leader to the NPC; 0 without either.
    double gap() const {
        const auto npc = npc_.lock();
        const CharacterNPC* leader = manager.town.master();
        // Positive when the NPC stands to the right: an NPC at 700 and a leader at 500 give 200,
        // the other way round -200.
        return npc && leader ? npc->x() - leader->x() : 0;
    }

    std::weak_ptr<CharacterNPC> npc_;
    bool inStep_ = true;
    bool busy_ = false;  ///< takes no tap

private:
    Go getGO() override {
        // Takes the same way as a tap. `whileAlive` is there because the receiver may keep the
        // callback longer than this behavior lives.
        return {params().npc, whileAlive([this] { doGO(); })};
    }
    void doGO() {
        const auto npc = npc_.lock();
        CharacterNPC* leader = manager.town.master();
        if (busy_ || iscompleted() || !npc || !leader) return;
        busy_ = true;
        manager.town.stopMaster();
        onNPCClick(*npc, *leader);
    }

    ClickHandler::Tag tap_ = 0;
};

/// A talk, to be had once.
class TalkBehavior : public MeetingBehavior {
    static constexpr double OUT_OF_SIGHT = 500;

    // An automatic talk in a step skips the marks and the tap. `npc_` then stays empty, so `gap()`
    // is 0 and the clean-up of the base class does nothing.
    void start() override {
        if (!params().automatic || dynamic_cast<CharacterNPC*>(&gameObject()))
            return MeetingBehavior::start();
        manager.town.stopMaster();
        showDialog();
    }
    void update(double) override {
        // `gap()` is 0 without an NPC or a leader, so past this check `npc_` can be locked.
        if (!busy_ && std::abs(gap()) >= OUT_OF_SIGHT)
            manager.town.showGO(double(npc_.lock()->nid()));
    }
    void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) override {
        // With the NPC at 700 and the leader at 500 the NPC turns left and the leader right. The
        // leader turns in any case, the NPC only if `flipDirection()` allows it.
        const Facing towardsLeader = gap() > 0 ? Facing::LEFT : Facing::RIGHT;
        if (npc.flipDirection()) npc.setDirection(towardsLeader);
        leader.setDirection(opposite(towardsLeader));
        showDialog();
    }
    // In a step the end of the talk completes it. On an NPC the callback does nothing and `busy_`
    // stays set after a tap, so the talk doesn't open again.
    void showDialog() {
        talk_ = story::ScreenDialog::show(
            params().talk, inStep_ ? completion() : [] {});
    }
    void destroy() override {
        // A talk still open when the behavior ends is closed with it.
        if (const auto talk = talk_.lock()) talk->remove();
        MeetingBehavior::destroy();
    }

    std::weak_ptr<engine::Node> talk_;
};

/// A tap sends the leader over, and the UI is locked while he is on his way.
class WalkUpBehavior : public MeetingBehavior {
    void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) override {
        npc.dialogIcon().setVisible(false);
        if (inStep_) npc.dialogHand().setVisible(false);
        // A walk may end a rounding error short.
        if (std::abs(gap()) <= TownStage::BESIDE + 0.01) return setCompleted();
        // Set along with the lock, because `endWalk()` gives the lock back only while this is
        // true.
        walking_ = true;
        locks_.lock(HeldLocks::UI, inStep_ ? "campsite.message3" : "campsite.message13");
        leader.move(manager.town.besideNPC(npc));
    }
    /// It watches the leader: a callback would be lost to whoever moves him next.
    void update(double) override {
        const CharacterNPC* leader = manager.town.master();
        // A missing leader counts as arrived, so that the UI doesn't stay locked for a walk nobody
        // will finish.
        if (!walking_ || (leader && leader->moving())) return;
        endWalk();
        const auto npc = npc_.lock();
        // In a step the arrival is the end. On an NPC the figure acts first, and `busy_` is
        // cleared only after that, so taps during the action are ignored.
        if (inStep_ || !npc) return setCompleted();
        constexpr int RUN = 3;  // a skill where figures act by themselves
        npc->playAction(params().act == RUN ? action::RUN : story::actionOfCode(params().act),
                        {.callback = whileAlive([this] { busy_ = false; })});
    }
    // The behavior may end in the middle of a walk, and then the lock has to be given back here.
    void destroy() override {
        endWalk();
        MeetingBehavior::destroy();
    }
    void endWalk() {
        if (std::exchange(walking_, false)) locks_.giveBack();
    }

    HeldLocks locks_{"walk-up"};
    bool walking_ = false;
};

// A talk and a walk-up each have two keywords for one class, as a step and attached to an NPC;
// `inStep_` tells them apart at run time.
const Keywords talks{
    keyword<Message1Behavior>("message1"),
    attached<story::Message11Behavior, ChatterParams>("message11"),
    attached<story::CloseMessageBehavior, RemarkParams>("closemessage", leaderFigure),
    keyword<DeleteCloseMessageBehavior>("delete_closemessage"),
    keyword<TalkBehavior>("message2"),
    attached<TalkBehavior>("message12"),
    keyword<WalkUpBehavior>("message3"),
    attached<WalkUpBehavior>("message13"),
};

}  // namespace

}  // namespace game::triggers
