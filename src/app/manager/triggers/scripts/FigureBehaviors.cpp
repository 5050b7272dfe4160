// What stories do with the people and things on the road.
#include <cmath>

#include "app/components/figures/BubbleDialog.h"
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
    std::optional<bool> visible;
    bool fade = false;         ///< of particles
    std::optional<bool> play;  ///< of an animated piece of the map
    FIELDS(Status, npc, visible, fade, play)
};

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
        if (particles && !visible)
            return particles->fadeOut([particles] {
                particles->stopSystem();
                particles->setVisible(false);
            });
        actor.setVisible(visible);
        if (particles) particles->resetSystem();
    }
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
    std::optional<int64_t> xnpc;  ///< to this one instead
    double speed = CharacterNPC::SPEED;
    bool walk = false, jump = false, camera = false;
    std::optional<double> time;  ///< the x at which the camera lets go of it
    FIELDS(Move, npc, x, xnpc, speed, walk, jump, camera, time)
};

class MoveNpcBehavior : public TriggerBehavior<Move> {
    static constexpr double SHORT_OF_AN_NPC = 100, NEAR = 5;

    void start() override {
        auto* mover = dynamic_cast<CharacterNPC*>(manager.town.getActor(params().npc));
        const std::optional<double> x = target();
        if (mover && x && params().jump) mover->pos(*x);
        if (!mover || !x || params().jump) return setCompleted();

        mover_ = std::static_pointer_cast<CharacterNPC>(mover->shared_from_this());
        letGoAt_ = params().time.value_or(*x);
        filmed_ = params().camera && params().npc != TownStage::LEADER;
        if (filmed_) manager.town.followNPC = mover_;
        mover->speed = params().speed;
        params().walk ? mover->walk(*x) : mover->move(*x);
    }
    /// It watches the figure: a callback would be lost to whoever moves the figure next.
    void update(double) override {
        const auto mover = mover_.lock();
        const bool stepped =
            mover && (params().npc == TownStage::LEADER || manager.town.getNPC(params().npc));
        if (!stepped || !mover->moving()) setCompleted();
        if (iscompleted() || std::abs(mover->x() - letGoAt_) <= NEAR) destroy();
    }
    void destroy() override {
        if (std::exchange(filmed_, false)) manager.town.followNPC.reset();
    }

    std::optional<double> target() const {
        const CharacterNPC* leader = manager.town.master();
        if (!params().xnpc || !leader) return params().x;
        if (params().xnpc == TownStage::LEADER) return leader->x();
        const Node* other = manager.town.getNPC(*params().xnpc);
        if (!other) return params().x;
        const double x = other->position().x;
        return x > leader->x() ? x - SHORT_OF_AN_NPC : x + SHORT_OF_AN_NPC;
    }

    std::weak_ptr<CharacterNPC> mover_;
    double letGoAt_ = 0;
    bool filmed_ = false;
};

// ---- what stays with a figure ------------------------------------------------------------------

struct ChatterParams {
    std::vector<int64_t> paopao;
    double clear = 2;
    std::vector<double> interval;
    story::Chatter::When type = story::Chatter::When::SPEAKER_IN_RANGE;
    std::optional<std::array<double, 2>> range;
    bool automatic = false;
    int times = -1;  ///< it never ends, whatever this says

    template <class Fields>
    static void fields(Fields& visit) {
        using P = ChatterParams;
        visit("paopao", &P::paopao)("clear", &P::clear)("interval", &P::interval)("type", &P::type)(
            "range", &P::range)("auto", &P::automatic)("times", &P::times);
    }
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
    explicit Lines(const StepCall& call)
        : npc(call.field("npc").whole().value_or(TownStage::LEADER)),
          chatter(readParams<ChatterParams>(call.without("npc").without("dir"))) {
        chatter.times = int(call.field("times").whole().value_or(1));
        chatter.dir = bubbleSideOf(int(call.field("dir").whole().value_or(1)));
        if (chatter.times < 0) chatter.interval = {0, 0};
    }
    int64_t npc = 0;
    story::Chatter chatter;
};

class Message1Behavior : public story::Message11Behavior {
public:
    using Params = Lines;
    void setParams(const Lines& lines) {
        npc_ = lines.npc;
        Message11Behavior::setParams(lines.chatter);
    }

private:
    void start() override {
        auto* figure = dynamic_cast<CharacterNPC*>(TriggerEngine::running().town.getActor(npc_));
        if (!figure || params().paopao.empty()) return setCompleted();
        figure_ = std::static_pointer_cast<CharacterNPC>(figure->shared_from_this());
        figure->puaseBehaviors();
        speakAs(*figure);
    }
    void update(double seconds) override {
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

const Keywords figures{
    keyword<NPCStatusBehavior>("npcstatus"),
    keyword<MoveNpcBehavior>("movenpc"),
    attached<story::RandMoveBehavior>("randmove"),
    attached<story::RandActionBehavior>("randaction"),
    keyword<Message1Behavior>("message1"),
    attached<story::Message11Behavior, ChatterParams>("message11"),
    attached<story::CloseMessageBehavior, RemarkParams>("closemessage", leaderFigure),
    keyword<DeleteCloseMessageBehavior>("delete_closemessage"),
};

}  // namespace

}  // namespace game::triggers
