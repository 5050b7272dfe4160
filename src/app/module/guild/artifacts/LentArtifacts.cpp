/*
 * Handles the artifacts lent to the player: a list in which each is given to a character to wear,
 * and a notice for a newly lent one. Both read the loans from `membership()`, and the replies
 * write to it and to the leader or the pets before anything is redrawn. In the list, a tap opens
 * the character picker, whose choice goes through `equip` to `onEquipped`. The notice reports to
 * the server through `check` before it closes or leads on to the list.
 */
#include "app/module/guild/artifacts/LentArtifacts.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/artifacts/ArtifactLook.h"
#include "app/module/heroes/character/Options.h"
#include "engine/ui/CheckBox.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// The leader is stored under the constant LEADER, not under the id of his record, so he is told
// apart before the pets are searched. Null when the id is neither his nor a known pet's.
const CharacterRecord* wearerOf(const GuildArtifact& artifact) {
    if (artifact.equiped_charid == LEADER) return &ixo.user->leader;
    return ixo.user->pets.list.find(artifact.equiped_charid);
}

bool isShown(int64_t guid) {
    return std::ranges::any_of(ixo.user->leader.equip_artifact_list,
                               [&](const auto& worn) { return worn.guid == guid && worn.is_show; });
}

bool leaderThenStrongest(const CharacterRecord& a, const CharacterRecord& b) {
    // Pairs compare the leader flag first and the power second: a leader with power 100 stands
    // before a pet with 900, and that pet before one with 700.
    return std::pair(isLeader(a.id), a.power) > std::pair(isLeader(b.id), b.power);
}

template <class Response>
void takeArtifact(const Response& resp) {
    // Replies without the loan leave the stored one as it is.
    if (resp.has_gartifactinfo())
        ixo.user->role.syncGroupArtifactInfo(parseGroupArtifactInfo(resp.gartifactinfo()));
}

}  // namespace

// ---- The list

void ArtifactListUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    list_ = &common::listIn<GuildArtifact>(view().get("list"),
                                           {.layout = "View/Guild/artifacts/LentArtifactCell.csb",
                                            .columns = 2,
                                            .empty = ixo.text("guild.no_loans")});
    list_->fill = [this](View& cell, const GuildArtifact& artifact, int) { fill(cell, artifact); };
}

void ArtifactListUIController::init() { redraw(); }

void ArtifactListUIController::onExit() { ixo.evt->post(ARTIFACTLISTUI_ONEXIT); }

void ArtifactListUIController::redraw() { list_->update(membership().artifact_list); }

void ArtifactListUIController::fill(View& cell, const GuildArtifact& artifact) {
    const ArtifactLook look = lookOfArtifact(artifact.id, artifact.level);
    common::itemIconIn(cell.get("item"), {.data = look.icon(), .showLevel = true});
    look.showName(cell.get<Label>("item_name"));
    common::countDown(cell.get("time"), {.until = ixo.time->toLocal(artifact.expire),
                                         .text = ixo.text("guild.artifact_time_left"),
                                         .over = ixo.text("guild.loan_over")});

    const CharacterRecord* wearer = wearerOf(artifact);
    // Holds a copy of the artifact, since the cell is tapped after `fill` has returned. The button
    // and the character's icon share it.
    const auto choose = [this, artifact] { chooseWearer(artifact); };
    cell.get("btn").setVisible(!wearer);
    cell.click("btn", choose);
    for (const char* part : {"char", "char_name"}) cell.get(part).setVisible(wearer);
    if (wearer) {
        common::charIconIn(cell.get("char"), {.data = iconOf(*wearer)}).onClick(choose);
        write(cell, "char_name", getRoleName(wearer->id));
    }

    // The look can be switched only while the leader wears the artifact.
    cell.get("avatar").setVisible(artifact.equiped_charid == LEADER);
    CheckBox& box = cell.get<CheckBox>("avatar.chk");
    box.setSelected(isShown(artifact.guid));
    box.onToggled([this, &box, guid = artifact.guid](bool) {
        // The box has already changed with the tap. It goes back to the recorded state, and only
        // the redraw after the reply shows the new one.
        box.setSelected(isShown(guid));
        toggleLook(guid);
    });
}

