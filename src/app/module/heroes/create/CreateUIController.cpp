/*
 * Lets the player choose one of two novices and a name, and asks the server for the role. Both
 * figures, cards and circles are built at the start, and choose only switches between them. The
 * screen does not close on the request but on LOGIN_CREATE_SUCCESS, which leads back to the choice
 * of roles, as the back button does.
 */
#include "app/module/heroes/create/CreateUIController.h"

#include "app/Registry.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/heroes/create/Pedestal.h"
#include "engine/ui/TextField.h"

namespace game::create {

namespace {

constexpr struct {
    Sex sex;
    const char* nodes;  ///< how the names of its nodes begin
    Facing flip;
} NOVICES[] = {{Sex::MAN, "man", Facing::RIGHT}, {Sex::WOMAN, "woman", Facing::LEFT}};

}  // namespace

void CreateUIController::viewDidLoad() {
    using common::CharacterCardOptions;
    common::playIn(view().get("gafPanel"), "View/Create", "fazheng");
    for (size_t i = 0; i < novices_.size(); ++i) {
        const auto& who = NOVICES[i];
        // The layout's names are put together from this: "man" gives manNode, manCircleNode and
        // manBottomCircle.
        const std::string nodes = who.nodes;
        const int64_t character = leaderId(Job::GENERAL, who.sex);
        // Entries stay in the order of NOVICES, and each keeps what choose has to switch later.
        Novice& novice = novices_[i] = {
            .sex = who.sex,
            .figure = addFigure(view().get(nodes + "Node"), {.cid = character, .flip = who.flip}),
            .card = engine::make<common::CharacterCard>(
                CharacterCardOptions{.id = character, .expand = CharacterCardOptions::WHOLE}),
            .circle = &view().get(nodes + "CircleNode")};
        novice.card->setPosition(240, 320);
        view().get("showPanel").add(novice.card);
        turnCircle(view().get(nodes + "BottomCircle"));
        view().clicks().setClick(novice.figure->hitButton(),
                                 [this, sex = who.sex] { choose(sex); });
    }
    // Has to come after the loop, because choose goes through the figures, circles and cards of
    // both novices. As sex_ is still empty, this first call is not taken for a repeated tap, and
    // it also fills in the first name.
    choose(Sex::MAN);
    view().click("diceButton", [this] { rollName(); });
    view().click("createButton", [this] { create(); });
    view().click("backButton", [this] { back(); });
}

void CreateUIController::onEnter() {
    ixo.evt->regist(this, LOGIN_CREATE_SUCCESS, [this] {
        ixo.tracking->tell_createrole();
        back();
    });
}

void CreateUIController::choose(Sex sex) {
    // std::exchange hands back the former choice. A second tap on the same novice ends here, so a
    // name that was typed in is not replaced.
    if (std::exchange(sex_, sex) == sex) return;
    for (const Novice& novice : novices_) {
        const bool chosen = novice.sex == sex;
        showChosen(*novice.figure, chosen);
        novice.circle->setVisible(chosen);
        novice.card->setVisible(chosen);
    }
    rollName();
}

void CreateUIController::rollName() {
    // sex_ must hold a value here; the call of choose in viewDidLoad sees to that before the dice
    // button is set.
    view().get<engine::TextField>("nameTxt").suggest(randomName(*ixo.data, *sex_));
}

void CreateUIController::create() {
    const std::string& name = view().get<engine::TextField>("nameTxt").text();
    // A name that meets an objection is never sent; the tip tells why, and the screen stays as it
    // is.
    if (const TextName objection = objectionTo(name)) return ixo.game->showTip(ixo.text(objection));
    ixo.center->requestRoleCreate(
        {.rolename = name, .image = noviceImage(*sex_), .rid = arguments(CREATE).rid});
}

void CreateUIController::back() {
    // The next screen is asked for before this one takes itself away.
    ixo.game->loadUI(SELECT_ROLE);
    popSelf();
}

}  // namespace game::create
