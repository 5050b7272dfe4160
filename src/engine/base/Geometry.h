#pragma once

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

inline constexpr double PI = 3.14159265358979323846;
inline double radians(double degrees) { return degrees * PI / 180; }

/// A point or a distance in points, y up.
struct Vec2 {
    double x = 0;
    double y = 0;

    Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    Vec2 operator*(double factor) const { return {x * factor, y * factor}; }
    Vec2 operator*(Vec2 factor) const { return {x * factor.x, y * factor.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    bool operator==(const Vec2&) const = default;
    double length() const { return std::hypot(x, y); }
};

struct Size {
    double width = 0;
    double height = 0;

    Size operator*(double factor) const { return {width * factor, height * factor}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    double right() const { return x + width; }
    double top() const { return y + height; }
    Size size() const { return {width, height}; }
    Vec2 centre() const { return {x + width / 2, y + height / 2}; }
    bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    /// What both have in common; empty (width or height 0) when they don't touch.
    Rect cut(const Rect& other) const {
        const double left = std::max(x, other.x), bottom = std::max(y, other.y);
        return {left, bottom, std::max(0.0, std::min(right(), other.right()) - left),
                std::max(0.0, std::min(top(), other.top()) - bottom)};
    }
    /// The box around four points.
    static Rect around(const std::array<Vec2, 4>& points) {
        Vec2 low = points[0], high = points[0];
        for (const Vec2& p : points) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
    bool operator==(const Rect&) const = default;
};

/// Moves, turns, scales and skews points: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// First the other one, then this.
    Transform operator*(const Transform& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    /// Answers the identity for a transform that squeezes everything flat.
    Transform inverse() const {
        const double determinant = a * d - b * c;
        if (determinant == 0) return {};
        const double f = 1 / determinant;
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
    /// The axis-aligned box around a rectangle after the transform.
    Rect operator*(const Rect& r) const {
        return Rect::around({*this * Vec2{r.x, r.y}, *this * Vec2{r.right(), r.y},
                             *this * Vec2{r.x, r.top()}, *this * Vec2{r.right(), r.top()}});
    }
    static Transform translation(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
    /// Scales, turns clockwise, and moves to a place. Skewed, the two axes turn by angles of their
    /// own: the vertical one by skew.x, the horizontal one by skew.y.
    static Transform placed(Vec2 place, double degrees, Vec2 scale = {1, 1}, Vec2 skew = {}) {
        const auto turned = [](double by) {
            return by == 0 ? Vec2{1, 0} : Vec2{std::cos(radians(by)), std::sin(radians(by))};
        };
        const Vec2 across = turned(degrees + skew.y);
        const Vec2 up = skew == Vec2() ? across : turned(degrees + skew.x);
        return {across.x * scale.x,
                -across.y * scale.x,
                up.y * scale.y,
                up.x * scale.y,
                place.x,
                place.y};
    }
};

/// A view in perspective, from screen points to screen points: a 3 x 3 matrix, row by row.
struct Projection {
    std::array<double, 9> m{1, 0, 0, 0, 1, 0, 0, 0, 1};

    Vec2 operator*(Vec2 p) const {
        const double w = m[6] * p.x + m[7] * p.y + m[8];
        return Vec2{m[0] * p.x + m[1] * p.y + m[2], m[3] * p.x + m[4] * p.y + m[5]} * (1 / w);
    }
    /// The axis-aligned box around a rectangle as it is seen.
    Rect operator*(const Rect& r) const {
        return Rect::around({*this * Vec2{r.x, r.y}, *this * Vec2{r.right(), r.y},
                             *this * Vec2{r.x, r.top()}, *this * Vec2{r.right(), r.top()}});
    }
    /// First the other one, then this.
    Projection operator*(const Projection& o) const {
        Projection result;
        for (size_t i = 0; i < 9; ++i) {
            const size_t row = i / 3 * 3, column = i % 3;
            result.m[i] =
                m[row] * o.m[column] + m[row + 1] * o.m[column + 3] + m[row + 2] * o.m[column + 6];
        }
        return result;
    }
    /// Answers the identity for one that squeezes everything flat.
    Projection inverse() const {
        const auto minor = [this](size_t a, size_t b, size_t c, size_t d) {
            return m[a] * m[d] - m[b] * m[c];
        };
        const double determinant =
            m[0] * minor(4, 5, 7, 8) - m[1] * minor(3, 5, 6, 8) + m[2] * minor(3, 4, 6, 7);
        if (determinant == 0) return {};
        Projection result{{minor(4, 5, 7, 8), minor(2, 1, 8, 7), minor(1, 2, 4, 5),
                           minor(5, 3, 8, 6), minor(0, 2, 6, 8), minor(2, 0, 5, 3),
                           minor(3, 4, 6, 7), minor(1, 0, 7, 6), minor(0, 1, 3, 4)}};
        for (double& value : result.m) value /= determinant;
        return result;
    }
};

}  // namespace engine
