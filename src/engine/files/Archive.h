#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct zip;

namespace engine {

/// A zip archive among the game's files. A file that is no archive is logged and seems empty.
class Archive {
public:
    explicit Archive(std::string_view file);
    ~Archive();
    Archive(Archive&&) noexcept;

    explicit operator bool() const { return zip_ != nullptr; }

    /// Names of all entries; those of folders end with "/".
    const std::vector<std::string>& entries() const { return entries_; }

    /// One whole entry; nothing when it is missing, damaged or too large for memory.
    std::optional<std::string> read(std::string_view entry) const;

private:
    friend class Unpacking;
    std::unique_ptr<zip, void (*)(zip*)> zip_;
    std::vector<std::string> entries_;
};

/// Unpacks an archive into a folder, a little at a time, so that the frames go on. The files
/// arrive in the folder only when all of them are complete and sound: they replace those of the
/// same names and leave all others. Entries that would leave the folder spoil the whole archive.
class Unpacking {
public:
    Unpacking(std::string_view archive, std::string_view folder);
    ~Unpacking();

    enum State { Working, Done, NoRoom, Failed };
    /// Goes on for about so many seconds.
    State work(double seconds);

private:
    struct Job;
    std::unique_ptr<Job> job_;  // none once it has ended
    State state_ = Working;
};

/// Unpacks in one go; false when nothing was changed.
bool unpack(std::string_view archive, std::string_view folder);

}  // namespace engine
