/*
 * Checks that a text can be asked for by name, from code and from a layout, whether it comes from
 * a text file or from a string table row through its id. The test writes its files into a
 * temporary folder and sets the global registry and log hook, both of which it resets at the end.
 */
#include <gmock/gmock.h>

#include "app/Registry.h"
#include "app/config/text/Language.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"
#include "engine/TempFolder.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Node.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(Language, NamedTextsServeCodeAndLayouts) {
    const TempFolder own;
    engine::files::setWritableFolder(own.path());
    engine::files::write("text/en/ferry.tsv",
                         "ferry.fare\t{2} coins\\nfor {1}\nferry.go\tGo\nferry.go\tLeave\n");
    engine::files::write("Ferry.json", R"({"children": [{"name": "go", "text": "@ferry.go"},
                                                        {"name": "ten", "text": "@ferry.ten"}]})");
    Tables tables;
    tables.put<StringRow>({{10, "Ten"}});
    tables.put<TextNameRow>({{10, "ferry.ten"}});
    Language language(tables);
    ixo.lan = &language;
    std::vector<std::string> logged;
    // Set after Language is built and still catches the complaint about the double ferry.go, so
    // the named texts are read at first use.
    engine::setLogHook([&](auto, auto, std::string_view line) { logged.emplace_back(line); });

    EXPECT_EQ(ixo.text("ferry.fare", "Ann", 12), "12 coins\nfor Ann");
    EXPECT_EQ(ixo.text("ferry.ten"), "Ten");
    EXPECT_EQ(ixo.text("ferry.stay"), "ferry.stay");
    // The first of two equal names wins and the second is logged. An unknown name is logged and
    // returned as it is.
    EXPECT_THAT(logged, ElementsAre(HasSubstr("ferry.go"), HasSubstr("ferry.stay")));
    // Asks for the .csb name although the folder holds Ferry.json. A text that starts with @ is
    // looked up by name.
    const engine::NodePtr layout = engine::layouts::load("Ferry.csb");
    EXPECT_EQ(layout->get("go").describe(), "Go");
    EXPECT_EQ(layout->get("ten").describe(), "Ten");

    // The hook refers to a local list and the registry to a local Language, so both must be let go
    // before the test ends.
    engine::setLogHook({});
    ixo = {};
}
