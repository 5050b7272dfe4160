#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/base/Geometry.h"

namespace game {

class Controller;

/// What lies between a screen and those behind it.
enum class BgFilter : uint8_t { NONE, BLACK, BLUR };

/// How a screen comes; it goes the same way back.
enum class ViewTransition : uint8_t {
    NONE,
    SCALE,
    OPACITY,
    MOVE_DOWN,
    MOVE_UP,
    MOVE_RIGHT,
    MOVE_LEFT
};

/// How a screen is opened, whatever it shows. What it shows is told by its own options.
struct ScreenOptions {
    Controller* uilayer = nullptr;     ///< where to open it; the ui layer when null
    int zorder = 100;                  ///< among the screens of its layer
    std::optional<engine::Size> size;  ///< of its view; the screen's when not given
    std::optional<bool> swallow;       ///< nothing behind it gets touches
    std::optional<bool> preload;       ///< loads its pictures first; else as the screen's row says
    std::vector<std::string> preloadFiles;  ///< and these as well
    int image_index = 0;                    ///< background of the Loading screen; 0 for any
    BgFilter bgFilter = BgFilter::NONE;
    ViewTransition viewTransition = ViewTransition::NONE;
    bool nottop = false;  ///< the view stays where its layout puts it
    std::function<void(Controller&)> onViewDidLoad = {};
    std::function<void()> closeCallBack = {};
    /// Of a scene: names of the screens on the ui layer that outlive the change.
    std::vector<std::string> keepUI = {};
};

/// The options of one particular screen, on their way from whoever opens it: a struct of the
/// screen's own, or nothing, which stands for that struct's defaults.
class ScreenArguments {
public:
    ScreenArguments() = default;
    template <class Options>
    requires(!std::is_same_v<Options, ScreenArguments>) ScreenArguments(Options options)
        : type_(typeid(Options)), value_(std::make_shared<const Options>(std::move(options))) {}

    template <class Options>
    const Options& as() const {
        static const Options defaults{};
        if (!value_) return defaults;
        if (type_ != typeid(Options))
            throw std::logic_error(std::string("a screen was opened with ") + type_.name() +
                                   " in place of " + typeid(Options).name());
        return *static_cast<const Options*>(value_.get());
    }

private:
    std::type_index type_ = typeid(void);
    std::shared_ptr<const void> value_;
};

}  // namespace game
