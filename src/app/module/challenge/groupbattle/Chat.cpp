/*
 * Offers ready-made chat lines on a strip that can be folded away, and shows a spoken line as a
 * bubble over its speaker. A tap runs through say(), which holds back taps that come too fast, to
 * the callback given at construction. The strip itself shows no bubble: that is left to whoever
 * calls showBubble(). Both rows and bubbles are filled by show().
 */
#include "app/module/challenge/groupbattle/Chat.h"

#include "app/Registry.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/config/text/TextNames.h"
#include "app/manager/GameManager.h"
#include "engine/text/Label.h"

namespace game::groupbattle {

using namespace engine;

namespace {

constexpr const char* BUBBLE = "chatMsg";

void show(const Chat::Line& line, Node& plate) {
    Node& icon = plate.get("icon");
    plate.get<Label>("txt_msg").setText(ixo.text(line.text));
    // Bubbles are reused, so the old smiley has to go or the new one would play on top of it.
    icon.removeChildren();
    BattleEffectFactory::createEffect(icon, {.path = EFFECT_PATH + std::string("Smiles/"),
                                             .file = line.smiley,
                                             .pos = {-50, 50},
                                             .loop = true});
}

}  // namespace

int64_t Chat::Line::id() const { return textId(*ixo.data, text); }

Chat::Chat(OnClick onClick) : View("View/GroupBattle/item/Chat.csb"), onClick_(std::move(onClick)) {
    setName("chat");
    get("btn_switch").setBright(false);
    click("btn_switch", [this] { toggle(); });
}

void Chat::toggle() {
    constexpr double AWAY = -195;
    expand_ = !expand_;
    get("btn_switch").setBright(!expand_);
    get("arrow").setFlip(!expand_, false);
    // Stops a slide still under way; the new one starts from wherever the strip is and ends at a
    // fixed x, so quick taps do not add up.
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
        row->setPosition(list.width() / 2,
                         list.height() * (1 - (index - 0.5) / double(lines.size())));
        show(line, *row);
        list.add(row);
        // The line is captured by copy, since the caller's vector may be gone by the time of the
        // tap.
        clicks().setClick(*row, [this, index, line] { say(index, line); });
    }
}

void Chat::say(int index, const Line& line) {
    const LocalTime now = ixo.time->nowtime();
    if (now - lastSent_ < 1) return ixo.game->showTip(ixo.text("groupbattle.chat_too_quick"));
    // Set only for lines that go out, so refused taps do not prolong the wait.
    lastSent_ = now;
    onClick_(index, line);
}

Node& Chat::showBubble(const Line& line, Node& speaker, double height) {
    constexpr double ABOVE = 50;
    // A speaker has one bubble at most: it is made on first use, transparent, and found by name
    // afterwards.
    if (!speaker.find(BUBBLE)) {
        const auto made = make<View>("View/GroupBattle/item/ChatMsg.csb");
        made->setName(BUBBLE);
        made->setAnchor(anchor::CENTER);
        made->setOpacity(0);
        speaker.add(made, 10);
    }
    Node& bubble = speaker.get(BUBBLE);
    bubble.setPosition(0, height + ABOVE);
    show(line, bubble);
    // Cuts off the fade of an earlier line, which would otherwise hide the new one too soon.
    bubble.stopActions();
    bubble.run(act::sequence(act::fadeIn(0.1), act::delay(1), act::fadeOut(0.1)));
    return bubble;
}

void Chat::hideBubble(Node& speaker) {
    // Does nothing for a speaker who has no bubble.
    if (Node* bubble = speaker.find(BUBBLE)) bubble->remove();
}

}  // namespace game::groupbattle
