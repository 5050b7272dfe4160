// What stories do with the people and things on the road.
#include <cmath>

#include "app/config/story/NPC.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/ParticleNode.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"

namespace game::triggers {

namespace {

using engine::Node;
using story::CharacterNPC;

// ---- showing and hiding ------------------------------------------------------------------------

struct Status {
    int64_t npc = 0;
    // When it is left out, the actor's visibility stays as it is.
    std::optional<bool> visible;
    bool fade = false;         ///< of particles
    // When it is left out, the animation is not touched and the step completes at once. True plays
    // from the first frame, false stops on it.
    std::optional<bool> play;  ///< of an animated piece of the map
    FIELDS(Status, npc, visible, fade, play)
};

// Ends within start() unless playsToAnEnd() has hooked the step to an animation. An actor that
// isn't found is no error: nothing changes and the step completes, so the story goes on.
class NPCStatusBehavior : public TriggerBehavior<Status> {
    void start() override {
        Node* actor = manager.town.getActor(params().npc);
        if (actor && params().visible) show(*actor, *params().visible);
        auto* element = dynamic_cast<town::Element*>(actor);
        common::GAFSprite* sprite = element && params().play ? element->animation() : nullptr;
        if (!sprite || !playsToAnEnd(*sprite)) setCompleted();
    }
    void show(Node& actor, bool visible) const {
        auto* particles = params().fade ? dynamic_cast<story::ParticleNode*>(&actor) : nullptr;
        // The early return matters: hiding the node here would cut the fade short, so it is
        // stopped and hidden only once the fade reports back. The step itself doesn't wait for
        // that.
        if (particles && !visible)
            return particles->fadeOut([particles] {
                particles->stopSystem();
                particles->setVisible(false);
            });
        actor.setVisible(visible);
        // The fade-out has stopped the emitter, so making the node visible isn't enough to bring
        // the particles back. Only a step with `fade` gets here with particles.
        if (particles) particles->resetSystem();
    }
    // True means that the animation's callback will complete the step, so start() must not. False
    // covers a missing animation, one that isn't running after the jump, and a loop, whose end
    // would never come.
    bool playsToAnEnd(common::GAFSprite& sprite) {
        *params().play ? sprite.gotoAndPlay(0) : sprite.gotoAndStop(0);
        common::GAFObject* main = sprite.getGAF();
        if (!main || !sprite.isGafRunning() || main->info.loop) return false;
        main->info.complete_callback = whileAlive([this] { setCompleted(); });
        return true;
    }
};

// ---- walking -----------------------------------------------------------------------------------

struct Move {
    int64_t npc = 0;
    std::optional<double> x;
    // Goes before `x`, which remains the fallback when there is no leader or the other NPC isn't
    // found.
    std::optional<int64_t> xnpc;  ///< to this one instead
    double speed = CharacterNPC::SPEED;
    bool walk = false, jump = false, camera = false;
    std::optional<double> time;  ///< the x at which the camera lets go of it
    FIELDS(Move, npc, x, xnpc, speed, walk, jump, camera, time)
};

// start() sets the figure going and update() watches it until it stands still. The camera can be
// let go earlier than that, so the end of the filming and the end of the step are separate events.
class MoveNpcBehavior : public TriggerBehavior<Move> {
    static constexpr double NEAR = 5;

    void start() override {
        auto* mover = dynamic_cast<CharacterNPC*>(manager.town.getActor(params().npc));
        const std::optional<double> x = target();
        if (mover && x && params().jump) mover->pos(*x);
        // A jump is finished as soon as the figure is placed. Without a figure or a target there
        // is nothing to watch, so the step completes instead of holding up the story.
        if (!mover || !x || params().jump) return setCompleted();

        mover_ = std::static_pointer_cast<CharacterNPC>(mover->shared_from_this());
        // Without `time` the camera stays with the figure up to its target.
        letGoAt_ = params().time.value_or(*x);
        // Only other figures are put into followNPC; for the leader the `camera` option has no
        // effect.
        filmed_ = params().camera && params().npc != SCRIPTS_LEADER;
        if (filmed_) manager.town.followNPC = mover_;
        mover->speed = params().speed;
        params().walk ? mover->walk(*x) : mover->move(*x);
    }
    /// It watches the figure: a callback would be lost to whoever moves the figure next.
    void update(double) override {
        const auto mover = mover_.lock();
        // A figure may be taken off the town while something still holds it, so a living pointer
        // isn't enough and the NPC is looked up again. The leader is exempt from that lookup.
        const bool stepped =
            mover && (params().npc == SCRIPTS_LEADER || manager.town.getNPC(params().npc));
        if (!stepped || !mover->moving()) setCompleted();
        // With a target of 800 and a `time` of 600, the camera is let go between 595 and 605,
        // while the step runs on until the figure stops. A figure that skips this window in one
        // frame is let go when the step completes.
        if (iscompleted() || std::abs(mover->x() - letGoAt_) <= NEAR) destroy();
    }
    void destroy() override {
        // The exchange makes a second call harmless: it can't reset a figure that a later step has
        // given to the camera.
        if (std::exchange(filmed_, false)) manager.town.followNPC.reset();
    }

    std::optional<double> target() const {
        const CharacterNPC* leader = manager.town.master();
        if (!params().xnpc || !leader) return params().x;
        if (params().xnpc == SCRIPTS_LEADER) return leader->x();
        const Node* other = manager.town.getNPC(*params().xnpc);
        if (!other) return params().x;
        // As besideNPC, but for a leader who stands exactly there.
        const double x = other->position().x;
        // The figure stops on the leader's side of the other one: with the leader at 100 and the
        // NPC at 500 the target is 500 less BESIDE, with the leader at 900 it is 500 plus BESIDE.
        return x > leader->x() ? x - TownStage::BESIDE : x + TownStage::BESIDE;
    }

    // Weak, so that a figure which is removed on its way ends the step and isn't kept alive by it.
    std::weak_ptr<CharacterNPC> mover_;
    double letGoAt_ = 0;
    bool filmed_ = false;
};

const Keywords figures{
    keyword<NPCStatusBehavior>("npcstatus"),
    keyword<MoveNpcBehavior>("movenpc"),
    attached<story::RandMoveBehavior>("randmove"),
    attached<story::RandActionBehavior>("randaction"),
};

}  // namespace

}  // namespace game::triggers
