/*
 * Turns rows of premultiplied pixels into a PNG held in a string, undoing the premultiplication on
 * the way, since PNG stores colours independently of alpha.
 */
#include "Png.h"

#include <png.h>

#include <algorithm>
#include <vector>

namespace art {

std::string encodePng(const uint8_t* pixels, int width, int height, int stride) {
    constexpr int RUN_LENGTHS = 3;  // zlib's Z_RLE: flat colours need no more
    std::string file;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    const auto append = [](png_structp from, png_bytep bytes, size_t length) {
        static_cast<std::string*>(png_get_io_ptr(from))
            ->append(reinterpret_cast<char*>(bytes), length);
    };
    png_set_write_fn(png, &file, append, [](png_structp) {});
    png_set_IHDR(png, info, unsigned(width), unsigned(height), 8, PNG_COLOR_TYPE_RGBA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    // This filter stores the difference from the pixel to the left, so a flat area becomes a run
    // of zeros, which the run-length strategy packs well.
    png_set_filter(png, 0, PNG_FILTER_SUB);
    png_set_compression_strategy(png, RUN_LENGTHS);
    png_write_info(png, info);
    png_set_bgr(png);

    std::vector<uint8_t> row(size_t(width) * 4);
    for (int y = 0; y < height; ++y) {
        std::copy_n(pixels + y * stride, row.size(), row.begin());
        // Alpha 0 would divide by zero and 255 changes nothing. Half the alpha is added to round:
        // 64 at alpha 128 becomes (16320 + 64) / 128 = 128.
        for (size_t at = 0; at < row.size(); at += 4)
            if (const int alpha = row[at + 3]; alpha != 0 && alpha != 255)
                for (size_t part = at; part < at + 3; ++part)
                    row[part] = uint8_t((row[part] * 255 + alpha / 2) / alpha);
        png_write_row(png, row.data());
    }
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return file;
}

}  // namespace art
