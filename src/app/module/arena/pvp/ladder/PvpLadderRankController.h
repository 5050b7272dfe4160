/*
 * Declares the screen of the ladder's best players, where a row can be tapped for a look at its
 * player.
 */
#pragma once

#include "app/manager/SubController.h"
#include "app/model/RoleSnapshot.h"
#include "app/module/common/lists/CellList.h"

namespace game::pvp {

/// The best of the ladder, from rank 1 down.
class PvpLadderRankController : public SubController {
public:
    PvpLadderRankController()
        : SubController({.title = "View/Common/txt/common_txt_navi_rank.png", .clean = true}) {}

private:
    void viewDidLoad() override;
    void init() override;

    void showRow(View& row, const RoleSnapshot& player, int rank) const;
    void lookAt(const std::string& username, int rank);

    // Null until viewDidLoad sets it; init uses it without a check, so it has to run later.
    common::CellList<RoleBaseInfo>* list_ = nullptr;
};

}  // namespace game::pvp
