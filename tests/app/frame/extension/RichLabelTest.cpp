/*
 * Reads markup in square brackets into labels and checks the words, colours, sizes, icons and
 * links that come out. The fixture fills small tables with names and qualities and hooks them up,
 * so marks that carry an id can be resolved. The reading helper keeps the last label, which lets a
 * test go on measuring or changing it.
 */
#include "app/config/campaign/Stage.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/story/NPC.h"
#include "app/config/text/Language.h"
#include "app/config/text/String.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/frame/Frame.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/debug/Fingers.h"
#include "engine/text/Label.h"

using namespace game;
using namespace engine;

namespace {

// RARE and LAST_CARD get a grade of 9 and a quality of 24, for which there is no colour: their
// names keep the label's own.
constexpr int64_t CAP = 171300003, RARE = 7, DIAMOND = 161020009, CARD = 180010014, LAST_CARD = 24;

class RichLabelTest : public Frame {
protected:
    RichLabelTest() {
        // The language was built while the tables were still empty, so it has to look names up
        // when they are asked for. Rows refer to these strings by number.
        tables.put<StringRow>({{1, "Cap"}, {2, "Diamond"}, {3, "Tamsin"}, {4, "Old Pier"}});
        tables.put<EquipRow>({{.ID = CAP, .NAME_ID = 1, .Quality = 2}});
        tables.put<CardRow>({{.ID = CARD, .NAME_ID = 3, .Grade = 5, .Quality = 2},
                             {.ID = LAST_CARD, .NAME_ID = 3, .Grade = 5, .Quality = 24}});
        tables.put<ItemRow>(
            {{.ID = DIAMOND, .NAME = 2, .GRADE = 5}, {.ID = RARE, .NAME = 2, .GRADE = 9}});
        tables.put<NPCRow>({{.ID = 9, .Name_ID = 3}});
        tables.put<StageRow>({{.Stage_ID = 5, .Stage_Name = 4}});
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.user = &user;
        user.role.nickname = "Mabel";
    }

    /// The words of a text, each with its colour and size where they aren't the label's.
    std::string read(const std::string& markup) {
        label = ex::richLabel(op().str(markup));
        std::string result;
        for (const RichText::Element& element : label->elements()) {
            // The marks follow the word: white and size 18 are left out, so "12<255 0 0>/30" is a
            // red 12 and a plain /30.
            result += element.node ? "*" : element.text;
            if (!element.style) continue;
            const auto& [r, g, b, a] = element.style->color;
            if (element.style->color != WHITE)
                result += "<" + std::to_string(r) + " " + std::to_string(g) + " " +
                          std::to_string(b) + ">";
            if (element.style->size != 18)
                result += "<" + std::to_string(int(element.style->size)) + ">";
        }
        return result;
    }

    Tables tables;
    Language language{tables};
    UserInfoCache user;
    std::shared_ptr<ex::RichLabelText> label;
};

}  // namespace

TEST_F(RichLabelTest, MarksGiveColoursSizesNamesAndPictures) {
    // Announced before the cases run, since they cause these messages: [c=red] is not 7 characters
    // long, and one picture does not exist.
    expectLogged("color string mast len 7,example #FF00FF");
    expectLogged("no such picture");
    // A "#" alone goes back to the label's own colour or size, and sizes are kept within 1 to 100.
    // An unknown key with a value vanishes, while brackets without a key or an end stay as words.
    // An unknown item shows its number, an unknown stage or person nothing.
    const std::pair<const char*, const char*> cases[] = {
        {"[c=#FF0000]12[c=#FFFFFF]/30", "12<255 0 0>/30"},
        {"[c=#ff0000][ii=161020009]12 left", "*12 left<255 0 0>"},  // colours wait for words
        {"[c=#][z=30]x y[z=#] z[c=#00FF00]", "x y<30> z"},
        {"[c=red]a[c=#GG0000]b", "ab"},  // no colours, but the rest is there
        {"[z=9000]a[z=0]b", "a<100>b<1>"},
        {"[foo=1]abc [hello] [=x] [abc", "abc [hello] [=x] [abc"},
        {"[x[y]", "[x[y]"},
        {"[n=0] and [npc=9][n=8]", "Mabel<255 128 0> and Tamsin<255 128 0>"},
        {"[stage=5][stage=6]", "Old Pier"},
        {"[i=171300003], [item=161020009], [i=7], [i=88]",
         "Cap<138 255 83>, Diamond<251 135 40>, Diamond, 88"},
        {"[i=180010014], [i=24]", "Tamsin<138 255 83>, Tamsin"},
        {"[iii=171300003][s=3][img=no such picture]", "*Cap<138 255 83>**"},
        {"[s=../../x]", "*"},
        {"", ""},
    };
    for (const auto& [markup, expected] : cases) EXPECT_EQ(read(markup), expected) << markup;
}

