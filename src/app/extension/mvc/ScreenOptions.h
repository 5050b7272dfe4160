#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

#include "app/extension/mvc/Screen.h"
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
    /// Of a scene: the screens on the ui layer that outlive the change.
    std::vector<ScreenName> keepUI = {};
};

/// The options of one particular screen, on their way from whoever opens it: a struct of the
/// screen's own, or nothing, which stands for that struct's defaults.
class ScreenArguments {
public:
    ScreenArguments() = default;
    template <class Options>
    requires(!std::is_same_v<Options, ScreenArguments>) ScreenArguments(Options options)
        : type_(&typeid(Options)), value_(std::make_shared<const Options>(std::move(options))) {}

    /// From now on they are of this type, even if none were given; throws when they are of another.
    void declare(const std::type_info& options) {
        expect(options);
        type_ = &options;
    }
    /// Throws when they are of another type.
    void expect(const std::type_info& options) const;

    template <class Options>
    const Options& as() const {
        static const Options defaults{};
        expect(typeid(Options));
        return value_ ? *static_cast<const Options*>(value_.get()) : defaults;
    }

private:
    const std::type_info* type_ = nullptr;
    std::shared_ptr<const void> value_;
};

}  // namespace game
