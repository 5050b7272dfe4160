#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/module/social/chat/ChatCell.h"
#include "engine/ui/ScrollView.h"

namespace game::chat {

/// The messages of one chat list, the newest at the bottom. It loads the list's history, older
/// pages when the oldest row shows, and follows pushed messages unless the player has scrolled up.
///
///     view().get("lines").add(lines_ = make<ChatLines>(view().get("lines").size()));
///     lines_->show(ChatKey::WAR, territory);
class ChatLines : public engine::ScrollView {
public:
    explicit ChatLines(engine::Size size);
    /// The second half of construction, for `make`.
    void start();

    /// The private key shows the conversation with `ptarget`; the war's keys need their territory.
    void show(int key, int64_t territory = 0);
    /// Folds the pushed messages in, and goes to the newest.
    void enter();
    /// The player reads older messages, so new ones wait.
    bool locked() const;

    /// The first page of the shown list has been filed.
    std::function<void()> loaded;

    const char* kind() const override { return "chat lines"; }

private:
    struct Row {
        ChatMessagePtr message;
        double bottom, top;
    };

    void askHistory(int num, int64_t before = 0);
    void layOut(double offset);
    void showRows();

    int key_ = ChatKey::WORLD;
    int64_t territory_ = 0;
    std::vector<Row> rows_;  ///< the newest first
    /// A cell keeps its message for as long as that shows; hidden ones are free.
    std::vector<std::shared_ptr<ChatCell>> cells_;
    bool arranging_ = false, oldestShows_ = false;
};

/// Tells the player why a message or the history of this list was refused.
void tellRefusal(int key, const std::string& result);

/// Writes the name of the server whose chat is shown before the field, which begins at the left
/// when there is none.
void showServerName(const engine::Node& view);

}  // namespace game::chat
