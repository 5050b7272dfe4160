#pragma once

#include <string_view>

namespace engine {

/// A curve from 0 to 1 that gives an action its swing, by the name that files use as well:
/// `linear`, `in:3`, `out:2`, `inOut`, `sineOut`, `expoIn`, `backOut`, `bounceOut`,
/// `elasticOut:0.4` …
class Ease {
public:
    Ease(std::string_view name = "linear");
    Ease(const char* name) : Ease(std::string_view(name)) {}

    /// Inside 0..1 the curve, outside it t unchanged.
    double operator()(double t) const;

private:
    using Curve = double (*)(double t, double parameter);
    enum class Side { In, Out, InOut };

    Curve curve_;  ///< the "in" form; the others mirror it
    Side side_ = Side::In;
    double parameter_ = 0;
};

}  // namespace engine
