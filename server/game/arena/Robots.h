#pragma once

#include <string>

#include "server/game/Role.h"

/// The robots of the ladder: a plain one for each rank, and the special ones of table Sprobot. They
/// are built when somebody looks at them, and are no roles of the world.
namespace server {

std::string plainRobotName(int rank);
std::string specialRobotName(int id);
/// The rank for which a plain robot was built; 0 for anybody else.
int homeOfRobot(std::string_view username);

/// How strong the ladder is: the rank that suits a level, and the other way.
int rankOfLevel(double level);
int levelOfRank(int rank);

/// Refuses when there is neither. A robot is good until the answer or hook returns.
const Role& playerOrRobot(World& world, const std::string& username);

}  // namespace server
