#include <gmock/gmock.h>
#include <unistd.h>

#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/platform/Native.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Video.h"
#include "engine/scene/Director.h"

using namespace engine;
using testing::ElementsAre;

TEST(Platform, APhonesAnswersCanBeSet) {
    EXPECT_EQ(platform::name(), "linux");
    EXPECT_EQ(platform::network(), platform::Network::WiFi);
    platform::setName("ios");
    platform::setNetwork(platform::Network::MobileData);
    EXPECT_EQ(platform::name(), "ios");
    EXPECT_EQ(platform::network(), platform::Network::MobileData);
    platform::setName({});
    platform::setNetwork({});
    EXPECT_EQ(platform::name(), "linux");
}

TEST(Platform, TheDeviceIdIsKept) {
    const TempFolder own;
    files::setWritableFolder(own.path());
    const std::string id = platform::deviceId();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(platform::deviceId(), id);
}

TEST(Platform, OnlyWebPagesReachTheBrowserAndNoShellDoes) {
    // A browser of our own, found first: it writes down its arguments.
    const TempFolder own;
    own.put("xdg-open", "#!/bin/sh\nprintf '%s|' \"$@\" >" + own / "new" + "; mv " + own / "new" +
                            " " + own / "opened");
    std::filesystem::permissions(own / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = getenv("PATH");
    setenv("PATH", (own.path() + ":" + path).c_str(), 1);
    const std::string page = "https://example.org/a?b=$(id)&c=;d";
    EXPECT_TRUE(platform::openPage(page));
    for (int i = 0; i < 2000 && !std::filesystem::exists(own / "opened"); ++i) usleep(1000);
    setenv("PATH", path.c_str(), 1);
    std::string opened;
    std::getline(std::ifstream(own / "opened"), opened);
    EXPECT_EQ(opened, page + "|");

    std::vector<std::string> pages;
    platform::setBrowser([&](const std::string& address) { pages.push_back(address); });
    for (const char* address : {"file:///etc/passwd", "javascript:1", "--help", "", "http://",
                                "http://a b", "http://a\nb", "HTTP://example.org"})
        platform::openPage(address);
    platform::setBrowser({});
    EXPECT_THAT(pages, ElementsAre("HTTP://example.org"));
}

TEST(Native, AStandTakesThePhonesPlace) {
    EXPECT_FALSE(native::call({"a/B", "getCpuInfo"}).made);
    native::Stand phone;
    phone.answer("getShortFlag", int64_t(2));
    const native::Result result = native::call({"IXO", "getShortFlag"});
    EXPECT_TRUE(result.made);
    EXPECT_EQ(result.value, native::Value(int64_t(2)));
    EXPECT_FALSE(native::call({"IXO", "share", {{"a.jpg"}, {true}, {int64_t(1)}}}).made);
    native::call({"IXO", "getAvailMemory", {}, "()J"});
    std::vector<std::string> calls;
    for (const native::Call& call : phone.calls()) calls.push_back(call.method + call.signature);
    EXPECT_THAT(
        calls, ElementsAre("getShortFlag()V", "share(Ljava/lang/String;ZI)V", "getAvailMemory()J"));
}

TEST(Native, TextsArriveInALaterFrame) {
    std::string heard;
    native::onText([&](const std::string& text) { heard += text; });
    const native::Stand phone;
    phone.tell("{\"act\": \"login\"}");
    EXPECT_EQ(heard, "");
    director().step();
    EXPECT_EQ(heard, "{\"act\": \"login\"}");
    native::onText({});
    phone.tell("nobody listens");
    director().step();
}

TEST(Video, IsOverAfterASecondAndAMissingOneAtOnce) {
    const TempFolder own;
    own.put("dream.mp4", "film");
    files::setWritableFolder(own.path());
    director().replaceScene(std::make_shared<Node>());
    const auto film = std::make_shared<Video>("dream.mp4"),
               missing = std::make_shared<Video>("missing.mp4");
    std::vector<int> ends;
    int frame = 0;
    for (const auto& video : {film, missing}) {
        video->onCompleted([&] { ends.push_back(frame); });
        director().scene()->add(video);
        video->play();
    }
    for (frame = 1; frame <= 70; ++frame) director().step();
    EXPECT_THAT(ends, ElementsAre(1, 60));
    film->play();
    film->stop();
    EXPECT_FALSE(film->playing());
    director().step(70);
    EXPECT_EQ(ends.size(), 2u);
    director().reset();
}
