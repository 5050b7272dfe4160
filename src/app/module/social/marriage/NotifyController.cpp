/*
 * Lists the marriage letters held in the player's record and lets each be opened or deleted.
 * showLetter fills one row and hands the clicks to openLetter and discardLetter, which do the
 * actual work. When the letters or the marriage status change, reload takes the list from the
 * record again and closes the screen if none is left.
 */
#include "app/module/social/marriage/NotifyController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/social/MarriageRules.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/social/marriage/Letters.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "engine/text/Label.h"

namespace game::marriage {

using namespace engine;

namespace {

constexpr Color ORANGE{255, 190, 110, 255}, PINK{255, 170, 205, 255};

// Links a letter type to its line of text. An entry without a colour of its own is orange; only a
// proposal received from someone else stands out in pink.
struct Reason {
    int type;
    TextName text;
    Color color = ORANGE;
};
constexpr Reason REASONS[] = {
    {MarriageMessage::PROPOSED, "marriage.news_your_proposal"},
    {MarriageMessage::PROPOSAL, "marriage.news_proposed_to", PINK},
    {MarriageMessage::INVITATION, "marriage.news_invitation"},
    {MarriageMessage::START, "marriage.news_partner_begins"},
    {MarriageMessage::START_ANSWER, "marriage.news_partner_answers"},
    {MarriageMessage::DIVORCE, "marriage.news_has_ended"},
};

void showLetter(View& row, const MarriageMessage& letter, int) {
    common::playerHeadIn(row.get("head"), letter.snap);
    common::write(row, "nickname", letter.snap.nickname, 330);
    row.get<Label>("expiry").setText(deadlineText(letter.timestamp + MARRIAGE_LETTER_LIFETIME) +
                                     ixo.text("marriage.at_the_latest_ending"));
    // The search compares the type field of each entry and yields the end of the array for a type
    // without one. Such a row shows the sender and the expiry but no reason or buttons, and it
    // must return before reason is dereferenced.
    const Reason* reason = std::ranges::find(REASONS, letter.type, &Reason::type);
    const bool known = reason != std::end(REASONS);
    for (const char* name : {"reason", "btn_open", "btn_delete"}) row.get(name).setVisible(known);
    if (!known) return;
    ex::set(row.get("reason"), op().str(ixo.text(reason->text)).strColor(reason->color));
    // Each handler keeps its own copy of the letter, because a click comes long after this call
    // and the record's letters may have been replaced by then.
    row.click("btn_open", [letter] { openLetter(letter); });
    row.click("btn_delete", [letter] { discardLetter(letter); });
}

}  // namespace

void NotifyController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    list_ = &common::listIn<MarriageMessage>(view().get("list"),
                                             {.layout = "View/Marriage/NotifyCell.csb"});
    // The fill function has to be set before init shows the first letters.
    list_->fill = showLetter;
}

void NotifyController::init() { list_->show(record().data.messages); }

void NotifyController::onEnter() {
    // An engagement or a divorce replaces the letters too.
    ixo.evt->regist(this, MARRIAGE_STATUS, [this] { reload(); });
    ixo.evt->regist(this, MARRIAGE_MESSAGE, [this] { reload(); });
}

void NotifyController::reload() {
    list_->update(record().data.messages);
    if (!record().hasMessage()) close();
}

}  // namespace game::marriage
