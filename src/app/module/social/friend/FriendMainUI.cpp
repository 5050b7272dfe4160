/*
 * Runs the friends screen with its three tabs on top of the lists in `ixo.friends`, which are the
 * only store of players. `index_` and `curpage_` say what is shown; `enter` cuts that page out of
 * the store and redraws the rows, pager, buttons and dots. `getList` first fetches a block when
 * the store lacks it, while `turnTo` draws only what is there. Replies and events change the store
 * before they lead back to `enter`, so drawing never has to merge data.
 */
#include "app/module/social/friend/FriendMainUI.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/ClockEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/social/friend/Options.h"
#include "app/services/PointUtils.h"

namespace game::friends {

using namespace engine;

namespace {

using Tab = FriendManager::Page;
constexpr Tab FRIENDS = Tab::FRIENDS, RECOMMENDED = Tab::RECOMMENDED, APPLICANTS = Tab::APPLICANTS;
constexpr int PER_PAGE = 10;

}  // namespace

void FriendMainUI::viewDidLoad() {
    // The number of a tab is cast straight to `Page`, so the titles must keep the order of its
    // values.
    tabs_ = &common::tabsIn(
        view().get("tabs"),
        {.titles = {ixo.text("friend.friends_tab"), ixo.text("friend.suggestions_tab"),
                    ixo.text("friend.requests_tab")},
         .changed = [this](int tab) { changeTab(Tab(tab)); }});
    // No empty text is given here, as `enter` puts a notice for the current tab on the same node.
    rows_ = &common::listIn<FriendRecord, FriendListCell>(view().get("list"), {.empty = {}});
    rows_->fill = [this](FriendListCell& cell, const FriendRecord& player, int) {
        cell.setData(player, index_, redraw());
    };
    // Going forward may need a fetch. The pages before the current one were passed on the way to
    // it, so going back draws from the store.
    pager_.emplace(view(), view().get("pager"),
                   [this](int step) { step > 0 ? getList(curpage_ + 1) : turnTo(curpage_ - 1); });
    bindButtons();
}

void FriendMainUI::bindButtons() {
    view().click("btn_give_all", [this] { sendGift(EVERYBODY, FriendManager::GIVE, redraw()); });
    view().click("btn_pick_all", [this] { sendGift(EVERYBODY, FriendManager::PICK_UP, redraw()); });
    view().click("btn_apply_all", [this] { applyTo(EVERYBODY, redraw()); });
    for (const bool accept : {true, false})
        view().click(accept ? "btn_pass_all" : "btn_refuse_all", [this, accept] {
            // An answer to everybody changes the whole list, so the view starts again at the first
            // page.
            curpage_ = 1;
            answerApplication(EVERYBODY, accept, redraw(false));
        });
    view().click("btn_refresh", [this] { refresh(); });
    view().click("btn_search", [this] { searchPlayer(); });
}

// Opens on the first page of friends from the store, without a request.
void FriendMainUI::init() {
    index_ = FRIENDS;
    tabs_->mark(index_);
    turnTo(1);
}

void FriendMainUI::onEnter() {
    ixo.evt->regist(this, CHANGE_CHAT_UITAB, [this] { close(); });
    ixo.evt->regist(this, APPLY_FRIEND, [this] { enter(); });
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { enter(); });
    // Redraws at once without the removed friend, then fetches if the store now falls short of the
    // block for this page.
    ixo.evt->regist(this, DELETE_FRIEND, [this] {
        enter();
        getList(curpage_);
    });
    ixo.evt->regist(this, FRIENDS_RENEWED, [this] { getList(curpage_); });
    ixo.evt->regist(this, FRIEND_NOTIFY, [this](const FriendNews& news) { hear(news); });
}

void FriendMainUI::onExit() {
    ixo.point->updateChatFlag();
    ixo.evt->post(CLOSE_FRIEND_POP);
}

const FriendRecords& FriendMainUI::list() const {
    return index_ == FRIENDS      ? ixo.friends->list
           : index_ == APPLICANTS ? ixo.friends->accept
                                  : ixo.friends->rlist;
}

// Recommended players have no total, and the 0 makes `enter` treat them as a single page of at
// most `PER_PAGE` rows.
int FriendMainUI::total() const {
    return index_ == FRIENDS      ? ixo.friends->getMaxFriend()
           : index_ == APPLICANTS ? ixo.friends->getMaxAccept()
                                  : 0;
}

// The callback goes through `weakly` because it holds a bare `this` and a reply may come after the
// screen is gone.
Done FriendMainUI::redraw(bool keepPlace) {
    return weakly(this, [this, keepPlace] { enter(keepPlace); });
}

// Draws the stored rows first, so the tab changes without waiting. Recommended players are then
// always asked for anew, the other lists only where `getList` finds a gap.
void FriendMainUI::changeTab(Tab tab) {
    index_ = tab;
    turnTo(1);
    tab == RECOMMENDED ? refreshRecommended(redraw(false)) : getList(1);
}

void FriendMainUI::getList(int page) {
    constexpr int BLOCK = FriendManager::BLOCK;
    // `before` counts the records ahead of the block that holds the page; the integer division
    // rounds down. If `BLOCK` were 50, page 7 would give 60 / 50 * 50 = 50, and the store would
    // need 100 records, or all of them if there are fewer.
    const int before = (page - 1) * PER_PAGE / BLOCK * BLOCK, loaded = int(list().size());
    // A total of 0 may just mean that nothing was loaded yet, so it also leads to a request.
    const bool lacking = total() == 0 || loaded < std::min(total(), before + BLOCK) ||
                         (index_ == APPLICANTS && !ixo.friends->knowsApplicants());
    if (index_ == RECOMMENDED || !lacking) return turnTo(page);
    // Turns to the page only if tab and page are still those of the request. If the player has
    // moved on meanwhile, the new records are just drawn where he is now.
    loadBlock(index_, before + 1, weakly(this, [this, page, tab = index_, from = curpage_] {
                  tab == index_&& from == curpage_&& page != from ? turnTo(page) : enter();
              }));
}

