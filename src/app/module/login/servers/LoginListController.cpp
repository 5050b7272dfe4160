/*
 * Shows the servers in tabs over one table, two to a row. makeTabs() builds the tabs once;
 * showTab() copies the servers of the selected one into servers_ and reloads the table, whose row
 * count and fillRow() both read servers_. A click on a server ends in choose(), which stores only
 * the id and goes back to LOGIN_GAME, where the rest of the server's data is looked up.
 */
#include "app/module/login/servers/LoginListController.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/login/Options.h"
#include "app/module/login/servers/ServerStatus.h"
#include "app/services/login/CenterServer.h"
#include "engine/ui/ListView.h"

namespace game::login {

using engine::Node;

namespace {

constexpr engine::Size SERVER_TABLE{626, 444};
constexpr double ROW_HEIGHT = 90, ITEM_WIDTH = 306;
constexpr int GROUP = 10, MOST_IN_FIRST_TABS = 4;

}  // namespace

void LoginListController::viewDidLoad() {
    view().click("closeButton", [this] { goTo(LOGIN_GAME); });
    // The item is taken off the sheet and held as the pattern that makeRow() clones, so item_ has
    // to be set before the table makes a row.
    item_ = view().get("SER_ITEM").shared_from_this();
    item_->detach();
    // The count rounds up: 5 servers need (5 + 1) / 2 = 3 rows.
    table_ = ex::table({.count = [this] { return (int(servers_.size()) + 1) / 2; },
                        .size = {SERVER_TABLE.width, ROW_HEIGHT},
                        .make = [this] { return makeRow(); },
                        .fill = [this](Node& row, int index) { fillRow(row, index); },
                        .slider = "View/Common/pcs/table_slider_bar.png",
                        .sliderBg = "View/Common/pcs/table_slider_bg.png"},
                       op().size(SERVER_TABLE).anchor(CENTER).to(view().get("centerNode")));

    tabs_ = makeTabs();
    tabRow_.emplace(view());
    auto& list = view().get<engine::ListView>("tabList");
    list.setTemplate(view().get("TAB_ITEM").shared_from_this());
    list.setCount(int(tabs_.size()), [this](Node& item, int index) { addTab(item, tabs_[index]); });
    // Tab numbers start at 1, those of tabs_ at 0. The selection comes last, since showTab() needs
    // both table_ and tabs_.
    tabRow_->onTabChanged([this](int index) { showTab(tabs_[index - 1]); });
    tabRow_->setSelectedIndex(1, true);
}

// ---- the tabs ----------------------------------------------------------------------------------

std::vector<LoginListController::Tab> LoginListController::makeTabs() {
    const auto& all = ixo.centerServer->SERVER_LIST;
    std::vector<Tab> tabs{{"recommand", ixo.text("login.recommended_servers"),
                           ixo.centerServer->getRecommandServers(MOST_IN_FIRST_TABS)},
                          {"login", ixo.text("login.your_servers"),
                           ixo.centerServer->getLoginServers(MOST_IN_FIRST_TABS)}};
    // Rounds up, so 23 servers give (23 + 9) / 10 = 3 groups, added as s3, s2 and s1 with the
    // captions 21 to 30, 11 to 20 and 1 to 10. An empty list adds none.
    for (int group = (int(all.size()) + GROUP - 1) / GROUP; group > 0; --group)
        tabs.push_back({"s" + std::to_string(group),
                        ixo.text("login.servers_from_to", (group - 1) * GROUP + 1, group * GROUP),
                        {},
                        group});
    return tabs;
}

void LoginListController::addTab(Node& item, const Tab& tab) {
    item.get<engine::Label>("text").setText(tab.caption);
    item.get<engine::Sprite>("icon").setPicture("View/LoginUI/list/" + tab.icon + ".png");
    tabRow_->addTabItem(item.get("btn"), [&item](bool selected) {
        item.get("normal").setVisible(!selected);
        item.get("select").setVisible(selected);
    });
}

void LoginListController::showTab(const Tab& tab) {
    servers_ = tab.group ? ixo.centerServer->SERVER_LIST : tab.servers;
    table_->reloadData();
    if (tab.group == 0) return;
    // The newest servers come first: group 1 is at the end.
    engine::TableView& rows = table_->table();
    // Group 1 gives 0, the end of the list. Group 3 gives 2 * 444 = 888, so the offset would be
    // -888; a list too short for that stops at leastOffset().
    const double beforeEnd = (tab.group - 1) * SERVER_TABLE.height;
    rows.scrollTo({0, std::max(-beforeEnd, rows.leastOffset().y)});
}

// ---- the servers -------------------------------------------------------------------------------

engine::NodePtr LoginListController::makeRow() const {
    const auto row = ex::node(op().size(SERVER_TABLE.width, ROW_HEIGHT));
    for (const int place : {0, 1})
        ex::set(*item_->clone(), op().name(place ? "right" : "left").x(place * ITEM_WIDTH).to(row));
    return row;
}

void LoginListController::fillRow(Node& row, int index) {
    for (const int place : {0, 1}) {
        Node& item = row.get(place ? "right" : "left");
        // Row 2 holds servers 4 and 5. With an odd count the last row has no server for its right
        // item, which is hidden and not filled.
        const size_t number = size_t(2 * index + place);
        item.setVisible(number < servers_.size());
        if (item.visible()) fillItem(item, servers_[number]);
    }
}

void LoginListController::fillItem(Node& item, const ServerEntry& server) {
    item.get<engine::Label>("text").setText(shownName(server.name));
    showStatus(server.status, item.get<engine::Label>("statetxt"),
               item.get<engine::Sprite>("state"));
    item.get("new").setVisible(server.isNew);
    item.get("role").setVisible(server.reg != 0);
    item.get<engine::Label>("num").setText(std::to_string(server.reg));
    const bool current = server.id == ixo.user->user.serverid;
    item.get("normal").setVisible(!current);
    item.get("select").setVisible(current);
    // The id is copied into the handler, since servers_ is replaced when another tab is shown.
    view().clicks().setClick(item.get("btn"), [this, id = server.id] { choose(id); });
}

void LoginListController::choose(int server) {
    ixo.user->user.serverid = server;
    goTo(LOGIN_GAME);
}

}  // namespace game::login