TEST_F(RichLabelTest, OfWhatPlayersWriteOnlyEmotionsAndLinksAreMarks) {
    // Marks that are not allowed come out letter by letter. The colours around a link go with it
    // only if they are well formed, so [c=oops] stays as words. Control characters turn into
    // blanks.
    const std::pair<const char*, const char*> cases[] = {
        {"[z=90][img=a][ib=7][c=#FF0000]hi", "[z=90][img=a][ib=7][c=#FF0000]hi"},
        {"[s=3]hi[smile=../3] [s=12345]", "*hi[smile=../3] [s=12345]"},
        {"see [c=#65C410][ch=[Cap]][c=#010101] now", "see * now<1 1 1>"},
        {"[c=oops][ch=[Cap]]", "[c=oops]*"},
        {"{{IMG}}x [", "{{IMG}}x ["},
        {"\1z=90\2", " z=90 "},
    };
    for (const auto& [typed, expected] : cases)
        EXPECT_EQ(read(ex::plain(typed)), expected) << typed;
}

TEST_F(RichLabelTest, IconsAreAsWideAsToldInALineOfText) {
    read("[ii=161020008]");
    EXPECT_EQ(label->width(), 24);
    // The icon must not make its line higher than one of words alone. It needs no row in the item
    // table either.
    EXPECT_EQ(label->height(), Label("x", {.size = 18}).height());
    const auto wide = ex::richLabel(op().icon_gap(3).str("[ii=161020008]").icon_width(40));
    // The gap counts on both sides: 40 + 2 * 3 = 46.
    EXPECT_EQ(wide->width(), 46);
    EXPECT_EQ(ex::richLabel(op().str("[ibb=161020008]"))->width(), 32);
}

TEST_F(RichLabelTest, LinksAndItemsAreTapped) {
    std::vector<std::string> heard;
    const auto label = ex::richLabel(
        op().str("[ib=171300003] [c=#65C410][ch=[Sword]]")
            .linkClick([&](Node& link) { heard.push_back(dynamic_cast<Label&>(link).text()); })
            .onItemButton([&](int64_t id) { heard.push_back(std::to_string(id)); })
            .pos(200, 200)
            .to(director().scene()));
    frames(10);
    // Element 0 is the item button and element 1 the blank between, so the link is element 2. Its
    // text keeps the inner brackets.
    fingers::tap(*label->elements()[0].node);
    frames(20);
    fingers::tap(*label->elements()[2].node);
    EXPECT_THAT(heard, testing::ElementsAre("171300003", "[Sword]"));
}

TEST_F(RichLabelTest, ATextCanBeReplacedAndGoOn) {
    read("[n=0]");
    user.role.nickname = "Tom";
    // text() gives back the markup and not the words, so setting it again resolves [n=0] anew and
    // finds the new name. parseString adds to what is there.
    label->setRichText(label->text());
    label->parseString(" is here");
    EXPECT_EQ(label->describe(), "Tom is here");
    // An empty text takes up no room but still takes the new colour.
    label->setRichText("", BLACK);
    EXPECT_EQ(label->textSize(), Size());
    EXPECT_EQ(label->style().color, BLACK);
}

TEST_F(RichLabelTest, AlignedLinesStandInTheirBox) {
    const auto block =
        ex::createAlignText({.text = "a\nlonger", .anchor = LEFT_CENTER, .size = {200, 80}});
    const double line = Label("x", {.size = 18}).height();
    // Two lines with a gap of 5 between them; the block is as high as its lines and not as the box
    // of 80.
    EXPECT_EQ(block->height(), 2 * line + 5);
    // Half of the box's width of 200 lies left of the block's middle, so each line begins at -100
    // from there, however long it is.
    for (const NodePtr& each : block->children())
        EXPECT_NEAR(each->boundingBox().x - block->width() / 2, -100, 0.01);
    EXPECT_NEAR(block->children()[1]->boundingBox().y, 0, 0.01);
}
