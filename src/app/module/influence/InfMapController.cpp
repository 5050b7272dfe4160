/*
 * Draws the war's map and opens the other screens from it. The controller keeps no copy of the
 * war's data: its drawing methods read it anew from `war()`. `viewDidLoad` puts a cell in each
 * place and wires the buttons, `init` fills the map, and from `onEnter` on events redraw just the
 * part they concern, while `tick` keeps the countdown of the field mines going. Mines open through
 * `mayEnter`, which explains a refusal to the player.
 */
#include "app/module/influence/InfMapController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/events/InfluenceEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/services/PointUtils.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ScrollView.h"

namespace game::influence {

using namespace engine;

namespace {

std::string numbered(const char* name, int number) { return name + std::to_string(number); }

/// One mine that is open gives the way to all of its kind; else the player learns why not.
bool mayEnter(const std::vector<WarMine>& mines, const WarMine& named) {
    // `named` serves the tip only: it gives the level to quote when none is open. For the field
    // that is the tapped mine, for the world the last in the list.
    if (std::ranges::any_of(mines, [](const WarMine& mine) { return war().openMine(mine).open; }))
        return true;
    ixo.game->showTip(ixo.text("influence.opens_at_faction_level", war().openMine(named).level));
    return false;
}

void openFieldMine(int pos) {
    const std::vector<WarMine>& mines = war().field_mine_list;
    const auto mine = std::ranges::find(mines, pos, &WarMine::pos);
    // The screen takes a number counted from 1 in the list, not the place on the map: a mine with
    // `pos` 5 that is third in the list opens as 3. Without a mine at that place the tap does
    // nothing.
    if (mine != mines.end() && mayEnter(mines, *mine))
        ixo.game->openUI(INF_FIELD_MINE, {int(mine - mines.begin()) + 1});
}

void openWorldMines() {
    const std::vector<WarMine>& mines = war().world_mine_list;
    if (!mines.empty() && mayEnter(mines, mines.back())) ixo.game->openUI(INF_WORLD_MINE);
}

IconData keeperOf(const WarMine& mine) {
    constexpr int GUARDS_QUALITY = 22;
    if (mine.held()) {
        // A holder without a snapshot gives an empty icon; a mine that nobody holds shows the boss
        // of its guard stage.
        const WarSnap* holder = war().snapOf(mine.username);
        return holder ? headWithStars(*holder) : IconData();
    }
    const auto& guard =
        ixo.data->get<CharacterRow>(guardStageOf(*ixo.data, mine.id)->Boss_Image.character);
    return {.id = guard.ID, .star = guard.Star_Level, .qua = GUARDS_QUALITY};
}

}  // namespace

void InfMapCell::setData(const WarSnap* player) {
    content().setVisible(player);
    if (!player) return;
    const bool own = isPlayer(player->username);
    get<Sprite>("base").setPicture(
        picture(player->index == war().role_data.index ? "mine1" : "mineEnemy1"));
    common::charIconIn(get("head"), {.data = headOf(*player), .hideBg = true});
    get("own").setVisible(own);
    showEmblem(get("emblem"), player->index);
    write(*this, "lab_ore", std::to_string(player->total_mine));
    // The handler outlives this call, and `showBases` passes a pointer to a local value, so the
    // handler keeps its own copy of the snapshot.
    click("btn_base", [this, own, snap = *player] {
        if (own)
            ixo.game->openUI(INF_MY_MINE);
        else
            openRoleDetail(*this, snap, false);
    });
}

InfMapController::InfMapController()
    : InfSubController({.title = "View/Common/txt/influence_title.png", .rules = InfRules::WAR}) {}

void InfMapController::viewDidLoad() {
    for (int pos = 1; pos <= BASES_AT_WAR; ++pos)
        view().get(numbered("place_", pos)).add(make<InfMapCell>());
    for (int pos = 1; pos <= MINES_OF_A_KIND; ++pos)
        view().click(numbered("field_", pos), [pos] { openFieldMine(pos); });
    playEffect(view().get("world_light"), "datuzx_Add");
    view().click("btn_world", openWorldMines);
    view().click("btn_chat", [] { ixo.game->openUI(chat::CHAT, {.index = ChatKey::INFLUENCE}); });
    view().click("btn_fights", [] { ixo.game->openUI(INF_BATTLE_LOG); });
    view().click("btn_my_mine", [] { ixo.game->openUI(INF_MY_MINE); });
    view().click("btn_log", [] { ixo.game->openUI(INF_WORLD_LOG); });
    view().click("btn_ranks", [] { ixo.game->openUI(INF_RANK); });
}

void InfMapController::init() {
    InfSubController::init();
    const int faction = war().role_data.index;
    // Faction 3 starts at the far end horizontally, faction 2 at the far end vertically, and any
    // other at 0 on both axes.
    view().get<ScrollView>("land").scrollToPercent(
        {faction == 3 ? 100.0 : 0.0, faction == 2 ? 100.0 : 0.0});
    showBases();
    showMines();
    showLog();
    // Without `if_data` the player gets a tip and the screen closes, but only in the next frame,
    // when `init` has returned.
    if (war().if_data) return;
    ixo.game->showTip(ixo.text("influence.shut_out"));
    nextFrame("close", [this] { close(); });
}

void InfMapController::onEnter() {
    InfSubController::onEnter();
    for (const auto& event : {INFLUENCE_FIELD, INFLUENCE_LEVE_UP})
        ixo.evt->regist(this, event, [this] { nextFrame("mines", [this] { showMines(); }); });
    for (const auto& event : {INFLUENCE_FREETIMES, INFLUENCE_NEWBOX})
        ixo.evt->regist(this, event, [this] { showDot(); });
    ixo.evt->regist(this, INFLUENCE_ROLE_TOTAL_MINE, [this] { showBases(); });
    ixo.evt->regist(this, INFLUENCE_LOG, [this] { showLog(); });
    // `init` doesn't draw the dot, so it gets its first state here; later changes come through the
    // two events above.
    showDot();
}

void InfMapController::tick() {
    InfSubController::tick();
    // Only the field mines show a countdown, so the world mines can wait for an event.
    showFieldMines();
}

void InfMapController::showBases() {
    for (int pos = 1; pos <= BASES_AT_WAR; ++pos) {
        const auto found = war().snaps.find(pos);
        std::optional<WarSnap> player;
        // A copy, because the player's own total is replaced below by the one in `role_data`,
        // which leaves `snaps` as it is.
        if (found != war().snaps.end()) player = found->second;
        if (player && isPlayer(player->username))
            player->total_mine = war().role_data.total_mine_num;
        common::childOf<InfMapCell>(view().get(numbered("place_", pos)))
            ->setData(player ? &*player : nullptr);
    }
}

void InfMapController::showMines() {
    showFieldMines();
    showWorldMines();
}

void InfMapController::showFieldMines() {
    const std::vector<WarMine>& mines = war().field_mine_list;
    for (int pos = 1; pos <= MINES_OF_A_KIND; ++pos) {
        Node& button = view().get(numbered("field_", pos));
        const auto mine = std::ranges::find(mines, pos, &WarMine::pos);
        button.setVisible(mine != mines.end());
        if (mine == mines.end()) continue;
        write(button, "lab_left", toCountTime(double(mine->end_time - ixo.time->nowtime())));
        showEmblem(button.get("emblem"), mine->held() ? mine->index : 0);
    }
}

void InfMapController::showWorldMines() {
    const std::vector<WarMine>& mines = war().world_mine_list;
    for (int slot = 0; slot < MINES_OF_A_KIND; ++slot) {
        Node& head = view().get(numbered("keeper_", slot + 1));
        head.setVisible(slot < std::ssize(mines));
        if (head.visible()) common::charIconIn(head, {.data = keeperOf(mines[size_t(slot)])});
    }
}

/// The rule of the day, then as many of the latest events as fit. The frame takes no more of the
/// map than they need.
void InfMapController::showLog() {
    constexpr int LAST_RULE_OF_A_DAY = 5;
    constexpr double GAP = 4, RIM = 9;
    constexpr Color GREEN{0, 255, 0};
    Node& panel = view().get("news");
    panel.removeChildren();
    double top = panel.height();
    // Places a row at `top` and moves `top` down, or returns false if the text is higher than the
    // room left. In a panel 100 high with texts 20 high, four rows leave 4, the fifth is refused,
    // and the frame becomes 100 - 4 - 4 + 18 = 110 high.
    const auto add = [&](const WarLogLine& line, Color color) {
        const auto row = make<View>("View/Influence/mapNews.csb");
        Label& label = row->get<Label>("lab_news");
        label.setText(line.str);
        label.setTextColor(color);
        if (label.height() > top) return false;
        row->setPosition(0, top);
        panel.add(row);
        top -= label.height() + GAP;
        return true;
    };
    const std::vector<WarLogLine>& lines = war().logData;
    const auto today = std::ranges::find_if(lines, [](const WarLogLine& line) {
        return !line.isDay() && line.id <= LAST_RULE_OF_A_DAY;
    });
    if (today != lines.end()) add(*today, GREEN);
    // Lines with ids up to 5 are passed over, since the rule to show already stands on top. The
    // first text that doesn't fit ends the loop, so no shorter one further down the list slips in
    // after a gap.
    for (const WarLogLine& line : lines)
        if (line.id > LAST_RULE_OF_A_DAY && !line.str.empty() && !add(line, {255, 255, 255})) break;

    Node& frame = view().get("log");
    frame.setVisible(top < panel.height());
    frame.setSize({frame.width(), panel.height() - top - GAP + 2 * RIM});
}

void InfMapController::showDot() {
    PointUtils::update(view().get("btn_my_mine"), war().freeBoxWaits());
}

}  // namespace game::influence
