#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Texture.h"

/// Finds a picture by the name that layouts, tables and code use, and keeps what was loaded.
///
/// A name is a file under `root`, or a frame of a loaded sheet; ".png" may be left out and "View/"
/// before it, and letter case doesn't count.
namespace engine::pictures {

/// When there is no such picture: nothing, and one logged line. Whoever asked shows what it showed
/// before.
Picture find(std::string_view name, std::string_view root = {});
/// The same without holding up the game: calls back in a later frame, at once when it is loaded.
void load(std::string_view name, std::function<void(Picture)> done);

/// The texture of one file, shared while anybody shows it.
TexturePtr texture(std::string_view file);

/// Makes the frames of a sheet ("X.plist") known by their names. False, and logged, when broken.
bool addSheet(std::string_view file);
void dropSheet(std::string_view file);
bool hasFrame(std::string_view name);
/// The picture files that the frames of a sheet are cut from, each once.
std::vector<std::string> filesOfSheet(std::string_view file);

/// Forgets a loaded file; nodes that show it keep it.
void drop(std::string_view file);
/// Forgets every texture that nobody shows.
void purge();

/// Writes a PNG or a JPEG, by the ending of the path, whole or not at all.
bool save(const Image& image, const std::string& path);
/// Reads one back, wherever it lies.
std::optional<Image> open(const std::string& path);

/// For tests and whoever else draws little: a file's pixels are read when they are first drawn.
void readWhenDrawn();
/// For tests and the gallery, where a missing picture then shows as a flat box; the game never asks
/// for it.
void setPlaceholders(bool shown);

}  // namespace engine::pictures
