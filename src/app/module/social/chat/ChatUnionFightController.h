/*
 * Declares the war chat screen, which stores no channel of its own but derives it from the
 * selected tab and the arguments.
 */
#pragma once

#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/social/chat/ChatLines.h"
#include "engine/ui/TextField.h"

namespace game::chat {

/// The two chats of the war for one guild's territory.
class ChatUnionFightController : public SubController {
public:
    ChatUnionFightController()
        : SubController({.title = "View/Common/txt/common_txt_navi_chat.png"}) {}

private:
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    // Lays the channel out again after a new login and asks for history not yet loaded.
    void onLoginSuccess() override { showChannel(); }

    /// Of the selected tab.
    int key() const;
    void showChannel();
    void send();

    engine::TextField& input() const { return view().get<engine::TextField>("input"); }

    // Set in viewDidLoad; key and showChannel must not run before that.
    common::TabBar* tabs_ = nullptr;
    std::shared_ptr<ChatLines> lines_;
};

}  // namespace game::chat
