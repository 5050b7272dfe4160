/*
 * Reads layout JSON into a tree of items and builds nodes from it, as often as wanted. Reading
 * works in the styles, makes the copies and missing parents, and matches each key to the function
 * that applies it; building only walks the result. Files are kept by name. A fault thrown deep
 * inside a tree collects the names of the nodes on its way up and ends as one logged line and a
 * null result.
 */
#include "engine/layout/LayoutFile.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/layout/LayoutRules.h"

namespace engine {

namespace {

using Item = LayoutFile::Item;
using Styles = LayoutFile::Styles;

/// Far beyond any screen; broken files must not fill the memory.
constexpr int MOST_NODES = 10'000;
// Reading and building both call themselves for each level, so this also bounds the stack they
// use.
constexpr int DEEPEST = 100;

// Allocated once and never destroyed, so it can still be used while other static objects are torn
// down at exit.
std::map<std::string, std::shared_ptr<const LayoutFile>>& known() {
    static auto* const files = new std::map<std::string, std::shared_ptr<const LayoutFile>>;
    return *files;
}

// "ui/shop" becomes "ui/shop.csb" and "ui/shop.json" stays. The dot is looked for behind the last
// "/" only, so "v1.2/shop" gets the ending too.
std::string withEnding(const std::string& name) {
    const size_t folder = name.rfind('/');
    return name.find('.', folder == name.npos ? 0 : folder) == name.npos ? name + ".csb" : name;
}

/// Faults that come up inside a node get its name before them.
template <class Call>
auto inside(const std::string& name, Call call) {
    // A fault "children: there are too many" in "icon" below "row" arrives at the top as
    // "row.icon.children: there are too many".
    try {
        return call();
    } catch (const std::exception& fault) {
        throw std::runtime_error(name + (name.empty() ? "" : ".") + fault.what());
    }
}

void replaceAll(Json& text, const std::string& number) {
    std::string result;
    // Every "#" is replaced: for copy 3, "slot#" becomes "slot3".
    for (const char c : text.get<std::string>()) result += c == '#' ? number : std::string(1, c);
    text = result;
}

/// Puts a copy's number into its names and texts, down to copies that count for themselves.
void setNumber(Json& node, const std::string& number) {
    if (!node.is_object()) return;
    for (const char* key : {"name", "text"})
        if (node.contains(key) && node[key].is_string()) replaceAll(node[key], number);
    if (!node.contains("children") || !node["children"].is_array()) return;
    for (Json& child : node["children"])
        if (child.is_object() && !child.contains("repeat")) setNumber(child, number);
}

/// Turns the objects of one file into items.
class Reader {
public:
    explicit Reader(std::string file) : file_(std::move(file)) {}

    // Must run before readItem, which looks names up in styles_. Styles of used files come first
    // and the file's own last, so that its own win where names are equal; among used files the
    // later one wins.
    Styles readStyles(const Entry& top) {
        top["use"].each([&](const Entry& other) {
            if (const auto file = LayoutFile::get(other.text()))
                for (const auto& [name, style] : file->styles) styles_[name] = style;
        });
        top["styles"].members(
            [&](const std::string& name, const Entry& style) { styles_[name] = style.json(); });
        return styles_;
    }

    // Above is the dotted path of the parent, used in log lines, and placed tells whether that
    // parent has a "place" key. The name comes from the node's own keys, so a style can't give it.
    Item readItem(const Json& source, const std::string& above, bool placed, int depth) {
        Item item;
        item.name = Entry(source)["name"].text();
        const int parents = int(std::ranges::count(item.name, '.'));  // those that may be missing
        // "a.b.c" may need two parents made for it, so it counts as two levels deeper and as three
        // nodes, even if the parents turn out to exist.
        depth += parents;
        nodes_ += parents + 1;
        if (depth > DEEPEST) throw std::runtime_error("children: they nest too deeply");
        if (nodes_ > MOST_NODES) throw std::runtime_error("children: there are too many");
        const std::string path =
            above.empty() || item.name.empty() ? above + item.name : above + "." + item.name;
        // From here on the merged keys count, so a style may also bring the type, the children or
        // the place. The kind is chosen after this for that reason.
        item.keys = withStyles(source, path);
        const Entry all(item.keys);
        item.kind = kindOf(item.keys, path);
        item.fills = item.kind->size == LayoutKind::Size::Parent && !item.keys.contains("size");
        // A child with its own "pos" stays out of the row, column or grid that its parent makes of
        // the others.
        item.free = placed && item.keys.contains("pos");
        chooseKeys(item, path);
        const bool places = item.keys.contains("place");
        all["children"].each([&](const Entry& child) {
            inside(child["name"].text(),
                   [&] { addChild(item.children, child.json(), path, places, depth + 1); });
        });
        // The children live on as items; keeping their JSON as well would store each subtree again
        // at every level above it.
        item.keys.erase("children");
        return item;
    }

private:
    void log(const std::string& path, const std::string& fault) const {
        logOnce("layouts", file_ + ": " + (path.empty() ? "" : path + ": ") + fault);
    }

