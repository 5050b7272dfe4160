#pragma once

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The fights in which the player was attacked, to be watched again.
class PvpRecordUIController : public SubController {
public:
    PvpRecordUIController();

private:
    void viewDidLoad() override;
    void init() override;

    common::CellList<GuildWarRecord>* list_ = nullptr;
};

}  // namespace game::guild
