#pragma once

#include <optional>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Controller.h"
#include "app/model/guild/GuildData.h"
#include "app/module/arena/pvp/Options.h"

namespace game::guild {

/// The card of one member, with all that the player may do to him.
class MemberUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void redraw();
    void loadRole();
    void showRole(std::optional<pvp::PvpDetailOptions> role);

    /// A question about the member, with his nickname in it.
    std::string about(TextName text) const;
    void assign(GuildAssignment type, TextName question);
    /// Asks, unless the guild is being defended.
    void confirmInPeace(TextName title, std::string question, std::function<void()> confirmed);
    void leave();
    void expel();
    void disband();

    void addFriend();
    void startTalk() const;

    GuildMember data_;
    std::optional<pvp::PvpDetailOptions> role_;  ///< his team, once it is known
};

}  // namespace game::guild
