/*
 * Lets the player pick pets by tapping and sends the pick to the server. Taps change only
 * selection_, and the cells read it when they are drawn, so a redraw is enough to show a change.
 * The leader's own list changes only with the answer to save, and an event then tells the town.
 */
#include "app/module/town/main/MainPetListController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/town/TownRules.h"
#include "app/events/EventManager.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/town/main/menu/MainFollowIcon.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/town.pb.h"

namespace game::town {

void MainPetListController::viewDidLoad() {
    list_ = &common::listIn<IconData>(
        view().get("centerPanel.listPanel.tableNode"),
        {.layout = "View/Main/PetListCell.csb", .columns = 8, .gap = 0, .empty = std::nullopt});
    list_->fill = [this](View& cell, const IconData& pet, int) {
        common::iconIn<MainFollowIcon>(cell.get("icon"), {.data = pet})
            .setInTeam(isSelected(pet.id));
    };
    list_->tapped = [this](const IconData& pet, int) { toggle(pet.id); };
    view().click("saveButton", [this] { save(); });
    // Clearing saves at once, unlike a tap, and so closes the window when the answer comes.
    view().click("clearButton", [this] {
        selection_.clear();
        showSelection();
        save();
    });
}

void MainPetListController::init() {
    selection_ = ixo.user->leader.followpets;
    // Zeros would count towards the limit in toggle: {0, 12} becomes {12}, with one place taken.
    std::erase(selection_, 0);
    std::vector<IconData> pets;
    for (const auto& pet : ixo.user->pets.list)
        if (pet.star >= FOLLOWER_STARS) pets.push_back(iconOf(pet));
    list_->show(std::move(pets));
    showSelection();
}

bool MainPetListController::isSelected(int64_t pet) const {
    return std::ranges::count(selection_, pet) > 0;
}

// A second tap takes a pet out, and the rest keep their order: from {7, 9}, two taps on 7 give {9,
// 7}.
void MainPetListController::toggle(int64_t pet) {
    if (isSelected(pet))
        std::erase(selection_, pet);
    else if (std::ssize(selection_) >= MOST_FOLLOWERS)
        return ixo.game->showTip(ixo.text("menu.too_many_followers"));
    else
        selection_.push_back(pet);
    showSelection();
}

void MainPetListController::showSelection() {
    list_->redraw();
    view()
        .get<engine::Label>("countText")
        .setText(
            ixo.text("town.followers_chosen", selection_.size(), MOST_FOLLOWERS, FOLLOWER_STARS));
}

void MainPetListController::save() {
    pb::LeaderFollowSetReq req;
    req.mutable_follow()->mutable_pet_list()->Add(selection_.begin(), selection_.end());
    nets.ask("main.change.follow", req, [self = shared(this)](const pb::LeaderFollowSetResp& resp) {
        // Without follow, the leader's list stays as it was and the window stays open.
        if (!resp.has_follow()) return;
        const auto& pets = resp.follow().pet_list();
        // Stored before the event is posted, since the town reads followpets when it hears it.
        ixo.user->leader.followpets.assign(pets.begin(), pets.end());
        ixo.evt->post(MAIN_CHANGE_FOLLOW_PETS);
        self->close();
    });
}

}  // namespace game::town
