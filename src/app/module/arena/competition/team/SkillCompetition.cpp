/*
 * Draws team skills as icons with names, and runs the pop-up in which the captain exchanges one.
 * The pop-up remembers the skill it was opened with in previous_ and the one being looked at in
 * current_. A touch on an item of its list travels as COMPETITION_CHECK_SKILL to choose(), and
 * select() sends the team's whole skill list with the one replaced by the other. After a change
 * the exit event makes the team screen fetch its data again.
 */
#include "app/module/arena/competition/team/SkillCompetition.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/arena/Team_Fight_Skill.h"
#include "app/config/battle/Skill.h"
#include "app/config/table/Tables.h"
#include "app/events/ArenaEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/SkillTip.h"
#include "app/services/heroes/SkillManager.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double CAPTION_ROOM = 124, SKILL_NAME_ROOM = 270;
constexpr Color PALE{239, 233, 250};

// Guards the lookups below: 0 and ids missing from the table give an empty name and an icon that
// is just its background.
bool isKnown(int64_t id) { return ixo.data->find<SkillRow>(id); }

std::string nameOf(int64_t id) { return isKnown(id) ? skill::getSkillCName(id) : ""; }

common::SkillIcon& showIcon(Node& holder, int64_t id) {
    return common::skillIconIn(holder,
                               {.data = {.id = isKnown(id) ? id : 0}, .showBgIfNoData = true});
}

}  // namespace

SkillCompetition::SkillCompetition(TeamSkillOptions options) : View("View/Pvp2UI/TeamSkill.csb") {
    get("btn_skill").setTouch(options.isenable);
    get("exchange").setVisible(options.isshowex);
}

void SkillCompetition::setData(int64_t id, Touched cb) {
    showIcon(get("holder"), id);
    write(*this, "lab_skill", nameOf(id), CAPTION_ROOM);
    // An item built without isenable gets no handler at all. The constructor's setTouch() is what
    // is read back here.
    if (!get("btn_skill").touch()) return;
    click("btn_skill",
          [this, id, cb] { cb ? cb(*this, id) : ixo.evt->post(COMPETITION_CHECK_SKILL, {id}); });
}

void SkillCompetition::setSelete(bool selected) {
    // The icon is made by showIcon() in setData(), so setData() has to come first, as the list's
    // fill does it.
    common::childOf<common::SkillIcon>(get("holder"))->select(selected);
}

// ---- The pop-up

void SkillCompetitionPop::viewDidLoad() {
    list_ = &common::listIn<int64_t, Choice>(view().get("list"), {.columns = 3});
    list_->fill = [this](Choice& item, int64_t id, int) {
        item.setData(id);
        item.setSelete(id == current_);
        item.setClick(std::ranges::count(competition().team.skill_list, id));
    };
    view().click("btn_select", [this] { select(); });
}

void SkillCompetitionPop::init() {
    std::vector<int64_t> skills;
    for (const auto& row : ixo.data->all<Team_Fight_SkillRow>()) skills.push_back(row.Skill);
    std::ranges::sort(skills);
    // The id of the opened slot, 0 if that slot was empty.
    previous_ = arguments(SKILL_COMPETITION).id;
    changed_ = false;
    view().get("btn_select").setVisible(competition().checkIsLeader());
    // Shows the opened skill, or for an empty slot the lowest id: opened with 0 and the skills 5
    // and 9, it shows 5. Without any skills it stays 0. It must run before show(), which moves the
    // vector away and whose items compare themselves with current_.
    choose(previous_ || skills.empty() ? previous_ : skills.front());
    list_->show(std::move(skills));
}

void SkillCompetitionPop::onEnter() {
    ixo.evt->regist(this, COMPETITION_CHECK_SKILL,
                    [this](const SkillTouched& touched) { choose(touched.id); });
}

void SkillCompetitionPop::onExit() {
    if (changed_) ixo.evt->post(COMPETITION_SELECTE_SKILL);
}

void SkillCompetitionPop::choose(int64_t id) {
    current_ = id;
    showIcon(view().get("chosen"), id);
    write(view(), "lab_name", nameOf(id), SKILL_NAME_ROOM);
    Node& description = view().get("description");
    // Each choice adds a new text node, so the previous one has to go first. An unknown skill
    // leaves the box empty.
    description.removeChildren();
    if (isKnown(id))
        ex::text(op().size(description.width(), 0)
                     .space(5)
                     .anchor(LEFT_TOP)
                     .pos(0, description.height())
                     .str(common::skillDescription(id, 0, 1, PALE, 21))
                     .to(description));
    list_->redraw();
}

std::vector<int64_t> SkillCompetitionPop::skillsWithChoice() const {
    std::vector<int64_t> skills = competition().team.skill_list;
    // Fills the list up with zeros so that empty slots can be found as well. With the team's {7},
    // previous_ 0 and current_ 9, {7, 0} becomes {7, 9}; with previous_ 7 it becomes {9, 0}. If
    // previous_ isn't in the list, nothing is replaced.
    skills.resize(COMPETITION_SKILLS);
    if (const auto slot = std::ranges::find(skills, previous_); slot != skills.end())
        *slot = current_;
    return skills;
}

void SkillCompetitionPop::select() {
    std::vector<int64_t> skills = skillsWithChoice();
    // Catches a skill that the other slot already holds, such as 7 chosen for the empty slot of
    // {7, 0}. The zeros go after this comparison, which needs both slots, and are not sent.
    if (skills[0] == skills[1]) return ixo.game->showTip(ixo.text("competition.skill_taken"));
    std::erase(skills, 0);
    pb::TeamFightSelectSkillReq req;
    req.mutable_skill_list()->Add(skills.begin(), skills.end());
    sendRequest("competition.select.skill", req, {.button = &view().get("btn_select")},
                [self = shared(this)](const pb::TeamFightSelectSkillResp& resp) {
                    competition().parseOwn(resp);
                    self->list_->redraw();
                    self->previous_ = self->current_;
                    self->changed_ = true;
                    // If the pop-up was left before the reply, its onExit() ran while changed_ was
                    // still false and posted nothing. Calling it again here lets the team screen
                    // hear of the change.
                    self->inScene() ? self->close() : self->onExit();
                });
}

}  // namespace game::competition
