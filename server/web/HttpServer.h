#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// A small web server on this machine, for tests. Each connection carries one request; the answers
/// are made on the server's own thread.
class HttpServer {
public:
    struct Request {
        std::string method;  // GET, POST, HEAD
        std::string target;  // path with its fields
        std::string headers;
        std::string body;
    };
    struct Response {
        int status = 200;
        std::string body;
        std::string headers;  // lines, each with "\r\n" at its end
        bool silent = false;  // the connection stays open, and nothing comes
    };

    /// At port 0 any free one.
    explicit HttpServer(std::function<Response(const Request&)> answer, int port = 0);
    ~HttpServer();

    /// "http://127.0.0.1:PORT"
    std::string address() const;
    /// What was asked so far.
    std::vector<Request> requests() const;

private:
    struct Shared;
    std::unique_ptr<Shared> shared_;
};
