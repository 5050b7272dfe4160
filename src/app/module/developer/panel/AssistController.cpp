/*
 * Fills the developer panel with rows of shortcuts, each a label, an action and perhaps an icon.
 * The builder functions make the shortcuts for levels, jobs and chapters, and fillRow() puts them
 * in a sideways list whose cells close the panel and then act. A typed command goes through
 * sendCommand() instead. The actions either ask the server for a change or, for visiting a
 * chapter, change the campsite held here.
 */
#include "app/module/developer/panel/AssistController.h"

#include "app/Registry.h"
#include "app/config/story/EventConfigure.h"
#include "app/config/town/TownRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/developer/panel/DeveloperCommands.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"

namespace game::developer {

using namespace engine;

namespace {

using Shortcuts = std::vector<AssistController::Shortcut>;

constexpr int RANKS = 4, CHAPTERS = 16;

Shortcuts levels() {
    Shortcuts row;
    for (const int count : {1, 5, 10, 20, 50})
        row.push_back({ixo.text("menu.assist_levels", count), [count] { gm_levelUp(count); }});
    return row;
}

Shortcuts jobs() {
    constexpr std::pair<Job, const char*> JOBS[] = {
        {Job::WARRIOR, "menu.assist_warrior"}, {Job::MAGE, "menu.assist_mage"},
        {Job::THIEF, "menu.assist_thief"},     {Job::MINISTER, "menu.assist_minister"},
        {Job::ARCHER, "menu.assist_archer"},
    };
    Shortcuts row;
    // Rank is the outer loop, so all five jobs of one rank stand together, 4 * 5 = 20 shortcuts in
    // all. The label counts ranks from 1, while the job id adds them from 0.
    for (int quality = 0; quality < RANKS; ++quality)
        for (const auto& [job, words] : JOBS)
            row.push_back({ixo.text(words, quality + 1),
                           [job = job, quality] {
                               requests::changeJob(requests::getJob(job) + quality, true);
                           },
                           formatText("View/Common/img/common_img_job_{1}.png", int(job))});
    return row;
}

// Chapters count from 1 to CHAPTERS inclusive. The action is a plain function, and each shortcut
// keeps its own copy of the chapter number.
Shortcuts chapters(const char* words, void (*act)(int chapter)) {
    Shortcuts row;
    for (int chapter = 1; chapter <= CHAPTERS; ++chapter)
        row.push_back({ixo.text(words, chapter), [act, chapter] { act(chapter); }});
    return row;
}

void visit(int chapter) {
    // Changes the role data on this side alone; no request is sent here for the campsite.
    ixo.user->role.campsite = defaultCampsite(*ixo.data, chapter);
    preloadMain();
}

void skip(int chapter) {
    // Moves campaign and story together: the last stage of the chapter goes with the last event of
    // its campsite.
    gm_skipToStage(getChapterLastStage(*ixo.data, chapter),
                   EventConfigure(*ixo.data).getCampsiteLastID(chapter));
}

}  // namespace

void AssistController::viewDidLoad() {
    fillRow("funcNode", levels());
    fillRow("jobNode", jobs());
    fillRow("campNode", chapters("menu.assist_chapter", developer::visit));
    fillRow("eventNode", chapters("menu.assist_skip", skip));
    view().click("cmdButton", [this] { sendCommand(); });
    view().click("closeButton", [this] { popSelf(); });
}

void AssistController::fillRow(const char* holder, std::vector<Shortcut> shortcuts) {
    auto& list = common::listIn<Shortcut>(
        view().get(holder), {.layout = "View/Main/AssistCell.csb", .gap = 0, .sideways = true});
    list.fill = [this](View& cell, const Shortcut& shortcut, int) {
        cell.get<Button>("button").setTitle(shortcut.label);
        // Only the jobs bring an icon; the other cells keep the picture of the layout.
        if (!shortcut.icon.empty()) cell.get<Sprite>("icon").setPicture(shortcut.icon);
        cell.click("button", [this, act = shortcut.act] {
            // The click handler owns act and goes with the button, so the copy must be made before
            // popSelf() and called after it.
            const auto then = act;  // closing frees the button
            popSelf();
            then();
        });
    };
    list.show(std::move(shortcuts));
}

void AssistController::sendCommand() {
    const std::string command = view().get<TextField>("cmdInput").text();
    // An empty command shows a hint and leaves the panel open.
    if (command.empty()) return ixo.game->showTip(ixo.text("menu.assist_no_command"));
    gm_cmd(command);
    popSelf();
}

}  // namespace game::developer
