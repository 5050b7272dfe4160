#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "engine/scene/Node.h"

namespace game {
struct EquipAttribute;
}

namespace game::common {

/// "Attack 120", or "Attack 120 → 135".
struct AttributeLine {
    std::string name;
    std::string now;
    std::string next = {};
    bool operator==(const AttributeLine&) const = default;

    /// "Life:120", where name and value share a label.
    std::string text(const std::string& colon = ":") const { return name + colon + now; }
};

/// Empty for an attribute that lists leave out.
std::string attributeName(int attribute);

/// The lines of the named attributes, rounded down. With `next`, also what each will be; one that
/// only `next` has is 0 now.
std::vector<AttributeLine> attributeLines(const std::vector<AttrAmount>& now,
                                          const std::vector<AttrAmount>& next = {});
std::vector<AttributeLine> attributeLines(const std::vector<EquipAttribute>& now);
std::vector<AttributeLine> attributeLines(const std::vector<EquipAttribute>& now,
                                          const std::vector<EquipAttribute>& next);

struct AttributeLook {
    int columns = 1;
    double lineHeight = 32;
    double fontSize = 20;
    engine::Color nameColor{217, 208, 236};
    engine::Color valueColor = engine::WHITE;
    engine::Color nextColor{138, 255, 83};  ///< of a value that changes
};

/// Writes the lines into a holder, from its top and over its whole width, in place of those that
/// an earlier call wrote there.
///
///     showAttributes(view().get("attributes"), attributeLines(now, next));
void showAttributes(engine::Node& holder, const std::vector<AttributeLine>& lines,
                    const AttributeLook& look = {});

}  // namespace game::common
