/*
 * Searches the code below src/app/ for calls that are given a screen as a string literal, and for
 * constants that repeat a screen's name. Each file is searched as text with its comment lines
 * removed, so an argument that is a variable or a constant passes.
 */
#include <set>

#include "Rules.h"

namespace rules {

namespace {

/// After these the code names a screen.
constexpr std::string_view CALLS[] = {"openUI(",        "loadUI(",          "openScene(",
                                      "inScene(",       "closeUI(",         "checkUIExist(",
                                      "Screens::find(", "Screens::require("};

}  // namespace

Faults checkScreens(const Files& files) {
    Faults faults;
    std::set<std::string> declared;
    for (const File& file : files) {
        if (!isCode(file) || !file.path.starts_with("src/app/")) continue;
        const std::string code = codeOf(file);
        const auto refuseLiterals = [&](std::string_view call) {
            for (const std::string_view rest : after(call, code))
                if (rest.starts_with('"'))
                    faults.push_back(file.path + ": name the screen " + quotedIn(rest) +
                                     " by its constant in the feature's Options.h");
        };
        for (const std::string_view call : CALLS) refuseLiterals(call);
        if (file.path.ends_with("/Screens.cpp")) refuseLiterals(".name =");
        // The first quoted string after the declaration counts as the screen's name. The set spans
        // all files, so the constant met first stands and later ones are reported.
        for (const std::string_view rest : after("inline constexpr Screen<", code))
            if (!declared.insert(quotedIn(rest)).second)
                faults.push_back(file.path + ": a second constant for " + quotedIn(rest));
    }
    return faults;
}

}  // namespace rules
