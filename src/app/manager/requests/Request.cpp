#include "app/manager/requests/Request.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"

namespace game {

namespace {

/// Hangs on a button while its request waits.
struct Waiting {
    engine::TimerId watch;
};

void release(engine::Node& button) {
    const Waiting* waiting = button.attached<Waiting>();
    if (!waiting) return;
    button.stop(waiting->watch);
    button.dropAttached<Waiting>();
    ex::gray(button, false);
}

}  // namespace

PendingRequest::PendingRequest(std::string_view keyword, RequestOptions options)
    : options_(std::move(options)) {
    engine::Node* button = std::exchange(options_.button, nullptr);
    if (!button) return;
    button_ = button->weak_from_this();
    release(*button);
    ex::gray(*button, true);
    // A request that is given up or lost with the line calls nobody back.
    button->attach<Waiting>(button->perFrame([button, keyword = std::string(keyword)] {
        if (!nets.socket.waits(keyword)) release(*button);
    }));
}

void PendingRequest::reject(const std::string& result) const {
    giveButtonBack();
    ixo.evt->post(REQUEST_REFUSED, {result});
    fail(0);
}

void PendingRequest::giveButtonBack() const {
    if (const auto button = button_.lock()) release(*button);
}

void PendingRequest::fail(int64_t code) const {
    if (options_.failed) options_.failed(code);
}

}  // namespace game
