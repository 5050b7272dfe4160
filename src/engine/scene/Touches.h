#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Touch.h"

namespace engine {

class Node;

/// Offers touches to the nodes, front to back, and keeps those that were taken with their takers.
/// The window's events and a test's scripted fingers come in here.
namespace touches {

/// Answers who took the touch, by name, front first.
std::vector<std::string> began(int finger, Vec2 point);
void moved(int finger, Vec2 point);
void ended(int finger, Vec2 point);
/// The system took all fingers away, as it does when the app goes to the background.
void cancelAll();

/// A scrolling widget starts to drag: those inside it that hold the finger, and all others that
/// scroll, are cancelled.
void takeOver(int finger, Node& scroller);
/// Whether something below the node holds the finger and hides it.
bool heldBelow(int finger, const Node& node);
/// The nodes that have taken a finger, front first.
std::vector<std::shared_ptr<Node>> holders(int finger);
/// The widget that a touch would reach first; null when there is none.
std::shared_ptr<Node> front(Vec2 point);
/// All widgets that would take it; listeners decide only when it comes.
std::vector<std::shared_ptr<Node>> reached(Vec2 point);
/// Cancels the touches of receivers that were hidden, switched off or removed since.
void checkReceivers();

}  // namespace touches

}  // namespace engine
