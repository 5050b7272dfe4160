#include "Fuzz.h"
#include "engine/files/SavedState.h"

using namespace engine;

/// Whatever stands in the settings' file, it is loaded or refused.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.dat", data, size);
    SavedState("fuzz.dat", "key", {.load = [](auto) {}}).load();
    return 0;
}
