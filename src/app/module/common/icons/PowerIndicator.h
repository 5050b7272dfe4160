#pragma once

#include <optional>

#include "app/extension/mvc/View.h"
#include "engine/text/DigitStrip.h"

namespace game::common {

/// "Power 12345" on a dark plate, which begins at the position.
class PowerIndicator : public View {
public:
    PowerIndicator();

    void setPower(int64_t number);

    const std::shared_ptr<engine::DigitStrip> power;
};

/// On the one that begins at a holder's origin, made at the first call.
void showPower(engine::Node& holder, int64_t power);

enum class PowKind : uint8_t { LEADER = 1, PET, GIVEN };
enum class PowIcon : uint8_t { WORD = 1, DIAMOND };
enum class PowAlign : uint8_t {
    NUMBER_CENTERED = 1,  ///< around the position, the icon before it
    LEFT,                 ///< the icon begins at the position
    CENTERED,             ///< both together stand around it
    WITH_MARK = 100,      ///< as in the layout, with the button to the attributes
};

/// What a PowUI shows.
struct PowValue {
    PowKind tp = PowKind::GIVEN;
    int64_t rid = 0;  ///< the leader or a pet
    int64_t pow = 0;  ///< a given number
    PowIcon icon = PowIcon::WORD;
    std::optional<double> s = {};  ///< the icon's scale; absent: as before, at first 1
};
/// How it stands.
struct PowLook {
    PowAlign align = PowAlign::WITH_MARK;
    double gap = 0;
    bool digits = true;  ///< drawn digits, or else the game's font
};

/// The power of a hero or pet, or any number, behind the word "Power" or a diamond.
///
///     make<PowUI>(PowValue{.tp = PowKind::PET, .rid = cat}, PowLook{PowAlign::CENTERED, 10})
class PowUI : public View {
public:
    explicit PowUI(const PowValue& value, PowLook look = {});

    void updateUI(const PowValue& value);

    const char* kind() const override { return "power"; }
    std::string describe() const override { return number_->describe(); }

private:
    void arrange();
    void showAttributes() const;

    PowValue value_;
    PowLook look_;
    engine::NodePtr number_;
};

/// The one in the middle of a holder, made at the first call.
PowUI& powerIn(engine::Node& holder, const PowValue& value, PowLook look = {});

}  // namespace game::common
