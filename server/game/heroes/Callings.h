#pragma once

#include "app/config/heroes/Character.h"
#include "server/game/Role.h"

/// The leader's calling and its forms.
namespace server {

/// The leader takes up another calling, form or sex. Each new skill has the level of the old one in
/// its place. He keeps on what he wears, even a weapon that he couldn't put on any more.
void become(Role& role, const game::CharacterRow& character);

/// Gives the task before the leader's next form, a little before it stands in his way.
void openJobTask(Role& role);

}  // namespace server
