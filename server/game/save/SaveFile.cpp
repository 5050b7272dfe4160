/*
 * Keeps the world in an SQLite database, in a folder locked for one server. load opens the
 * database, or begins a new one where it is missing or damaged, and then ties world.write to
 * write. Each write is one transaction into the log, and a thread with its own connection brings
 * the log into the database. written_ tells that thread whether there is something to do.
 */
#include "server/game/save/SaveFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <stdexcept>

#include "engine/base/Codecs.h"
#include "engine/base/Log.h"
#include "server/game/World.h"
#include "server/game/save/Database.h"

namespace server {

namespace fs = std::filesystem;
using namespace std::chrono_literals;

namespace {

constexpr const char* TABLES = R"(
    CREATE TABLE state (owner TEXT NOT NULL, type TEXT NOT NULL, bytes BLOB NOT NULL, digest TEXT,
                        PRIMARY KEY (owner, type));
    PRAGMA user_version = 2;)";
constexpr const char* FROM_VERSION_1 = R"(
    ALTER TABLE state ADD COLUMN digest TEXT;
    PRAGMA user_version = 2;)";
constexpr int VERSION = 2;  ///< of these tables; states may gain fields without a new one

/// A server that is just ending may hold the folder a little longer.
bool lockFolder(int folder) {
    // The lock call returns at once, so 100 tries with 20 ms between them wait about 2 seconds.
    for (int tries = 0; tries < 100; ++tries) {
        if (::flock(folder, LOCK_EX | LOCK_NB) == 0) return true;
        std::this_thread::sleep_for(20ms);
    }
    return false;
}

std::vector<std::string> partsOf(const fs::path& file) {
    std::vector<std::string> present;
    for (const char* part : {"", "-wal", "-shm"})  // the database, its log and the log's index
        if (fs::exists(file.string() + part)) present.emplace_back(part);
    return present;
}

void setAside(const fs::path& file, const std::string& damage) {
    fs::path aside;
    // Takes the first number under which no part exists, so that earlier damaged saves aren't
    // overwritten. The log goes along because SQLite finds it by the database's name.
    for (int number = 1; aside.empty() || !partsOf(aside).empty(); ++number)
        aside = file.string() + ".damaged-" + std::to_string(number);
    for (const std::string& part : partsOf(file))
        fs::rename(file.string() + part, aside.string() + part);
    engine::logWarning("server", "The save is damaged: " + damage + ". It is kept as " +
                                     aside.string() + ", and a new world begins.");
}

/// It holds the digests that log players in. Where the files are somebody else's, so be it.
void keepPrivate(const fs::path& file) {
    std::error_code ignored;
    for (const std::string& part : partsOf(file))
        fs::permissions(file.string() + part, fs::perms::group_all | fs::perms::others_all,
                        fs::perm_options::remove, ignored);
}

/// Under another name until it is whole: a save without content has lost it.
void create(const fs::path& file) {
    const fs::path draft = file.string() + ".new";
    // An attempt that was cut short may have left a draft.
    fs::remove(draft);
    Database database(draft, Database::New);
    keepPrivate(draft);
    database.transact([&] { database.run(TABLES); });
    // The new name appears in one step. WAL is switched on later, in open, so the draft has no log
    // that would have to move with it.
    fs::rename(draft, file);
}

std::string digestOf(const StateRow& row) {
    // Owner and type are included, so that bytes under the wrong key are noticed too.
    return engine::md5(row.owner + '\n' + row.type + '\n' + row.bytes);
}

void put(Database& database, const std::vector<StateRow>& rows) {
    Statement statement(database,
                        "INSERT INTO state VALUES (?1, ?2, ?3, ?4) "
                        "ON CONFLICT DO UPDATE SET bytes = ?3, digest = ?4");
    for (const StateRow& row : rows) {
        // Needs a variable of its own: the statement keeps just a pointer to it until next has
        // run. That call finds no row and so resets the statement for the following one.
        const std::string digest = digestOf(row);
        statement.text(1, row.owner).text(2, row.type).bytes(3, row.bytes).text(4, digest).next();
    }
}

int versionOf(Database& database) {
    Statement statement(database, "PRAGMA user_version");
    // A database whose number was never set answers 0.
    return statement.next() ? std::stoi(statement.column(0)) : 0;
}

void checkStructure(Database& database) {
    Statement check(database, "PRAGMA integrity_check(1)");
    // The answer is "ok" or the first problem found.
    if (check.next() && check.column(0) != "ok") throw Database::Fault(check.column(0), true);
}

/// Brings the log's content into the database. While requests come without a pause, there is always
/// something new in the log, and it never begins anew unless they are made to wait.
void emptyLog(Database& database) {
    constexpr int LONG = 2000;  // pages of 4 KB
    Statement passive(database, "PRAGMA wal_checkpoint(PASSIVE)");
    // Column 1 is the log's length in pages; 2000 of them are about 8 MB. PASSIVE waits for
    // nobody, while TRUNCATE waits for the other connection and is kept for long logs.
    const bool isLong = passive.next() && std::stoi(passive.column(1)) > LONG;
    while (passive.next()) continue;
    if (isLong) database.run("PRAGMA wal_checkpoint(TRUNCATE)");
}

