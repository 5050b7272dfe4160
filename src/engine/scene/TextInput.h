#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/base/Geometry.h"

namespace engine {

/// Something that can be typed into.
class TextReceiver {
public:
    virtual ~TextReceiver() = default;
    virtual void typed(std::string_view text) = 0;
    /// What the system's input method is still making of the keys; it replaces the last one.
    virtual void composed(std::string_view text) = 0;
    virtual void erased() = 0;
    virtual void editingEnded() = 0;
    /// On the screen.
    virtual Rect editedArea() const = 0;
};

/// Leads what is typed to its receiver; there is one at a time. The window's events and a test's
/// scripted typing come in here.
namespace textInput {

void begin(TextReceiver& receiver);
/// Return, the back key and a tap elsewhere end it as well.
void end();
bool active();
bool edits(const TextReceiver& receiver);

void typed(std::string_view text);
void composed(std::string_view text);
/// The backspace key.
void erased();
/// A touch began somewhere on the screen.
void tapped(Vec2 point);

/// The window shows and hides the system's keyboard; with the edited area while there is one.
void setKeyboard(std::function<void(std::optional<Rect> area)> keyboard);

}  // namespace textInput

}  // namespace engine
