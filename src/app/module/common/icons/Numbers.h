#pragma once

#include <string>

#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"

/// Numbers in drawn digits.
namespace game::common {

struct NumberOptions {
    std::string font = "pow";  ///< one of the sheets in Numbers.cpp
    double scale = 1;
    std::string num = "1234567890";
    engine::Vec2 anchor = engine::anchor::CENTER;  ///< the point of the number at the position
};

/// A number from a sheet of digits. ":" is the sign that follows the 9 on the sheet.
class ImageNumber : public engine::Node {
public:
    explicit ImageNumber(NumberOptions options = {});

    /// With `pop` it swells for a moment.
    void setNum(std::string value, bool pop = false);
    void setNum(int64_t value, bool pop = false) { setNum(std::to_string(value), pop); }
    /// Places the number by `option.anchor`.
    void changeAnchor();

    NumberOptions option;

    const char* kind() const override { return "number"; }
    std::string describe() const override { return option.num; }

private:
    engine::NodePtr root_;
    std::shared_ptr<engine::DigitStrip> label_;  ///< null for an unknown font
};

struct ImageFontOptions {
    std::string font = "dmg_cat";  ///< the only one
    double scale = 1;
    std::string num = "123456789";
    engine::Vec2 anchor = engine::anchor::CENTER;
};

/// A number in a bitmap font. No screen has one.
class ImageFont : public engine::BitmapText {
public:
    explicit ImageFont(const ImageFontOptions& options = {});

    void setNum(std::string value, bool pop = false);
    /// Unused.
    void setNum(int64_t value, bool pop = false) { setNum(std::to_string(value), pop); }

private:
    double scale_;
};

struct VipOptions {
    int level = 0;
    double scale = 1;
    engine::Vec2 anchor = engine::anchor::CENTER;
};

/// "V3"
class VipIcon : public engine::BitmapText {
public:
    explicit VipIcon(const VipOptions& options);

    void setLevel(int level) { setText("V" + std::to_string(level)); }
};

/// The icon at a holder's position, made at the first call.
VipIcon& vipIconIn(engine::Node& holder, int level);

struct LvLabelOptions {
    engine::Vec2 anchor = engine::anchor::LEFT_CENTER;
    double scale = 1;
};

/// The leader's level, or any short text in the same letters.
class LvLabel : public engine::BitmapText {
public:
    explicit LvLabel(const LvLabelOptions& options = {});

    /// Shows the level that the leader has now.
    void setLevel();
    void setNum(std::string text) { setText(std::move(text)); }
};

struct LvlOptions {
    int lvl = 1;
    double offset = 0;   ///< of the digits, to the right
    double scale = 0.5;  ///< of the digits
};

/// "Lv." as a picture, around the position, and a level behind it.
class LvlUI : public engine::Node {
public:
    explicit LvlUI(LvlOptions options = {});

    void updateUI(int lvl);

private:
    LvlOptions options_;
    std::shared_ptr<engine::Sprite> icon_;
    std::shared_ptr<engine::DigitStrip> digits_;
};

}  // namespace game::common
