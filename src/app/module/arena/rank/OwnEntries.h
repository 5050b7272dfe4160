#pragma once

#include "app/extension/mvc/View.h"
#include "app/services/arena/RankManager.h"

/// The player's own place below a leaderboard: a bar of 640 x 64 for each kind.
namespace game::rank {

class OwnEntry : public View {
public:
    void updateUI(const RankList& data);

protected:
    using View::View;
    virtual void showValue(const RankList& data) = 0;
    virtual std::string textOf(int place) const { return std::to_string(place); }
};

/// With the power of the campaign's team, or with the diamonds that the player has recharged.
///
///     holder.add(info_ = make<rank::RoleInfo>(rank::RoleInfo::RECHARGE));
///     info_->updateUI(ixo.rank->getRankList(RankingType::ACTIVITY_RECHARGES));
class RoleInfo : public OwnEntry {
public:
    enum Value { POWER = 1, RECHARGE };
    explicit RoleInfo(Value tp = POWER) : OwnEntry("View/Rank/RoleInfo.csb"), tp_(tp) {}

private:
    void showValue(const RankList& data) override;
    std::string textOf(int place) const override;

    Value tp_;
};

class PetInfo : public OwnEntry {
public:
    PetInfo() : OwnEntry("View/Rank/PetInfo.csb") {}

private:
    void showValue(const RankList& data) override;
};

class AchiInfo : public OwnEntry {
public:
    AchiInfo() : OwnEntry("View/Rank/AchiInfo.csb") {}

private:
    void showValue(const RankList& data) override;
};

class GroupInfo : public OwnEntry {
public:
    GroupInfo() : OwnEntry("View/Rank/GroupInfo.csb") {}

private:
    void showValue(const RankList& data) override;
};

class PvpInfo : public OwnEntry {
public:
    PvpInfo() : OwnEntry("View/Rank/PvpInfo.csb") {}

private:
    void showValue(const RankList& data) override;
};

}  // namespace game::rank
