#include "app/module/guild/members/ApplyListUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/controls/Bright.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

/// What has come of an acceptance.
const Refusals OUTCOMES{{0, "guild.applicant_welcome"},
                        {1, "guild.applicant_joined_other"},
                        {2, "guild.applicant_changed_mind"},
                        {3, "guild.busy_defending"},
                        {OTHER_CODES, {}}};

}  // namespace

ApplyListUIController::ApplyListUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_applicants.png"}) {}

void ApplyListUIController::viewDidLoad() {
    list_ = &common::listIn<GuildApplicant>(view().get("list"),
                                            {.layout = "View/Guild/members/ApplicantCell.csb",
                                             .empty = ixo.text("guild.no_applicants")});
    list_->fill = [this](View& cell, const GuildApplicant& who, int) { fill(cell, who); };
    pager_.emplace(view(), view().get("pager"), [this](int step) { show(page_ + step); });
}

void ApplyListUIController::init() {
    data_.clear();
    page_ = 0;
    pageCount_ = 1;
    redraw(false);
    list_->setVisible(false);
    show(1);
}

void ApplyListUIController::onEnter() {
    ixo.evt->regist(this, GUILD_CHANGED, [this] { refresh(); });
}

void ApplyListUIController::refresh() {
    nextFrame("refresh", [this] { fetch(std::max(page_, 1)); });
}

void ApplyListUIController::show(int page) {
    if (pageCount_ <= 0) return;
    page = std::clamp(page, 1, pageCount_);
    if (page == page_) return;
    if (!data_.contains(page)) return fetch(page);
    page_ = page;
    redraw(false);
}

void ApplyListUIController::fetch(int page) {
    pb::GroupApplicantsReq req;
    req.set_page(page);
    nets.ask("guild.get.applicants", req,
             [self = shared(this), page](const pb::GroupApplicantsResp& resp) {
                 const int before = self->page_;
                 self->data_[page] = parseJoinList(resp.join_list());
                 self->pageCount_ = std::max(int(resp.total_page()), 0);
                 self->page_ = std::min(page, self->pageCount_);
                 self->redraw(self->page_ == before);
             });
}

void ApplyListUIController::redraw(bool keepPlace) {
    const auto shown = data_.contains(page_) ? data_.at(page_) : std::vector<GuildApplicant>();
    list_->setVisible(true);
    keepPlace ? list_->update(shown) : list_->show(shown);
    pager_->show(page_, pageCount_);
    write(view(), "lab_members",
          ixo.text("guild.members_of", summary().member, summary().people_max));
}

bool ApplyListUIController::isFull() { return summary().member >= summary().people_max; }

void ApplyListUIController::fill(View& cell, const GuildApplicant& applicant) {
    common::playerHeadIn(cell.get("head"), applicant);
    write(cell, "name", applicant.nickname);
    showPower(cell.get("power"), applicant.power);
    cell.click("btn_accept", [this, name = applicant.username] { decide(name, ACCEPT); });
    common::brightWhile(cell.get("btn_accept"), [] { return !isFull(); });
    cell.click("btn_refuse", [this, name = applicant.username] { decide(name, REFUSE); });
}

void ApplyListUIController::decide(const std::string& username, Decision decision) {
    if (decision == ACCEPT && isFull()) return ixo.game->showTip(ixo.text("guild.is_full"));
    pb::GroupHandleJoinReq req;
    req.set_username(username);
    req.set_type(decision);
    sendRequest("guild.join.handle", req, {},
                [self = shared(this), decision](const pb::GroupHandleJoinResp& resp) {
                    if (resp.has_group_info()) records().sync(parseGroup(resp.group_info()));
                    decision == ACCEPT ? tellRefusal(resp.code(), OUTCOMES)
                                       : ixo.game->showTip(ixo.text("guild.applicant_turned_down"));
                    if (self->inScene()) self->refresh();
                });
}

}  // namespace game::guild
