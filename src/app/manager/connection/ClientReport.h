#pragma once

#include <set>
#include <string>
#include <vector>

namespace game {

/// Reports an event of this client to the server, while there is a connection: "EVENT" and its
/// details. The reply is ignored.
void report_log(const std::vector<std::string>& texts);

/// While it exists, errors are reported too, if the build allows it. Each one is sent
/// once, and never more than one in ten seconds.
class ErrorReports {
public:
    ErrorReports();
    ~ErrorReports();
    ErrorReports(const ErrorReports&) = delete;
    ErrorReports& operator=(const ErrorReports&) = delete;

private:
    void report(const std::string& error);

    std::set<std::string> told_;
    double next_ = 0;
};

}  // namespace game
