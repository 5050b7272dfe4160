#pragma once

#include <zip.h>

#include <fstream>
#include <iterator>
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

/// The same of small files that claim four gigabytes each: together more than any device has.
inline void makeGreedyZip(const std::string& path) {
    constexpr size_t FILES = 5'000, SIZE = 24;  // where an entry of the directory has its size
    std::map<std::string, std::string> entries;
    for (size_t i = 0; i < FILES; ++i) entries[std::to_string(i)] = "x";
    makeZip(path, entries);
    std::string bytes{std::istreambuf_iterator<char>(std::ifstream(path).rdbuf()), {}};
    for (size_t at = 0; (at = bytes.find("PK\1\2", at)) != bytes.npos; at += SIZE)
        bytes.replace(at + SIZE, 4, "\xfe\xff\xff\xff");
    std::ofstream(path) << bytes;
}
