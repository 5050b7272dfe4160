/*
 * Shows the splash, then finds out whether a newer client exists and leads to one of three ends:
 * the game starts, an update is downloaded first, or the player is sent to the page of a new
 * package. The steps call one another through callbacks: show, ask, decide, then offerPackage,
 * askForMobileData or download, whose reports lead to finished and start. They share view_ for
 * what is said, and ixo.centerServer for the local version, the newer client and the CDN. Nobody
 * outside holds this object, so first the splash and then the view keep it alive.
 */
#include "app/update/UpdateScene.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace game {

namespace {

using engine::weakly;
using engine::update::Status;

constexpr double RETRY_AFTER = 2, START_AFTER = 0.5;
constexpr double SPLASH_FADE = 0.5, SPLASH_STAY = 1;

// What the screen says.

std::shared_ptr<engine::Sprite> cover(const char* picture) {
    const auto sprite = std::make_shared<engine::Sprite>(picture);
    const engine::Size screen = engine::director().screen();
    sprite->setPosition(engine::director().centre());
    // The larger of the two ratios fills the screen both ways, and the rest hangs over the edge. A
    // picture of 1000 x 500 on a screen of 1200 x 900 gives 1.2 and 1.8, so it is drawn at 1800 x
    // 900.
    sprite->setScale(std::max(screen.width / sprite->width(), screen.height / sprite->height()));
    return sprite;
}

}  // namespace

void UpdateScene::run() {
    using namespace engine;
    const auto picture = cover("Backgrounds/launcher_1.jpg");
    picture->setOpacity(0);
    // The last action holds a shared pointer to this object. MyApp drops its own as soon as run()
    // returns, so without this one the flow would end during the splash.
    picture->run(act::sequence(act::fadeIn(SPLASH_FADE), act::delay(SPLASH_STAY),
                               act::fadeOut(SPLASH_FADE),
                               act::call([self = shared_from_this()] { self->show(); })));
    const auto scene = std::make_shared<Node>();
    scene->add(picture);
    director().replaceScene(scene, "Splash");
}

void UpdateScene::show() {
    auto view = std::make_shared<View>("View/Update/UpdateUI.csb");
    // A plain pointer, because the view holds this object through onFreed below: a shared one
    // would make a circle that keeps both alive.
    view_ = view.get();
    view_->add(cover("View/Common/loadings/loading_scene_1.jpg"), -1);
    // The scene holds the flow: it ends with the last callback once the game has begun.
    view_->onFreed([self = shared_from_this()] {});
    engine::director().replaceScene(std::move(view), "Update");

    // Comes before the update folder is made and added, because chooseVersion may delete that
    // folder. Version() carries the package's own version.
    ixo.centerServer->LOCAL_VERSION_CODE = chooseVersion(Version());
    showVersion("localVersion", "update.local_version", ixo.centerServer->LOCAL_VERSION_CODE);
    // Without the centre server there is nothing to ask, and the game starts with the version
    // chosen above.
    if (!ixo.centerServer->CENTER_SERVER_FLAG) return start();
    engine::files::makeFolder(updateFolder());
    // From here on, files that earlier updates have brought are found as well.
    engine::files::addRoot(updateFolder(), true);
    ask();
}

void UpdateScene::say(const std::string& message) {
    view_->get<engine::Label>("message").setText(message);
}

void UpdateScene::showVersion(const char* label, TextName text, const std::string& version) {
    view_->get<engine::Label>(label).setText(ixo.text(text, version));
}

void UpdateScene::alert(const std::string& text, TextName button, std::function<void()> pressed) {
    view_->get<engine::Label>("alert.text").setText(text);
    view_->get<engine::Button>("alert.button").setTitle(ixo.text(button));
    view_->get("alert").setVisible(true);
    // The same button serves each alert. The handler of an earlier one is taken off, or a press
    // would run both.
    view_->clicks().unregist(view_->get("alert.button"));
    view_->click("alert.button", [this, pressed = std::move(pressed)] {
        // Hidden before the action runs, so that an alert which the action itself opens stays
        // visible.
        view_->get("alert").setVisible(false);
        pressed();
    });
}

// ---- the centre server -------------------------------------------------------------------------

void UpdateScene::ask() {
    say(ixo.text("update.asking_for_news"));
    ixo.centerServer->ask(
        {}, weakly(this, [this](bool answered) {
            // A newer client that nobody can fetch is no answer either.
            const auto& client = ixo.centerServer->client;
            // Three answers lead on: no newer client, a major one, which is fetched from its page
            // and needs no CDN, or another one with a CDN to load it from. Otherwise the question
            // is put again after RETRY_AFTER, as often as it takes.
            if (answered && (!client || client->major || !ixo.centerServer->CDN.empty()))
                return decide();
            say(ixo.text("update.no_centre"));
            view_->once(RETRY_AFTER, [this] { ask(); });
        }));
}

