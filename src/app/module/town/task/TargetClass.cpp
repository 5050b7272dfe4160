/*
 * Turns one target of a task into what the task screens show: title, progress, icon and a way to
 * get there. The kinds of target are rows of a table, found by the type string; TargetClass::of()
 * picks the row, joins the target's definition with the player's progress and fills in the texts.
 * The remaining methods read that row later. Stages, monsters and items are treated apart, as
 * their way leads to the detail popup and not to a function in the table.
 */
#include "app/module/town/task/TargetClass.h"

#include <algorithm>
#include <charconv>
#include <functional>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/task/Options.h"
#include "app/module/town/task/Ways.h"

namespace game::task {

// One row of the table below. The fields are filled by position, so a new one belongs at the end;
// those left out keep their defaults. A row without a title, count or way is valid, and the code
// that reads it checks for that.
struct TargetKind {
    enum Count { NONE, UP_TO, EXACTLY };
    using Title = std::function<std::string(const TaskTarget& target, const TaskNote& note)>;

    std::string_view type;
    TextName name = {};
    Title title = {};
    // UP_TO shows the number reached out of the number needed, EXACTLY shows only whether the two
    // are equal, and NONE shows no progress.
    Count count = NONE;
    const char* icon = "task_icon_event";  ///< monsters and items show their own
    // A plain function pointer, which is why the ways below are functions and templates and not
    // lambdas with captures.
    void (*go)() = nullptr;
    TextName wayName = {};
};

namespace {

// ---- Title lines

TargetKind::Title words(TextName text) {
    // The text is looked up when a title is built, not while the static table is being filled.
    return [text](const TaskTarget&, const TaskNote&) { return ixo.text(text); };
}

// Builds text, number, text: a target of 5 gives the first text, "5" and the ending. An empty
// first text is skipped, as for the stars of a stage, where the title starts with the number.
TargetKind::Title counted(TextName before, TextName after = "task.times_ending") {
    return [=](const TaskTarget& target, const TaskNote&) {
        return (before ? ixo.text(before) : "") + std::to_string(target.num) + ixo.text(after);
    };
}

std::string stageTitle(const TaskTarget&, const TaskNote& note) {
    // A note with a text of its own wins over the general line.
    return note.info ? ixo.string(note.info) : ixo.text("task.win_the_stage");
}

std::string monsterTitle(const TaskTarget& target, const TaskNote&) {
    const MonsterRow* monster = ixo.data->find<MonsterRow>(target.id);
    // An id without a row in the monster table leaves just the opening words.
    return ixo.text("task.monster_title") + (monster ? ixo.string(monster->NAME_ID) : "");
}

std::string itemTitle(const TaskTarget& target, const TaskNote&) {
    return ixo.text("task.find_before_item") + common::itemName(target.id);
}

/// The targets of the server's own tasks have a `name` in place of `desc`.
std::string ownTitle(const TaskTarget& target, const TaskNote&) {
    const std::string& words = target.desc.empty() ? target.name : target.desc;
    int64_t id = 0;
    // The text may be the number of a string. "200104" is read to its end and looked up; "12
    // wolves" stops after the 12 and is shown as it is. Where no number can be read or it
    // overflows, id stays 0 and the words are kept as well.
    const char* end = std::from_chars(words.data(), words.data() + words.size(), id).ptr;
    return id && end == words.data() + words.size() ? ixo.string(id, words) : words;
}

// ---- Ways

template <auto& SCREEN>
void open() {
    // The screen is a template argument, so each instance is a function without parameters and
    // fits TargetKind::go.
    ixo.game->openUI(SCREEN);
}

template <Growth TAB>
void leaderTab() {
    ixo.game->openUI(character::FOSTER, {.tab = TAB});
}

template <Growth TAB>
void petTab() {
    ixo.game->openUI(pet::PET_FOSTER, {.tab = TAB});
}

void equipment() { ixo.game->openUI(equip::EQUIP, {.selectChar = ixo.user->leader.id}); }
void campaign() { ixo.trigger->openPVE(); }

using enum TargetKind::Count;

// Stands in for types that the table does not know: no title, no progress, no way, and the event
// icon.
const TargetKind UNKNOWN;
// The types must differ, since the search takes the first match. TargetClass keeps a pointer to
// its row, which holds because the table is static and constant.
const TargetKind KINDS[] = {
    {"stage", "task.stage_title", stageTitle, UP_TO, "task_icon_stage"},
    {"monster", "task.monster_title", monsterTitle, UP_TO},
    {"item", "task.item_title", itemTitle, UP_TO},
    {"event", "task.event_title", ownTitle, NONE, "task_icon_event"},
    {"petlevel", "task.companions_title", words("task.raise_companions"), NONE,
     "task_icon_pet_levelup"},
    {"achievement", "task.achievement_title", words("task.complete_achievement"), NONE,
     "task_icon_chengjiu"},
    {"countskilllevel", "task.skills_title", words("task.raise_skills"), UP_TO,
     "task_icon_skill_levelup", leaderTab<Growth::SKILL>, "task.go_to_skills"},
    {"countequiplevel", "task.strengthening_title", words("task.strengthen_equipment"), UP_TO,
     "task_icon_qianghua", equipment, "task.go_to_strengthening"},
    {"countequipgrow", "task.refining_title", words("task.refine_equipment"), UP_TO,
     "task_icon_jinglian", equipment, "task.go_to_refining"},
    {"countpetlevel", "task.companion_levels_title", words("task.raise_companion_levels"), UP_TO,
     "task_icon_pet_levelup", petTab<Growth::LEVEL>, "task.go_to_companion_levels"},
    {"countpetstar", "task.companion_stars_title", words("task.raise_companion_stars"), UP_TO,
     "task_icon_pet_upstar", petTab<Growth::STAR>, "task.go_to_companion_stars"},
    {"countpetjobevolve", "task.companion_quality_title", counted("task.raise_companion_quality"),
     UP_TO, "task_icon_pet_levelup", petTab<Growth::QUALITY>, "task.go_to_companion_quality"},
    {"countroletalentlevel", "task.leader_talents_title", counted("task.raise_leader_talents"),
     UP_TO, "task_icon_skill_levelup", leaderTab<Growth::TALENT>, "task.go_to_leader_talents"},
    {"countpettalentlevel", "task.companion_talents_title", counted("task.raise_companion_talents"),
     UP_TO, "task_icon_skill_levelup", petTab<Growth::TALENT>, "task.go_to_companion_talents"},
    {"stagestar", "task.stars_title", counted({}, "task.stars_in_stage_ending"), EXACTLY,
     "task_icon_stage"},
    {"acstagenum", "common.fight_button", counted("task.win_campaign_fights"), UP_TO,
     "task_icon_stage", campaign, "task.go_to_campaign"},
    {"acrelic", "task.ruins_title", counted("task.explore_ruins"), UP_TO, "task_icon_stage",
     goToLastRuin, "task.go_to_ruins"},
    {"pvpcount", "task.arena_title", counted("task.fight_in_arena"), UP_TO, "pvp", open<pvp::PVP>,
     "task.go_to_arena"},
    {"actower", "task.tower_title", counted("task.climb_tower", "task.tower_floors_ending"), UP_TO,
     "task_icon_actower", open<tower::TOWER_ENTRY>, "task.go_to_tower"},
    {"acownboss", "task.trials_title", counted("task.face_devils"), UP_TO, "task_icon_acownboss",
     open<challenge::PVE_DEVIL_TRIALS_LEVEL>, "task.go_to_trials"},
    {"acteamboss", "task.city_defence_title", counted("task.defend_city"), UP_TO, "task_icon_team",
     open<groupbattle::GROUP_BATTLE>, "task.go_to_city_walls"},
    {"actalk", "task.chat_title", counted("task.say_something"), UP_TO, "task_icon_chat",
     open<chat::CHAT>, "task.go_to_chat"},
    {"jobevolvecount", "task.leader_quality_title", words("task.raise_leader_quality"), UP_TO,
     "task_icon_hero_evolve", open<character::CHARACTER>, "task.go_to_leader_quality"},
    {"ghpve", "task.guild_campaign_title"},
    {"acshare", "task.share_title", ownTitle, UP_TO, "task_icon_we", sharePicture,
     "task.share_a_picture"},
};

// For UP_TO, 7 of 5 reads "(5/5)", as the surplus is cut off. For EXACTLY with 3 needed, 3 gives
// "(1/1)", while 2 and 4 both give "(0/1)".
std::string progressText(TargetKind::Count count, int64_t has, int64_t needs) {
    if (count == NONE) return "";
    if (count == EXACTLY) return has == needs ? "(1/1)" : "(0/1)";
    return "(" + std::to_string(std::min(has, needs)) + "/" + std::to_string(needs) + ")";
}

// Searches by the number a target carries, not by its place in the list. The pointer leads into
// the given vector and lasts only while that is unchanged; null means there is no such number.
const TaskProgress* numbered(const std::vector<TaskProgress>& targets, int index) {
    const auto found = std::ranges::find(targets, index, &TaskProgress::index);
    return found == targets.end() ? nullptr : &*found;
}

}  // namespace

FullTask::FullTask(const TaskRecord& record) : record(record), detail(getTaskFullData(record)) {}

// Needs the target in both lists, in the definition for what is asked and in the record for how
// far the player is; if either lacks it, the result is empty. An unknown type is no failure and
// gets the UNKNOWN row.
std::optional<TargetClass> TargetClass::of(const FullTask& task, int targetIndex) {
    const TaskProgress* target = numbered(task.detail.targets, targetIndex);
    const TaskProgress* targeting = numbered(task.record.targeting, targetIndex);
    if (!target || !targeting) return {};
    const TargetKind* kind = std::ranges::find(KINDS, target->type, &TargetKind::type);
    const auto note = task.detail.target_froms.find(targetIndex);

    TargetClass shown;
    shown.kind_ = kind == std::end(KINDS) ? &UNKNOWN : kind;
    shown.title_ = task.detail.name;
    if (note != task.detail.target_froms.end()) shown.from_ = note->second;
    shown.taskId = task.record.id;
    shown.taskGuid = task.record.guid;
    shown.targetIndex = targetIndex;
    shown.target = *target;
    // Calling an empty std::function would throw, so a kind without a title leaves the name empty.
    if (shown.kind_->title) shown.name = shown.kind_->title(*target, shown.from_);
    // Both entries have a num: the record's is the number reached, the definition's the number
    // needed.
    shown.num = progressText(shown.kind_->count, targeting->num, target->num);
    // Taken from the record's own mark, not worked out from the two numbers.
    shown.done = targeting->is_completed;
    return shown;
}

std::string TargetClass::getTypeName() const { return kind_->name ? ixo.text(kind_->name) : ""; }

std::string TargetClass::getDesc() const { return from_.des ? ixo.string(from_.des) : ""; }

// Items and known monsters show their own icon. A monster missing from the table falls through to
// the picture of its kind, which for that row is the default one.
engine::NodePtr TargetClass::makeIcon() const {
    if (target.type == "item") return common::createItemIcon({.data = iconOf(target.id)});
    const auto* monster =
        target.type == "monster" ? ixo.data->find<MonsterRow>(target.id) : nullptr;
    if (monster)
        return common::createCharIcon(
            {.data = iconOf(monster->C_ID), .showJob = false, .hideQua = true});
    return ex::sprite(op().img("View/TaskUI2/icon/" + std::string(kind_->icon) + ".png"));
}

// These three types have no function in the table; hasWay() and go() rely on this test to send
// them to the detail popup.
bool TargetClass::liesInStages() const {
    return target.type == "stage" || target.type == "monster" || target.type == "item";
}

// Stays empty for stages, monsters and items even though hasWay() is true for them.
std::string TargetClass::wayName() const { return kind_->go ? ixo.text(kind_->wayName) : ""; }

bool TargetClass::hasWay() const { return kind_->go || liesInStages(); }

// Does nothing for a kind without a way, so it may be called without asking hasWay() first.
void TargetClass::go() const {
    if (liesInStages())
        ixo.game->openUI(TASK_TARGET_DETAIL, {.taskGuid = taskGuid, .targetIndex = targetIndex});
    else if (kind_->go)
        kind_->go();
}

}  // namespace game::task
