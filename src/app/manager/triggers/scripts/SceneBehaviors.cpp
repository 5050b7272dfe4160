// What dresses the town for a story: darkness, bars, shakes, effects, and the ways in and out.
#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/Folders.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TownRules.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/services/town/MainService.h"
#include "engine/scene/Director.h"

namespace game::triggers {

namespace {

using common::GAFOrigin;
using common::GAFSprite;

// ---- darkness and bars -------------------------------------------------------------------------

/// A record of options, or just true.
struct BlackParams : BlackOptions {
    BlackParams() = default;
    // With a bare true the defaults of BlackOptions stay in force; a record is read over them.
    explicit BlackParams(const StepCall& call) {
        if (call.value().isRecord()) cells::read<BlackOptions>(call.value(), *this);
    }
};

// The three steps differ only in the helper method they call, so that method is the template's
// argument.
template <void (TriggerHelper::*CHANGE)(BlackOptions)>
class BlackBehavior : public InstantBehavior<BlackParams> {
    void act() override { (manager.helper.*CHANGE)(params()); }
};
using AddBlackBehavior = BlackBehavior<&TriggerHelper::addBlack>;
using ShowBlackBehavior = BlackBehavior<&TriggerHelper::showBlack>;
using DeleteBlackBehavior = BlackBehavior<&TriggerHelper::removeBlack>;

/// The bars hide the menu, so they wait for a guide that points at it.
class MovieBehavior : public TriggerBehavior<bool> {
    // Trying at once lets the step complete within start() when no guide is in the way, without
    // losing a frame.
    void start() override { update(0); }
    void update(double) override {
        // Only putting the bars up waits. Taking them away can't hide anything from a guide, so
        // false goes straight through.
        if (params() && ixo.ms->hasActiveGuide(true)) return;
        manager.town.setMovie(params());
        setCompleted();
    }
};

// ---- the whole scene ---------------------------------------------------------------------------

struct ShakeParams {
    // Taken from ShakeOptions, so that a script without a time gets the same length as other
    // callers that leave it out.
    double time = ShakeOptions{}.time;
    FIELDS(ShakeParams, time)
};

class ShakeBehavior : public TriggerBehavior<ShakeParams> {
    void start() override {
        town::Scene* scene = manager.town.scene();
        // The shaker's `done` is what completes the step otherwise, and without a scene it would
        // never come.
        if (!scene) return setCompleted();
        ixo.shaker->shake(scene->node().shared_from_this(),
                          {.time = params().time, .stepsPerSecond = 30, .done = completion()});
    }
};

class EntranceBehavior : public TriggerBehavior<> {
    void start() override {
        // The scene is looked up after the delay and not before, as the town may have been left in
        // the meantime. In that case the step just completes.
        timers().once(0.2, [this] {
            town::Scene* scene = manager.town.scene();
            scene ? scene->playEntrance(completion()) : setCompleted();
        });
    }
};

class ChangeAvaterBehavior : public InstantBehavior<> {
    void act() override {
        if (town::Scene* scene = manager.town.scene()) scene->changeAvater(false);
    }
};

// ---- effects -----------------------------------------------------------------------------------

/// A flip-book in the town's effects, or in a folder of those; `done` comes unless it loops.
std::shared_ptr<GAFSprite> effect(const std::string& folder, const std::string& id,
                                  common::GAFOptions how, bool center, std::function<void()> done) {
    // The folder must bring its own trailing slash: "3/" and "fire" lead to Main/3/fire/fire.gaf,
    // while an empty folder leads to Main/fire/fire.gaf.
    how.url = EFFECT_PATH + ("Main/" + folder) + id + "/" + id + ".gaf";
    how.origin = center ? GAFOrigin::CENTER : GAFOrigin::TOP_LEFT;
    // The sprite comes in as an argument and isn't captured, since a sprite that held itself
    // through its own callback would never be freed.
    how.complete_callback = [done = std::move(done)](GAFSprite& sprite) {
        // The sprite is still in the middle of its own callback, so its removal is put off to the
        // next frame.
        sprite.removeNextFrame();
        done();
    };
    return std::make_shared<GAFSprite>(std::move(how));
}

struct MapEffect {
    std::string id;
    std::array<double, 2> pos{};  ///< from the map's top left corner
    // Which of the map's layers it is added to; DEPTH then orders it within that layer.
    int layer = 0;
    bool center = true, loop = false, add = false;
    FIELDS(MapEffect, id, pos, layer, center, loop, add)
};

// A single run holds the story until its last frame and then takes itself off. A loop has no last
// frame, so its step completes at the start and the effect plays on behind the steps that follow.
class AddEffectBehavior : public TriggerBehavior<MapEffect> {
    static constexpr int DEPTH = 101;