void UpdateScene::decide() {
    const auto& client = ixo.centerServer->client;
    // When the server names no newer client, the local version is itself the newest and is shown
    // as such.
    showVersion("serverVersion", "update.newest_version",
                client ? client->version : ixo.centerServer->LOCAL_VERSION_CODE);
    if (!client) return start();
    say(ixo.text("update.checking_version"));
    // A major version needs a new package, whatever the network. Other updates are loaded at once,
    // except on mobile data, where the player has to agree first.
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
    // With the noted version gone too, the next start counts from the version of the package.
    dropUpdates();
    alert(ixo.text("update.new_package"), "update.show_page",
          [] { engine::platform::openPage(ixo.centerServer->client->page); });
}

std::string UpdateScene::archive() const {
    // Names the step between two versions: from 1.32.0 to 1.32.4 it is "1.32.0_1.32.4.zip". It
    // depends on LOCAL_VERSION_CODE, so the name changes once that is raised.
    return ixo.centerServer->LOCAL_VERSION_CODE + "_" + ixo.centerServer->client->version + ".zip";
}

// ---- the download ------------------------------------------------------------------------------

void UpdateScene::askForMobileData() {
    say("");
    // Asks for the size of the very archive that download() fetches. If the size can't be learnt,
    // the whole part shows as 0 and the player can still go on.
    engine::update::size(ixo.centerServer->CDN + systemName() + "/" + archive(),
                         weakly(this, [this](std::optional<int64_t> megabytes) {
                             // The size is known in whole megabytes; a digit behind the point looks
                             // more exact.
                             const std::string size = std::to_string(megabytes.value_or(0)) + "." +
                                                      std::to_string(engine::random(0, 9));
                             alert(ixo.text("update.on_mobile_data", size), "update.fetch_it",
                                   [this] { download(); });
                         }));
}

void UpdateScene::download() {
    engine::update::download(ixo.centerServer->CDN + systemName() + "/" + archive(), updateFolder(),
                             weakly(this, [this](Status status, int64_t done, int64_t total) {
                                 report(status, done, total);
                             }));
}

void UpdateScene::report(Status status, int64_t done, int64_t total) {
    // Most statuses just change the message. Finished leads on to the game, and UnpackingFailed
    // starts the download again.
    switch (status) {
        case Status::Checking:
            return say(ixo.text("update.checking_version"));
        case Status::Started:
            return say(ixo.text("update.download_started"));
        case Status::Progress:
            // Whole percent, cut off: 3 of 8 gives 37. A total that isn't known yet shows as 0
            // instead of dividing by zero.
            return say(ixo.text("update.download_progress", total > 0 ? done * 100 / total : 0));
        case Status::Unpacking:
            return say(ixo.text("update.is_unpacking"));
        case Status::Finished:
            return finished();
        case Status::CheckFailed:
            return say(ixo.text("update.check_failed"));
        case Status::VersionError:
            return say(ixo.text("update.version_error"));
        case Status::NetworkError:
            return say(ixo.text("update.connection_broke"));
        case Status::UnpackingFailed:
            // The damaged archive has to go first, so that the new download doesn't find it in its
            // place.
            engine::files::remove(updateFolder() + archive());
            say(ixo.text("update.damaged_on_way"));
            return download();
        case Status::NoRoom:
            // Gives back the room that the archive itself takes.
            engine::files::remove(updateFolder() + archive());
            return say(ixo.text("update.no_room"));
        default:
            return;
    }
}

void UpdateScene::finished() {
    // Has to come before LOCAL_VERSION_CODE is raised: after that, archive() would name another
    // file and this one would stay.
    engine::files::remove(updateFolder() + archive());
    // Noted on the device, so that chooseVersion finds it at the next start.
    saveVersion({ixo.centerServer->client->version, ixo.centerServer->client->major});
    ixo.centerServer->LOCAL_VERSION_CODE = ixo.centerServer->client->version;
    showVersion("localVersion", "update.local_version", ixo.centerServer->LOCAL_VERSION_CODE);
    say(ixo.text("update.is_finished"));
    view_->once(START_AFTER, [this] { start(); });
}

// The timer gets its own copy of startGame_, so the call doesn't depend on this object, which goes
// away with the view.
void UpdateScene::start() {
    say(ixo.text("update.starting_game"));
    // Once these words are drawn.
    view_->once(0, [startGame = startGame_] { engine::deliverLater(startGame); });
}

}  // namespace game
