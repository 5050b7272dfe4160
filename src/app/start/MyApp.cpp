#include "app/start/MyApp.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Language.h"
#include "app/config/Resources.h"
#include "app/config/TableFiles.h"
#include "app/config/Tables.h"
#include "app/extension/mvc/Damage.h"
#include "app/manager/GameManager.h"
#include "app/module/login/Options.h"
#include "app/services/CenterServer.h"
#include "app/update/UpdateScene.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layouts.h"

namespace game {

MyApp::MyApp() {
    useResources();
    tables_ = std::make_unique<Tables>(gameTables());
    ixo.data = tables_.get();
    language_ = std::make_unique<Language>(*tables_);
    ixo.lan = language_.get();
    centerServer_ = std::make_unique<CenterServer>();
    ixo.centerServer = centerServer_.get();
    centerServer_->init();
}

MyApp::~MyApp() {
    services_.reset();
    ixo = {};
}

void MyApp::start() {
    std::make_shared<UpdateScene>([this] { run(); })->run();
}

void MyApp::run() {
    const std::string damaged = ixo.text("common.damaged_start");
    // Updates may have brought newer tables and layouts.
    engine::layouts::forget();
    engine::director().replaceScene(std::make_shared<engine::Node>());
    ixo.lan = nullptr;
    ixo.data = nullptr;
    language_.reset();
    tables_.reset();
    try {
        services_ = std::make_unique<Services>();
        ixo.game->openScene(login::LOGIN, {}, {.preload = false});
    } catch (...) {
        showDamage(damaged);
        throw;
    }
}

}  // namespace game
