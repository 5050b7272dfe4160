/*
 * Reads zip archives through libzip, either one entry into memory or all entries into a folder.
 * Unpacking::work() repeats Job::step() until its time is up: check() judges every entry,
 * openNext() and copyPiece() fill a side folder, and moveIn() puts the finished files in place.
 * Faults are thrown inside the job, and work() logs them and turns them into NoRoom or Failed.
 */
#include "engine/files/Archive.h"

#include <zip.h>

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <limits>
#include <stdexcept>
#include <system_error>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

constexpr uint64_t MAX_IN_MEMORY = 256 << 20;
constexpr size_t PIECE = 64 << 10;

// Judged after normalising: "a/../b" becomes "b" and passes, "a/../../b" becomes "../b" and does
// not. Empty names, absolute ones and those with a backslash are refused too.
bool staysInside(const std::string& entry) {
    const fs::path path = fs::path(entry).lexically_normal();
    return !path.empty() && path.is_relative() && !path.has_root_name() && *path.begin() != ".." &&
           entry.find('\\') == entry.npos;
}

struct CloseEntry {
    void operator()(zip_file_t* entry) const { zip_fclose(entry); }
};
using EntryReader = std::unique_ptr<zip_file_t, CloseEntry>;

// An unknown size counts as the largest number, so read() finds it too large and check() finds no
// room for it.
uint64_t sizeOf(zip_t* zip, uint64_t index) {
    zip_stat_t about;
    const bool known = zip_stat_index(zip, index, 0, &about) == 0 && about.valid & ZIP_STAT_SIZE;
    return known ? about.size : std::numeric_limits<uint64_t>::max();
}

// Errors of std::filesystem derive from std::system_error, so a full disk is recognised there as
// well as in checkFile().
bool saysFull(const std::exception& fault) {
    const auto* device = dynamic_cast<const std::system_error*>(&fault);
    return device && (device->code().value() == ENOSPC || device->code().value() == EDQUOT);
}

}  // namespace

Archive::Archive(std::string_view file) : zip_(nullptr, zip_discard) {
    int error = 0;
    zip_.reset(zip_open(files::fullPath(file).c_str(), ZIP_RDONLY, &error));
    if (!zip_) logError("archive", std::string(file) + ": missing or no zip archive");
    const auto count = zip_ ? zip_get_num_entries(zip_.get(), 0) : 0;
    for (zip_int64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(zip_.get(), i, 0);
        // A nameless entry is kept as an empty text, because Job uses positions in entries_ as zip
        // indices.
        entries_.push_back(name ? name : "");
    }
}

Archive::~Archive() = default;
Archive::Archive(Archive&&) noexcept = default;

std::optional<std::string> Archive::read(std::string_view entry) const {
    const auto index = zip_ ? zip_name_locate(zip_.get(), std::string(entry).c_str(), 0) : -1;
    if (index < 0 || sizeOf(zip_.get(), index) > MAX_IN_MEMORY) return {};
    const EntryReader reader(zip_fopen_index(zip_.get(), index, 0));
    if (!reader) return {};
    std::string data;
    for (;;) {  // the checksum is tested at the very end
        const size_t had = data.size();
        data.resize(had + PIECE);
        const auto got = zip_fread(reader.get(), data.data() + had, PIECE);
        // The stated size may be untrue, so the limit is also held against what has really
        // arrived.
        if (got < 0 || had > MAX_IN_MEMORY) return {};
        data.resize(had + got);
        if (got == 0) return data;
    }
}

/// What is wrong with the archive or the folder is thrown, and ends the job.
struct Unpacking::Job {
    Job(std::string_view archiveName, std::string_view folderName);
    ~Job();
    /// Does the next little piece; true once all files are in place.
    bool step();
    void check();
    void openNext();
    void copyPiece();
    void checkFile() const;
    void moveIn() const;

    Archive archive;
    fs::path side, folder;
    bool checked = false;
    size_t next = 0;     // entry to open
    // Declared after the archive, so that it is closed before the archive is.
    EntryReader reader;  // of the open entry
    uint64_t left = 0;
    std::ofstream file;
};

Unpacking::Job::Job(std::string_view archiveName, std::string_view folderName)
    : archive(archiveName),
      side(files::pathToWrite(std::string(folderName) + "/.unpacking")),
      folder(side.parent_path()) {}

// Runs after success, failure and abandonment alike. The answers are forgotten because files moved
// in may change what a name finds.
Unpacking::Job::~Job() {
    std::error_code error;
    if (!side.empty()) fs::remove_all(side, error);
    files::forgetAnswers();
}

