/*
 * Declares the cover for changing scenes: the caller starts it with startQueue() and reports its
 * own steps through onOtherComplete().
 */
#pragma once

#include <optional>

#include "app/extension/mvc/Preloader.h"
#include "app/manager/SceneManager.h"
#include "app/module/common/LoadingCover.h"

namespace game::common {

/// See SceneLoading.
class SceneLoadingController : public SceneLoading {
public:
    void startQueue(std::function<void()> loaded) override;
    void onOtherComplete() override;

private:
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;

    void load();
    void update();
    void showPercent();

    // Filled in viewDidLoad(); showPercent() relies on it.
    std::optional<LoadingCover> cover_;
    Preloader files_;
    // Emptied just before it is called.
    std::function<void()> loaded_;
    engine::TimerId updates_;
    int others_ = 0;  ///< steps that the caller has taken
};

}  // namespace game::common