void ArtifactListUIController::chooseWearer(const GuildArtifact& artifact) {
    character::SelectOptions picker{.sortFunc = leaderThenStrongest};
    if (const CharacterRecord* wearer = wearerOf(artifact)) picker.selects = {wearer->id};
    picker.onSelect = weakly(this, [this, artifact](const std::vector<CharacterRecord>& chosen) {
        // Translates the choice back to what the loan stores: no one is 0, the leader is LEADER
        // whatever his record's id, and a pet is its own id.
        const int64_t wearer = chosen.empty() ? 0 : isLeader(chosen[0].id) ? LEADER : chosen[0].id;
        // Confirming the present wearer sends nothing.
        if (wearer != artifact.equiped_charid) equip(artifact.guid, wearer);
    });
    ixo.game->openUI(character::CHARACTER_SELECT, std::move(picker));
}

void ArtifactListUIController::equip(int64_t guid, int64_t wearer) {
    pb::GroupArtifactEquipReq req;
    req.set_guid(guid);
    // Without an id the request takes the artifact off. A new wearer also shows it from the start.
    if (wearer) {
        req.set_id(wearer);
        req.set_is_show(1);
    }
    nets.ask(
        "guild.artifact.equip", req,
        [self = shared(this)](const pb::GroupArtifactEquipResp& resp) { self->onEquipped(resp); });
}

void ArtifactListUIController::onEquipped(const pb::GroupArtifactEquipResp& resp) {
    if (resp.has_errcode()) {
        ixo.game->showTip(ixo.text("guild.artifact_cannot_be_worn"));
        return close();
    }
    takeArtifact(resp);
    if (resp.has_leader()) syncLeader(resp.leader());
    if (resp.has_pet()) ixo.user->pets.syncPet(parsePet(resp.pet()));
    // The pet that wore it before has changed as well, and would keep its old values without this.
    if (resp.has_old_equiped_pet()) ixo.user->pets.syncPet(parsePet(resp.old_equiped_pet()));
    redraw();
}

void ArtifactListUIController::toggleLook(int64_t guid) {
    pb::GroupArtifactShowReq req;
    req.set_guid(guid);
    sendRequest("guild.artifact.show", req, {},
                [self = shared(this)](const pb::GroupArtifactShowResp& resp) {
                    if (resp.has_leader()) syncLeader(resp.leader());
                    self->redraw();
                });
}

// ---- The notice

void ArtifactReceiveUIController::viewDidLoad() {
    view().click("btn_close", [this] { check([this] { close(); }); });
    view().click("btn_goto", [this] { check([] { ixo.game->openUI(GUILD_ARTIFACT_LIST); }); });
}

void ArtifactReceiveUIController::init() {
    const GuildArtifact* info =
        membership().getArtifact(arguments(GUILD_ARTIFACT_RECEIVE).artifact);
    // The loan may be gone by the time the notice opens. It closes in the next frame, because
    // `init` is still at work on it.
    if (!info) return nextFrame("close", [this] { close(); });
    const ArtifactLook look = lookOfArtifact(info->id, info->level);
    common::itemIconIn(view().get("item"), {.data = look.icon(), .showLevel = true});
    const std::string message = ixo.text("guild.artifact_lent_to_you", look.colorMark(), look.name);
    view().replace("panel.lab_msg", ex::text(op().str("{{TXT}}" + message)));
    // Reckoned once when the notice opens; unlike the list's times it does not count down.
    const int64_t left = ixo.time->toLocal(info->expire) - ixo.time->nowtime();
    write(view(), "panel.lab_expire",
          ixo.text("guild.artifact_time_left", formatTimeStamp(double(left))));
}

void ArtifactReceiveUIController::check(std::function<void()> answered) {
    pb::GroupArtifactCheckReq req;
    req.set_guid(arguments(GUILD_ARTIFACT_RECEIVE).artifact);
    const std::function<void()> goOn = weakly(this, std::move(answered));
    // A refusal goes on just like a reply, so the player is not held in the notice by a failed
    // check.
    sendRequest("guild.artifact.check", req, {.failed = [goOn](int64_t) { goOn(); }},
                [goOn](const pb::GroupArtifactCheckResp& resp) {
                    // The loan is stored before going on, so that the list opened next already
                    // reads the new state.
                    takeArtifact(resp);
                    goOn();
                });
}

}  // namespace game::guild
