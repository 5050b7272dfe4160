/*
 * Turns marked-up text into the elements of a label, and stacks such labels into an aligned block.
 * `parseString` hands the markup to a `Parser`, which looks up each mark by name and either adds
 * an element or notes a colour or size for what follows. Styles, icon sizes and click handlers are
 * read from the label while parsing, so they must be set before the text. `createAlignText` makes
 * one label per line, measures them, and then places them from the top down.
 */
#include "app/extension/ui/RichLabelText.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/config/story/NPC.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/Markup.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Log.h"
#include "engine/draw/ColorLayer.h"
#include "engine/files/Files.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr Color NAME_COLOR{255, 128, 0, 255};
constexpr double ICON_WIDTH = 24, BUTTON_ICON_WIDTH = 32;
constexpr Size EMOTION{36.4, 25};

int64_t toNumber(std::string_view text) {
    // Stays 0 when the text doesn't begin with a number or the number is too large. Characters
    // behind the digits are ignored, so "12x" gives 12.
    int64_t number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

/// The icon of an item, in a box as high as a line of the text around it.
NodePtr itemIcon(int64_t id, double lineHeight, double width, double gap) {
    const auto box = ex::node(op().size(width + 2 * gap, lineHeight));
    const std::string file = ITEM_PATH + std::to_string(id) + ".png";
    // Without a picture the empty box still takes up its width, so the text around it keeps its
    // place.
    if (!files::exists(file)) return box;
    const auto icon = ex::sprite(op().img(file).pos(box->width() / 2, lineHeight / 2).to(box));
    icon->setScale(width / icon->width());
    return box;
}

NodePtr emotion(std::string_view name) {
    const auto box = ex::node(op().size(EMOTION));
    // The name becomes part of a file path, so anything but letters and digits, such as a slash or
    // a dot, leaves the box empty.
    const bool isName = std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c); });
    if (!isName) return box;
    const std::string number(name);
    const auto effect =
        ex::effect(op().file("Smiles/" + number + "/" + number + ".gaf").loop(true));
    if (!effect->asset()) return box;
    // The figure is scaled to the width of the box, and y lies half its scaled height above the
    // middle. One that is 72.8 wide and 50 high gets a scale of 0.5 and a y of 25.
    const double scale = EMOTION.width / effect->width();
    ex::set(*effect,
            op().scale(scale).x(0).y((EMOTION.height + effect->height() * scale) / 2).to(box));
    return box;
}

// ---- marks -------------------------------------------------------------------------------------

/// Turns a marked-up text into the elements of a label.
class Parser {
public:
    explicit Parser(const RichLabelText& label) : label_(label) {}

    std::vector<engine::RichText::Element> parse(std::string_view markup) {
        for (const MarkupPiece& piece : formatString(markup))
            if (piece.isTag())
                mark(piece);
            else
                words(piece.text);
        // The elements are moved out, so a parser serves for one text.
        return std::move(elements_);
    }

private:
    using Value = std::string_view;

    void mark(const MarkupPiece& piece) {
        static constexpr struct {
            std::string_view name;
            void (Parser::*parse)(Value);
        } MARKS[] = {
            {"c", &Parser::color},         {"color", &Parser::color},
            {"z", &Parser::size},          {"size", &Parser::size},
            {"n", &Parser::npcName},       {"npc", &Parser::npcName},
            {"i", &Parser::itemName},      {"item", &Parser::itemName},
            {"s", &Parser::emotion},       {"smile", &Parser::emotion},
            {"ii", &Parser::itemIcon},     {"iii", &Parser::itemIconAndName},
            {"ib", &Parser::itemButton},   {"ibb", &Parser::itemIconButton},
            {"stage", &Parser::stageName}, {"img", &Parser::image},
            {"ch", &Parser::link},
        };
        // A mark whose name isn't in the table adds nothing, and its brackets don't show either.
        for (const auto& mark : MARKS)
            if (mark.name == piece.name) (this->*mark.parse)(piece.value);
    }

