/*
 * Draws the parts that describe a VIP level: badge and name, missing points, and the list of
 * privileges. The lines come from privilegesOf(), may pass through dropRechargeLine() and end in
 * showPrivileges(), which numbers whatever it is given. The drawing functions replace what they
 * drew before, so they can be called again for another level.
 */
#include "app/module/store/vip/LevelPieces.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/store/VipRules.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/icons/Numbers.h"

namespace game::vip {

using namespace engine;

namespace {

constexpr Color WORDS{239, 233, 250};

}  // namespace

void showLevel(const View& view, int level) {
    common::vipIconIn(view.get("vipNode"), level);
    const VIPRow* row = ixo.data->find<VIPRow>(level);
    // An unknown level empties the label, so the name of the level shown before does not stay.
    view.get<Label>("vipText").setText(row ? ixo.string(row->Name) : "");
}

void showMissingScore(Node& holder, int level) {
    const int64_t missing = vipThreshold(*ixo.data, level) - ixo.user->role.vip_score;
    holder.removeChildren();
    // Never below zero: a threshold of 500 with a score of 620 gives -120 and shows 0.
    ex::richLabel(op().str(ixo.text("vip.points_to_next_level", std::max<int64_t>(missing, 0)))
                      .fontSize(20)
                      .strColor(WORDS)
                      .anchor(LEFT_CENTER)
                      .name("missing")
                      .to(holder));
}

std::vector<std::string> privilegesOf(int level) {
    std::vector<std::string> lines;
    if (const VIPRow* row = ixo.data->find<VIPRow>(level))
        for (const TextId line : row->Right) lines.push_back(ixo.string(line));
    return lines;
}

// Finds the line by its wording in the displayed text, so a change of that phrase in the texts
// must be made here too. Without a match the lines stay as they are.
void dropRechargeLine(std::vector<std::string>& lines) {
    const auto found = std::ranges::find_if(lines, [](const std::string& line) {
        return line.find("需要充值达到") != std::string::npos;
    });
    if (found != lines.end()) lines.erase(found);
}

void showPrivileges(const View& view, const std::vector<std::string>& lines) {
    constexpr double GAP = 5, WIDTH = 280;
    Node& list = view.get("desNode");
    list.removeChildren();
    double top = list.height();
    for (size_t i = 0; i < lines.size(); ++i) {
        const NodePtr item = view.get("desItem").clone();
        ex::set(*item,
                op().name("line_" + std::to_string(i + 1)).pos(0, top).visible(true).to(list));
        item->get<Label>("idText").setText(std::to_string(i + 1) + ".");
        Node& place = item->get("desText");
        // The width is fixed and the height left open, so long lines wrap and the real height is
        // known only after the label is made.
        const auto words = ex::richLabel(
            op().str(lines[i]).fontSize(20).strColor(WORDS).size(WIDTH, 0).anchor(LEFT_TOP).to(
                place));
        // In a list 300 high, a first line of 48 puts the second at 300 - 48 - 5 = 247.
        top -= words->getTextHeight() + GAP;
    }
}

}  // namespace game::vip
