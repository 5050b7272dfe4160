#pragma once

#include <functional>
#include <memory>

#include "app/extension/mvc/View.h"

namespace game {
struct TalkRow;
}

namespace game::story {

/// A conversation that fills the screen: the speaker's card and name, and one line for each tap.
class ScreenDialog : public View {
public:
    /// Plays the chain that begins with a row of Talk, on the top layer; after the last tap it
    /// calls back and goes. Without such a row it calls back at once, and answers null.
    static std::shared_ptr<ScreenDialog> show(int64_t talk, std::function<void()> callback);

    ScreenDialog(const TalkRow& first, std::function<void()> callback);

private:
    void showMessage(const TalkRow& row);
    void showSpeaker(const TalkRow& row);
    void onClick();

    int64_t next_ = 0;
    std::function<void()> callback_;
};

}  // namespace game::story
