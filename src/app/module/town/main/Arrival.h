#pragma once

/// What may be waiting for the player whenever he comes to town.
namespace game::town {

/// An artifact that the guild has lent, the phone's shortcut, the influence war, the mystery shop,
/// the welcome after a login, and what is left of a divorce. What opens last is seen first.
void attendToArrival();

}  // namespace game::town
