#pragma once

#include "app/manager/SubController.h"
#include "app/model/arena/PvpData.h"
#include "app/module/common/lists/CellList.h"

namespace game::pvp {

/// One past fight, with the buttons "btn_replay" and "btn_revenge".
class PvpRecordCell : public View {
public:
    PvpRecordCell() : View("View/PvpUI/PvpLadderRecord.csb") {}

    void setData(const PvpData::FightRecord& record);
};

/// The player's recent fights on the ladder, to watch again or to avenge.
class PvpRecordController : public SubController {
public:
    PvpRecordController()
        : SubController({.title = "View/Common/txt/common_txt_pvp_record.png", .clean = true}) {}

private:
    void viewDidLoad() override;
    void init() override;

    void watch(const PvpData::FightRecord& record);
    void avenge(const PvpData::FightRecord& record);

    common::CellList<PvpData::FightRecord, PvpRecordCell>* list_ = nullptr;
};

}  // namespace game::pvp
