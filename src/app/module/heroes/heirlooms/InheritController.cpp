/*
 * Runs the screen where heirlooms are woken and enchanted. init asks for the list and opens a slot
 * once it has come; showSlot then shows the conditions of a sleeping heirloom or the attributes of
 * a woken one. An enchantment leaves its changes in result_, and until the player keeps or
 * discards them the same two buttons stand for that choice. busy() holds back a second awakening,
 * enchantment or decision while one is waiting, and the replies to the last two are ignored if
 * another slot has been opened meanwhile.
 */
#include "app/module/heroes/heirlooms/InheritController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/HeirloomRules.h"
#include "app/config/table/Tables.h"
#include "app/events/ClockEvents.h"
#include "app/events/HeroesEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/common/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/heirlooms/HeirloomArt.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "engine/ui/Bar.h"
#include "net/Nets.h"

namespace game::heirlooms {

using namespace engine;
using namespace common;

namespace {

// The layout has this many lines for conditions and as many for attributes, cond_1 to cond_5 and
// attri_1 to attri_5.
constexpr size_t ROWS = 5;
constexpr int MATERIALS = 3;
constexpr Color GOLD{255, 224, 125}, GAIN{0, 255, 0}, LOSS{255, 0, 0};
constexpr double UNLOCK_AFTER = 0.5, POPUP_AFTER = 1.3, BAR_FLASH = 1;
constexpr double COST_STEP = 122, COST_ICON = 32;

// Names in the layout count from 1 and the loops here from 0, so "cond_" with index 0 gives
// "cond_1".
std::string numbered(const char* name, size_t index) { return name + std::to_string(index + 1); }

/// 0 where a reply has brought too few.
int entry(const std::vector<int>& values, size_t index) {
    return index < values.size() ? values[index] : 0;
}

// Read afresh at each call, which lets awaken take it once before the request and once after the
// reply.
int64_t teamPower() { return ixo.user->formation.pve.power; }

/// A second tap before the reply would pay twice.
bool busy() {
    return std::ranges::any_of(std::array{"inherit.awake", "inherit.add", "inherit.save"},
                               [](const char* keyword) { return nets.socket.waits(keyword); });
}

std::string costPicture(int64_t item) {
    if (item == ITEM_COIN_ID) return "View/Common/img/common_img_coin_50.png";
    if (item == ITEM_DIAMOND_ID) return "View/Common/img/common_img_diamond_50.png";
    return itemPicture(item);
}

}  // namespace

InheritController::InheritController()
    : SubController(
          {.title = "View/Common/txt/inherit_title.png", .show_help = true, .exit = true}) {}

void InheritController::viewDidLoad() {
    slots_ = &listIn<int64_t, InheritCell>(
        view().get("n_list"), {.gap = 0, .arrow = "View/Common/img/common_img_arrow.png"});
    slots_->tapped = [this](int64_t slot, int) { select(slot); };
    // The selection is compared only while a cell is being filled, so a change of slot_ stays
    // unseen until the list is redrawn.
    slots_->fill = [this](InheritCell& cell, int64_t slot, int) {
        cell.setData(slot, ixo.inherit->allInherit[slot].active, slot == slot_);
    };
    for (int material = 1; material <= MATERIALS; ++material)
        view().click("choice_" + std::to_string(material),
                     [this, material] { chooseMaterial(material); });
    view().click("btn_awake", [this] { awaken(); });
    // This button and the next change their meaning with result_: without one they enchant, with
    // one they give it up or keep it. showButtons writes the captions by the same test, and the
    // two have to stay in step.
    view().click("btn_one",
                 [this] { result_.empty() ? enchant(Enchant::SINGLE) : askToDiscard(); });
    view().click("btn_ten", [this] { result_.empty() ? enchant(Enchant::BATCH) : decide(true); });
    view().click("btn_source",
                 [this] { ixo.game->openUI(DROP_DETAIL, {.item = {cost().at(0).id}}); });
    // Its sources, a purchase or a sweep may bring more while the screen lies below them.
    watchHoldings(view().get("enchanting"), [this] {
        // slot_ is 0 until the list has come, and a sleeping heirloom shows no materials that
        // could be out of date.
        if (slot_ && heirloom().active) showMaterial();
    });
}

void InheritController::init() {
    // Noted before the request goes out. A screen that already shows a slot, as after a new login
    // or at the change of day, keeps it and has its list updated in place; otherwise the list is
    // shown anew and the first slot opens.
    const bool reconnected = inScene() && slot_;
    ixo.inherit->updateInheritList(weakly(this, [this, reconnected] {
        std::vector<int64_t> slots;
        for (const auto& [slot, heirloom] : ixo.inherit->allInherit) slots.push_back(slot);
        if (slots.empty()) return;
        const int64_t first = slots.front();
        reconnected ? slots_->update(std::move(slots)) : slots_->show(std::move(slots));
        // The slot that was left open keeps a result that is paid for.
        reconnected || slot_ == first ? showSlot() : select(first);
    }));
}

void InheritController::onEnter() {
    ixo.evt->regist(this, UPDATE_FIGHT_POWER, [this] { showPower(); });
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { init(); });
}

