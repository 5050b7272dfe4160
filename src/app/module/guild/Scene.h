#pragma once

namespace game::guild {

/// The screens GUILD_PVE and GUILD_PVE_MAP, as whoever opens another above them knows them.
class PveScreen {
public:
    virtual ~PveScreen() = default;
    /// Shows the guild's campaign as it stands now.
    virtual void refresh() = 0;
};

}  // namespace game::guild
