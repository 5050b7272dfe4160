/*
 * Builds a centred rich text from a news string, with a light outline that gives its coloured
 * names the ground they need.
 */
#include "app/module/common/controls/NewsLine.h"

#include "app/extension/Ex.h"

namespace game::common {

std::shared_ptr<ex::RichText> newsLine(const std::string& news) {
    constexpr engine::Color DARK{58, 47, 82}, LIGHT{255, 246, 226};
    return ex::text(op().str(ex::RichText::TXT("", DARK) + news)
                        .fontSize(20)
                        .outline({2, LIGHT})
                        .anchor(CENTER));
}

}  // namespace game::common
