#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/story/calling/JobStrips.h"

namespace game {
struct CharacterRow;
}

namespace game::story {

/// The choice of the leader's job: five strips, each of which opens into what its job is like.
/// It is left only with a job.
class JobUIController : public SubController {
public:
    JobUIController();

private:
    void viewDidLoad() override;
    void onEnter() override;
    void willTransiteIn() override {}
    void willTransiteOut() override {}

    void onJobClick(int job);
    void onBtnCloseClick() override;
    void onChangeClick();
    void onChangeJobSuccess();

    void loadJobInfo();
    void createJobs();
    void showSkills(const CharacterRow* row);
    /// Takes no taps until it is over.
    void play(JobStrips::Timeline timeline, std::function<void()> over);

    std::optional<JobStrips> strips_;
    int job_ = 0;  ///< whose details show; 0 among the strips
    bool playing_ = false;
};

}  // namespace game::story
