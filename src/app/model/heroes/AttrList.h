#pragma once

#include <array>
#include <span>

#include "app/config/heroes/Attribute.h"

namespace game {

/// The attributes of somebody who fights, by their ids (`Attrib`). One that was never given reads
/// 0, and a number that is no attribute's id keeps no value.
class AttrList {
public:
    AttrList() = default;
    AttrList(std::initializer_list<AttrAmount> amounts) { add({amounts.begin(), amounts.end()}); }

    double get_attrib(int id) const { return isKept(id) ? values_[placeOf(id)] : 0; }
    double operator[](int id) const { return get_attrib(id); }
    /// Both give the new value.
    double set_attrib(int id, double value) {
        return isKept(id) ? values_[placeOf(id)] = value : 0;
    }
    double add_attrib(int id, double amount) { return set_attrib(id, get_attrib(id) + amount); }

    void add(std::span<const AttrAmount> amounts) {
        for (const AttrAmount& amount : amounts) add_attrib(amount.id, amount.value);
    }
    AttrList& operator+=(const AttrList& other) {
        for (size_t i = 0; i < values_.size(); ++i) values_[i] += other.values_[i];
        return *this;
    }
    bool operator==(const AttrList&) const = default;

private:
    /// Ids up to this one are their own places; the two of monsters follow.
    static constexpr int LAST_DENSE = Attrib::ATTRIB_MAG_UP;

    static constexpr bool isKept(int id) {
        return (id > 0 && id <= LAST_DENSE) || id == Attrib::MONSTER_SP_GAIN ||
               id == Attrib::MONSTER_STAR;
    }
    static constexpr size_t placeOf(int id) {
        return size_t(id <= LAST_DENSE ? id : id - Attrib::MONSTER_SP_GAIN + LAST_DENSE + 1);
    }

    std::array<double, LAST_DENSE + 3> values_{};
};

}  // namespace game
