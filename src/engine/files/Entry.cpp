/*
 * Reads typed values out of JSON and throws faults that name the value's place. A missing value
 * gives the caller's default where a reader takes one, while a value of the wrong kind is a fault.
 * operator[] and at() link each child to its parent, and fail() follows these links through
 * place(). readEntries() makes the root entry and catches what is thrown below it.
 */
#include "engine/files/Entry.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

// Lives as long as the program, because entries keep a reference to their value.
const Json NOTHING;
constexpr double GREATEST = 1e6;  // far beyond any length, angle or time of use

}  // namespace

// Members of a missing value are missing too, so entry["a"]["b"] needs no test in between. The
// child points to this entry: one that is stored from such a chain outlives its parent, and
// place() would then follow a dangling pointer.
Entry Entry::operator[](const char* key) const {
    if (given() && !value_.is_object()) fail("an object is expected");
    const auto member = given() ? value_.find(key) : value_.end();
    return {given() && member != value_.end() ? *member : NOTHING, this, key};
}

Entry Entry::at(size_t index) const {
    return {index < size() ? value_[index] : NOTHING, this, nullptr, index};
}

size_t Entry::size() const {
    if (!given()) return 0;
    if (!value_.is_array()) fail("a list is expected");
    return value_.size();
}

double Entry::number(double otherwise) const {
    if (!given()) return otherwise;
    if (!value_.is_number()) fail("a number is expected");
    const double number = value_.get<double>();
    // Written as a negation so that NaN fails as well.
    if (!(std::abs(number) <= GREATEST)) fail("the number is too large");
    return number;
}

// The default passes through the same test, so it must be within the range itself.
int Entry::whole(int otherwise, int least, int greatest) const {
    const double value = number(otherwise);
    if (value != std::trunc(value) || value < least || value > greatest)
        fail("a whole number from " + std::to_string(least) + " to " + std::to_string(greatest) +
             " is expected");
    return int(value);
}

std::string Entry::text(const std::string& otherwise) const {
    if (!given()) return otherwise;
    if (!value_.is_string()) fail("a text is expected");
    return value_.get<std::string>();
}

bool Entry::truth(bool otherwise) const {
    if (!given()) return otherwise;
    if (!value_.is_boolean()) fail("true or false is expected");
    return value_.get<bool>();
}

Vec2 Entry::pair(Vec2 otherwise) const {
    if (!given()) return otherwise;
    if (value_.is_number()) return {number(0), number(0)};
    if (size() != 2) fail("two numbers are expected");
    return {at(0).number(0), at(1).number(0)};
}

Color Entry::color(Color otherwise) const {
    if (!given()) return otherwise;
    if (value_.is_array()) {
        const auto part = [this](size_t i) { return uint8_t(at(i).whole(255, 0, 255)); };
        // A missing part counts as 255, so [255, 0, 0] is an opaque red.
        return {part(0), part(1), part(2), part(3)};
    }
    const auto color = Color::parse(text());
    if (!color) fail("a colour like #RRGGBB is expected");
    return *color;
}

Rect Entry::region() const {
    if (size() != 4) fail("[x, y, width, height] is expected");
    return {at(0).number(0), at(1).number(0), at(2).number(0), at(3).number(0)};
}

Blend Entry::blend(Blend otherwise) const {
    // Without this line oneOf() would take its first word instead of the caller's default.
    if (!given()) return otherwise;
    return oneOf<Blend>({{"straight", blend::NORMAL},
                         {"premultiplied", blend::NORMAL},
                         {"additive", blend::ADDITIVE},
                         {"opaque", blend::OPAQUE}});
}

void Entry::fail(const std::string& fault) const {
    const std::string where = place();
    throw std::runtime_error(where.empty() ? fault : where + ": " + fault);
}

// Recursion builds the text from the root down: "", "bones", "bones[3]", "bones[3].pos".
std::string Entry::place() const {
    if (!parent_) return {};
    const std::string above = parent_->place();
    if (!key_) return above + "[" + std::to_string(index_) + "]";
    return above.empty() ? key_ : above + "." + key_;
}

bool readEntries(const std::string& file, const std::function<void(const Entry&)>& reader) {
    if (!files::exists(file)) {
        logOnce("assets", file + " is missing");
        return false;
    }
    const auto json = readJson(file);
    if (!json) return false;
    try {
        // Entries refer into json, which ends with this function, so the reader must not keep
        // them.
        reader(Entry(*json));
        return true;
    } catch (const std::exception& fault) {
        logError("assets", file + ": " + fault.what());
        return false;
    }
}

}  // namespace engine
