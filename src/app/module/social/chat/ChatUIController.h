/*
 * Declares the chat screen, which keeps just its current channel and its controls, while messages,
 * contacts and the partner live in the chat manager.
 */
#pragma once

#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/social/chat/ChatLines.h"
#include "app/module/social/chat/EmotionPanel.h"
#include "engine/ui/TextField.h"

namespace game::chat {

/// The chat: one channel at a time, the private contacts, and the field to write in.
class ChatUIController : public SubController {
public:
    ChatUIController() : SubController({.title = "View/Common/txt/common_txt_navi_chat.png"}) {}

private:
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    // Shows the current channel again after a new login, which asks for whatever history is still
    // to be loaded.
    void onLoginSuccess() override { showChannel(index_); }

    // Takes a tab number counted from 1, as changeTab does, and tips the player itself when it
    // refuses.
    bool mayEnter(int number);
    void changeTab(int tab);
    void showChannel(int key);
    void talkTo(const PlayerBrief& partner);
    void dropDraft();
    void hear();
    void updatePoints();

    void initPListCell();
    void showContact(View& cell, const PlayerBrief& contact);
    void selectContact(const PlayerBrief& contact);
    void deleteContact(const std::string& username);

    void toggleEmotions();
    void appendEmotion(int number);
    bool maySend() const;
    void send();

    // Looked up in the view at each call, so it needs a loaded view.
    engine::TextField& input() const { return view().get<engine::TextField>("input"); }

    // A channel key, not a tab number.
    int index_ = ChatKey::WORLD;
    // Null until viewDidLoad, like the contacts and the lines.
    common::TabBar* tabs_ = nullptr;
    common::CellList<PlayerBrief>* contacts_ = nullptr;
    std::shared_ptr<ChatLines> lines_;
    std::shared_ptr<EmotionPanel> emotions_;  ///< made at its first use
};

}  // namespace game::chat
