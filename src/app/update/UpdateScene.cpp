#include "app/update/UpdateScene.h"

#include "app/services/CenterServer.h"
#include "engine/base/Random.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "engine/ui/Button.h"

namespace game {

namespace {

using engine::weakly;
using engine::update::Status;

constexpr double RETRY_AFTER = 2, START_AFTER = 0.5;
constexpr double SPLASH_FADE = 0.5, SPLASH_STAY = 1;

std::shared_ptr<engine::Sprite> cover(const char* picture) {
    const auto sprite = std::make_shared<engine::Sprite>(picture);
    const engine::Size screen = engine::director().screen();
    sprite->setPosition(engine::director().centre());
    sprite->setScale(std::max(screen.width / sprite->width(), screen.height / sprite->height()));
    return sprite;
}

}  // namespace

void UpdateScene::run() { splash(); }

void UpdateScene::splash() {
    using namespace engine;
    const auto picture = cover("Backgrounds/launcher_1.jpg");
    picture->setOpacity(0);
    picture->run(act::sequence(act::fadeIn(SPLASH_FADE), act::delay(SPLASH_STAY),
                               act::fadeOut(SPLASH_FADE),
                               act::call([self = shared_from_this()] { self->show(); })));
    const auto scene = std::make_shared<Node>();
    scene->add(picture);
    director().replaceScene(scene, "Splash");
}

void UpdateScene::show() {
    view_ = std::make_shared<View>("View/Update/UpdateUI.csb");
    view_->add(cover("View/Common/loadings/loading_scene_1.jpg"), -1);
    // The scene holds the flow: it ends with the last callback once the game has begun.
    view_->onFreed([self = shared_from_this()] {});
    engine::director().replaceScene(view_, "Update");

    centerServer.LOCAL_VERSION_CODE = chooseVersion(Version());
    view_->get<engine::Label>("localVersion").setText("Version " + centerServer.LOCAL_VERSION_CODE);
    if (!centerServer.CENTER_SERVER_FLAG) return start();
    engine::files::makeFolder(updateFolder());
    engine::files::addRoot(updateFolder(), true);
    ask();
}

void UpdateScene::say(std::string_view message) {
    view_->get<engine::Label>("message").setText(std::string(message));
}

void UpdateScene::alert(const std::string& text, std::string_view button,
                        std::function<void()> pressed) {
    view_->get<engine::Label>("alert.text").setText(text);
    view_->get<engine::Button>("alert.button").setTitle(std::string(button));
    view_->get("alert").setVisible(true);
    view_->clicks().unregist(view_->get("alert.button"));
    view_->click("alert.button", [this, pressed = std::move(pressed)] {
        view_->get("alert").setVisible(false);
        pressed();
    });
}

// ---- the centre server -------------------------------------------------------------------------

void UpdateScene::ask() {
    say("Looking for news from the isles …");
    centerServer.ask({}, weakly(this, [this](bool answered) {
                         // A newer client that nobody can fetch is no answer either.
                         const auto& client = centerServer.client;
                         if (answered && (!client || client->major || !centerServer.CDN.empty()))
                             return decide();
                         say("The isles can't be reached. Trying again …");
                         view_->once(RETRY_AFTER, [this] { ask(); });
                     }));
}

void UpdateScene::decide() {
    const auto& client = centerServer.client;
    view_->get<engine::Label>("serverVersion")
        .setText("Newest " + (client ? client->version : centerServer.LOCAL_VERSION_CODE));
    if (!client) return start();
    say("Checking the version …");
    if (client->major)
        offerPackage();
    else if (engine::platform::network() == engine::platform::Network::MobileData)
        askForMobileData();
    else
        download();
}

void UpdateScene::offerPackage() {
    say("");
    view_->get("bar").setVisible(false);
    dropUpdates();
    alert("There is a whole new version of Lantern Isles. Please fetch it from its page.",
          "Show me", [] { engine::platform::openPage(centerServer.client->page); });
}

std::string UpdateScene::archive() const {
    return centerServer.LOCAL_VERSION_CODE + "_" + centerServer.client->version + ".zip";
}

// ---- the download ------------------------------------------------------------------------------

void UpdateScene::askForMobileData() {
    say("");
    engine::update::size(centerServer.CDN + systemName() + "/" + archive(),
                         weakly(this, [this](std::optional<int64_t> megabytes) {
                             // The size is known in whole megabytes; a digit behind the point looks
                             // more exact.
                             const std::string size = std::to_string(megabytes.value_or(0)) + "." +
                                                      std::to_string(engine::random(0, 9));
                             alert("The update has " + size + "M，\nand you are on mobile data.",
                                   "Fetch it", [this] { download(); });
                         }));
}

void UpdateScene::download() {
    engine::update::download(centerServer.CDN + systemName() + "/" + archive(), updateFolder(),
                             weakly(this, [this](Status status, int64_t done, int64_t total) {
                                 report(status, done, total);
                             }));
}

void UpdateScene::report(Status status, int64_t done, int64_t total) {
    switch (status) {
        case Status::Checking:
            return say("Checking the version …");
        case Status::Started:
            return say("The download has started.");
        case Status::Progress:
            return say("Fetching " + std::to_string(total > 0 ? done * 100 / total : 0) + "%");
        case Status::Unpacking:
            return say("Unpacking …");
        case Status::Finished:
            return finished();
        case Status::CheckFailed:
            return say("The version can't be checked.");
        case Status::VersionError:
            return say("This version can't be updated.");
        case Status::NetworkError:
            return say("The connection broke during the download.");
        case Status::UnpackingFailed:
            engine::files::remove(updateFolder() + archive());
            say("The update was damaged on its way. Fetching it again …");
            view_->once(RETRY_AFTER, [this] { download(); });
            return;
        default:
            return;
    }
}

void UpdateScene::finished() {
    engine::files::remove(updateFolder() + archive());
    saveVersion({centerServer.client->version, centerServer.client->major});
    centerServer.LOCAL_VERSION_CODE = centerServer.client->version;
    view_->get<engine::Label>("localVersion").setText("Version " + centerServer.LOCAL_VERSION_CODE);
    say("All is new.");
    view_->once(START_AFTER, [this] { start(); });
}

void UpdateScene::start() {
    say("Lighting the lanterns …");
    view_->once(START_AFTER, [startGame = startGame_] { startGame(); });
}

}  // namespace game
