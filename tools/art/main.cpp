// Draws the game's art and makes its sounds: see the usage below.
#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <mutex>
#include <sstream>
#include <thread>

#include "Book.h"
#include "Maker.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* USAGE =
    "Run in the project's folder:\n"
    "  art FOLDER                makes what is new or has changed in this resource folder,\n"
    "                            with as many threads as JOBS says\n"
    "  art --sheet FILE [WORD] [SIZE]\n"
    "                            draws a sheet of everything whose name holds the word\n";

std::string fileText(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return (std::ostringstream() << file.rdbuf()).str();
}

/// What stands for the state of the program and its drawings: a change makes everything anew.
uint64_t stampOfAll() {
    uint64_t stamp = art::hashOf(fileText("/proc/self/exe"));
    for (const auto& file : fs::directory_iterator("res/art/motifs"))
        stamp += art::hashOf(fileText(file.path()));
    return stamp;
}

/// What was made last time: the file's name, and the stamp of its recipe.
using Made = std::map<std::string, uint64_t>;

Made readMade(const fs::path& file) {
    Made made;
    std::ifstream stream(file);
    uint64_t stamp;
    for (std::string name; stream >> stamp && std::getline(stream >> std::ws, name);)
        made[name] = stamp;
    return made;
}

void write(const fs::path& path, const std::string& data) {
    fs::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << data;
}

/// Makes one piece; a fault is told, and ends only this one.
bool fulfil(const art::Order& order, const art::Motifs& motifs, const fs::path& folder) try {
    for (const auto& [name, data] : art::make(order, motifs)) write(folder / name, data);
    return true;
} catch (const std::exception& fault) {
    std::cerr << order.name + ": " + fault.what() + "\n";
    return false;
}

/// Works off the orders on several threads; returns the number of faults.
int makeAll(const std::vector<art::Order>& orders, const art::Motifs& motifs,
            const fs::path& folder, unsigned jobs) {
    // Canvases come and go by the thousand: their memory is kept, not returned to the system.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    std::atomic<size_t> next = 0;
    std::atomic<int> faults = 0;
    const auto work = [&] {
        for (size_t at; (at = next++) < orders.size();)
            if (!fulfil(orders[at], motifs, folder)) ++faults;
    };
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < jobs; ++i) workers.emplace_back(work);
    workers.clear();
    return faults;
}

int update(const art::Book& book, const art::Motifs& motifs, const fs::path& folder,
           unsigned jobs) {
    const fs::path list = folder / "art.made";
    const Made before = readMade(list);
    const uint64_t all = stampOfAll();
    std::ostringstream after;
    std::vector<art::Order> changed;
    for (const art::Order& order : book.orders()) {
        const uint64_t stamp = art::hashOf(order.recipe, all);
        const auto known = before.find(order.name);
        if (known == before.end() || known->second != stamp) changed.push_back(order);
        after << stamp << ' ' << order.name << '\n';
    }
    if (changed.empty()) return 0;
    fs::remove(list);
    if (const int faults = makeAll(changed, motifs, folder, jobs)) return faults;
    write(list, after.str());
    std::cout << "Made " << changed.size() << " pieces of art\n";
    return 0;
}

}  // namespace

int main(int count, char** words) try {
    const std::string first = count > 1 ? words[1] : "-";
    const bool sheet = first == "--sheet" && count > 2;
    if ((first[0] == '-' && !sheet) || !fs::exists("res/art")) return std::cout << USAGE, 1;
    art::Motifs motifs;
    motifs.load("res/art/motifs");
    if (sheet) {
        const art::Book book({"res", "build/res"});
        write(words[2], art::sheet(book.orders(), count > 3 ? words[3] : "",
                                   count > 4 ? std::stoi(words[4]) : 130, motifs));
        return 0;
    }
    const char* const wanted = std::getenv("JOBS");
    const unsigned jobs =
        wanted ? unsigned(std::atoi(wanted)) : std::thread::hardware_concurrency();
    return update(art::Book({"res", first}), motifs, first, std::max(1u, jobs)) ? 1 : 0;
} catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
}
