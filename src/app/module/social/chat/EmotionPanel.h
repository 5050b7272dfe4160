#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace game::chat {

/// The emotions to choose from, page by page.
class EmotionPanel : public View {
public:
    explicit EmotionPanel(std::function<void(int emotion)> chosen);

    /// Hides, at its first page.
    void reset();

private:
    void markPage(int page);
};

}  // namespace game::chat
