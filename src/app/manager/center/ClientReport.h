#pragma once

#include <set>
#include <string>
#include <vector>

namespace game {

/// Tells the server what happened in this client, while there is a connection: "EVENT" and what is
/// to know of it. Nobody waits for an answer.
void report_log(const std::vector<std::string>& texts);

/// While it exists, errors are told to the server too, if the build allows it. Each one is told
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
