#pragma once

#include <zip.h>

#include <map>
#include <string>

/// Writes a zip archive of these entries, in the order of their names.
inline void makeZip(const std::string& path, const std::map<std::string, std::string>& entries) {
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, data] : entries) {
        zip_source_t* source = zip_source_buffer(zip, data.data(), data.size(), 0);
        const auto index = zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        zip_set_file_compression(zip, index, ZIP_CM_STORE, 0);  // tests find the data in the file
    }
    zip_close(zip);
}
