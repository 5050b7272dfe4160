#pragma once

#include <string>

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/PagedList.h"

namespace game::guild {

/// The players who want to join, for the master and the deputy to decide on.
class ApplyListUIController : public SubController {
public:
    ApplyListUIController();

private:
    using Applicants = common::PagedList<GuildApplicant>;
    enum Decision { ACCEPT, REFUSE };

    void viewDidLoad() override;
    void init() override;

    void fetch(int page, const Applicants::Deliver& deliver);
    void showMembers();
    static bool isFull();
    void fill(View& cell, const GuildApplicant& applicant);
    void decide(const std::string& username, Decision decision);

    Applicants* list_ = nullptr;
};

}  // namespace game::guild
