#pragma once

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The guild's members, and the ways to its applicants and to a new name.
class ManageUIController : public SubController {
public:
    ManageUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void redraw();
    /// With what the server knows of him now.
    void openCard(const std::string& username);

    common::CellList<GuildMember>* list_ = nullptr;
};

}  // namespace game::guild
