/*
 * Shows the cup's finals as pages, one for each round whose hour has come, and opens on the
 * latest. The table of looks gives every round its layout, title and way of showing a player, and
 * is indexed by the round's place in the list of finals. Turning a page updates the arrows and
 * posts the title, which the cup's controller displays; a replay button posts the battle with its
 * round.
 */
#include "app/module/arena/pvp/cup/PvpCupFinalLayer.h"

#include "app/Registry.h"
#include "app/components/Marks.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/events/ArenaEvents.h"
#include "app/events/EventManager.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/cup/FightLayers.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/TeamIcons.h"
#include "app/services/heroes/LevelTexts.h"

namespace game::pvp {

using namespace common;
using namespace engine;

namespace {

/// Behind the "Lv." of the digits' sheet, with the badge of the reborn.
void showLevelDigits(Node& holder, const RoleSnapshot& player) {
    const int total = *iconOf(player).level;
    // The characters ":;<" follow "9" in ASCII and so pick the three pictures after the digits in
    // the sheet. A level of 25 since the last rebirth is written as ":;<25".
    holder.add(make<ImageNumber>(
        NumberOptions{"lv_1", 0.8, ":;<" + std::to_string(levelSinceRebirth(total))}));
    if (rebirthsAt(total) > 0) ex::set(*component::craeteReinIcon(), op().x(-52).to(holder));
}

void showWithHead(const Node& side, const RoleSnapshot& player) {
    charIconIn(side.get("head"), {.data = headOf(player)});
    showLevelDigits(side.get("level_digits"), player);
}

void showWithFigure(const Node& side, const RoleSnapshot& player) {
    figureIn(side.get("figure"), lookOf(player));
    showLevelDigits(side.get("level_digits"), player);
}

void showWithTeam(const Node& side, const RoleSnapshot& player) {
    constexpr double LEVEL_ROOM = 100;
    figureIn(side.get("figure"), lookOf(player));
    write(side, "lab_level", getShowLv(player, LvStyle::FULL), LEVEL_ROOM);
    std::vector<IconData> companions = iconsOf(companionsIn(player.pvp_roles));
    for (IconData& icon : companions) icon.qua = 1;  // which isn't known
    showCompanions(side, companions);
}

// How one round looks. The fewer the matches, the more is shown of a player: a head, then a
// figure, then a figure with his team.
struct RoundLook {
    const char* layout;
    const char* title;
    int matches;
    double nameRoom;
    void (*showPlayer)(const Node& side, const RoleSnapshot& player);
};
// The order must be that of parseCupPage(), earliest round first. The count of matches must fit
// the layout's nodes: the first has match_1 to match_4.
constexpr RoundLook ROUNDS[] = {
    {"View/PvpUI/PvpCup8to4.csb", "pvp_cup_8to4_title", 4, 150, showWithHead},
    {"View/PvpUI/PvpCup4to2.csb", "pvp_cup_4to2_title", 2, 180, showWithFigure},
    {"View/PvpUI/PvpCup2to1.csb", "pvp_cup_2to1_title", 1, 170, showWithTeam},
};

void showSide(const Node& side, const RoleSnapshot& player, bool won, const RoundLook& look) {
    write(side, "lab_name", player.nickname, look.nameRoom);
    vipIconIn(side.get("vip"), player.vip_level);
    side.get<Sprite>("stamp").setPicture(stampOf(won));
    look.showPlayer(side, player);
}

NodePtr makePage(Size size, int round, const CupRound& matches) {
    const RoundLook& look = ROUNDS[round];
    const auto page = make<View>(look.layout, size);
    for (int i = 0; i < look.matches; ++i) {
        Node& table = page->get("match_" + std::to_string(i + 1));
        // The server may send fewer matches than the layout has room for: with three in the first
        // round, match_4 is hidden and never read.
        table.setVisible(i < std::ssize(matches));
        if (!table.visible()) continue;
        const CupMatch& match = matches[size_t(i)];
        showSide(table.get("left"), match.left, match.result == 1, look);
        showSide(table.get("right"), match.right, match.result == 2, look);
        // Mirrors the right player so that the two face each other. A layout that shows heads
        // needs no figure, hence find().
        if (Node* facing = table.get("right").find("figure")) facing->setScaleX(-facing->scaleX());
        // Id and round are copied, as the list of matches belongs to a page that is gone once the
        // server's answer has been handled.
        page->clicks().setClick(table.get("btn_replay"), [round, id = match.battle_id] {
            ixo.evt->post(PVP_CUP_RCD, {id, round});
        });
    }
    return page;
}

}  // namespace

PvpCupFinalLayer::PvpCupFinalLayer(Size size, const std::vector<CupRound>& finals)
    : View("View/PvpUI/PvpCupFinalUI.csb", size), pages_(get<PageView>("pages")) {
    const int hour = ixo.time->calendar().hour;
    for (int round = 0; round < std::min(std::ssize(ROUNDS), std::ssize(finals)); ++round)
        if (hour >= CUP_FINALS_FROM[round])
            pages_.addPage(makePage(pages_.size(), round, finals[size_t(round)]));
    showEmptyNotice(get("nothing"), pages_.pageCount() == 0, ixo.text("arena.no_finals"));
    // Done before onTurned() is set, so this jump posts no title. The controller calls postTitle()
    // itself once the layer is visible.
    if (pages_.pageCount() > 1) pages_.scrollToPage(pages_.pageCount() - 1, 0);

    pages_.onTurned([this](int) {
        showArrows();
        postTitle();
    });
    click("btn_previous", [this] { turnBy(-1); });
    click("btn_next", [this] { turnBy(1); });
    showArrows();
}

void PvpCupFinalLayer::postTitle() const {
    // The first tab has a title of its own, which a hidden layer must not replace.
    if (visible()) ixo.evt->post(PVP_CUP_TITLE, ROUNDS[pages_.page()].title);
}

void PvpCupFinalLayer::turnBy(int pages) {
    pages_.scrollToPage(std::clamp(pages_.page() + pages, 0, pages_.pageCount() - 1));
}

void PvpCupFinalLayer::showArrows() {
    get("btn_previous").setVisible(pages_.page() > 0);
    get("btn_next").setVisible(pages_.page() < pages_.pageCount() - 1);
}

}  // namespace game::pvp