    /// Only words use up the colour and the size that were set before them.
    void words(Value text) {
        // The names that marks put in go straight to `run` and leave the pending values alone. In
        // "[z=30][i=5] x" both the item's name and " x" are therefore 30 high.
        run(shown(text), color_);
        color_.reset();
        size_.reset();
    }
    void run(std::string text, std::optional<Color> color) {
        std::optional<TextStyle> style;
        // With neither a colour nor a size the element carries no style of its own. Otherwise it
        // starts from the label's style, so that the font and the rest stay the same.
        if (color || size_) {
            style = label_.style();
            style->color = color.value_or(style->color);
            style->size = size_.value_or(style->size);
        }
        elements_.push_back({.text = std::move(text), .style = std::move(style)});
    }
    void add(NodePtr node) { elements_.push_back({.node = std::move(node)}); }

    void color(Value value) {
        // The label's colour is noted first, which is all that "#" asks for and also what an
        // unreadable colour falls back to.
        color_ = label_.style().color;
        if (value == "#") return;
        const auto color = value.size() == 7 ? Color::parse(value) : std::nullopt;
        if (!color) logOnce("label", "color string mast len 7,example #FF00FF");
        color_ = color.value_or(*color_);
    }
    void size(Value value) {
        size_ = label_.style().size;
        // A value that is no number counts as 0 and ends up as 1; 500 ends up as MOST_SIZE.
        if (value != "#") size_ = std::clamp(double(toNumber(value)), 1.0, MOST_SIZE);
    }

    void npcName(Value id) {
        // A value that is no number also reads as 0 and gives the player's name. An id that isn't
        // in the table adds nothing.
        if (toNumber(id) == 0)
            run(ixo.user->role.nickname, NAME_COLOR);
        else if (const auto* npc = ixo.data->find<NPCRow>(toNumber(id)))
            run(ixo.string(npc->Name_ID), NAME_COLOR);
    }
    void stageName(Value id) {
        if (const auto* stage = ixo.data->find<StageRow>(toNumber(id)))
            run(ixo.string(stage->Stage_Name), {});
    }

    struct Named {
        std::string name;
        std::optional<Color> color;
    };
    static Named itemNamed(Value id) {
        const ItemConfig config = getItemConfig(*ixo.data, toNumber(id));
        // An unknown item shows its id as it was written, in the label's colour.
        if (!config) return {std::string(id), {}};
        const int quality = config.card ? config.card->Quality : config.quality();
        // A quality outside 1 to 7 has no colour here, so the name falls back to the label's.
        return {ixo.string(config.name()),
                quality >= 1 && quality <= 7 ? std::optional(qualityColor(quality)) : std::nullopt};
    }
    void itemName(Value id) {
        Named item = itemNamed(id);
        run(std::move(item.name), item.color);
    }
    void itemIcon(Value id) {
        add(ex::itemIcon(toNumber(id), lineHeight(), label_.icon_width.value_or(ICON_WIDTH),
                         label_.icon_gap));
    }
    void itemIconAndName(Value id) {
        itemIcon(id);
        itemName(id);
    }
    void itemButton(Value id) {
        const bool isCard = getItemConfig(*ixo.data, toNumber(id)).card;  // they go by their number
        addItemButton(id, isCard ? Named{std::string(id), {}} : itemNamed(id));
    }
    void itemIconButton(Value id) { addItemButton(id, {}); }
    void addItemButton(Value id, const Named& item) {
        const auto button = ex::view(op().file("View/EventUI/ItemButtonUI.csb"));
        const NodePtr icon =
            ex::itemIcon(toNumber(id), lineHeight(), label_.icon_width.value_or(BUTTON_ICON_WIDTH),
                         label_.icon_gap);
        // The order matters: the name needs its style and words before its width is read, and the
        // tappable area is stretched once the whole size is known. With an icon 32 wide and a gap
        // of 2, the name starts at 36.
        Label& name = button->get<Label>("nameText");
        name.setStyle(label_.style());
        ex::set(name, op().str(item.name).x(icon->width()));
        if (item.color) name.setTextColor(*item.color);
        button->setSize({icon->width() + name.width(), lineHeight()});
        button->get("linkButton").forceSize(button->size());
        button->content().add(icon);
        // The handler and the id are copied into the closure, so a tap needs neither the parser
        // nor the markup. A handler given to the label later doesn't reach buttons made before.
        button->click("linkButton",
                      [clicked = label_.onItemButton, id = toNumber(id)] { clicked(id); });
        add(button);
    }

