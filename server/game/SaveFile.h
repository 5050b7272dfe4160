#pragma once

#include <filesystem>

namespace server {

class World;

/// Keeps a world in a folder between runs. Everything here throws std::runtime_error when the
/// disk doesn't play along.
class SaveFile {
public:
    /// Makes the folder, and locks it against other servers.
    explicit SaveFile(const std::filesystem::path& folder);
    ~SaveFile();
    SaveFile(const SaveFile&) = delete;
    SaveFile& operator=(const SaveFile&) = delete;

    /// Without a save the world stays new. So it does with a damaged one, which is renamed, never
    /// overwritten, and named in a warning.
    void load(World& world) const;
    /// Whatever interrupts it, the old save or the new one is there.
    void save(World& world) const;

    const std::filesystem::path& path() const { return path_; }

private:
    std::filesystem::path path_;
    int lock_ = -1;
};

}  // namespace server
