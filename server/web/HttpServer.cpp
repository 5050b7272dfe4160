#include "server/web/HttpServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "server/web/Listener.h"

struct HttpServer::Shared {
    explicit Shared(int port) : listener(port) {}

    std::function<Response(const Request&)> answer;
    Listener listener;
    std::atomic<bool> stopped = false;
    std::vector<int> silent;
    mutable std::mutex mutex;
    std::vector<Request> requests;
    std::thread thread;

    void serve();
    void answerOne(int connection);
};

namespace {

/// Reads until the text holds what is looked for, or has a size; false when the client is gone.
bool readUntil(int connection, std::string& text, const std::function<bool()>& enough) {
    char piece[4096];
    while (!enough()) {
        const auto got = recv(connection, piece, sizeof piece, 0);
        if (got <= 0) return false;
        text.append(piece, got);
    }
    return true;
}

HttpServer::Request parse(const std::string& head) {
    const size_t method = head.find(' '), target = head.find(' ', method + 1);
    return {head.substr(0, method), head.substr(method + 1, target - method - 1),
            head.substr(head.find("\r\n") + 2), ""};
}

}  // namespace

void HttpServer::Shared::answerOne(int connection) {
    std::string text;
    size_t end = 0;
    if (!readUntil(connection, text, [&] {
            end = text.find("\r\n\r\n");
            return end != text.npos;
        }))
        return;
    Request request = parse(text.substr(0, end + 2));
    const size_t length = request.headers.find("Content-Length: ");
    const size_t size =
        length == request.headers.npos ? 0 : std::stoul(&request.headers[length + 16]);
    if (!readUntil(connection, text, [&] { return text.size() >= end + 4 + size; })) return;
    request.body = text.substr(end + 4);
    {
        const std::lock_guard lock(mutex);
        requests.push_back(request);
    }
    const Response response = answer(request);
    if (response.silent) {
        silent.push_back(dup(connection));
        return;
    }
    const std::string reply =
        "HTTP/1.1 " + std::to_string(response.status) +
        " x\r\nConnection: close\r\nContent-Length: " + std::to_string(response.body.size()) +
        "\r\n" + response.headers + "\r\n" + (request.method == "HEAD" ? "" : response.body);
    for (size_t sent = 0; sent < reply.size();) {
        const auto took = send(connection, &reply[sent], reply.size() - sent, MSG_NOSIGNAL);
        if (took <= 0) return;
        sent += took;
    }
}

void HttpServer::Shared::serve() {
    while (!stopped) {
        const int connection = listener.accept(20);
        if (connection < 0) continue;
        answerOne(connection);
        close(connection);
    }
    for (const int connection : silent) close(connection);
}

HttpServer::HttpServer(std::function<Response(const Request&)> answer, int port)
    : shared_(std::make_unique<Shared>(port)) {
    shared_->answer = std::move(answer);
    shared_->thread = std::thread([shared = shared_.get()] { shared->serve(); });
}

HttpServer::~HttpServer() {
    shared_->stopped = true;
    shared_->thread.join();
}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(shared_->listener.port());
}

std::vector<HttpServer::Request> HttpServer::requests() const {
    const std::lock_guard lock(shared_->mutex);
    return shared_->requests;
}
