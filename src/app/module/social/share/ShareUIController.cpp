/*
 * Builds a poster of all pets of one aptitude, takes a picture of it and hands that to the SDK to
 * share. init() does this in one go as the screen opens: showBoard() must have filled the view
 * before capture() is called. The close button is hidden for the picture and comes back once the
 * capture has answered.
 */
#include "app/module/social/share/ShareUIController.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/SdkEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/social/share/Options.h"
#include "app/utils/GameUtils.h"

namespace game::share {

using namespace engine;

namespace {

constexpr Color MISSING{76, 76, 76};

// The pointers lead into the config table, so nothing here is to be freed.
std::vector<const CharacterRow*> petsOfAptitude(int aptitude) {
    std::vector<const CharacterRow*> pets;
    for (const CharacterRow& row : ixo.data->all<CharacterRow>())
        if (isPet(row) && row.Qualifications == aptitude) pets.push_back(&row);
    return pets;
}

}  // namespace

void ShareUIController::viewDidLoad() {
    view().click("close", [this] { close(); });
}

void ShareUIController::init() {
    const ShareOptions& options = arguments(SHARE);
    // Any aptitude but 18 gets the board of 20, also the default 0 of a screen opened without a
    // pet.
    showBoard(options.qua == RARE ? RARE : RAREST, options.id);
    view().get("close").setVisible(false);
    capture(&view(), weakly(this, [this](bool saved, const std::string& path) {
        if (saved) ixo.sdk->share(path, SDKManager::ShareType::SCREENSHOT);
        // Shown after a failed capture too, or the player would be left without the button.
        view().get("close").setVisible(true);
    }));
}

void ShareUIController::onEnter() {
    ixo.evt->regist(this, CLOSE_SHARE_UI, [this] { close(); });
}

void ShareUIController::showBoard(int aptitude, int64_t newcomer) {
    view().get("node_1").setVisible(aptitude == RARE);
    view().get("node_2").setVisible(aptitude != RARE);
    Node& board = view().get("pets");
    board.removeChildren();
    const auto pets = petsOfAptitude(aptitude);
    // Each pet stands in the middle of an equal share of the width: five pets on 1000 give a pitch
    // of 200 and places at 100, 300, 500, 700 and 900. With no pets the loop does not run and the
    // pitch goes unused.
    const double pitch = board.width() / double(pets.size());
    int owned = 0;
    for (size_t i = 0; i < pets.size(); ++i) {
        const int64_t id = pets[i]->ID;
        const NodePtr stand = view().get("stand").clone();
        ex::set(*stand, op().name(std::to_string(id))
                            .pos((double(i) + 0.5) * pitch, 0)
                            .visible(true)
                            .to(board));
        stand->get<Label>("name").setText(ixo.string(pets[i]->NAME_ID));
        stand->get("newcomer").setVisible(id == newcomer);
        loadRole({.id = id}, Facing::RIGHT, stand->get("figure"),
                 {.autoFit = true, .autoClean = true});
        const bool own = getBaseData(id);
        owned += own;
        // Lets the colour set on the figure's node reach the parts loaded beneath it.
        stand->get("figure").setTintChildren(true);
        stand->get("figure").setColor(own ? WHITE : MISSING);
    }
    view().get<Label>("count").setText(ixo.text("share.collected", owned, pets.size()));
}

}  // namespace game::share
