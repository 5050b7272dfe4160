/*
 * Builds one tappable row per line by cloning a model node, and passes a tap on to the owner's
 * callback unless another one, on whichever row, went through less than a second before. A switch
 * slides the whole strip between two x positions. setChats() may be called again, since it empties
 * the list first.
 */
#include "app/module/groupbattle/Chat.h"

#include "app/Registry.h"
#include "app/components/BattleEffectFactory.h"
#include "app/manager/GameManager.h"
#include "engine/draw/Label.h"

namespace game::groupbattle {

using namespace engine;

Chat::Chat(OnClick onClick) : View("View/GroupBattle/item/Chat.csb"), onClick_(std::move(onClick)) {
    setName("chat");
    click("btn_switch", [this] { toggle(); });
}

void Chat::toggle() {
    constexpr double AWAY = -195;
    expand_ = !expand_;
    get("arrow").setFlip(!expand_, false);
    // A slide still under way would otherwise pull against the new one.
    stopActions();
    run(act::moveTo(0.1, {expand_ ? 0 : AWAY, position().y}));
}

void Chat::setChats(const std::vector<Line>& lines) {
    Node &list = get("list"), &model = get("model");
    list.removeChildren();
    int index = 0;
    for (const Line& line : lines) {
        const NodePtr row = model.clone();
        row->setName("line_" + std::to_string(++index));
        row->setVisible(true);
        // Rows sit in the middle of equal slices from the top: of 4 lines in a height of 400, row
        // 1 lies at 400 * (1 - 0.5 / 4) = 350 and row 4 at 50.
        row->setPosition(list.width() / 2,
                         list.height() * (1 - (index - 0.5) / double(lines.size())));
        show(line, row->get<Label>("txt_msg"), row->get("icon"));
        list.add(row);
        clicks().setClick(*row, [this, index, line] { say(index, line); });
    }
}

void Chat::say(int index, const Line& line) {
    const LocalTime now = ixo.time->nowtime();
    // A refused tap leaves lastSent_ alone, so tapping on doesn't lengthen the wait.
    if (now - lastSent_ < 1) return ixo.game->showTip(600077);
    lastSent_ = now;
    onClick_(index, line);
}

void Chat::show(const Line& line, Label& words, Node& icon) {
    words.setText(ixo.string(line.text));
    icon.removeChildren();
    BattleEffectFactory::createEffect(icon, {.path = EFFECT_PATH + std::string("Smiles/"),
                                             .file = line.smiley,
                                             .pos = {-50, 50},
                                             .loop = true});
}

}  // namespace game::groupbattle
