#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace game {

/// Loads pictures, flip-books and skeletons behind a loading screen, and holds them while it lives.
class Preloader {
public:
    /// By its ending: "png", "jpg", "pvr" and "ccz" are pictures, "gaf" flip-books, anything else
    /// the base name of a skeleton. A missing file is told to the console and left out; one that
    /// was added already counts once.
    void add(const std::string& file);
    /// All that a layout shows.
    void addLayout(const std::string& file);

    /// Loads everything side by side; what can't be loaded counts as finished. `done` is called
    /// inside the call when there is nothing to wait for.
    void start(std::function<void()> done);
    int finished() const { return state_->finished; }
    int count() const { return int(files_.size()); }

private:
    enum class Kind { Picture, FlipBook, Skeleton };
    struct File {
        Kind kind;
        std::string name;
        auto operator<=>(const File&) const = default;
    };
    /// Outlived by no callback: loads that come back later find it gone.
    struct State {
        int finished = 0, count = 0;
        std::vector<std::shared_ptr<const void>> assets;
        std::function<void()> done;
        void finish(std::shared_ptr<const void> asset);
    };
    static void load(const File& file, std::function<void(std::shared_ptr<const void>)> done);

    std::set<File> files_;
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

}  // namespace game
