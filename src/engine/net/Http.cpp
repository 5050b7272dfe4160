/*
 * Runs web requests through one libcurl multi handle, which a registered poll function drives. The
 * public calls fill a Transfer in prepare and hand it to start, which puts it among the running.
 * When curl is done with it, its deadline passes or it is cancelled, end moves it to the ended.
 * Callbacks are made only by the poll, from that second queue, so none comes inside the call that
 * made the request. All of this shares one Client without locks, so it belongs on the thread that
 * polls.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <deque>
#include <filesystem>
#include <fstream>
#include <memory>
#include <sstream>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/files/Files.h"

namespace engine::http {

namespace {

// In seconds. A download starts with this much time, and receive grants it anew with every piece.
constexpr double LONGEST_SILENCE = 30;

struct CurlDeleter {
    void operator()(CURL* easy) const { curl_easy_cleanup(easy); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

// Curl holds the address of a Transfer as its private data and write target, so it must not move
// in memory: the queues hold pointers, and only these change place.
struct Transfer {
    Request id = 0;
    std::unique_ptr<CURL, CurlDeleter> easy{curl_easy_init()};
    std::unique_ptr<curl_slist, CurlDeleter> headers;
    // In the time of realNow. For a download it moves on as bytes arrive; for other requests it
    // limits the whole transfer.
    double deadline = 0;
    size_t longest = 0;
    // Real time even when a test controls realNow, for awaitReplies has to measure how long it
    // truly waits.
    std::chrono::steady_clock::time_point began = std::chrono::steady_clock::now();
    Reply reply;
    Done done;

    // Of downloads only.
    std::string path;
    std::ofstream file;
    std::function<void(int64_t, int64_t)> progress;
    // What has arrived, and how much of that progress was last told.
    int64_t received = 0, reported = 0;

    std::string partPath() const { return path + ".part"; }
};

/// Transfers under way, and those that wait for their callback in the order in which they ended.
/// Never destroyed: the callbacks may hold what is gone when the process ends.
struct Client {
    CURLM* multi = curl_multi_init();
    std::deque<std::unique_ptr<Transfer>> running, ended;
    // Counted up before use, so the first request is 1 and 0 never stands for one.
    Request lastId = 0;
};

std::function<void()> localServers;

Client& client() {
    static Client* const one = [] {
        // A server that hangs up in the middle of an encrypted request must not end the game.
        std::signal(SIGPIPE, SIG_IGN);
        return new Client;
    }();
    return *one;
}

// Called by curl for each piece of a body. Any result other than the size makes curl end the
// transfer with a write error.
size_t receive(const char* data, size_t, size_t size, Transfer* transfer) {
    transfer->received += size;
    if (transfer->path.empty()) {
        // Checked before the piece is added, so the body never exceeds the limit. With a limit of
        // 100, pieces of 60 and 50 bytes make 110: the second is refused.
        if (transfer->received > int64_t(transfer->longest))
            return 0;  // ends the transfer as failed
        transfer->reply.body.append(data, size);
        return size;
    }
    transfer->deadline = realNow() + LONGEST_SILENCE;
    return transfer->file.write(data, size) ? size : 0;
}

int64_t announcedLength(const Transfer& transfer) {
    // Stays -1 when the server announces no length.
    curl_off_t length = -1;
    curl_easy_getinfo(transfer.easy.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length;
}

void fail(Reply& reply, int code, const std::string& message) {
    // Replaces the whole reply, so a part of a body that had arrived is dropped too.
    reply = {.result = Reply::Failed, .code = code, .message = message};
}

/// Gives the downloaded file its name, or removes what there is of it.
void finishFile(Transfer& transfer) {
    // Closing writes out what is still buffered. If that fails, the stream's state shows it in the
    // checks below, so the file must be closed before it is renamed.
    transfer.file.close();
    std::error_code error;
    if (transfer.reply.ok() && transfer.file)
        std::filesystem::rename(transfer.partPath(), transfer.path, error);
    else
        std::filesystem::remove(transfer.partPath(), error);
    // Only a reply that was fine until now turns into a failure. A 404 stays completed with its
    // status, and an earlier failure keeps its own code.
    if (transfer.reply.ok() && (error || !transfer.file))
        fail(transfer.reply, CURLE_WRITE_ERROR, "cannot write " + transfer.path);
    files::forgetAnswers();
}

/// Takes a transfer off the line; its callback comes with the next delivery.
void end(Transfer* transfer, CURLcode code) {
    auto& [multi, running, ended, lastId] = client();
    curl_multi_remove_handle(multi, transfer->easy.get());
    if (code == CURLE_OK) {
        // Any answer counts as completed, even a 404 or 500; callers tell them apart by the
        // status.
        long status = 0;
        curl_easy_getinfo(transfer->easy.get(), CURLINFO_RESPONSE_CODE, &status);
        transfer->reply.result = Reply::Completed;
        transfer->reply.status = static_cast<int>(status);
        transfer->reply.length = announcedLength(*transfer);
    } else {
        fail(transfer->reply, code, curl_easy_strerror(code));
    }
    if (!transfer->path.empty()) finishFile(*transfer);
    // The transfer must be among the running, as the place is used unchecked. Its address stays
    // the same when the pointer moves to the other queue.
    const auto place = std::ranges::find(running, transfer, &std::unique_ptr<Transfer>::get);
    ended.push_back(std::move(*place));
    running.erase(place);
}

void endFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(client().multi, &left)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // The message is no longer valid once end takes the handle off, so the result is passed by
        // value.
        end(transfer, message->data.result);
    }
    // Curl is given no time limit; this check is what ends late transfers. It comes after curl's
    // own results, so a reply that is complete in the same poll still counts.
    const auto late = [now = realNow()](const auto& transfer) { return now >= transfer->deadline; };
    for (auto& running = client().running;;) {
        // Searched from the start each time, because end erases from the queue and makes iterators
        // invalid.
        const auto next = std::ranges::find_if(running, late);
        if (next == running.end()) return;
        end(next->get(), CURLE_OPERATION_TIMEDOUT);
    }
}

void reportProgress() {
    // Ids rather than pointers or iterators, since a progress callback may cancel or start
    // requests and so change the queue.
    std::vector<Request> advanced;
    for (const auto& transfer : client().running)
        if (transfer->progress && transfer->received > transfer->reported)
            advanced.push_back(transfer->id);
    for (const Request id : advanced) {
        const auto transfer = std::ranges::find(client().running, id, &Transfer::id);
        if (transfer == client().running.end()) continue;  // cancelled by the one before
        // Number, function and total are taken before the call, after which the transfer isn't
        // touched. Had 100 bytes been reported and 300 arrived, it hears 300, and nothing more
        // until further bytes come.
        const int64_t done = (*transfer)->reported = (*transfer)->received;
        const auto progress = (*transfer)->progress;
        guarded([&, total = announcedLength(**transfer)] { progress(done, total); });
    }
}

/// A test's frames take no time, but the servers on this machine need a little. The frame waits for
/// a new request, so that its reply comes in the same frame however busy the machine is.
void awaitReplies() {
    constexpr std::chrono::milliseconds PATIENCE{2000};
    // Downloads aren't waited for, and other requests for at most two seconds of real time, so a
    // silent server can't hold the frame for ever.
    const auto young = [&](const auto& transfer) {
        return transfer->path.empty() &&
               std::chrono::steady_clock::now() < transfer->began + PATIENCE;
    };
    int active = 0;
    do {
        // Waits a millisecond at most, so that the local servers, which work on this same thread,
        // get their turn soon.
        curl_multi_poll(client().multi, nullptr, 0, 1, nullptr);
        curl_multi_perform(client().multi, &active);
        if (localServers) localServers();
    } while (active > 0 && std::ranges::any_of(client().running, young));
}

void poll() {
    auto& [multi, running, ended, lastId] = client();
    int active = 0;
    if (!running.empty()) {
        if (realClockControlled()) awaitReplies();
        curl_multi_perform(multi, &active);
        // Before endFinished, so that the last bytes of a download are reported before its
        // callback comes.
        reportProgress();
        endFinished();
    }
    // The number is fixed beforehand. If two are due and the first callback cancels a running
    // request, that one joins the queue as a third and waits for the next poll.
    for (size_t due = ended.size(); due > 0; --due) {
        // Taken out of the queue before the call, so the callback may change the queue, and held
        // here until it returns.
        const std::unique_ptr<Transfer> transfer = std::move(ended.front());
        ended.pop_front();
        guarded([&] { transfer->done(transfer->reply); });
    }
}

void abandon() {
    // Ending them properly also removes the unfinished files.
    while (!client().running.empty())
        end(client().running.front().get(), CURLE_ABORTED_BY_CALLBACK);
    // The callbacks are dropped unheard. The queue is already empty when they are destroyed, in
    // case something they hold calls back into this code.
    std::exchange(client().ended, {});
}

// Fields a = "1" and b = "x y" give "a=1&b=x%20y".
std::string formOf(const Pairs& fields) {
    std::string form;
    for (const auto& [name, value] : fields)
        form += (form.empty() ? "" : "&") + encode(name) + "=" + encode(value);
    return form;
}

std::unique_ptr<Transfer> prepare(const std::string& address, const Options& options, Done done) {
    auto transfer = std::make_unique<Transfer>();
    transfer->id = ++client().lastId;
    transfer->done = std::move(done);
    transfer->deadline = realNow() + options.timeout;
    transfer->longest = options.longest;
    // Curl extends the list and returns its head, so the pointer is released first; otherwise
    // reset would free the list just extended.
    for (const auto& [name, value] : options.headers)
        transfer->headers.reset(
            curl_slist_append(transfer->headers.release(), (name + ": " + value).c_str()));
    CURL* easy = transfer->easy.get();
    curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR,
                     address.starts_with("https:") ? "https" : "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    // Curl doesn't copy this list, which is why the transfer owns it until the end.
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer->headers.get());
    // endFinished gets from curl's handle back to the transfer through this.
    curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
    return transfer;
}

Request start(std::unique_ptr<Transfer> transfer) {
    // The first request registers the poll; later ones find it done.
    [[maybe_unused]] static const bool polled = (addPoll(poll, abandon), true);
    curl_multi_add_handle(client().multi, transfer->easy.get());
    client().running.push_back(std::move(transfer));
    // Right only because prepare gave this transfer the latest id: no other may be prepared in
    // between.
    return client().lastId;
}

std::string withFields(const std::string& address, const Pairs& fields) {
    if (fields.empty()) return address;
    // "a?x=1" with a field y = "2" becomes "a?x=1&y=2"; without the question mark, "a" becomes
    // "a?y=2".
    return address + (address.find('?') == address.npos ? '?' : '&') + formOf(fields);
}

}  // namespace

bool Reply::unwritable() const { return result == Failed && code == CURLE_WRITE_ERROR; }

Request get(const std::string& address, const Options& options, Done done) {
    auto transfer = prepare(withFields(address, options.fields), options, std::move(done));
    curl_easy_setopt(transfer->easy.get(), CURLOPT_ACCEPT_ENCODING, "");
    return start(std::move(transfer));
}

Request post(const std::string& address, const Options& options, Done done) {
    auto transfer = prepare(address, options, std::move(done));
    const std::string body = options.body.empty() ? formOf(options.fields) : options.body;
    CURL* easy = transfer->easy.get();
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    // The size has to be set before the body, for curl copies as many bytes as it says. Without it
    // the body would end at its first zero byte.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
    // Copied, since the body is gone when this function returns.
    curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, body.data());
    return start(std::move(transfer));
}

Request head(const std::string& address, const Options& options, Done done) {
    auto transfer = prepare(withFields(address, options.fields), options, std::move(done));
    curl_easy_setopt(transfer->easy.get(), CURLOPT_NOBODY, 1L);
    return start(std::move(transfer));
}

Request download(const std::string& address, const std::string& file,
                 std::function<void(int64_t, int64_t)> progress, Done done) {
    auto transfer = prepare(address, {.timeout = LONGEST_SILENCE}, std::move(done));
    transfer->path = files::pathToWrite(file);
    transfer->progress = std::move(progress);
    if (files::makeFolder(std::filesystem::path(transfer->path).parent_path().string()))
        transfer->file.open(transfer->partPath(), std::ios::binary);
    const bool writable = transfer->file.is_open();
    const Request request = start(std::move(transfer));
    // Even without a file the request is started, then ended at once: start has put it at the
    // back. The caller gets an id as usual and hears of the failure from a later poll.
    if (!writable) end(client().running.back().get(), CURLE_WRITE_ERROR);
    return request;
}

void cancel(Request request) {
    auto& [multi, running, ended, lastId] = client();
    const auto wanted = std::ranges::find(running, request, &Transfer::id);
    // Ending moves it among the ended, where the search below finds it and turns its failure into
    // a cancellation. One that had ended but still waits for its callback is treated alike.
    if (wanted != running.end()) end(wanted->get(), CURLE_ABORTED_BY_CALLBACK);
    const auto waiting = std::ranges::find(ended, request, &Transfer::id);
    if (waiting != ended.end()) (*waiting)->reply = {.result = Reply::Cancelled};
}

void setLocalServers(std::function<void()> work) { localServers = std::move(work); }

std::string encode(const std::string& text) {
    // Curl allocates the text, so curl_free must release it.
    const std::unique_ptr<char, void (*)(void*)> encoded(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
    return encoded.get();
}

Pairs decodeForm(const std::string& form) {
    const auto decode = [](std::string text) {
        // Before the percent signs are decoded, so that an encoded plus survives: "a+b%2Bc" gives
        // "a b+c".
        std::ranges::replace(text, '+', ' ');
        int size = 0;
        const std::unique_ptr<char, void (*)(void*)> decoded(
            curl_easy_unescape(nullptr, text.c_str(), static_cast<int>(text.size()), &size),
            curl_free);
        // With the size, as decoded text may contain zero bytes.
        return std::string(decoded.get(), size);
    };
    Pairs fields;
    std::istringstream pairs(form);
    for (std::string pair; std::getline(pairs, pair, '&');) {
        // Only the first "=" divides: "a=b=c" gives "a" and "b=c". Without one, as in "flag", the
        // whole is the name and the value is empty.
        const size_t equals = std::min(pair.find('='), pair.size());
        // Taken before erase changes the pair, as the order in which arguments are evaluated isn't
        // fixed.
        const std::string name = pair.substr(0, equals);
        fields.emplace_back(decode(name), decode(pair.erase(0, equals + 1)));
    }
    return fields;
}

}  // namespace engine::http
