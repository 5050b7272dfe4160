#pragma once

#include <set>
#include <string>
#include <vector>

/// Which errors and warnings a test may log: those that it has announced, and no others.
class ExpectedLog {
public:
    ExpectedLog();
    /// Fails the test for a line that it hasn't announced, and for one that never came.
    ~ExpectedLog();
    ExpectedLog(const ExpectedLog&) = delete;
    ExpectedLog& operator=(const ExpectedLog&) = delete;

    /// Lines that hold these words may come; one that is required must.
    void announce(std::string words, bool required);

private:
    struct Announced {
        std::string words;
        bool required;
    };

    std::set<std::string> logged_;
    std::vector<Announced> announced_;
};
