/*
 * Ties story events to the town that is on screen. Entering binds the stage to the scene, resets
 * the flags and then has the engine create the events; the scene's leaving runs the exit, which
 * undoes all this. Figures, boxes and sprites are registered here by weak pointer only, so each
 * lookup has to cope with a node that is gone. When a story is skipped or given up, other methods
 * hand the town back to the player without leaving it.
 */
#include "app/manager/triggers/core/TownStage.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/story/NPC.h"
#include "app/config/town/Camp.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/GuideListData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/GOGuideButton.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/talks/BlackBanner.h"
#include "app/services/town/MainService.h"

namespace game::triggers {

using engine::Node;
using engine::NodePtr;
using story::CharacterNPC;

namespace {

constexpr int GO_DEPTH = 200;

template <class T>
void takeAway(std::weak_ptr<T>& kept) {
    // The kept pointer is emptied first, so whatever `remove()` sets off no longer finds the node.
    if (const auto node = std::exchange(kept, {}).lock()) node->remove();
}

/// A story that is under way goes before a guide to the menu, unless it waits for that guide.
bool isInTheWay(const TriggerEngine& manager) {
    if (!ixo.ms->hasActiveEvent() || !ixo.ms->hasActiveGuide(true)) return false;
    // One waiting story is enough to keep the guide: if guide 7 is current and a running story has
    // a `guidewait` of 7, the result is false.
    return std::ranges::none_of(ixo.user->events.processes, [&](const EventRecord& story) {
        const EventRow* row = manager.configure.getCampsiteEvent(story.id);
        const StepCall* wait = row ? row->CONTENT.find("guidewait") : nullptr;
        return wait && wait->value().whole() == ixo.user->guide.current->id;
    });
}

// Null and nodes that are no `GameObject` are passed over, since the cast gives null for both.
void stripBehaviors(const NodePtr& actor) {
    if (auto* host = dynamic_cast<GameObject*>(actor.get())) host->removeAllBehaviors();
}

}  // namespace

// ---- coming and going --------------------------------------------------------------------------

void TownStage::enterCampsite(town::Scene& scene, const CampRow& camp, bool lockmove,
                              bool closefly) {
    // The tie to the former scene must end before the new one is made; if that scene left later,
    // its callback would clear the town just entered.
    binding_.end();
    scene.node().onLeft(binding_.guard([this] { exitCampsite(); }));
    scene_ = &scene;
    campsite_ = camp.ID;
    incampsite = followFocus = true;
    camp_paused_ = finishToNewCamp = finishToPve = givenUp = movie = lockOnceFollow = false;
    lockMasterMove = lockmove;
    isclosefly = closefly;

    takeAway(go_);
    const auto go = std::make_shared<story::GOGuideButton>(scene);
    scene.node().add(go, GO_DEPTH);
    go_ = go;

    if (isInTheWay(manager_)) ixo.ms->skipCurrentGuide();
    manager_.initEvents();
}

void TownStage::exitCampsite() {
    // This also runs when no town is entered, as from `clearEvents()`. Only the log line depends
    // on the scene; the clearing is done either way.
    if (scene_) TriggerEngine::print("exitCampsite=>" + std::to_string(campsite_));
    binding_.end();
    // From here on `scene()` and `master()` are null, so the events stopped below already see the
    // town as left.
    scene_ = nullptr;
    incampsite = false;
    manager_.removeEvents(EventType::CAMPSITE);
    // A walk to an NPC that has begun ends with the town; one that waits for its town stays.
    for (const auto& walk : manager_.getEvents(EventType::CUSTOM))
        if (walk->isstarted()) manager_.removeEvent(walk->eventid());
    dropbox_pos.reset();
    flypoint.reset();
    followNPC.reset();
    takeAway(go_);
    takeAway(banner_);
    removeAllBoxes();
    removeAllGafs();
    removeAllNPCs("exitCampsite");
}

std::optional<town::Snapshot> TownStage::restoreEventCache(int64_t event) const {
    return manager_.cache.restoreEventCache(event);
}

CharacterNPC* TownStage::master() const { return scene_ ? scene_->master().get() : nullptr; }

void TownStage::update(double seconds) {
    if (!scene_) return;
    // `figures()` returns a list of its own with shared pointers, so a figure may unregister
    // itself or others during its step.
    for (const auto& [id, figure] : figures()) figure->update(seconds);
}

void TownStage::pauseCampsite() {
    // A second pause must do nothing: it would find the sprites at rest, clear their marks, and
    // `resumeCampsite()` would then leave them standing.
    if (!scene_ || std::exchange(camp_paused_, true)) return;
    for (Sprite& each : gafs_) {
        const auto sprite = each.node.lock();
        each.paused =
            sprite && !sprite->removed() && sprite->isGafVisible() && sprite->isGafRunning();
        if (each.paused) sprite->pauseGAF();
    }
}

void TownStage::resumeCampsite() {
    // Sprites that were hidden or not running at the pause carry no mark and stay as they were.
    if (!scene_ || !std::exchange(camp_paused_, false)) return;
    for (Sprite& each : gafs_)
        if (const auto sprite = each.node.lock(); std::exchange(each.paused, false) && sprite)
            sprite->resumeGAF();
}

void TownStage::stopMaster() const {
    if (CharacterNPC* leader = master(); leader && leader->touchmove) leader->stopmove();
}

void TownStage::silenceMaster() const {
    if (CharacterNPC* leader = master()) leader->removeBehaviors<story::CloseMessageBehavior>();
}

void TownStage::release() {
    setMovie(false);
    manager_.helper.removeBlack();
    lockMasterMove = isclosefly = false;
    followFocus = true;
    followNPC.reset();
    silenceMaster();
    if (const NodePtr point = flypoint.lock()) point->setVisible(true);
}

void TownStage::giveUp() {
    release();
    givenUp = true;
    // The flag is cleared before the campaign opens, so a repeated call doesn't open it again.
    if (std::exchange(finishToPve, false)) TriggerHelper::openPVE();
}

// ---- who and what is there ---------------------------------------------------------------------

void TownStage::addNPC(int64_t id, const NodePtr& actor) {
    // The first living node under an id stays, and a later one is ignored. An entry whose node is
    // gone is replaced.
    if (!getNPC(id)) npcs_[id] = {actor};
}

void TownStage::addProp(int64_t id, const NodePtr& prop) {
    if (!getNPC(id)) npcs_[id] = {prop, true};
}

Node* TownStage::getNPC(int64_t id) const {
    const auto found = npcs_.find(id);
    // The shared pointer ends with this line, so the result lives only as long as the scene keeps
    // the node. Callers shouldn't store it.
    return found == npcs_.end() ? nullptr : found->second.node.lock().get();
}

Node* TownStage::getActor(int64_t id) const {
    // The leader and the fly point have reserved ids and aren't looked up in `npcs_`; a figure
    // registered under one of those ids is not found here.
    Node* actor = id == SCRIPTS_LEADER      ? master()
                  : id == SCRIPTS_FLY_POINT ? flypoint.lock().get()
                                            : getNPC(id);
    if (!actor) TriggerEngine::print("npc " + std::to_string(id) + " not found");
    return actor;
}

std::vector<std::pair<int64_t, std::shared_ptr<CharacterNPC>>> TownStage::figures() const {
    std::vector<std::pair<int64_t, std::shared_ptr<CharacterNPC>>> all;
    for (const auto& [id, actor] : npcs_)
        if (auto figure = std::dynamic_pointer_cast<CharacterNPC>(actor.node.lock()))
            all.emplace_back(id, std::move(figure));
    return all;
}

void TownStage::removeNPC(int64_t id) {
    // An unknown id yields an empty handle, and nothing happens. Otherwise the entry is out of the
    // map before its behaviours go.
    if (const auto removed = npcs_.extract(id)) stripBehaviors(removed.mapped().node.lock());
}

void TownStage::removeAllNPCs(std::string_view reason) {
    TriggerEngine::print("removeAllNPCs()=>" + std::string(reason));
    // The map is swapped for an empty one first, so the loop is not disturbed if a behaviour that
    // ends touches the registry.
    for (const auto& [id, actor] : std::exchange(npcs_, {})) stripBehaviors(actor.node.lock());
}

void TownStage::resumeNPCs() {
    // Goes over a copy because `removeNPC()` erases from the map. Fixed figures stay, other
    // figures and props leave the scene, and a plain node that was added as an NPC is left alone.
    for (const auto& [id, actor] : std::map(npcs_)) {
        const NodePtr node = actor.node.lock();
        auto* figure = dynamic_cast<CharacterNPC*>(node.get());
        if (figure && figure->isfixed()) {
            figure->resumeBehaviors();
        } else if (node && (figure || actor.prop)) {
            removeNPC(id);
            node->remove();
        }
    }
}

double TownStage::besideNPC(const Node& npc) const {
    // With the NPC at 500, a leader at 800 gets 600; a leader at 300, or none at all, gives 400.
    const double x = npc.position().x;
    const CharacterNPC* leader = master();
    return leader && leader->x() > x ? x + BESIDE : x - BESIDE;
}

void TownStage::addBox(int64_t id, const NodePtr& box) {
    if (!getBox(id)) boxes_[id] = box;
}

Node* TownStage::getBox(int64_t id) const {
    const auto found = boxes_.find(id);
    return found == boxes_.end() ? nullptr : found->second.lock().get();
}

void TownStage::addGaf(const std::shared_ptr<common::GAFSprite>& sprite) {
    gafs_.push_back({sprite});
}

// ---- what stories show over it -----------------------------------------------------------------

void TownStage::showGO(double target, std::function<void()> doGO) {
    const auto go = go_.lock();
    if (!go || !master()) return;
    // The target has two meanings: if its whole part is the id of a registered NPC, the button
    // aims beside him, otherwise the number is the position itself.
    if (const Node* npc = getNPC(int64_t(target))) target = besideNPC(*npc);
    go->showGO(target, std::move(doGO));
}

void TownStage::hideGO() {
    if (const auto go = go_.lock()) go->hideGO();
}

Node* TownStage::goButton() const {
    const auto go = go_.lock();
    return go ? &go->button() : nullptr;
}

void TownStage::setMovie(bool on) {
    movie = on;
    auto banner = banner_.lock();
    // A missing banner counts as hidden, so switching off what was never on creates none. A
    // repeated call also stops here and leaves the menu as it is.
    if (on == (banner && banner->shown())) return;
    if (!banner) {
        banner_ = banner = std::make_shared<story::BlackBanner>();
        ixo.layers->topUILayer->view().add(banner, story::DEPTH::MOVIE);
    }
    on ? banner->show() : banner->hide();
    if (scene_) scene_->setMenuVisible(!on);
}

}  // namespace game::triggers
