/*
 * Shows a wedding invitation and sends the player's yes or no. The letter arrives with the
 * screen's arguments and is read again for the answer, which needs its sender and room. The reply
 * decides what follows: a full church leaves the invitation open, while other replies close it,
 * after opening the church if a room came along.
 */
#include "app/module/social/marriage/InvitationController.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/MarriageRequests.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

void InvitationController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_refuse", [this] { answer(false); });
    view().click("btn_accept", [this] { answer(true); });
}

void InvitationController::init() {
    const MarriageMessage& letter = arguments(MARRIAGE_INVITATION).message;
    view()
        .get<Label>("headline")
        .setText(ixo.text("marriage.invitation_text", letter.lnickname, letter.rnickname));
    view().get<Sprite>("card").setPicture(pictureOfKind("invitation_{1}.png", letter.marry_type));
}

void InvitationController::answer(bool yes) {
    enum { ENTERED = 0, CLOSED = 1, FULL = 2 };
    const auto answered = [self = shared(this)](const pb::WeddingInviteReplyResp& resp) {
        if (resp.err() == FULL) return ixo.game->showTip(ixo.text("marriage.church_is_full"));
        if (resp.err() == CLOSED) ixo.game->showTip(ixo.text("marriage.church_closed"));
        // The former room is dropped even if the reply brings no new one; only a reply with a room
        // leads into the church.
        if (resp.err() == ENTERED) record().room.reset();
        if (resp.err() == ENTERED && resp.has_room()) {
            // Stored before the church opens, so the record already holds the new room when that
            // screen starts.
            record().room = parseMarriageRoom(resp.room());
            ixo.game->openUI(MARRIAGE_CHURCH);
        }
        self->close();
    };
    const MarriageMessage& letter = arguments(MARRIAGE_INVITATION).message;
    requests::marriageInviteAck(letter.username, letter.roomid, yes, answered);
}

}  // namespace game::marriage
