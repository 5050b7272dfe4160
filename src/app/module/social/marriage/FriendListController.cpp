/*
 * Lists friends or guild members by the page, either to propose to one of them or to invite
 * wedding guests. The mode in `type_` steers everything: which of the two list controls is in use,
 * what is requested, who is filtered out and what a row's button does. Changing the tab sets the
 * mode and calls begin(), which empties the list and restarts its paging, so that fetch() supplies
 * the players. Cooldowns are read from the marriage record each time, and a timer redraws the rows
 * when the set of askable players changes.
 */
#include "app/module/social/marriage/FriendListController.h"

#include "app/Registry.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Refusals.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/services/social/InviteLists.h"
#include "app/services/social/MarriageRequests.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"
#include "proto/marriage.pb.h"
#include "proto/social.pb.h"

namespace game::marriage {

using namespace engine;

namespace {

enum Tab { FRIENDS = 1, GUILD };

// The tab bar's test for a change: the friends' tab passes for everybody, the guild tab just for a
// guild member, and others get a tip.
bool mayList(int tab) {
    if (tab == FRIENDS || ixo.user->guild.inGuild()) return true;
    ixo.game->showTip(ixo.text("common.no_guild"));
    return false;
}

}  // namespace

void FriendListController::viewDidLoad() {
    // Builds one list for each purpose, as they differ in holder and empty text. Both share these
    // callbacks, which look up the mode when they run, not when they are set.
    const auto listOf = [this](const char* holder, const char* empty) {
        List& list = common::pagedListIn<FriendRecord>(
            view().get(holder),
            {.layout = "View/Marriage/FriendCell.csb", .columns = 2, .empty = ixo.text(empty)});
        list.fill = [this](View& row, const FriendRecord& player, int) { showRow(row, player); };
        list.fetch = [this](int page, const auto& deliver) { fetch(page, deliver); };
        list.keepsPages = false;
        return &list;
    };
    sweethearts_ = listOf("sweethearts", "marriage.no_sweetheart");
    guests_ = listOf("guests", "marriage.no_guests");
    tabs_ = &common::tabsIn(view().get("tabs"),
                            {.titles = {ixo.text("marriage.friends"), ixo.text("marriage.guild")},
                             .changed =
                                 [this](int tab) {
                                     type_ =
                                         tab == GUILD ? Mode::INVITE_GUILD : Mode::INVITE_FRIENDS;
                                     begin();
                                 },
                             .allowed = mayList});
    view().click("btn_all", [this] { inviteAll(); });
    // A cooldown runs out by time alone, so the names that can be asked are compared on a timer.
    // Rows are redrawn only when that set differs from the one last drawn.
    every(1, [this] {
        if (askable() != drawnAskable_) redraw();
    });
}

void FriendListController::init() {
    // Must come first: list() and proposing() go by the mode, so the pager, the first fetch and
    // the visible nodes below would otherwise follow the previous one.
    type_ = arguments(MARRIAGE_FRIEND_LIST).type;
    list().turnWith(view(), view().get("pager"));
    begin();
    view().get("proposing").setVisible(proposing());
    view().get("inviting").setVisible(!proposing());
    view().get("btn_all").setVisible(!proposing());
    tabs_->mark(type_ == Mode::INVITE_GUILD ? GUILD : FRIENDS);
}

void FriendListController::onEnter() {
    onChurchClosed(*this, [this] {
        // Only the guest list depends on the church; a proposal can go on after it closes.
        if (!proposing()) close();
    });
}

// ---- pages -------------------------------------------------------------------------------------

void FriendListController::begin() {
    // Emptied before the restart, so that rows of the former tab don't stay while the new page is
    // on its way.
    list().clear();
    list().restart();
}

void FriendListController::fetch(int page, const List::Deliver& deliver) {
    const InvitePage show = weakly(this, [this, deliver](FriendRecords players, int64_t total) {
        // Players are filtered after the server has cut the pages, so a page may come out short:
        // of 10 players with 3 left out, 7 are delivered. The page count still follows the
        // server's unfiltered total.
        std::erase_if(players, [this](const FriendRecord& player) { return filterFriend(player); });
        deliver(std::move(players), invitePages(total));
    });
    if (type_ == Mode::INVITE_GUILD) {
        pb::GroupMemberListReq req;
        // In protobuf this call alone marks the empty sub-message as present; without it the
        // request would carry no option at all.
        req.mutable_option();
        return fetchGuildMates(page, req, show);
    }
    pb::FriendListReq req;
    pb::FriendListReq::Filter& option = *req.mutable_option();
    // A proposal asks for the opposite sex: a female leader gets Sex::MAN, any other Sex::WOMAN.
    // For guests the option is present but no sex is set.
    if (proposing())
        option.set_sex(sexNumber(isFemale(ixo.user->leader.id) ? Sex::MAN : Sex::WOMAN));
    fetchFriends(page, req, show);
}

// A proposal leaves out those whom canMarry() refuses for the two leaders. An invitation leaves
// out the partner and players already in the wedding room; there may be no room, hence the test
// before it is asked.
bool FriendListController::filterFriend(const FriendRecord& player) const {
    if (proposing()) return !canMarry(ixo.user->leader.id, player.snap.image);
    return record().isPartnr(player.name) ||
           (record().room && record().room->checkFriendIn(player.name));
}

void FriendListController::showRow(View& row, const FriendRecord& player) {
    common::playerHeadIn(row.get("head"), player.snap);
    common::write(row, "nickname", player.snap.nickname, 185);
    row.get<Label>("power").setText(
        formatText("{1} {2}", ixo.text("marriage.power_word"), player.snap.power));
    row.get<Label>("seen").setText(getAreaTime(player.login));
    // A cooldown outranks the mode in the choice of the button's text, and also greys the button.
    const bool waits = inCoolDown(player.name);
    const TextName title = waits         ? "marriage.wait_button"
                           : proposing() ? "marriage.propose_button"
                                         : "marriage.invite_button";
    ex::gray(ex::set(row.get("btn_ask"), op().str(ixo.text(title))), waits);
    // The callback keeps its own copy of the name, since `player` is a reference that may not
    // outlast this call. The mode is looked up on the click.
    row.click("btn_ask",
              [this, name = player.name] { proposing() ? propose(name) : invite(name); });
}

// ---- asking ------------------------------------------------------------------------------------

bool FriendListController::inCoolDown(const std::string& username) const {
    return proposing() ? record().checkProposeCD(username) : record().checkInviteCD(username);
}

std::vector<std::string> FriendListController::askable() const {
    std::vector<std::string> names;
    for (const FriendRecord& player : list().items())
        if (!inCoolDown(player.name)) names.push_back(player.name);
    return names;
}

void FriendListController::redraw() {
    // Noted together with the redraw, so that the timer compares against what the rows now show;
    // otherwise it would find a difference on each tick.
    drawnAskable_ = askable();
    list().redraw();
}

// The first check that applies ends the call: married already, too soon after a parting, too many
// proposals to this player, cooldown. The last one is silent, as the row's button already says to
// wait.
void FriendListController::propose(const std::string& username) {
    if (record().isMarriaged()) return ixo.game->showTip(ixo.text("marriage.already_married"));
    if (record().checkInSad())
        return ixo.game->showTip(ixo.text("marriage.too_soon_after_parting"));
    if (record().checkProposeMax(username))
        return ixo.game->showTip(ixo.text("marriage.asked_too_often"));
    if (record().checkProposeCD(username)) return;
    requests::marriagePropose(
        username, arguments(MARRIAGE_FRIEND_LIST).ringid,
        weakly(this, [this](const pb::ProPoseResp& resp) {
            // Code 0 is success and redraws the rows; 1 and 2 have refusal texts of their own.
            if (resp.err_type() == 0) return redraw();
            tellRefusal(resp.err_type(),
                        {{1, "marriage.proposed_to_you_first"}, {2, "marriage.said_yes_to_other"}});
        }));
}

void FriendListController::invite(const std::string& username) {
    if (!record().isMarriaged()) return ixo.game->showTip(ixo.text("marriage.not_married"));
    if (record().checkInviteOverCD())
        return ixo.game->showTip(ixo.text("marriage.too_late_for_invitations"));
    if (record().checkInviteCD(username))
        return ixo.game->showTip(ixo.text("marriage.already_invited"));
    requests::marriageInvite({username}, weakly(this, [this] { redraw(); }));
}

void FriendListController::inviteAll() {
    if (!record().isMarriaged()) return ixo.game->showTip(ixo.text("marriage.not_married"));
    // One request carries all the names: the players in the list now who are not in cooldown. With
    // none left, nothing is sent.
    if (const std::vector<std::string> names = askable(); !names.empty())
        requests::marriageInvite(names, weakly(this, [this] { redraw(); }));
}

}  // namespace game::marriage
