/*
 * Fills a message box from its arguments and passes the player's answer to the caller's callback.
 * The box may be filled again while it is open, so init() counts the messages and answer() uses
 * that count to tell whether the callback has put up another one.
 */
#include "app/module/common/MessageUIController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/common/Options.h"

namespace game::common {

namespace {

constexpr engine::Color TITLE_COLOR{239, 217, 180, 255}, TITLE_EDGE{122, 47, 60, 255};

}  // namespace

void MessageUIController::viewDidLoad() {
    view().exit("btn_confirm", [this] { answer(true); });
}

void MessageUIController::init() {
    ++messages_;
    const auto& message = arguments(MESSAGE);
    const std::string title =
        message.title.empty() ? ixo.text("common.please_note") : message.title;
    view().replace("txt_title", ex::richLabel(op().str(title)
                                                  .strColor(TITLE_COLOR)
                                                  .fontSize(24)
                                                  .outline({.size = 2, .color = TITLE_EDGE})
                                                  .icon_width(40)
                                                  .ignoreSize(true)));
    view().replace("txt_msg",
                   ex::createAlignText({.text = message.msg, .size = view().get("txt_msg").size()},
                                       op().fontSize(22).icon_gap(5).icon_width(40)));
    if (!message.label2.empty()) view().get<engine::Label>("confirmText").setText(message.label2);
}

void MessageUIController::answer(bool confirmed) {
    const int answered = messages_;
    // The callback is copied out of the arguments, which a new message may replace while it runs.
    if (const auto told = arguments(MESSAGE).cb) told(confirmed);
    // If the first message's callback shows a second, the count goes from 1 to 2 and the box stays
    // open.
    if (messages_ == answered) close();
}

}  // namespace game::common
