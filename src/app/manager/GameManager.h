#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/extension/mvc/Controller.h"

namespace game {

/// Opens every screen and scene of the game by name (`ixo.game`), and the common dialogs:
///
///     ixo.game->openUI("PetFoster", pet::FosterOptions{.rid = cat.id, .tab = 2});
///
/// What it answers is null when nothing opened, and good for the present call only; to find the
/// screen again later, keep `weak_from_this()` of it.
class GameManager {
public:
    /// Opens a screen as it is.
    Controller* loadUI(std::string_view name, ScreenArguments arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {});
    /// The same as a pop-up over a dimmed background; screens that fill the screen come plainly.
    Controller* openUI(std::string_view name, ScreenArguments arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {});
    /// By what the screen is for; some ids stand for one page of a screen.
    Controller* openUIWithId(int64_t functionId, ScreenArguments arguments = {},
                             ScreenOptions options = {}, const std::string& suffix = {});
    /// Replaces the scene; only screens of kind SCENE can begin one.
    void openScene(std::string_view name, ScreenArguments arguments = {},
                   ScreenOptions options = {});
    void closeUI(std::string_view name, bool remove = true, Controller* layer = nullptr,
                 const std::string& suffix = {});

    /// On any layer.
    bool checkUIExist(std::string_view name) const;
    const std::string& currentSceneName() const;
    /// The back key: closes the newest screen that it may close. False when there is none.
    bool popTop();
    /// Forgets closed screens that were kept, and with `assets` the pictures that nobody shows.
    void cleanup(bool assets);

    // ---- dialogs, one of each kind at a time ---------------------------------------------------

    /// A message with one button. A second one takes the place of the first.
    void showMsg(const std::string& title, const std::string& text,
                 std::function<void()> confirmed = {});
    void hideMsg() { hide(message_); }
    /// A question; the answer is whether it was confirmed.
    void showQes(const std::string& title, const std::string& text,
                 std::function<void(bool confirmed)> answered);
    void hideQes() { hide(question_); }
    void showWaiting(const std::string& text, const std::string& position = {});
    void hideWaiting() { hide(waiting_); }
    /// The line to the server is lost: connect again, or go back to the login.
    void open_connect_alert(bool backToLogin, int code);
    void close_connect_alert() { hide(connectAlert_); }
    /// A request stays without an answer: ask again, or give it up.
    void open_request_alert();
    void close_request_alert() { hide(requestAlert_); }

    /// A toast.
    void showTip(const std::string& text) const;
    void showTip(int64_t textId) const;
    /// Gains that rise from a place, one after the other.
    void showStr(engine::Node* parent, engine::Vec2 position, const std::vector<std::string>& texts,
                 double scale = 1);

    /// Covers a screen while it loads its pictures.
    Controller* showLoadingUI(Controller& loading, int image_index = 0);
    /// The spinner of a request that takes its time.
    Controller* showDataLoadingUI();

private:
    using Dialog = std::weak_ptr<engine::Node>;

    bool locked(const ScreenRow& row) const;
    Controller* push(const ScreenRow& row, ScreenArguments arguments, ScreenOptions options,
                     const std::string& suffix);
    void dialog(Dialog& kept, std::string_view name, ScreenArguments arguments);
    void hide(Dialog& kept);
    bool popTopFor(Controller& layer);

    Dialog message_, question_, waiting_, connectAlert_, requestAlert_;
};

}  // namespace game
