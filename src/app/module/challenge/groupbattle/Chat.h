#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/View.h"
#include "app/model/TimeData.h"

namespace game::groupbattle {

/// The lines that a player can call out to the others with one tap, on a strip that slides away to
/// the left.
class Chat : public View {
public:
    struct Line {
        std::string text;  ///< its name
        int smiley = 0;
        /// By which the others' games know it.
        int64_t id() const;
    };
    /// Gets the place of the line, from 1; at most once a second.
    using OnClick = std::function<void(int index, const Line& line)>;

    explicit Chat(OnClick onClick);
    void setChats(const std::vector<Line>& lines);

    /// Shows a line for a second over the head of a speaker, which is so high up in his node.
    static engine::Node& showBubble(const Line& line, engine::Node& speaker, double height);
    static void hideBubble(engine::Node& speaker);

private:
    void toggle();
    void say(int index, const Line& line);

    OnClick onClick_;
    bool expand_ = true;
    LocalTime lastSent_;
};

}  // namespace game::groupbattle
