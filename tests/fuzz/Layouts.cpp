#include "engine/layout/Layouts.h"

#include "Fuzz.h"

using namespace engine;

/// Whatever a layout file holds, it gives a tree or null, and its timeline can be played.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.json", data, size);
    layouts::forget();
    layouts::assets("fuzz");
    if (const NodePtr tree = layouts::load("fuzz")) {
        layouts::showEnd(*tree, "fuzz");
        tree->clone();
    }
    return 0;
}
