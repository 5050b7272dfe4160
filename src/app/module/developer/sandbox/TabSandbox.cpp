/*
 * Builds a screen with a strip of tabs that each hold a long list, and buttons that change the
 * tabs, open further screens of the same kind and close them. viewDidLoad creates the tab node
 * before it binds the buttons, because their handlers reach it through tabs_. init then shows the
 * title passed on opening, so a screen opened by a numbered button carries that number.
 */
#include "app/module/developer/sandbox/TabSandbox.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TabNode.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/developer/sandbox/Options.h"
#include "engine/base/Log.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game::developer {

using namespace engine;

namespace {

NodePtr makeTab(const std::string& tab, Size size) {
    // A name outside the three falls through to black, which is how the tab "black" of btn_add_tab
    // gets its colour.
    const Color color = tab == "red"     ? Color{255, 0, 0}
                        : tab == "green" ? Color{0, 255, 0}
                        : tab == "blue"  ? Color{0, 0, 255}
                                         : BLACK;
    const auto item = make<ColorLayer>(color, size);
    item->setName("tab_" + tab);
    return item;
}

NodePtr makeRows(const std::string& /*tab*/, Size size) {
    constexpr int ROWS = 1000, BUTTON_TAG = 47, TEXT_TAG = 49;
    const Size row{size.width, 60};
    return ex::table({.count = [] { return ROWS; },
                      .size = row,
                      .make = [row] { return make<View>("View/Test/BagItem.csb", row); },
                      .fill =
                          [](View& cell, int index) {
                              // The index starts at 0 and the shown number at 1, so the rows run
                              // from 1 to 1000. The click handler keeps its own copy of the
                              // string, since it runs long after this call has returned.
                              const std::string number = std::to_string(index + 1);
                              // The layout must hold a label under this tag: the found node is
                              // dereferenced as it is, and a cast to a reference throws
                              // std::bad_cast for another type of node.
                              dynamic_cast<Label&>(*cell.findTag(TEXT_TAG))
                                  .setText(ixo.text("test.item", number));
                              cell.clicks().setClick(*cell.findTag(BUTTON_TAG), [number] {
                                  logInfo("test", "touch " + number);
                              });
                          },
                      .slider = "View/Common/img/common_img_table_slider_ver.png",
                      .sliderBg = "View/Common/img/common_img_table_slider_bg_ver.png"},
                     op().size(size).name("rows"));
}

}  // namespace

void BagUIController::viewDidLoad() {
    addTabs();
    for (const std::string number : {"1", "2", "3", "4"})
        view().click("btn_bag_" + number, [number] {
            ixo.game->openUI(TEST_BAG, {.title = ixo.text("test.bag_number", number)}, {}, number);
        });
    view().click("btn_add_tab", [this] { tabs_->addTab("black"); });
    view().click("btn_rm_tab", [this] { tabs_->removeTab("red"); });
    view().click("btn_rm_tab_all", [this] { tabs_->removeAllTabs(); });
    view().click("btn_pop", [this] { popSelf(false); });
    view().click("btn_pop_clean", [this] { popSelf(true); });
    view().click("btn_pop_parent", [this] { popParent(false); });
    view().click("btn_pop_parent_clean", [this] { popParent(true); });
}

void BagUIController::init() {
    // An empty title leaves the label as it is, as when the screen is opened without options.
    if (const std::string& title = arguments(TEST_BAG).title; !title.empty())
        view().get<Label>("lab_title").setText(title);
}

void BagUIController::addTabs() {
    // The item grows to 1.1 while selected and returns to 1 on the other two callbacks. Only
    // onConfirmSelected gets a pointer, and it tests for null.
    tabs_ = ex::tab({.tabs = {"red", "green", "blue"},
                     .spaceForTab = [](const std::string&) { return 100.0; },
                     .tabItemForTab = makeTab,
                     .tabContentForTab = makeRows,
                     .style = ex::TabStyle::RIGHT,
                     .tabSize = 50,
                     .onSelect = [](const std::string&, Node& item) { item.setScale(1.1); },
                     .onCancelSelected = [](const std::string&, Node& item) { item.setScale(1); },
                     .onConfirmSelected =
                         [](const std::string&, Node* item) {
                             if (item) item->setScale(1);
                         }},
                    op().size(600, 400).anchor(CENTER).pos(director().centre()).to(view()));
}

void BagUIController::popParent(bool remove) {
    // A screen that lies directly on the UI layer has no parent screen to close, so nothing
    // happens then, nor when there is nothing above.
    if (above() && above() != ixo.layers->uiLayer) above()->popSelf(remove);
}

}  // namespace game::developer
