/*
 * Builds the emotion picker once, in the constructor, from the chat manager's list, and afterwards
 * only turns pages, moves the bright dot and hides. A tap hands the emotion's number to the
 * callback, and the panel stays open.
 */
#include "app/module/social/chat/EmotionPanel.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/services/social/ChatManager.h"
#include "engine/anim/FlipBook.h"
#include "engine/ui/PageView.h"

namespace game::chat {

using namespace engine;

namespace {

// Two rows of ten to a page. The layout has five dots, enough for 100 emotions.
constexpr int COLUMNS = 10, PER_PAGE = 20, INDICATORS = 5;
constexpr double CELL = 80, PICTURE = 68;

// Pages count from 0, the dots' names from 1.
std::string indicator(int page) { return "i_page_" + std::to_string(page + 1); }

NodePtr makeEmotion(int number) {
    const auto cell =
        ex::node(op().name("emotion_" + std::to_string(number)).size(CELL, CELL).anchor(CENTER));
    const auto effect = ex::effect(op().file(formatText("Smiles/{1}/{1}.gaf", number)).loop(true));
    // Scaled to a width of 68 and inset by 6 in the cell of 80: x is 6 and y, counted upwards, is
    // 74.
    ex::set(*effect, op().scale(PICTURE / effect->width())
                         .pos((CELL - PICTURE) / 2, (CELL + PICTURE) / 2)
                         .to(cell));
    return cell;
}

}  // namespace

EmotionPanel::EmotionPanel(std::function<void(int)> chosen) : View("View/Chat/EmotionPanel.csb") {
    auto& pages = get<PageView>("pages");
    NodePtr page;
    int index = 0;
    for (const int number : ixo.chat->emotionList()) {
        const int place = index++ % PER_PAGE;
        // Emotions 0 to 19 share the first page, and number 20 starts the second.
        if (place == 0) pages.addPage(page = ex::node(op().size(pages.size())));
        const NodePtr cell = makeEmotion(number);
        // Place 13 is column 3 of the second row: 0.35 of the width, and 120 below the top.
        cell->setPosition(pages.width() * (place % COLUMNS + 0.5) / COLUMNS,
                          pages.height() - CELL * (place / COLUMNS + 0.5));
        page->add(cell);
        clicks().setClick(*cell, [chosen, number] { chosen(number); });
    }
    for (int k = 0; k < INDICATORS; ++k) {
        Node& dot = get(indicator(k));
        dot.setVisible(k < pages.pageCount());
        // Centres the dots in use: three pages put them at -40, 0 and 40 from the middle.
        dot.setX(width() / 2 + 40 * (k - (pages.pageCount() - 1) / 2.0));
        click(indicator(k), [&pages, k] { pages.scrollToPage(k); });
    }
    pages.onTurned([this](int shown) { markPage(shown); });
    reset();
}

void EmotionPanel::reset() {
    get<PageView>("pages").scrollToPage(0, 0);
    markPage(0);
    setVisible(false);
}

void EmotionPanel::markPage(int page) {
    for (int k = 0; k < INDICATORS; ++k) get(indicator(k)).setOpacity(k == page ? 255 : 55);
}

}  // namespace game::chat
