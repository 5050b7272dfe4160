#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

/// Requests to web servers. They run beside the frames; certificates are checked, and an encrypted
/// request isn't redirected to where it would travel in the clear.
///
///     http::post(url, {.fields = {{"id", id}}, .timeout = 5}, [](const http::Reply& reply) { … });
///
/// The callback comes exactly once, never inside the call.
namespace engine::http {

/// How a request ended. *Completed* means that the server answered, with whatever status.
struct Reply {
    enum Result { Completed, Failed, Cancelled };
    Result result = Failed;
    int status = 0;       // when completed: 200, 404 …
    std::string body;     // when completed
    int64_t length = -1;  // of the body, as the server announced it; -1 when it didn't
    int code = 0;         // when failed, with a message; a time-out is a failure
    std::string message;

    bool ok() const { return result == Completed && status == 200; }
    /// A download has failed because the device didn't take it: as a rule it is full.
    bool unwritable() const;
};

using Pairs = std::vector<std::pair<std::string, std::string>>;
using Done = std::function<void(const Reply&)>;
using Request = uint64_t;

struct Options {
    Pairs fields;      // of a form, as plain text; `get` puts them behind the address
    std::string body;  // sent as it is, in place of the fields
    Pairs headers;
    double timeout = 15;
    size_t longest = 64 << 20;  // a reply with more bytes fails; `download` takes any
};

Request get(const std::string& address, const Options& options, Done done);
Request post(const std::string& address, const Options& options, Done done);
/// Asks only for status and length.
Request head(const std::string& address, const Options& options, Done done);

/// Fetches a file of any size; it appears under its name when it is complete, and only when the
/// status is 200. `progress` hears of the bytes at most once a frame; the total is -1 while
/// unknown. It fails when nothing has arrived for 30 seconds.
Request download(const std::string& address, const std::string& file,
                 std::function<void(int64_t done, int64_t total)> progress, Done done);

/// The callback will hear *cancelled*. A request that is over, or unknown, is left alone.
void cancel(Request request);  ///< unused

/// Percent-encoded text, for use within an address.
std::string encode(const std::string& text);
/// The fields of a form, as `post` sends them.
Pairs decodeForm(const std::string& form);

/// For tests: a frame that waits for replies lets the servers on its own thread work meanwhile.
void setLocalServers(std::function<void()> work);

}  // namespace engine::http
