#include "app/model/MarriageData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/MarriageEvents.h"

namespace game {

void MarriageData::addMessage(MarriageMessage message) {
    auto& letters = data.messages;
    const auto held = std::find_if(letters.begin(), letters.end(), [&](const auto& letter) {
        return letter.username == message.username && letter.type == message.type;
    });
    if (held == letters.end()) {
        const MarriageMessage arrived = letters.emplace_back(std::move(message));
        return ixo.evt->post(MARRIAGE_MESSAGE, {&arrived});
    }
    message.notified = held->notified;
    *held = std::move(message);
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

}  // namespace game
