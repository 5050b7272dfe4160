#pragma once

#include <map>
#include <memory>

#include "app/manager/SubController.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/lists/CellList.h"

namespace game::activity {

/// All running activities that have a tab: their list at the side, and the page of the chosen one.
class ActivityFrameController : public SubController {
public:
    ActivityFrameController()
        : SubController({.title = "View/ActivityUI/activity_img_title.png"}) {}

private:
    void viewDidLoad() override;
    void onEnter() override;
    void onExit() override;

    /// `place` counts as `tabOf` does; one that no tab has is the first.
    void listTabs(int place, bool keepScroll = false);
    /// After a new day, and after a reconnection, since the reply to a claim or a purchase may be
    /// lost; the chosen tab stays while its activity runs.
    void listTabsAnew();
    void fillTab(View& cell, const Activity& activity, int index) const;
    /// The tab is marked at once; its page follows the server's reply.
    void select(int index);
    void createContent(const Activity& activity);
    void detachContent();
    void updateBackground(const std::string& picture);
    void initPoint() { tabs_->redraw(); }
    bool playing() const { return shown_ && shown_->playing(); }

    common::CellList<Activity>* tabs_ = nullptr;
    int selected_ = -1;
    std::map<int, std::shared_ptr<ActivityTab>> contents_;  ///< by kind
    std::shared_ptr<ActivityTab> shown_;
    std::optional<ListenerSet> listeners_;  ///< while the frame is in the scene
};

}  // namespace game::activity
