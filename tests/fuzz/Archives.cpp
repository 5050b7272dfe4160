#include <cstdlib>
#include <filesystem>

#include "Fuzz.h"
#include "engine/files/Archive.h"

using namespace engine;

/// Whatever an archive holds, it is read and unpacked, or refused; nothing appears beside its
/// folder.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.zip", data, size);
    const Archive archive("fuzz.zip");
    for (const std::string& entry : archive.entries()) archive.read(entry);
    unpack("fuzz.zip", "unpacked");
    files::remove("unpacked");
    for (const auto& file : std::filesystem::directory_iterator(files::writableFolder()))
        if (file.path().filename() != "fuzz.zip") std::abort();
    return 0;
}
