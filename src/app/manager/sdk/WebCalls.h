#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/manager/sdk/SdkRecord.h"

namespace game {

/// Requests to the account and payment services, with 5 seconds for each and room for a short
/// answer. Replies that come after the owner has gone are dropped. Nothing of a request but its
/// address is logged.
class WebCalls {
public:
    /// The body of a reply with status 200; empty after any failure.
    using Done = std::function<void(const std::string& body)>;

    void get(const std::string& address, Done done) const;
    /// The record's fields go as form values.
    void post(const std::string& address, const SdkRecord& form, Done done) const;

private:
    std::shared_ptr<void> alive_ = std::make_shared<bool>();
};

/// A path of the game's account and payment service as a whole address; empty, so that every
/// request fails, when the centre server has named no such service.
std::string sdkAddress(const std::string& path);

}  // namespace game
