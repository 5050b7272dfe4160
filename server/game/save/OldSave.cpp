#include "server/game/save/OldSave.h"

#include <fstream>
#include <sstream>

#include "engine/base/Codecs.h"
#include "proto/role.pb.h"
#include "proto/server_world.pb.h"
#include "server/game/save/Database.h"

namespace server {

namespace {

/// The first line holds a checksum of the rest, since a message that is cut off may well parse.
saved::World parseOldSave(const std::string& text) {
    const std::string title = "Lantern Isles world ";
    if (text.starts_with(title) && !text.starts_with(title + "1 ")) throw newerSave();
    const std::string body = text.substr(text.find('\n') + 1);
    saved::World world;
    if (!text.starts_with(title + "1 " + engine::md5(body) + "\n") || !world.ParseFromString(body))
        throw Database::Fault("its checksum is wrong", true);
    return world;
}

}  // namespace

std::vector<StateRow> readOldSave(const std::filesystem::path& file) {
    std::ostringstream text;
    text << std::ifstream(file, std::ios::binary).rdbuf();
    saved::World world = parseOldSave(text.str());

    std::vector<StateRow> rows;
    const auto add = [&](const std::string& owner, const saved::World::State& state) {
        for (const auto& [type, bytes] : state.messages()) rows.push_back({owner, type, bytes});
    };
    for (saved::World::State& role : *world.mutable_roles()) {
        pb::RoleData data;
        data.ParseFromString((*role.mutable_messages())[data.GetTypeName()]);
        add(data.username(), role);
    }
    const std::string facts = saved::WorldFacts().GetTypeName();
    saved::WorldFacts until;
    until.set_scheduled_until(world.scheduled_until());
    // Bytes of messages that follow each other are read as one message.
    (*world.mutable_state()->mutable_messages())[facts] += until.SerializeAsString();
    add("", world.state());
    return rows;
}

}  // namespace server
