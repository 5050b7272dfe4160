/*
 * Lists the difficulties of one cat and starts a fight or a sweep on the chosen one. init builds
 * the proxy for the cat that the screen was opened with and fills the list; updateItems then picks
 * the last playable gate, and does so again on each EDEN_SYNCED. Both the automatic choice and a
 * tap on a row end in select, which keeps a copy of the gate and redraws everything that depends
 * on it.
 */
#include "app/module/challenge/eden/EdenDifficultyController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/rulers/Options.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::eden {

using namespace engine;

namespace {

// The two remaining states, NEVER and LOCKED, are the ones that onRow answers with a tip.
bool isPlayable(GateState state) { return state == GateState::CLEARED || state == GateState::OPEN; }

// The name may contain a subfolder: "diffs/diff_icon" with 3 gives
// View/EdenUI/gate/diffs/diff_icon_3.png.
std::string picture(const char* name, int number) {
    return formatText("View/EdenUI/gate/{1}_{2}.png", name, number);
}

}  // namespace

// A row keeps no gate of its own: show dresses it from outside, and the list's fill attaches the
// click.
class DifficultyRow : public View {
public:
    DifficultyRow() : View("View/EdenUI/gate/DifficultyItem.csb") {
        // Moves are skipped so that the pressed look stays while the finger slides; each phase
        // other than Began and Moved takes it away.
        clicks().addTouch(get("selectButton"), [this](TouchPhase phase, const Touch&) {
            if (phase != TouchPhase::Moved)
                get("pressImage").setVisible(phase == TouchPhase::Began);
        });
    }

    void show(const EdenData& gate, bool selected) const {
        const GateState state = getEdenOpen(gate.edenid);
        get<Label>("titleText").setText(gate.stagename);
        get<Sprite>("titleImage").setPicture(picture("diffs/diff_icon", gate.diff));
        get<Sprite>("diffImage").setPicture(picture("diffs/diff_banner", gate.diff));
        get("lockImage").setVisible(!isPlayable(state));
        get("passIcon").setVisible(state == GateState::CLEARED);
        get("nextImage").setVisible(state == GateState::OPEN);
        get("lightImage").setVisible(selected);
    }
};

EdenDifficultyController::EdenDifficultyController()
    : SubController({.title = "View/EdenUI/gate/eden_gate_img_title.png",
                     .show_money = false,
                     .show_help = true,
                     .clean = true}) {}

void EdenDifficultyController::viewDidLoad() {
    list_ = &common::listIn<EdenData, DifficultyRow>(view().get("listView"));
    // Gates are compared by id because selected_ is a copy, not a pointer into the list. The click
    // captures the gate by value, since it fires long after this reference has ended.
    list_->fill = [this](DifficultyRow& row, const EdenData& gate, int) {
        row.show(gate, selected_ && selected_->edenid == gate.edenid);
        row.click("selectButton", [this, gate] { onRow(gate); });
    };
    // mayChallenge is false without a selection, so it also guards the dereference here and in the
    // sweep button below.
    view().click("fightButton", [this] {
        if (mayChallenge()) proxy_.fight(*selected_);
    });
    view().click("wipeButton", [this] {
        if (mayChallenge()) proxy_.wipe(*selected_);
    });
}

void EdenDifficultyController::init() {
    const DifficultyOptions& kind = arguments(EDEN_DIFFICULTY);
    proxy_ = EdenProxy(kind);
    setTitle(picture("eden_gate_img_title", int(kind.type)));
    view().get<Sprite>("catImage").setPicture(picture("portrait", int(kind.type)));
    // The list must be filled before updateItems, which searches its items for the gate to select.
    list_->show(proxy_.getConfs());
    updateItems();
}

void EdenDifficultyController::onEnter() {
    ixo.evt->regist(this, EDEN_SYNCED, [this] { updateItems(); });
}

void EdenDifficultyController::onBtnHelpClick() {
    using namespace common;
    constexpr Screen<> RULES[] = {EDEN_COIN_RULER, EDEN_EXP_RULER, EDEN_RUN_RULER,
                                  EDEN_DIAMOND_RULER};
    // The cat's number counts from 1, so type 1 opens the first rule screen, and the array's order
    // must follow that numbering. A type of 0 wraps round to a huge unsigned value and fails the
    // bounds check.
    const size_t kind = size_t(arguments(EDEN_DIFFICULTY).type) - 1;
    if (kind < std::size(RULES)) ixo.game->openUI(RULES[kind]);
}

Controller::GuideButton EdenDifficultyController::getGuideButton(std::string_view name) {
    if (name == "diff_1_btn") return {&view(), &view().get("fightButton")};
    return SubController::getGuideButton(name);
}

// Runs on every sync, so a gate that the player picked by hand gives way to the hardest playable
// one.
void EdenDifficultyController::updateItems() {
    constexpr int ROWS_ABOVE = 2;
    const CatToday today = proxy_.getTimes();
    view().get<Label>("timesText").setText(today.leftText());
    // The buttons change only their look and still take clicks, so that mayChallenge can tell why
    // nothing starts.
    for (const char* button : {"fightButton", "wipeButton"})
        view().get(button).setBright(today.anyLeft());

    // The last playable gate wins, which makes it the hardest only while the list runs from easy
    // to hard.
    std::optional<EdenData> hardest;
    for (const EdenData& gate : list_->items())
        if (isPlayable(getEdenOpen(gate.edenid))) hardest = gate;
    select(hardest);
    // Leaves two rows above the chosen one: difficulty 5 scrolls to row 5 - 1 - 2 = 2, and
    // difficulty 2 would give -1, which becomes 0.
    if (hardest) list_->scrollTo(std::max(hardest->diff - 1 - ROWS_ABOVE, 0));
}

void EdenDifficultyController::onRow(const EdenData& gate) {
    const GateState state = getEdenOpen(gate.edenid);
    if (state == GateState::NEVER) return ixo.game->showTip(ixo.text("eden.difficulty_not_built"));
    // A locked gate must carry a level, as it is read without a test.
    if (state == GateState::LOCKED)
        return ixo.game->showTip(ixo.text("eden.opens_at_leader_level", *gate.level));
    select(gate);
}

// An empty gate clears the choice and shows noneText instead of the details. The redraw has to
// follow the assignment, because the rows read selected_ for their highlight.
void EdenDifficultyController::select(std::optional<EdenData> gate) {
    selected_ = std::move(gate);
    list_->redraw();
    view().get("selection").setVisible(selected_.has_value());
    view().get("noneText").setVisible(!selected_);
    view().get("times").setVisible(selected_.has_value());
    if (!selected_) return;

    view().get<Sprite>("selectIcon").setPicture(picture("diffs/diff_icon", selected_->diff));
    view().get<Label>("selectText").setText(selected_->stagename);
    std::vector<IconData> drops;
    for (const ItemCount& drop : selected_->drops) drops.push_back(iconOf(drop.id));
    common::rewardsIn(view().get("itemNode"), std::move(drops),
                      {.scale = 0.8, .gap = 8, .align = anchor::LEFT_CENTER});
    // Only a cleared gate can be swept; an open one must be fought first.
    view().get("wipeButton").setVisible(getEdenOpen(selected_->edenid) == GateState::CLEARED);
}

bool EdenDifficultyController::mayChallenge() const {
    if (!selected_) return false;
    if (proxy_.getTimes().anyLeft()) return true;
    ixo.game->showTip(ixo.text("common.no_fights_left"));
    return false;
}

}  // namespace game::eden
