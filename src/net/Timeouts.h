#pragma once

/// When the line to the game server counts as dead. What the player is asked then stands in
/// app/manager/connection/LostConnection.cpp.
namespace game {

/// Seconds without a reply to a request. A heartbeat that nobody answers is only dropped.
inline constexpr double REPLY_TIMEOUT = 10;

/// A connection is tried at every tick, for some four seconds, or more when frames are slow.
inline constexpr double CONNECT_TICK = 0.05;
inline constexpr int TICKS_TO_CONNECT = 81;

/// Frames in a row in which nothing could be sent.
inline constexpr int MOST_STUCK_SENDS = 10;

}  // namespace game
