/*
 * Turns heirloom messages into records; the message classes are only declared here.
 */
#pragma once

#include "app/model/heroes/InheritList.h"

namespace pb {
class Heirloom;
class InheritList;
}  // namespace pb

namespace game {

InheritRecord parseInherit(const pb::Heirloom& message);
InheritList parseInheritList(const pb::InheritList& message);

}  // namespace game
