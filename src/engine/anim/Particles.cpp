/*
 * Emits, moves and draws a cloud of particles from a ParticleStyle. Each step first ages and moves
 * the living, then drops the dead, then emits what the rate has built up; drawing works out size
 * and colour from each particle's share of life. A particle remembers where the emitter was at its
 * birth, in a space chosen by the style's movement, and drawing converts that point back into the
 * node's present space.
 */
#include "engine/anim/Particles.h"

#include <random>

namespace engine {

namespace {

/// From -1 to 1. Particles have their own numbers: they must not change what the game draws by lot.
double luck() {
    // Starts from the library's fixed seed, so the numbers come in the same order in each run. All
    // clouds draw from this one row.
    static std::minstd_rand numbers;
    return double(numbers()) / double(std::minstd_rand::max()) * 2 - 1;
}

double pick(const Varied<double>& varied) { return varied.value + varied.variance * luck(); }

Vec2 pick(const Varied<Vec2>& varied) {
    const double x = luck(), y = luck();
    return varied.value + varied.variance * Vec2{x, y};
}

Color pick(const Varied<Color>& varied) {
    const Color &c = varied.value, &v = varied.variance;
    const double r = luck(), g = luck(), b = luck(), a = luck();
    return {Color::part(c.r + v.r * r), Color::part(c.g + v.g * g), Color::part(c.b + v.b * b),
            Color::part(c.a + v.a * a)};
}

const Picture& softDot() {
    // Made at first use and never destroyed, so it outlives the other statics at the program's
    // end.
    static const auto* const dot = [] {
        constexpr int SIZE = 64;
        Image image{SIZE, SIZE, {}};
        for (int y = 0; y < SIZE; ++y)
            for (int x = 0; x < SIZE; ++x) {
                const Vec2 from{x + 0.5 - SIZE / 2, y + 0.5 - SIZE / 2};
                // Falls from 1 in the middle to 0 at 32 pixels, half the side, and is then
                // smoothed: a light of 0.5 stays 0.5, while 0.25 becomes about 0.16.
                const double light = std::max(0.0, 1 - from.length() * 2 / SIZE);
                image.pixels.insert(
                    image.pixels.end(),
                    {255, 255, 255, Color::part(light * light * (3 - 2 * light) * 255)});
            }
        return new Picture(Picture::whole(std::make_shared<Texture>(std::move(image), "soft dot")));
    }();
    return *dot;
}

}  // namespace

Particles::Particles(ParticleStyle style) {
    setAnchor(anchor::CENTER);
    setStyle(std::move(style));
    reset();
    setAnimated(true);
}

Particles::Particles(const Particles& other)
    : Node(other), style_(other.style_), removeWhenFinished_(other.removeWhenFinished_) {
    // A copy starts with no particles and at the style's rate, even if setRate had changed it in
    // the other.
    reset();
    setAnimated(true);
}

void Particles::setStyle(ParticleStyle style) {
    style_ = std::move(style);
    if (!style_.picture) style_.picture = softDot();
    rate_ = style_.newPerSecond();
    total_ = style_.total;
}

void Particles::reset() {
    rate_ = style_.newPerSecond();
    total_ = style_.total;
    particles_.clear();
    owed_ = age_ = 0;
    emitting_ = true;
}

void Particles::advance(double seconds) {
    for (Particle& particle : particles_) move(particle, seconds);
    // Goes before the emission, so that the places of the dead can be filled in the same step.
    std::erase_if(particles_, [](const Particle& p) { return p.age >= p.life; });
    if (emitting_) {
        age_ += seconds;
        owed_ += rate_ * seconds;
        // Parts of a particle are carried over: at 50 a second and 60 steps a second each step
        // owes 0.83, so the first emits none and the second emits one and keeps 0.67.
        for (; owed_ >= 1 && count() < total_; --owed_) emit();
        // While the cloud is full the debt would grow without end and burst out once places came
        // free.
        owed_ = std::min(owed_, 1.0);
        if (style_.duration >= 0 && age_ >= style_.duration - SAME_TIME) emitting_ = false;
    }
    if (removeWhenFinished_ && !emitting_ && particles_.empty()) {
        removeWhenFinished_ = false;
        removeNextFrame();
    }
}

void Particles::emit() {
    // An angle of 0 gives the direction (0, 1), 90 gives (1, 0).
    const double angle = radians(pick(style_.angle)), speed = pick(style_.speed);
    // Drawn once and used for both ends, so that without an end size the particle doesn't change.
    // Life is kept above zero below because draw divides by it.
    const double size = pick(style_.startSize);
    particles_.push_back({
        .emitter = toStill(toScreenTransform()) * Vec2{},
        .place = pick(style_.source),
        .speed = Vec2{std::sin(angle), std::cos(angle)} * speed,
        .gravity = pick(style_.gravity),
        .life = std::max(1e-3, pick(style_.life)),
        .startSize = std::max(0.0, size),
        .endSize = std::max(0.0, style_.endSize ? pick(*style_.endSize) : size),
        .spin = pick(style_.spin),
        .radial = pick(style_.radial),
        .tangential = pick(style_.tangential),
        .startColor = pick(style_.startColor),
        .endColor = pick(style_.endColor),
    });
}

void Particles::move(Particle& particle, double seconds) const {
    const double distance = particle.place.length();
    // A particle right at its starting emitter has no outward direction; radial and tangential
    // pull are then zero instead of a division by zero.
    const Vec2 out = distance > 0 ? particle.place * (1 / distance) : Vec2{};
    const Vec2 pull =
        particle.gravity + out * particle.radial + Vec2{-out.y, out.x} * particle.tangential;
    particle.speed += pull * seconds;
    particle.place += particle.speed * seconds;
    particle.angle += particle.spin * seconds;
    particle.age += seconds;
}

Transform Particles::toStill(const Transform& toScreen) const {
    switch (style_.movement) {
        case ParticleStyle::Movement::Free:
            // The stored point is on the screen, so neither the node nor its parents carry the
            // particle along.
            return toScreen;
        case ParticleStyle::Movement::Relative:
            return toParent();
        default:
            // The identity: the stored point is the node's own origin, and particles follow the
            // node.
            return {};
    }
}

void Particles::draw(Renderer& renderer, const Look& look) {
    const Transform still = toStill(look.transform), back = still.inverse();
    const double shape = style_.picture.region.height / style_.picture.region.width;
    for (const Particle& particle : particles_) {
        const double part = particle.age / particle.life;
        // If a free emitter has moved 10 to the right since the birth, its old place is now at -10
        // in its own space, and the particle stays put on the screen. Only the starting point is
        // converted; the way travelled since then is laid along the node's present axes.
        const Vec2 place = back * particle.emitter + particle.place;
        const double width = particle.startSize + (particle.endSize - particle.startSize) * part;
        Look own = look.tinted(Color::between(particle.startColor, particle.endColor, part));
        own.transform = look.transform * Transform::placed(place, particle.angle);
        renderer.picture(style_.picture, {-width / 2, -width * shape / 2, width, width * shape},
                         own, style_.blend);
    }
}

}  // namespace engine