void InheritController::onExit() {
    stopActions();
    ixo.evt->post(ARTIFACTLISTUI_ONEXIT);
}

void InheritController::onBtnHelpClick() { ixo.game->openUI(INHERIT_RULER); }

const InheritData::Heirloom& InheritController::heirloom() const {
    return ixo.inherit->allInherit[slot_];
}

// material_ runs from 1 to MATERIALS, so choice 2 reads Upgrade[1], which is the key of the row
// that lists what is to be paid. It needs a slot_ that has been set.
const std::vector<ItemCount>& InheritController::cost() const {
    const auto& ways = ixo.data->get<InheritRow>(slot_).Upgrade;
    return ixo.data->get<Inherit_UpgradeRow>(ways[size_t(material_ - 1)]).ITEM;
}

// slot_ changes first, so dropResult deals with what is still undecided on the heirloom being
// opened, not on the one being left.
void InheritController::select(int64_t slot) {
    slot_ = slot;
    dropResult();
    showSlot();
}

// A result belongs to the material it was made with, so it goes before the other one is shown.
// showAttributes also clears the marks of change and goes on to the cost and the buttons, which
// depend on the material.
void InheritController::chooseMaterial(int material) {
    material_ = material;
    dropResult();
    showAttributes();
}

// ---- what it shows -----------------------------------------------------------------------------

void InheritController::showSlot() {
    const InheritRow& row = ixo.data->get<InheritRow>(slot_);
    const bool active = heirloom().active;
    // Moves the mark of selection, and shows a slot as active once it has been woken.
    slots_->redraw();
    view().get<Label>("t_name").setText(ixo.string(row.String));
    view().get<Label>("t_describe").setText(ixo.string(row.Describe));
    view().get("conditions").setVisible(!active);
    view().get("enchanting").setVisible(active);
    view().get("power").setVisible(active);
    showPower();
    ex::set(view().get("i_still"),
            op().img("View/Inherit/big_icon_" + std::to_string(slot_) + ".png").visible(!active));
    // Emptied in both cases, or the art of the heirloom shown before would stay behind a sleeping
    // one.
    view().get("n_art").removeChildren();
    if (!active) return showConditions();
    showHeirloom(view().get("n_art"), slot_);
    showAttributes();
}

void InheritController::showPower() {
    powerIn(view().get("n_pow"), {.pow = teamPower()}, {PowAlign::CENTERED, 10});
}

