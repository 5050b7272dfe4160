/*
 * Decides what a marriage letter does when it arrives, when it is opened from the list and when it
 * is deleted. A listener on MARRIAGE_MESSAGE passes an arrived letter to showUI, which marks the
 * held copy as notified and shows either a short message or, through present, a screen or a
 * question. openLetter uses the same present, but with join set to true where a pop-up passes
 * false. Letters about the start of a wedding can lead on to enterChurch, which stores the fetched
 * room in the player's record before it opens the church screen that shows it.
 */
#include "app/module/social/marriage/Letters.h"

#include "app/Service.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/battle/Options.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/MarriageRequests.h"
#include "app/services/town/MainService.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

namespace {

void present(const MarriageMessage& letter, bool join) {
    // The value of join is copied because the callback runs after present has returned. The room
    // id is read only then, so it is the one on record when the player agrees.
    const auto toChurch = [join] { enterChurch(record().getSelfRoomId(), join); };
    switch (letter.type) {
        case MarriageMessage::PROPOSED:
        case MarriageMessage::PROPOSAL:
            return void(ixo.game->openUI(MARRIAGE_PROPOSE, {letter}));
        case MarriageMessage::INVITATION:
            return void(ixo.game->openUI(MARRIAGE_INVITATION, {letter}));
        case MarriageMessage::START:
            return ixo.game->confirm(
                ixo.text("marriage.ask_begin_now"),
                [toChurch] { requests::marriageStartAck(true, toChurch); }, Asker::NOBODY);
        case MarriageMessage::START_ANSWER:
            return ixo.game->confirm(ixo.text("marriage.ask_go_to_church"), toChurch,
                                     Asker::NOBODY);
        case MarriageMessage::DIVORCE:
            return;  // it has been told
    }
}

// The listener asks this before it calls showUI, so a letter that is held back here keeps its
// notified flag unset.
bool isAlertForbid() { return ixo.game->inScene(battle::BATTLE) || !ixo.ms->isPlayerFree(); }

void showUI(const MarriageMessage& letter) {
    MarriageMessage* held = record().getMessage(letter.username, letter.type);
    // The order matters: a missing or expired letter leaves before the flag is touched. The
    // exchange then sets the flag and returns its old value, so the first call goes on and a
    // second one for the same letter stops here.
    if (!held || held->expired() || std::exchange(held->notified, true)) return;
    if (letter.type == MarriageMessage::DIVORCE)
        ixo.game->showMsg({}, ixo.text("marriage.partner_has_parted"));
    else if (letter.type == MarriageMessage::START_ANSWER && letter.result != MarriageMessage::YES)
        ixo.game->showMsg({}, ixo.text("marriage.partner_needs_time"));
    else if (letter.type != MarriageMessage::PROPOSED)
        present(letter, false);
}

class LetterAlerts {
public:
    LetterAlerts() {
        listeners_.add(MARRIAGE_MESSAGE, [](const MarriageLetters& letters) {
            if (letters.arrived && !isAlertForbid()) showUI(*letters.arrived);
        });
    }

private:
    ListenerSet listeners_{*ixo.evt};
};

const Service letterAlerts{Service::of<LetterAlerts>};

}  // namespace

void enterChurch(int64_t roomid, bool join) {
    pb::WeddingRoomGetReq req;
    req.set_roomid(roomid);
    req.set_join(join);
    sendRequest("marriage.church.get", req, {}, [](const pb::WeddingRoomGetResp& resp) {
        if (!resp.has_room()) return ixo.game->showTip(ixo.text("marriage.church_closed"));
        record().room = parseMarriageRoom(resp.room());
        ixo.game->openUI(MARRIAGE_CHURCH);
    });
}

void openLetter(const MarriageMessage& letter) {
    letter.type == MarriageMessage::DIVORCE ? discardLetter(letter) : present(letter, true);
}

void discardLetter(const MarriageMessage& letter) {
    // Name and type are copied, since the deletion may run after the message is confirmed, when
    // the caller's letter may be gone.
    const auto discard = [username = letter.username, type = letter.type] {
        requests::marriageMessageDel(username, type);
    };
    if (letter.type != MarriageMessage::DIVORCE) return discard();
    ixo.game->showMsg({}, ixo.text("marriage.partner_has_parted"), discard);
}

}  // namespace game::marriage
