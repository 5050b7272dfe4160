#pragma once

#include <optional>
#include <string>

#include "app/manager/sdk/StandardSDK.h"

namespace game {

/// An aggregator: one SDK in front of many stores, which tells afterwards which one it was.
class TramelAndroid : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

    /// What a store may offer.
    enum Function {
        ENTER_BBS = 101,
        ENTER_PLATFORM,
        SHOW_TOOLBAR,
        HIDE_TOOLBAR,
        REAL_NAME_REGISTER,
        ANTI_ADDICTION_QUERY,
        SWITCH_ACCOUNT,
        SHARE,
    };

    int get_tramel_channel() const override;
    std::optional<std::string> get_tramel_config(const std::string& key) const;  ///< unused
    bool get_tramel_func_support(Function function) const;

    void show_float_button(bool show = false) override;
    void hide_float_button(bool hide = false) override;

private:
    /// Where the store offers it.
    void call_tramel_func(Function function) const;
};

}  // namespace game