    void start() override {
        town::Scene* scene = manager.town.scene();
        const MapEffect& p = params();
        // Two tests, because a loop completes here and must still be built below, while a missing
        // scene ends the step altogether.
        if (!scene || p.loop) setCompleted();
        if (!scene) return;
        // The folder is that of the current campsite's map, so the same id can show a different
        // effect in another camp. A changecamp step that ran earlier already counts.
        const auto sprite =
            effect(std::to_string(getCampsiteMapID(ixo.user->role.campsite)) + "/", p.id,
                   {.url = {}, .loop = p.loop, .blend = p.add}, p.center, completion());
        scene->placeOnMap(*sprite, {p.pos[0], p.pos[1]});
        scene->mapLayer(p.layer).add(sprite, DEPTH);
        // The step is over by now and won't take the loop off, so the town is given it to keep
        // track of.
        if (p.loop) manager.town.addGaf(sprite);
    }
};

struct ScreenEffect {
    std::string id;
    // Without a position the effect goes to the centre of the screen. It is placed on the scene's
    // own node, not on a map layer, so it isn't measured from the map's corner.
    std::optional<std::array<double, 2>> pos;
    bool center = false, loop = false;
    double clear = 0;  ///< seconds after which a loop ends; without, it stays with the town
    FIELDS(ScreenEffect, id, pos, center, loop, clear)
};

// There are three endings: a single run completes with its last frame, a loop with `clear`
// completes when that time is up, and a loop without it completes at once and stays.
class AddEffect2Behavior : public TriggerBehavior<ScreenEffect> {
    static constexpr int DEPTH = 9999;

    void start() override {
        using namespace engine;
        town::Scene* scene = manager.town.scene();
        const ScreenEffect& p = params();
        if (!scene || (p.loop && p.clear <= 0)) setCompleted();
        if (!scene) return;
        const auto sprite = effect("", p.id, {.url = {}, .loop = p.loop}, p.center, completion());
        sprite->setPosition(p.pos ? Vec2{(*p.pos)[0], (*p.pos)[1]} : director().centre());
        scene->node().add(sprite, DEPTH);
        // A loop never reports an end of its own, so the sequence does it: with a `clear` of 3 the
        // step completes after 3 seconds and the sprite is then removed.
        if (p.loop && p.clear > 0)
            sprite->run(
                act::sequence(act::delay(p.clear), act::call(completion()), act::removeSelf()));
    }
};

// ---- campsites ---------------------------------------------------------------------------------

struct CampParams {
    CampParams() = default;
    explicit CampParams(const StepCall& call) : id(readParams<int64_t>(call)) {}
    // The row itself isn't needed; the lookup is the check.
    void check() const { ixo.data->get<CampRow>(id); }
    int64_t id = 0;
};

/// Only in the records: the town stays as it is until it is built anew.
class ChangeCampBehavior : public InstantBehavior<CampParams> {
protected:
    // The campsite is recorded in two places, the role and the campaign data, and both have to
    // move together. Effects that are added afterwards already read the new one from the role.
    void act() override {
        ixo.user->role.campsite = params().id;
        if (const auto* camp = ixo.data->find<CampRow>(params().id))
            ixo.user->pve.setCampsite(camp->Camp_ID, camp->ID);
    }
};

class FlyToCampBehavior : public ChangeCampBehavior {
    void act() override {
        // The new camp is recorded before the flag is raised, so whoever acts on the flag finds
        // the right destination.
        ChangeCampBehavior::act();
        manager.town.finishToNewCamp = true;
    }
};

class CloseFlyBehavior : public InstantBehavior<> {
    void act() override { manager.town.isclosefly = true; }
};

// Undoes closefly, and silences the leader as well, which closefly has no counterpart for.
class OpenFlyBehavior : public InstantBehavior<> {
    void act() override {
        manager.town.isclosefly = false;
        manager.town.silenceMaster();
    }
};

const Keywords scene{
    keyword<AddBlackBehavior>("addblack"),
    keyword<ShowBlackBehavior>("showblack"),
    keyword<DeleteBlackBehavior>("deleteblack"),
    keyword<MovieBehavior>("movie"),
    keyword<ShakeBehavior>("shake"),
    keyword<EntranceBehavior>("entrance"),
    keyword<ChangeAvaterBehavior>("changeavater"),
    keyword<AddEffectBehavior>("addeffect"),
    keyword<AddEffect2Behavior>("addeffect2"),
    keyword<ChangeCampBehavior>("changecamp"),
    keyword<FlyToCampBehavior>("flytocamp"),
    keyword<CloseFlyBehavior>("closefly"),
    keyword<OpenFlyBehavior>("openfly"),
};

}  // namespace

}  // namespace game::triggers
