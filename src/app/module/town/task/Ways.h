#pragma once

/// The ways from a task's target that take more than opening a screen.
namespace game::task {

/// The campaign's map, at the ruin that the player found last.
void goToLastRuin();
/// Hands one of the game's stock pictures to the channel's share dialog.
void sharePicture();

}  // namespace game::task
