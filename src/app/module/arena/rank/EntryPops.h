#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/services/arena/RankManager.h"

/// What a tap on a leaderboard's card shows.
namespace game::rank {

class EntryPop : public PopupBaseView {
protected:
    const RankList::Entry& entry() const;
    /// The place, the name and the power, which all of them show.
    void showHead(const std::string& name, int64_t power);
};

/// A player, with his guild and the pets of his team.
class RoleInfoPop : public EntryPop {
    void init() override;
    void showTeam(const std::string& guild, const std::vector<CharacterRecord>& pets);
};

class GroupInfoPop : public EntryPop {
    void init() override;
};

/// A pet, and whose it is.
class PetInfoPop : public EntryPop {
    void viewDidLoad() override;
    void init() override;
};

/// A player, and the stars that he has won in the campaign.
class PveInfoPop : public EntryPop {
    void init() override;
};

}  // namespace game::rank
