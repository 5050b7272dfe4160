/*
 * Shows no picture: play() sets a timer, of no length for a missing file, whose end calls the
 * completion callback.
 */
#include "engine/platform/Video.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

namespace engine {

Video::Video(std::string file) : file_(std::move(file)) {
    setSize(director().screen());
    setAnchor(anchor::CENTER);
    setPosition(director().centre());
}

void Video::play() {
    // Ends the timer of an earlier play(), which would otherwise report its end too.
    stop();
    const bool there = files::exists(file_);
    if (!there) logOnce("video", "missing: " + file_);
    end_ = once(there ? 1 : 0, [this] { callBack(completed_); });
}

void Video::stop() { Node::stop(end_); }

}  // namespace engine
