#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/extension/Call.h"
#include "engine/text/RichText.h"

namespace game::ex {

/// A text of coloured runs, each behind a head in double braces that says what follows. `ex::text`
/// makes one:
///
///     ex::text(op().str(RichText::TXT("Attack ") + RichText::TXT("+12", {138, 255, 83})));
///
///     {{TXT|c=255,0,0|s=24|f=font.ttf}}words      in a colour, size and font
///     {{IMG}}View/x.png                           a picture
///     {{EFF}}idle,10050001,Spine/                 a figure that plays an animation
///     {{LIN|t=7|c=0,255,0}}words                  a link: tells its tag to `onLinkClick`
///
/// Tables colour their texts in a shorter way, see StringUtils.
class RichText : public engine::RichText {
public:
    /// Words to be put together with others; without a colour or size of their own they are white
    /// and 20 points high.
    static std::string TXT(std::string_view text, std::optional<engine::Color> color = {},
                           std::optional<double> size = {});

    /// Goes on behind what is there.
    void parseFromFormatString(std::string_view text);

    Call<int> onLinkClick;  ///< told the link's tag

protected:
    engine::NodePtr copy() const override { return std::shared_ptr<Node>(new RichText(*this)); }
};

}  // namespace game::ex
