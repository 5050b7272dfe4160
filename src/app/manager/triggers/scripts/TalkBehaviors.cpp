// NPCs who wait for the player's tap: for a talk, or for the leader to come over.
#include <cmath>

#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/talks/ScreenDialog.h"

namespace game::triggers {

namespace {

using story::CharacterNPC;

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
    virtual void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) = 0;

    void start() override {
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
        return npc && leader ? npc->x() - leader->x() : 0;
    }

    std::weak_ptr<CharacterNPC> npc_;
    bool inStep_ = true;
    bool busy_ = false;  ///< takes no tap

private:
    Go getGO() override {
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

    void start() override {
        if (!params().automatic || dynamic_cast<CharacterNPC*>(&gameObject()))
            return MeetingBehavior::start();
        manager.town.stopMaster();
        showDialog();
    }
    void update(double) override {
        if (!busy_ && std::abs(gap()) >= OUT_OF_SIGHT)
            manager.town.showGO(double(npc_.lock()->nid()));
    }
    void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) override {
        const Facing towardsLeader = gap() > 0 ? Facing::LEFT : Facing::RIGHT;
        if (npc.flipDirection()) npc.setDirection(towardsLeader);
        leader.setDirection(opposite(towardsLeader));
        showDialog();
    }
    void showDialog() {
        talk_ = story::ScreenDialog::show(
            params().talk, inStep_ ? completion() : [] {});
    }
    void destroy() override {
        if (const auto talk = talk_.lock()) talk->remove();
        MeetingBehavior::destroy();
    }

    std::weak_ptr<engine::Node> talk_;
};

/// A tap sends the leader over, and the UI is locked while he is on his way.
class WalkUpBehavior : public MeetingBehavior {
    static constexpr double BESIDE = 100;

    void onNPCClick(CharacterNPC& npc, CharacterNPC& leader) override {
        npc.dialogIcon().setVisible(false);
        if (inStep_) npc.dialogHand().setVisible(false);
        // A walk may end a rounding error short.
        if (std::abs(gap()) <= BESIDE + 0.01) return setCompleted();
        walking_ = true;
        locks_.lock(HeldLocks::UI, inStep_ ? "campsite.message3" : "campsite.message13");
        leader.move(npc.x() - std::copysign(BESIDE, gap()));
    }
    /// It watches the leader: a callback would be lost to whoever moves him next.
    void update(double) override {
        const CharacterNPC* leader = manager.town.master();
        if (!walking_ || (leader && leader->moving())) return;
        endWalk();
        const auto npc = npc_.lock();
        if (inStep_ || !npc) return setCompleted();
        constexpr int RUN = 3;
        npc->playAction(params().act == RUN ? action::RUN : story::actionOfCode(params().act),
                        {.callback = whileAlive([this] { busy_ = false; })});
    }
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

const Keywords talks{
    keyword<TalkBehavior>("message2"),
    attached<TalkBehavior>("message12"),
    keyword<WalkUpBehavior>("message3"),
    attached<WalkUpBehavior>("message13"),
};

}  // namespace

}  // namespace game::triggers
