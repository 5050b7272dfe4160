#include <cstdlib>

#include "Fuzz.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/files/SavedState.h"

using namespace engine;

namespace {

/// What is loaded from the file comes back the same when it is saved and loaded again.
void loadTwice() {
    std::optional<SavedState::Values> first, second, *loaded = &first;
    SavedState state("fuzz.dat", "key",
                     {.init = [](const std::string&, int) {},
                      .load = [&](auto values) { *loaded = std::move(values); },
                      .save = [&] { return *first; }});
    state.load();
    if (!first) return;
    loaded = &second;
    if (!state.save()) return;
    state.load();
    if (first != second) std::abort();
}

}  // namespace

/// Whatever stands in the settings' file, it is loaded or refused: the data is taken as a whole
/// file, and as the values of one that is signed as it should be.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.dat", data, size);
    loadTwice();
    if (const auto values = parseJson({reinterpret_cast<const char*>(data), size}, "fuzz")) {
        const std::string hash = hmacSha256("key", toText(*values));
        files::write("fuzz.dat", toText({{"hash", hash}, {"values", *values}}));
        loadTwice();
    }
    return 0;
}
