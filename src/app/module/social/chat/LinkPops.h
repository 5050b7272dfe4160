#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/goods/AttributeLines.h"

namespace game {
struct ChatLink;
}

/// What a link in the chat describes, from the tables and the numbers that it carries.
namespace game::chat {

class LinkPop : public PopupBaseView {
protected:
    struct Sheet {
        std::string name = {}, description = {};
        std::string level = {}, wear = {};
        std::vector<common::AttributeLine> attributes = {};
    };
    /// Also fills the icon. An empty sheet for an id without a row.
    virtual Sheet present(const ChatLink& link, engine::Node& icon) = 0;

private:
    void init() override;
    /// The window ends where their box would begin.
    void leaveOutAttributes(bool none);
};

class PetLinkPop : public LinkPop {
    Sheet present(const ChatLink& link, engine::Node& icon) override;
};

class EquipLinkPop : public LinkPop {
    Sheet present(const ChatLink& link, engine::Node& icon) override;
};

class ItemLinkPop : public LinkPop {
    Sheet present(const ChatLink& link, engine::Node& icon) override;
};

class CardLinkPop : public LinkPop {
    Sheet present(const ChatLink& link, engine::Node& icon) override;
};

/// What a tap on a link does in the list of this key.
void followLink(const ChatLink& link, int key);

}  // namespace game::chat
