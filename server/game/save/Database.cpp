/*
 * Wraps SQLite's C calls so that error codes become Faults. Database owns the connection and
 * Statement a prepared statement on it, which must be gone before the connection is closed.
 */
#include "server/game/save/Database.h"

#include <sqlite3.h>

namespace server {

Database::Database(const std::filesystem::path& file, Kind kind) {
    constexpr int PATIENCE = 5000;  // milliseconds, while another connection has the file locked
    const int flags = SQLITE_OPEN_READWRITE | (kind == New ? SQLITE_OPEN_CREATE : 0);
    const int opened = sqlite3_open_v2(file.c_str(), &handle_, flags, nullptr);
    // SQLite usually gives a handle even when opening fails, and no destructor runs after a
    // constructor that throws, so it is closed here.
    try {
        check(opened);
        check(sqlite3_busy_timeout(handle_, PATIENCE));
    } catch (...) {
        sqlite3_close(handle_);
        throw;
    }
}

Database::~Database() { sqlite3_close(handle_); }

void Database::run(const char* sql) {
    check(sqlite3_exec(handle_, sql, nullptr, nullptr, nullptr));
}

void Database::transact(const std::function<void()>& changes) {
    // IMMEDIATE takes the write lock at once, so a locked database is noticed before the changes
    // run.
    run("BEGIN IMMEDIATE");
    try {
        changes();
        run("COMMIT");
    } catch (...) {
        // After some errors SQLite has already rolled back by itself, and another ROLLBACK would
        // fail.
        if (!sqlite3_get_autocommit(handle_))
            sqlite3_exec(handle_, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

bool Database::isMoved() const {
    int moved = 0;
    check(sqlite3_file_control(handle_, "main", SQLITE_FCNTL_HAS_MOVED, &moved));
    return moved;
}

void Database::check(int code) const {
    if (code != SQLITE_OK)
        throw Fault(sqlite3_errmsg(handle_), code == SQLITE_CORRUPT || code == SQLITE_NOTADB);
}

Statement::Statement(Database& database, const char* sql) : database_(database) {
    database.check(sqlite3_prepare_v2(database.handle_, sql, -1, &handle_, nullptr));
}

Statement::~Statement() { sqlite3_finalize(handle_); }

Statement& Statement::text(int place, std::string_view value) {
    database_.check(
        sqlite3_bind_text(handle_, place, value.data(), int(value.size()), SQLITE_STATIC));
    return *this;
}

Statement& Statement::bytes(int place, std::string_view value) {
    database_.check(
        sqlite3_bind_blob(handle_, place, value.data(), int(value.size()), SQLITE_STATIC));
    return *this;
}

bool Statement::next() {
    const int code = sqlite3_step(handle_);
    if (code == SQLITE_ROW) return true;
    // The reset repeats the error of a failed step and gives SQLITE_OK after a normal end. The
    // values stay bound for another run.
    const int end = sqlite3_reset(handle_);
    database_.check(end);
    return false;
}

std::string Statement::column(int number) const {
    const void* const bytes = sqlite3_column_blob(handle_, number);
    return {static_cast<const char*>(bytes), size_t(sqlite3_column_bytes(handle_, number))};
}

}  // namespace server
