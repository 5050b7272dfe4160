#include "app/module/heroes/create/CreateUIController.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/heroes/NameRules.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/module/common/controls/Bright.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/heroes/create/Pedestal.h"
#include "engine/ui/TextField.h"

namespace game::create {

namespace {

constexpr int FEMALE = 1, MALE = 2;

constexpr struct {
    int image;
    int64_t character;
    const char* nodes;  ///< how the names of its nodes begin
    Facing flip;
} NOVICES[] = {{MALE, 10100000, "man", Facing::RIGHT}, {FEMALE, 10000000, "woman", Facing::LEFT}};

}  // namespace

void CreateUIController::viewDidLoad() {
    using common::CharacterCardOptions;
    common::GAFSprite::show(view().get("gafPanel"),
                            {.url = std::string(EFFECT_PATH) + "View/Create/fazheng/fazheng.gaf",
                             .origin = common::GAFOrigin::CENTER});
    for (size_t i = 0; i < novices_.size(); ++i) {
        const auto& who = NOVICES[i];
        const std::string nodes = who.nodes;
        Novice& novice = novices_[i] = {
            .image = who.image,
            .figure =
                addFigure(view().get(nodes + "Node"), {.cid = who.character, .flip = who.flip}),
            .card = engine::make<common::CharacterCard>(
                CharacterCardOptions{.id = who.character, .expand = CharacterCardOptions::WHOLE}),
            .circle = &view().get(nodes + "CircleNode")};
        novice.card->setPosition(240, 320);
        view().get("showPanel").add(novice.card);
        turnCircle(view().get(nodes + "BottomCircle"));
        view().clicks().setClick(novice.figure->hitButton(),
                                 [this, image = who.image] { choose(image); });
    }
    choose(MALE);
    view().click("diceButton", [this] { rollName(); });
    view().click("createButton", [this] { create(); });
    common::brightWhile(view().get("createButton"), [this] {
        return validateNameString(view().get<engine::TextField>("nameTxt").text()) ==
               NameCheck::VALID;
    });
    view().click("backButton", [this] { back(); });
}

void CreateUIController::onEnter() {
    ixo.evt->regist(this, LOGIN_CREATE_SUCCESS, [this] {
        ixo.tracking->tell_createrole();
        back();
    });
}

void CreateUIController::choose(int image) {
    if (std::exchange(image_, image) == image) return;
    for (const Novice& novice : novices_) {
        const bool chosen = novice.image == image;
        showChosen(*novice.figure, chosen);
        novice.circle->setVisible(chosen);
        novice.card->setVisible(chosen);
    }
    rollName();
}

void CreateUIController::rollName() {
    view().get<engine::TextField>("nameTxt").suggest(image_ == FEMALE ? randomFemale(*ixo.data)
                                                                      : randomMale(*ixo.data));
}

void CreateUIController::create() {
    const std::string& name = view().get<engine::TextField>("nameTxt").text();
    const NameCheck check = validateNameString(name);
    if (check != NameCheck::VALID)
        return ixo.game->showTip(ixo.text(check == NameCheck::BAD_LENGTH
                                              ? "common.name_bad_length"
                                              : "common.name_bad_characters"));
    ex::delayEnable(view().get<engine::Button>("createButton"));
    ixo.center->requestRoleCreate(
        {.rolename = name, .image = image_, .rid = arguments(CREATE).rid});
}

void CreateUIController::back() {
    ixo.game->loadUI(SELECT_ROLE);
    popSelf();
}

}  // namespace game::create
