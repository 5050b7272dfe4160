#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

/// The project's rules that no compiler checks.
namespace rules {

struct File {
    std::string path;  ///< from the project's folder
    std::string text;
};
using Files = std::vector<File>;

/// One line for each broken rule, beginning with the path of the file.
using Faults = std::vector<std::string>;

/// Every `#include` follows the order of the layers and the features' `uses` files.
Faults checkIncludes(const Files& files);
/// Every text has at most one name, each name one text, and something that uses it; code and
/// layouts name only texts that exist. Code holds no ids of texts, and layouts no literal words.
Faults checkWords(const Files& files);
/// No text, picture or answer of the server says a word that `res/text/NAMES.md` has retired.
Faults checkNames(const Files& files);
/// The game's code names screens by their constants, and no two constants have one name.
Faults checkScreens(const Files& files);
/// A comment of three strokes stands before what it describes, which may have been removed since.
Faults checkComments(const Files& files);
/// Sources that are compiled together (cmake/Lumps.cmake) have no name twice in unnamed namespaces.
Faults checkLumps(const Files& files);

/// The features of the game: the folders below `FOLDER` that have an Options.h. One inside another
/// is a part of it. Paths are as an `#include` writes them, from src/.
class Features {
public:
    static constexpr std::string_view FOLDER = "app/module/";

    explicit Features(const Files& files);
    /// Of the feature that a path lies in; empty for a file of none.
    std::string folderOf(std::string_view path) const;
    std::string nameOf(std::string_view path) const;
    /// Whether all may include it: its screens with their options, and the interface of its scene.
    bool isPublic(std::string_view path) const;

private:
    std::set<std::string> folders_;
};

inline bool isCode(const File& file) {
    return file.path.ends_with(".h") || file.path.ends_with(".cpp");
}
/// Those that aren't empty.
std::vector<std::string_view> linesOf(std::string_view text);
/// Without the lines that are only a comment.
std::string codeOf(const File& file);
/// Code and the strings in it, which leave their quotes behind; comments are gone.
struct SplitCode {
    std::string code;
    std::vector<std::string> strings;
};
SplitCode splitStrings(std::string_view code);
/// What follows each `call` in the code, without leading blanks.
std::vector<std::string_view> after(std::string_view call, std::string_view code);
/// Between the first pair of double quotes.
std::string quotedIn(std::string_view text);

}  // namespace rules
