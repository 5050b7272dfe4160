/*
 * Compresses rows of pixels to a JPEG of quality 90 in memory with libjpeg, one row at a time, and
 * returns its bytes.
 */
#include "Jpeg.h"

#include <jpeglib.h>

#include <cstdio>
#include <cstdlib>
#include <vector>

namespace art {

std::string encodeJpeg(const uint8_t* pixels, int width, int height, int stride) {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &data, &size);
    jpeg.image_width = unsigned(width);
    jpeg.image_height = unsigned(height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> row(size_t(width) * 3);
    for (int y = 0; y < height; ++y) {
        // Blue comes first in the four bytes of a pixel, so part 0, red, is read from byte 2; byte
        // 3 is left out.
        for (int x = 0; x < width; ++x)
            for (int part = 0; part < 3; ++part)
                row[size_t(x * 3 + part)] = pixels[y * stride + x * 4 + 2 - part];
        uint8_t* rows[] = {row.data()};
        jpeg_write_scanlines(&jpeg, rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    std::string file(reinterpret_cast<char*>(data), size);
    jpeg_destroy_compress(&jpeg);
    // The library allocates this buffer but leaves it to the caller, who frees it once the string
    // holds a copy.
    std::free(data);
    return file;
}

}  // namespace art
