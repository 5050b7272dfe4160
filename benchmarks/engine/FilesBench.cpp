/*
 * Compares the engine's file functions with direct system and libzip calls, for looking up a path
 * and for unpacking an update. Each benchmark has a `TempFolder` of its own. The engine's two make
 * it the writable folder first, which is how `unpack` gets from a bare name to the zip that
 * `makeUpdate` put there.
 */
#include <benchmark/benchmark.h>
#include <sys/stat.h>

#include <map>

#include "engine/MakeZip.h"
#include "engine/TempFolder.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"

using namespace engine;

namespace {

constexpr int FILES = 200, FILE_SIZE = 100'000;

/// Whether a file exists is asked very often …
void FileExists(benchmark::State& state) {
    const TempFolder folder;
    files::setWritableFolder(folder.path());
    for (auto _ : state) benchmark::DoNotOptimize(files::exists("View/Common/close.png"));
}
BENCHMARK(FileExists);

/// … and this is what it would cost to ask the system each time.
void FileExistsBare(benchmark::State& state) {
    const TempFolder folder;
    const std::string path = folder / "View/Common/close.png";
    struct stat about;
    // Nothing was put into the folder, so this is the price of a lookup that fails.
    for (auto _ : state) benchmark::DoNotOptimize(stat(path.c_str(), &about));
}
BENCHMARK(FileExistsBare);

/// An update of 20 MB.
void makeUpdate(const TempFolder& folder) {
    std::map<std::string, std::string> entries;
    for (int i = 0; i < FILES; ++i)
        entries["res/" + std::to_string(i)] = std::string(FILE_SIZE, char(i));
    makeZip(folder / "update.zip", entries);
}

void Unpack(benchmark::State& state) {
    const TempFolder folder;
    makeUpdate(folder);
    files::setWritableFolder(folder.path());
    // A failed attempt ends as an error instead of passing for a very fast one.
    for (auto _ : state)
        if (!unpack("update.zip", "out")) state.SkipWithError("not unpacked");
    state.SetBytesProcessed(state.iterations() * FILES * FILE_SIZE);
}
// Real time, because waiting for the disk does not show in processor time.
BENCHMARK(Unpack)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The same files written straight to where they belong, whatever may interrupt it.
void UnpackBare(benchmark::State& state) {
    const TempFolder folder;
    makeUpdate(folder);
    for (auto _ : state) {
        zip_t* zip = zip_open((folder / "update.zip").c_str(), ZIP_RDONLY, nullptr);
        // Outputs are named after the index, not the entry; that is enough here, as all entries
        // have the same size.
        for (int i = 0; i < FILES; ++i) {
            std::string data(FILE_SIZE, '\0');
            zip_file_t* entry = zip_fopen_index(zip, zip_uint64_t(i), 0);
            zip_fread(entry, data.data(), data.size());
            zip_fclose(entry);
            folder.put("out/" + std::to_string(i), data);
        }
        // Closes the archive without writing anything back.
        zip_discard(zip);
    }
    state.SetBytesProcessed(state.iterations() * FILES * FILE_SIZE);
}
BENCHMARK(UnpackBare)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
