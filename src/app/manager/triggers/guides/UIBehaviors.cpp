// What the steps of guides do: point at a button, talk, show a picture, call a screen, clear away.
#include <optional>
#include <stdexcept>

#include "app/Registry.h"
#include "app/extension/mvc/Controller.h"
#include "app/extension/mvc/GuideCalls.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/manager/triggers/guides/GuideManager.h"
#include "app/manager/triggers/guides/UITriggerEvent.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "engine/base/Errors.h"

namespace game::triggers {

namespace {

using story::LightOptions;

/// The screens open this long after the hand has come, so that a hasty tap doesn't count.
constexpr double OPEN_AFTER = 0.2;
/// What a step shows may be gone for this long before it counts as lost.
constexpr double LOST_AFTER = 2;
/// So many taps on a button that lead to nothing, as when the player lacks its price, lose it too.
constexpr int TAPS_IN_VAIN = 3;
constexpr int BEFORE_THE_SCREEN = 100;  ///< priority of a click

struct UIParams {
    int ui = 0;
    bool weak = false;
    int64_t cid = 0;
    std::string btn;
    bool cb = false;       ///< the page says when the step is done
    bool nothing = false;  ///< in a weak guide, any touch ends it
    bool main = false;     ///< the town's menu is unfolded first
    bool combo = false;    ///< a combo's cut-scene waits meanwhile
    std::string talk_dir;
    std::string func;
    std::vector<int64_t> args;
    FIELDS(UIParams, ui, weak, cid, btn, cb, nothing, main, combo, talk_dir, func, args)

    void check() const {
        if (GuideHelper::path(ui).empty())
            throw std::runtime_error("no page " + std::to_string(ui));
    }
};

/// Does its work on its page one frame after its start. The guide goes on the moment it completes.
class UIBehavior : public TriggerBehavior<UIParams> {
protected:
    enum class Progress {
        IDLE,    ///< its start is still to come, or it is done
        DUE,     ///< with the next frame
        COMING,  ///< what it wants to show is on its way
        SHOWN,
    };

    virtual void createGuide(Controller& page) = 0;
    /// In each frame in which that is COMING.
    virtual void awaitTarget(double /*seconds*/) {}
    /// Whether the player can still do what it asks for.
    virtual bool isInReach() const { return ixo.guide->current()->inScene(); }
    /// It would be no use to ask again.
    virtual bool isInVain() const { return false; }

    void start() override { progress_ = Progress::DUE; }
    void update(double seconds) override;

    UITriggerEvent& step() const { return gameObject<UITriggerEvent>(); }
    /// With the speaker and the words of the step.
    void show(LightOptions options, Controller& page, std::string_view tag);
    /// It may be gone after this.
    void complete();

    Progress progress_ = Progress::IDLE;
    double missingFor_ = 0;  ///< the seconds for which the player can't do what it asks for
};

void UIBehavior::update(double seconds) {
    if (progress_ == Progress::COMING) return awaitTarget(seconds);
    if (progress_ == Progress::DUE) {
        progress_ = Progress::IDLE;
        Controller* page = GuideHelper::subForId(params().ui);
        return page ? createGuide(*page) : complete();
    }
    if (progress_ != Progress::SHOWN) return;
    missingFor_ = isInReach() ? 0 : missingFor_ + seconds;
    if (missingFor_ > LOST_AFTER) isInVain() ? step().submit() : step().onTargetMissing();
}

void UIBehavior::show(LightOptions options, Controller& page, std::string_view tag) {
    options.weak = params().weak;
    options.cid = params().cid;
    options.Talk = step().eventinfo().Talk;
    progress_ = Progress::SHOWN;
    missingFor_ = 0;
    step().onShown();
    timers().once(OPEN_AFTER, [this, tag] { step().lock.open(tag); });
    ixo.guide->nextGuideLayer(std::move(options), page);
}

void UIBehavior::complete() {
    if (iscompleted()) return;
    setCompleted();
    timers().stopAll();
    if (progress_ == Progress::SHOWN) ixo.guide->clearGuide();
    const auto keptAlive = step().shared_from_this();
    keptAlive->onEventComplete();
}

// ---- pointing ----------------------------------------------------------------------------------

class U_ClickBehavior : public UIBehavior {
protected:
    void start() override {
        step().lock.hold(TAG);
        UIBehavior::start();
    }

private:
    static constexpr std::string_view TAG = "guide.click";

    void createGuide(Controller& page) override {
        const bool wasPaused = isBattlePaused();
        const auto [view, button] = page.getGuideButton(params().btn);
        holdsBattle_ = !wasPaused && isBattlePaused();
        if (!view || !button) return step().onTargetMissing();
        view_ = std::static_pointer_cast<View>(view->shared_from_this());
        button_ = button->weak_from_this();
        progress_ = Progress::COMING;
    }

    /// A screen may still be bringing its button in. One that doesn't come has nothing to offer, as
    /// a star that the player isn't ready for.
    void awaitTarget(double seconds) override {
        Controller* page = GuideHelper::subForId(params().ui);
        const auto view = view_.lock();
        const auto button = button_.lock();
        if (!page || !view || !button || !button->inScene()) return step().onTargetMissing();
        if (button->shown()) return point(*page, *view, *button);
        if (page->view().shown()) missingFor_ += seconds;  // a story hides the town's whole menu
        if (missingFor_ > LOST_AFTER) step().submit();
    }

