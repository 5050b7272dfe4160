#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/extension/mvc/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/PagedList.h"

namespace pb {
class GroupJoinResp;
class GroupSearchReq;
class GroupSearchResp;
}  // namespace pb

namespace game::guild {

/// The guilds of the server page by page, for a player who looks for one.
class ListUIController : public SubController {
public:
    ListUIController();

private:
    using Guilds = std::vector<GuildSummary>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    /// A reply to an earlier page, search or opening is dropped.
    void ask(const pb::GroupSearchReq& req, std::function<void(const pb::GroupSearchResp&)> take);
    void show(int page);
    /// The player's applications first, then the page.
    void fetch(int page);
    void onSearchGuild(int64_t groupid);

    /// Why it can't be asked; empty when it can.
    std::string obstacleTo(const GuildSummary& guild) const;
    void join(const GuildSummary& guild);
    void onJoined(const GuildSummary& guild, const pb::GroupJoinResp& resp);
    bool hasApplied(int64_t groupid) const;

    /// The guilds that were asked stand on the first page, and on no other.
    Guilds shownGuilds() const;
    void redraw(bool keepPlace = false);
    void showApplications();
    void fill(View& cell, const GuildSummary& guild);

    common::CellList<GuildSummary>* list_ = nullptr;
    std::optional<common::Pager> pager_;
    std::map<int, Guilds> data_;
    std::optional<Guilds> found_;  ///< shown in place of the pages
    Guilds joins_;
    int page_ = 1, pageCount_ = 1;
    int requests_ = 0;
    bool looking_ = false;  ///< the player had no guild when he came
};

}  // namespace game::guild
