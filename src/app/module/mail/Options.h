#pragma once

#include "app/extension/mvc/Screen.h"

/// The mailbox.
namespace game::mail {

inline constexpr Screen<> MAIL{"Mail"};

}  // namespace game::mail
