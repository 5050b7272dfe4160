#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/extension/Op.h"
#include "engine/scene/Node.h"
#include "engine/ui/ScrollView.h"

namespace game::ex {

enum class TabStyle : uint8_t { ABOVE = 1, BELOW, LEFT, RIGHT };

/// The tabs of a TabNode, each by its key, and what they open.
struct TabSource {
    using Tab = const std::string&;

    std::vector<std::string> tabs;
    /// How much of the bar a tab takes.
    std::function<double(Tab)> spaceForTab;
    /// What is seen of it in the bar.
    std::function<engine::NodePtr(Tab, engine::Size)> tabItemForTab;
    /// What it opens: made when the tab is first selected, then kept.
    std::function<engine::NodePtr(Tab, engine::Size)> tabContentForTab = {};

    TabStyle style = TabStyle::ABOVE;
    double tabSize = 44, spacing = 10;
    double margin = spacing / 2;  ///< before the first tab
    bool clippingTabs = true;

    /// A finger came down on a tab that isn't selected, and then went without selecting it.
    std::function<void(Tab, engine::Node& item)> onSelect = {};
    std::function<void(Tab, engine::Node& item)> onCancelSelected = {};
    /// Asked when the finger is lifted: locked tabs say no.
    std::function<bool(Tab, engine::Node& item)> shouldSelectTab = {};
    /// Another tab is selected; without an item when there is none left.
    std::function<void(Tab, engine::Node* item)> onConfirmSelected = {};
    std::function<void(engine::Node& item, bool enabled)> onTabEnable = {};
};

/// A bar of tabs along one edge, and beside it what the selected one opens.
class TabNode : public engine::Node {
public:
    explicit TabNode(TabSource source);

    /// The first tab is selected at once.
    void addTab(const std::string& key);
    /// When the selected one goes, the first of the others takes its place.
    void removeTab(const std::string& key);
    void removeAllTabs();

    /// An empty key selects none. With `destroy` the last content isn't kept.
    void select(const std::string& key, bool destroy = false);
    /// A finger can't select a tab that is off; code can.
    void enableTab(const std::string& key, bool enabled);  ///< unused
    /// Makes the content anew and shows it.
    void reloadTab(const std::string& key);  ///< unused
    /// Drops the contents that are hidden.
    void cleanCache();  ///< unused

    const std::string& getSelectedTab() const { return selected_; }  ///< unused
    engine::Node* getSelectedTabContent();                           ///< unused
    engine::Node* getTabItemForTab(const std::string& key);          ///< unused
    /// Above the content or below it.
    void setTabBarZOrder(int z) { bar_->setZ(z); }  ///< unused

    // Another look of the bar. Items and contents that are there keep the size they were made with.
    void setTabStyle(TabStyle style);                         ///< unused
    void setTabSize(double thickness);                        ///< unused
    void setSpacing(double gap);                              ///< unused
    void setClippingTabs(bool clip) { bar_->setClip(clip); }  ///< unused

    const char* kind() const override { return "tabs"; }

protected:
    void resized() override;

private:
    struct Tab {
        std::string key;
        engine::NodePtr item, content = {};
        bool enabled = true;
    };

    bool horizontal() const {
        return source_.style == TabStyle::ABOVE || source_.style == TabStyle::BELOW;
    }
    Tab* find(const std::string& key);
    void placeTabs();
    void showContent(Tab& tab);
    void dropContent(Tab& tab);

    bool press(const engine::Touch& touch);
    void move(const engine::Touch& touch);
    void release(const engine::Touch& touch);
    void cancel();

    TabSource source_;
    std::vector<Tab> tabs_;
    std::string selected_, pending_;  ///< empty for none; pending is the one under the finger
    double moved_ = 0;                ///< how far that finger has travelled
    std::shared_ptr<engine::ScrollView> bar_;
    engine::NodePtr content_;
};

/// Without a `size` it fills its parent, or else the screen.
std::shared_ptr<TabNode> tab(TabSource source, const Op& options);

}  // namespace game::ex
