#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace engine {

/// A small file in the writable folder that keeps named texts, signed with a key, so that a file
/// changed by hand is not taken for the game's own.
class SavedState {
public:
    using Values = std::map<std::string, std::string>;

    /// How the owner of the values hears of the file.
    struct Listener {
        /// Inside the constructor: where the file lies, and 0, or an error code when it cannot be
        /// used there.
        std::function<void(const std::string& path, int error)> init;
        /// What the file holds; nothing when it is missing, damaged or signed with another key.
        std::function<void(std::optional<Values>)> load;
        /// Asks for the values to write.
        std::function<Values()> save;
    };

    SavedState(const std::string& file, std::string key, Listener listener);

    void load();
    /// The file is written whole when this returns; false when that failed.
    bool save();

private:
    std::string path_, key_;
    Listener listener_;
};

}  // namespace engine
