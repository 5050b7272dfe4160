/*
 * Hands calls meant for the phone's classes to the Stand that exists at the moment, and returns a
 * Result with made false when there is none. The Stand enters itself in a shared pointer and
 * clears it when destroyed; its texts reach the one listener through deliverLater.
 */
#include "engine/platform/Native.h"

#include "engine/base/BackgroundWork.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"

namespace engine::native {

namespace {

Stand* stand = nullptr;
std::function<void(const std::string&)> listener;

std::string signatureOf(const std::vector<Argument>& arguments) {
    static constexpr const char* TYPES[] = {"Ljava/lang/String;", "Z", "I", "I",
                                            "Ljava/lang/String;"};
    std::string signature = "(";
    // Indexed by the alternative held, so the table must keep the order of Value: an int64_t and a
    // string give "(ILjava/lang/String;)V".
    for (const Argument& argument : arguments) signature += TYPES[argument.value.index()];
    return signature + ")V";
}

}  // namespace

Result call(Call call) {
    if (call.signature.empty()) call.signature = signatureOf(call.arguments);
    if (stand) {
        stand->calls_.push_back(call);
        // An answer set for the method goes before the handler.
        const auto answer = stand->answers_.find(call.method);
        if (answer != stand->answers_.end()) return {true, answer->second};
        if (stand->handler_) return stand->handler_(call);
    }
    logInfo("native", "no such method here: " + call.className + "." + call.method);
    return {};
}

void onText(std::function<void(const std::string&)> callback) { listener = std::move(callback); }

Stand::Stand() { stand = this; }
Stand::~Stand() { stand = nullptr; }

void Stand::tell(std::string text) const {
    deliverLater([text = std::move(text)] { callBack(listener, text); });
}

}  // namespace engine::native
