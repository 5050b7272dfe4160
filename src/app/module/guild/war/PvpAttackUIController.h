#pragma once

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/PagedList.h"

namespace game::guild {

/// The text that says why the player can't march on a guild now; none when he can.
TextName whyNotAttack(const GuildWar::Defence& target);

/// The guilds whose territories can be attacked, page by page or by their number.
class PvpAttackUIController : public SubController {
public:
    PvpAttackUIController();

private:
    using List = common::PagedList<GuildWar::Defence>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void showAttacksLeft();
    static void fetch(int page, List::Deliver deliver);
    void onSearchGuild(int64_t groupid);
    void fill(View& cell, const GuildWar::Defence& target);
    void choose(const GuildWar::Defence& target);

    List* list_ = nullptr;
    int64_t day_ = 0;  ///< of the wars that are listed
};

}  // namespace game::guild
