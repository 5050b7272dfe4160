#include "engine/text/Faces.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <memory>
#include <tuple>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/text/LineBreaks.h"

namespace engine::faces {

/// One font file, or one of the faces in it.
struct Face {
    std::string path;
    int number = 0;
    TTF_Font* measuring = nullptr;  // in the size MEASURE, open for good; null when unreadable
    const void* bytes = nullptr;    // the whole file, unless it is large
    size_t size = 0;
};

namespace {

/// Texts are measured in one large size, so that their widths don't depend on the window.
constexpr double MEASURE = 128;
constexpr size_t MOST_OPEN = 48;
constexpr size_t LONGEST_RUN = 400;  // bytes; a picture's width has its limits

struct OpenFont {
    TTF_Font* font = nullptr;  // null when the file can't be read
    uint64_t lastUsed = 0;
};
using FontKey = std::tuple<const Face*, int, int>;  // face, size in 1/64 pixels, outline

std::string findFile(const std::string& name) {
    for (const std::string& candidate : {name, "Fonts/" + name, "res/Fonts/" + name})
        if (std::string path = files::fullPath(candidate); !path.empty()) return path;
    return {};
}

TTF_Font* openFile(const Face& face, double size, int outline) {
    if (!TTF_WasInit()) TTF_Init();
    // One point at so many dots to the inch gives sizes between whole pixels.
    const auto dots = unsigned(std::lround(std::clamp(size, 1.0, 512.0) * 72));
    SDL_RWops* const source = face.bytes ? SDL_RWFromConstMem(face.bytes, int(face.size))
                                         : SDL_RWFromFile(face.path.c_str(), "rb");
    TTF_Font* const font = TTF_OpenFontIndexDPIRW(source, 1, 1, face.number, dots, dots);
    if (!font) {
        logOnce("text", face.path + " can't be read: " + TTF_GetError());
        return nullptr;
    }
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    TTF_SetFontOutline(font, outline);
    return font;
}

/// Faces stay until the process ends; there are few. Each letter is read by itself, which from a
/// file takes most of the time that its drawing does. Chinese fonts are too large to be kept.
const Face* makeFace(const std::string& path, int number) {
    constexpr uintmax_t MOST_KEPT = 2 << 20;
    auto* const face = new Face{path, number};
    std::error_code error;
    if (std::filesystem::file_size(path, error) <= MOST_KEPT)
        face->bytes = SDL_LoadFile(path.c_str(), &face->size);
    face->measuring = openFile(*face, MEASURE, 0);
    return face;
}

/// The default fonts lie beside the program, as the build puts them there.
const std::vector<const Face*>& defaults() {
    static const auto* const all = [] {
        const std::string folder = files::programFolder() + "res/Fonts/";
        return new std::vector{makeFace(folder + "Latin.ttf", 0), makeFace(folder + "Thai.ttf", 0),
                               makeFace(folder + "Chinese.ttc", 2)};
    }();
    return *all;
}

/// The faces that may show a text in this font, best first.
const std::vector<const Face*>& facesOf(std::string_view font) {
    static auto& known = *new std::map<std::string, std::vector<const Face*>, std::less<>>;
    if (const auto found = known.find(font); found != known.end()) return found->second;
    std::vector<const Face*> all = defaults();
    if (!font.empty()) {
        const std::string path = findFile(std::string(font));
        if (path.empty()) logOnce("text", "font " + std::string(font) + " is missing");
        const Face* const named = path.empty() ? nullptr : makeFace(path, 0);
        if (named && named->measuring) all.insert(all.begin(), named);
    }
    return known[std::string(font)] = std::move(all);
}

bool has(const Face* face, char32_t character) {
    return face->measuring && TTF_GlyphIsProvided32(face->measuring, character);
}

/// Chinese signs such as "：" are as wide as a letter and hold their own blank. Behind letters of
/// another face that leaves a hole, so there they are the face's own ":" and a blank.
std::string narrowed(const Face* face, char32_t sign) {
    constexpr std::u32string_view SIGNS = U"：，；！？";
    constexpr char32_t WIDE = 0xFEE0;  // from ":" to "："
    if (!face || SIGNS.find(sign) == SIGNS.npos || has(face, sign)) return {};
    return {char(sign - WIDE), ' '};
}

/// A font in the size in which it is drawn; the ones not used for longest are closed.
TTF_Font* openSized(const Face* face, double size, int outline) {
    static auto& open = *new std::map<FontKey, OpenFont>;
    static uint64_t uses = 0;
    const FontKey key{face, int(std::lround(size * 64)), outline};
    const auto known = open.find(key);
    if (known != open.end()) {
        known->second.lastUsed = ++uses;
        return known->second.font;
    }
    if (open.size() >= MOST_OPEN) {
        const auto oldest = std::min_element(open.begin(), open.end(), [](auto& a, auto& b) {
            return a.second.lastUsed < b.second.lastUsed;
        });
        if (oldest->second.font) TTF_CloseFont(oldest->second.font);
        open.erase(oldest);
    }
    return (open[key] = {openFile(*face, size, outline), ++uses}).font;
}

void blurLine(uint8_t* first, size_t step, int count, int radius, std::vector<uint8_t>& line) {
    line.resize(size_t(count));
    for (int i = 0; i < count; ++i) line[size_t(i)] = first[size_t(i) * step];
    int sum = 0;
    for (int i = -radius; i < count; ++i) {
        if (i + radius < count) sum += line[size_t(i + radius)];
        if (i - radius - 1 >= 0) sum -= line[size_t(i - radius - 1)];
        if (i >= 0) first[size_t(i) * step] = uint8_t(sum / (2 * radius + 1));
    }
}

/// Three passes of a running mean come close to a round blur.
void blurAlpha(std::vector<uint8_t>& alpha, int width, int height, int radius) {
    std::vector<uint8_t> line;
    const int step = std::max(1, (radius + 1) / 3);
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height; ++y)
            blurLine(&alpha[size_t(y) * size_t(width)], 1, width, step, line);
        for (int x = 0; x < width; ++x)
            blurLine(&alpha[size_t(x)], size_t(width), height, step, line);
    }
}

}  // namespace

