#include "Check.h"

#include <iostream>

namespace game {

void Check::fault(const std::string& table, const std::string& row, const std::string& column,
                  const std::string& what) {
    const std::string place = table + (row.empty() ? "" : " " + row + ", " + column) + ": ";
    const std::string line = row.empty() ? what : place + what;
    if (faults_.insert(line).second) std::cout << line << "\n";
}

std::vector<std::function<void(Check&)>>& CheckGroup::all() {
    static std::vector<std::function<void(Check&)>> groups;
    return groups;
}

}  // namespace game
