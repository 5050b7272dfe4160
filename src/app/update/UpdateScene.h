#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/update/Version.h"
#include "engine/files/UpdateDownload.h"

namespace game {

/// The first thing a player sees: the splash, then the screen that asks the centre server for a
/// newer client and fetches it. The last thing it says is that the game starts.
class UpdateScene : public std::enable_shared_from_this<UpdateScene> {
public:
    explicit UpdateScene(std::function<void()> startGame) : startGame_(std::move(startGame)) {}

    void run();

private:
    void show();
    void ask();
    void decide();
    void offerPackage();
    void askForMobileData();
    void download();
    void report(engine::update::Status status, int64_t done, int64_t total);
    void finished();
    void start();

    void say(const std::string& message);
    void showVersion(const char* label, TextName text, const std::string& version);
    void alert(const std::string& text, TextName button, std::function<void()> pressed);
    std::string archive() const;

    std::function<void()> startGame_;
    View* view_ = nullptr;
};

}  // namespace game
