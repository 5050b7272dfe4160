/*
 * Fetches an archive over HTTP, then unpacks it in slices, one for each delayed call, and tells
 * the caller of every stage through one report function. The download's last callback makes the
 * unpacking object, which the chain of delayed calls keeps alive until it is done or fails.
 */
#include "engine/files/UpdateDownload.h"

#include <memory>

#include "engine/base/BackgroundWork.h"
#include "engine/files/Archive.h"
#include "engine/net/Http.h"

namespace engine::update {

namespace {

/// What an address calls its file: the text behind the last "/", without fields.
std::string fileNameIn(const std::string& address) {
    // "new/town.zip?v=2" is cut to "new/town.zip" and then to "town.zip". Without a "/" rfind
    // gives npos, and npos + 1 is 0, so the whole text stays.
    const std::string path = address.substr(0, address.find_first_of("?#"));
    return path.substr(path.rfind('/') + 1);
}

void goOnUnpacking(const std::shared_ptr<Unpacking>& unpacking, const Report& report) {
    switch (unpacking->work(WORK_A_FRAME)) {
        case Unpacking::Working:
            return deliverLater([unpacking, report] { goOnUnpacking(unpacking, report); });
        case Unpacking::Done:
            return report(Status::Finished, 0, 0);
        case Unpacking::NoRoom:
            return report(Status::NoRoom, 0, 0);
        case Unpacking::Failed:
            return report(Status::UnpackingFailed, 0, 0);
    }
}

}  // namespace

void size(const std::string& address, std::function<void(std::optional<int64_t>)> done) {
    http::head(address, {}, [done = std::move(done)](const http::Reply& reply) {
        const bool known = reply.ok() && reply.length >= 0;
        // Shifting by 20 bits divides by 1,048,576, so 5,000,000 bytes are reported as 4.
        done(known ? std::optional(reply.length >> 20) : std::nullopt);
    });
}

void download(const std::string& address, const std::string& folder, Report report) {
    const std::string archive = folder + "/" + fileNameIn(address);
    // Delayed, so that the caller's report function isn't entered while this call is still
    // running.
    deliverLater([report] { report(Status::Started, 0, 0); });
    http::download(
        address, archive,
        [report](int64_t done, int64_t total) { report(Status::Progress, done, total); },
        [report, archive, folder](const http::Reply& reply) {
            if (!reply.ok())
                return report(reply.unwritable() ? Status::NoRoom : Status::NetworkError, 0, 0);
            report(Status::Unpacking, 0, 0);
            const auto unpacking = std::make_shared<Unpacking>(archive, folder);
            deliverLater([unpacking, report] { goOnUnpacking(unpacking, report); });
        });
}

}  // namespace engine::update
