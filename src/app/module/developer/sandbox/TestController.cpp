/*
 * Fills a test scene whose buttons each try one service, such as messages, questions, toasts, a
 * blurred screenshot, a timeline or the layer cache. viewDidLoad first adds the widgets that are
 * built in code and then binds clicks to nodes of the layout. Handlers that work on this view
 * capture the controller; the others reach the managers through ixo alone.
 */
#include "app/module/developer/sandbox/TestController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/DragManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/developer/sandbox/Options.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Snapshot.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Director.h"

namespace game::developer {

using namespace engine;

void TestController::viewDidLoad() {
    constexpr int MESSAGE_TAG = 38;
    addWidgets();
    // This node is found by its tag and dereferenced at once, so the layout must hold one with tag
    // 38.
    view().clicks().setClick(*view().findTag(MESSAGE_TAG), [] {
        ixo.game->showMsg(ixo.text("test.message_title"), ixo.text("test.message"));
    });
    view().click("btn_alt", [] {
        ixo.game->showQes(ixo.text("test.question_title"), ixo.text("test.question"),
                          [](bool confirmed) { logInfo("test", confirmed ? "true" : "false"); });
    });
    // The random number lets toasts that follow each other be told apart.
    view().click("btn_tip", [] { ixo.game->showTip(ixo.text("test.toast", random(1, 9999))); });
    view().click("btn_blur", [this] { blur(); });
    view().click("btn_animation", [this] { animate(); });
    view().click("btn_bag", [] { ixo.game->openUI(TEST_BAG); });
    view().click("btn_debug", [] { logInfo("test", ixo.layers->debug()); });
    view().click("btn_clean", [] { ixo.layers->cleanCache(); });
    view().click("btn_test", [] { ixo.game->openScene(challenge::PVE_MENU); });
}

void TestController::addWidgets() {
    constexpr int64_t ITEM = 161010001;
    const Vec2 centre = director().centre();
    drag::regist(*ex::label(op().str(ixo.text("test.label")).pos(centre + Vec2{0, 125}).to(view()),
                            "LABEL_DEFAULT"));
    // The loop raises x before it uses it, so the buttons stand at centre.x - 100, centre.x and
    // centre.x + 100. The step equals their width, so a wider button needs a wider step.
    double x = centre.x - 200;
    for (const char* words : {"test.attack", "test.move", "test.stand"})
        ex::button(op().img("View/Common/btn/common_btn_test.png")
                       .scale9Enabled(true)
                       .size(100, 66)
                       .str(ixo.text(words))
                       .fontSize(25)
                       .strColor(BLACK)
                       .pos(x += 100, 50)
                       .to(view()));
    common::createItemIcon({.data = {.id = ITEM}, .enableTipOnIcon = true},
                           op().pos(centre).name("item").to(view()));
}

void TestController::blur() {
    // The picture is taken before the copy joins the scene, so the copy can't appear in it.
    const NodePtr copy = snapshot::ofScreen();
    copy->setName("blurred");
    copy->setPosition(director().centre());
    copy->setEffect(Effect::Blur);
    // It starts invisible because fadeIn brings it up over 0.5; after a further 0.5 it removes
    // itself, so no field has to remember it.
    copy->setOpacity(0);
    add(copy);
    copy->run(act::sequence(act::fadeIn(0.5), act::delay(0.5), act::removeSelf()));
}

void TestController::animate() {
    // It captures nothing, so the timeline may call it after this method has returned.
    const auto tell = [](const std::string& event) {
        logInfo("test", "receive animation event:" + event);
    };
    view().content().run(layouts::timeline(view().layout(), "test", tell).ease("sineOut"));
}

}  // namespace game::developer
