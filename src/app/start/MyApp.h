#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/start/Services.h"
#include "engine/scene/Timers.h"

namespace game {

/// The client from its first picture to its end: updates itself, then makes the services and opens
/// the login.
class MyApp {
public:
    MyApp();
    ~MyApp();

    /// The splash and the update screen, then the game.
    void start();

private:
    /// Makes the game while the update screen says that it starts.
    void run();
    void openLogin();
    /// Tells the player when a part of the game can't be read.
    void orShowDamage(const std::function<void()>& step) const;

    /// What the update screen learns of the centre server, the game goes on with.
    std::unique_ptr<class CenterServer> centerServer_;
    // For the update screen, until the game's own are there.
    std::unique_ptr<class Tables> tables_;
    std::unique_ptr<class Language> language_;

    std::string damaged_;  ///< what to say then
    std::unique_ptr<Services> services_;
    std::unique_ptr<class Preloader> loginFiles_;
    engine::TimerSet timers_;
};

}  // namespace game