std::vector<Run> runs(std::string_view font, std::string_view text) {
    std::vector<Run> result;
    const auto& faces = facesOf(font);
    for (size_t place = 0; place < text.size();) {
        const Utf8Char character = utf8At(text, place);
        const bool blank = character.code <= ' ';
        const Face* face = result.empty() ? nullptr : result.back().face;
        if (const std::string narrow = narrowed(face, character.code); !narrow.empty()) {
            result.back().text += narrow;
            place += character.length;
            continue;
        }
        // Blanks and marks stay with the letters before them; the rest prefers the first face.
        if (!face ||
            !(blank || (lineBreaks::isMark(character.code) && has(face, character.code)))) {
            const auto able = std::ranges::find_if(
                faces, [&](const Face* f) { return has(f, blank ? ' ' : character.code); });
            face = able != faces.end() ? *able : faces.front();
        }
        if (result.empty() || result.back().face != face || result.back().text.size() > LONGEST_RUN)
            result.push_back({face, {}});
        const bool broken = character.code == 0xFFFD;
        result.back().text += blank    ? " "
                              : broken ? "\xEF\xBF\xBD"
                                       : text.substr(place, character.length);
        place += character.length;
    }
    return result;
}

Height height(std::string_view font) {
    TTF_Font* const open = facesOf(font).front()->measuring;
    if (!open) return {};
    return {TTF_FontAscent(open) / MEASURE, -TTF_FontDescent(open) / MEASURE};
}

double width(const Run& run) {
    int width = 0, height = 0;
    if (TTF_Font* const font = run.face->measuring)
        TTF_SizeUTF8(font, run.text.c_str(), &width, &height);
    return width / MEASURE;
}

double width(std::string_view font, std::string_view text) {
    constexpr size_t MOST_KNOWN = 20'000;
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Widths = std::unordered_map<std::string, double, Hash, std::equal_to<>>;
    static auto& known = *new std::map<std::string, Widths, std::less<>>;
    auto ofFont = known.find(font);
    if (ofFont == known.end()) ofFont = known.emplace(font, Widths()).first;
    Widths& widths = ofFont->second;
    if (const auto found = widths.find(text); found != widths.end()) return found->second;

    double width = 0;
    for (const Run& run : runs(font, text)) width += faces::width(run);
    if (widths.size() >= MOST_KNOWN) widths.clear();
    widths.emplace(text, width);
    return width;
}

Letters draw(const Run& run, double size, int outline, int blur) {
    TTF_Font* const font = openSized(run.face, size, outline);
    SDL_Surface* const surface =
        font ? TTF_RenderUTF8_Blended(font, run.text.c_str(), {255, 255, 255, 255}) : nullptr;
    if (!surface) return {};
    const int width = surface->w + 2 * blur, height = surface->h + 2 * blur;
    std::vector<uint8_t> alpha(size_t(width) * size_t(height));
    for (int y = 0; y < surface->h; ++y) {
        const auto* line = reinterpret_cast<const uint32_t*>(
            static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < surface->w; ++x)
            alpha[size_t(y + blur) * size_t(width) + size_t(x + blur)] = uint8_t(line[x] >> 24);
    }
    SDL_FreeSurface(surface);
    if (blur > 0) blurAlpha(alpha, width, height, blur);
    Letters letters{{width, height, {}}, outline + blur, 0};
    // A fat font's ascent counts the outline twice.
    letters.base = height - blur - (TTF_FontAscent(font) - outline);
    letters.image.pixels.reserve(alpha.size() * 4);
    for (const uint8_t a : alpha) letters.image.pixels.insert(letters.image.pixels.end(), 4, a);
    return letters;
}

}  // namespace engine::faces
