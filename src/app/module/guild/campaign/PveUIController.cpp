/*
 * Shows the chapters of the campaign as buttons, with the progress of each and of the whole, and
 * opens the map of the chosen one. Chapters are handled by number, counted from 1, which serves as
 * the position in the table and as the suffix of the button's name; the map and the campaign data
 * go by the chapter's ID instead. Opening draws what the records already hold and draws again when
 * the reply comes. Guild events and the closing of the map refresh the numbers without touching
 * the selection.
 */
#include "app/module/guild/campaign/PveUIController.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/campaign/Campaign.h"

namespace game::guild {

using namespace engine;

namespace {

const Table<Fortress_ghRow>& chapters() { return ixo.data->all<Fortress_ghRow>(); }

// Number 1 is row 0. Zero and numbers past the end give null, which is also what ends the loops
// over the chapters.
const Fortress_ghRow* chapterAt(int number) {
    return number >= 1 && size_t(number) <= chapters().size() ? &chapters()[size_t(number - 1)]
                                                              : nullptr;
}

}  // namespace

PveUIController::PveUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_pve.png",
                     .show_money = false,
                     .show_help = true}) {}

void PveUIController::viewDidLoad() {
    view().click("btn_enter", [this] { enter(); });
}

void PveUIController::init() {
    // Runs at once with the data at hand, and once more when the fetched data has arrived.
    const auto show = [this] {
        const int wanted = arguments(GUILD_PVE).select;
        view().get("scroll").setVisible(records().pve.has_value());
        refresh();
        // Without campaign data nothing is selected, which is number 0. Otherwise the chapter from
        // the arguments wins, even a locked one, and 0 there asks for the last open one.
        select(!records().pve ? 0 : wanted ? wanted : lastOpenChapter());
    };
    show();
    if (records().inGuild())
        records().fetchPveData(weakly(this, [show](const GuildCampaign&) { show(); }), true);
}

void PveUIController::onEnter() {
    for (const Event<>& event : {GUILD_DATA_CHANGED, GUILD_INBATTLE_CHANGED})
        ixo.evt->regist(this, event, [this] { refresh(); });
}

void PveUIController::onBtnHelpClick() { ixo.game->openUI(common::GUILD_PVE_RULER); }

Node* PveUIController::buttonOf(int chapter) const {
    return view().find(formatText("btn_{1}", chapter));
}

// Goes through the whole table and doesn't stop at a locked chapter: with 1, 2 and 4 open the
// result is 4. It is 0 if none is open.
int PveUIController::lastOpenChapter() const {
    int last = 0;
    for (int number = 1; const Fortress_ghRow* chapter = chapterAt(number); ++number)
        if (buttonOf(number) && !isAreaLocked(campaign(), *chapter)) last = number;
    return last;
}

void PveUIController::refresh() {
    int finished = 0;
    size_t stages = 0;
    for (int number = 1; const Fortress_ghRow* chapter = chapterAt(number); ++number) {
        Node* button = buttonOf(number);
        // A chapter without a button is left out of both totals too, so the finished count and the
        // number of stages cover the same chapters.
        if (!button) continue;
        showChapter(number, *chapter, *button);
        finished += getFortressProcess(campaign(), chapter->ID);
        stages += chapter->STAGE_LIST.size();
    }
    write(view(), "lab_total_process", ixo.text("guild.campaign_progress", finished, stages));
    write(view(), "lab_times", fightsLeft());
}

void PveUIController::showChapter(int number, const Fortress_ghRow& chapter, Node& button) {
    const bool locked = isAreaLocked(campaign(), chapter);
    ex::set(button.get("view"), op().img(formatText("View/Guild/pve/chapter/{1}.jpg", chapter.ID)));
    common::setGrayed(button.get("view"), locked);
    button.get("lock").setVisible(locked);
    button.get<Label>("name").setText(ixo.string(chapter.NAME_ID));
    button.get<Label>("process").setText(locked ? ixo.text("guild.campaign_area_locked")
                                                : chapterProgress(chapter));
    // The handler keeps the lock as it was at this drawing. A chapter that opens later can be
    // selected after the next refresh(), which sets the handler anew.
    view().clicks().setClick(button, [this, number, locked] {
        locked ? ixo.game->showTip(ixo.text("common.cannot_go_there_yet")) : select(number);
    });
}

void PveUIController::select(int number) {
    // The old mark has to go first, since selected_ is overwritten on the next line and the old
    // button is found through it.
    if (Node* before = buttonOf(selected_)) before->get("select").setVisible(false);
    if (Node* button = buttonOf(selected_ = number)) button->get("select").setVisible(true);
    const Fortress_ghRow* chapter = chapterAt(number);
    write(view(), "lab_des", chapter ? ixo.string(chapter->Down_String) : "");
}

void PveUIController::enter() {
    const Fortress_ghRow* chapter = chapterAt(selected_);
    // Nothing is selected as long as the campaign data hasn't come.
    if (!chapter) return;
    // The map names a chapter by ID, while select() wants its number, hence the search. An ID that
    // isn't in the table leaves the selection as it was.
    const auto follow = [this](int64_t fortress) {
        for (int number = 1; const Fortress_ghRow* each = chapterAt(number); ++number)
            if (each->ID == fortress) select(number);
    };
    ixo.game->openUI(GUILD_PVE_MAP, {.fortress = chapter->ID, .onSelect = weakly(this, follow)},
                     {.closeCallBack = weakly(this, [this] { refresh(); })});
}

}  // namespace game::guild
