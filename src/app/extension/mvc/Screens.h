#pragma once

#include <initializer_list>
#include <memory>
#include <span>
#include <string_view>

#include "app/extension/mvc/Screen.h"

namespace game {

class Controller;
class ScreenArguments;

enum class ScreenKind : uint8_t {
    NORMAL,   ///< the back key closes it
    STAYING,  ///< the back key leaves it open
    SCENE,    ///< the first screen of a scene
};

/// How the screens of one name are made and opened.
struct ScreenRow {
    ScreenName name;
    const char* path;         ///< by which open screens are found, and guides name them; no folder
    const char* layout = "";  ///< "View/…"
    int64_t functionId = 0;   ///< what has to be unlocked before it opens
    ScreenKind kind = ScreenKind::NORMAL;
    bool preload = false;  ///< loads its pictures behind the Loading screen first
    bool fullScreen = false;
    bool fresh = false;  ///< a scene before which everything closes, on all layers
    /// Asked at every opening; it tells the player itself why it says no.
    bool (*allowed)(const ScreenArguments&) = nullptr;
    std::shared_ptr<Controller> (*make)() = nullptr;
    const char* file = "";  ///< that lists it, in the folder of its feature
};

template <class T>
std::shared_ptr<Controller> screen() {
    return std::make_shared<T>();
}

/// The screens of one feature, listed once, in its file Screens.cpp:
///
///     const Screens login{
///         {.name = LOGIN_LIST, .path = "app.module.login.LoginListController",
///          .layout = "View/LoginUI/LoginListUI.csb", .functionId = 1054,
///          .kind = ScreenKind::STAYING, .make = screen<LoginListController>},
///     };
class Screens {
public:
    /// Throws when a name or a path is taken.
    Screens(std::initializer_list<ScreenRow> rows, const char* file = __builtin_FILE());

    /// Null when there is none.
    static const ScreenRow* find(ScreenName name);
    /// The same for a screen that is to be opened: that there is none is a logged error.
    static const ScreenRow* require(ScreenName name);
    static const ScreenRow* findPath(std::string_view path);
    static const ScreenRow* findFunction(int64_t functionId);
    /// By name.
    static std::span<const ScreenRow* const> all();

    /// While it lives, its row is found in place of any other of that name.
    class Substitute {
    public:
        explicit Substitute(const ScreenRow& row);
        ~Substitute();
        Substitute(const Substitute&) = delete;

    private:
        const ScreenRow* row_;
    };
};

}  // namespace game
