/*
 * Lays out one chat message as a row: head, name, VIP mark, and the bubble with its rich text.
 * setData() has to run before the rest is used: it stores the message, sizes the row through
 * heightOf(), and only then places the parts, since put() measures from the row's width and
 * height. heightOf() leaves the text's height in the message, where showText() reads it for the
 * bubble.
 */
#include "app/module/social/chat/ChatCell.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/social/chat/LinkPops.h"
#include "app/module/social/chat/Options.h"
#include "engine/base/Log.h"

namespace game::chat {

using namespace engine;

namespace {

constexpr double FONT_SIZE = 20, EMPTY_HEIGHT = 25;
constexpr double HEAD_ROOM = 92, NAME_ROOM = 26;
constexpr Size PADDING{20, 10};

bool hasHead(const ChatMessage& message) { return message.key() != ChatKey::PRIVATE; }
double indent(const ChatMessage& message) { return hasHead(message) ? HEAD_ROOM : 0; }

// A row of 800 leaves 800 - 92 - 40 = 668 for a message with a head. A private one would have 760
// and stops at 650.
double textWidth(const ChatMessage& message, double rowWidth) {
    return std::min(hasHead(message) ? 710.0 : 650.0,
                    rowWidth - indent(message) - 2 * PADDING.width);
}

std::shared_ptr<ex::RichLabelText> makeWords() {
    return ex::richLabel(op().name("words").fontSize(FONT_SIZE).strColor({0, 0, 0}));
}

/// White and golden links can't be read on a pale bubble.
void backPaleLinks(const Node& words) {
    // Compared with the sum of red, green and blue: black has 0, white 765. The plate is added to
    // the link and not to words, so the children being walked stay the same.
    constexpr int PALE = 400;
    constexpr double MARGIN = 5;
    for (const NodePtr& child : words.children()) {
        auto* const link = dynamic_cast<Label*>(child.get());
        if (!link) continue;
        const Color color = link->style().color;
        if (color.r + color.g + color.b > PALE)
            ex::sprite(op().img("View/Chat/link.png")
                           .scale9Enabled(true)
                           .size(link->width() + 2 * MARGIN, link->height())
                           .anchor(LEFT_BOTTOM)
                           .x(-MARGIN)
                           .z(-1)
                           .to(*link));
    }
}

}  // namespace

ChatCell::ChatCell() : View("View/Chat/ChatCell.csb"), words_(makeWords()) {
    // Both click handlers are set once and read message_ when they run, so they follow the cell to
    // its next message.
    words_->linkClick = [this] {
        if (const auto link = ixo.chat->textOf(*message_).link) followLink(*link, message_->key());
    };
    content().add(words_);
    common::charIconIn(get("head")).onClick([this] {
        if (!message_->isOwn()) ixo.game->openUI(CHAT_INFO, {message_});
    });
}

double ChatCell::heightOf(ChatMessage& message, double width) {
    if (!message.f_height) {
        const std::string& markup = ixo.chat->textOf(message).markup;
        const auto ruler = makeWords();
        ruler->setWrap(textWidth(message, width));
        ruler->setRichText(markup);
        if (ruler->getTextHeight() == 0) logInfo("chat", "parser Msg failed ===>" + markup);
        // Text that comes out with no height counts as 25, so the row and its bubble still have a
        // size.
        message.f_height = ruler->getTextHeight() > 0 ? ruler->getTextHeight() : EMPTY_HEIGHT;
    }
    // Text 90 high gives 100 + 90 - 50 = 140, which leaves 4 below the bubble's end at 26 + 90 +
    // 20 = 136.
    return *message.f_height > 60 ? BASE_HEIGHT + *message.f_height - 50 : BASE_HEIGHT;
}

void ChatCell::setData(ChatMessagePtr message, double width) {
    message_ = std::move(message);
    setSize({width, heightOf(*message_, width)});
    showSpeaker();
    showText();
}

void ChatCell::showSpeaker() {
    const PlayerBrief& speaker = message_->speeker;
    Node &head = get("head"), &name = get("nickname"), &vip = get("vip_mark");
    head.setVisible(hasHead(*message_));
    // Figures that this client doesn't know have no picture.
    IconData portrait = iconOf(speaker);
    if (!ixo.data->find<CharacterRow>(speaker.image)) portrait.id = 0;
    if (head.visible()) common::charIconIn(head, {.data = std::move(portrait)});
    put(head, 4, 8);
    // The name's text is set before the mark is placed, because the mark stands 42 beyond the
    // name's width.
    put(ex::set(name, op().str(speaker.nickname)), indent(*message_) + 8, 0);
    common::vipIconIn(vip, speaker.vip).setVisible(!speaker.username.empty());
    put(vip, indent(*message_) + name.width() + 42, NAME_ROOM / 2);
}

void ChatCell::showText() {
    words_->clear();
    words_->setWrap(textWidth(*message_, width()));
    words_->setRichText(ixo.chat->textOf(*message_).markup);
    backPaleLinks(*words_);

    Node& bubble = get("bubble");
    const Size size{words_->getTextWidth() + 2 * PADDING.width,
                    *message_->f_height + 2 * PADDING.height};
    ex::set(bubble,
            op().img(message_->isOwn() ? "View/Chat/bubble_own.png" : "View/Chat/bubble.png")
                .size(size));
    put(bubble, indent(*message_), NAME_ROOM);
    // The box gives the bubble's left and bottom edges, whichever side it hangs from.
    const Rect box = bubble.boundingBox();
    words_->setPosition(box.x + PADDING.width, box.y + PADDING.height);
}

// In a row of 800 by 100, 92 inwards and 26 down is (92, 74) for the left top corner, or (708, 74)
// for the right top corner of an own message.
void ChatCell::put(Node& node, double inwards, double down) const {
    const bool own = message_->isOwn();
    node.setAnchor(own ? RIGHT_TOP : LEFT_TOP);
    node.setPosition(own ? width() - inwards : inwards, height() - down);
}

}  // namespace game::chat
