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
    /// "startpanel", and on Orbel's "loginpanel", "regpanel" and "bindpanel"; else the first.
    std::string panelname;
    std::string guest = {};  ///< the id of the guest who registers or binds an account
};
inline constexpr Screen<PublisherOptions> KR{"KR"};
inline constexpr Screen<PublisherOptions> ORBEL{"Orbel"};

}  // namespace game::login
