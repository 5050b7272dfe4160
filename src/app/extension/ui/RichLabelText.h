#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/extension/Call.h"
#include "app/extension/Op.h"
#include "engine/text/RichText.h"

namespace game::ex {

/// A text with marks in brackets, on one line or wrapped at the width of its `size`:
///
///     ex::richLabel(op().str("[ii=161020008][c=#FF0000]12[c=#]/30").fontSize(20).to(panel));
///
///     [c=#FF0000] [c=#]      colour of the words that follow, up to the next mark; "#" the label's
///     [z=30] [z=#]           and their size
///     [n=0] [n=id]           name of the player, or of somebody in the town
///     [i=id] [stage=id]      name of an item, equipment or card in its colour; of a stage
///     [ii=id] [iii=id]       icon of an item; icon and name
///     [ib=id] [ibb=id]       the same to be tapped (`onItemButton`); the icon alone
///     [img=View/x.png]       a picture
///     [s=12]                 an emotion
///     [ch=Sword]             a link (`linkClick`)
///
/// What other players have written goes through `plain` first.
class RichLabelText : public engine::RichText {
public:
    RichLabelText();

    const std::string& text() const { return text_; }
    /// Shows another text; with a colour, it is the label's from now on.
    void setRichText(std::string markup, std::optional<engine::Color> color = {});
    /// Goes on behind what is there.
    void parseString(std::string_view markup);

    double getTextWidth() const { return textSize().width; }
    double getTextHeight() const { return textSize().height; }

    // Told to what is parsed afterwards; see Op.
    double icon_gap = 0;  ///< on both sides of an item's icon
    std::optional<double> icon_width;
    Call<engine::Node&> linkClick;
    Call<int64_t> onItemButton;

    const char* kind() const override { return "rich label"; }

protected:
    RichLabelText(const RichLabelText&) = default;
    engine::NodePtr copy() const override {
        return std::shared_ptr<Node>(new RichLabelText(*this));
    }

private:
    std::string text_;
};

/// Lines below one another, each a rich label that is aligned by itself.
struct AlignText {
    std::string text;
    engine::Vec2 anchor = engine::anchor::CENTER;  ///< LEFT_CENTER and RIGHT_CENTER line them up
    double space = 5;
    engine::Size size = {};  ///< in which they are lined up and wrapped; by default the text's own
};
/// The node is as large as its text, and stands by its middle.
engine::NodePtr createAlignText(const AlignText& block, const Op& look = {});

}  // namespace game::ex
