/*
 * Reports doc comments in code that have nothing to describe, since a blank line, a closing brace
 * or an access label comes next.
 */
#include <algorithm>

#include "Rules.h"

namespace rules {

Faults checkComments(const Files& files) {
    constexpr std::string_view NOTHING[] = {"\n", "}", "public:", "protected:", "private:"};
    Faults faults;
    for (const File& file : files) {
        if (!isCode(file)) continue;
        for (const std::string_view rest : after("/// ", file.text)) {
            const size_t end = std::min(rest.find('\n') + 1, rest.size());
            // Skips the next line's indentation, so that "    }" is seen as "}". At the end of the
            // text nothing remains, which matches no sign.
            const size_t next = std::min(rest.find_first_not_of(' ', end), rest.size());
            if (std::ranges::any_of(NOTHING, [&](std::string_view sign) {
                    return rest.substr(next).starts_with(sign);
                }))
                faults.push_back(file.path + ": nothing follows the comment \"" +
                                 std::string(rest.substr(0, end - 1)) + "\"");
        }
    }
    return faults;
}

}  // namespace rules
