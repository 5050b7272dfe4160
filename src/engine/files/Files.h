#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

/// The files of the game: what ships with it and was downloaded since, found through a list of
/// root folders, and what it writes itself, in the writable folder.
///
/// A name is relative ("View/Common/close.png"): looked up in the writable folder, then in the
/// roots, in order; written to the writable folder. Or it is absolute, and lies in one of these
/// folders. Names that lead elsewhere are refused. Where the exact name is missing, letter case is
/// ignored, and names of packed formats stand for the plain files that the game has in their
/// place: "bag.csb" for "bag.json", "town.pvr.ccz" for "town.png" (all in Files.cpp).
namespace engine::files {

/// The folder that the game may write to, with a "/" at the end.
const std::string& writableFolder();
void setWritableFolder(const std::string& folder);

/// Where the program itself lies, with a "/" at the end.
std::string programFolder();

/// Adds a folder to search, last or before all others; one already listed moves there.
void addRoot(const std::string& folder, bool first = false);
void removeRoot(const std::string& folder);

/// The file that another one names: it lies beside that one, or else under a root.
std::string beside(std::string_view file, const std::string& name);

/// Whether there is such a file. Answers are kept until something is written or the folders
/// change, so asking costs next to nothing.
bool exists(std::string_view name);
bool folderExists(std::string_view name);  ///< unused

/// Where the file lies, or an empty text.
std::string fullPath(std::string_view name);

/// The whole file, text or bytes; nothing when it is missing.
std::optional<std::string> read(std::string_view name);

/// Writes the whole file, making missing folders. Whatever interrupts it, either the old file or
/// the new one is there afterwards.
bool write(std::string_view name, std::string_view data);
bool copy(std::string_view from, std::string_view to);
/// The same for a path anywhere and for whoever writes by other means: `write` makes a new file
/// beside the old one, which then takes its place.
bool replace(const std::string& path, const std::function<bool(const std::string& beside)>& write);
bool makeFolder(std::string_view name);

/// Deletes a file, or a folder with all that is in it; false when there was nothing to delete.
bool remove(std::string_view name);

/// Where a file of this name would be written; an empty text when the name is refused.
std::string pathToWrite(std::string_view name);

/// To be called after writing by other means than these functions.
void forgetAnswers();

}  // namespace engine::files
