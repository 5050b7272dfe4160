/*
 * Carries the client from its first picture to the login. The constructor makes just enough for
 * the update screen: tables, a language and the centre server. When that screen is done it calls
 * run(), which throws away the early tables and language, makes the real services and opens the
 * login a little later. All of them are reached through the shared ixo, so its pointers have to
 * change together with the objects.
 */
#include "app/start/MyApp.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/config/table/Tables.h"
#include "app/config/text/Language.h"
#include "app/extension/mvc/Damage.h"
#include "app/extension/mvc/Preloader.h"
#include "app/extension/mvc/Screens.h"
#include "app/manager/GameManager.h"
#include "app/module/login/Options.h"
#include "app/services/login/CenterServer.h"
#include "app/update/UpdateScene.h"
#include "engine/layout/Layouts.h"

namespace game {

/// How long the update screen says that the game starts.
constexpr double SAID_FOR = 0.5;

MyApp::MyApp() {
    useResources();
    tables_ = std::make_unique<Tables>(gameTables());
    ixo.data = tables_.get();
    // The language is built from the tables, so these come first.
    language_ = std::make_unique<Language>(*tables_);
    ixo.lan = language_.get();
    centerServer_ = std::make_unique<CenterServer>();
    ixo.centerServer = centerServer_.get();
    centerServer_->init();
}

MyApp::~MyApp() {
    // The services go while ixo is still filled, as their end uses ixo.layers.
    services_.reset();
    ixo = {};
}

void MyApp::start() {
    std::make_shared<UpdateScene>([this] { run(); })->run();
}

void MyApp::run() {
    // Fetched while there is still a language: showDamage may need it after the language is gone.
    damaged_ = ixo.text("common.damaged_start");
    // Updates may have brought newer tables and layouts.
    engine::layouts::forget();
    // The pointers are cleared before their objects go, so that ixo doesn't point to destroyed
    // ones.
    ixo.lan = nullptr;
    ixo.data = nullptr;
    language_.reset();
    tables_.reset();
    orShowDamage([this] { services_ = std::make_unique<Services>(); });
    loginFiles_ = std::make_unique<Preloader>();
    for (const ScreenName screen : {login::LOGIN, login::LOGIN_ACCOUNT})
        loginFiles_->addLayout(Screens::find(screen)->layout);
    loginFiles_->start([] {});
    // The real clock counts what all this takes.
    timers_.realEvery(
        SAID_FOR, [this] { openLogin(); }, 1);
}

void MyApp::openLogin() {
    orShowDamage([] { ixo.game->openScene(login::LOGIN, {}, {.preload = false}); });
    // The preloader is kept until the login is open, since openScene is told not to preload.
    loginFiles_.reset();
}

void MyApp::orShowDamage(const std::function<void()>& step) const {
    try {
        step();
    } catch (...) {
        showDamage(damaged_);
        // Thrown on, so that the caller doesn't continue with a game that is half made.
        throw;
    }
}

}  // namespace game
