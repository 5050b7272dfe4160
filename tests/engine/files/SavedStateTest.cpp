/*
 * Checks that saved values come back only from an unchanged file and with the same key. A helper
 * ties the callbacks of a state to plain members, so a test sets the values, saves, and then looks
 * at what a load delivered.
 */
#include <gmock/gmock.h>

#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/files/SavedState.h"

using namespace engine;

namespace {

struct Opened {
    explicit Opened(const std::string& file, const std::string& key = "key")
        : state(file, key,
                {.init = [this](const std::string& at, int code) { path = at, error = code; },
                 .load = [this](auto loaded) { values = loaded; },
                 .save = [this] { return *values; }}) {}

    std::string path;
    int error = -1;
    std::optional<SavedState::Values> values;
    // Declared last, because its constructor already calls init, which writes path and error;
    // those must be initialised before.
    SavedState state;
};

}  // namespace

TEST(SavedState, ComesBackOnlyUnchangedAndUnderItsKey) {
    TempFolder own;
    files::setWritableFolder(own.path());
    Opened written("settings.dat");
    EXPECT_EQ(written.path, own / "settings.dat");
    EXPECT_EQ(written.error, 0);
    // An empty name, quotes, a line break and a letter beyond ASCII have to survive the trip.
    const SavedState::Values values{{"default", "{\"a\": 1}"}, {"", "中\n"}};
    written.values = values;
    EXPECT_TRUE(written.state.save());

    Opened read("settings.dat"), otherKey("settings.dat", "kez"), missing("none.dat");
    for (Opened* opened : {&read, &otherKey, &missing}) {
        // Filled first with an empty set, so that nullopt afterwards proves that load reported a
        // failure.
        opened->values = SavedState::Values();
        opened->state.load();
    }
    EXPECT_EQ(read.values, values);
    EXPECT_EQ(otherKey.values, std::nullopt);
    EXPECT_EQ(missing.values, std::nullopt);

    std::string text = *files::read("settings.dat");
    // One letter changes case while the length and the form of the text stay the same, so only a
    // check of the contents can notice. The other variants lose their first character or hold
    // nothing of use.
    text.replace(text.find("default"), 1, "D");
    for (const std::string& damaged :
         {text, text.substr(1), std::string("[]"), std::string("{}")}) {
        files::write("settings.dat", damaged);
        read.values = SavedState::Values();
        read.state.load();
        EXPECT_EQ(read.values, std::nullopt) << damaged;
    }
    // A file outside the writable folder is refused when the state is opened.
    EXPECT_NE(Opened("../settings.dat").error, 0);
}
