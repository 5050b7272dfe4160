#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"

/// Plays a list of steps, one a line, as a player would do them:
///
///     open SCREEN     tap NODE.PATH     type TEXT     wait SECONDS     shot FILE     quit
///
/// A tap waits some seconds for its node to appear.
class Steps {
public:
    /// False when there is no such file.
    bool read(const std::string& file);
    /// One frame's part of the play.
    void advance();
    /// A step that could not be done ended the play.
    bool failed() const { return failed_; }

private:
    void play(const std::string& verb, const std::string& what);
    void tap(const std::string& path);
    void fail(const std::string& reason);

    std::vector<std::string> lines_;
    size_t next_ = 0;
    int wait_ = 0;      ///< frames until the next step
    int patience_ = 0;  ///< frames that a node may take to appear
    engine::Vec2 finger_;
    bool aimed_ = false, pressed_ = false, failed_ = false;
};
