/*
 * Turns names into full paths within a writable folder and a list of roots, and reads, writes and
 * removes files there. Lookups of files go through find(), which remembers its answers, misses
 * included, and leaves new names to search(). Writing goes through pathToWrite() and replace().
 * Whatever changes files, folders or roots must also drop the remembered answers and listings it
 * touches, or old ones stay in use.
 */
#include "engine/files/Files.h"

#include <SDL_filesystem.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

namespace fs = std::filesystem;

namespace engine::files {

namespace {

struct StandIn {
    std::string_view name, file;  // endings
};

// The order counts: for ".mp3" an ".ogg" file is tried before a ".wav" one.
constexpr StandIn STAND_INS[] = {
    {".csb", ".json"},         {".gaf", ".gaf.json"}, {".pvr.ccz", ".png"}, {".pvr", ".png"},
    {".plist", ".plist.json"}, {".fnt", ".fnt.json"}, {".mp3", ".ogg"},     {".mp3", ".wav"},
};

// Lets the maps be searched with a string_view without building a std::string first.
struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
template <class Value>
using ByText = std::unordered_map<std::string, Value, TextHash, std::equal_to<>>;

/// A name that was cut into the folder that it lies in and the way from there.
struct Place {
    fs::path folder;
    fs::path name;
};

std::string writable;  // with a "/" at the end
std::vector<fs::path> roots;
ByText<std::string> answers;           // name -> full path, empty when missing
ByText<ByText<std::string>> listings;  // folder -> its entries, by their names in small letters

// A slash at the end would add an empty last part and spoil the comparison in wayInside(), so
// "/a/b/" becomes "/a/b".
fs::path tidy(const fs::path& path) {
    fs::path normal = fs::absolute(path).lexically_normal();
    return normal.has_filename() ? normal : normal.parent_path();
}

/// The way from a folder to a path inside it; nothing when the path is not inside.
std::optional<fs::path> wayInside(const fs::path& folder, const fs::path& path) {
    // Compares whole parts, not letters: "/data/game2/x" is not inside "/data/game". A folder is
    // inside itself, with an empty way.
    const auto [inFolder, inPath] =
        std::mismatch(folder.begin(), folder.end(), path.begin(), path.end());
    if (inFolder != folder.end()) return {};
    fs::path way;
    for (auto part = inPath; part != path.end(); ++part) way /= *part;
    return way;
}

/// All folders that files are looked for in.
std::vector<fs::path> searched() {
    std::vector<fs::path> all;
    // Comes first, so that written files hide those of the same name in the roots.
    if (!writable.empty()) all.push_back(tidy(writable));
    all.insert(all.end(), roots.begin(), roots.end());
    return all;
}

/// The places that a name may mean; none when it is refused.
std::vector<Place> placesOf(std::string_view name) {
    std::vector<Place> places;
    // A zero byte would cut the name short in C calls.
    const bool sound = !name.empty() && name.find('\0') == name.npos;
    const fs::path path = sound ? fs::path(name).lexically_normal() : fs::path();
    for (const fs::path& folder : searched()) {
        if (!path.is_absolute()) {
            // Once normalised, a name that climbs out begins with "..": "a/../../b" has become
            // "../b".
            if (sound && *path.begin() != "..") places.push_back({folder, path});
        } else if (const auto way = wayInside(folder, path)) {
            places.push_back({folder, *way});
        }
    }
    if (places.empty())
        logOnce("files", "refused, outside the game's folders: " + std::string(name));
    return places;
}

/// The place that counts for writing; an empty one when the name is refused.
Place placeToWrite(std::string_view name) {
    // Without a writable folder, a relative name would end up in the first root.
    if (writable.empty() && !fs::path(name).is_absolute()) return {};
    const std::vector<Place> places = placesOf(name);
    return places.empty() ? Place() : places[0];
}

// A folder is read once and then answered from memory; one that cannot be read leaves an empty
// listing. Of names that differ only in letter case, the first one met is kept.
const ByText<std::string>& listing(const fs::path& folder) {
    const auto [entry, isNew] = listings.try_emplace(folder.string());
    std::error_code error;
    if (isNew)
        for (fs::directory_iterator file(folder, error), end; !error && file != end;
             file.increment(error))
            entry->second.emplace(smallLetters(file->path().filename()), file->path().filename());
    return entry->second;
}

bool isFile(const fs::path& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

/// The file of this name in any letter case, or an empty path.
fs::path findInAnyCase(const Place& place) {
    // Goes part by part and takes on the true spelling of each, so "images/hero.png" can find
    // "Images/Hero.PNG".
    fs::path found = place.folder;
    for (const fs::path& part : place.name) {
        const auto& entries = listing(found);
        const auto entry = entries.find(smallLetters(part));
        if (entry == entries.end()) return {};
        found /= entry->second;
    }
    return isFile(found) ? found : fs::path();
}

/// The names of a file, in the order in which they count.
std::vector<fs::path> namesOf(const fs::path& name) {
    std::vector<fs::path> names{name};
    const std::string text = name;
    // The longest ending in the table, ".pvr.ccz", has 8 letters; a longer one would need a
    // greater number here. "Hero.PVR.CCZ" gets "Hero.png" as its second name.
    const std::string ending =
        smallLetters(text.substr(text.size() - std::min<size_t>(text.size(), 8)));
    for (const StandIn& standIn : STAND_INS)
        if (ending.ends_with(standIn.name))
            names.push_back(text.substr(0, text.size() - standIn.name.size()) +
                            std::string(standIn.file));
    return names;
}

std::string search(std::string_view name) {
    const std::vector<Place> places = placesOf(name);
    for (const Place& place : places)
        for (const fs::path& known : namesOf(place.name))
            if (isFile(place.folder / known)) return place.folder / known;
    for (const Place& place : places)
        for (const fs::path& known : namesOf(place.name))
            if (const fs::path found = findInAnyCase({place.folder, known}); !found.empty())
                return found;
    return {};
}

// One change can alter many answers, so all are dropped. Listings go only for folders above or
// below the change: "/w/saves/a" drops those of "/w" and "/w/saves" but keeps "/w/maps".
void forgetAnswersAbout(const fs::path& changed) {
    answers.clear();
    std::erase_if(listings, [&](const auto& entry) {
        return wayInside(entry.first, changed) || wayInside(changed, entry.first);
    });
}

/// The full path of a file, or an empty text.
const std::string& find(std::string_view name) {
    // The returned reference holds only until the answers are forgotten.
    const auto known = answers.find(name);
    return known != answers.end() ? known->second
                                  : answers.emplace(name, search(name)).first->second;
}

struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, CloseFile>;

bool writeFile(const fs::path& path, std::string_view data) {
    const File file(std::fopen(path.c_str(), "wb"));
    // fflush hands the data to the system and fsync passes it on to the disk, in this order, so
    // that the content is stored before replace() renames the file.
    return file && std::fwrite(data.data(), 1, data.size(), file.get()) == data.size() &&
           std::fflush(file.get()) == 0 && fsync(fileno(file.get())) == 0;
}

}  // namespace

const std::string& writableFolder() { return writable; }

void setWritableFolder(const std::string& folder) {
    writable = (tidy(folder) / "").string();
    forgetAnswers();
}

std::string programFolder() {
    char* const base = SDL_GetBasePath();
    const std::string folder = base ? base : "./";
    SDL_free(base);
    return folder;
}

void addRoot(const std::string& folder, bool first) {
    // Prevents a double entry, lets a repeated call move the root to the other end, and forgets
    // the answers.
    removeRoot(folder);
    roots.insert(first ? roots.begin() : roots.end(), tidy(folder));
}

void removeRoot(const std::string& folder) {
    std::erase(roots, tidy(folder));
    forgetAnswers();
}

bool exists(std::string_view name) { return !find(name).empty(); }

std::string beside(std::string_view file, const std::string& name) {
    // Without a slash, rfind gives npos and npos + 1 is 0, so the folder part is empty.
    // "maps/town.json" and "tiles.png" give "maps/tiles.png".
    const std::string near = std::string(file.substr(0, file.rfind('/') + 1)) + name;
    return exists(near) ? near : name;
}

bool folderExists(std::string_view name) {
    std::error_code error;
    return std::ranges::any_of(placesOf(name), [&](const Place& place) {
        return fs::is_directory(place.folder / place.name, error);
    });
}

std::string fullPath(std::string_view name) { return find(name); }

std::optional<std::string> read(std::string_view name) {
    const std::string path = fullPath(name);
    const File file(path.empty() ? nullptr : std::fopen(path.c_str(), "rb"));
    if (!file) return {};
    std::error_code error;
    const auto size = fs::file_size(path, error);
    std::string data(error ? 0 : size, '\0');
    data.resize(std::fread(data.data(), 1, data.size(), file.get()));
    return data;
}

std::string pathToWrite(std::string_view name) {
    const Place place = placeToWrite(name);
    if (place.folder.empty()) return {};
    const fs::path path = tidy(place.folder / place.name);
    // The folder itself is refused: "." gives an empty path, so remove(".") does not empty the
    // whole folder.
    return path == place.folder ? std::string() : path.string();
}

// The new content is written beside the old and takes its place by a rename within the same
// folder, so a failed write leaves the old file as it was.
bool replace(const std::string& path, const std::function<bool(const std::string&)>& write) {
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    // Another client may be writing the same file.
    const std::string beside = path + "." + std::to_string(getpid()) + ".part";
    const bool written = write(beside);
    if (written) fs::rename(beside, path, error);
    if (!written || error) {
        logError("files", "cannot write " + path);
        fs::remove(beside, error);
        return false;
    }
    forgetAnswersAbout(path);
    return true;
}

bool write(std::string_view name, std::string_view data) {
    const std::string path = pathToWrite(name);
    return !path.empty() &&
           replace(path, [&](const std::string& beside) { return writeFile(beside, data); });
}

bool copy(std::string_view from, std::string_view to) {
    const auto data = read(from);
    return data && write(to, *data);
}

bool makeFolder(std::string_view name) {
    const Place place = placeToWrite(name);
    if (place.folder.empty()) return false;
    // Unlike pathToWrite(), this allows the folder itself, so "." can create the writable folder.
    const fs::path path = tidy(place.folder / place.name);
    std::error_code error;
    fs::create_directories(path, error);
    forgetAnswersAbout(path);
    return fs::is_directory(path, error);
}

bool remove(std::string_view name) {
    const fs::path path = pathToWrite(name);
    if (path.empty()) return false;
    std::error_code error;
    const auto removed = fs::remove_all(path, error);
    forgetAnswersAbout(path);
    // remove_all counts what it has removed; 0 means that there was nothing of this name.
    return !error && removed > 0;
}

// For changes that bypass replace(), makeFolder() and remove(), as when Unpacking renames files
// into place.
void forgetAnswers() {
    answers.clear();
    listings.clear();
}

}  // namespace engine::files
