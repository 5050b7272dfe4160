/*
 * Puts one card for each day on a ring, with today's in front and in colour and the others grayed.
 * show() builds the cards afresh from the state it is given, and the ring then reports which card
 * is chosen, so that the text below follows it. Days count from 1 and ring positions from 0, hence
 * the steps of one between them.
 */
#include "app/module/challenge/trials/DevilTrialsSelectUIController.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/common/icons/BaseIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::challenge {

using namespace engine;

namespace {

std::string wordsAbout(int day) {
    return ixo.string(ixo.data->constants().PVE_PERSONAL_BOSS.at(size_t(day - 1)));
}

}  // namespace

void DevilTrialsSelectUIController::show(const DevilTrial& dtinfo, int day) {
    // Has to be set before the cards are built, since addCard() compares each day with it.
    today_ = day;
    // show() can run again with newer data, and the old cards would otherwise stay among the new.
    view().get("center").removeChildren();
    std::vector<Node*> cards;
    for (int each = 1; each <= TRIAL_DAYS; ++each)
        cards.push_back(&addCard(each, dtinfo.openOn(each)));
    ring_.setCoverParams({.touch_panel = &view().get("touch_panel"),
                          .center_items = cards,
                          .h_radius = 400,
                          .v_radius = 100,
                          .onSelected = [this](int index) { showWordsAbout(index + 1); }});
    ring_.coverRotateTo(today_ - 1, false);
    showWordsAbout(today_);
}

Node& DevilTrialsSelectUIController::addCard(int day, int difficulty) {
    const auto card = make<View>("View/Pve/DevilTrialsSelectCell.csb");
    card->setName("day_" + std::to_string(day));
    card->setAnchor(anchor::CENTER);
    Sprite& picture = card->get<Sprite>("img");
    picture.setPicture("View/Pve/Devil/" + std::to_string(day) + ".png");
    common::setGrayed(picture, day != today_);
    card->get("today").setVisible(day == today_);
    // Shows how far that day's devil has been opened, not which difficulty was last fought.
    card->get<Label>("txt").setText(
        ixo.text("trials.difficulty_of", difficulty, TRIAL_DIFFICULTIES));
    card->click("btn", [this, day] { onCard(day); });
    view().get("center").add(card);
    return *card;
}

void DevilTrialsSelectUIController::showWordsAbout(int day) {
    view().get<Label>("des").setText(wordsAbout(day));
}

void DevilTrialsSelectUIController::onCard(int day) {
    // A card at the side only turns to the front; it takes a tap on the front card to act. Day 3
    // sits at position 2: if it is in front and today is day 3, the difficulties open, and on
    // another day its description appears as a tip.
    if (!ring_.inFront(day - 1))
        ring_.coverRotateTo(day - 1);
    else if (day == today_)
        ixo.game->openUI(PVE_DEVIL_TRIALS_LEVEL);
    else
        ixo.game->showTip(wordsAbout(day));
}

}  // namespace game::challenge
