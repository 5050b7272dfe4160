/*
 * Turns marked-up strings into text nodes and compares their elements, then taps a link and
 * scrolls a long text. The helper writes the elements of a text as one line, so a case is just a
 * pair of strings. Strings from tables take one step more: their short colour and job marks are
 * first rewritten into the longer format that the text node reads.
 */
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/extension/ui/StringUtils.h"
#include "app/extension/ui/TextScroller.h"
#include "app/frame/Frame.h"
#include "engine/debug/Fingers.h"

using namespace game;
using namespace engine;

namespace {

/// The elements of a format string: words with colour and size, or "*".
std::string read(const std::string& format) {
    // Alpha is left out when it is 255 and size when it is 20, so "(red 255 0 0)" stands for an
    // opaque word of size 20. An element without a style gets no numbers.
    std::string result;
    const auto text = ex::text(op().str(format));
    for (const engine::RichText::Element& element : text->elements()) {
        result += "(" + (element.node ? "*" : element.text);
        if (element.style) {
            const Color& c = element.style->color;
            result +=
                " " + std::to_string(c.r) + " " + std::to_string(c.g) + " " + std::to_string(c.b);
            if (c.a != 255) result += " " + std::to_string(c.a);
            if (element.style->size != 20) result += " " + std::to_string(int(element.style->size));
        }
        result += ")";
    }
    return result;
}

}  // namespace

TEST_F(Frame, FormatStringsGiveRunsPicturesAndLinks) {
    // A mark rules the words up to the next one. Words after a mark without a kind, such as {{}}
    // or {{c=1}}, are dropped, and so is a mark that never closes. Colour parts are clamped and
    // missing ones are 255: 999,-4 becomes 255 0 255.
    const std::pair<const char*, const char*> cases[] = {
        {"plain }} words", "(plain }} words 255 255 255)"},
        {"{{TXT|c=255,0,0,255}}red{{TXT|c=144,129,106|s=24}}/9",
         "(red 255 0 0)(/9 144 129 106 24)"},
        {"{{TXT|c=1,2,3,40|IMG}}a{{}}lost{{c=1}}lost", "(a 1 2 3 40)"},
        {"{{IMG}}Icon/Item/161020008.png{{LIN|t=7}}go{{TXT}}{{TXT|c=999,-4}}x",
         "(*)(*)(x 255 0 255)"},
        {"{{TXT never closed", ""},
        {"", ""},
    };
    for (const auto& [format, expected] : cases) EXPECT_EQ(read(format), expected) << format;
    // The strings that TXT builds have to be readable by the same parser, also when they are
    // joined.
    EXPECT_EQ(read(ex::RichText::TXT("a", Color{1, 2, 3, 255}, 30) + ex::RichText::TXT("b")),
              "(a 1 2 3 30)(b 255 255 255)");
}

TEST_F(Frame, ALinkTellsItsTag) {
    int told = 0;
    const auto text =
        ex::text(op().str("see {{LIN|t=7|s=30}}this").pos(300, 300).to(director().scene()));
    // Set after the text was built, so the handler is looked up at the tap. Element 0 is "see ",
    // element 1 the link.
    text->onLinkClick = [&](int tag) { told = tag; };
    EXPECT_GT(text->elements()[1].node->width(), 30);
    fingers::tap(*text->elements()[1].node);
    EXPECT_EQ(told, 7);
}

TEST_F(Frame, TextsOfTablesBringColoursAndJobIcons) {
    // A job mark becomes a picture in plain text, but within a coloured run such as {{00FF00}} it
    // stays as words. Runs without words leave no element.
    const std::pair<const char*, const char*> cases[] = {
        {"no marks", "(no marks 255 255 255)"},
        {"{{ff0000}}hot{{ffffff}} cold", "(hot 255 0 0)( cold 255 255 255)"},
        {"{job=3} hits", "(*)( hits 255 255 255)"},
        {"a{{FFFFFF}}b{{ffffff}}{{ffffff}}c{job=12}",
         "(a 255 255 255)(b 255 255 255)(c{job=12} 255 255 255)"},
        {"{{00FF00}}{job=1} open", "({job=1} open 0 255 0)"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(read(str::replaceColor(text)), expected) << text;
    // There is one value for three places: {1} takes it, {2} becomes 0 and {4} stays as written.
    EXPECT_EQ(read(str::add({.str = "Lv {1} of {2}, {4}", .value = {int64_t(5)}, .size = 16})),
              "(Lv 5 of 0, {4} 255 255 255 16)");
    EXPECT_EQ(str::transform("a{{ff0000}}b{{ffffff}}c"), "abc");
}

TEST_F(Frame, ATextScrollerStartsAtTheTopAndItsBarFollows) {
    const ex::TextScroller::Options options{
        .text = "one\ntwo\nthree", .size = {200, 100}, .show_slider = true};
    const auto scroller = make<ex::TextScroller>(options, op().fontSize(20));
    director().scene()->add(scroller);
    // These references are used to the end, so setText has to keep the view, the bar and its thumb
    // and not build new ones.
    const auto& view = dynamic_cast<ScrollView&>(*scroller->children()[0]);
    const Node& bar = *scroller->children()[1];
    const Node& thumb = *bar.children()[1];
    frames();
    EXPECT_FALSE(bar.visible());
    EXPECT_NEAR(view.inner().children()[0]->boundingBox().top(), 100, 0.01);

    std::string text;
    for (int i = 0; i < 30; ++i) text += "line\n";
    scroller->setText(text);
    frames();
    EXPECT_TRUE(bar.visible());
    // Measured after the long text is set. The thumb's lower edge travels from 100 minus its
    // height at the top down to 0 at the end, against the percent of the view.
    const double highest = 100 - thumb.height();
    EXPECT_NEAR(thumb.position().y, highest, 0.01);
    const_cast<ScrollView&>(view).scrollToPercent({0, 50});
    frames();
    EXPECT_NEAR(thumb.position().y, highest / 2, 1);
    const_cast<ScrollView&>(view).scrollToEnd();
    frames();
    EXPECT_EQ(thumb.position().y, 0);
    scroller->setText("short again");
    EXPECT_FALSE(bar.visible());
}
