/*
 * Shows the terms on the left and the privacy text on the right, and lets the player on when both
 * boxes are ticked. showPanel fills either side from its row in the agreement table. agree then
 * saves the consent that LoginUIController reads at the next start, and goes to the account
 * screen.
 */
#include "app/module/login/accounts/LoginAgreeController.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TextScroller.h"
#include "app/model/GameSettings.h"
#include "app/module/login/Options.h"
#include "engine/layout/LayoutRules.h"
#include "engine/platform/Platform.h"
#include "engine/ui/CheckBox.h"

namespace game::login {

void LoginAgreeController::viewDidLoad() {
    showPanel("leftPanel", Agreement::TERMS);
    showPanel("rightPanel", Agreement::PRIVACY);
    // Runs after both panels are filled, so the layout covers the scrollers that took the place of
    // the summary texts.
    engine::layOut(view().content());
    view().click("okButton", [this] { agree(); });
}

void LoginAgreeController::showPanel(const std::string& panel, Agreement agreement) {
    // Without a row for the agreement the panel keeps what its layout holds, and its clicks are
    // not set.
    const auto* text = ixo.data->find<AgreementRow>(int64_t(agreement));
    if (!text) return;
    const auto say = [&](const char* label, const std::string& words) {
        view().get<engine::Label>(panel + "." + label).setText(words);
    };
    say("titleText", text->title);
    say("subText", text->sub);
    say("hotButton.acceptText", text->accept);
    view().get<engine::Button>(panel + ".linkButton").setTitle(text->detail);
    // Both panels share this button, so the title from the privacy row, filled last, is the one
    // that stays.
    view().get<engine::Button>("okButton").setTitle(text->btn);
    view().click(panel + ".linkButton", [text] { engine::platform::openPage(text->link); });

    // The words beside the box are as good as the box.
    auto& box = view().get<engine::CheckBox>(panel + ".hotButton.checkBox");
    view().click(panel + ".hotButton", [&box] { box.setSelected(!box.selected()); });

    const bool isLeft = agreement == Agreement::TERMS;
    // The size has to be read before replace puts the scroller in the old node's place. A width of
    // 300 leaves 280 on the left and 260 on the right.
    const engine::Size room = view().get(panel + ".summaryText").size();
    view().replace(
        panel + ".summaryText",
        engine::make<ex::TextScroller>(
            ex::TextScroller::Options{.text = text->content,
                                      .size = {room.width - (isLeft ? 20 : 40), room.height},
                                      .show_slider = true,
                                      .slider_offset = isLeft ? -30.0 : -10.0},
            op().fontSize(14)));
}

bool LoginAgreeController::agreed() const {
    const auto isTicked = [this](const char* panel) {
        return view().get(panel).get<engine::CheckBox>("hotButton.checkBox").selected();
    };
    return isTicked("leftPanel") && isTicked("rightPanel");
}

void LoginAgreeController::agree() {
    // A press with a box still open does nothing and shows no message.
    if (!agreed()) return;
    // Key and group must match what LoginUIController asks for, or the agreement would come up
    // again at each start.
    ixo.sets->add("agree", "true", "kr");
    ixo.sets->save();
    goTo(LOGIN_ACCOUNT);
}

}  // namespace game::login