std::vector<StateRow> allRows(Database& database) {
    std::vector<StateRow> rows;
    Statement statement(database, "SELECT owner, type, bytes, digest FROM state");
    while (statement.next()) {
        const StateRow& row = rows.emplace_back(
            StateRow{statement.column(0), statement.column(1), statement.column(2)});
        const std::string digest = statement.column(3);  // none in rows from before version 2
        // integrity_check looks at the structure of the file; altered content shows only here.
        if (!digest.empty() && digest != digestOf(row))
            throw Database::Fault(row.type + " of \"" + row.owner + "\" isn't what was saved",
                                  true);
    }
    return rows;
}

}  // namespace

SaveFile::SaveFile(const fs::path& folder) : path_(fs::absolute(folder) / "world.db") {
    fs::create_directories(folder);
    // The lock hangs on this descriptor and ends with the process at the latest. O_CLOEXEC keeps
    // it from programs the server starts, which could otherwise hold it longer.
    lock_ = ::open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    if (lock_ < 0)
        throw std::runtime_error("The save's folder " + folder.string() +
                                 " can't be opened: " + std::strerror(errno) + ".");
    // Without the lock the constructor throws and no destructor runs, so the descriptor is closed
    // by hand.
    if (lockFolder(lock_)) return;
    ::close(lock_);
    throw std::runtime_error("Another server keeps its save in " + folder.string() + ".");
}

SaveFile::~SaveFile() {
    // The order counts: the thread is stopped and joined, then the connection closes, and the lock
    // goes last, so that the next server doesn't meet this one's connections.
    flusher_ = {};
    database_ = {};
    ::close(lock_);
}

void SaveFile::load(World& world) {
    try {
        open(world);
    } catch (const Database::Fault& fault) {
        // Damage alone leads to a new world. With a full disk or a save from a newer version, the
        // start fails and the save stays in its place.
        if (!fault.damaged)
            throw std::runtime_error(std::string("The save can't be opened: ") + fault.what() +
                                     ".");
        // The connection is closed before its files are renamed; open then finds the place free
        // and creates a new database.
        database_ = {};
        setAside(path_, fault.what());
        open(world);
    }
    // Waiting for the disk on the first connection would hold up write. The second is opened after
    // open has made sure of the file, since Present doesn't create one.
    flusher_ = std::jthread([this, same = std::make_unique<Database>(path_)](
                                const std::stop_token& ending) { flush(*same, ending); });
    world.write = [this](const std::vector<StateRow>& rows) { write(rows); };
}

void SaveFile::open(World& world) {
    keepPrivate(path_);
    // SQLite would take an empty file for a new database, and the loss would go unnoticed.
    if (fs::is_regular_file(path_) && fs::file_size(path_) == 0)
        throw Database::Fault("it is empty", true);
    // symlink_status doesn't follow links, so a link whose target is gone counts as present:
    // opening it fails, and no new world takes its place.
    if (!fs::exists(fs::symlink_status(path_))) {
        if (!partsOf(path_).empty()) throw Database::Fault("only its log is left", true);
        create(path_);
    }
    database_ = std::make_unique<Database>(path_);
    const int version = versionOf(*database_);
    if (version > VERSION)
        throw Database::Fault("it was saved by a newer version of the game", false);
    checkStructure(*database_);
    // In WAL mode with NORMAL a commit goes to the log without waiting for the disk. Automatic
    // checkpoints would make some commits wait, so they are off and flush does that work.
    database_->run(
        "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
        "PRAGMA wal_autocheckpoint = 0");
    // Version 0 gets the whole table, version 1 just the digest column. The number changes in the
    // same transaction, so an interrupted upgrade starts over.
    if (version < VERSION)
        database_->transact([&] { database_->run(version ? FROM_VERSION_1 : TABLES); });
    const std::vector<StateRow> rows = allRows(*database_);
    try {
        // Rows that the world rejects count as damage, so load sets the save aside.
        world.load(rows);
    } catch (const std::runtime_error& error) {
        throw Database::Fault(error.what(), true);
    }
}

void SaveFile::write(const std::vector<StateRow>& rows) {
    try {
        // SQLite would go on writing into a file that has been renamed or deleted.
        if (database_->isMoved()) throw Database::Fault("it has been moved away", false);
        database_->transact([&] { put(*database_, rows); });
    } catch (const Database::Fault& fault) {
        // Logs the first failure of a series: three in a row give one line, and a success arms it
        // again.
        if (std::exchange(writable_, false))
            engine::logError("server", path_.string() + " can't be written: " + fault.what());
        throw Refused{"The server can't save this, so nothing has changed. Is its disk full?"};
    }
    writable_ = written_ = true;
}

/// Waits for the disk once a second, so that no request has to.
void SaveFile::flush(Database& database, const std::stop_token& ending) {
    // No other thread uses this mutex; the condition variable needs one to wait, and a stop
    // request wakes it at once.
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any pause;
    while (!pause.wait_for(lock, ending, 1s, [&] { return ending.stop_requested(); })) {
        // Cleared before the work, so that a write in the meantime sets it again for the next
        // round.
        if (!written_.exchange(false)) continue;
        try {
            emptyLog(database);
        } catch (const Database::Fault&) {
            written_ = true;  // all is still in the log
        }
    }
}

}  // namespace server