void FriendMainUI::turnTo(int page) {
    curpage_ = page;
    enter(false);
}

void FriendMainUI::enter(bool keepPlace) {
    // Rounds up: 21 records make (21 + 9) / 10 = 3 pages. If one is removed while page 3 is shown,
    // 2 pages remain and the clamp moves to page 2. An empty list stays on page 1.
    const int pages = (total() + PER_PAGE - 1) / PER_PAGE;
    curpage_ = std::clamp(curpage_, 1, std::max(pages, 1));
    // Stops at the end of what is loaded, which can be less than the total. With 15 records
    // loaded, page 2 runs from 10 to 15, and page 3 is empty instead of running past the end.
    const auto from = [this](int page) {
        return list().begin() + std::min<ptrdiff_t>((page - 1) * PER_PAGE, std::ssize(list()));
    };
    FriendRecords players(from(curpage_), from(curpage_ + 1));
    common::showEmptyNotice(view().get("list"), players.empty(),
                            ixo.text("friend.empty_" + std::to_string(index_)));
    // `update` serves a redraw of the same page, `show` one that starts afresh.
    keepPlace ? rows_->update(std::move(players)) : rows_->show(std::move(players));

    // An empty list reads 0 of 0 here, although `curpage_` itself stays at 1.
    pager_->show(std::min(curpage_, pages), pages, "common.number_of_chips_members_friends");
    view().get<Label>("count").setText(
        ixo.text("common.number_of", ixo.friends->getMaxFriend(), MOST_FRIENDS));
    updateButtons();
    updatePoint();
}

void FriendMainUI::updateButtons() {
    view().get("friends_bar").setVisible(index_ == FRIENDS);
    view().get("recommended_bar").setVisible(index_ == RECOMMENDED);
    view().get("applicants_bar").setVisible(index_ == APPLICANTS);
    view().get("pager").setVisible(index_ != RECOMMENDED);

    const auto asked = [](const FriendRecord& player) {
        return ixo.friends->checkInApply(player.name);
    };
    ex::gray(view().get("btn_give_all"), ixo.friends->getMaxGive() <= 0);
    ex::gray(view().get("btn_pick_all"), ixo.friends->getPowPointNum() <= 0);
    // `all_of` is true for an empty list, so the button is also grey when nobody is recommended.
    ex::gray(view().get("btn_apply_all"), std::ranges::all_of(ixo.friends->rlist, asked));
    ex::gray(view().get("btn_pass_all"), ixo.friends->accept.empty());
    ex::gray(view().get("btn_refuse_all"), ixo.friends->accept.empty());
}

// Looking at a tab settles its news, so the flags are cleared before the dots are set from them.
// Waiting gifts are not cleared by this and bring the friends' dot back on another tab.
void FriendMainUI::updatePoint() {
    if (index_ == FRIENDS) ixo.friends->friend_point = false;
    if (index_ == APPLICANTS) ixo.friends->setApplyPointFlag(false);
    tabs_->setDot(FRIENDS, index_ != FRIENDS &&
                               (ixo.friends->getPowPointNum() > 0 || ixo.friends->friend_point));
    tabs_->setDot(APPLICANTS, ixo.friends->getApplyPointFlag());
}

// Redraws on any news but shows a tip only where the table allows it. An application is announced
// just on the applicants' tab, while a gift is announced on any tab.
void FriendMainUI::hear(const FriendNews& news) {
    static constexpr struct {
        FriendChange change;
        Tab tab;
        TextName text;
        bool toldOnAnyTab;
    } NEWS[] = {
        {FriendChange::APPLIED, APPLICANTS, "friend.wants_friendship", false},
        {FriendChange::ADDED, FRIENDS, "friend.is_friend_now", false},
        {FriendChange::TURNED_DOWN, RECOMMENDED, "friend.turned_you_down", true},
        {FriendChange::REMOVED, FRIENDS, "friend.took_you_off", true},
        {FriendChange::GIFT, FRIENDS, "friend.sent_you_stamina", true},
    };
    for (const auto& kind : NEWS)
        if (kind.change == news.tp && (kind.toldOnAnyTab || kind.tab == index_))
            tellAbout(kind.text, news.f.snap.nickname);
    enter();
}

void FriendMainUI::refresh() {
    if (ixo.friends->reTimeLimit.running())
        return ixo.game->showTip(ixo.text("friend.list_too_soon"));
    // Starts with the request and not with its reply, so a failed request uses up the wait too.
    // The timer lives in `ixo.friends` and outlasts this screen.
    ixo.friends->reTimeLimit.start();
    refreshRecommended(redraw(false));
}

void FriendMainUI::searchPlayer() {
    const std::string& nickname = view().get<TextField>("search").text();
    if (nickname.empty()) return;
    search(nickname, [self = shared(this)](const FriendRecord& player) {
        // The reply can be late, so the card opens only if `above` still holds for this screen.
        if (self->above()) ixo.game->openUI(FRIEND_INFO, {FriendInfoOptions::FOUND, player});
    });
}

}  // namespace game::friends
