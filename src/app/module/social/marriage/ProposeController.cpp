/*
 * Shows one proposal and, if it came from someone else, sends the player's answer. The screen
 * works on its own copy of the letter, which a MARRIAGE_MESSAGE event renews from the record while
 * the letter is still held there. A refusal only removes the letter and closes the screen. An
 * acceptance goes through onAccepted, where the server can still turn it down; otherwise the new
 * marriage data is stored, announced and shown in the hall.
 */
#include "app/module/social/marriage/ProposeController.h"

#include "app/Registry.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Refusals.h"
#include "app/model/ResourceSync.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/MarriageRequests.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

void ProposeController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_refuse", [this] { answer(false); });
    view().click("btn_accept", [this] { answer(true); });
}

void ProposeController::init() {
    message_ = arguments(MARRIAGE_PROPOSE).message;
    refresh();
}

void ProposeController::onEnter() {
    ixo.evt->regist(this, MARRIAGE_MESSAGE, [this] {
        const MarriageMessage* held = record().getMessage(message_.username, message_.type);
        // If the letter has left the record, the screen keeps showing the last state it knew.
        if (!held) return;
        message_ = *held;
        refresh();
    });
}

void ProposeController::refresh() {
    // No ring may belong to this kind of marriage. Then the offer is hidden, the card falls back
    // to the first picture and the headline uses a general word for the ring.
    const Marriage_JiezhiRow* ring = ringOfMarriage(*ixo.data, message_.marry_type);
    view().get<Sprite>("card").setPicture(pictureOfKind("proposal_{1}.png", message_.marry_type));
    view().get("offer").setVisible(ring);
    if (ring) {
        const ItemCount& price = ring->Cost.at(0);
        showRing(view().get("ring"), *ring);
        richIn(view().get("price"), formatText("[ii={1}] {2}", price.id, price.count));
        view().get<Label>("description").setText(ixo.string(ring->Show));
    }

    // PROPOSED marks the player's own proposal, which shows the answer so far; any other type
    // shows the part for the receiver. The order of the two names in the headline changes with it.
    const bool own = message_.type == MarriageMessage::PROPOSED;
    const std::string ringName = ring ? common::itemName(ring->ID) : ixo.text("marriage.ring");
    const std::string& other = message_.snap.nickname;
    view()
        .get<Label>("headline")
        .setText(own ? ixo.text("marriage.you_proposed_with", ringName, other)
                     : ixo.text("marriage.proposes_with", other, ringName));
    view().get("receiver").setVisible(!own);
    view().get("sender").setVisible(own);
    // Anything but YES or NO reads as still waiting.
    const TextName state = message_.result == MarriageMessage::YES  ? "marriage.answer_yes"
                           : message_.result == MarriageMessage::NO ? "marriage.answer_no"
                                                                    : "marriage.answer_waits";
    view().get<Label>("sender").setText(ixo.text("marriage.answer_is") + ixo.text(state));
}

void ProposeController::answer(bool yes) {
    constexpr const char* ANSWER = "marriage.propose.ack";
    // Only a yes is stopped by an existing marriage; a proposal can still be refused then.
    if (yes && record().isMarriaged())
        return ixo.game->showTip(ixo.text("marriage.already_married"));
    // While one answer is on its way, further clicks on either button send nothing.
    if (nets.socket.waits(ANSWER)) return;
    pb::ProPoseReplyReq req;
    req.set_result(yes);
    req.set_user_name(message_.username);
    // The request is copied into the handler, so the reply is matched to the name and the answer
    // that were sent, even if message_ has changed since. The shared handle keeps the controller
    // alive until then.
    nets.ask(ANSWER, req, [self = shared(this), req](const pb::ProPoseReplyResp& resp) {
        if (req.result()) return self->onAccepted(req.user_name(), resp);
        record().removeMessage(req.user_name(), MarriageMessage::PROPOSAL);
        self->close();
    });
}

void ProposeController::onAccepted(const std::string& proposer, const pb::ProPoseReplyResp& resp) {
    if (resp.sex_err() == 1)
        return requests::marriageMessageDel(proposer, MarriageMessage::PROPOSAL, [] {
            ixo.game->showTip(ixo.text("marriage.proposal_not_accepted"));
        });
    // Codes 1 to 3 each have a text and end the acceptance here, before the record is touched. For
    // example, 2 tells that it is too soon after a parting.
    if (resp.is_married() >= 1 && resp.is_married() <= 3)
        return tellRefusal(resp.is_married(), {{1, "marriage.one_is_married"},
                                               {2, "marriage.too_soon_after_parting"},
                                               {3, "marriage.said_yes_to_other"}});

    record().removeMessage(proposer, MarriageMessage::PROPOSAL);
    // The new data must be stored before the event is posted, because listeners such as the
    // marriage hall read the record when they hear it.
    if (resp.has_mdata()) record().data = parseMarriage(resp.mdata());
    ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::ACCEPTED});
    syncGeneral(resp.rsync());
    // If the hall is already open, the event above has refreshed it, so it isn't opened a second
    // time.
    if (!ixo.game->checkUIExist(MARRIAGE_MAIN)) ixo.game->openUI(MARRIAGE_MAIN);
    close();
}

}  // namespace game::marriage
