#pragma once

#include <string>
#include <vector>

namespace game {

/// Reports an event of this client to the server, while there is a connection: "EVENT" and its
/// details. The reply is ignored.
void report_log(const std::vector<std::string>& texts);

/// While it exists, errors are reported too, if the build allows it. Those that follow while a
/// report waits stay here: an error in each frame would fill the queue before the player's
/// requests.
class ErrorReports {
public:
    ErrorReports();
    ~ErrorReports();
    ErrorReports(const ErrorReports&) = delete;
    ErrorReports& operator=(const ErrorReports&) = delete;
};

}  // namespace game