    void point(Controller& page, View& view, engine::Node& button) {
        swallow_ = button.swallow();
        button.setSwallow(engine::Swallow::Yes);
        const auto done = whileAlive([this] { onClick(); });
        LightOptions options{.button = button_};
        if (params().cb) page.guide().setGuideCallback(done);
        if (params().nothing && params().weak)
            options.callback = done;
        else if (!params().cb)
            view.clicks().addClick(button, done, {.priority = BEFORE_THE_SCREEN, .once = true});
        show(std::move(options), page, TAG);
    }

    /// A hidden button is no loss while the layer is hidden too, or another page covers both.
    bool isInReach() const override {
        const auto button = button_.lock();
        if (!button || !button->inScene() || !UIBehavior::isInReach()) return false;
        if (isInVain()) return false;
        return (button->shown() && button->enabled()) || !ixo.guide->current()->shown() ||
               manager.current_page_id() != params().ui;
    }
    bool isInVain() const override { return ixo.guide->current()->hits() >= TAPS_IN_VAIN; }

    void onClick() {
        if (iscompleted()) return;
        letGo(params().cb);
        manager.setGuided(nullptr);
        complete();
    }

    void destroy() override { letGo(false); }

    /// A button that used to let touches through does so again only when its page is `done`. The
    /// battle goes on even if its button did nothing, as a skill that isn't ready.
    void letGo(bool done) {
        using enum engine::Swallow;
        if (const auto button = std::exchange(button_, {}).lock(); button && swallow_)
            button->setSwallow(swallow_ == No && !done ? Auto : *swallow_);
        if (std::exchange(holdsBattle_, false) && isBattlePaused())
            manager.battle.scene()->resumeBattle();
    }

    bool isBattlePaused() const {
        return manager.battle.scene() && manager.battle.scene()->battle_paused();
    }

    bool holdsBattle_ = false;  ///< a battle pauses when it is asked for a button
    std::weak_ptr<View> view_;  ///< it has the button's clicks
    std::weak_ptr<engine::Node> button_;
    std::optional<engine::Swallow> swallow_;  ///< as it was before the hand came
};

/// The first step of a guide; one that begins at the town's menu unfolds it first.
class U_GuideBehavior : public U_ClickBehavior {
    using Menu = town::MenuUIController;

    void start() override {
        if (!params().main) return U_ClickBehavior::start();
        auto* menu = dynamic_cast<Menu*>(manager.townMenu());
        if (!menu) return step().stop();
        if (menu->nav_state() == Menu::NavState::CLOSED) {
            step().lock.hold("guide.guide");
            if (!params().weak) menu->autoclose = true;
            menu->setMenuHandle(whileAlive([this, menu] { execute(*menu); }));
            unfolding_ = menu->weak_from_this();
        }
        execute(*menu);
    }

    /// A menu that is still folding ignores the click, and calls again when it has folded.
    void execute(Menu& menu) {
        if (menu.nav_state() == Menu::NavState::CLOSED) return menu.onMenuHandClick();
        unfolding_.reset();
        U_ClickBehavior::start();
    }

    void update(double seconds) override {
        const auto menu = unfolding_ ? unfolding_->lock() : nullptr;
        if (unfolding_ && !(menu && menu->inScene())) return step().stop();
        U_ClickBehavior::update(seconds);
    }

    std::optional<std::weak_ptr<engine::Node>> unfolding_;
};

// ---- over the whole screen ---------------------------------------------------------------------

template <LightOptions::Mode MODE>
class U_ShowBehavior : public UIBehavior {
    static constexpr std::string_view TAG =
        MODE == LightOptions::TALKING ? "guide.talk" : "guide.image";

    void start() override {
        step().lock.hold(TAG);
        UIBehavior::start();
    }

    void createGuide(Controller& page) override {
        holdsCombo_ = params().combo && manager.battle.scene();
        if (holdsCombo_) manager.battle.scene()->pauseCombo();
        const auto done = whileAlive([this] {
            resumeCombo();
            complete();
        });
        show({.mode = MODE,
              .callback = done,
              .talk_right = params().talk_dir == "right",
              .Image = step().eventinfo().Image},
             page, TAG);
    }

    void destroy() override { resumeCombo(); }

    void resumeCombo() {
        if (std::exchange(holdsCombo_, false) && manager.battle.scene())
            manager.battle.scene()->resumeCombo();
    }

    bool holdsCombo_ = false;
};
using U_TalkBehavior = U_ShowBehavior<LightOptions::TALKING>;
using U_ImageBehavior = U_ShowBehavior<LightOptions::IMAGING>;

// ---- unseen ------------------------------------------------------------------------------------

class U_FuncBehavior : public UIBehavior {
    void createGuide(Controller& page) override {
        if (auto* calls = dynamic_cast<GuideCalls*>(&page))
            engine::guarded([&] { calls->guideCall(params().func, params().args); });
        complete();
    }
};

class U_ClearBehavior : public InstantBehavior<> {
    void act() override {
        ixo.guide->clearGuideLayer();
        event().onEventComplete();
    }
};

const Keywords guides{
    keyword<U_GuideBehavior>("u_guide"), keyword<U_ClickBehavior>("u_click"),
    keyword<U_TalkBehavior>("u_talk"),   keyword<U_ImageBehavior>("u_image"),
    keyword<U_FuncBehavior>("u_func"),   keyword<U_ClearBehavior>("u_clear"),
};

}  // namespace

}  // namespace game::triggers
