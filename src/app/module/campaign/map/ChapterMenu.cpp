/*
 * Fills the chapter list with buttons and slides it in and out at the left. A reload picks the
 * chapters, and the list then calls back to fill each cell with its picture, title, badge and
 * touches. What a touch means is left to the touched callback, which has to be set before the
 * player can press a button.
 */
#include "app/module/campaign/map/ChapterMenu.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/module/common/controls/Labels.h"
#include "app/services/ReminderChecker.h"
#include "engine/ui/Button.h"

namespace game::campaign {

using namespace engine;

namespace {

constexpr double AWAY = -250, SLIDE = 0.5, NUDGE = 0.2;
constexpr Vec2 RESTING{95, 45}, PRESSED{110, 45};

}  // namespace

ChapterMenu::ChapterMenu(Node& holder, const WorldMap& world)
    : holder_(holder),
      world_(world),
      list_(common::listIn<int>(
          holder, {.layout = "View/Pve/ChapterCell.csb", .gap = 0, .empty = std::nullopt})) {
    holder.setTouch(true);
    holder.setSwallow(Swallow::Yes);
    list_.fill = [this](View& cell, int chapter, int) { fill(cell, chapter); };
}

// cellOf() and scrollTo() take chapter n for item n - 1, so the chapters must be numbered from 1
// without gaps.
void ChapterMenu::reload(int currentChapter) {
    std::vector<int> chapters;
    for (const auto& [number, chapter] : world_.chapters())
        if (number <= currentChapter) chapters.push_back(number);
    list_.update(std::move(chapters));
}

void ChapterMenu::fill(View& cell, int chapter) {
    const WorldMap::Chapter& isle = world_.chapters().at(chapter);
    Button& button = cell.get<Button>("btn");
    button.setPicture("View/Pve/pve_btn_a" + std::to_string(chapter) + ".png");
    button.stopActions();
    button.setPosition(RESTING);
    cell.get<Label>("number").setText(std::to_string(chapter));
    common::write(cell, "title", ixo.string(isle.data.Chapter_Name), 156);
    ReminderRender::of(button).check(checker::checkChapter(chapter));

    // A cell can be filled again, so the old handler goes first; otherwise it would still answer
    // for the chapter it was made for.
    cell.clicks().unregist(button);
    cell.clicks().addTouch(button, [this, &button, chapter](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Moved) return;
        // touched comes first in the condition so that it hears the release too, not just the
        // press.
        const bool pressed = touched(chapter, phase) && phase == TouchPhase::Began;
        button.stopActions();
        button.run(pressed ? act::moveTo(NUDGE, PRESSED).ease("backOut")
                           : act::moveTo(NUDGE, RESTING).ease("backIn"));
    });
}

View* ChapterMenu::cellOf(int chapter) {
    if (chapter < 1 || chapter > std::ssize(list_.items())) return nullptr;
    scrollTo(chapter);
    return list_.cellAt(chapter - 1);
}

void ChapterMenu::showChapterMenu(bool animated, double delay) {
    // Showing a menu that already shows changes nothing, so a slide under way isn't started over.
    if (!std::exchange(showing_, true)) slideTo(0, animated, delay);
}

void ChapterMenu::hideChapterMenu(bool animated) {
    if (std::exchange(showing_, false)) slideTo(AWAY, animated, 0);
}

void ChapterMenu::slideTo(double x, bool animated, double delay) {
    holder_.stopActions();
    // showing_ must be set before this call. An animated menu is visible even on its way out, and
    // is hidden only at the end of the slide.
    holder_.setVisible(animated || showing_);
    if (!animated) return holder_.setX(x);
    holder_.run(act::sequence(act::delay(delay), act::moveTo(SLIDE, {x, 0}).ease("sineOut"),
                              showing_ ? act::show() : act::hide()));
}

}  // namespace game::campaign
