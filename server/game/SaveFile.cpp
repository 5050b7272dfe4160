/*
 * Stores the world as one file, a header line with a checksum and then the serialised message.
 * Saving writes a second file beside the old one and renames it into place. Loading checks the
 * header before the world sees anything, and moves a damaged file aside. The folder stays locked
 * for as long as the object lives.
 */
#include "server/game/SaveFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/base/Codecs.h"
#include "engine/base/Log.h"
#include "proto/server_world.pb.h"
#include "server/game/World.h"

namespace server {

namespace {

namespace fs = std::filesystem;

/// The file's first line. A cut-off message may well parse, so it holds a checksum of the rest.
std::string headerOf(std::string_view body) {
    return "Lantern Isles world 1 " + engine::md5(body) + "\n";
}

saved::World parse(const std::string& file) {
    const std::string body = file.substr(file.find('\n') + 1);
    saved::World world;
    // The header is computed afresh and compared whole. A file without a line break counts as all
    // body, and fails here too.
    if (!file.starts_with(headerOf(body)) || !world.ParseFromString(body))
        throw std::runtime_error("its checksum is wrong");
    return world;
}

// The engine's files are those of the client's own folders; a save may lie anywhere.

std::string read(const fs::path& path) {
    const std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    std::ostringstream content;
    content << file.rdbuf();
    return content.str();
}

void write(const fs::path& path, std::string_view bytes) {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    // The order matters: fflush hands the buffer to the system, and only then can fsync push it to
    // the disk.
    const bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size() &&
                         std::fflush(file) == 0 && ::fsync(fileno(file)) == 0;
    if (file) std::fclose(file);
    if (!written) throw std::runtime_error(path.string() + " can't be written");
}

fs::path setAside(const fs::path& file) {
    for (int number = 1;; ++number) {
        // Takes the first free number, since a rename would replace an earlier damaged save of the
        // same name.
        const fs::path aside = file.string() + ".damaged-" + std::to_string(number);
        if (fs::exists(aside)) continue;
        fs::rename(file, aside);
        return aside;
    }
}

}  // namespace

SaveFile::SaveFile(const fs::path& folder) : path_(fs::absolute(folder) / "world.save") {
    fs::create_directories(folder);
    // The lock belongs to this descriptor, so it must stay open; O_CLOEXEC keeps a started program
    // from inheriting it.
    lock_ = ::open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    // LOCK_NB fails at once instead of waiting. A constructor that throws gets no destructor call,
    // so the descriptor is closed by hand below.
    if (::flock(lock_, LOCK_EX | LOCK_NB) == 0) return;
    ::close(lock_);
    throw std::runtime_error("another server keeps its save in " + folder.string());
}

SaveFile::~SaveFile() { ::close(lock_); }

void SaveFile::load(World& world) const {
    if (!fs::exists(path_)) return;
    // Outside the try block, so that a file that can't be read is reported to the caller and not
    // renamed as damaged.
    const std::string file = read(path_);
    try {
        world.load(parse(file));
    } catch (const std::runtime_error& damage) {
        engine::logWarning("server", std::string("The save is damaged: ") + damage.what() +
                                         ". It is kept as " + setAside(path_).string() +
                                         ", and a new world begins.");
    }
}

void SaveFile::save(World& world) const {
    saved::World saved;
    world.save(saved);
    const std::string body = saved.SerializeAsString();
    // In the same folder, because a rename replaces the old file in one step only within a file
    // system.
    const fs::path beside = path_.string() + ".part";
    write(beside, headerOf(body) + body);
    fs::rename(beside, path_);
    // Reached only when the new file is in place; after a failure the world isn't marked.
    world.markSaved();
}

}  // namespace server
