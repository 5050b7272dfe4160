/*
 * Keeps one table of pages by function id, filled by the constructor of Pages and read by find, so
 * a Pages object holds nothing itself.
 */
#include "app/extension/mvc/Pages.h"

#include <map>
#include <stdexcept>
#include <string>

namespace game {

namespace {

std::map<int64_t, Page>& all() {
    // Made at the first call, so Pages objects at file level can fill it in whatever order they
    // are constructed.
    static std::map<int64_t, Page> pages;
    return pages;
}

}  // namespace

Pages::Pages(std::initializer_list<Page> pages) {
    for (const Page& page : pages)
        if (!all().emplace(page.functionId, page).second)
            throw std::logic_error("two pages have the id " + std::to_string(page.functionId));
}

const Page* Pages::find(int64_t functionId) {
    const auto found = all().find(functionId);
    return found == all().end() ? nullptr : &found->second;
}

}  // namespace game
