/*
 * Keeps all screen rows in one list sorted by name, which Screens and Substitute fill and the find
 * functions read. Names are found by binary search, paths and function ids by going through the
 * list. Since a new row goes before its equals, a Substitute hides the row of the same name until
 * it is destroyed.
 */
#include "app/extension/mvc/Screens.h"

#include <algorithm>
#include <deque>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace game {

namespace {

std::vector<const ScreenRow*>& rows() {
    static std::vector<const ScreenRow*> rows;
    return rows;
}

std::string_view nameOf(const ScreenRow* row) { return row->name; }

auto placeOf(std::string_view name) { return std::ranges::lower_bound(rows(), name, {}, nameOf); }

/// Before any other of its name. Rows are never freed: open screens point to theirs.
const ScreenRow* list(const ScreenRow& row) {
    // A deque doesn't move its elements when it grows at the end, so the pointers in rows() stay
    // valid. A row copies its name and path as pointers, so their texts have to live as long.
    static std::deque<ScreenRow> all;
    return *rows().insert(placeOf(row.name), &all.emplace_back(row));
}

template <class Test>
const ScreenRow* first(Test test) {
    const auto found =
        std::ranges::find_if(rows(), [&](const ScreenRow* row) { return test(*row); });
    return found == rows().end() ? nullptr : *found;
}

}  // namespace

Screens::Screens(std::initializer_list<ScreenRow> rows, const char* file) {
    for (ScreenRow row : rows) {
        // Each row is listed before the next is checked, so a repeated name or path within one
        // list is caught as well.
        if (find(row.name) || findPath(row.path))
            throw std::logic_error("two screens are called " + std::string(row.name) + " or " +
                                   row.path);
        row.file = file;
        list(row);
    }
}

Screens::Substitute::Substitute(const ScreenRow& row) : row_(list(row)) {}

// Takes out just its own pointer, after which the hidden row is found again. The row itself stays
// in the deque.
Screens::Substitute::~Substitute() { std::erase(rows(), row_); }

const ScreenRow* Screens::find(ScreenName name) {
    const auto found = placeOf(name);
    // The lower bound is merely the first name that isn't smaller, so it still has to be compared.
    return found != rows().end() && nameOf(*found) == name ? *found : nullptr;
}

const ScreenRow* Screens::require(ScreenName name) {
    const ScreenRow* row = find(name);
    if (!row) engine::logError("screens", "no screen is called " + std::string(name));
    return row;
}

const ScreenRow* Screens::findPath(std::string_view path) {
    return first([path](const ScreenRow& row) { return row.path == path; });
}

const ScreenRow* Screens::findFunction(int64_t functionId) {
    // Scenes are passed over even when they have the id. Where several rows share one, the first
    // by name wins.
    return first([functionId](const ScreenRow& row) {
        return row.functionId == functionId && row.kind != ScreenKind::SCENE;
    });
}

std::span<const ScreenRow* const> Screens::all() { return rows(); }

}  // namespace game
