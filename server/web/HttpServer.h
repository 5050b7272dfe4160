#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

/// A small web server that only this machine reaches, for the local services and for tests. Each
/// connection carries one request, of at most 8 KB in a form, and ends after seconds of silence. A
/// slow one holds up nobody else.
class HttpServer {
public:
    struct Request {
        std::string method;  // GET, POST, HEAD
        std::string target;  // path with its fields
        std::map<std::string, std::string> headers;
        std::string body;
    };
    struct Response {
        int status = 200;
        std::string body;
        std::map<std::string, std::string> headers;
        bool silent = false;  // the connection stays open, and nothing comes
    };

    /// At port 0 any free one; throws std::runtime_error when another program has the port. The
    /// answers are made on the server's own threads, several at a time.
    explicit HttpServer(std::function<Response(const Request&)> answer, int port = 0);
    /// Waits for the answers that are being made, and for requests that still arrive.
    ~HttpServer();

    /// "http://127.0.0.1:PORT"
    std::string address() const;

private:
    struct Shared;
    std::unique_ptr<Shared> shared_;
};
