/*
 * Serves HTTP on the loopback address by handing each request to one function and sending back
 * what it returns. The constructor binds the port, starts a thread that listens and returns once
 * it runs; each connection is then answered on a thread of its own. These threads work on one
 * Shared, which stays at its place in memory until the destructor has joined the listener.
 */
#include "server/web/HttpServer.h"

#include <httplib.h>

#include <future>
#include <stdexcept>
#include <thread>

struct HttpServer::Shared {
    std::function<Response(const Request&)> answer;
    std::promise<void> ending;
    // Shared, so that any number of silent answers can wait for the one promise.
    std::shared_future<void> ended = ending.get_future();
    httplib::Server web;
    int port = 0;
    std::thread thread;

    void handle(const httplib::Request& request, httplib::Response& response) const;
};

namespace {

constexpr int PATIENCE = 2;  ///< seconds without a byte
constexpr size_t LARGEST_BODY = 1 << 20;

/// Gives each connection a thread, so that an idle or a slow one holds up nobody.
class Threads : public httplib::TaskQueue {
    static constexpr size_t MOST = 1000;
    /// Nothing, or from 0.15 of the library on whether the task is taken.
    using Taken = decltype(std::declval<httplib::TaskQueue>().enqueue({}));

    Taken enqueue(std::function<void()> task) override {
        // At 1000 connections the accepting thread waits for the oldest; the sweep below then
        // removes it with all others that are done, which makes room for the new one.
        if (running_.size() == MOST) running_.front().wait();
        // Only finished ones may go here: destroying the future of a std::async task that still
        // runs would wait for it.
        std::erase_if(running_, [](const auto& connection) {
            return connection.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        });
        running_.push_back(std::async(std::launch::async, std::move(task)));
        return Taken(true);
    }
    void shutdown() override { running_.clear(); }  // which waits for each

    std::vector<std::future<void>> running_;
};

/// The library's own choice would let a second server share the port.
void ownPort(socket_t socket) {
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
}

}  // namespace

void HttpServer::Shared::handle(const httplib::Request& request,
                                httplib::Response& response) const {
    const Response reply = answer({request.method,
                                   request.target,
                                   {request.headers.begin(), request.headers.end()},
                                   request.body});
    // Holds this connection's thread until the destructor sets ending.
    if (reply.silent) ended.wait();
    response.status = reply.status;
    for (const auto& [name, value] : reply.headers) response.set_header(name, value);
    response.set_content(reply.body, "text/plain");
}

HttpServer::HttpServer(std::function<Response(const Request&)> answer, int port)
    : shared_(std::make_unique<Shared>()) {
    shared_->answer = std::move(answer);
    httplib::Server& web = shared_->web;
    web.new_task_queue = [] { return new Threads; };
    web.set_socket_options(ownPort);
    web.set_tcp_nodelay(true);
    web.set_keep_alive_max_count(1);
    web.set_keep_alive_timeout(PATIENCE);
    web.set_read_timeout(PATIENCE);
    web.set_write_timeout(PATIENCE);
    web.set_payload_max_length(LARGEST_BODY);
    const auto handler = [shared = shared_.get()](const auto& request, auto& response) {
        shared->handle(request, response);
    };
    web.Get(".*", handler);
    web.Post(".*", handler);
    const std::string here = "127.0.0.1";
    // A given port stays if it can be bound and else becomes -1; 0 passes through and is replaced
    // below by the port that the system picks.
    shared_->port = port == 0 || web.bind_to_port(here, port) ? port : -1;
    if (port == 0) shared_->port = web.bind_to_any_port(here);
    if (shared_->port < 0)
        throw std::runtime_error("another program has port " + std::to_string(port));
    shared_->thread = std::thread([&web] { web.listen_after_bind(); });
    while (!web.is_running()) std::this_thread::yield();
}

HttpServer::~HttpServer() {
    // Comes first: silent answers wait for it, and the listener can't be joined while they do.
    shared_->ending.set_value();
    shared_->web.stop();
    shared_->thread.join();
}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(shared_->port);
}
