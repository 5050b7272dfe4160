#pragma once

#include <functional>
#include <vector>

#include "app/extension/mvc/View.h"
#include "app/model/TimeData.h"

namespace engine {
class Label;
}

namespace game::groupbattle {

/// The lines that a player can call out to the others with one tap, on a strip that slides away to
/// the left.
class Chat : public View {
public:
    struct Line {
        int64_t text = 0;
        int smiley = 0;
    };
    /// Gets the place of the line, from 1; at most once a second.
    using OnClick = std::function<void(int index, const Line& line)>;

    explicit Chat(OnClick onClick);
    void setChats(const std::vector<Line>& lines);

    /// Puts a line's words into a label, and its smiley into the middle of a node.
    static void show(const Line& line, engine::Label& words, engine::Node& icon);

private:
    void toggle();
    void say(int index, const Line& line);

    OnClick onClick_;
    bool expand_ = true;
    LocalTime lastSent_;
};

}  // namespace game::groupbattle
