// The phone's back key (Escape on a desktop): it closes the newest screen that it may. Where there
// is none, a channel asks whether to end the game (see SDKManager).
#include <algorithm>

#include "app/Service.h"
#include "app/events/EventManager.h"
#include "app/events/ScreenEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/model/story/GuideListData.h"
#include "engine/scene/Keys.h"
#include "net/Nets.h"

namespace game {

namespace {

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
    if (ixo.user->guide.current && ixo.trigger->isTeaching()) return false;
    if (nets.socket.busying()) return true;
    const LayerManager& layers = *ixo.layers;
    const Controller* const order[] = {layers.uiLayer, layers.topUILayer, layers.alertLayer,
                                       layers.msgLayer};
    const bool left = std::ranges::any_of(order, [this](auto* layer) { return popTopFor(*layer); });
    if (const auto question = question_.lock(); left && question) {
        const auto goWithAsker = [this] {
            if (askerIsGone()) hideQes();
        };
        goWithAsker();
        // A screen that saves first closes later.
        ixo.evt->regist(question.get(), CONTROLLER_DID_POP, goWithAsker);
    }
    return left;
}

/// Screens that stay are passed over, as are those under a suffix, even where they lie on top. But
/// nothing is given up below them: then the key does nothing, or closes a box.
bool GameManager::popTopFor(const Controller& layer) {
    const bool belowBox = !ixo.layers->alertLayer->order().empty();
    for (auto key = layer.order().rbegin(); key != layer.order().rend(); ++key) {
        Controller& screen = *layer.subForPath(*key);
        if (screen.row().kind != ScreenKind::NORMAL || *key != screen.row().path) continue;
        const bool covered = belowBox || key != layer.order().rbegin();
        if (covered && screen.leavingCosts()) return !belowBox;
        return !screen.animating() && screen.popSelfBySystem();
    }
    return false;
}

}  // namespace game
