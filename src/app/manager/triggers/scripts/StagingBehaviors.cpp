// How stories bring figures and scenery on stage, pose them, film them and send them off.
#include "app/Registry.h"
#include "app/components/figures/Bubbles.h"
#include "app/config/Folders.h"
#include "app/config/story/NPC.h"
#include "app/config/table/Tables.h"
#include "app/extension/AssetCache.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/triggers/core/Looped.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

namespace game::triggers {

namespace {

using namespace engine;
using common::GAFSprite;
using story::CharacterNPC;

std::string effectFile(const std::string& id) { return ex::flipBookFile("Main", id); }

// ---- coming and going --------------------------------------------------------------------------

struct Entry {
    // Either an NPC row's id or nothing works here: `check()` looks the row up by it, and
    // `start()` ends the step when there is none.
    int64_t npc = 0;
    std::vector<double> x;  ///< x, or x and y
    int dir = -1, touch = 0;
    bool isadd = false, visible = true;
    std::string effect;
    bool blend = false;  ///< this and the next of scenery
    double scale = 1;
    FIELDS(Entry, npc, x, dir, touch, isadd, visible, effect, blend, scale)

    void check() const { ixo.data->get<NPCRow>(npc); }
};

/// Brings somebody or something into the town, unless it is there already.
class EntryBehavior : public TriggerBehavior<Entry> {
protected:
    virtual void enter(town::Scene& scene, Vec2 place) = 0;
    /// For the log.
    virtual const char* subject() const { return "npc "; }

    // Makes a figure from the step's parameters, puts it on the road layer and registers it under
    // its id, where `start()` finds it when a later step asks for the same one. `place` is only
    // where it first stands; `DropNpcBehavior` moves it on from there.
    CharacterNPC& addFigure(town::Scene& scene, Vec2 place) {
        const Entry& p = params();
        // `touch` turns hits off, not on: 1 sets `hitdisable`, and any other value leaves it
        // false.
        const auto figure = make<CharacterNPC>(story::NPCOptions{.nid = p.npc,
                                                                 .pos = place,
                                                                 .flip = facingOf(p.dir),
                                                                 .isadd = p.isadd,
                                                                 .hitdisable = p.touch == 1});
        figure->setVisible(p.visible);
        scene.roadLayer().add(figure);
        manager.town.addNPC(p.npc, figure);
        return *figure;
    }

private:
    // Sorts out the cases in which nothing is to be added and ends the step for them. After that
    // the end is up to `enter()`, so each subclass has to complete the step itself, at once or
    // through a callback.
    void start() final {
        town::Scene* scene = manager.town.scene();
        const Entry& p = params();
        if (!scene || !ixo.data->find<NPCRow>(p.npc)) return setCompleted();
        if (manager.town.getNPC(p.npc)) {
            TriggerEngine::print(subject() + std::to_string(p.npc) + " exist");
            return setCompleted();
        }
        // Without `x` the place is the director's centre, and without a second value the height is
        // the scene's `npcY()`. So {300} gives (300, npcY) and {300, 40} gives (300, 40).
        enter(*scene, {p.x.empty() ? director().centre().x : p.x[0],
                       p.x.size() > 1 ? p.x[1] : scene->npcY()});
    }
};

class AddNpcBehavior : public EntryBehavior {
    const char* subject() const override { return "===add npc "; }
    void enter(town::Scene& scene, Vec2 place) override {
        // The story doesn't wait for the figure or its effect. `params()` is still read below, so
        // the behavior has to outlive this call.
        setCompleted();
        const CharacterNPC& figure = addFigure(scene, place);
        if (!params().effect.empty())
            GAFSprite::show(figure.bodyTop(), {.url = effectFile(params().effect),
                                               .origin = common::GAFOrigin::CENTER})
                ->setName("bodyeffect");
    }
};

// Puts scenery on stage from files named after its id, as a still picture if there is one and as a
// GAF animation otherwise. The story goes on at once in both cases.
class AddElementBehavior : public EntryBehavior {
    static constexpr int64_t STONE = 60040011;
    static constexpr int DEPTH = 101;