    void image(Value file) { add(ex::sprite(op().img(std::string(file)))); }
    void emotion(Value name) { add(ex::emotion(name)); }
    void link(Value text) {
        TextStyle style = label_.style();
        // The link borrows the pending colour and size without using them up: in
        // "[c=#FF0000][ch=Sword] x" the words behind the link are red too.
        style.color = color_.value_or(style.color);
        style.size = size_.value_or(style.size);
        const auto link = make<Label>(shown(text), style);
        ex::set(*link, op().touchable(true).onClick(label_.linkClick));
        // The underline is measured from the finished label, and so comes after its text and
        // style. As a child of the link it moves along with it.
        const auto line = make<ColorLayer>(style.color, Size{link->width(), 1});
        ex::set(*line, op().pos(0, -1).to(link));
        add(link);
    }

    double lineHeight() const {
        const faces::Height height = TextLine::height(label_.style());
        return height.ascent + height.descent;
    }

    const RichLabelText& label_;
    std::vector<engine::RichText::Element> elements_;
    std::optional<Color> color_;  ///< of the next words, like the size
    std::optional<double> size_;
};

}  // namespace

// ---- the label ---------------------------------------------------------------------------------

RichLabelText::RichLabelText() : RichText({.size = 18}) { setAnchor(LEFT_BOTTOM); }

void RichLabelText::setRichText(std::string markup, std::optional<Color> color) {
    text_ = std::move(markup);
    clear();
    // The colour has to be set before parsing, because marks such as "[c=#]" take the label's
    // colour at that moment.
    if (color) setTextColor(*color);
    parseString(text_);
}

void RichLabelText::parseString(std::string_view markup) { appendAll(Parser(*this).parse(markup)); }

NodePtr createAlignText(const AlignText& block, const Op& look) {
    std::vector<std::shared_ptr<RichLabelText>> lines;
    // Starting one gap below zero makes up for the gap that each line adds: three lines of 20 with
    // a space of 5 come to 70.
    Size all{0, -block.space};
    for (size_t start = 0; start != std::string::npos;) {
        const size_t end = std::min(block.text.find('\n', start), block.text.size());
        // An empty line gets a space, so it still makes a label. An empty text gives one such
        // line, and a line break at the end adds another.
        const Op line =
            look.with(op().str(end > start ? block.text.substr(start, end - start) : " "));
        // Each line is measured unwrapped first. One that is too wide is made anew with the fixed
        // width, and its wrapped rows are then aligned by the anchor.
        lines.push_back(richLabel(line.with(op().ignoreSize(true))));
        if (block.size.width > 0 && lines.back()->width() > block.size.width) {
            lines.back() = richLabel(line.with(op().size(block.size.width, 0)));
            lines.back()->setTextAlign({block.anchor.x, 1});
        }
        all.width = std::max(all.width, lines.back()->width());
        all.height += lines.back()->height() + block.space;
        start = end < block.text.size() ? end + 1 : std::string::npos;
    }

    const auto node = ex::node(op().size(all).anchor(CENTER));
    const double width = block.size.width > 0 ? block.size.width : all.width;
    // The lines stand in a frame of `width` whose middle is that of the node, though the node is
    // only as wide as its widest line. With a frame of 200, a widest line of 120 and an anchor of
    // 1, x is -40 + 200 = 160, so the lines end 40 beyond the node.
    const double x = (all.width - width) / 2 + width * block.anchor.x;
    double top = all.height;
    for (const auto& line : lines) {
        // Each line hangs from its upper edge, so `top` can go down by the line's real height,
        // wrapped or not.
        ex::set(*line, op().anchor({block.anchor.x, 1}).pos(x, top).to(node));
        top -= line->height() + block.space;
    }
    return node;
}

}  // namespace game::ex
