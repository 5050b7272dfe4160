// The phone's back key (Escape on a desktop): it leaves what lies on top. Where there is nothing to
// leave, a channel asks whether to end the game (see SDKManager).
#include <algorithm>

#include "app/Service.h"
#include "app/extension/mvc/ClickHandler.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/model/story/GuideListData.h"
#include "engine/scene/Keys.h"
#include "net/Nets.h"

namespace game {

namespace {

bool mayBeLeft(const Controller& screen) { return screen.row().kind == ScreenKind::NORMAL; }

/// Whether the back key would have something to do if nothing lay above it.
bool isAnythingToLeave() {
    for (int i = 0; i < LayerManager::COUNT; ++i) {
        const Controller& layer = *ixo.layers->layer(i);
        if (std::ranges::any_of(layer.order(), [&](const std::string& key) {
                return mayBeLeft(*layer.subForPath(key));
            }))
            return true;
    }
    return false;
}

class BackKey {
public:
    BackKey() {
        listener_ = engine::keys::listen(
            [](engine::Key key) { return key == engine::Key::Back && ixo.game->popTop(); }, 1);
    }
    ~BackKey() { engine::keys::ignore(listener_); }
    BackKey(const BackKey&) = delete;

private:
    engine::KeyListenerId listener_;
};

const Service backKey{Service::of<BackKey>};

}  // namespace

bool GameManager::popTop() {
    const LayerManager& layers = *ixo.layers;
    // Boxes can be touched while a guide or a request keeps everything below them shut.
    if (const auto left = popTopFor(*layers.alertLayer)) return *left;
    if (ixo.user->guide.current && !ixo.trigger->isGuideWaiting()) return false;
    if (nets.socket.busying()) return true;
    for (const Controller* layer : {layers.busyLayer, layers.topUILayer})
        if (const auto left = popTopFor(*layer)) return *left;
    if (ClickHandler::pressExit(*layers.topUILayer)) return true;  // somebody speaks, and goes on
    if (layers.uiLocks() > 0) return isAnythingToLeave();
    if (const auto left = popTopFor(*layers.uiLayer)) return *left;
    return layers.sceneLayer && ClickHandler::pressExit(*layers.sceneLayer);
}

/// Nothing when the layer leaves the key to those below it. Under a screen that stays, a finger
/// reaches nothing, and neither does the key.
std::optional<bool> GameManager::popTopFor(const Controller& layer) {
    for (auto key = layer.order().rbegin(); key != layer.order().rend(); ++key) {
        Controller& screen = *layer.subForPath(*key);
        if (mayBeLeft(screen)) {
            screen.popSelfBySystem();
            return true;
        }
        if (screen.options().swallow.value_or(false)) return isAnythingToLeave();
    }
    return {};
}

}  // namespace game
