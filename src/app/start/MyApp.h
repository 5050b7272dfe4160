#pragma once

#include <memory>

#include "app/start/Services.h"

namespace game {

/// The client from its first picture to its end: updates itself, then makes the services and opens
/// the login.
class MyApp {
public:
    MyApp();
    ~MyApp();

    /// The splash and the update screen, then the game.
    void start();
    /// The game at once, for those who don't want to wait for the first screens.
    void run();

private:
    /// What the update screen learns of the centre server, the game goes on with.
    std::unique_ptr<class CenterServer> centerServer_;
    // For the update screen, until the game's own are there.
    std::unique_ptr<class Tables> tables_;
    std::unique_ptr<class Language> language_;

    std::unique_ptr<Services> services_;
};

}  // namespace game
