#pragma once

#include <array>
#include <memory>
#include <string>

#include "app/events/EventManager.h"
#include "app/extension/mvc/Controller.h"

namespace game {

/// A full screen of a feature, with the navigation bar at its top: title, help, coins, diamonds and
/// stamina with the ways to get more, and the button that closes the screen.
///
///     class BagController : public SubController {
///     public:
///         BagController() : SubController({.title = "View/Common/txt/common_txt_navi_bag.png"}) {}
///     };
class SubController : public Controller {
public:
    struct Navigation {
        std::string title = {};  ///< a picture
        bool show_bg = true;
        bool show_money = true;
        bool show_help = false;                    ///< see onBtnHelpClick
        std::array<std::string, 3> show_ext = {};  ///< pictures of icons beside the money
        bool clean = false;                        ///< closing forgets the screen for good
        bool exit = false;                         ///< the close button is one (see View::exit)
    };
    explicit SubController(Navigation navigation);

    /// Coins are item 1, diamonds 2, stamina 3; 0 stands for all.
    void showInfo(int item = 0) { setInfo(item, true); }  ///< unused
    void hideInfo(int item = 0) { setInfo(item, false); }
    /// What follows the title moves with its end.
    void setTitle(const std::string& picture);
    void showNavi(double seconds);
    void hideNavi(double seconds);

    bool guideReady() const override { return Controller::guideReady() && naviShown_; }
    GuideButton getGuideButton(std::string_view name) override;

protected:
    virtual void onBtnCloseClick() { popSelf(navigation_.clean); }
    virtual void onBtnHelpClick() {}

    std::shared_ptr<View> makeView() override;
    void willTransiteIn() override;
    void willTransiteOut() override;

private:
    void bindButtons();
    void setInfo(int item, bool shown);
    void updateAsset();
    void updateTp();

    Navigation navigation_;
    std::shared_ptr<View> bar_;
    ListenerSet changes_;
    bool naviShown_ = false;
};

}  // namespace game
