#pragma once

#include "app/manager/SubController.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

/// The own team's past fights, the latest first, to watch again.
class RecordCompetitionUI : public SubController {
public:
    RecordCompetitionUI() : SubController({.title = "View/Common/txt/common_txt_pvp_record.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void replay(int64_t guid);

    common::CellList<CompetitionFightRecord>* list_ = nullptr;
};

}  // namespace game::competition
