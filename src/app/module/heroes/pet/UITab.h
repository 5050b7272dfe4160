#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/View.h"
#include "engine/ui/Button.h"

namespace game::pet {

struct UITabOptions {
    struct Title {
        std::string txt = {};
        double size = 25;
        engine::Color color = engine::WHITE;
    };
    static constexpr int JOB_STYLE = 10, ALL_JOBS = 6;

    std::vector<Title> btn_title = {};
    std::vector<int> title = {};  ///< with JOB_STYLE: the jobs 1 to 5, and ALL_JOBS
    int index = 1;                ///< selected at first
    double gap = 7;
    std::function<void(int index)> cb = {};
    double scale = 1;
    int style = 1;           ///< 1 or 2: with words; from JOB_STYLE on: pictures of jobs
    bool horizontal = true;  ///< to the right of the position, or else below it
};

/// Tabs in the size of their pictures, counted from 1. For tabs that fill a box see TabBar.
class UITab : public View {
public:
    explicit UITab(UITabOptions options);

    /// Selects a tab without calling back.
    void updateView(int index = 1);
    /// Unused.
    engine::Button& btnAtIndex(int index) const { return *buttons_.at(size_t(index) - 1); }

private:
    void addTab(const std::string& normal, const std::string& selected);

    UITabOptions options_;
    std::vector<std::shared_ptr<engine::Button>> buttons_;
};

}  // namespace game::pet
