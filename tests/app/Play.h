#pragma once

#include <gmock/gmock.h>

#include "app/Hands.h"
#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"

/// The whole client against the local server, in one process: a test opens screens, taps, lets time
/// pass, and looks at what the server was asked, what the records hold and what the screen shows.
/// Its verbs are those of Sandbox, LocalGame and Hands.
///
///     TEST_F(Mailbox, ALetterGivesItsPresentOnce) {
///         enter();
///         open(mail::MAIL);
///         tap(item("list", 0));
///         tap("btn_take");
///         EXPECT_EQ(timesAsked("mail.get.reward"), 1);
///     }
class Play : public testing::Test, protected LocalGame, protected Hands {
protected:
    using LocalGame::LocalGame;

    /// As a pop-up, or a scene as the scene; it has come in when this returns. Throws when it
    /// doesn't open.
    template <class Options>
    static game::Controller& open(game::Screen<Options> screen,
                                  std::type_identity_t<Options> options = {}) {
        return open(screen.name, std::move(options));
    }
    static game::Controller& open(std::string_view screen, game::ScreenArguments arguments = {});

    using Hands::shows;
    template <class Options>
    static bool shows(game::Screen<Options> screen) {
        return shows(screen.name);
    }
};
