/*
 * Lets the player look at five jobs and take one. A tap on a strip sets job_, fills the panel for
 * that job and runs the opening; closing runs the way back and puts job_ to 0 only when its
 * timeline is over. Both animations go through play(), which holds playing_ up meanwhile. The ids
 * of a job's tiers follow one another, so they are reckoned from the first tier's id. A
 * confirmation only sends the request; the screen ends when CHANGE_JOB_SUCCESS comes in.
 */
#include "app/module/story/calling/JobUIController.h"

#include <map>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Intro_Avatar.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/table/Tables.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/story/Options.h"

namespace game::story {

using namespace engine;

namespace {

constexpr int JOBS = JobStrips::JOBS, TIERS = 3, SKILLS = 3;
// Half a beat, 0.5 * 0.25 = 0.125. It is multiplied out here because play() scales only the starts
// of a timeline, not the durations inside its actions.
constexpr double INFO_SLIDE = 0.5 * JobStrips::BEAT;

/// The first tier of a job, in the leader's sex.
int64_t jobIdForJob(int job) { return requests::getJob(Job(job)); }

// Jobs count from 1 and the tables from 0, so job must be 1 to 5. Job 1 gives 300 for a woman and
// 350 for a man; job 4 gives 400 for both.
double leftOffsetOf(int job) {
    constexpr double MEN[] = {350, 350, 300, 400, 400}, WOMEN[] = {300, 400, 350, 400, 400};
    return (isFemale(ixo.user->leader.id) ? WOMEN : MEN)[job - 1];
}

double scaleOf(int64_t tier) {
    static const std::map<int64_t, double> LARGER{
        {11000002, 1.05}, {11100001, 1.05}, {11100002, 1.05}, {13100002, 1.05},
        {14000000, 1.05}, {12000002, 1.02}, {14100001, 1.02}, {14100002, 1.02},
        {14000001, 1.06}, {15000002, 1.06}, {15100002, 1.08}};
    return LARGER.contains(tier) ? LARGER.at(tier) : 1;
}

/// A tier that has no figure borrows the body of somebody else.
CharacterLook lookOfTier(int64_t tier, int64_t otherwise) {
    const auto* row = ixo.data->find<CharacterRow>(tier);
    // The star is that of the tier asked for, even when the body is borrowed.
    const int star = row ? row->Star_Level : 0;
    if (!isCharacterResExist(tier)) return {.id = otherwise, .star = star};
    const auto* worn = ixo.data->find<Intro_AvatarRow>(tier);
    if (!worn) return {.id = tier, .star = star};
    return {
        .id = tier, .star = star, .weapon = worn->Weapon, .wing = worn->Wing, .head = worn->Head};
}

}  // namespace

JobUIController::JobUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_job.png", .show_money = false}) {}

void JobUIController::viewDidLoad() {
    std::array<JobStrips::Look, JOBS> looks;
    for (int job = 1; job <= JOBS; ++job) {
        // Two steps on from the first tier, so each strip shows the job's third.
        looks[job - 1] = {jobIdForJob(job) + TIERS - 1, leftOffsetOf(job)};
        view().click(std::to_string(job), [this, job] { onJobClick(job); });
    }
    // The strips need the cards node, which is there only once the view is loaded; hence the
    // optional.
    strips_.emplace(view().get("cards"), looks);
    view().click("changeButton", [this] { onChangeClick(); });
    // Closing does nothing among the strips, so the bar stays away until a job has opened.
    hideNavi(0);
}

void JobUIController::onEnter() {
    ixo.evt->regist(this, CHANGE_JOB_SUCCESS, [this] { onChangeJobSuccess(); });
}

// ---- between the strips and a job --------------------------------------------------------------

void JobUIController::onJobClick(int job) {
    // job_ is set from the tap until the closing is over, so this refuses taps during both
    // animations too.
    if (job_) return;
    // Must come before loadJobInfo(), which takes the job from here.
    job_ = job;
    loadJobInfo();
    view().get("choices").setVisible(false);

    Node& info = view().get("ui.info");
    const Action slideIn =
        act::moveTo(INFO_SLIDE, {view().width() - info.width(), 0}).ease("backOut");
    JobStrips::Timeline timeline = strips_->opening(job_);
    // The panel sets off at beat 3.7 and needs half a beat, so it stands still at 4.2, just when
    // the opening is over.
    timeline.push_back({3.7, act::on(shared(&info), act::sequence(act::show(), slideIn))});
    timeline.push_back({3.7, act::call([this] { showNavi(INFO_SLIDE); })});
    play(std::move(timeline), [] {});
}

void JobUIController::onBtnCloseClick() {
    if (!job_ || playing_) return;
    hideNavi(INFO_SLIDE);
    const Action slideOut = act::moveTo(INFO_SLIDE, {view().width(), 0}).ease("backIn");
    // This slide runs beside the closing timeline, not in it: it is done after half a beat, while
    // the strips take 3.8.
    view().get("ui.info").run(act::sequence(slideOut, act::hide()));
    play(strips_->closing(job_), [this] {
        job_ = 0;
        view().get("choices").setVisible(true);
    });
}

void JobUIController::play(JobStrips::Timeline timeline, std::function<void()> over) {
    playing_ = true;
    // The timeline is a copy of its own, so its starts can be turned from beats into time in
    // place: 3.7 becomes 0.925.
    for (auto& [start, action] : timeline) start *= JobStrips::BEAT;
    // playing_ falls before over() is called, so over() may already start another timeline.
    view().run(act::sequence(act::at(timeline), act::call([this, over = std::move(over)] {
                                 playing_ = false;
                                 over();
                             })));
}

// ---- what a job is like ------------------------------------------------------------------------

void JobUIController::loadJobInfo() {
    const auto* row = ixo.data->find<CharacterRow>(jobIdForJob(job_));
    if (row) {
        view().get<Label>("ui.info.des").setText(ixo.string(row->CN_DES));
        // The tip is the text whose id comes right after the description's.
        view().get<Label>("ui.info.tip").setText(ixo.string(row->CN_DES.id + 1));
    }
    Node& sign = view().get("ui.info.attri.rect");
    // The same panel serves all jobs, so the icon of the job before has to go first.
    sign.removeChildren();
    ex::sprite(op().img("View/EventUI/job_icon_" + std::to_string(job_) + ".png").to(sign));
    createJobs();
    showSkills(row);
}

void JobUIController::createJobs() {
    // A tier without a figure shows the body of the tier before it, and the first tier falls back
    // on the leader's present one. If tiers 2 and 3 both lack a figure, both show tier 1's.
    int64_t shown = ixo.user->leader.id;
    for (int tier = 1; tier <= TIERS; ++tier) {
        const int64_t id = jobIdForJob(job_) + tier - 1;
        const CharacterLook look = lookOfTier(id, shown);
        shown = look.id;
        const std::string place = "ui.info.job_" + std::to_string(tier);
        Node& stand = view().get(place + ".char");
        stand.removeChildren();
        loadRole(look, Facing::RIGHT, stand, {.showBase = true, .onlyIdle = true})
            ->setScale(scaleOf(id));
        view()
            .get<Label>(place + ".name")
            .setText(
                ixo.text("event.calling_" + std::to_string(tier) + "_" + std::to_string(job_)));
    }
}

// Places 1 to 3 take the row's skills and place 4 the combo. A null row or a short list gives
// skill 0, which hides the button: with two skills, place 3 is hidden.
void JobUIController::showSkills(const CharacterRow* row) {
    const auto show = [&](int place, int64_t skill) -> common::SkillIcon& {
        common::SkillIcon& icon = common::skillIconIn(
            view().get("ui.info.skill_" + std::to_string(place)),
            {.data = {.id = skill, .rid = row ? row->ID : 0}, .enableTipOnScreen = true});
        icon.button().setVisible(skill != 0);
        return icon;
    };
    for (int i = 0; i < SKILLS; ++i)
        show(i + 1, row && i < std::ssize(row->Skill_List) ? row->Skill_List[i].id : 0)
            .otherBg("View/Common/other/common_item_icon_bg_shadow.png");
    common::SkillIcon& combo = show(SKILLS + 1, row ? row->Combo_Skill.id : 0);
    combo.otherBg("View/Common/other/common_skill_icon_bg_combo.png");
    combo.picture().setScale(0.9);
}

// ---- taking it ---------------------------------------------------------------------------------

void JobUIController::onChangeClick() {
    if (playing_) return;
    // The id is settled at the tap and copied into the answer, which then needs nothing from this
    // controller.
    const auto answered = [id = jobIdForJob(job_)](bool confirmed) {
        if (confirmed) requests::changeJob(id);
    };
    ixo.game->openUI(EVENT_JOB_CONFIRM, {ixo.text("common.are_you_sure"),
                                         ixo.text("event.ask_take_calling"), answered});
}

void JobUIController::onChangeJobSuccess() {
    // Unregistered first, so that a further success event doesn't end the screen a second time.
    ixo.evt->unregist(this, CHANGE_JOB_SUCCESS);
    // A copy, as the callback may do away with this controller while it runs. Where there is one,
    // it takes the place of close().
    const auto completed = arguments(EVENT_JOB).camplete_callback;
    completed ? completed() : close();
}

}  // namespace game::story
