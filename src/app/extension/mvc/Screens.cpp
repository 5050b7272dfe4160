#include "app/extension/mvc/Screens.h"

#include <algorithm>
#include <deque>
#include <string>
#include <vector>

namespace game {

namespace {

std::vector<const ScreenRow*>& rows() {
    static std::vector<const ScreenRow*> rows;
    return rows;
}

/// Rows stay where they are: open screens point to theirs.
const ScreenRow* keep(const ScreenRow& row) {
    static std::deque<ScreenRow> all;
    return &all.emplace_back(row);
}

template <class Test>
const ScreenRow* first(Test test) {
    const auto found =
        std::ranges::find_if(rows(), [&](const ScreenRow* row) { return test(*row); });
    return found == rows().end() ? nullptr : *found;
}

}  // namespace

Screens::Screens(std::initializer_list<ScreenRow> added) {
    for (const ScreenRow& row : added) rows().push_back(keep(row));
    std::ranges::sort(rows(), {}, [](const ScreenRow* row) { return std::string_view(row->name); });
}

const ScreenRow* Screens::find(std::string_view name) {
    return first([name](const ScreenRow& row) { return row.name == name; });
}

const ScreenRow* Screens::findPath(std::string_view path) {
    return first([path](const ScreenRow& row) { return row.path == path; });
}

const ScreenRow* Screens::findFunction(int64_t functionId) {
    return first([functionId](const ScreenRow& row) { return row.functionId == functionId; });
}

std::span<const ScreenRow* const> Screens::all() { return rows(); }

}  // namespace game
