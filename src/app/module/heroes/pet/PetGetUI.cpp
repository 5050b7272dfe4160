/*
 * Presents a pet that has just joined. init hides the stage and starts a white mask, whose
 * callback reveals the name, stars and figure; half a second later the screen of bonds opens if
 * the pet completes one.
 */
#include "app/module/heroes/pet/PetGetUI.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/components/figures/FigureCache.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/share/Options.h"
#include "app/utils/GameUtils.h"

namespace game::pet {

using namespace engine;
using namespace common;

namespace {

constexpr double BONDS_AFTER = 0.5;

}  // namespace

void PetGetUI::viewDidLoad() {
    view().get("n_star").add(make<StarUI>(StarOptions{.margin = 30}));
    view().click("p_close", [this] { popSelf(false); });
    view().click("b_share", [this] { ixo.game->openUI(share::SHARE, {rid_, qua_}); });
}

// Puts the screen back to its start, so that nothing of a pet shown earlier is seen before the
// mask calls reveal. Stopping the stage's actions also cancels a screen of bonds still due for
// that pet.
void PetGetUI::init() {
    rid_ = arguments(PET_GET).rid;
    const CharacterRow* row = getCharacterRow(rid_);
    qua_ = row ? row->Qualifications : 0;
    view().get("stage").setVisible(false);
    view().get("stage").stopActions();
    view().get("n_ani").removeChildren();
    ixo.audio->playCommon(sound::NEW_PET);
    showWhiteMask({.cb = weakly(this, [this] { reveal(); })});
}

void PetGetUI::reveal() {
    const CharacterRecord* pet = getBaseData(rid_);
    view().get<Label>("n_name").setText(characterName(rid_));
    view().get("t_1").setVisible(checkShare() && qua_ >= share::RARE);
    childOf<StarUI>(view().get("n_star"))->updateUI(pet ? pet->star : 0);
    loadFigure();
    showTitleLight(view().get("n_gaf"),
                   {.effects = {"View/Common/congratulation_get/congratulation_get.gaf",
                                "View/Common/congratulation_get_Add/congratulation_get_Add.gaf"}});
    // The delay runs on the stage, where init can stop it, and carries its own copy of the id
    // instead of reading rid_ later.
    ex::set(view().get("stage"), op().visible(true)).after(BONDS_AFTER, [rid = rid_] {
        if (ixo.user->pets.checkActiveRelationship(rid)) ixo.game->openUI(PET_RELATION_SHIP, {rid});
    });
}

// A pet without resources of its own is shown as the STRANGER figure.
void PetGetUI::loadFigure() {
    const int64_t figure = isCharacterResExist(rid_) ? rid_ : CharacterSkeleton::STRANGER;
    const auto show = [this, figure, rid = rid_] {
        // The figure may be ready only after the screen has turned to another pet, and would then
        // appear under the wrong name.
        if (rid != rid_) return;
        Node& holder = view().get("n_ani");
        holder.removeChildren();
        loadRole({.id = figure}, Facing::RIGHT, holder, {.showBase = true, .autoFit = true});
    };
    cacheFigure(figure, weakly(this, show));
}

Controller::GuideButton PetGetUI::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("p_close")};
}

}  // namespace game::pet
