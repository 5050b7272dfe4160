#pragma once

#include <string>

#include "app/extension/mvc/Controller.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// What an entry says, for `ex::text`.
std::string parseLogString(const GuildLog& entry);

/// The guild's donations or its loans of artifacts, the newest first.
class LogUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void fill(View& cell, const GuildLog& entry, int index);
    /// Takes what is held of the log that shows now.
    GuildData::Fetched<std::vector<GuildLog>> receiver();

    common::CellList<GuildLog>* list_ = nullptr;
    GuildData::LogType type_ = GuildData::SYSTEM_LOG;
};

}  // namespace game::guild
