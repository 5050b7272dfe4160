#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

/// Newer files of the game, fetched as one archive and unpacked into a folder.
namespace engine::update {

/// The numbers are known to those who read the reports. The unused ones belong to an updater that
/// compares versions by itself; this one is told what to fetch.
enum class Status {
    Unknown = 0,
    Checking = 1,  ///< unused
    Started = 2,
    Progress = 3,
    Unpacking = 4,
    Finished = 5,
    CheckFailed = 6,   ///< unused
    VersionError = 7,  ///< unused
    NetworkError = 8,
    UnpackingFailed = 9,
    NoRoom = 10,  ///< for the archive, or for the files in it
};

/// Asks for an archive's size in whole megabytes, rounded down; nothing when no answer came.
void size(const std::string& address, std::function<void(std::optional<int64_t>)> done);

/// The bytes belong to `Progress`; the total is -1 while unknown.
using Report = std::function<void(Status, int64_t done, int64_t total)>;

/// Fetches the archive into the folder and unpacks it there. Reports, from the next frame on:
/// started, progress at most once a frame, unpacking, and one of finished, network error, unpacking
/// failed and no room. The archive stays, under its own name, for the caller to delete.
void download(const std::string& address, const std::string& folder, Report report);

}  // namespace engine::update
