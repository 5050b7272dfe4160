#pragma once

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The master or the deputy hands a piece of booty to a member, past the queue.
class BootyAllotUIController : public SubController {
public:
    BootyAllotUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void redraw();
    void allot(const GuildMember& member);

    common::CellList<GuildMember>* list_ = nullptr;
    int num_ = 0;  ///< that the store had at the opening, or more since
};

/// Who waits for an item, the earliest first.
class BootyQueueUIController : public SubController {
public:
    BootyQueueUIController() : SubController({}) {}

private:
    void viewDidLoad() override;
    void init() override;

    common::CellList<GuildBooty::Application>* list_ = nullptr;
};

}  // namespace game::guild