void InheritController::showConditions() {
    const InheritRow& row = ixo.data->get<InheritRow>(slot_);
    const TextId notes[ROWS] = {row.Note_1, row.Note_2, row.Note_3, row.Note_4, row.Note_5};
    // Read by index without a check of its length, so it has to hold an entry for each of the ROWS
    // lines.
    const auto& met = heirloom().conditions;
    for (size_t i = 0; i < ROWS; ++i) {
        const Node& line = view().get(numbered("cond_", i));
        ex::set(line.get("txt"), op().str(ixo.string(notes[i])).strColor(met[i] ? GOLD : WHITE));
        line.get("met").setVisible(met[i]);
        line.get("unmet").setVisible(!met[i]);
    }
    // A single unmet condition is enough to grey the button.
    ex::gray(view().get("btn_awake"), std::ranges::count(met, false) > 0);
    view().get("n_price").setVisible(row.Diamond > 0);
    priceIn(view().get("n_price"), {ITEM_DIAMOND_ID, row.Diamond});
}

// Sets each line to the current value out of its maximum, with the undecided change from result_
// beside it. With no result entry() gives 0 throughout and the changes are hidden, so the same
// method serves before an enchantment, after it and after the decision.
void InheritController::showAttributes() {
    const auto attributes = InheritData::attributesOf(slot_);
    bool maxed = true;
    for (size_t i = 0; i < ROWS; ++i) {
        const Node& line = view().get(numbered("attri_", i));
        const int value = entry(heirloom().value, i), most = attributes[i].max_attri;
        const int change = entry(result_, i);
        // A value of 30 out of 120 fills the bar to 25 percent. One at or above the maximum counts
        // as full and skips the division, which also covers a maximum of 0 with a value of 0.
        const bool full = value >= most;
        maxed &= full;
        line.get<Label>("name").setText(attributes[i].name);
        line.get<Label>("value").setText(full ? "MAX" : std::to_string(value));
        line.get<Label>("max").setText("/" + std::to_string(most));
        ex::set(line.get("bar"),
                op().img(full ? "View/Inherit/loading3.png" : "View/Inherit/loading2.png")
                    .percent(full ? 100 : 100.0 * value / most));
        // Only a gain needs its sign added, since a negative number brings its own.
        ex::set(line.get("change"), op().str((change > 0 ? "+" : "") + std::to_string(change))
                                        .strColor(change > 0 ? GAIN : LOSS)
                                        .visible(change != 0));
    }
    // maxed holds only if all five lines are full; one with room left keeps both buttons and their
    // counters in use.
    for (const char* button : {"btn_one", "btn_ten"}) ex::gray(view().get(button), maxed);
    for (const char* label : {"t_one", "t_ten"}) view().get(label).setVisible(!maxed);
    showMaterial();
}

// Also called on its own when holdings change, so whatever depends on the stock or the chosen
// material is refreshed from here without touching the attributes.
void InheritController::showMaterial() {
    view().get("i_check").setX(view().get("choice_" + std::to_string(material_)).position().x);
    view().get<Label>("t_base").setText(itemName(ITEM_INHERIT_ID) + " " +
                                        std::to_string(held(ITEM_INHERIT_ID)));
    itemIconIn(view().get("n_base"), {.data = {ITEM_INHERIT_ID}, .enableTipOnScreen = true})
        .gradeEffect()
        .setVisible(false);
    showCost();
    showButtons();
}

void InheritController::showCost() {
    Node& row = view().get("n_cost");
    row.removeChildren();
    // Centres the costs around 0: two of them start at -122 and 0, the first with its icon at -106
    // and its count at -70. The icon is 32 wide, which leaves a gap of 4 before the text.
    double x = -COST_STEP * double(cost().size()) / 2;
    for (const auto& [item, count] : cost()) {
        const ex::Op placed = op().anchor(LEFT_CENTER).to(row);
        ex::sprite(placed.with(op().img(costPicture(item)).size(COST_ICON, COST_ICON).x(x + 16)));
        ex::label(placed.with(
            op().str("x" + std::to_string(count)).fontSize(20).strColor(GOLD).x(x + 52)));
        x += COST_STEP;
    }
}

