/*
 * Puts the war's own bar over the navigation strip and keeps it current. makeView() builds the bar
 * and hooks it to the clock through followWar(), init() refreshes everything at each opening, and
 * two events renew the player's ore and faction in between. Subclasses override tick() and write
 * their countdown with showText().
 */
#include "app/module/influence/InfSubController.h"

#include "app/Registry.h"
#include "app/events/InfluenceEvents.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"

namespace game::influence {

using namespace engine;

InfSubController::InfSubController(Frame frame)
    : SubController({.title = frame.title, .show_help = frame.rules.has_value()}),
      frame_(std::move(frame)) {}

std::shared_ptr<View> InfSubController::makeView() {
    constexpr double ONE_ITEM = 170;
    std::shared_ptr<View> made = SubController::makeView();
    // The ore takes the money's place, so that position is read before the money moves left: from
    // x = 600, the ore lands at 600 and the money at 430.
    Node &strip = get("strip"), &money = strip.get("info");
    warBar_ = make<View>("View/Influence/WarBar.csb", strip.size());
    warBar_->get("ore").setX(money.position().x);
    warBar_->get<Label>("lab_faction_level").setFontSize(frame_.levelSize);
    strip.add(warBar_);
    hideInfo(frame_.showTitle ? 0 : 1);
    money.setX(money.position().x - ONE_ITEM);
    followWar(*this, frame_.toRanks, [this] { tick(); });
    return made;
}

void InfSubController::init() {
    // The status comes first, since a subclass's tick() chooses its text and actions by it.
    war().updateStatus();
    showStanding();
    tick();
}

void InfSubController::onEnter() {
    for (const auto& event : {INFLUENCE_ROLE_TOTAL_MINE, INFLUENCE_LEVE_UP})
        ixo.evt->regist(this, event, [this] { showStanding(); });
}

// The help icon is asked for only when `rules` has a value, which this dereference relies on.
void InfSubController::onBtnHelpClick() { openRules(*frame_.rules); }

void InfSubController::showStanding() {
    const bool shown = frame_.showTitle && war().if_data;
    for (const char* part : {"ore", "faction"}) warBar_->get(part).setVisible(shown);
    if (!shown) return;
    write(*warBar_, "lab_ore", oreText(), 110);
    write(*warBar_, "lab_faction_level", ixo.text("influence.faction_level", war().level()));
    showEmblem(warBar_->get("emblem"), war().if_data->index);
}

void InfSubController::tick() {
    showText(toCountTime(double(war().openTime - ixo.time->nowtime()), true) +
             ixo.text("influence.phase_ends_ending"));
}

void InfSubController::showText(const std::string& text) { write(*warBar_, "lab_countdown", text); }

}  // namespace game::influence
