#include "engine/ui/Layouts.h"

#include <unistd.h>

#include <cstdint>

#include "engine/files/Files.h"

using namespace engine;

/// Whatever a layout file holds, it gives a tree or null, and its timeline can be played.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const std::string folder = "/tmp/ixo-fuzz-" + std::to_string(getpid());
    files::setWritableFolder(folder);
    files::write("fuzz.json", {reinterpret_cast<const char*>(data), size});
    layouts::forget();
    layouts::assets("fuzz");
    if (const NodePtr tree = layouts::load("fuzz")) {
        layouts::showEnd(*tree, "fuzz");
        tree->clone();
    }
    return 0;
}
