/*
 * Keeps the letters about marriage, one for each sender and type, and works out the red points.
 * Letters come singly or as a whole list and leave when they are too old; listeners learn of it
 * through MARRIAGE_MESSAGE.
 */
#include "app/model/MarriageData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/MarriageEvents.h"
#include "app/model/GameSettings.h"

namespace game {

namespace {

/// The letter that this one takes the place of, or the end of the list.
auto formerLetter(std::vector<MarriageMessage>& letters, const MarriageMessage& message) {
    return std::ranges::find_if(letters, [&](const MarriageMessage& letter) {
        return letter.username == message.username && letter.type == message.type;
    });
}

}  // namespace

void MarriageData::addMessage(MarriageMessage message) {
    const auto held = formerLetter(data.messages, message);
    if (held == data.messages.end()) {
        // The event points to a local copy, which a change to the list can't move. Listeners
        // mustn't keep the pointer, as the copy ends with this call.
        const MarriageMessage arrived = data.messages.emplace_back(std::move(message));
        return ixo.evt->post(MARRIAGE_MESSAGE, {&arrived});
    }
    // The new letter inherits the mark, so one whose pop-up was shown still counts as shown.
    message.notified = held->notified;
    *held = std::move(message);
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

void MarriageData::syncMessageFromServer(std::vector<MarriageMessage> messages) {
    data.messages.clear();
    for (MarriageMessage& message : messages) {
        // The old letters are gone by now, so this finds duplicates within the new list, where the
        // later one wins.
        const auto held = formerLetter(data.messages, message);
        if (held == data.messages.end())
            data.messages.push_back(std::move(message));
        else
            *held = std::move(message);
    }
    ixo.evt->post(MARRIAGE_MESSAGE, {});
}

void MarriageData::updateMessageLifecycle() {
    constexpr int64_t LIFETIME = 86400;
    const auto expired = [now = ixo.time->nowtime()](const MarriageMessage& message) {
        // A letter of exactly 86400 seconds goes, one of 86399 stays.
        return now - message.timestamp >= LIFETIME;
    };
    if (std::erase_if(data.messages, expired)) ixo.evt->post(MARRIAGE_MESSAGE, {});
}

bool MarriageData::checkRedPointGifts() const { return std::ranges::count(data.gifts, 1) > 0; }

bool MarriageData::checkIsFirstEnter() const {
    // Either the server's flag or the device's note is enough to end the first visit.
    return data.init_flag != 1 && ixo.sets->getRole("marriage.enter.first") != "1";
}

bool MarriageData::checkRedPoint() const {
    return checkRedPointSign() || checkRedPointGifts() || checkIsFirstEnter();
}

}  // namespace game
