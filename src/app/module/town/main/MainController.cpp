/*
 * Brings up the town in stages and then runs it frame by frame. viewDidLoad, load, init_ctor and
 * init_enter follow one another with pauses between, and then the players come, at once or after
 * the campsite's story. Until initPlayers has made party_, the frame update does nothing and
 * master() is null. The story object from ixo.trigger is shared with the map, the NPCs and the tap
 * handling, and its flags steer the camera and the exit.
 */
#include "app/module/town/main/MainController.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/town/main/Arrival.h"
#include "app/module/town/main/MainDefine.h"
#include "app/module/town/main/MainEntranceController.h"
#include "app/module/town/main/MainStoryController.h"
#include "app/module/town/main/Options.h"
#include "app/module/town/main/Townsfolk.h"
#include "app/module/town/main/map/TownMap.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "app/module/town/main/menu/PowerGiftUI.h"
#include "app/services/town/MainService.h"
#include "engine/scene/Director.h"

namespace game::town {

using namespace engine;

namespace {

// The exit at 2250 lies between these two: a free player starts 150 short of it, and the GO target
// is 250 beyond.
constexpr double FREE_START_X = 2100, GO_TARGET_X = 2500;
constexpr double START_DELAY = 0.3, LOADING_LINGERS = 0.2;
constexpr double ENTRANCE_ZOOM = 1.3, ENTRANCE_VOLUME = 0.2;
constexpr int GIFT_DEPTH = 1000, FRONT_DEPTH = 9999;

Story& story() { return ixo.trigger->townStory(); }

// Null for no screen or for one of another class. The members that take the result are weak, so
// the town doesn't keep a closed card alive.
template <class Screen>
std::shared_ptr<Screen> held(Controller* screen) {
    return screen ? std::dynamic_pointer_cast<Screen>(screen->shared_from_this()) : nullptr;
}

}  // namespace

// ---- the way in --------------------------------------------------------------------------------

void MainController::viewDidLoad() {
    ixo.center->inGame = ixo.user->user.enter_game = true;
    camp_ = &ixo.data->get<CampRow>(ixo.user->role.campsite);
    sceneNode_ = make<Node>();
    sceneNode_->setName("sceneNode");
    sceneNode_->setSize(size());
    sceneNode_->setAnchor(anchor::CENTER);
    sceneNode_->setPosition(director().centre());
    add(sceneNode_);
    once(START_DELAY, [this] { load(); });
}

void MainController::load() {
    const auto loading = std::dynamic_pointer_cast<SceneLoading>(arguments(MAIN).loading.lock());
    if (!loading) throw std::logic_error("the town is opened by preloadMain");
    loading->startQueue(weakly(this, [this] {
        if (!inScene()) return;
        // menu_ must be set before init_ctor, which may hide the menu.
        menu_ = held<MenuUIController>(ixo.game->loadUI(MAIN_MENU, {}, {.swallow = false}));
        nextFrame("init", [this] {
            init_ctor();
            init_enter();
        });
    }));
}

void MainController::init_ctor() {
    ixo.audio->playSceneMusic();
    // Decided once for the visit. Later steps, onExit included, go by this value even if the event
    // has ended meanwhile.
    entrance_ =
        build.GUIDE_SWITCH && ixo.ms->hasActiveEvent() && ixo.user->events.getShowEntrance();
    if (entrance_) {
        ixo.audio->setMusicVolume(ENTRANCE_VOLUME);
        setMenuVisible(false);
        entranceMovie_ = held<MainEntranceController>(
            ixo.game->loadUI(MAIN_ENTRANCE, {.sceneNode = sceneNode_}));
        storyMovie_ = held<MainStoryController>(ixo.game->loadUI(MAIN_STORY));
    }
    attendToArrival();
}

// checkEventCache comes first because atfocus needs startX_. With an entrance the camera is not
// placed here, since finishStory does it. The frame update starts now but waits for the party.
void MainController::init_enter() {
    checkEventCache();
    map_ = make<TownMap>(loadMainMap(camp_->ID), MapArt(camp_->ID), story());
    sceneNode_->add(map_, -1);
    if (!entrance_) atfocus(startX_);
    perFrame([this](double seconds) { update(seconds); });
    nextFrame("listen", [this] {
        listen();
        nextFrame("players", [this] { entrance_ ? playStory() : initPlayers(); });
    });
}

// Each restored snapshot overwrites startX_, so the last one wins: with masterx 300 and then 900,
// the leader starts at 900. Without snapshots it is the master start that ixo.ms gives, or 50 if
// it gives none; without an active event, 2100.
void MainController::checkEventCache() {
    startX_ = FREE_START_X;
    if (!ixo.ms->hasActiveEvent()) return;
    startX_ = ixo.ms->getMasterStartX().value_or(MainDefine::playerStartPoint);
    for (const EventRecord& event : ixo.ms->getActiveEvents())
        if (auto snapshot = story().restoreEventCache(event.id)) {
            startX_ = snapshot->masterx;
            cacheEvents_.push_back(std::move(*snapshot));
        }
}

void MainController::listen() {
    ixo.evt->regist(this, MAIN_CHANGE_FOLLOW_PETS, [this] {
        if (party_) party_->setPets(ixo.user->leader.followpets);
    });
    ixo.evt->regist(this, UPDATE_LEADER, [this] {
        if (party_) party_->master()->updateEquips();
    });
    // The new job is noted here. The figure changes at once if assist is set, otherwise not before
    // changeAvater is called.
    ixo.evt->regist(this, CHANGE_JOB_SUCCESS, [this](const JobChange& change) {
        avatarState_ = true;
        if (change.assist) changeAvater(true);
    });
}

/// The camera wanders over the empty campsite while its story is told.
void MainController::playStory() {
    map_->elementLayer().flypoint()->setVisible(false);
    closeLoading();
    const auto card = storyMovie_.lock();
    // The first campsite has no camera ride and goes straight to the players, as does a visit
    // whose card is gone.
    if (!card || camp_->ID == FIRST_CAMPSITE) {
        if (card) card->close();
        return finishStory();
    }
    // Both the skip button and the camera's arrival lead to endStory. The target is the centre of
    // the last screenful: a map 3000 wide on a screen of 1200 gives 2400.
    card->playStory(weakly(this, [this] { endStory(); }));
    focus(
        mapSize().width - width() / 2, {}, [this] { endStory(); }, camp_->Time);
}

void MainController::endStory() {
    map_->stopCamera();
    const auto card = storyMovie_.lock();
    if (!card) return finishStory();
    // The party is made while the screen is black, which hides the camera's jump to startX_ and
    // the sudden appearance of the figures.
    card->fadeInStory(weakly(this, [this] {
        finishStory();
        once(0.1, [this] {
            if (const auto card = storyMovie_.lock()) card->fadeOutStory();
        });
    }));
}

void MainController::finishStory() {
    // The entrance card later scales this back to 1.
    sceneNode_->setScale(ENTRANCE_ZOOM);
    atfocus(startX_);
    if (const auto card = entranceMovie_.lock()) card->setVisible(true);
    initPlayers();
    ixo.audio->setMusicVolume();
}

void MainController::initPlayers() {
    party_.emplace(roadLayer(), Vec2{startX_, roadY()}, ixo.user->leader.followpets);
    // Equal to the leader's place, so the first frame doesn't count as a move and the camera stays
    // until he walks.
    focus_x_ = startX_;
    tapToWalk_.listenTo(*map_->elementLayer().touchLayer(), story());
    nextFrame("enter", [this] { enterCampsite(); });

    createFixNPCs(*this, story(), *camp_);
    for (const Snapshot& snapshot : cacheEvents_) restoreEventNPCs(*this, story(), snapshot);
}

void MainController::enterCampsite() {
    ixo.ms->openWaits(weakly(this, [this] { once(LOADING_LINGERS, [this] { closeLoading(); }); }));
    if (!inScene()) return;  // what has waited was a scene
    map_->elementLayer().flypoint()->setVisible(true);
    add(gift_ = make<PowerGiftUI>(menu_), GIFT_DEPTH);
    if (ixo.ms->isPlayerFree()) gift_->checkShow();
    ixo.tracking->tell_enter_campsite(camp_->ID);

    // lockmove and isclosefly come from the last snapshot alone, while further down a single
    // snapshot with movie is enough for setMovie. With no snapshots, the defaults of Snapshot
    // apply.
    const Snapshot last = cacheEvents_.empty() ? Snapshot() : cacheEvents_.back();
    story().enterCampsite(*this, *camp_, last.lockmove, last.isclosefly);
    add(make<MainFrontLayer>(map_->mapData().FRONT, story()), FRONT_DEPTH);
    if (!ixo.ms->hasActiveEvent()) story().showGO(GO_TARGET_X);
    if (std::ranges::any_of(cacheEvents_, &Snapshot::movie)) story().setMovie(true);
    ixo.user->groupbattle.setAllowNotify();
}

void MainController::closeLoading() {
    if (const NodePtr loading = arguments(MAIN).loading.lock())
        static_cast<Controller&>(*loading).close();
}

// The visit may end at any stage of the way in, so the gift and the party are tested before use.
void MainController::onExit() {
    if (gift_) gift_->clearGift();
    if (party_) party_->master()->removeAllBehaviors();
    if (entrance_) ixo.audio->stopCampsiteStory(camp_->ID);
    story().exitCampsite();
    ixo.user->groupbattle.disableAllowNotify();
}

// ---- in every frame ----------------------------------------------------------------------------

void MainController::update(double seconds) {
    if (!party_) return;
    checkEntrance();
    tapToWalk_.update(*this);
    checkExit();
    // checkExit may have opened the campaign; the rest of the frame is then dropped.
    if (!inScene()) return;
    followLeader();
    party_->update(seconds);
    map_->seeLeaderAt(party_->master()->x());
}

/// A story that is over before it has asked for its entrance would leave the town under the card.
void MainController::checkEntrance() {
    // playEntrance empties entranceMovie_, so this test stops the next frame from starting the
    // entrance again.
    if (entranceMovie_.expired() || ixo.ms->hasActiveEvent()) return;
    playEntrance(weakly(this, [this] { setMenuVisible(true); }));
}

// Reaching 2250 makes one attempt. camping_ blocks another while it is pending, and turnedBack_
// blocks it after a failure until the leader is back below 2250; otherwise the campaign would be
// asked for in every frame.
void MainController::checkExit() {
    if (party_->master()->x() < MainDefine::exitX) {
        turnedBack_ = false;
        return;
    }
    if (camping_ || turnedBack_ || !story().incampsite || story().isclosefly) return;
    camping_ = true;
    if (Controller* shown = menu()) shown->guide().setGuideStatus(GuideStatus::MAIN_GO_PVE);
    setMenuVisible(false);
    if (ixo.ms->hasActiveEvent() && !story().givenUp) {
        // An active story is flagged here and the campaign is not opened. camping_ stays true and
        // the menu stays hidden.
        story().finishToPve = true;
        return;
    }
    ixo.trigger->openPVE();
    // Still being in this scene means that the campaign didn't open, so the leader stops and the
    // menu returns.
    if (!inScene()) return;
    camping_ = false;
    turnedBack_ = true;
    party_->master()->stopmove();
    setMenuVisible(true);
}

// An NPC whom the story follows comes first. focus_x_ then keeps its old value, so a leader who
// has moved meanwhile is picked up when the NPC is let go. lockOnceFollow lasts for one frame,
// moved or not: if he goes from 500 to 505 under it, focus_x_ becomes 505 and the camera waits for
// his next step.
void MainController::followLeader() {
    if (!story().followFocus) return;
    if (const auto followed = story().followNPC.lock()) return atfocus(followed->x());
    const double x = party_->master()->x();
    const bool moved = std::exchange(focus_x_, x) != x;
    if (!std::exchange(story().lockOnceFollow, false) && moved) atfocus(x);
}

// ---- for the story -----------------------------------------------------------------------------

Controller* MainController::menu() { return menu_.lock().get(); }

void MainController::setMenuVisible(bool visible) {
    if (const auto menu = menu_.lock()) menu->setMenuVisible(visible);
}

std::shared_ptr<story::CharacterNPC> MainController::master() {
    return party_ ? party_->master() : nullptr;
}

Size MainController::mapSize() const { return {map_->mapData().WIDTH, map_->mapData().HEIGHT}; }

double MainController::roadY() const { return map_->mapData().ROAD; }

Node& MainController::roadLayer() { return *map_->elementLayer().roadLayer(); }

// A number without a layer of its own gives the element layer.
Node& MainController::mapLayer(int number) {
    MainMapLayer* layer = map_->layer(number);
    return layer ? *layer : map_->elementLayer();
}

void MainController::atfocus(double x) { map_->atfocus(x); }

void MainController::focus(double x, std::optional<double> speed, std::function<void()> arrived,
                           std::optional<double> duration) {
    map_->focus(x, speed, std::move(arrived), duration);
}

// Does nothing unless the job has changed in this visit and the party exists. With the effect the
// figure is swapped at frame 39 of the animation, without it at once.
void MainController::changeAvater(bool withEffect) {
    constexpr int HIDDEN_IN_FRAME = 39;
    if (!avatarState_ || !party_) return;
    ixo.audio->playCommon(sound::NEW_FIGURE);
    story::CharacterNPC& leader = *party_->master();
    if (!withEffect) return leader.changeCharacter(ixo.user->leader.id);
    common::GAFSprite::show(leader.bodyTop(),
                            {.url = MainDefine::gafPath("200005/200005.gaf"),
                             .loop = false,
                             .has_add = true,
                             .origin = common::GAFOrigin::CENTER,
                             .frame_callback =
                                 [&leader](int frame) {
                                     if (frame == HIDDEN_IN_FRAME)
                                         leader.changeCharacter(ixo.user->leader.id);
                                 },
                             .complete_callback = [](Node& cloud) { cloud.removeNextFrame(); }},
                            {0, leader.weight().height / 2});
}

// Takes the waiting card out of entranceMovie_; a later call finds none and loads another. done
// runs when the card's 4.5 seconds are over.
void MainController::playEntrance(std::function<void()> done) {
    ixo.audio->playCommon(sound::ARRIVAL);
    auto card = std::exchange(entranceMovie_, {}).lock();
    if (!card)
        card = held<MainEntranceController>(
            ixo.game->loadUI(MAIN_ENTRANCE, {.sceneNode = sceneNode_}));
    card->startMovie(std::move(done));
}

}  // namespace game::town
