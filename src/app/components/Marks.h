#pragma once

#include "app/components/BadgeSet.h"
#include "app/extension/Ex.h"

/// The small marks on buttons and icons. Those that call the player come and go with
/// ReminderRender.
namespace game::component {

/// The red point: there is something to do here.
ex::Ptr<engine::Sprite> createPoint();
/// A plus sign that beats: something can be added here.
ex::Ptr<engine::FlipBook> createPlus();
/// The frame of a combo skill, and the word.
ex::Ptr<engine::Sprite> createSkillSide();
ex::Ptr<engine::Sprite> createSkillWord();
/// A team's power in digits.
ex::Ptr<engine::DigitStrip> createPow(engine::Vec2 align = LEFT_CENTER);
/// Marks the leader among heroes, and who was born again.
ex::Ptr<engine::Sprite> createLeaderIcon(engine::Vec2 align = CENTER);  ///< unused
ex::Ptr<engine::Sprite> craeteReinIcon(engine::Vec2 align = CENTER);

/// At the top right corner of a node, and in its middle.
ex::Ptr<engine::Sprite> addPoint(engine::Node& node);  ///< unused
ex::Ptr<engine::FlipBook> addPlus(engine::Node& node);
/// ARROW, EXCHANGE or CARD, where they stand on equipment.
ex::Ptr<engine::Sprite> addEquipIcon(engine::Node& node, Badge kind);

}  // namespace game::component
