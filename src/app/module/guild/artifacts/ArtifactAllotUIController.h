#pragma once

#include "app/manager/SubController.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The master lends an artifact to one of the members.
class ArtifactAllotUIController : public SubController {
public:
    ArtifactAllotUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    /// Null when the guild has none of that guid.
    const GuildArtifacts::Cell* artifact() const;
    void fill(View& cell, const GuildMember& member);
    void allot(const std::string& username);

    common::CellList<GuildMember>* list_ = nullptr;
};

}  // namespace game::guild
