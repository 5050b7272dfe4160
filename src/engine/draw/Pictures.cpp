#include "engine/draw/Pictures.h"

#include <SDL_image.h>

#include <optional>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine::pictures {

namespace {

std::unordered_map<std::string, TexturePtr> textures;

std::optional<Image> decode(const std::string& bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* loaded = IMG_Load_RW(source, 1);
    if (!loaded) return {};
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(loaded);
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    const auto* pixels = static_cast<const uint8_t*>(surface->pixels);
    for (int y = 0; y < surface->h; ++y)
        image.pixels.insert(image.pixels.end(), pixels + y * surface->pitch,
                            pixels + y * surface->pitch + surface->w * 4);
    SDL_FreeSurface(surface);
    return image;
}

}  // namespace

TexturePtr texture(std::string_view file) {
    const std::string path = files::fullPath(file);
    if (path.empty()) return nullptr;
    if (const auto known = textures.find(path); known != textures.end()) return known->second;
    const auto bytes = files::read(file);
    auto image = bytes ? decode(*bytes) : std::nullopt;
    if (!image) {
        logOnce("picture", std::string(file) + " can't be read");
        return nullptr;
    }
    return textures[path] = std::make_shared<Texture>(std::move(*image), std::string(file));
}

Picture find(std::string_view name) {
    const std::string text(name);
    for (const std::string& candidate :
         {text, text + ".png", "View/" + text, "View/" + text + ".png"})
        if (files::exists(candidate))
            if (TexturePtr found = texture(candidate)) return Picture::whole(found);
    logOnce("picture", text + " is missing");
    return {};
}

}  // namespace engine::pictures
