/*
 * Shows one member's card, with his figure and team, and the actions the player may take on him.
 * init() copies the member out of records(), draws the card at once and lets loadRole() fill in
 * the figure later. Actions on offices and membership run through a confirmation; leaving,
 * expelling and disbanding first check that no defence is on. Replies write to records() and
 * membership() before the card closes or the player is sent back to the main scene.
 */
#include "app/module/guild/members/MemberUIController.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/social/friend/FriendRequests.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/social/ChatManager.h"
#include "app/utils/AmountsAndTimes.h"
#include "proto/guild_hall.pb.h"
#include "proto/lookup.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// The same words as in confirmInPeace(), for a defence that begins between that check and the
// server's answer.
const Refusals IN_WAR{{1, "guild.busy_defending"}};

// A template because leaving and disbanding have different reply types with the same field. The
// old membership is dropped before the reply's data is set, so that the new data has the last
// word. A reply without that data changes nothing.
template <class Response>
void goHome(const Response& resp) {
    if (!resp.has_role_group_data()) return;
    records().dropMembership();
    membership() = parseGroupData(resp.role_group_data());
    preloadMain();
}

}  // namespace

void MemberUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_transfer", [this] { assign(NEW_MASTER, "guild.ask_hand_over"); });
    // One button serves both ways: anyone above MEMBER is demoted, a plain member is promoted.
    // redraw() picks its label by the same test, so the two must change together.
    view().click("btn_assign", [this] {
        data_.pos > GuildOffice::MEMBER ? assign(NO_DEPUTY, "guild.ask_demote")
                                        : assign(NEW_DEPUTY, "guild.ask_promote");
    });
    // On the player's own card this button leaves the guild, on another's it expels him.
    view().click("btn_leave", [this] { isPlayer(data_.username) ? leave() : expel(); });
    view().click("btn_disband", [this] { disband(); });
    view().click("btn_team", [this] {
        // role_ is empty until the figure has loaded, and until then the tap does nothing.
        if (role_) ixo.game->openUI(pvp::PVP_DETAIL, *role_);
    });
    view().click("btn_friend", [this] { addFriend(); });
    view().click("btn_talk", [this] { startTalk(); });
}

void MemberUIController::init() {
    const GuildMember* member = records().getRole(arguments(GUILD_MEMBER).username);
    // The member may be gone from records(). Closing waits for the next frame, so the card isn't
    // closed in the midst of its own init().
    if (!member) return nextFrame("close", [this] { close(); });
    // A copy, so the card keeps its data when records() takes in new members. The office is worked
    // out from the status, whatever pos held before.
    data_ = *member;
    data_.pos = officeOfStatus(data_.status);
    redraw();
    // Clears the figure, the power and role_ of a member shown earlier, before the new ones are
    // there.
    showRole({});
    loadRole();
}

// ---- The card

void MemberUIController::redraw() {
    write(view(), "lab_name", data_.nickname);
    write(view(), "lab_job", officeName(data_.pos));
    write(view(), "lab_level", getShowLv(data_.totalLv(), LvStyle::PLAIN));
    // last_act is turned into local time first, to be set against nowtime().
    write(view(), "lab_active",
          ixo.text("guild.last_seen") +
              formatTimeDuration(ixo.time->nowtime(), ixo.time->toLocal(data_.last_act)));
    write(view(), "lab_contribution",
          ixo.text("guild.member_contribution") + std::to_string(data_.total_contribution));
    common::vipIconIn(view().get("vip"), data_.vip);

    const GuildOffice own = records().getGuildPos();
    const bool self = isPlayer(data_.username);
    write(
        view(), "btn_assign",
        ixo.text(data_.pos > GuildOffice::MEMBER ? "guild.demote_deputy" : "guild.promote_member"));
    write(view(), "btn_leave", ixo.text(self ? "guild.leave_button" : "guild.expel_member"));
    // Decides for each button whether it is greyed out. Disbanding depends on the player's right
    // alone, not on whose card is open; leaving is open on his own card, while expelling depends
    // on both offices.
    const std::pair<const char*, bool> allowed[] = {
        {"btn_transfer", may(guild_right::APPOINT) && data_.pos != GuildOffice::MASTER},
        {"btn_assign", may(guild_right::APPOINT) && !self},
        {"btn_disband", may(guild_right::DISBAND)},
        {"btn_leave", self || mayExpel(own, data_.pos)},
        {"btn_friend", !self},
        {"btn_talk", !self},
    };
    for (const auto& [button, enabled] : allowed) ex::gray(view().get(button), !enabled);
}

