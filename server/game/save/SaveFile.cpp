#include "server/game/save/SaveFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <stdexcept>

#include "engine/base/Log.h"
#include "server/game/World.h"
#include "server/game/save/Database.h"

namespace server {

namespace fs = std::filesystem;
using namespace std::chrono_literals;

namespace {

constexpr const char* TABLES = R"(
    CREATE TABLE state (owner TEXT NOT NULL, type TEXT NOT NULL, bytes BLOB NOT NULL,
                        PRIMARY KEY (owner, type));
    PRAGMA user_version = 1;)";
constexpr int VERSION = 1;  ///< of these tables; states may gain fields without a new one

/// A server that is just ending may hold the folder a little longer.
bool lockFolder(int folder) {
    for (int tries = 0; tries < 100; ++tries) {
        if (::flock(folder, LOCK_EX | LOCK_NB) == 0) return true;
        std::this_thread::sleep_for(20ms);
    }
    return false;
}

void setAside(const fs::path& file, const std::string& damage) {
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = file.string() + ".damaged-" + std::to_string(number);
    for (const char* part : {"", "-wal", "-shm"})
        if (fs::exists(file.string() + part))
            fs::rename(file.string() + part, aside.string() + part);
    engine::logWarning("server", "The save is damaged: " + damage + ". It is kept as " +
                                     aside.string() + ", and a new world begins.");
}

void put(Database& database, const std::vector<StateRow>& rows) {
    Statement statement(database,
                        "INSERT INTO state VALUES (?1, ?2, ?3) "
                        "ON CONFLICT DO UPDATE SET bytes = ?3");
    for (const StateRow& row : rows)
        statement.text(1, row.owner).text(2, row.type).bytes(3, row.bytes).next();
}

int versionOf(Database& database) {
    Statement statement(database, "PRAGMA user_version");
    return statement.next() ? std::stoi(statement.column(0)) : 0;
}

std::vector<StateRow> allRows(Database& database) {
    std::vector<StateRow> rows;
    Statement statement(database, "SELECT owner, type, bytes FROM state");
    while (statement.next())
        rows.push_back({statement.column(0), statement.column(1), statement.column(2)});
    return rows;
}

}  // namespace

SaveFile::SaveFile(const fs::path& folder) : path_(fs::absolute(folder) / "world.db") {
    fs::create_directories(folder);
    lock_ = ::open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    if (lockFolder(lock_)) return;
    ::close(lock_);
    throw std::runtime_error("another server keeps its save in " + folder.string());
}

SaveFile::~SaveFile() {
    flusher_ = {};
    database_ = {};
    ::close(lock_);
}

void SaveFile::load(World& world) {
    try {
        open(world);
    } catch (const Database::Fault& fault) {
        if (!fault.damaged)
            throw std::runtime_error(std::string("The save can't be opened: ") + fault.what() +
                                     ".");
        database_ = {};
        setAside(path_, fault.what());
        open(world);
    }
    flusher_ = std::jthread([this](const std::stop_token& ending) { flush(ending); });
    world.write = [this](const std::vector<StateRow>& rows) { write(rows); };
}

void SaveFile::open(World& world) {
    database_ = std::make_unique<Database>(path_);
    const int version = versionOf(*database_);
    if (version > VERSION)
        throw Database::Fault("it was saved by a newer version of the game", false);
    database_->run(
        "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
        "PRAGMA wal_autocheckpoint = 0");
    if (version == 0) database_->transact([this] { database_->run(TABLES); });
    const std::vector<StateRow> rows = allRows(*database_);
    try {
        world.load(rows);
    } catch (const std::runtime_error& error) {
        throw Database::Fault(error.what(), true);
    }
}

void SaveFile::write(const std::vector<StateRow>& rows) {
    try {
        database_->transact([&] { put(*database_, rows); });
    } catch (const Database::Fault& fault) {
        if (std::exchange(writable_, false))
            engine::logError("server", path_.string() + " can't be written: " + fault.what());
        throw Refused{"The server can't save this, so nothing has changed. Is its disk full?"};
    }
    writable_ = written_ = true;
}

/// Waits for the disk once a second, so that no request has to.
void SaveFile::flush(const std::stop_token& ending) {
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any pause;
    while (!pause.wait_for(lock, ending, 1s, [&] { return ending.stop_requested(); })) {
        if (!written_.exchange(false)) continue;
        try {
            Database(path_).run("PRAGMA wal_checkpoint(PASSIVE)");
        } catch (const Database::Fault&) {
            written_ = true;  // all is still in the log
        }
    }
}

}  // namespace server
