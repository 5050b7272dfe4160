#pragma once

#include "app/module/battle/flow/BattleKinds.h"

/// The ways into a battle: each asks the server, keeps what it answers, and opens the scene.
namespace game::battle::enter {

void campaign(const Battle& battle, const LineUp& roleIds);
void stage(const Battle& battle, const LineUp& roleIds);
void hunt(const Battle& battle, const LineUp& roleIds);
void ladder(const Battle& battle, const LineUp& roleIds);
void friendFight(const Battle& battle, const LineUp& roleIds);
void guildStage(const Battle& battle, const LineUp& roleIds);
void guildWar(const Battle& battle, const LineUp& roleIds);
void mineAttack(const Battle& battle, const LineUp& roleIds);
void mineStage(const Battle& battle, const LineUp& roleIds);
/// The server isn't asked.
void atOnce(const Battle& battle, const LineUp& roleIds);
/// The competition's screens open the scene themselves.
inline void nothing(const Battle&, const LineUp&) {}

}  // namespace game::battle::enter
