#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "app/extension/mvc/Controller.h"

namespace game {

/// The eight layers on which all screens lie, above whatever scene runs (`ixo.layers`), and the
/// locks that keep the player's fingers off them.
class LayerManager {
public:
    LayerManager();
    ~LayerManager();

    // From the lowest to the topmost.
    Controller* uiLayer;     ///< screens opened by name
    Controller* topUILayer;  ///< the waiting dialog, story and tutorial
    Controller* maskLayer;
    Controller* busyLayer;   ///< loading screens
    Controller* alertLayer;  ///< messages, questions, connection alerts
    Controller* dragLayer;
    Controller* guideLayer;
    Controller* msgLayer;  ///< toasts
    static constexpr int COUNT = 8;
    Controller* layer(int number) const { return root_->subForPath(root_->order()[number]); }

    /// The root of the running scene, below all layers.
    std::shared_ptr<Controller> sceneLayer;

    /// A counted lock on the scene, the ui layer and the lower part of the top layer; the tag is
    /// for the log. With a count, the lock stands as deep as it says.
    void lockUI(std::string_view tag, std::optional<int> count = {});
    /// Takes effect after the delay. `fully` opens it however often it was locked.
    void unlockUI(std::string_view tag, bool fully = false, double delay = 0.15);
    int uiLocks() const { return ui_.count; }
    /// An unlock is still in its delay, and would take a lock with it that is taken now.
    bool unlockingUI() const { return pendingUnlocks_ > 0; }
    /// The same for everything on the screen, without a delay. It is only counted until the screen
    /// has its cover.
    void lockScreen(std::string_view tag, std::optional<int> count = {});
    void unlockScreen(std::string_view tag, bool fully = false);
    int screenLocks() const { return screen_.count; }
    void createScreenTouchLayer();  ///< unused

    /// Removes every screen and loose node of the layers; toasts run to their end.
    void clearAll();
    void cleanCache() { root_->cleanCache(); }
    int cacheCount() const { return root_->cacheCount(); }
    std::string debug() const { return root_->debug(); }
    void printScreens() const;

private:
    struct Lock {
        std::string name;
        int count = 0;
        engine::NodePtr cover = {};  ///< takes the touches

        void lock(std::string_view tag, std::optional<int> to);
        void unlock(std::string_view tag, bool fully);
    };
    void countFullScreen(const Controller& screen, int change);
    void coverTopLayer();

    std::shared_ptr<Controller> root_;
    Lock ui_{"UI"}, screen_{"Screen"};
    engine::TimerSet timers_;
    int fullScreens_ = 0, pendingUnlocks_ = 0;
};

}  // namespace game
