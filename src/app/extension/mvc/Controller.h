#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "app/extension/mvc/GuideStatus.h"
#include "app/extension/mvc/Preloader.h"
#include "app/extension/mvc/ScreenOptions.h"
#include "app/extension/mvc/Screens.h"
#include "app/extension/mvc/View.h"
#include "app/model/TimeData.h"
#include "engine/scene/Node.h"

namespace game {

/// A screen: it owns a view and the screens that lie on it.
///
///     class LoginListController : public Controller {
///         void viewDidLoad() override {             // once, when the view is there
///             view().click("btn_close", [this] { popSelf(); });
///         }
///         void init() override {                    // at every opening
///             show(arguments(LOGIN_LIST).group);
///         }
///     };
///
/// Screens are opened by name (see GameManager). A closed one may be kept and shown again later:
/// its view stays as it was, and `init` runs anew.
class Controller : public engine::Node {
public:
    Controller();
    ~Controller() override;

    View& view() const { return *view_; }
    /// False while a screen still loads its pictures.
    bool hasView() const { return view_ != nullptr; }
    const ScreenOptions& options() const { return options_; }
    /// What this opening is about, in the options of that screen. Throws when this one has others.
    template <class Options>
    const Options& arguments(Screen<Options> /*screen*/) const {
        return arguments_.as<Options>();
    }
    /// The same, for whoever opens a screen again without knowing which it is.
    const ScreenArguments& arguments() const { return arguments_; }
    const ScreenRow& row() const { return *row_; }

    /// Closes the screen, for good or to be shown again; false when it can't close now.
    bool popSelf(bool remove = true, std::function<void()> closed = {});
    /// The back key closes the screen, or presses its way out if it has one (see View::exit). False
    /// when it can't close now.
    virtual bool popSelfBySystem();
    /// Leaving it gives something up: below a box, the back key closes the box first.
    virtual bool leavingCosts() const { return false; }
    /// Closes it for good as soon as no transition runs.
    void close();

    // ---- screens on this one -------------------------------------------------------------------
    // Their keys are the paths of their rows, with a ".suffix" where one was given.

    /// Null when a transition of this screen runs. An open screen comes to the front instead.
    Controller* push(const ScreenRow& row, ScreenOptions options = {},
                     ScreenArguments arguments = {}, const std::string& suffix = {});
    bool pop(const std::string& key, bool remove = true, std::function<void()> closed = {});
    /// Removes all others at once, without a transition.
    void popByList(const std::set<std::string>& keep);
    void popAllAndClean();
    /// Forgets closed screens that were kept, here and on the screens directly above.
    void cleanCache();

    Controller* subForPath(const std::string& key) const;
    /// The keys of the open ones, the newest last.
    const std::vector<std::string>& order() const { return order_; }
    const std::string& key() const { return key_; }
    Controller* above() const { return super_; }
    /// Kept screens in the whole tree.
    int cacheCount() const;
    /// The tree as text, one screen a line.
    std::string debug(int depth = 0) const;

    // ---- for those who watch -------------------------------------------------------------------

    /// Its first opening is complete.
    bool opened() const { return opened_; }
    bool animating() const { return transition_ != Transition::None; }
    /// While its pictures load: how many are there, and how many it needs.
    const Preloader* loading() const { return loading_.get(); }
    std::function<void(Controller&sub)> controllerDidPush, controllerWillPop;

    // ---- for the tutorial ----------------------------------------------------------------------

    /// It has come in whole, so that a hand may point into it.
    virtual bool guideReady() const { return opened_; }
    /// What the player has done here, as far as tutorials wait for it.
    GuideStatuses& guide() { return guide_; }
    /// A button that tutorials know by a name, and the view that has its clicks.
    struct GuideButton {
        View* view = nullptr;
        engine::Node* button = nullptr;
    };
    virtual GuideButton getGuideButton(std::string_view /*name*/) { return {}; }

    // ---- for the screen manager ----------------------------------------------------------------

    /// The second half of construction, where the hooks of the screen's own class work.
    void open(const ScreenRow& row, ScreenOptions options, ScreenArguments arguments);
    /// Another opening of a screen that is there already.
    void reopen(ScreenOptions options, ScreenArguments arguments);
    /// Tells an open one something new.
    void renew(ScreenArguments arguments);

    const char* kind() const override { return "screen"; }

protected:
    virtual void viewDidLoad() {}
    virtual void init() {}
    virtual void willTransiteIn() {}
    virtual void didTransitedIn() {}
    virtual void willTransiteOut() {}
    virtual void didTransitedOut() {}
    /// Each time the screen comes into the scene, and leaves it.
    virtual void onEnter() {}
    virtual void onExit() {}
    /// The connection is back, and the player's records are fresh.
    virtual void onLoginSuccess() {}
    /// What every opening of the screen has in common.
    virtual void adjust(ScreenOptions& /*options*/) {}
    /// Files to load before the view is built, beside those of the layout.
    virtual std::vector<std::string> preloadList() { return {}; }
    /// What takes the place of a layout file.
    virtual std::shared_ptr<View> makeView();

    /// Throws unless it was given what it can't do without: a script may open any screen by its
    /// name alone.
    void require(bool given) const;
    /// Runs the call every day at this hour of the game's clock, while the screen is shown.
    void scheduleTask(int hour, std::function<void()> call);

    void entered() override;
    void left() override;

private:
    void take(ScreenOptions options, ScreenArguments arguments);
    void preload();
    void loadView();
    void scheduleAfter(LocalTime after, int hour, std::function<void()> call);
    void transite(bool in, std::function<void()> done);
    /// Ends the transition that runs, if any.
    void transited();
    void fadeIn();
    void fadeOut();
    engine::NodePtr makeBackground() const;

    void addSub(const std::string& key, std::shared_ptr<Controller> sub);
    std::shared_ptr<Controller> removeSub(const std::string& key, bool destroy);

    const ScreenRow* row_ = nullptr;
    ScreenOptions options_;
    ScreenArguments arguments_;
    std::shared_ptr<View> view_;
    engine::NodePtr background_;
    std::unique_ptr<Preloader> loading_;
    GuideStatuses guide_;

    Controller* super_ = nullptr;
    std::string key_;
    std::map<std::string, std::shared_ptr<Controller>> subs_, caches_;
    std::vector<std::string> order_;
    enum class Transition : uint8_t { None, In, Out } transition_ = Transition::None;
    std::function<void()> afterTransition_;
    engine::TimerId transitionEnd_;
    std::map<int, engine::TimerId> dailyTasks_;  ///< by hour
    bool opened_ = false, closeLater_ = false;
};

}  // namespace game
