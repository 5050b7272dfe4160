#pragma once

#include <cstdint>
#include <string>

/// What the developers' panel asks of the server.
namespace game::developer {

/// A command, sent as a line of chat.
void gm_cmd(const std::string& text);
/// Gives the leader the experience for so many levels, up to the last of his present life.
void gm_levelUp(int levels);
/// As if the campaign had been played up to a stage, and the story up to an event.
void gm_skipToStage(int64_t stage, int64_t event = 0);

}  // namespace game::developer
