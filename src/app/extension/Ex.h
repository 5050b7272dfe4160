#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "app/extension/Op.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace engine {
class Bar;
class BitmapText;
class CheckBox;
class DigitStrip;
class FlipBook;
class ListView;
class PageView;
class Panel;
class Parallax;
class Particles;
class Progress;
class ScrollView;
class Skeleton;
class Slider;
class TextField;
}  // namespace engine

/// Makes nodes in code, from options in any order and, if wanted, a preset (see OptionCache) below
/// them:
///
///     auto cost = ex::label(op().str(price).fontSize(24).pos(40, 12).to(panel), "LABEL_TEXT");
///     ex::set(*cost, op().strColor(affordable ? WHITE : RED));
///
/// What always looks the same belongs into the screen's layout; code makes what data decides on.
namespace game {

class View;

namespace ex {

class RichLabelText;
class RichText;

template <class Kind>
using Ptr = std::shared_ptr<Kind>;
using Preset = std::string_view;

// ---- pictures and texts ------------------------------------------------------------------------

Ptr<engine::Node> node(const Op& options = {}, Preset preset = {});
/// Any picture, also stretched (`scale9Enabled`) or touched.
Ptr<engine::Sprite> sprite(const Op& options = {}, Preset preset = {});
Ptr<engine::Label> label(const Op& options = {}, Preset preset = {});
/// Texts with marks, "[c=#FF0000]12", and those put together from "{{TXT|c=255,0,0}}12".
Ptr<RichLabelText> richLabel(const Op& options = {}, Preset preset = {});
Ptr<RichText> text(const Op& options = {}, Preset preset = {});
/// A number in drawn digits: needs `file`, `width` and `height`.
Ptr<engine::DigitStrip> cmlabel(const Op& options = {}, Preset preset = {});
Ptr<engine::BitmapText> bmlabel(const Op& options = {}, Preset preset = {});  ///< unused
/// A picture that shows a `percent`.
Ptr<engine::Progress> process(const Op& options = {}, Preset preset = {});  ///< unused
Ptr<engine::Bar> bar(const Op& options = {}, Preset preset = {});           ///< unused

/// A text from a layout gets the look of that name.
engine::Label& set(engine::Label& label, Preset preset);  ///< unused

// ---- buttons and inputs ------------------------------------------------------------------------

Ptr<engine::Button> button(const Op& options = {}, Preset preset = {});
/// The game's usual button, 170 x 65, and the low one for tabs and lists, 150 x 30.
Ptr<engine::Button> button2(const Op& options = {});  ///< unused
Ptr<engine::Button> button3(const Op& options = {});  ///< unused
/// Laid over an area, it makes the area a button.
Ptr<engine::Button> opacitybutton(double width, double height);
/// A button that sent a request takes no second tap for so many seconds.
void delayEnable(engine::Button& button, double seconds = 1);
/// Dims a widget and takes it from the finger, or gives it back.
void gray(engine::Node& widget, bool gray);

Ptr<engine::CheckBox> check(const Op& options = {}, Preset preset = {});   ///< unused
Ptr<engine::Slider> slider(const Op& options = {}, Preset preset = {});    ///< unused
Ptr<engine::TextField> input(const Op& options = {}, Preset preset = {});  ///< unused

// ---- containers --------------------------------------------------------------------------------

Ptr<engine::Panel> layout(const Op& options = {}, Preset preset = {});
Ptr<engine::PageView> page(const Op& options = {}, Preset preset = {});  ///< unused
Ptr<engine::ScrollView> scroll(const Op& options = {}, Preset preset = {});
Ptr<engine::ListView> list(const Op& options = {}, Preset preset = {});  ///< unused
Ptr<engine::Parallax> parallax(const Op& options = {}, Preset preset = {});
/// The nodes of a layout, its `file`.
Ptr<View> view(const Op& options, Preset preset = {});

// ---- figures and effects, each from a `file` ---------------------------------------------------

/// A figure below SPINE_PATH: the name of its folder, which its files bear as well.
Ptr<engine::Skeleton> skeleton(const Op& options, Preset preset = {});
/// A flip-book below EFFECT_PATH, which plays at once; as light when it is called "X_Add.gaf".
Ptr<engine::FlipBook> effect(const Op& options, Preset preset = {});
Ptr<engine::Particles> particle(const Op& options, Preset preset = {});  ///< unused

}  // namespace ex
}  // namespace game