    void enter(town::Scene& scene, Vec2 place) override {
        setCompleted();
        const Entry& p = params();
        // For id 7 the stem ends in `Main/NPC/7`, so the picture is `Main/NPC/7.png` and the
        // animation `Main/NPC/7/7.gaf`.
        const std::string id = std::to_string(p.npc), stem = BACKGROUND_PATH + ("Main/NPC/" + id);
        NodePtr prop;
        // A picture lies on map layer 0 at a fixed depth, while an animation goes on the road
        // layer like the figures. `blend` and `scale` reach the animation only.
        if (files::exists(stem + ".png")) {
            prop = std::make_shared<Sprite>(stem + ".png");
            scene.placeOnMap(*prop, place);
            scene.mapLayer(0).add(prop, DEPTH);
        } else {
            prop = GAFSprite::show(
                scene.roadLayer(),
                {.url = stem + "/" + id + ".gaf", .blend = p.blend, .scale = p.scale}, place);
        }
        prop->setVisible(p.visible);
        manager.town.addProp(p.npc, prop);
        // The sound belongs to this one prop and comes even when the prop is added invisible.
        if (p.npc == STONE) ixo.audio->playCommon(sound::STONE);
    }
};

/// The NPC's row says whether it is a figure or scenery.
std::shared_ptr<Behavior> makeEntry(TriggerEngine& manager, const StepCall& call) {
    // The row decides the class, so it is read here, before there is a behavior. Without a row, or
    // with one of another kind, the result is null.
    const auto* row = ixo.data->find<NPCRow>(readParams<Entry>(call).npc);
    if (row && row->NPC_Type == NpcKind::FIGURE)
        return keyword<AddNpcBehavior>(call.keyword).make(manager, call);
    if (row && row->NPC_Type == NpcKind::SCENERY)
        return keyword<AddElementBehavior>(call.keyword).make(manager, call);
    return nullptr;
}

// Lets a figure fall from `SKY` to its place and holds the step until it has landed. The time
// follows from the height: down to y 330 it is (660 - 330) / 660, half a second.
class DropNpcBehavior : public EntryBehavior {
    static constexpr double SKY = 660, SPEED = 660;

    void enter(town::Scene& scene, Vec2 place) override {
        CharacterNPC& figure = addFigure(scene, {place.x, SKY});
        // Tied to the figure before the fall begins: if it is taken away in mid-air, the callback
        // at the end of the sequence can't be relied on to end the step.
        completeWithout(figure);
        figure.run(act::sequence(act::moveTo((SKY - place.y) / SPEED, place).ease("in:5"),
                                 act::call(completion())));
    }
};

struct Who {
    int64_t npc = 0;
    FIELDS(Who, npc)
};

class DeleteNpcBehavior : public InstantBehavior<Who> {
    void act() override {
        const std::string id = std::to_string(params().npc);
        Node* actor = manager.town.getNPC(params().npc);
        if (!actor) return TriggerEngine::print("npc " + id + " not found");
        // The town forgets the actor before it leaves the stage. `actor` is a plain pointer and is
        // used again below, so something else, such as its layer, must still hold the node.
        manager.town.removeNPC(params().npc);
        auto* figure = dynamic_cast<CharacterNPC*>(actor);
        // A figure leaves in its own way, through `hideNPC()`; an actor of another class is simply
        // removed.
        figure ? figure->hideNPC() : actor->remove();
        TriggerEngine::print("delete npc=>" + id);
    }
};

struct Companion {
    int64_t cid = 0;
    double x = 0;
    FIELDS(Companion, cid, x)
};

class AddTeamBehavior : public InstantBehavior<Companion> {
    void act() override {
        if (town::Scene* scene = manager.town.scene()) scene->joinTeam(params().cid, params().x);
    }
};

// Its parameter is the bare id, not a struct with named fields like `Companion`.
class DeleteTeamBehavior : public InstantBehavior<int64_t> {
    void act() override {
        if (town::Scene* scene = manager.town.scene()) scene->kickTeam(params());
    }
};

// ---- poses -------------------------------------------------------------------------------------

/// Is shown by the figure that `npc` names, and is over when that is missing or leaves.
template <class P>
class PoseBehavior : public TriggerBehavior<P> {
    // Called last in `start()`, with the figure found. Apart from the figure's leaving, nothing
    // here ends the step, so a subclass must call `setCompleted()` or pass `completion()` on.
    virtual void pose(CharacterNPC& figure) = 0;
    void start() final {
        auto* figure = dynamic_cast<CharacterNPC*>(this->manager.town.getActor(this->params().npc));
        if (!figure) return this->setCompleted();
        // Comes before `pose()`, so that the step is already tied to the figure when the pose
        // begins.
        this->completeWithout(*figure);
        pose(*figure);
    }
};

struct Act {
    int64_t npc = 0;
    int act = 0;
    FIELDS(Act, npc, act)
};

class ActionBehavior : public PoseBehavior<Looped<Act>> {
    void pose(CharacterNPC& figure) override {
        const std::string name = story::actionOfCode(params().act);
        // The shadow goes before the action starts, and nothing in this behavior brings it back.
        if (name == action::DEAD) figure.hideShadow();
        // An endless step overrides the count in `loop`.
        const int loop = params().endless ? story::NPCAction::ENDLESS : params().loop;
        figure.playAction(name, {.loop = loop, .callback = completion()});
    }
};

struct Emotion {
    int64_t npc = 0;
    int smile = 0;
    FIELDS(Emotion, npc, smile)
};

class SmileBehavior : public PoseBehavior<Looped<Emotion>> {
    static constexpr double LOWER = 50;  ///< the top node is above the head already

