#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Controller.h"

namespace game {

/// How a question ended: with the player's word, or without one.
struct Answer {
    bool given = false;
    bool confirmed = false;

    operator bool() const { return confirmed; }
};

/// Whose question it is: that of the screen on top, or one that comes over whatever is open.
enum class Asker { SCREEN, NOBODY };

/// Opens every screen and scene of the game (`ixo.game`), and the common dialogs:
///
///     ixo.game->openUI(pet::PET_FOSTER, {.rid = cat.id, .tab = Growth::STAR});
///
/// What it answers is null when nothing opened, and good for the present call only; to find the
/// screen again later, keep `weak_from_this()` of it.
class GameManager {
public:
    /// Opens a screen as it is.
    template <class Options>
    Controller* loadUI(Screen<Options> screen, std::type_identity_t<Options> arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {}) {
        return loadUI(screen.name, std::move(arguments), std::move(options), suffix);
    }
    /// The same as a pop-up over a dimmed background; screens that fill the screen come plainly.
    template <class Options>
    Controller* openUI(Screen<Options> screen, std::type_identity_t<Options> arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {}) {
        return openUI(screen.name, std::move(arguments), std::move(options), suffix);
    }
    /// Replaces the scene; only screens of kind SCENE can begin one.
    template <class Options>
    void openScene(Screen<Options> screen, std::type_identity_t<Options> arguments = {},
                   ScreenOptions options = {}) {
        openScene(screen.name, std::move(arguments), std::move(options));
    }

    // The same by a name that a script or a table gives. An unknown one is a logged error.
    Controller* loadUI(std::string_view name, ScreenArguments arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {});
    Controller* openUI(std::string_view name, ScreenArguments arguments = {},
                       ScreenOptions options = {}, const std::string& suffix = {});
    void openScene(std::string_view name, ScreenArguments arguments = {},
                   ScreenOptions options = {});

    /// By what the screen is for; some ids stand for one page of a screen (see Pages).
    Controller* openUIWithId(int64_t functionId, ScreenArguments arguments = {},
                             ScreenOptions options = {}, const std::string& suffix = {});
    void closeUI(ScreenName name, bool remove = true, Controller* layer = nullptr,
                 const std::string& suffix = {});

    /// On any layer.
    bool checkUIExist(ScreenName name) const;
    bool inScene(ScreenName name) const { return currentSceneName() == name; }
    const std::string& currentSceneName() const;
    /// The back key (see BackKey.cpp): closes the newest screen that it may, and boxes only when no
    /// screen is left below them, or when leaving that one would give something up. False when
    /// there is nothing to close, and while a guide leads.
    bool popTop();
    /// Closes everything on all layers at once.
    void closeAll();
    /// Forgets closed screens that were kept, and with `assets` the pictures that nobody shows.
    void cleanup(bool assets);

    /// A word that a tutorial leaves for the next screen: which page to show, what to choose. The
    /// screen takes it.
    void setGuideTag(std::string tag) { guideTag_ = std::move(tag); }
    std::string takeGuideTag() { return std::exchange(guideTag_, {}); }

    // ---- dialogs, one of each kind at a time ---------------------------------------------------
    //
    // Whoever has opened a message or a question hears of its end exactly once, whatever ends it:
    // the player, another box, or the screen that hides it. Only a message that `closeAll` ends is
    // never answered.
    //
    // What has no title is headed "common.please_note".

    /// A message with one button. Another one takes its place, unless something follows when this
    /// one was read: then the other waits.
    void showMsg(const std::string& title, const std::string& text,
                 std::function<void()> read = {});
    void hideMsg();
    /// Another question takes its place. When the back key closes the screen that asked, the
    /// question goes with it.
    void showQes(const std::string& title, const std::string& text,
                 std::function<void(Answer)> answered, Asker asker = Asker::SCREEN);
    void hideQes();
    /// A question is open whose screen has closed.
    bool askerIsGone() const;
    /// Asks before a deed, which is done only when the player agrees.
    void confirm(const std::string& question, std::function<void()> deed,
                 Asker asker = Asker::SCREEN) {
        confirm("common.quick_word", question, std::move(deed), asker);
    }
    void confirm(TextName title, const std::string& question, std::function<void()> deed,
                 Asker asker = Asker::SCREEN);
    void showWaiting(const std::string& text, const std::string& position = {});
    void hideWaiting() { hide(waiting_); }
    /// The connection is lost: connect again, or go back to the login. An open one keeps its
    /// buttons, and shows the new code.
    void open_connect_alert(bool backToLogin, int code);
    void close_connect_alert() { hide(connectAlert_); }
    /// A request stays without an answer: ask again, or give it up.
    void open_request_alert();  ///< unused
    void close_request_alert() { hide(requestAlert_); }

    /// A toast.
    void showTip(const std::string& text) const;
    /// Gains that rise from a place, one after the other.
    void showStr(engine::Node* parent, engine::Vec2 position, const std::vector<std::string>& texts,
                 double scale = 1);

    /// Covers a screen while it loads its pictures.
    Controller* showLoadingUI(Controller& loading, int image_index = 0);
    /// The spinner of a request that takes its time.
    Controller* showDataLoadingUI();

private:
    using Dialog = std::weak_ptr<engine::Node>;
    struct Message {
        std::string title, text;
        std::function<void()> read;
        bool over = false;  ///< it is, while `read` runs
    };

    Controller* push(const ScreenRow& row, ScreenArguments arguments, ScreenOptions options,
                     const std::string& suffix);
    void dialog(Dialog& kept, ScreenName name, ScreenArguments arguments);
    void hide(Dialog& kept);
    void showFirstMessage();
    void endQuestion(Answer answer);
    bool popTopFor(const Controller& layer);

    Dialog message_, question_, waiting_, connectAlert_, requestAlert_;
    std::deque<Message> messages_;  ///< the first one shows
    std::function<void(Answer)> answered_;
    std::string asker_;  ///< the key of the screen that asked, empty for none
    std::string guideTag_;
};

}  // namespace game
