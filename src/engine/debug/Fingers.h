#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Keys.h"
#include "engine/scene/Node.h"

/// Plays like a person, for tests and recorded steps: every gesture takes its frames.
namespace engine::fingers {

/// The first node of this name, or of a path like "bag.close", that a finger can reach, or else the
/// first that is shown; null when there is none.
Node* find(std::string_view path);

/// The same for a node whose text holds these words.
Node* findWords(std::string_view words);
/// The text of a label, a number or a text field, or a button's title; of other nodes nothing.
std::string words(const Node& node);

/// Scrolls the lists around a node until its middle shows.
void reveal(const Node& node);
/// Why a finger on the node's middle would miss it: "lies under Alert" …; empty when it wouldn't.
std::string obstacle(const Node& node);

/// A place on the screen: a point, or the middle of a node. A name means what `find` finds; throws
/// when that is nothing.
struct Spot {
    Spot(Vec2 point) : point(point) {}
    Spot(const Node& node) : point(middle(node)) {}
    Spot(const NodePtr& node) : Spot(*node) {}
    Spot(std::string_view path);
    Spot(const char* path) : Spot(std::string_view(path)) {}
    Spot(const std::string& path) : Spot(std::string_view(path)) {}

    Vec2 point;

private:
    static Vec2 middle(const Node& node) {
        return node.toScreen({node.width() / 2, node.height() / 2});
    }
};

/// Answers who took the touch, by name, front first.
std::vector<std::string> press(const Spot& spot);
void move(const Spot& spot);
void release();

std::vector<std::string> tap(const Spot& spot);
void hold(const Spot& spot, double seconds);
void drag(const Spot& from, const Spot& to, double seconds = 0.25);

// These three take no frame.
/// Answers whether the node took the finger, or a part of it, or the widget that it is a part of.
bool putOn(const Node& node);
void slide(Vec2 point);
void lift();

void key(Key key);
/// Into the text field that is being edited.
void type(std::string_view text);

}  // namespace engine::fingers
