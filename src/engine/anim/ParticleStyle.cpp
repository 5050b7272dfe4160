/*
 * Reads the look and movement of a particle cloud from a file into a ParticleStyle. The style
 * starts with its built-in defaults, and each reading passes the present value as the fallback, so
 * a file needs to name only what differs. The overloads of readValue let one template read
 * numbers, pairs and colours alike.
 */
#include "engine/anim/ParticleStyle.h"

#include "engine/draw/Pictures.h"
#include "engine/files/Entry.h"

namespace engine {

namespace {

double readValue(const Entry& entry, double otherwise) { return entry.number(otherwise); }
Vec2 readValue(const Entry& entry, Vec2 otherwise) { return entry.pair(otherwise); }
Color readValue(const Entry& entry, Color otherwise) { return entry.color(otherwise); }

/// A plain value, or {"value": …, "variance": …}.
template <class T>
void read(const Entry& entry, Varied<T>& varied) {
    // A plain value leaves the variance at its default; an object may give either of the two and
    // keeps the other.
    const bool both = entry.json().is_object();
    varied.value = readValue(both ? entry["value"] : entry, varied.value);
    if (both) varied.variance = readValue(entry["variance"], varied.variance);
}

void readStyle(const Entry& file, ParticleStyle& style) {
    using Movement = ParticleStyle::Movement;
    if (file["texture"].given()) style.picture = pictures::find(file["texture"].text());
    style.blend = file["blend"].blend(style.blend);
    style.movement = file["mode"].oneOf<Movement>({{"free", Movement::Free},
                                                   {"relative", Movement::Relative},
                                                   {"grouped", Movement::Grouped}});
    style.duration = file["duration"].number(style.duration);
    style.total = file["total"].whole(style.total, 0, 10000);
    if (file["rate"].given()) style.rate = file["rate"].number(0);
    read(file["life"], style.life);
    read(file["angle"], style.angle);
    read(file["speed"], style.speed);
    read(file["startSize"], style.startSize);
    // The optional is filled only when the file names an end size, because an empty one tells
    // Particles::emit to keep each particle at its start size. A new one begins at zero, not at
    // the start size.
    if (file["endSize"].given()) read(file["endSize"], style.endSize.emplace());
    read(file["startColor"], style.startColor);
    read(file["endColor"], style.endColor);
    read(file["spin"], style.spin);
    read(file["gravity"], style.gravity);
    read(file["radial"], style.radial);
    read(file["tangential"], style.tangential);
    read(file["source"], style.source);
}

}  // namespace

ParticleStyle ParticleStyle::read(const std::string& file) {
    ParticleStyle style;
    readEntries(file, [&](const Entry& entry) { readStyle(entry, style); });
    return style;
}

}  // namespace engine
