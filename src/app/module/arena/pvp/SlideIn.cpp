#include "app/module/arena/pvp/SlideIn.h"

#include <map>

#include "app/extension/ui/TableNode.h"

namespace game::pvp {

using namespace engine;

void slideIn(common::CellListBase& list, double interval) {
    constexpr double SLIDE = 0.5;
    TableView& table = list.table().table();
    std::map<int, Node*> lines;
    table.eachCell([&](Node& line, int index) { lines[index] = &line; });

    // The list runs the actions: those of a cell would end halfway when it scrolls out of sight.
    double start = 0;
    for (const auto& [index, line] : lines) {
        const NodePtr cell = line->children().front();
        const Vec2 home{line->width() / 2, line->height() / 2};
        cell->setPosition(home + Vec2{list.width(), 0});
        list.run(act::sequence(act::delay(start += interval),
                               act::on(cell, act::moveTo(SLIDE, home).ease("sineInOut"))));
    }
    table.setEnabled(false);
    list.after(start, [&table] { table.setEnabled(true); });
}

}  // namespace game::pvp
