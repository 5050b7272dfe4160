#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <thread>
#include <vector>

#include "server/game/save/Journal.h"

namespace server {

class Database;
class World;

/// Keeps a world in a folder between runs: in the SQLite database "world.db", with a row for each
/// state. What is written there outlives the program at once, and within a second a power cut too.
class SaveFile {
public:
    /// Makes the folder, and locks it against other servers.
    explicit SaveFile(const std::filesystem::path& folder);
    ~SaveFile();
    SaveFile(const SaveFile&) = delete;
    SaveFile& operator=(const SaveFile&) = delete;

    /// Fills a new world, and saves its changes as long as this lives. A damaged save is renamed,
    /// never overwritten, and named in a warning; the world stays new then. Throws
    /// std::runtime_error when the save can't be used, and leaves it as it was.
    void load(World& world);

    const std::filesystem::path& path() const { return path_; }

private:
    void open(World& world);
    void write(const std::vector<StateRow>& rows);
    void flush(Database& database, const std::stop_token& ending);

    std::filesystem::path path_;
    int lock_ = -1;
    std::unique_ptr<Database> database_;
    bool writable_ = true;               ///< as far as the last attempt tells
    std::atomic<bool> written_ = false;  ///< since the disk was last waited for
    std::jthread flusher_;
};

}  // namespace server
