/*
 * Turns an easing name into a curve, a side and a parameter once, in the constructor, and
 * evaluates them for each t afterwards. The functions below give the "in" form; operator() derives
 * the other sides by turning it round or by joining two halves. An unknown name is logged and
 * leaves the curve linear.
 */
#include "engine/scene/Ease.h"

#include <cmath>
#include <cstdlib>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

double linear(double t, double) { return t; }
double power(double t, double rate) { return std::pow(t, rate); }
double sine(double t, double) { return 1 - std::cos(t * PI / 2); }
// Near t = 0 this gives 2^-10, about 0.001; operator() returns t itself at the ends, so a run
// still starts at 0.
double expo(double t, double) { return std::exp2(10 * (t - 1)); }
double back(double t, double overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }

double bounce(double t, double) {
    const double s = 1 - t;  // the arcs are defined from the landing
    const double k = 7.5625;
    if (s < 1 / 2.75) return 1 - k * s * s;
    if (s < 2 / 2.75) return 1 - (k * std::pow(s - 1.5 / 2.75, 2) + 0.75);
    if (s < 2.5 / 2.75) return 1 - (k * std::pow(s - 2.25 / 2.75, 2) + 0.9375);
    return 1 - (k * std::pow(s - 2.625 / 2.75, 2) + 0.984375);
}

double elastic(double t, double period) {
    const double s = 1 - t;
    return -std::exp2(-10 * s) * std::sin((s - period / 4) * 2 * PI / period);
}

struct Family {
    const char* name;
    double (*curve)(double, double);
    double parameter;
};

constexpr Family FAMILIES[] = {{"", power, 2},        {"sine", sine, 0},
                               {"expo", expo, 0},     {"back", back, 1.70158},
                               {"bounce", bounce, 0}, {"elastic", elastic, 0.3}};

}  // namespace

Ease::Ease(std::string_view name) : curve_(linear) {
    if (name == "linear" || name.empty()) return;
    const size_t colon = name.find(':');
    const std::string_view word = name.substr(0, colon);
    for (const Family& family : FAMILIES) {
        if (!word.starts_with(family.name)) continue;
        std::string side(word.substr(std::string_view(family.name).size()));
        if (*family.name == 0 && !side.empty()) side[0] = char(std::toupper(side[0]));
        // The empty family name fits every word: for sineOut the side comes out as SineOut, fails
        // here, and the search goes on to sine.
        if (side != "In" && side != "Out" && side != "InOut") continue;
        curve_ = family.curve;
        side_ = side == "In" ? Side::In : side == "Out" ? Side::Out : Side::InOut;
        parameter_ = family.parameter;
        if (colon != std::string_view::npos)
            if (const double given = std::atof(std::string(name.substr(colon + 1)).c_str());
                given > 0)
                parameter_ = given;
        // Each half is drawn at half height, which would halve the dip below 0; 1.70158 * 1.525 =
        // 2.595 brings it back to about a tenth.
        if (curve_ == back && side_ == Side::InOut) parameter_ *= 1.525;
        if (curve_ == power && side_ == Side::Out) {  // the inverse curve, not the mirror
            side_ = Side::In;
            // out:2 becomes t^(1/2), so 0.25 gives 0.5, where the mirror would give 0.4375.
            parameter_ = 1 / parameter_;
        }
        return;
    }
    logOnce("ease", "unknown easing " + std::string(name));
}

double Ease::operator()(double t) const {
    if (t <= 0 || t >= 1) return t;
    switch (side_) {
        case Side::In:
            return curve_(t, parameter_);
        case Side::Out:
            return 1 - curve_(1 - t, parameter_);
        case Side::InOut:
            break;
    }
    // With a power of 2, t = 0.75 gives 1 - 0.5^2 / 2 = 0.875.
    return t < 0.5 ? curve_(2 * t, parameter_) / 2 : 1 - curve_(2 - 2 * t, parameter_) / 2;
}

}  // namespace engine
