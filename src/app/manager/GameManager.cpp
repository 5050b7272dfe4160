/*
 * Opens screens, scenes and the common dialogs, and decides which of them may open. Ordinary
 * screens pass through `push`, which asks for permission, covers a loading screen and plans a
 * cleanup; dialogs and loading covers go straight to their own layers. Messages wait in a queue
 * whose first entry is on show, while there is one question at a time, held in `answered_`.
 * Dialogs are remembered by weak pointers, so a closed one is simply no longer found. Callbacks
 * are taken out of their fields before they run, because they may open the next box themselves.
 */
#include "app/manager/GameManager.h"

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/events/EventManager.h"
#include "app/events/ScreenEvents.h"
#include "app/extension/AssetCache.h"
#include "app/extension/mvc/Pages.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/TipMessageController.h"
#include "app/module/common/Options.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

namespace game {

namespace {

// One more than this, the fourth, makes the next check clear the cache.
constexpr int MOST_KEPT_SCREENS = 3;
constexpr double CLEANUP_AFTER = 0.01;
constexpr int WAITING_Z = 9999;

// Unchecked, so it is only for pointers that were taken from a Controller, as all the kept dialogs
// are.
Controller* asScreen(const std::shared_ptr<engine::Node>& node) {
    return static_cast<Controller*>(node.get());
}

}  // namespace

// ---- screens -----------------------------------------------------------------------------------

Controller* GameManager::push(const ScreenRow& row, ScreenArguments arguments,
                              ScreenOptions options, const std::string& suffix) {
    // Posted before the checks, so listeners hear of a screen even if it is then refused.
    ixo.evt->post(SCREEN_WANTED);
    if (row.allowed && !row.allowed(arguments)) return nullptr;
    if (!ixo.module->checkOpenWithResult(row.functionId)) return nullptr;
    Controller* layer = options.uilayer ? options.uilayer : ixo.layers->uiLayer;
    // Read now, because the options are moved away before the loading cover needs it.
    const int image = options.image_index;
    if (!options.swallow) options.swallow = true;
    Controller* screen = layer->push(row, std::move(options), std::move(arguments), suffix);
    if (screen && screen->loading()) showLoadingUI(*screen, image);
    if (const auto& scene = engine::director().scene())
        scene->once(CLEANUP_AFTER, [this] {
            // Counted when the timer fires, not when it is set, so screens opened or closed in
            // between are taken into account.
            if (ixo.layers->cacheCount() > MOST_KEPT_SCREENS) cleanup(false);
        });
    return screen;
}

Controller* GameManager::loadUI(std::string_view name, ScreenArguments arguments,
                                ScreenOptions options, const std::string& suffix) {
    const ScreenRow* row = Screens::require(name);
    return row ? push(*row, std::move(arguments), std::move(options), suffix) : nullptr;
}

Controller* GameManager::openUI(std::string_view name, ScreenArguments arguments,
                                ScreenOptions options, const std::string& suffix) {
    const ScreenRow* row = Screens::require(name);
    if (!row) return nullptr;
    engine::logInfo("game", "openUI: " + std::string(name));
    // These four settings overwrite whatever the caller has passed; a screen that needs its own
    // size or background has to go through `loadUI`.
    options.size.reset();
    options.swallow = true;
    options.bgFilter = row->fullScreen ? BgFilter::NONE : BgFilter::BLACK;
    options.viewTransition = row->fullScreen ? ViewTransition::NONE : ViewTransition::SCALE;
    return push(*row, std::move(arguments), std::move(options), suffix);
}

Controller* GameManager::openUIWithId(int64_t functionId, ScreenArguments arguments,
                                      ScreenOptions options, const std::string& suffix) {
    if (const Page* page = Pages::find(functionId))
        return openUI(page->screen, page->arguments, std::move(options), suffix);
    const ScreenRow* row = Screens::findFunction(functionId);
    return row ? openUI(row->name, std::move(arguments), std::move(options), suffix) : nullptr;
}

void GameManager::openScene(std::string_view name, ScreenArguments arguments,
                            ScreenOptions options) {
    const ScreenRow* row = Screens::require(name);
    if (!row) return;
    // All refusals come before the scene is replaced, so after one of them the player still has
    // the old scene.
    ixo.evt->post(SCREEN_WANTED);
    if (!ixo.module->checkOpenWithResult(row->functionId)) return;
    if (row->kind != ScreenKind::SCENE)
        return engine::logError("screens", std::string(name) + " is no scene");

    static constexpr ScreenRow ROOT{.name = "scene", .path = "app.extension.mvc.Controller"};
    // The scene itself is an empty Controller; the wanted screen is pushed into it further down.
    const auto root = std::make_shared<Controller>();
    root->open(ROOT, {}, {});
    ixo.layers->sceneLayer = root;
    engine::director().replaceScene(root, std::string(name));

    // Holds paths, not names, because `popByList` compares by path; names without a row are left
    // out.
    std::set<std::string> keep;
    for (const ScreenName kept : options.keepUI)
        if (const ScreenRow* keptRow = Screens::require(kept)) keep.insert(keptRow->path);
    ixo.layers->uiLayer->popByList(keep);
    // Overrides `keepUI`, since it clears every layer. It has to come before the push below, or
    // the new screen would be closed as well.
    if (row->fresh) closeAll();

    const int image = options.image_index;
    Controller* screen = root->push(*row, std::move(options), std::move(arguments));
    if (screen->loading()) showLoadingUI(*screen, image);
    // Waits until the new screen has been pushed, so that pictures it already shows count as in
    // use.
    root->once(CLEANUP_AFTER, [this] { cleanup(true); });
}

void GameManager::closeUI(ScreenName name, bool remove, Controller* layer,
                          const std::string& suffix) {
    const ScreenRow* row = Screens::require(name);
    if (!row) return;
    if (!layer) layer = ixo.layers->uiLayer;
    // A suffix is part of the key: path "a.b" with suffix "2" is looked up as "a.b.2".
    Controller* screen = layer->subForPath(suffix.empty() ? row->path : row->path + ("." + suffix));
    if (screen) screen->popSelf(remove);
}

bool GameManager::checkUIExist(ScreenName name) const {
    const ScreenRow* row = Screens::require(name);
    for (int i = 0; row && i < LayerManager::COUNT; ++i)
        if (ixo.layers->layer(i)->subForPath(row->path)) return true;
    return false;
}

const std::string& GameManager::currentSceneName() const { return engine::director().sceneName(); }

void GameManager::closeAll() {
    ixo.layers->clearAll();
    messages_.clear();  // nobody is left to be led on by them
    // Unlike the messages, an open question still gets its answer, with `given` false.
    endQuestion({});
}

void GameManager::cleanup(bool assets) {
    engine::logInfo("game", "cleanning controller cache...");
    ixo.layers->cleanCache();
    if (assets) {
        engine::logInfo("game", "cleanning assets cache...");
        ex::gafAssets().clear();
        ex::skeletonAssets().clear();
        engine::pictures::purge();
    }
    if (build.DEBUG_MEM) ixo.layers->printScreens();
}

// ---- dialogs -----------------------------------------------------------------------------------

void GameManager::dialog(Dialog& kept, ScreenName name, ScreenArguments arguments) {
    const ScreenRow* row = Screens::require(name);
    if (!row) return;
    // Goes to the alert layer directly, past the permission checks of `push`.
    Controller* screen = ixo.layers->alertLayer->push(
        *row,
        {.swallow = true, .bgFilter = BgFilter::BLACK, .viewTransition = ViewTransition::SCALE},
        std::move(arguments));
    kept = screen->weak_from_this();
}

void GameManager::hide(Dialog& kept) {
    // The field is emptied first, so hiding twice closes the box once.
    if (const auto dialog = std::exchange(kept, {}).lock()) asScreen(dialog)->close();
}

void GameManager::showMsg(const std::string& title, const std::string& text,
                          std::function<void()> read) {
    // A last message without `read` has nobody waiting for it and is replaced. If A has a `read`,
    // B waits behind it; if C then comes and B has none, C takes B's place and A stays on show.
    if (!messages_.empty() && !messages_.back().read) messages_.pop_back();
    messages_.push_back({title, text, std::move(read)});
    if (messages_.size() == 1) showFirstMessage();
}

void GameManager::showFirstMessage() {
    const Message& first = messages_.front();
    dialog(message_, common::MESSAGE,
           common::MessageOptions{
               .title = first.title, .msg = first.text, .cb = [this](bool) { hideMsg(); }});
}

void GameManager::hideMsg() {
    if (messages_.empty()) return;
    messages_.front().over = true;
    // The box is still open, so that a message that follows takes it over; or `read` closes them
    // all.
    if (const auto read = std::exchange(messages_.front().read, nullptr)) read();
    // `read` may have changed the queue. After `closeAll` it is empty; after `showMsg` the
    // finished message, whose `read` is already taken, may have been replaced by a new one that
    // isn't over and must not be popped.
    if (messages_.empty() || !messages_.front().over) return;
    messages_.pop_front();
    messages_.empty() ? hide(message_) : showFirstMessage();
}

void GameManager::showQes(const std::string& title, const std::string& text,
                          std::function<void(Answer)> answered, Asker asker) {
    while (answered_) endQuestion({});
    // The loop above tells the earlier asker that its question ended without an answer, and
    // repeats because that asker may put a new question in response.
    answered_ = std::move(answered);
    const std::vector<std::string>& screens = ixo.layers->uiLayer->order();
    // Remembers the key and not a pointer, so that `askerIsGone` can look the screen up again
    // later.
    asker_ = asker == Asker::NOBODY || screens.empty() ? "" : screens.back();
    dialog(question_, common::ALERT,
           common::MessageOptions{.title = title, .msg = text, .cb = [this](bool confirmed) {
                                      endQuestion({true, confirmed});
                                  }});
}

void GameManager::hideQes() {
    // The box goes before the asker is told: a question asked in response would otherwise be the
    // one that gets hidden.
    hide(question_);
    endQuestion({});
}

void GameManager::endQuestion(Answer answer) {
    // Emptied before the call, so that each asker is told once and can call `showQes` from within.
    if (const auto told = std::exchange(answered_, nullptr)) told(answer);
}

bool GameManager::askerIsGone() const {
    const Controller* const asker = ixo.layers->uiLayer->subForPath(asker_);
    // An asker that is still on the layer but animating counts as gone too. Questions of NOBODY
    // have an empty key and never lose their asker.
    return answered_ && !asker_.empty() && (!asker || asker->animating());
}

void GameManager::confirm(TextName title, const std::string& question, std::function<void()> deed,
                          Asker asker) {
    // Answer turns into its `confirmed`, so a question that ends without an answer leaves the deed
    // undone.
    const auto answered = [deed = std::move(deed)](bool confirmed) {
        if (confirmed) deed();
    };
    showQes(ixo.text(title), question, answered, asker);
}

void GameManager::showWaiting(const std::string& text, const std::string& position) {
    // Passes the checks of `push` like any screen; when it is refused, `waiting_` keeps its former
    // value.
    if (Controller* screen = loadUI(common::WAITING_DIALOG, {text, position},
                                    {.uilayer = ixo.layers->topUILayer, .zorder = WAITING_Z}))
        waiting_ = screen->weak_from_this();
}

void GameManager::open_connect_alert(bool backToLogin, int code) {
    const common::ConnectAlertOptions alert{backToLogin, code};
    // A closed box may still be alive in the cache, but then it has no parent, and a new one is
    // opened.
    if (const auto open = connectAlert_.lock(); open && open->parent())
        return asScreen(open)->renew(alert);
    dialog(connectAlert_, common::CONNECT_ALERT, alert);
}

void GameManager::open_request_alert() {
    if (const auto open = requestAlert_.lock(); open && open->parent()) return;
    dialog(requestAlert_, common::REQUEST_ALERT, {});
}

void GameManager::showTip(const std::string& text) const { ixo.tips->show(text); }

void GameManager::showStr(engine::Node* parent, engine::Vec2 position,
                          const std::vector<std::string>& texts, double scale) {
    if (!parent) return;
    using namespace engine;
    // Texts start 0.4 apart and last 1 each: the third begins at 0.8 and is gone at 1.8.
    double wait = 0;
    for (const std::string& text : texts) {
        const auto label = std::make_shared<Label>(text, TextStyle{.size = 20});
        label->setTextColor({94, 229, 24, 255});
        label->setShadow(BLACK, {1, -1});
        label->setOutline(BLACK, 1);
        label->setPosition(position);
        // Keeps the label out of sight until its delay is over.
        label->setScale(0);
        parent->add(label);
        label->run(act::sequence(
            act::delay(wait),
            act::parallel(act::moveBy(0.25, {0, 10}), act::scaleTo(0.25, scale)).ease("backOut"),
            act::parallel(act::moveBy(0.75, {0, 100}), act::fadeOut(0.75)).ease("in:3"),
            act::removeSelf()));
        wait += 0.4;
    }
}

Controller* GameManager::showLoadingUI(Controller& loading, int image_index) {
    const ScreenRow* row = Screens::require(common::LOADING);
    if (!row) return nullptr;
    // Doesn't use `push`, so the cover posts no SCREEN_WANTED and can't call for a cover of its
    // own. It gets a weak pointer and doesn't keep the loading screen alive.
    return ixo.layers->busyLayer->push(
        *row, {.swallow = true}, common::LoadingOptions{loading.weak_from_this(), image_index});
}

Controller* GameManager::showDataLoadingUI() {
    const ScreenRow* row = Screens::require(common::DATA_LOADING);
    return row ? ixo.layers->busyLayer->push(*row, {.swallow = true}) : nullptr;
}

const Service gameManager{&Registry::game};

}  // namespace game
