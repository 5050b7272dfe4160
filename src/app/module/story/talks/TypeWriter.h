#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/View.h"

namespace game::story {

struct TypeWriterOptions {
    std::vector<std::string> text;  ///< one for each page
    double speed = 50;              ///< milliseconds for a character
    bool fade = true;               ///< fades in
    /// The town shows through, the pauses are longer, and no tap hurries it.
    bool overTown = false;
    std::function<void()> complete_callback = {};
};

/// Narration, typed letter by letter on a dark page. Whoever shows it removes it.
class TypeWriter : public View {
public:
    explicit TypeWriter(TypeWriterOptions options);

    /// Seconds of all typing and the pauses after it.
    double alltime() const;

private:
    void showText();
    void type(double seconds);
    void showNext();
    void onQuickclick();
    double pause() const { return options_.overTown ? 1 : 0.5; }

    TypeWriterOptions options_;
    size_t page_ = 0;
    double typed_ = 0;  ///< characters of the page
    bool typing_ = false, takesTaps_ = false;
};

}  // namespace game::story