// Has to run after each change of result_, as the captions tell the player what the next tap does.
void InheritController::showButtons() {
    const bool pending = !result_.empty();
    const int times = ixo.inherit->leftTimes(slot_, material_);
    write(view(), "btn_one", ixo.text(pending ? "common.give_up" : "inherit.enchant_once"));
    write(view(), "btn_ten",
          pending ? ixo.text("inherit.keep_result") : ixo.text("inherit.enchant_times", times));

    // These counts depend on the slot and the kind of enchantment, whereas the number in the
    // caption of btn_ten depends on the slot and the material.
    const EnchantLimit& limit = ixo.data->constants().INHERIT_LIMIT;
    const auto left = [this](Enchant how, int most) {
        return ixo.text("inherit.left_of", ixo.inherit->leftInheritTimes(slot_, how), most);
    };
    view().get<Label>("t_one").setText(left(Enchant::SINGLE, limit.one));
    view().get<Label>("t_ten").setText(left(Enchant::BATCH, limit.ten));
}

// ---- what it does ------------------------------------------------------------------------------

void InheritController::awaken() {
    if (busy() || heirloom().active) return;
    // The power is taken at the tap, because by the time of the reply it may already include the
    // woken heirloom.
    const auto celebrate = [this, slot = slot_, before = teamPower()] {
        if (!inScene()) return;
        flash(view().get("n_awake"), "jihuo_Add", POPUP_AFTER);
        // The player may have opened another slot during the delay; then only the list is redrawn,
        // and the open slot stays as it is.
        after(UNLOCK_AFTER, [this, slot] { slot == slot_ ? showSlot() : slots_->redraw(); });
        after(POPUP_AFTER, [before] {
            ixo.game->openUI(INHERIT_SUCCESS_POP, {before, teamPower()});
        });
    };
    ixo.inherit->activeArtifact(slot_, weakly(this, celebrate));
}

// The changes are read from the heirloom when the reply comes, not passed to the callback. If
// another slot is open by then they stay in curEffects, where dropResult finds them once this
// heirloom is selected again.
void InheritController::enchant(Enchant how) {
    if (busy()) return;
    ixo.inherit->enChanting(slot_, material_, how, weakly(this, [this, slot = slot_] {
                                if (slot != slot_) return;
                                result_ = heirloom().curEffects;
                                showAttributes();
                            }));
}

void InheritController::askToDiscard() {
    // Only a result that atrifactPerfect singles out is worth a question; others are given up at
    // once.
    if (!ixo.inherit->atrifactPerfect(slot_)) return decide(false);
    ixo.game->confirm("common.please_note", ixo.text("inherit.ask_give_up_good"),
                      weakly(this, [this] { decide(false); }));
}

// Settles the undecided result either way. The lines flash only if it is kept, in one effect for a
// gain and another for a loss, and a line without change stays still.
void InheritController::decide(bool keep) {
    if (busy()) return;
    const auto decided = [this, keep, slot = slot_] {
        if (slot != slot_) return;
        for (size_t i = 0; keep && i < ROWS; ++i)
            if (const int change = entry(result_, i))
                flash(view().get(numbered("attri_", i)).get("n_eff"),
                      change > 0 ? "fumo_huan_Add" : "fumo_hong_Add", BAR_FLASH);
        // Cleared only after the loop, which still reads the changes, and before showAttributes,
        // which would otherwise show them again and leave the buttons as a choice.
        result_.clear();
        showAttributes();
    };
    ixo.inherit->saveEffect(slot_, keep, weakly(this, decided));
}

// Looks at curEffects and not at result_, so it also finds a result left from an earlier visit.
// While another request is waiting nothing is sent, and only the local copy goes.
void InheritController::dropResult() {
    result_.clear();
    if (!heirloom().curEffects.empty() && !busy()) ixo.inherit->saveEffect(slot_, false, [] {});
}

}  // namespace game::heirlooms
