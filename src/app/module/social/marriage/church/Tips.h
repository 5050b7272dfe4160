#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace game::marriage {

/// The stack of notices that announce gifts, above all screens and apart from the toasts. It exists
/// as long as it holds a notice.
class Tips : public engine::Node {
public:
    /// Markup, on the background of a kind of gift, 1 to 3.
    static void show(const std::string& text, int type);

private:
    void push(const std::string& text, int type);
};

}  // namespace game::marriage
