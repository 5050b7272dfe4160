/*
 * Builds a row or column of tab buttons and keeps one of them selected. The constructor picks the
 * pictures by style and adds the tabs in order, since a tab's place and number follow from how
 * many came before. A click moves the selection first and then calls back; `updateView` alone
 * stays silent.
 */
#include "app/module/heroes/pet/UITab.h"

#include <array>

#include "app/extension/Ex.h"

namespace game::pet {

namespace {

constexpr std::array JOB_TABS{"warrior", "mage", "thief", "minister", "archer", "all"};

}  // namespace

UITab::UITab(UITabOptions options) : options_(std::move(options)) {
    setSize({});
    content().setSize({});
    if (options_.style >= UITabOptions::JOB_STYLE) {
        for (const int job : options_.title) {
            // Job 1 gives "warrior" and 6 gives "all"; a number outside 1 to 6 makes `at` throw.
            const std::string name = JOB_TABS.at(size_t(job) - 1);
            addTab(name, name + "_selected");
        }
    } else {
        for (const auto& title : options_.btn_title) {
            options_.style == 2 ? addTab("tab2", "tab_gray2") : addTab("tab_gray", "tab");
            ex::set(*buttons_.back(), op().str(title.txt)
                                          .fontSize(title.size)
                                          .strColor(title.color)
                                          .outline({.size = 2, .color = {90, 64, 56}}));
        }
    }
    updateView(options_.index);
}

void UITab::addTab(const std::string& normal, const std::string& selected) {
    const int before = int(buttons_.size()), index = before + 1;
    const auto button =
        buttons_.emplace_back(ex::button(op().path("View/Common/btn/")
                                             .imgNormal("common_btn_" + normal + ".png")
                                             .imgSelect("common_btn_" + selected + ".png")
                                             .pressedActionEnabled(false)
                                             .name("tab_" + std::to_string(index))
                                             .scale(options_.scale)
                                             .to(content())));
    // The third tab, 100 wide at scale 1 with a gap of 7, starts at 2 * 107 = 214. The gap itself
    // isn't scaled.
    if (options_.horizontal)
        ex::set(*button, op().anchor(LEFT_CENTER)
                             .pos(before * (options_.gap + button->width() * options_.scale), 0));
    else
        ex::set(*button, op().anchor(CENTER_TOP)
                             .pos(0, -before * (options_.gap + button->height() * options_.scale)));
    clicks().setClick(*button, [this, index] {
        updateView(index);
        // The copy keeps the function alive while it runs, even if it destroys these tabs.
        if (const auto cb = options_.cb) cb(index);
    });
}

void UITab::updateView(int index) {
    for (const auto& button : buttons_) {
        // Counts down to the selected tab: from 2, the second button reaches 0. The selected one
        // is disabled, so it can't be clicked again.
        const bool selected = --index == 0;
        button->setHighlighted(selected);
        button->setEnabled(!selected);
    }
}

}  // namespace game::pet
