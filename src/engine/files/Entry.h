#pragma once

#include <functional>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Json.h"

namespace engine {

struct Blend;

/// A value of an asset's JSON file that knows where it stands, so that a fault names its place:
/// "bones[3].pos: a number is missing". Faults are thrown; the asset's reader logs them.
class Entry {
public:
    explicit Entry(const Json& value) : value_(value) {}

    /// A member of an object, or an element of a list; not given when there is none.
    Entry operator[](const char* key) const;
    Entry at(size_t index) const;
    bool given() const { return !value_.is_null(); }
    const Json& json() const { return value_; }
    /// Elements of a list; 0 when not given.
    size_t size() const;

    double number(double otherwise) const;
    int whole(int otherwise, int least, int greatest) const;
    std::string text(const std::string& otherwise = {}) const;
    bool truth(bool otherwise) const;
    /// [x, y], or one number for both.
    Vec2 pair(Vec2 otherwise) const;
    /// "#RRGGBB", "#RRGGBBAA", or a list of the same numbers.
    Color color(Color otherwise = WHITE) const;
    /// [x, y, width, height] in a picture, from its top left.
    Rect region() const;
    /// "straight" (or "premultiplied"), "additive", "opaque".
    Blend blend(Blend otherwise) const;
    /// What a word stands for, the first one when not given; a fault lists the words that there
    /// are.
    template <class Value>
    Value oneOf(std::initializer_list<std::pair<const char*, Value>> words) const {
        const std::string given = text(words.begin()->first);
        std::string known;
        for (const auto& [word, value] : words) {
            if (given == word) return value;
            known += (known.empty() ? "" : ", ") + std::string(word);
        }
        fail("one of these is expected: " + known);
    }

    /// Calls with each element of a list.
    template <class Call>
    void each(Call call) const {
        for (size_t i = 0; i < size(); ++i) call(at(i));
    }
    /// Calls with each key of an object and its value.
    template <class Call>
    void members(Call call) const {
        if (!given()) return;
        if (!value_.is_object()) fail("an object is expected");
        for (const auto& [key, value] : value_.items()) call(key, Entry(value, this, key.c_str()));
    }

    [[noreturn]] void fail(const std::string& fault) const;

private:
    Entry(const Json& value, const Entry* parent, const char* key, size_t index = 0)
        : value_(value), parent_(parent), key_(key), index_(index) {}
    std::string place() const;

    const Json& value_;
    const Entry* parent_ = nullptr;  // lives longer: entries are made on the way down
    const char* key_ = nullptr;
    size_t index_ = 0;
};

/// Hands the content of an asset's JSON file to its reader. A missing file, or whatever the reader
/// throws, gives one log line that names file and place, and false.
bool readEntries(const std::string& file, const std::function<void(const Entry&)>& reader);

}  // namespace engine