void MemberUIController::loadRole() {
    pvp::PvpDetailOptions role{.username = data_.username, .nickname = data_.nickname};
    role.simple = true;
    // The player's own leader, team and pets are at hand, so no request is made.
    if (isPlayer(data_.username)) {
        role.leader = ixo.user->leader;
        role.team = ixo.user->formation.pve;
        role.pet_list.assign(ixo.user->pets.list.begin(), ixo.user->pets.list.end());
        return showRole(std::move(role));
    }
    pb::GetRoleBaseReq req;
    req.set_username(data_.username);
    nets.ask("role.get.base", req, [self = shared(this), role](const pb::GetRoleBaseResp& resp) {
        // The card may show somebody else by the time the reply comes, so the username asked for
        // is compared with the present one. Without a leader there is no figure to build, and the
        // card stays blank.
        if (role.username != self->data_.username || !resp.has_leader()) return;
        // The captured role is const inside the callback, hence a copy to fill in.
        pvp::PvpDetailOptions loaded = role;
        loaded.leader = parseLeader(resp.leader(), parseGroupData(resp.group_data()));
        loaded.team = parseFormation(resp.zhenxing());
        loaded.pet_list = parseZhenXingPetBaseInfoList(resp.pets());
        self->showRole(std::move(loaded));
    });
}

// An empty role removes the figure and shows a power of 0. The old figure is removed in either
// case, so there are never two on the stand.
void MemberUIController::showRole(std::optional<pvp::PvpDetailOptions> role) {
    role_ = std::move(role);
    Node& stand = view().get("figure");
    stand.removeChildren();
    if (role_)
        stand.add(make<Character>(lookOf(role_->leader), CharacterOptions{.showBase = true}));
    showPower(view().get("power"), role_ ? role_->team.power : 0);
}

// ---- Offices, and who stays

std::string MemberUIController::about(TextName text) const {
    // The nickname is free text chosen by a player, so it goes in through ex::literal.
    return ixo.text(text, ex::literal(data_.nickname));
}

// The request is put together before the question is asked, so the answer applies to the member
// who was named in it.
void MemberUIController::assign(GuildAssignment type, TextName question) {
    pb::GroupMasterReq req;
    req.set_type(type);
    req.set_username(data_.username);
    const auto send = [this, req] {
        sendRequest("guild.assign", req, {},
                    [self = shared(this)](const pb::GroupMasterResp& resp) {
                        // A change of office can touch the player himself, as when he hands over
                        // the guild, so his own membership is taken from the reply along with the
                        // guild.
                        if (resp.has_group_info()) records().sync(parseGroup(resp.group_info()));
                        if (resp.has_role_group_data())
                            membership() = parseGroupData(resp.role_group_data());
                        self->close();
                    });
    };
    ixo.game->confirm(about(question), weakly(this, send));
}

// The schedule is fetched before the check, as an old one could miss a defence that has begun.
// Title, question and action are copied, because they are used only after that answer has come.
void MemberUIController::confirmInPeace(TextName title, std::string question,
                                        std::function<void()> confirmed) {
    withFreshSchedule(*this, [this, title, question, confirmed] {
        if (records().isDefensing(0)) return ixo.game->showTip(ixo.text("guild.busy_defending"));
        ixo.game->confirm(title, question, weakly(this, confirmed));
    });
}

void MemberUIController::leave() {
    // The master has to hand over or disband first; he is told so before any schedule is fetched.
    if (records().getGuildPos() == GuildOffice::MASTER)
        return tell("common.quick_word", "guild.master_cannot_leave");
    confirmInPeace("common.quick_word", ixo.text("guild.ask_leave"),
                   [] { askGuild("guild.exit", {}, IN_WAR, goHome<pb::GroupExitGroupResp>); });
}

void MemberUIController::expel() {
    pb::GroupKickReq req;
    req.set_username(data_.username);
    confirmInPeace("common.quick_word", about("guild.ask_expel"), [this, req] {
        // Unlike leave() and disband(), this keeps the player in his guild, so only the guild's
        // data is renewed and the card closed.
        askGuild("guild.kick", req, IN_WAR, [self = shared(this)](const pb::GroupKickResp& resp) {
            if (resp.has_group_info()) records().sync(parseGroup(resp.group_info()));
            self->close();
        });
    });
}

// Makes no check of the right to disband itself; redraw() greys the button by it.
void MemberUIController::disband() {
    confirmInPeace("common.are_you_sure", ixo.text("guild.ask_disband"),
                   [] { askGuild("guild.disband", {}, IN_WAR, goHome<pb::GroupDisbandResp>); });
}

// ---- Getting to know him

void MemberUIController::addFriend() {
    if (friends::mayApplyTo(data_.username))
        friends::applyTo(data_.username, weakly(this, [this] { close(); }));
}

void MemberUIController::startTalk() const { ixo.chat->openPrivateChat(data_); }

}  // namespace game::guild
