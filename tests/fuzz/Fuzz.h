#pragma once

#include <unistd.h>

#include <cstdint>
#include <string>

#include "engine/files/Files.h"

/// Puts the fuzzer's bytes where the game would find a file of this name. In memory, since every
/// write waits for the disk.
inline void putFile(const char* name, const uint8_t* data, size_t size) {
    static const std::string folder = "/dev/shm/ixo-fuzz-" + std::to_string(getpid());
    engine::files::setWritableFolder(folder);
    engine::files::write(name, {reinterpret_cast<const char*>(data), size});
}
