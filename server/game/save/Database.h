#pragma once

#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

/// A connection to an SQLite database. Whatever fails throws Database::Fault.
class Database {
public:
    struct Fault : std::runtime_error {
        Fault(const std::string& text, bool damaged) : std::runtime_error(text), damaged(damaged) {}
        /// The content makes no sense; otherwise the disk is full, read-only or broken.
        bool damaged;
    };

    enum Kind { Present, New };
    explicit Database(const std::filesystem::path& file, Kind kind = Present);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    /// Statements without values.
    void run(const char* sql);
    /// What the changes write is written whole or not at all, whatever ends the program meanwhile.
    void transact(const std::function<void()>& changes);
    /// Whether another file has its place now, or none: nobody would find what is written here.
    bool isMoved() const;

private:
    friend class Statement;
    void check(int code) const;

    sqlite3* handle_ = nullptr;
};

/// A statement with places for values ("?1"), which come from outside only through here.
class Statement {
public:
    Statement(Database& database, const char* sql);
    ~Statement();
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    /// The values must live until the statement has run.
    Statement& text(int place, std::string_view value);
    Statement& bytes(int place, std::string_view value);
    /// Runs to the next row of the result; false at its end, after which it can run anew.
    bool next();
    std::string column(int number) const;

private:
    Database& database_;
    sqlite3_stmt* handle_ = nullptr;
};

}  // namespace server
