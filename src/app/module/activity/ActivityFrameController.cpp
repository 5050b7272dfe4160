/*
 * Runs the activity window, with its tabs and the page of the chosen one. Entering lists the tabs
 * and selects one; selecting marks the tab, fetches its data and then shows the page, unless
 * another tab was chosen meanwhile. Pages are cached by kind and outlast a change of tab. Leaving
 * drops the listeners and detaches the page.
 */
#include "app/module/activity/ActivityFrameController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityConf.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/Options.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/services/PointUtils.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

/// Of the widest window.
constexpr Size BACKDROP{1387, 640};

const ActivityConfRow& lookOf(const Activity& activity) {
    // Expects a config row; listTabs leaves out activities without one.
    return ixo.data->get<ActivityConfRow>(activity.kind());
}

bool same(const Activity& a, const Activity& b) {
    // The same message object settles it cheaply; otherwise the serialized bytes decide, so an
    // activity sent again unchanged keeps its cached page.
    return a.message == b.message ||
           a.message->SerializeAsString() == b.message->SerializeAsString();
}

}  // namespace

void ActivityFrameController::viewDidLoad() {
    tabs_ = &common::listIn<Activity>(view().get("tabListView"),
                                      {.layout = "View/ActivityUI/ActivityTabItem.csb",
                                       .empty = std::nullopt,
                                       .arrow = "View/ActivityUI/arrow_up.png",
                                       .pulse = 0.3});
    tabs_->fill = [this](View& cell, const Activity& activity, int index) {
        fillTab(cell, activity, index);
    };
    tabs_->tapped = [this](const Activity&, int index) { select(index); };
}

void ActivityFrameController::onEnter() {
    const FrameOptions& options = arguments(ACTIVITY_FRAME);
    listTabs(options.select.value_or(options.index.value_or(1)));

    listeners_.emplace(*ixo.evt);
    listeners_->add(ACTIVITY_UPDATE_POINT, [this] { initPoint(); });
    listeners_->add(UPDATE_MONEY, [this] {
        // Comes before the redraw, because fillTab reads the point counts.
        ixo.user->activity.updatePointGodOfWealth(false);
        initPoint();
    });
    for (const Event<>& renewal : {REFRESH_ACTIVITY, LOGIN_SUCCESS})
        listeners_->add(renewal, [this] { listTabsAnew(); });
}

void ActivityFrameController::onExit() {
    listeners_.reset();
    detachContent();
    // Lets the next entry select the same tab again, and makes a late reply fail the index check
    // in select.
    selected_ = -1;
    ixo.point->updateActivityFlag(true);
}

void ActivityFrameController::listTabs(int place, bool keepScroll) {
    std::vector<Activity> listed;
    for (const Activity& activity : ixo.user->activity.current)
        if (ixo.data->find<ActivityConfRow>(activity.kind())) listed.push_back(activity);
    // Places count from 1, indexes from 0: of 3 tabs, place 3 gives index 2, while 0 or 4 gives 0.
    const int chosen = place >= 1 && place <= std::ssize(listed) ? place - 1 : 0;
    // Noted before listed is moved away.
    const bool none = listed.empty();
    keepScroll ? tabs_->update(std::move(listed)) : tabs_->show(std::move(listed));
    common::showEmptyNotice(view().get("contentPanel"), none, ixo.text("activity.none"));
    if (none) return detachContent();
    select(chosen);
}

void ActivityFrameController::listTabsAnew() {
    // Puts itself off again and again while the page plays, since a new listing would detach it.
    if (playing()) return void(once(0.5, [this] { listTabsAnew(); }));
    // The tab is remembered by kind, as its index can shift when activities come or go.
    const int kind = selected_ < 0 ? 0 : tabs_->items()[size_t(selected_)].kind();
    // Without this, select would return early if the index came out the same.
    selected_ = -1;
    const std::optional<int> place = ixo.user->activity.tabOf(kind);
    listTabs(place.value_or(1), place.has_value());
}

void ActivityFrameController::fillTab(View& cell, const Activity& activity, int index) const {
    const ActivityConfRow& look = lookOf(activity);
    cell.get("select_bg").setVisible(index == selected_);
    cell.get("normal_bg").setVisible(index != selected_);
    cell.get<Label>("text").setText(ixo.string(look.title));
    cell.get<Sprite>("icon").setPicture("View/" + look.icon);
    cell.get("dot").setVisible(ixo.user->activity.getPointCount(activity.id) > 0);
}

void ActivityFrameController::select(int index) {
    if (index == selected_) return;
    selected_ = index;
    tabs_->redraw();
    // A copy, since the items may be replaced before the reply arrives.
    const Activity activity = tabs_->items()[size_t(index)];
    // leaves notes whether something played at the tap. If it did, the player is leaving it and
    // the page changes at once; if play began only afterwards, listTabsAnew waits for its end.
    const auto fetched = [this, index, activity, leaves = playing()] {
        if (index != selected_) return;
        // What has begun to play since then is shown first.
        playing() && !leaves ? listTabsAnew() : createContent(activity);
    };
    TabKind::of(activity.kind()).fetch(activity.kind(), weakly(this, fetched));
}

void ActivityFrameController::createContent(const Activity& activity) {
    detachContent();
    const std::string& bg = lookOf(activity).bg;
    updateBackground(bg.empty() ? "Common/bg/common_bg_2.jpg" : bg);

    Node& panel = view().get("contentPanel");
    // A kind not opened before gets an empty slot here. A cached page is made anew once its
    // activity has changed.
    std::shared_ptr<ActivityTab>& content = contents_[activity.kind()];
    if (!content || !same(content->activity(), activity))
        content = TabKind::of(activity.kind())
                      .make({activity, arguments(ACTIVITY_FRAME).focus,
                             lookOf(activity).scale ? Size() : panel.size()});
    shown_ = content;
    Node& sheet = panel.get("sheet");
    sheet.setSize(shown_->size());
    sheet.setX((panel.width() - sheet.width()) / 2);
    sheet.add(shown_);
    shown_->onEnter();
}

void ActivityFrameController::detachContent() {
    if (shown_) shown_->detach();
    shown_.reset();
}

void ActivityFrameController::updateBackground(const std::string& picture) {
    Sprite& backdrop = view().get<Sprite>("bgimg");
    backdrop.setPicture("View/" + picture);
    const Size size = backdrop.size();
    // The larger ratio covers both directions: a 1000 by 640 picture gives max(1.387, 1) = 1.387
    // and overflows in height.
    backdrop.setScale(std::max(BACKDROP.width / size.width, BACKDROP.height / size.height));
}

}  // namespace game::activity
