/*
 * Draws texts in the several notations that the game's text code reads: square-bracket marks for
 * rich labels, and double-brace runs for ex::text. Further samples cover wrapping, text shown as
 * typed, aligned lines and a scrolling notice. The samples are independent of each other and share
 * only root, but all run after useGame, since some marks stand for names and icons of game items.
 */
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/extension/ui/RichText.h"
#include "app/extension/ui/StringUtils.h"
#include "app/extension/ui/TextScroller.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;

namespace gallery {

namespace {

void marks(Node& root) {
    caption(root, "colours, sizes, names, icons, things to tap, emotions and links", 20, 630);
    // Shows what was tapped last. The handlers below copy this pointer, so they can still write to
    // the label after marks() has returned.
    const auto told = ex::label(op().fontSize(16).pos(20, 330).anchor(LEFT_CENTER).to(root));
    double y = 600;
    // Six texts, 48 apart, run from 600 down to 360, just above the label at 330. The last one
    // holds unknown and broken marks, to show what becomes of them.
    for (const char* text :
         {"[c=#FF0000]12[c=#FFFFFF]/30 lanterns, [z=30]large[z=14] and small, and as ever",
          "[ii=161020009][c=#8AFF53]1200[ii=161020008]35 000   [iii=171300003]",
          "[n=0] gives the [i=171300003] to [n=10001]",
          "[ib=171300003] and [ibb=161020008] can be tapped",
          "[smile=3]Well done![s=12] [c=#65C410][ch=[Sword of dawn]][c=#FFFFFF] is mine",
          "[hello] [foo=1][=x] [x[y]"}) {
        ex::richLabel(op().str(text)
                          .fontSize(22)
                          .pos(20, y)
                          .anchor(LEFT_CENTER)
                          .linkClick([=] { ex::set(*told, op().str("the link")); })
                          .onItemButton([=](int64_t id) { ex::set(*told, op().str(id)); })
                          .to(root));
        y -= 48;
    }
}

void wrapped(Node& root) {
    caption(root, "wrapped at 400; a player's own words; lines aligned by themselves", 640, 630);
    const auto panel =
        ex::layout(op().size(400, 170).pos(640, 430).bgColor({50, 56, 74, 255}).to(root));
    // A width of 400 with a height of 0 fixes only where lines break and leaves the height to the
    // text. The label hangs by its top left corner from the panel's upper edge at 170.
    ex::richLabel(op().str("The harbour master pays [ii=161020008][c=#EAC06A]1200[c=#] for every "
                           "lantern that still shines, and [iii=161020009] for the one that "
                           "[n=0] found in the fog.[s=5] Bring them before the tide turns.")
                      .fontSize(20)
                      .space(4)
                      .size(400, 0)
                      .pos(0, 170)
                      .anchor(LEFT_TOP)
                      .to(panel));
    const char* const typed = "[z=90][img=View/x.png] {{IMG}} I found it![s=8]";
    // The typed words go through ex::plain first; without it, [z=90] would be read as a text size
    // and not shown as written.
    ex::richLabel(op().str(ex::plain(typed)).fontSize(20).pos(640, 390).to(root),
                  "LABEL_TEXT_BOLD");
    const char* const message = "Closes in [c=#FF8A80]10 minutes[c=#].\nBuy now?";
    double x = 710;
    // The same two lines with three anchors, at 710, 870 and 1030, so that the alignments can be
    // compared side by side.
    for (const Vec2 anchor : {LEFT_CENTER, CENTER, RIGHT_CENTER}) {
        const auto lines =
            ex::createAlignText({.text = message, .anchor = anchor}, op().fontSize(12));
        ex::set(*lines, op().pos(x, 340).to(root));
        x += 160;
    }
}

void runs(Node& root) {
    caption(root, "runs from a format string; a table's text with colours and job icons", 20, 300);
    // TXT gives a string, so its runs can be joined with runs written out by hand, and the whole
    // is read as one text.
    ex::text(op().str(ex::RichText::TXT("Attack ") +
                      ex::RichText::TXT("+120", Color{138, 255, 83}, 28) +
                      "{{IMG}}Icon/Item/161020009.png{{LIN|t=7|c=100,180,255}}a link"
                      "{{EFF}}idle,10050001,Spine/")
                 .pos(20, 180)
                 .anchor(LEFT_BOTTOM)
                 .to(root));
    // Values fill the numbered places in order, counted from 1: {1} becomes 3 and {2} becomes
    // 1250. A colour holds until the next one, which is why {{ffffff}} follows each coloured word.
    // This text grows down from 150 and the one above grows up from 180, so they cannot meet.
    ex::text(op().str(str::add({.str = "{job=1}Strikes {{FFD45E}}{1} foes{{ffffff}} for {2} damage,"
                                       " and {{8AFF53}}heals{{ffffff}} {job=4}.",
                                .value = {int64_t(3), int64_t(1250)}}))
                 .size(420, 0)
                 .pos(20, 150)
                 .anchor(LEFT_TOP)
                 .to(root));
}

void scroller(Node& root) {
    caption(root, "a long text that scrolls", 640, 300);
    std::string notice = "[c=#EAC06A][z=26]Harvest festival[c=#]\n";
    // Twelve days make the text too tall for its box, even if no line wraps: 12 lines of 20 and a
    // heading of 26 come to 266, against a height of 250.
    for (int day = 1; day <= 12; ++day)
        notice += "Day " + std::to_string(day) + ": bring [iii=161020008] to the pier and dance.\n";
    const auto scroller = make<ex::TextScroller>(
        ex::TextScroller::Options{.text = notice, .size = {380, 250}, .show_slider = true},
        op().fontSize(20));
    put(root, scroller, 640, 20);
}

const Page RICH("rich texts", [](Node& root) {
    useGame();
    marks(root);
    wrapped(root);
    runs(root);
    scroller(root);
});

}  // namespace

}  // namespace gallery
