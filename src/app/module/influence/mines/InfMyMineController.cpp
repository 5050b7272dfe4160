/*
 * Runs the player's home screen of the war with three tabs: the mine's pages, the faction and its
 * boxes. The tab bar calls showTab, which reveals one panel and redraws it from the war's state.
 * The mine's pages are the exception, as buildPages makes them in init. Events registered in
 * onEnter redraw single parts later, whichever tab is open. The boxes tab also carries a dot for a
 * free box, which showDot keeps up to date.
 */
#include "app/module/influence/mines/InfMyMineController.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "app/events/InfluenceEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/mines/InfMinePage.h"
#include "engine/draw/Progress.h"
#include "engine/ui/PageView.h"

namespace game::influence {

using namespace engine;

namespace {

// Numbered from 1 in the order of the tab titles. The same numbers form the names panel_1 to
// panel_3, so all three must change together.
enum Tab { MINES = 1, FACTION, BOXES };
// Limits the cells in the list, not the boxes owned.
constexpr int64_t MOST_BOXES = 100;

// Without faction data this gives a default record, so callers can draw without checking. It
// returns a copy, and changing that does not touch the war's state.
WarFaction faction() { return war().if_data.value_or(WarFaction()); }

}  // namespace

InfMyMineController::InfMyMineController()
    : SubController({.title = "View/Common/txt/influence_title.png", .show_help = true}) {}

void InfMyMineController::viewDidLoad() {
    tabs_ = &common::tabsIn(view().get("tabs"),
                            {.titles = {ixo.text("influence.my_mine"),
                                        ixo.text("influence.faction"), ixo.text("influence.boxes")},
                             .changed = [this](int tab) { showTab(tab); }});
    view().click("btn_tab_help", [this] {
        // The button is hidden on the mine tab, so two cases are enough here.
        openRules(tabs_->selected() == FACTION ? InfRules::FACTION : InfRules::BOXES);
    });
    view().click("btn_previous", [this] { turnPage(-1); });
    view().click("btn_next", [this] { turnPage(1); });
    // Covers turns made by swiping as well as by the arrow buttons, so turnPage need not redraw
    // the arrows.
    view().get<PageView>("pages").onTurned([this](int) { showArrows(); });
    view().click("btn_donate", [this] { donate(); });
    view().click("btn_contents", [] { ixo.game->openUI(INF_REWARD, {RewardOptions::BOXES}); });

    boxes_ = &common::listIn<int64_t>(view().get("boxes"), {.layout = "View/Influence/boxCell.csb",
                                                            .columns = 6,
                                                            .empty = ixo.text("influence.no_boxes"),
                                                            .arrow = picture("arrow")});
    boxes_->fill = [this](View& cell, int64_t box, int) {
        showBox(cell.get("btn_box"), box);
        cell.click("btn_box", [this, box] { openBox(box); });
    };
    followWar(*this, true);
}

void InfMyMineController::init() {
    tabs_->select(MINES);
    buildPages();
}

void InfMyMineController::onEnter() {
    // The donation window posts this event and the next one after a gift, which updates the
    // faction's progress and the ore here.
    ixo.evt->regist(this, INFLUENCE_LEVE_UP, [this] { showFaction(); });
    ixo.evt->regist(this, INFLUENCE_ROLE_TOTAL_MINE, [this] { showOutput(); });
    ixo.evt->regist(this, INFLUENCE_NEWBOX, [this] { showBoxes(); });
    ixo.evt->regist(this, INFLUENCE_FREETIMES, [this] { showDot(); });
    showDot();
}

void InfMyMineController::onBtnHelpClick() { openRules(InfRules::WAR); }

void InfMyMineController::showTab(int tab) {
    for (const int each : {MINES, FACTION, BOXES})
        view().get("panel_" + std::to_string(each)).setVisible(each == tab);
    view().get("btn_tab_help").setVisible(tab != MINES);
    if (tab == MINES) showOutput();
    if (tab == FACTION) showFaction();
    if (tab == BOXES) showBoxes();
}

// ---- The mine

void InfMyMineController::showOutput() {
    write(view(), "lab_ore", ixo.text("influence.ore_is") + oreText());
    write(view(), "lab_total",
          ixo.text("influence.output_is") + perHour(war().getTotalProduction()));
}

/// As far as the page with the next stage.
void InfMyMineController::buildPages() {
    constexpr int64_t EACH = InfMinePage::STAGES;
    PageView& pages = view().get<PageView>("pages");
    while (pages.pageCount() > 0) pages.removePage(pages.pageCount() - 1);
    const InfluenceState::Stages stages = war().getStageID();
    // Rounds up to the end of a page of five, and a finished page opens the following one: current
    // 7 gives 7 + 5 - 2 = 10, and current 10 gives 10 + 5 - 0 = 15. This relies on pages ending at
    // stage ids divisible by five.
    const int64_t last = stages.current + EACH - stages.current % EACH;
    const std::vector<const Stage_InfluenceRow*> track = influenceTrack(*ixo.data);
    // Takes five stages at a time while the fifth is within last. The size is tested first because
    // rest[EACH - 1] may not be read in a shorter remainder, and fewer than five stages left at
    // the end get no page.
    for (std::span rest(track); std::ssize(rest) >= EACH && rest[EACH - 1]->Stage_ID <= last;
         rest = rest.subspan(EACH))
        pages.addPage(make<InfMinePage>(rest.first(EACH), stages.next));
    // Opens at the last page built, the furthest the player has reached.
    pages.scrollToPage(pages.pageCount() - 1, 0);
    showArrows();
}

void InfMyMineController::turnPage(int by) {
    PageView& pages = view().get<PageView>("pages");
    pages.scrollToPage(std::clamp(pages.page() + by, 0, pages.pageCount() - 1));
}

// Of three pages, the first shows just the next arrow, the middle one both, and the last just the
// previous one.
void InfMyMineController::showArrows() {
    const PageView& pages = view().get<PageView>("pages");
    view().get("btn_previous").setVisible(pages.page() > 0);
    view().get("btn_next").setVisible(pages.page() < pages.pageCount() - 1);
}

// ---- The faction

void InfMyMineController::showFaction() {
    const WarFaction own = faction();
    // No level row means no experience is needed, which is treated like a full bar below.
    const int64_t needed = war().levelRow() ? war().levelRow()->Exp : 0;
    // The test avoids a division by zero. With 30 of 120 the bar stands at 25 percent.
    view().get<Progress>("exp").setPercent(needed > 0 ? 100.0 * double(own.exp) / double(needed)
                                                      : 100);
    write(view(), "lab_exp", std::to_string(own.exp) + "/" + std::to_string(needed));
    write(view(), "lab_faction", InfluenceState::getInfNameData(own.index));
    write(view(), "lab_level", ixo.text("influence.level", own.level));
    showEmblem(view().get("emblem"), own.index);
    write(view(), "lab_feature", InfluenceState::getInfBuffStr(own.index, true), 440);
    write(view(), "lab_given", std::to_string(war().role_data.total_contribute));
    write(view(), "lab_stock", oreText());

    // Zero stands for the highest level: the texts about the next level are emptied and the donate
    // button turns gray.
    const int more = war().addPercent();
    write(view(), "txt_name_0", ixo.text(more ? "influence.next_level" : "influence.max_level"));
    write(view(), "lab_more", more ? ixo.text("influence.room_for_ore", more) : "");
    write(view(), "lab_for_all", more ? ixo.text("influence.members_benefit") : "");
    ex::gray(view().get("btn_donate"), more == 0);
}

void InfMyMineController::donate() {
    // Checked here too, since graying the button is a matter of looks and a tap should get an
    // explanation.
    if (war().maxInfLevel()) return ixo.game->showTip(ixo.text("influence.highest_faction_level"));
    // The donation window calls this after its own delay, by which time this screen may be gone,
    // hence the weak callback.
    ixo.game->openUI(INF_DONATE, {weakly(this, [this] {
                         Node& light = view().get("exp_light");
                         // Removes the effect of an earlier donation, so that repeated gifts do
                         // not pile up nodes.
                         light.removeChildren();
                         playEffect(light, "shili_js_Add", {.loop = false});
                         showFaction();
                     })});
}

// ---- The boxes

void InfMyMineController::showBoxes() {
    const int free = war().freeOpeningsLeft();
    const std::optional<int> cost = war().openBoxCost();
    // The diamond belongs to a paid opening, so it shows when no free one is left and a price
    // exists.
    view().get("diamond").setVisible(free <= 0 && cost);
    view().get("lab_openings").setVisible(cost.has_value());
    write(view(), "lab_openings",
          free > 0 ? ixo.text("influence.free_boxes") + std::to_string(free) + "/" +
                         std::to_string(ixo.data->constants().INFLUENCE_BOX)
                   : ixo.text("influence.next_box_in") + std::to_string(cost.value_or(0)));
    // Must follow the writing of the label, whose right edge moves with the length of its text.
    view().get("diamond").setX(view().get("lab_openings").boundingBox().right() + 4);

    std::vector<int64_t> boxes;
    // Makes one cell per box, not per kind, up to 100 in all: counts of 60 and 70 give 60 and then
    // 40 cells. A negative count adds none. The loop binds to a member of the temporary record,
    // which keeps that record alive until the loop ends.
    for (const ItemCount& kind : faction().item_list)
        boxes.insert(boxes.end(),
                     size_t(std::clamp<int64_t>(kind.count, 0, MOST_BOXES - std::ssize(boxes))),
                     kind.id);
    boxes_->update(std::move(boxes));
    // Opening a box can use up a free opening, so the dot is checked along with the list.
    showDot();
}

void InfMyMineController::showDot() { tabs_->setDot(BOXES, war().freeBoxWaits()); }

void InfMyMineController::openBox(int64_t box) {
    // Shared by the free and the paid path. The redraw is weak because the answer may arrive after
    // the screen has closed.
    const auto open = [box, redraw = weakly(this, [this] { showBoxes(); })] {
        war().openBox(box, redraw);
    };
    // Free openings go first and need no confirmation. After them a missing price means that no
    // opening is left, and otherwise the user must agree to the price.
    if (war().freeOpeningsLeft() > 0) return open();
    const std::optional<int> cost = war().openBoxCost();
    if (!cost) return ixo.game->showTip(ixo.text("influence.no_openings_left"));
    ixo.game->confirm("common.please_note", ixo.text("influence.ask_buy_box", *cost), open);
}

}  // namespace game::influence
