/*
 * Gives findFlaws small screens written as JSON and checks that the flaw built into each is
 * reported, and no other. The helpers write single nodes, and flawsOf makes a layout of them in a
 * sandbox, loads it and returns the words of what was found.
 */
#include <gmock/gmock.h>

#include "app/Sandbox.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Director.h"
#include "shots/Flaws.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> flawsOf(const std::string& children) {
    const Sandbox sandbox;
    sandbox.own.put("Flawed.json", R"({"children": [)" + children + "]}");
    // Each call writes the same file name, so a layout remembered from the call before would be
    // looked at again.
    engine::layouts::forget();
    const engine::NodePtr screen = engine::layouts::load("Flawed.csb");
    engine::director().scene()->add(screen);
    std::vector<std::string> found;
    for (const Flaw& flaw : findFlaws(*screen)) found.push_back(flaw.what);
    return found;
}

std::string text(const std::string& keys) {
    return R"({"text": "A rather long line of words", )" + keys + "}";
}

std::string button(const std::string& keys) {
    return R"({"type": "button", "img": "View/Common/btn/common_btn_1.png", )" + keys + "}";
}

}  // namespace

TEST(Flaws, WhatIsCutOffOrOutOfReachIsFound) {
    // Stands in each screen below without a flaw of its own, so the single match expected also
    // shows that a good button isn't reported.
    const std::string sound = button(R"("pos": [900, 100], "text": "OK")");
    const std::pair<std::string, const char*> cases[] = {
        {text(R"("pos": [1130, 300])"), "leaves the screen"},
        {text(R"("pos": [500, 300], "size": [100, 30])"), "too large for its box"},
        {text(R"("pos": [500, 300])") + "," + text(R"("pos": [600, 300])"), "runs into"},
        {R"({"type": "panel", "pos": [500, 300], "size": [90, 90], "clip": true, "children": [)" +
             text(R"("pos": [45, 45])") + "]}",
         "is cut off"},
        {button(R"("pos": [500, 300], "text": "A rather long line of words on a button")"),
         "too large for its box"},
        {R"({"img": "View/Common/btn/common_btn_1.png", "pos": [500, 300]},)" +
             text(R"("pos": [500, 300])"),
         "leaves the picture"},
        {button(R"("pos": [1300, 300])"), "off the screen"},
        {button(R"("pos": [500, 300])") + "," + button(R"("pos": [510, 300])"), "lies under"},
    };
    // The screen is 1136 wide: text at 1130 reaches over its edge, while a button at 1300 lies
    // wholly beyond it.
    for (const auto& [children, flaw] : cases)
        EXPECT_THAT(flawsOf(sound + "," + children), ElementsAre(HasSubstr(flaw))) << children;
    // This node covers the sound button as well, and yet only one flaw may be named.
    EXPECT_THAT(
        flawsOf(sound +
                R"(, {"pos": [0, 0], "anchor": [0, 0], "size": [1136, 640], "touch": true})"),
        ElementsAre(HasSubstr("no button")));
}
