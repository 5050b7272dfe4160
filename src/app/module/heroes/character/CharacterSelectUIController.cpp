/*
 * Lets the player pick heroes from a grid and hands the picks to the caller's onSelect.
 * viewDidLoad builds the grid and its cell painter; init then gathers leader and pets, filters and
 * sorts them and marks those chosen at first. Picks are kept as grid positions, so they hold good
 * only while heroes_ keeps its order. A tap goes through choose, which changes the set and
 * redraws; confirm turns positions back into records.
 */
#include "app/module/heroes/character/CharacterSelectUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/Options.h"
#include "engine/base/Errors.h"

namespace game::character {

using namespace common;

constexpr int COLUMNS_OF_GRID = 8;
constexpr double VACANT_OPACITY = 60;

void SelectUIController::adjust(ScreenOptions& options) {
    options.viewTransition = ViewTransition::MOVE_DOWN;
}

void SelectUIController::viewDidLoad() {
    view().click("btn_cancel", [this] { popSelf(); });
    view().click("btn_confirm", [this] { confirm(); });
    grid_ = &listIn<IconData>(
        view().get("table"),
        {.layout = "View/Character/SelectCell.csb", .columns = COLUMNS_OF_GRID, .gap = 0});
    grid_->tapped = [this](const IconData&, int position) { choose(position); };
    grid_->fill = [this](View& cell, const IconData& hero, int position) {
        const bool chosen = chosen_.contains(position);
        charIconIn(cell.get("icon"), {.data = hero, .showBgIfNoData = true}).select(chosen);
        cell.get("icon").setOpacity(hero.empty() ? VACANT_OPACITY : 255);
        cell.get("mark").setVisible(chosen);
    };
}

void SelectUIController::init() {
    const SelectOptions& options = arguments(CHARACTER_SELECT);
    heroes_ = {ixo.user->leader};
    heroes_.insert(heroes_.end(), ixo.user->pets.list.begin(), ixo.user->pets.list.end());
    if (options.validFunc) std::erase_if(heroes_, std::not_fn(options.validFunc));
    // Stable, so heroes that sortFunc ranks equal keep their order: leader first, then pets as
    // listed.
    if (options.sortFunc) std::ranges::stable_sort(heroes_, options.sortFunc);

    chosen_.clear();
    for (size_t i = 0; i < heroes_.size(); ++i)
        if (std::ranges::count(options.selects, heroes_[i].id)) chosen_.insert(int(i));
    // Vacant cells fill up the last row: 13 heroes give 16 cells.
    std::vector<IconData> icons = iconsOf(heroes_);
    while (icons.size() % COLUMNS_OF_GRID) icons.emplace_back();
    grid_->show(std::move(icons));
    showCount();
}

void SelectUIController::choose(int position) {
    const int most = arguments(CHARACTER_SELECT).selectCount;
    // Tapping a chosen cell frees it. With one place a new tap replaces the old pick; with three,
    // {0, 2, 5} stays unchanged when 7 is tapped.
    if (!chosen_.erase(position)) {
        if (most == 1) chosen_.clear();
        if (std::ssize(chosen_) < most) chosen_.insert(position);
    }
    grid_->redraw();
    showCount();
}

void SelectUIController::showCount() {
    const int most = arguments(CHARACTER_SELECT).selectCount;
    write(view(), "cmlabel", std::to_string(chosen_.size()) + ":" + std::to_string(most));
}

void SelectUIController::confirm() {
    std::vector<CharacterRecord> chosen;
    // Vacant cells have positions past the end of heroes_, which are dropped here. The set is
    // ordered, so records come in grid order, not in that of the taps.
    for (const int position : chosen_)
        if (position < std::ssize(heroes_)) chosen.push_back(heroes_[size_t(position)]);
    // Holds the controller through the callback, since popSelf still needs it afterwards.
    const auto self = engine::shared(this);
    engine::callBack(arguments(CHARACTER_SELECT).onSelect, chosen);
    popSelf();
}

}  // namespace game::character