    // Styles apply in the order in which they are named, so in "big red" a key of "red" replaces
    // the same key of "big", and the node's own keys replace both. A key is replaced as a whole:
    // arrays and objects are not mixed.
    Json withStyles(const Json& own, const std::string& path) const {
        const Entry source(own);
        Json keys = Json::object();
        std::string names = source["style"].text();
        for (size_t end; !names.empty(); names.erase(0, end)) {
            end = std::min(names.find(' '), names.size());
            const std::string name = names.substr(0, end);
            end = std::min(end + 1, names.size());
            const auto style = styles_.find(name);
            if (style == styles_.end())
                log(path, "there is no style \"" + name + "\"");
            else
                keys.update(style->second);
        }
        keys.update(own);
        return keys;
    }

    const LayoutKind* kindOf(Json& keys, const std::string& path) const {
        // A node with both "img" and "text" counts as an image. The guess is written into the keys
        // because the "size" key later reads the type from there.
        if (!keys.contains("type"))
            keys["type"] = keys.contains("img") ? "image" : keys.contains("text") ? "text" : "node";
        const std::string type = Entry(keys)["type"].text();
        const LayoutKind* kind = layoutKind(type);
        if (!kind) log(path, "there is no type \"" + type + "\"");
        return kind ? kind : layoutKind("node");
    }

    // Keys apply in the order of the tables, first those of the kind and then the common ones,
    // whatever their order in the file. The stored pointers lead into tables that live as long as
    // the program.
    void chooseKeys(Item& item, const std::string& path) const {
        const auto take = [&](const LayoutKey& key) {
            if (item.keys.contains(key.name)) item.given.push_back(&key);
        };
        for (const LayoutKey& key : item.kind->keys) take(key);
        for (const LayoutKey& key : commonLayoutKeys()) take(key);
        for (const auto& [name, value] : item.keys.items())
            if (!isUsed(item, name))
                log(path, std::string(item.kind->name) + " has no key \"" + name + "\"");
    }

    static bool isUsed(const Item& item, std::string_view name) {
        // These are read by this reader itself and have no entry in the tables, so they must be
        // listed here to escape the log line.
        constexpr std::string_view READ_HERE[] = {"name", "type",     "style",  "repeat",   "step",
                                                  "use",  "children", "styles", "timelines"};
        return std::ranges::find(READ_HERE, name) != std::end(READ_HERE) ||
               std::ranges::find(item.given, name, &LayoutKey::name) != item.given.end();
    }

    void addChild(std::vector<Item>& siblings, const Json& source, const std::string& path,
                  bool placed, int depth) {
        // "repeat" and "step" are read from the child's own keys before styles are worked in, so a
        // style can't bring them.
        const Entry entry(source);
        const Entry repeat = entry["repeat"];
        if (!repeat.given()) return put(siblings, readItem(source, path, placed, depth));
        const bool range = repeat.json().is_array();
        // A "repeat" of 3 numbers the copies 1, 2, 3, and [0, 2] numbers them 0, 1, 2. When the
        // last number is below the first, there are no copies.
        const int first = range ? repeat.at(0).whole(1, -100'000, 100'000) : 1;
        const int last = (range ? repeat.at(1) : repeat).whole(0, -100'000, 100'000);
        const Vec2 step = entry["step"].pair({});
        // Each copy goes through readItem and is counted there, so a huge range ends at MOST_NODES
        // and not at 100,000.
        for (int number = first; number <= last; ++number) {
            Json copy = source;
            setNumber(copy, std::to_string(number));
            Item item = readItem(copy, path, placed, depth);
            // Counted from the first copy, not from zero: for [2, 4] and a step of [10, 0] the
            // shifts are 0, 10 and 20.
            item.shift = step * (number - first);
            put(siblings, std::move(item));
        }
    }

