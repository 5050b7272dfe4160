#pragma once

#include <vector>

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/PagedList.h"

namespace pb {
class GroupJoinResp;
}  // namespace pb

namespace game::guild {

/// The guilds of the server page by page, for a player who looks for one.
class ListUIController : public SubController {
public:
    ListUIController();

private:
    using Guilds = std::vector<GuildSummary>;
    using List = common::PagedList<GuildSummary>;

    void viewDidLoad() override;
    void init() override;

    /// The player's applications first, then the page.
    void fetch(int page, const List::Deliver& deliver);
    void onSearchGuild(int64_t groupid);

    /// Why it can't be asked; empty when it can.
    std::string obstacleTo(const GuildSummary& guild) const;
    void join(const GuildSummary& guild);
    void onJoined(const GuildSummary& guild, const pb::GroupJoinResp& resp);
    bool hasApplied(int64_t groupid) const;

    /// The guilds that were asked stand on the first page, and on no other.
    Guilds arrange(int page, const Guilds& guilds) const;
    void showApplications();
    void fill(View& cell, const GuildSummary& guild);

    List* list_ = nullptr;
    Guilds joins_;
    bool searched_ = false;  ///< what was found shows in place of the pages
};

}  // namespace game::guild
