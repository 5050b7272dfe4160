/*
 * Puts the player Ann into a guild of four and leads her to its home, as the common ground for
 * tests and shots. The guild is built on the server while she enters, and a callback may change it
 * before the client sees anything. After that, the accessors reach the server's side directly, so
 * a change made through them shows on screen only if something tells the client.
 */
#pragma once

#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/services/guild/Membership.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"

namespace game::guild {

/// Ann in the guild "Moths", with Bo, Cleo and Dusty; for Play or Shot.
template <class Base = Play>
class InGuild : public Base {
protected:
    static constexpr int64_t WINGS = 800100101, DUST = 167010403;

    /// Bo is the master and Cleo the deputy, unless Ann is. She stands in the guild's home.
    void arrive(GuildOffice office = GuildOffice::MASTER,
                const std::function<void(server::Guild&)>& setUp = {}) {
        // Members join at 30 plus 5 for each one already there, so Bo gets level 35, Cleo 40 and
        // Dusty 45.
        this->enterAt(40, [&](server::Role& ann) {
            server::Guild& moths = foundGuild(ann, "Moths", 4);
            moths.set_level(3);
            moths.set_announcement("Soup at seven. Whoever comes late washes the bowls.");
            for (const char* name : {"Bo", "Cleo", "Dusty"})
                admit(moths, ann.world.addPlayer(name, 30 + 5 * moths.members_size()));
            moths.set_master(office == GuildOffice::MASTER ? ann.username()
                                                           : member("Bo").username());
            moths.set_deputy(office == GuildOffice::DEPUTY ? ann.username()
                                                           : member("Cleo").username());
            updateMembers(ann.world, moths);
            // Runs last, so it may overrule the level and the notice given above, and already
            // finds each member by name.
            if (setUp) setUp(moths);
        });
        comeHome();
    }
    void comeHome() {
        openGuild();
        // The base depends on a template parameter, so its names need this-> or Base:: to be
        // found.
        this->until([] { return Base::shows("btn_notice"); });
        this->settle();
        this->wait(0.5s);
    }

    server::World& world() { return this->server; }
    server::Guild& moths() { return guildOf(this->role()); }
    // The nickname must belong to a player already added, as the result is dereferenced at once.
    server::Role& member(const std::string& nickname) { return *world().findNickname(nickname); }

    /// On the server only.
    pb::GroupArtifactCell& forge(server::Guild& guild, int slot, int level) {
        // The new artifact belongs to the guild only; it takes a call of lend to give it to a
        // member.
        pb::GroupArtifactCell& artifact = *guild.mutable_artifacts()->add_artifact_list();
        artifact.set_guid(world().nextGuid());
        artifact.set_id(WINGS);
        artifact.set_pos(slot);
        artifact.set_level(level);
        return artifact;
    }
};

}  // namespace game::guild
