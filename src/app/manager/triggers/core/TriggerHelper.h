#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "app/config/table/Columns.h"
#include "engine/scene/Node.h"

namespace game::triggers {

/// How the black cover comes or goes.
struct BlackOptions {
    bool visible = true;  ///< else it lies ready for `showBlack`
    bool fade = false;
    FIELDS(BlackOptions, visible, fade)
};

/// The small services of the screen that stories and their neighbours share.
class TriggerHelper {
public:
    /// For 0 the default talk. Null when there is no such talk; it has called back then.
    static engine::NodePtr showScreenDialog(int64_t talk, std::function<void()> callback);
    /// With names in place of all "[NPC=id]"; nothing stands for an unknown one.
    static std::string replaceStringNPC(const std::string& text);
    static void openPVE();

    // There is one cover at most. It stays from step to step, and takes all touches while it shows.
    void addBlack(BlackOptions options = {});
    void showBlack(BlackOptions options = {});
    void removeBlack(BlackOptions options = {});

private:
    std::weak_ptr<engine::Node> blackview_;
};

}  // namespace game::triggers
