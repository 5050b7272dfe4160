#pragma once

#include <map>
#include <vector>

#include "app/extension/mvc/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/PagedList.h"

namespace game::guild {

/// The players who want to join, for the master and the deputy to decide on.
class ApplyListUIController : public SubController {
public:
    ApplyListUIController();

private:
    enum Decision { ACCEPT, REFUSE };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void show(int page);
    void fetch(int page);
    /// Others apply, withdraw or are taken in by the other officer.
    void refresh();
    void redraw(bool keepPlace);
    static bool isFull();
    void fill(View& cell, const GuildApplicant& applicant);
    void decide(const std::string& username, Decision decision);

    common::CellList<GuildApplicant>* list_ = nullptr;
    std::map<int, std::vector<GuildApplicant>> data_;
    std::optional<common::Pager> pager_;
    int page_ = 0, pageCount_ = 1;  ///< both 0 when nobody wants to join any more
};

}  // namespace game::guild
