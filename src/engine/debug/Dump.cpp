/*
 * Writes a node and everything below it as indented text or as JSON. Both forms walk the tree
 * depth first, a parent before its children and these in the order that the node lists them. The
 * text leaves out scale, z, visibility and opacity at their plain values, while the JSON always
 * holds them.
 */
#include "engine/debug/Dump.h"

#include "engine/base/Json.h"

namespace engine::debug {

namespace {

/// At most two decimals, and none that are not needed.
std::string number(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", value);
    std::string result = text;
    // Stripping zeros stops at the point, so 100 goes from "100.00" through "100." to "100", and
    // 2.5 loses one zero.
    result.erase(result.find_last_not_of('0') + 1);
    if (result.back() == '.') result.pop_back();
    // A small negative such as -0.001 is rounded to "-0.00" and would otherwise show as "-0".
    return result == "-0" ? "0" : result;
}

std::string line(const Node& node) {
    std::string text = node.kind();
    if (!node.name().empty()) text += " \"" + node.name() + "\"";
    // Tests whether there is a tag, not its value, so a tag of 0 is shown too.
    if (node.tag()) text += " #" + std::to_string(*node.tag());
    text += " at " + number(node.position().x) + ", " + number(node.position().y);
    text += " size " + number(node.width()) + " x " + number(node.height());
    if (node.scaleX() != 1 || node.scaleY() != 1)
        text += " scale " + number(node.scaleX()) + " x " + number(node.scaleY());
    if (node.z() != 0) text += " z " + std::to_string(node.z());
    if (!node.visible()) text += " hidden";
    if (node.opacity() != 255) text += " opacity " + number(node.opacity());
    const std::string content = node.describe();
    return content.empty() ? text : text + "  " + content;
}

void add(const Node& node, int depth, std::string& text) {
    // Four spaces a level; append answers the text itself, so the line break lands there as well.
    text.append(size_t(depth) * 4, ' ').append(line(node)) += '\n';
    for (const NodePtr& child : node.children()) add(*child, depth + 1, text);
}

Json toJson(const Node& node) {
    Json json{{"kind", node.kind()}, {"name", node.name()}};
    if (node.tag()) json["tag"] = *node.tag();
    json["pos"] = {node.position().x, node.position().y};
    json["size"] = {node.width(), node.height()};
    json["scale"] = {node.scaleX(), node.scaleY()};
    json["z"] = node.z();
    json["visible"] = node.visible();
    json["opacity"] = node.opacity();
    json["content"] = node.describe();
    // Set before the loop so that a node without children still has an empty list.
    json["children"] = Json::array();
    for (const NodePtr& child : node.children()) json["children"].push_back(toJson(*child));
    return json;
}

}  // namespace

std::string dump(const Node& node) {
    std::string text;
    add(node, 0, text);
    return text;
}

std::string dumpJson(const Node& node) { return toText(toJson(node)); }

}  // namespace engine::debug