    /// "a.b.c" stands below "a.b"; parents that are missing are made.
    static void put(std::vector<Item>& siblings, Item item) {
        std::vector<Item>* list = &siblings;
        // For "a.b" the list of siblings is searched for "a", the search moves into its children,
        // and the item goes in there as "b". An earlier sibling named "a" is used as it is.
        for (size_t dot; (dot = item.name.find('.')) != item.name.npos;
             item.name.erase(0, dot + 1)) {
            const std::string name = item.name.substr(0, dot);
            auto parent = std::ranges::find(*list, name, &Item::name);
            if (parent == list->end()) {
                list->push_back(inBetween(name));
                // Adding may have moved the whole list in memory, so the iterator is taken anew.
                parent = std::prev(list->end());
            }
            list = &parent->children;
            // The item now stands below another node than the one whose "place" was asked about,
            // so its exception from that order ends.
            item.free = false;
        }
        list->push_back(std::move(item));
    }

    static Item inBetween(const std::string& name) {
        Item item;
        item.name = name;
        item.kind = layoutKind("node");
        // A parent made from a name takes its own parent's size and keeps out of that one's row,
        // column or grid.
        item.fills = item.free = true;
        return item;
    }

    std::string file_;
    Styles styles_;
    int nodes_ = 0;
};

/// Copies of a node stand further and further from where the first one stands.
void shift(Node& node, Vec2 way) {
    // A position given as a share is 0 in the node and kept in the rules, so the rules, where
    // there are any, get the way too.
    node.setPosition(node.position() + way);
    if (LayoutRules* rules = node.attached<LayoutRules>()) rules->shift = way;
}

NodePtr buildItem(const Item& item) {
    const Entry all(item.keys);
    const NodePtr node = item.kind->make(all);
    node->setName(item.name);
    if (item.fills) fillParent(*node);
    for (const LayoutKey* key : item.given)
        if (const Entry value = all[key->name]; value.given()) key->apply(*node, value, all);
    if (item.free) layoutRules(*node).free = true;
    // This comes after the keys, because "pos" sets the position outright and may create the rules
    // that the shift is written into.
    if (item.shift != Vec2()) shift(*node, item.shift);
    for (const Item& child : item.children)
        node->add(inside(child.name, [&] { return buildItem(child); }));
    return node;
}

std::shared_ptr<const LayoutFile> read(const std::string& name) {
    const auto text = files::read(name);
    return text ? LayoutFile::parse(*text, name) : nullptr;
}

}  // namespace

std::shared_ptr<const LayoutFile> LayoutFile::get(const std::string& name) {
    const std::string file = withEnding(name);
    // Null while it is read, so that files that use one another come to an end, and for good when
    // it can't be.
    const auto [entry, isNew] = known().try_emplace(file);
    // Reading may come back to this function and add other files. Entries of a std::map stay where
    // they are, so this one can still be filled afterwards.
    if (isNew) entry->second = read(file);
    // Only a missing file is reported here; parse has logged a broken one already.
    if (!entry->second && !files::exists(file)) logOnce("layouts", file + " is missing");
    return entry->second;
}

std::shared_ptr<const LayoutFile> LayoutFile::parse(std::string_view text,
                                                    const std::string& name) {
    const auto json = parseJson(text, name);
    if (!json) return nullptr;
    try {
        const auto file = std::make_shared<LayoutFile>();
        file->name = name;
        const Entry top(*json);
        Reader reader(name);
        file->styles = reader.readStyles(top);
        file->root = reader.readItem(*json, "", false, 0);
        // Every kind of root without a "size" fills its parent, even an image, which readItem
        // would leave at the size of its picture.
        file->root.fills = !file->root.keys.contains("size");
        top["timelines"].members([&](const std::string& line, const Entry& source) {
            file->timelines.push_back(LayoutTimeline::read(line, source));
        });
        return file;
    } catch (const std::exception& fault) {
        logError("layouts", name + ": " + fault.what());
        return nullptr;
    }
}

// Files that somebody still holds live on through their shared pointers; the next get reads them
// again.
void LayoutFile::forget() { known().clear(); }

// An embedded layout calls this function again for its own file, so the list holds the chain of
// files now being built. It is shared by all calls, which must therefore come from one thread.
NodePtr LayoutFile::build() const {
    static std::vector<const LayoutFile*> building;
    if (std::ranges::find(building, this) != building.end()) {
        logOnce("layouts", name + " is embedded in itself");
        return nullptr;
    }
    building.push_back(this);
    const LayoutPause pause;
    NodePtr node;
    try {
        node = buildItem(root);
        node->attach<LayoutSource>().file = name;
    } catch (const std::exception& fault) {
        logError("layouts", name + ": " + fault.what());
    }
    // Also reached after a fault, which was caught above. A file left in the list would count as
    // embedded in itself from then on.
    building.pop_back();
    return node;
}

LayoutTimeline::Ptr LayoutFile::timeline(std::string_view name) const {
    for (const LayoutTimeline::Ptr& line : timelines)
        if (name.empty() || line->name == name) return line;
    return nullptr;
}

}  // namespace engine
