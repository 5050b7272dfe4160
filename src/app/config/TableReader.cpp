/*
 * Cuts a text into rows of cells that are views into it, so the text must outlive them.
 */
#include "app/config/TableReader.h"

namespace game {

bool TableLines::next(std::vector<std::string_view>& cells) {
    cells.clear();
    while (!rest_.empty()) {
        const size_t end = std::min(rest_.find('\n'), rest_.size());
        std::string_view line = rest_.substr(0, end);
        rest_.remove_prefix(std::min(end + 1, rest_.size()));
        // Counted before blank lines and remarks are skipped, so that messages give the true place
        // in the file.
        ++line_;
        if (!line.empty() && line.back() == '\r') line.remove_suffix(1);
        if (line.empty() || line.front() == '#') continue;
        for (size_t tab = line.find('\t'); tab != std::string_view::npos; tab = line.find('\t')) {
            cells.push_back(line.substr(0, tab));
            line.remove_prefix(tab + 1);
        }
        // What follows the last tab is a cell too, even when empty.
        cells.push_back(line);
        return true;
    }
    return false;
}

}  // namespace game
