# What the engine stands on. Nothing above it links these directly.
find_package(PkgConfig REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_image SDL2_ttf SDL2_mixer)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(CAIRO REQUIRED IMPORTED_TARGET cairo-ft freetype2 libjpeg libpng vorbisenc vorbis ogg)
pkg_check_modules(ZIP REQUIRED IMPORTED_TARGET libzip)
pkg_check_modules(SQLITE REQUIRED IMPORTED_TARGET sqlite3)
pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED COMPONENTS Crypto SSL)
find_package(nlohmann_json REQUIRED)
find_package(Protobuf REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

add_library(engine_libraries INTERFACE)
target_link_libraries(engine_libraries INTERFACE PkgConfig::SDL PkgConfig::GLES PkgConfig::ZIP
    CURL::libcurl OpenSSL::Crypto nlohmann_json::nlohmann_json protobuf::libprotobuf)
# A precompiled header serves only sources that are compiled with the same definitions.
add_compile_options(${SDL_CFLAGS_OTHER})