    void pose(CharacterNPC& figure) override {
        // Each has a place of its own, so that the next one doesn't end it.
        const NodePtr place = ex::node(op().to(figure.topNode()));
        auto& bubble = place->attach<ISmileBubble>();
        bubble.setSmileBubbleBody(*place, {0, -LOWER});
        // `place` is captured as a plain pointer: the bubble sits on that node, and a shared
        // pointer in its callback would let the node keep itself alive.
        const auto played = [place = place.get(), done = completion()] {
            // This runs in a callback of the bubble on this very node, so the node is removed a
            // frame later and not under its feet.
            place->removeNextFrame();
            done();
        };
        bubble.showSmileBubble({params().smile, params().loop, played});
    }
};

struct BodyEffect {
    int64_t npc = 0;
    std::string effect;
    bool add = false, loop = true;
    std::optional<int> frame;     ///< the story goes on at this frame,
    std::optional<double> clear;  ///< or after these seconds, or else at the effect's end
    FIELDS(BodyEffect, npc, effect, add, loop, frame, clear)
};

// Shows an effect on the figure and chooses the moment at which the story goes on. `frame` wins
// over `clear`: with frame 10 and clear 2 no timer is set, and the step ends at frame 10, or at
// the effect's end if it has fewer frames.
class AddNpcEffectBehavior : public PoseBehavior<BodyEffect> {
    void pose(CharacterNPC& figure) override {
        const BodyEffect& p = params();
        // A loop has no end to wait for and an empty name shows nothing, so neither holds up the
        // story.
        if (p.effect.empty() || p.loop) setCompleted();
        if (p.effect.empty()) return;
        const bool timed = p.clear && !p.frame;
        if (timed) timers().once(*p.clear, completion());
        // `>=` also catches the goal when frames are skipped. It holds for the later frames too,
        // so `done` is called repeatedly and must bear that.
        const auto atFrame = [goal = p.frame, done = completion()](int frame) {
            if (goal && frame >= *goal) done();
        };
        // With a timer the end only clears the sprite away: for an effect of 1 second and a
        // `clear` of 2, the sprite goes after 1 and the story goes on after 2.
        const auto atEnd = [timed, done = completion()](GAFSprite& sprite) {
            sprite.removeNextFrame();
            if (!timed) done();
        };
        GAFSprite::show(figure.bodyTop(), {.url = effectFile(p.effect),
                                           .loop = p.loop,
                                           .has_add = p.add,
                                           .origin = common::GAFOrigin::CENTER,
                                           .frame_callback = atFrame,
                                           .complete_callback = atEnd});
    }
};

// ---- the camera --------------------------------------------------------------------------------

struct Glide {
    std::optional<int64_t> npc;
    double x = 0, speed = 500, staytime = 0;
    bool jump = false;
    FIELDS(Glide, npc, x, speed, staytime, jump)
};

// Takes the camera off its usual follow, moves it to an actor or to `x`, stays a while and gives
// it back. `holds_` notes that this step has the camera, so that it is given back once, whichever
// way the step ends.
class MoveCameraBehavior : public TriggerBehavior<Glide> {
    void start() override {
        town::Scene* scene = manager.town.scene();
        const Glide& p = params();
        const Node* actor = p.npc ? manager.town.getActor(*p.npc) : nullptr;
        // An actor that is named but missing ends the step; the camera doesn't fall back to `x`.
        if (!scene || (p.npc && !actor)) return setCompleted();
        const double x = actor ? actor->position().x : p.x;
        holds_ = true;
        manager.town.followFocus = false;
        // A jump has no stay: `staytime` is ignored and the camera is given back in the same call.
        if (p.jump) {
            scene->atfocus(x);
            return release();
        }
        scene->focus(x, p.speed, whileAlive([this] { stayUntil(params().staytime); }), {});
        // A later glide ends this one without a word.
        stayUntil(scene->mapSize().width / std::max(p.speed, 1.0) + p.staytime);
    }
    void stayUntil(double seconds) {
        // There is one wait at a time, so the stay replaces the longer limit instead of running
        // beside it.
        timers().stopAll();
        timers().once(seconds, [this] { release(); });
    }
    /// Whoever else frees the camera ends the wait.
    void update(double) override {
        if (manager.town.followFocus) setCompleted();
    }
    // The camera is given back before the step completes. `holds_` is false from then on, so a
    // later `destroy()` can't free a camera that the next step has taken.
    void release() {
        destroy();
        setCompleted();
    }
    void destroy() override {
        if (std::exchange(holds_, false))
            manager.town.followFocus = manager.town.lockOnceFollow = true;
    }

    bool holds_ = false;
};

// `addnpc` has a factory of its own because its class depends on the NPC's row, and so it names
// its parameter check itself.
const Keywords staging{
    Keyword{"addnpc", makeEntry, checkParams<Entry>},
    keyword<DropNpcBehavior>("dropnpc"),
    keyword<DeleteNpcBehavior>("deletenpc"),
    keyword<AddTeamBehavior>("addteam"),
    keyword<DeleteTeamBehavior>("deleteteam"),
    keyword<ActionBehavior>("action"),
    keyword<SmileBehavior>("smile"),
    keyword<AddNpcEffectBehavior>("addnpceffect"),
    keyword<MoveCameraBehavior>("movecamera"),
};

}  // namespace

}  // namespace game::triggers
