/*
 * Lists the guild's members beside one artifact, so that it can be lent to one of them. The screen
 * keeps no artifact of its own: it looks up the guid from its arguments whenever it needs it, and
 * so sees the records as they stand. A tap leads from `fill` to `allot`, and the reply is written
 * to the records before the list is drawn again from them.
 */
#include "app/module/guild/artifacts/ArtifactAllotUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/table/Tables.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/artifacts/ArtifactLook.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

// The result is 0 for an id that the table does not have.
int seatOf(const GuildArtifacts::Cell& artifact) {
    const Gh_EquipRow* row = ixo.data->find<Gh_EquipRow>(artifact.id);
    return row ? row->Seat : 0;
}

// Reads `records().artifact` without a check, so it must be loaded by then; `fill` asks for
// `artifact()` first. Loans that have run out don't count, because `isAllotted` compares the time.
bool holdsOneFor(int seat, const std::string& username) {
    return std::ranges::any_of(records().artifact->artifact_list, [&](const auto& other) {
        return other.allotinfo.username == username && isAllotted(other) && seatOf(other) == seat;
    });
}

}  // namespace

ArtifactAllotUIController::ArtifactAllotUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_allot.png"}) {}

void ArtifactAllotUIController::viewDidLoad() {
    list_ = &common::listIn<GuildMember>(view().get("list"), {.layout = ALLOT_CELL});
    list_->fill = [this](View& cell, const GuildMember& member, int) { fill(cell, member); };
}

void ArtifactAllotUIController::init() {
    // An unknown guid gives the default look, which is called "?" and has avatar 0.
    const ArtifactLook look =
        artifact() ? lookOfArtifact(artifact()->id, artifact()->level) : ArtifactLook();
    common::itemIconIn(view().get("gift"), {.data = look.icon(), .showLevel = true});
    look.showName(view().get<engine::Label>("lab_gift"));
    write(view(), "lab_times", ixo.text("guild.one_loan_each"));
    list_->show(records().getMembers());
}

void ArtifactAllotUIController::onEnter() {
    // Draws the cells anew when a loan changes, without fetching the members again.
    ixo.evt->regist(this, GUILD_ARTIFACT_CELL_CHANGED, [this] { list_->redraw(); });
}

const GuildArtifacts::Cell* ArtifactAllotUIController::artifact() const {
    return records().getArtifactByGuid(arguments(GUILD_ARTIFACT_ALLOT).artifact);
}

void ArtifactAllotUIController::fill(View& cell, const GuildMember& member) {
    showRecipient(cell, member);
    // A member may hold one artifact for each seat, so a current loan for another seat does not
    // stand in the way.
    const bool holds = artifact() && holdsOneFor(seatOf(*artifact()), member.username);
    write(cell, "btn_allot", ixo.text(holds ? "guild.artifact_is_lent" : "guild.lend_artifact"));
    ex::gray(cell.get("btn_allot"), holds || !artifact() || isAllotted(*artifact()));
    // The name is copied, because the tap comes long after `fill` has returned.
    cell.click("btn_allot", [this, name = member.username] { allot(name); });
}

void ArtifactAllotUIController::allot(const std::string& username) {
    // The artifact may have been lent or lost since the cell was drawn. Then nothing is sent, and
    // the list shows the new state.
    if (!artifact() || isAllotted(*artifact())) return list_->redraw();
    pb::GroupArtifactAllotReq req;
    req.set_guid(artifact()->guid);
    req.set_username(username);
    askGuild("guild.artifact.allot", req, {{OTHER_CODES, "common.did_not_work_guild_fights"}},
             [self = shared(this)](const pb::GroupArtifactAllotResp& resp) {
                 // The new loan has to be in the records before the redraw, since `fill` reads it
                 // from there.
                 if (resp.has_artifactcell())
                     records().syncGroupArtifactCell(parseGroupArtifactCell(resp.artifactcell()));
                 self->list_->redraw();
             });
}

}  // namespace game::guild
