// Draws the game's art and makes its sounds: see the usage below.
#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <mutex>
#include <optional>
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

/// How a piece was made: a hash of all that went into it, and the motifs that it looked up.
struct Making {
    uint64_t stamp = 0;
    std::set<std::string> lookUps;
};
/// By the name of the piece.
using Made = std::map<std::string, Making>;

uint64_t stampOf(const art::Order& order, const std::set<std::string>& lookUps,
                 const art::Motifs& motifs) {
    static const uint64_t program = art::hashOf(fileText("/proc/self/exe"));
    uint64_t stamp = art::hashOf(order.recipe, program);
    for (const std::string& lookUp : lookUps) stamp = stamp * 31 + motifs.stampOf(lookUp);
    return stamp;
}

/// A line for each piece: its stamp, a space, its name, and a tab after that and each look-up.
Made readMade(const fs::path& file) {
    Made made;
    std::ifstream stream(file);
    uint64_t stamp;
    for (std::string line; stream >> stamp && std::getline(stream >> std::ws, line);) {
        std::istringstream fields(line);
        std::string field;
        std::getline(fields, field, '\t');
        Making& making = made[field] = {stamp};
        while (std::getline(fields, field, '\t')) making.lookUps.insert(field);
    }
    return made;
}

std::string textOf(const Made& made) {
    std::string text;
    for (const auto& [name, making] : made) {
        text += std::to_string(making.stamp) + ' ' + name + '\t';
        for (const std::string& lookUp : making.lookUps) text += lookUp + '\t';
        text += '\n';
    }
    return text;
}

void write(const fs::path& path, const std::string& data) {
    fs::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << data;
}

/// Makes one piece; a fault is told, and ends only this one.
std::optional<Making> fulfil(const art::Order& order, const art::Motifs& motifs,
                             const fs::path& folder) try {
    art::Motifs::takeLookUps();
    for (const auto& [name, data] : art::make(order, motifs)) write(folder / name, data);
    const std::set<std::string> lookUps = art::Motifs::takeLookUps();
    return Making{stampOf(order, lookUps, motifs), lookUps};
} catch (const std::exception& fault) {
    std::cerr << order.name + ": " + fault.what() + "\n";
    return {};
}

/// Works off the orders on several threads; returns those that came out well.
Made makeAll(const std::vector<art::Order>& orders, const art::Motifs& motifs,
             const fs::path& folder, unsigned jobs) {
    // Canvases come and go by the thousand: their memory is kept, not returned to the system.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    std::atomic<size_t> next = 0;
    std::mutex guard;
    Made made;
    const auto work = [&] {
        for (size_t at; (at = next++) < orders.size();)
            if (auto making = fulfil(orders[at], motifs, folder)) {
                const std::lock_guard lock(guard);
                made[orders[at].name] = std::move(*making);
            }
    };
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < jobs; ++i) workers.emplace_back(work);
    workers.clear();
    return made;
}

/// Makes what is new or has changed; false when a piece had a fault.
bool update(const art::Book& book, const art::Motifs& motifs, const fs::path& folder,
            unsigned jobs) {
    const fs::path list = folder / "art.made";
    Made before = readMade(list), current;
    std::vector<art::Order> changed;
    for (const art::Order& order : book.orders()) {
        auto known = before.extract(order.name);
        if (known && known.mapped().stamp == stampOf(order, known.mapped().lookUps, motifs))
            current.insert(std::move(known));
        else
            changed.push_back(order);
    }
    if (changed.empty()) return true;
    write(list, textOf(current));  // a run that is broken off may leave the others half written
    Made fresh = makeAll(changed, motifs, folder, jobs);
    const size_t count = fresh.size();
    current.merge(fresh);
    write(list, textOf(current));
    std::cout << "Made " << count << " pieces of art\n";
    return count == changed.size();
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
    return update(art::Book({"res", first}), motifs, first, std::max(1u, jobs)) ? 0 : 1;
} catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
}
