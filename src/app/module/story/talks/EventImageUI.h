#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace game::story {

/// A picture of the story over the darkened screen. The first tap shows a hint, the second calls
/// back and removes it.
class EventImageUI : public View {
public:
    /// The picture is named by its id, in "Main/" below IMG_PATH.
    EventImageUI(int64_t id, std::function<void()> callback);
};

}  // namespace game::story
