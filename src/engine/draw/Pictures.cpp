/*
 * Finds pictures by name, as files or as parts of sheets, and keeps what has been read. find looks
 * among the answers already given, then lets search settle the file and region, and texture read
 * the file unless it is still kept. load does the same, but leaves the reading to the load queue.
 * Changes to the sheets or the placeholders clear the answers, which could otherwise be out of
 * date.
 */
#include "engine/draw/Pictures.h"

#include <SDL_image.h>

#include <fstream>
#include <optional>
#include <set>
#include <unordered_map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/files/LoadQueue.h"

namespace engine::pictures {

namespace {

/// Larger ones are no pictures of this game but broken files.
constexpr int MOST_PIXELS = 8192;

/// A picture in a sheet; an empty region means the whole file.
struct Frame {
    // The sheet is noted so that dropSheet can find its frames again; for a plain file it stays
    // empty.
    std::string sheet, file;
    Rect region;
};
struct Answer {
    // Weak, so that a remembered answer doesn't stop purge from dropping the texture.
    std::weak_ptr<const Texture> texture;
    Rect region;
};

std::unordered_map<std::string, TexturePtr> textures;  // by full path
std::unordered_map<std::string, Frame> frames;         // by name in small letters
std::unordered_map<std::string, Answer> answers;       // by root and name as asked for
bool placeholders = false, whenDrawn = false;

std::optional<Image> decode(const std::string& bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    // The 1 lets SDL close the source, whether loading succeeds or not.
    SDL_Surface* loaded = source ? IMG_Load_RW(source, 1) : nullptr;
    if (!loaded) return {};
    std::optional<Image> image;
    if (loaded->w <= MOST_PIXELS && loaded->h <= MOST_PIXELS) {
        image = {loaded->w, loaded->h,
                 std::vector<uint8_t>(size_t(loaded->w) * size_t(loaded->h) * 4)};
        // It converts straight into the image: large copies take longer than decoding.
        SDL_Surface* target =
            SDL_CreateRGBSurfaceWithFormatFrom(image->pixels.data(), image->width, image->height,
                                               32, image->width * 4, SDL_PIXELFORMAT_RGBA32);
        // Copies the alpha as it is; with blending, see-through pixels would be mixed with the
        // empty target.
        SDL_SetSurfaceBlendMode(loaded, SDL_BLENDMODE_NONE);
        if (SDL_BlitSurface(loaded, nullptr, target, nullptr) != 0) image.reset();
        // Frees the surface alone: the pixels belong to the image.
        SDL_FreeSurface(target);
    }
    SDL_FreeSurface(loaded);
    return image;
}

/// As a PNG or a JPEG tells them near its beginning; nothing for other files, and broken ones.
std::optional<std::pair<int, int>> widthAndHeight(std::string_view bytes) {
    // The length is given because a zero byte would otherwise end the text.
    constexpr std::string_view PNG("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16), JPEG("\xff\xd8");
    const auto number = [&](size_t at, size_t length) {
        int value = 0;
        // Highest byte first and without sign: 0x02 0x80 gives 2 * 256 + 128 = 640.
        for (const char byte : bytes.substr(at, length)) value = value << 8 | uint8_t(byte);
        return value;
    };
    int width = 0, height = 0;
    if (bytes.starts_with(PNG) && bytes.size() >= PNG.size() + 8) {
        width = number(16, 4), height = number(20, 4);
    } else if (bytes.starts_with(JPEG)) {
        constexpr int FRAME = 0xffc0;  // up to 0xffc2, by the way it is compressed
        size_t part = JPEG.size();
        // Goes from part to part until one that holds the size. A part's length counts its own two
        // bytes but not the two of the mark before it, so a part at 2 with length 16 is followed
        // by one at 20.
        while (part + 9 <= bytes.size() && (number(part, 2) < FRAME || number(part, 2) > FRAME + 2))
            part += 2 + size_t(number(part + 2, 2));
        if (part + 9 <= bytes.size()) height = number(part + 5, 2), width = number(part + 7, 2);
    }
    // Both are still 0 when neither format fits or the bytes end too soon.
    if (std::min(width, height) <= 0 || std::max(width, height) > MOST_PIXELS) return {};
    return {{width, height}};
}

TexturePtr readTexture(const std::string& file) {
    const auto bytes = files::read(file);
    // After readWhenDrawn, the bytes give just the size here and the texture is made without
    // pixels; a file whose size can't be told is decoded at once all the same.
    if (const auto size = bytes && whenDrawn ? widthAndHeight(*bytes) : std::nullopt)
        return std::make_shared<Texture>(0, size->first, size->second, file);  // see Texture::card
    auto image = bytes ? decode(*bytes) : std::nullopt;
    if (image) return std::make_shared<Texture>(std::move(*image), file);
    logOnce("picture", file + " can't be read");
    return nullptr;
}

/// The file that a name means, and the part of it; no file when there is none.
Frame search(const std::string& name, const std::string& root) {
    // For "bag" the order is bag, bag.png, View/bag, View/bag.png, and at each step a file goes
    // before a frame. The root counts for files alone; frames are looked up without it, in small
    // letters.
    for (const std::string& start : {std::string(), std::string("View/")})
        for (const char* ending : {"", ".png"}) {
            const std::string candidate = start + name + ending;
            if (files::exists(root + candidate)) return {{}, root + candidate, {}};
            if (const auto frame = frames.find(smallLetters(candidate)); frame != frames.end())
                return frame->second;
        }
    return {};
}

Picture cut(const TexturePtr& texture, const Rect& region) {
    if (!texture) return {};
    const Rect all = Picture::whole(texture).region;
    if (region.width <= 0) return {texture, all};
    return {texture, region.cut(all)};
}

/// A frame is either cut from the sheet's picture or a file of its own.
std::optional<Frame> readFrame(const std::string& sheet, const std::string& image,
                               const Json& value) {
    if (value.is_string()) return Frame{sheet, files::beside(sheet, value.get<std::string>()), {}};
    if (!value.is_array() || value.size() != 4) return {};
    for (const Json& number : value)
        if (!number.is_number()) return {};
    const Rect region{value[0].get<double>(), value[1].get<double>(), value[2].get<double>(),
                      value[3].get<double>()};
    // An empty region must not get through, as cut would take it for the whole file.
    if (region.x < 0 || region.y < 0 || region.width <= 0 || region.height <= 0) return {};
    return Frame{sheet, image, region};
}

using Sheet = std::vector<std::pair<std::string, Frame>>;

std::optional<Sheet> readSheet(const std::string& sheet) {
    const auto json = readJson(sheet);
    if (!json) return {};
    const auto list = json->is_object() ? json->find("frames") : json->end();
    if (list == json->end() || !list->is_object()) {
        logOnce("picture", sheet + ": no \"frames\"");
        return {};
    }
    const auto image = json->find("image");
    // Without an "image", the sheet's own name with another ending: View/bag.json means
    // View/bag.png.
    const std::string picture = image != json->end() && image->is_string()
                                    ? files::beside(sheet, image->get<std::string>())
                                    : sheet.substr(0, sheet.rfind('.')) + ".png";
    Sheet read;
    for (const auto& [name, value] : list->items()) {
        // A broken frame is logged and left out; the others stay usable.
        if (auto frame = readFrame(sheet, picture, value))
            read.emplace_back(name, std::move(*frame));
        else
            logOnce("picture", sheet + ": frame \"" + name + "\" is no [x, y, width, height]");
    }
    return read;
}

/// A flat box of one colour for each name, so that neighbours can be told apart.
Picture placeholder(const std::string& name) {
    const size_t mix = std::hash<std::string>()(name);
    // Each colour uses other bits of the hash and lies between 70 and 179: 250 gives 70 + 250 %
    // 110 = 100.
    const auto shade = [&](int shift) { return uint8_t(70 + (mix >> shift) % 110); };
    Image image{64, 64, {}};
    for (int i = 0; i < 64 * 64; ++i)
        image.pixels.insert(image.pixels.end(), {shade(0), shade(8), shade(16), 255});
    return Picture::whole(std::make_shared<Texture>(std::move(image), name, true));
}

}  // namespace

TexturePtr texture(std::string_view file) {
    const std::string path = files::fullPath(file);
    if (path.empty()) return nullptr;
    if (const auto known = textures.find(path); known != textures.end()) return known->second;
    TexturePtr loaded = readTexture(std::string(file));
    // A failure isn't kept, so the next call tries the file again.
    if (loaded) textures[path] = loaded;
    return loaded;
}

Picture find(std::string_view name, std::string_view root) {
    if (name.empty()) return {};
    // The line break keeps root and name apart: "a" with "bc" must not share a key with "ab" and
    // "c".
    const std::string text(name), key = std::string(root) + '\n' + text;
    // An answer whose texture is gone is passed over and looked up again.
    if (const auto known = answers.find(key); known != answers.end())
        if (TexturePtr texture = known->second.texture.lock())
            return {std::move(texture), known->second.region};
    const Frame found = search(text, std::string(root));
    if (Picture picture = found.file.empty() ? Picture() : cut(texture(found.file), found.region)) {
        answers[key] = {picture.texture, picture.region};
        return picture;
    }
    // A file that is there but can't be decoded gets its log line in readTexture instead.
    if (found.file.empty()) logOnce("picture", text + " is missing");
    if (!placeholders) return {};
    const Picture shown = placeholder(text);
    // Nothing here owns the box: it lives while someone uses it, and is then made anew in the same
    // colours.
    answers[key] = {shown.texture, shown.region};
    return shown;
}

void load(std::string_view name, std::function<void(Picture)> done) {
    const std::string text(name);
    const Frame found = search(text, {});
    const std::string path = found.file.empty() ? "" : files::fullPath(found.file);
    // Calls back before load returns when there is no file to read or its texture is already kept.
    if (path.empty() || textures.contains(path)) return done(find(text));
    // Reading through texture puts the result among the kept ones, where the find afterwards meets
    // it.
    loadLater<Texture>(
        path, [file = found.file] { return std::const_pointer_cast<Texture>(texture(file)); },
        [text, done = std::move(done)](const TexturePtr& loaded) {
            // After a failure find isn't asked, as it would try the file again; the caller gets an
            // empty picture, even with placeholders on.
            done(loaded ? find(text) : Picture());
        });
}

bool addSheet(std::string_view file) {
    const auto read = readSheet(std::string(file));
    if (!read) return false;
    // A frame replaces one of the same name from an earlier sheet.
    for (const auto& [name, frame] : *read) frames[smallLetters(name)] = frame;
    answers.clear();
    return true;
}

bool hasFrame(std::string_view name) { return frames.contains(smallLetters(std::string(name))); }

std::vector<std::string> filesOfSheet(std::string_view file) {
    // Names each file once, in order, however many frames share it; the sheet is read anew and its
    // frames aren't added.
    std::set<std::string> files;
    for (const auto& [name, frame] : readSheet(std::string(file)).value_or(Sheet()))
        files.insert(frame.file);
    return {files.begin(), files.end()};
}

void dropSheet(std::string_view file) {
    // Compares the path as it was given to addSheet, so another spelling of it drops nothing.
    // Textures stay until drop or purge.
    std::erase_if(frames, [&](const auto& frame) { return frame.second.sheet == file; });
    answers.clear();
}

void drop(std::string_view file) {
    textures.erase(files::fullPath(file));
    // While someone still holds the old texture, the answers would go on finding it instead of
    // reading the file anew.
    answers.clear();
}

void purge() {
    // A count of 1 means that this table alone holds the texture. The answers can stay, as their
    // weak pointers run out.
    std::erase_if(textures, [](const auto& entry) { return entry.second.use_count() == 1; });
}

bool save(const Image& image, const std::string& path) {
    // Borrows the image's pixels; SDL wants a pointer that isn't const, though saving just reads
    // them.
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<uint8_t*>(image.pixels.data()), image.width, image.height, 32, image.width * 4,
        SDL_PIXELFORMAT_RGBA32);
    if (!surface) return false;
    // Without a dot, npos + 1 is 0 and the whole path is taken. Other endings than jpg and jpeg
    // give a PNG.
    const std::string ending = smallLetters(path.substr(path.rfind('.') + 1));
    const bool jpeg = ending == "jpg" || ending == "jpeg";
    const bool written = files::replace(path, [&](const std::string& beside) {
        return (jpeg ? IMG_SaveJPG(surface, beside.c_str(), 90)
                     : IMG_SavePNG(surface, beside.c_str())) == 0;
    });
    SDL_FreeSurface(surface);
    return written;
}

std::optional<Image> open(const std::string& path) {
    // Goes past the kept textures; a missing file gives no bytes and so no image.
    std::ifstream file(path, std::ios::binary);
    return decode({std::istreambuf_iterator<char>(file), {}});
}

void readWhenDrawn() { whenDrawn = true; }

void setPlaceholders(bool shown) {
    placeholders = shown;
    // Otherwise a box still in use would remain the answer after placeholders are switched off.
    answers.clear();
}

}  // namespace engine::pictures
