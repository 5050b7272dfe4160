/*
 * Puts eight layer controllers under one root on the director's overlay and blocks touches with
 * two counted locks. Each lock has a cover node that swallows touches from the first lock until
 * its count is back at 0. Pushes and pops on the ui layer keep a count of full screens, which
 * decides whether the scene below is drawn. `clearAll` empties the layers, resets that count and
 * puts the ui cover back, since the cover lies among the nodes that it removes.
 */
#include "app/manager/LayerManager.h"

#include <stdexcept>

#include "app/Service.h"
#include "engine/base/Log.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

constexpr ScreenRow LAYER{.name = "layer", .path = "app.extension.mvc.Controller"};
constexpr int UI_COVER_Z = 8000, SCREEN_COVER_Z = 9999;

void print(const std::string& text) { engine::logInfo("layers", text); }

// Invisible at opacity 0 and as large as the screen: it is there to swallow touches, not to be
// seen.
engine::NodePtr makeCover() {
    auto cover = std::make_shared<engine::ColorLayer>(engine::BLACK, engine::director().screen());
    cover->setOpacity(0);
    cover->setSwallow(engine::Swallow::Yes);
    return cover;
}

}  // namespace

LayerManager::LayerManager() : root_(std::make_shared<Controller>()) {
    root_->open(LAYER, {}, {});
    engine::director().overlay().add(root_);
    // Pairs each log name with the public field that the loop fills. The order is that of the
    // stack, lowest first, and `layer(number)` relies on it.
    const std::pair<const char*, Controller * LayerManager::*> layers[COUNT] = {
        {"ui", &LayerManager::uiLayer},       {"top", &LayerManager::topUILayer},
        {"mask", &LayerManager::maskLayer},   {"busy", &LayerManager::busyLayer},
        {"alert", &LayerManager::alertLayer}, {"drag", &LayerManager::dragLayer},
        {"guide", &LayerManager::guideLayer}, {"msg", &LayerManager::msgLayer}};
    for (int i = 0; i < COUNT; ++i) {
        this->*layers[i].second = root_->push(LAYER, {}, {}, std::to_string(i));
        (this->*layers[i].second)->setName(layers[i].first);
    }
    // A screen is counted in when pushed and out when popped; `countFullScreen` ignores those that
    // don't fill the screen.
    uiLayer->controllerDidPush = [this](Controller& screen) { countFullScreen(screen, 1); };
    uiLayer->controllerWillPop = [this](Controller& screen) { countFullScreen(screen, -1); };
    ui_.cover = makeCover();
    screen_.cover = makeCover();
    // Needs both `topUILayer` and the ui cover, so it can't come earlier.
    coverTopLayer();
    printScreens();
}

LayerManager::~LayerManager() { root_->remove(); }

// ---- locks -------------------------------------------------------------------------------------

void LayerManager::Lock::lock(std::string_view tag, std::optional<int> to) {
    // A given count replaces the old one instead of adding to it: from 3, a plain lock makes 4,
    // but a lock with 1 makes 1.
    count = to.value_or(count + 1);
    print("====================>lock" + name + "=>" + std::to_string(count) + "=>" +
          std::string(tag));
    cover->setTouch(true);
}

void LayerManager::Lock::unlock(std::string_view tag, bool fully) {
    // Never falls below 0, so a surplus unlock can't cancel a later lock. From 2, a plain unlock
    // leaves 1 and the cover stays on; `fully` goes straight to 0.
    const int before = std::exchange(count, fully ? 0 : std::max(0, count - 1));
    print("====================>unlock" + name + "=>" + std::to_string(count) + "=>" +
          std::to_string(before) + "=>" + std::string(tag));
    if (count == 0) cover->setTouch(false);
}

void LayerManager::lockUI(std::string_view tag, std::optional<int> count) { ui_.lock(tag, count); }

void LayerManager::unlockUI(std::string_view tag, bool fully, double delay) {
    ++pendingUnlocks_;
    // The tag is copied, as the caller's text may be gone when the timer fires. Until then
    // `pendingUnlocks_` keeps `unlockingUI` true.
    timers_.once(delay, [this, tag = std::string(tag), fully] {
        --pendingUnlocks_;
        ui_.unlock(tag, fully);
    });
}

void LayerManager::lockScreen(std::string_view tag, std::optional<int> count) {
    screen_.lock(tag, count);
}

void LayerManager::unlockScreen(std::string_view tag, bool fully) { screen_.unlock(tag, fully); }

void LayerManager::createScreenTouchLayer() {
    screen_.cover->setTouch(false);
    root_->view().add(screen_.cover, SCREEN_COVER_Z);
}

void LayerManager::coverTopLayer() { topUILayer->view().add(ui_.cover, UI_COVER_Z); }

// ---- screens -----------------------------------------------------------------------------------

/// While a screen hides it completely, the scene isn't drawn.
void LayerManager::countFullScreen(const Controller& screen, int change) {
    if (!screen.row().fullScreen) return;
    fullScreens_ += change;
    // A negative count means that pushes and pops no longer match. With two full screens open,
    // closing one leaves 1 and the scene stays hidden; closing the other shows it.
    if (fullScreens_ < 0) throw std::logic_error("invalid full screen count.");
    engine::director().showScene(fullScreens_ == 0);
}

void LayerManager::clearAll() {
    for (int i = 0; i < COUNT; ++i) layer(i)->popAllAndClean();
    for (Controller* layer : {uiLayer, topUILayer}) layer->view().removeChildren();
    // Set outright, so that the count matches the emptied layers whatever the pops have reported.
    fullScreens_ = 0;
    engine::director().showScene(true);
    ui_.cover->setTouch(false);
    // `removeChildren` has just taken the cover off the top layer; without this, later ui locks
    // would block nothing.
    coverTopLayer();
}

void LayerManager::printScreens() const {
    print("============================ init layer struct ============================\n" +
          debug() + std::string(75, '='));
}

const Service layerManager{&Registry::layers};

}  // namespace game
