#pragma once

#include <map>
#include <optional>

namespace game {

/// What a fighter has besides the values that the fight works with: SP and the attributes that
/// decide most, kept apart so that both must agree.
class BattleData {
public:
    /// Attributes by their ids; only some are kept.
    BattleData(double sp, const std::map<int, double>& attributes);

    double getSP() const { return sp_; }  ///< unused
    void setSP(double sp) { sp_ = sp; }
    /// Nothing for an attribute that isn't kept.
    std::optional<double> getatt(int attribute) const;
    void setatt(int attribute, double value);

private:
    double sp_;
    std::map<int, double> attributes_;
};

}  // namespace game
