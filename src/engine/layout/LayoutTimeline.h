#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/anim/Curve.h"
#include "engine/files/Entry.h"
#include "engine/scene/Action.h"

namespace engine {

/// An animation of a layout file: how properties of its nodes change over time.
struct LayoutTimeline {
    using Ptr = std::shared_ptr<const LayoutTimeline>;
    using Numbers = Curve<4>::Value;
    using Step = std::function<void(Node& node)>;

    /// Something that can change: numbers that glide from key to key, or a value that jumps.
    struct Property {
        const char* name;
        Numbers (*read)(const Entry& value) = nullptr;
        void (*set)(Node& node, const Numbers& value) = nullptr;
        Step (*step)(const Entry& value) = nullptr;
    };
    struct Track {
        std::string node;  ///< name or path; empty for the node on which the timeline runs
        const Property* property = nullptr;
        Curve<4> curve;
        std::vector<std::pair<double, Step>> steps;  ///< in order of time
        std::vector<std::string> pictures;           ///< that it shows
    };

    std::string name;
    double length = 0;
    std::vector<std::pair<double, std::string>> events;  ///< in order of time
    std::vector<Track> tracks;

    /// Throws when something is wrong.
    static Ptr read(const std::string& name, const Entry& source);
    /// Plays it once on the nodes that have the names below whatever node the action runs on.
    static Action play(const Ptr& timeline, std::function<void(const std::string& event)> onEvent);
};

}  // namespace engine
