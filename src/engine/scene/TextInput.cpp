/*
 * Keeps one receiver between begin() and end() and hands typing on to it, while a callback is told
 * when to show or hide the keyboard.
 */
#include "engine/scene/TextInput.h"

#include <utility>

#include "engine/base/Errors.h"

namespace engine::textInput {

namespace {

// Not owned: editing must end before the receiver is destroyed.
TextReceiver* present = nullptr;
std::function<void(std::optional<Rect>)> showKeyboard;

}  // namespace

void begin(TextReceiver& receiver) {
    if (present == &receiver) return;
    end();
    present = &receiver;
    if (showKeyboard) showKeyboard(receiver.editedArea());
}

void end() {
    // Cleared before the calls below, so active() is already false in editingEnded() and an end()
    // from there returns at once.
    TextReceiver* const last = std::exchange(present, nullptr);
    if (!last) return;
    if (showKeyboard) showKeyboard({});
    guarded([&] { last->editingEnded(); });
}

bool active() { return present; }
bool edits(const TextReceiver& receiver) { return present == &receiver; }

void typed(std::string_view text) {
    if (present) guarded([&] { present->typed(text); });
}

void composed(std::string_view text) {
    if (present) guarded([&] { present->composed(text); });
}

void erased() {
    if (present) guarded([&] { present->erased(); });
}

void tapped(Vec2 point) {
    if (present && !present->editedArea().contains(point)) end();
}

void setKeyboard(std::function<void(std::optional<Rect>)> keyboard) {
    showKeyboard = std::move(keyboard);
}

}  // namespace engine::textInput
