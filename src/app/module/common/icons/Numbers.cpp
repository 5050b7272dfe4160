/*
 * Shows numbers in picture fonts, in two ways. `ImageNumber` and `LvlUI` cut digits from the
 * sheets listed in `SHEETS` through `digitsOf`, while `ImageFont`, `VipIcon` and `LvLabel` are
 * bitmap texts with a font file. The first group works out its own size from the digits after each
 * change of text. `playPop` is shared by the two classes whose number can jump when it changes.
 */
#include "app/module/common/icons/Numbers.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/base/Log.h"

namespace game::common {

using namespace engine;

namespace {

struct Sheet {
    std::string_view font;
    const char* picture;
    Size glyph;
};
// Font name, picture and the size of one glyph. The name is what callers pass and need not match
// the picture's, as with "battle_combo".
constexpr Sheet SHEETS[] = {
    {"normal", "num_normal.png", {12, 22}},
    {"battle_white", "num_battle_white.png", {16, 19}},
    {"battle_sp", "num_battle_sp.png", {20, 30}},
    {"dmg_cat", "num_dmg_cat.png", {36, 51}},
    {"dmg_cat_2", "num_dmg_cat_2.png", {18, 33}},
    {"dmg_combo", "num_dmg_combo.png", {28, 44}},
    {"dmg_eden", "num_dmg_eden.png", {19, 33}},
    {"battle_combo", "num_battle_combo1.png", {34, 51}},
    {"dmg_crit", "num_dmg_crit.png", {34, 45}},
    {"dmg_harm", "num_dmg_harm.png", {34, 45}},
    {"dmg_help", "num_dmg_help.png", {34, 45}},
    {"heal", "num_heal.png", {34, 45}},
    {"hit", "num_hit.png", {32, 55}},
    {"lv_boss", "num_lv_boss.png", {18, 26}},
    {"lv_char", "num_lv_char.png", {20, 42}},
    {"lv_1", "num_lv_1.png", {16, 25}},
    {"percent_1", "num_percent_1.png", {52, 71}},
    {"pow", "num_pow.png", {14, 21}},
    {"power", "num_power.png", {14, 30}},
    {"vip", "num_vip.png", {22, 42}},
    {"rank", "num_rank.png", {26, 31}},
    {"guild_rank", "num_guild_rank.png", {26, 31}},
    {"rank_pow", "num_rank_pow.png", {14, 21}},
    {"white", "white.png", {10, 23}},
};

/// Null for an unknown font.
std::shared_ptr<DigitStrip> digitsOf(std::string_view font, const ex::Op& options) {
    const Sheet* sheet = std::ranges::find(SHEETS, font, &Sheet::font);
    // Callers with a free choice of font must expect null; `ImageNumber` then stays without a
    // label.
    if (sheet == std::end(SHEETS)) {
        logWarning("widgets", "image font not found=>" + std::string(font));
        return nullptr;
    }
    return ex::cmlabel(options.with(
        op().file(sheet->picture).width(sheet->glyph.width).height(sheet->glyph.height)));
}

void playPop(Node& node, double scale) {
    constexpr int POP = 1;
    // Ends a pop that is still running, so that two never pull at the same scale. The targets are
    // absolute: at scale 0.5 it goes to 0.75 and back to 0.5, wherever it started.
    node.stopTag(POP);
    node.run(
        act::sequence(act::scaleTo(0.2, 1.5 * scale), act::scaleTo(0.2, scale)).ease("sineOut"),
        POP);
}

std::string fontFile(const char* name) { return FONT_PATH + std::string(name); }

}  // namespace

ImageNumber::ImageNumber(NumberOptions options) : option(std::move(options)), root_(ex::node()) {
    add(root_);
    // The scale sits on the label and the pop on `root_` around it, so the pop can always return
    // to 1.
    label_ = digitsOf(option.font, op().scale(option.scale).anchor(CENTER).to(root_));
    setNum(option.num);
}

void ImageNumber::setNum(std::string value, bool pop) {
    option.num = std::move(value);
    if (label_) label_->setText(option.num);
    // The size depends on the text, so this must follow `setText`.
    changeAnchor();
    if (pop) playPop(*root_, 1);
}

void ImageNumber::changeAnchor() {
    if (!label_) return;
    setSize({label_->width() * option.scale, label_->height() * option.scale});
    // The label is centred on its own position, so it is moved to bring the anchor to the origin:
    // 100 wide, it goes to x 50 for anchor 0, to 0 for 0.5 and to -50 for 1.
    label_->setPosition((0.5 - option.anchor.x) * width(), (0.5 - option.anchor.y) * height());
}

ImageFont::ImageFont(const ImageFontOptions& options)
    : BitmapText(options.font == "dmg_cat" ? fontFile("dmg_cat_font.fnt") : "", options.num),
      scale_(options.scale) {
    setScale(options.scale);
    setAnchor(options.anchor);
}

void ImageFont::setNum(std::string value, bool pop) {
    setText(std::move(value));
    // Here the node itself carries the scale, so the pop has to end at `scale_` and not at 1.
    if (pop) playPop(*this, scale_);
}

VipIcon::VipIcon(const VipOptions& options) : BitmapText(fontFile("num_vip.fnt")) {
    setScale(options.scale);
    setAnchor(options.anchor);
    setLevel(options.level);
}

VipIcon& vipIconIn(Node& holder, int level) {
    if (holder.children().empty()) holder.add(make<VipIcon>(VipOptions{}));
    // The holder's first child must be a `VipIcon`; with another node there the cast throws
    // `std::bad_cast`.
    auto& icon = dynamic_cast<VipIcon&>(*holder.children().front());
    icon.setLevel(level);
    return icon;
}

LvLabel::LvLabel(const LvLabelOptions& options) : BitmapText(fontFile("num_lv_master.fnt")) {
    setScale(options.scale);
    setAnchor(options.anchor);
    setLevel();
}

// Reads the leader at the time of the call, so it has to be called again after a change of level.
void LvLabel::setLevel() { setText(getShowLv(ixo.user->leader, LvStyle::FULL)); }

LvlUI::LvlUI(LvlOptions options)
    : options_(options),
      icon_(ex::sprite(op().img("View/Common/other/icon_lv.png").to(*this))),
      digits_(digitsOf(
          "lv_char",
          op().anchor(LEFT_CENTER).x(10 + options.offset).scale(options.scale).to(*this))) {
    updateUI(options.lvl);
}

void LvlUI::updateUI(int lvl) {
    // `digits_` is used without a test for null, which relies on "lv_char" staying in `SHEETS`.
    digits_->setText(std::to_string(lvl));
    // Half the icon, the start of the digits and their scaled width: an icon 40 wide, offset 0 and
    // digits 60 wide at scale 0.5 make 20 + 10 + 30 = 60.
    setSize({icon_->width() / 2 + options_.offset + 10 + digits_->width() * options_.scale,
             icon_->height()});
}

}  // namespace game::common
