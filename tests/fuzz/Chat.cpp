/*
 * Feeds chat messages through parsing, markup and drawing, and aborts when the result breaks a
 * limit. Each input is used twice: as an encoded message, then as the bare text of one. `show`
 * checks the markup's size and tags before `draw` lays it out as a label.
 */
#include <cstdlib>

#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/services/social/ChatManager.h"
#include "proto/social.pb.h"
#include "tests/app/model/World.h"

using namespace game;

namespace {

// Aborts in every build, so that the fuzzer sees a crash.
void check(bool holds) {
    if (!holds) std::abort();
}

/// As a row of the chat does.
void draw(const ChatText& text) {
    constexpr size_t MOST_PIECES = 1100;
    constexpr double WIDTH = 710;
    const auto words = ex::richLabel(op().fontSize(20));
    words->setWrap(WIDTH);
    words->setRichText(text.markup);
    check(words->getTextWidth() < WIDTH + 1 && words->getTextHeight() < 2000);
    check(words->children().size() < MOST_PIECES);
}

void show(const pb::Chat& chat) {
    constexpr int EMOTIONS[] = {1, 12};
    constexpr size_t MOST_BYTES = 8192;
    const ChatMessagePtr message = ChatManager::parserChat(chat);
    if (!message) return;
    const ChatText text = parserMsg(message->msg, EMOTIONS);
    check(text.markup.size() < MOST_BYTES);
    check(!text.link || !getName(*text.link).empty());
    for (const ex::MarkupPiece& piece : ex::formatString(text.markup)) {
        // Only the two emotions passed to `parserMsg` may appear; "c" and "ch" need a link.
        const bool emotion = piece.name == "smile" && (piece.value == "1" || piece.value == "12");
        const bool link = text.link && (piece.name == "c" || piece.name == "ch");
        check(!piece.isTag() || emotion || link);
    }
    draw(text);
}

}  // namespace

/// Whatever another player sends, as a whole message or as its text, it becomes words, known
/// emotions and at most a known link, in bounded room.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // Built once, since loading the tables for each input would be slow.
    static World world = [] {
        useResources();
        return World(gameTables());
    }();
    pb::Chat chat;
    if (chat.ParseFromArray(data, int(size))) show(chat);
    // A failed parse can leave fields filled.
    chat.Clear();
    chat.set_msg(reinterpret_cast<const char*>(data), size);
    show(chat);
    return 0;
}
