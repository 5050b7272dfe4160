#pragma once

#include "app/extension/mvc/View.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/icons/StarRow.h"

namespace game::competition {

/// One of the three places of the own team: its member, or the way to invite one.
class MainCompetitionCell : public View {
public:
    MainCompetitionCell();

    /// Null for an empty place.
    void setData(const CompetitionMember* member);

private:
    void showMember(const CompetitionMember& member);

    std::shared_ptr<common::StarRow> stars_;
};

}  // namespace game::competition
