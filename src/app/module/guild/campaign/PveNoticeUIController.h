#pragma once

#include <map>

#include "app/config/campaign/Stage.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The booty of a chapter's finished stages, and the player's place in the queues for it.
class PveNoticeUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void fetchBooty();
    void refresh();
    void fill(View& cell, const Stage_ghRow& stage);
    void showItem(engine::Node& slot, const Stage_ghRow& stage, size_t index);

    common::CellList<const Stage_ghRow*>* list_ = nullptr;
    std::map<int64_t, size_t> selected_;  ///< by stage: which of its items
};

}  // namespace game::guild
