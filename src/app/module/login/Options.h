#pragma once

#include <string>

#include "app/extension/mvc/Screen.h"

/// The screens from the first picture to the chosen server.
namespace game::login {

inline constexpr Screen<> LAUNCH{"Launch"};
inline constexpr Screen<> LOGIN{"Login"};
inline constexpr Screen<> LOGIN_AGREE{"LoginAgree"};
inline constexpr Screen<> LOGIN_ACCOUNT{"LoginAccount"};
inline constexpr Screen<> LOGIN_NOTICE{"LoginNotice"};
inline constexpr Screen<> LOGIN_GAME{"LoginGame"};
inline constexpr Screen<> LOGIN_LIST{"LoginList"};

/// Of the screens where a publisher asks for the player's account.
struct PublisherOptions {
    std::string panelname;  ///< "firstpanel", "startpanel" …
};
inline constexpr Screen<PublisherOptions> KR{"KR"};
inline constexpr Screen<PublisherOptions> ORBEL{"Orbel"};

}  // namespace game::login