// Each call does one piece of work. A folder and a file of 100000 bytes may take check(),
// openNext() twice, copyPiece() three times (65536, 34464, 0) and moveIn(), so the seventh call
// returns true.
bool Unpacking::Job::step() {
    if (!checked) {
        check();
    } else if (reader) {
        copyPiece();
    } else if (next < archive.entries().size()) {
        openNext();
    } else {
        moveIn();
        return true;
    }
    return false;
}

void Unpacking::Job::check() {
    if (!archive || side.empty()) throw std::runtime_error("nothing to unpack, or nowhere to");
    // Leftovers of an interrupted run would otherwise be moved in with the new files.
    fs::remove_all(side);
    fs::create_directories(side);
    uint64_t room = fs::space(side).available;
    for (size_t i = 0; i < archive.entries().size(); ++i) {
        const std::string& entry = archive.entries()[i];
        if (!staysInside(entry)) throw std::runtime_error("refused, leaves the folder: " + entry);
        const uint64_t size = sizeOf(archive.zip_.get(), i);
        // Tested before subtracting, so room cannot wrap: with 100 free, a size of 60 leaves 40
        // and a next one of 50 fails. ENOSPC makes work() answer NoRoom.
        if (size > room) throw std::system_error(ENOSPC, std::generic_category(), entry);
        room -= size;
    }
    checked = true;
}

void Unpacking::Job::openNext() {
    const std::string& entry = archive.entries()[next];
    const fs::path path = side / entry;
    // For a folder entry such as "a/" the parent path is the folder itself, so this line creates
    // it.
    fs::create_directories(path.parent_path());
    if (!entry.ends_with('/')) {
        reader.reset(zip_fopen_index(archive.zip_.get(), next, 0));
        if (!reader) throw std::runtime_error("unreadable: " + entry);
        left = sizeOf(archive.zip_.get(), next);
        file.open(path, std::ios::binary);
        checkFile();
    }
    ++next;
}

void Unpacking::Job::copyPiece() {
    char piece[PIECE];
    const auto got = zip_fread(reader.get(), piece, PIECE);
    // More bytes than stated count as damage, which keeps the reckoning of room in check() valid.
    // The open entry is next - 1, as openNext() has already counted on.
    if (got < 0 || uint64_t(got) > left)
        throw std::runtime_error("damaged: " + archive.entries()[next - 1]);
    left -= got;
    if (got > 0) {
        // Flushed at once, so that a full disk shows here, while checkFile() can still read its
        // errno.
        file.write(piece, got).flush();
    } else {
        reader.reset();  // the checksum was right
        file.close();
    }
    checkFile();
}

/// To be called right after each use of the open file, while `errno` says what has failed.
void Unpacking::Job::checkFile() const {
    if (!file) throw std::system_error(errno, std::generic_category(), "cannot write");
}

void Unpacking::Job::moveIn() const {
    // Clashes of names are found before anything in the folder changes, and the list is complete
    // before renames disturb the tree being walked. A folder is listed before its content, so its
    // target exists when the files arrive.
    std::vector<fs::directory_entry> all;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(side)) {
        const fs::path target = folder / entry.path().lexically_relative(side);
        if (fs::exists(target) && fs::is_directory(target) != entry.is_directory())
            throw std::runtime_error("a file and a folder of one name: " + target.string());
        all.push_back(entry);
    }
    for (const fs::directory_entry& entry : all) {
        const fs::path target = folder / entry.path().lexically_relative(side);
        if (entry.is_directory())
            fs::create_directories(target);
        else
            fs::rename(entry.path(), target);
    }
}

Unpacking::Unpacking(std::string_view archive, std::string_view folder)
    : job_(std::make_unique<Job>(archive, folder)) {}

Unpacking::~Unpacking() = default;

Unpacking::State Unpacking::work(double seconds) {
    const double end = realNow() + seconds;
    try {
        do {
            // Here continue jumps to the loop's condition. A working job thus gets at least one
            // step even for 0 seconds, and an ended one just returns its last state again.
            if (!job_ || !job_->step()) continue;
            job_.reset();
            state_ = Done;
        } while (state_ == Working && realNow() < end);
    } catch (const std::exception& fault) {
        logError("archive", fault.what());
        job_.reset();
        state_ = saysFull(fault) ? NoRoom : Failed;
    }
    return state_;
}

bool unpack(std::string_view archive, std::string_view folder) {
    Unpacking unpacking(archive, folder);
    Unpacking::State state;
    do state = unpacking.work(1);
    while (state == Unpacking::Working);
    return state == Unpacking::Done;
}

}  // namespace engine
