#include "app/module/town/task/TargetClass.h"

#include <algorithm>
#include <charconv>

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

struct TargetKind {
    enum Count { NONE, UP_TO, EXACTLY };
    using Title = std::string (*)(const TaskTarget& target, const TaskNote& note);

    std::string_view type;
    int64_t name = 0;
    Title title = nullptr;
    Count count = NONE;
    const char* icon = "task_icon_event";  ///< monsters and items show their own
    void (*go)() = nullptr;
    int64_t wayName = 0;
};

namespace {

// ---- Title lines

template <int64_t TEXT>
std::string words(const TaskTarget&, const TaskNote&) {
    return ixo.string(TEXT);
}

template <int64_t BEFORE, int64_t AFTER = 600155>
std::string counted(const TaskTarget& target, const TaskNote&) {
    return (BEFORE ? ixo.string(BEFORE) : "") + std::to_string(target.num) + ixo.string(AFTER);
}

std::string stageTitle(const TaskTarget&, const TaskNote& note) {
    return note.info ? ixo.string(note.info) : ixo.string(600009);
}

std::string monsterTitle(const TaskTarget& target, const TaskNote&) {
    const MonsterRow* monster = ixo.data->find<MonsterRow>(target.id);
    return ixo.string(600131) + (monster ? ixo.string(monster->NAME_ID) : "");
}

std::string itemTitle(const TaskTarget& target, const TaskNote&) {
    return ixo.string(600153) + common::itemName(target.id);
}

/// The targets of the server's own tasks have a `name` in place of `desc`: words, or their id.
std::string ownTitle(const TaskTarget& target, const TaskNote&) {
    if (target.desc) return ixo.string(target.desc);
    const std::string& name = target.name;
    int64_t id = 0;
    const char* end = std::from_chars(name.data(), name.data() + name.size(), id).ptr;
    return id && end == name.data() + name.size() ? ixo.string(id, name) : name;
}

// ---- Ways

template <auto& SCREEN>
void open() {
    ixo.game->openUI(SCREEN);
}

template <int TAB>
void leaderTab() {
    ixo.game->openUI(character::FOSTER, {.index = TAB});
}

template <int TAB>
void petTab() {
    ixo.game->openUI(pet::PET_FOSTER, {.index = TAB});
}

void equipment() { ixo.game->openUI(equip::EQUIP, {.selectChar = ixo.user->leader.id}); }
void campaign() { ixo.trigger->openPVE(); }

using enum TargetKind::Count;

constexpr TargetKind UNKNOWN;
constexpr TargetKind KINDS[] = {
    {"stage", 600130, stageTitle, UP_TO, "task_icon_stage"},
    {"monster", 600131, monsterTitle, UP_TO},
    {"item", 600132, itemTitle, UP_TO},
    {"event", 600133, ownTitle, NONE, "task_icon_event"},
    {"petlevel", 600134, words<600010>, NONE, "task_icon_pet_levelup"},
    {"achievement", 600135, words<600011>, NONE, "task_icon_chengjiu"},
    {"countskilllevel", 600136, words<600012>, UP_TO, "task_icon_skill_levelup", leaderTab<2>,
     100009187},
    {"countequiplevel", 600137, words<600013>, UP_TO, "task_icon_qianghua", equipment, 100009188},
    {"countequipgrow", 600138, words<600014>, UP_TO, "task_icon_jinglian", equipment, 100009189},
    {"countpetlevel", 600139, words<600015>, UP_TO, "task_icon_pet_levelup", petTab<2>, 100009190},
    {"countpetstar", 600140, words<600016>, UP_TO, "task_icon_pet_upstar", petTab<4>, 100009192},
    {"countpetjobevolve", 600141, counted<600154>, UP_TO, "task_icon_pet_levelup", petTab<1>,
     100009177},
    {"countroletalentlevel", 600142, counted<600156>, UP_TO, "task_icon_skill_levelup",
     leaderTab<4>, 100009178},
    {"countpettalentlevel", 600143, counted<600157>, UP_TO, "task_icon_skill_levelup", petTab<5>,
     100009179},
    {"stagestar", 600144, counted<0, 600158>, EXACTLY, "task_icon_stage"},
    {"acstagenum", 600145, counted<600162>, UP_TO, "task_icon_stage", campaign, 100009180},
    {"acrelic", 600146, counted<600163>, UP_TO, "task_icon_stage", goToLastRuin, 100009181},
    {"pvpcount", 600147, counted<600164>, UP_TO, "pvp", open<pvp::PVP>, 100009182},
    {"actower", 600148, counted<600165, 600166>, UP_TO, "task_icon_actower",
     open<tower::TOWER_ENTRY>, 100009183},
    {"acownboss", 600149, counted<600167>, UP_TO, "task_icon_acownboss",
     open<challenge::PVE_DEVIL_TRIALS_LEVEL>, 100009184},
    {"acteamboss", 600150, counted<600168>, UP_TO, "task_icon_team",
     open<groupbattle::GROUP_BATTLE>, 100009185},
    {"actalk", 600151, counted<600169>, UP_TO, "task_icon_chat", open<chat::CHAT>, 100009186},
    {"jobevolvecount", 600152, words<600170>, UP_TO, "task_icon_hero_evolve",
     open<character::CHARACTER>, 100009191},
    {"ghpve", 600234},
    {"acshare", 600251, ownTitle, UP_TO, "task_icon_we", sharePicture, 600252},
};

std::string progressText(TargetKind::Count count, int64_t has, int64_t needs) {
    if (count == NONE) return "";
    if (count == EXACTLY) return has == needs ? "(1/1)" : "(0/1)";
    return "(" + std::to_string(std::min(has, needs)) + "/" + std::to_string(needs) + ")";
}

const TaskProgress* numbered(const std::vector<TaskProgress>& targets, int index) {
    const auto found = std::ranges::find(targets, index, &TaskProgress::index);
    return found == targets.end() ? nullptr : &*found;
}

}  // namespace

FullTask::FullTask(const TaskRecord& record) : record(record), detail(getTaskFullData(record)) {}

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
    if (shown.kind_->title) shown.name = shown.kind_->title(*target, shown.from_);
    shown.num = progressText(shown.kind_->count, targeting->num, target->num);
    shown.done = targeting->is_completed;
    return shown;
}

std::string TargetClass::getTypeName() const { return kind_->name ? ixo.string(kind_->name) : ""; }

std::string TargetClass::getDesc() const { return from_.des ? ixo.string(from_.des) : ""; }

engine::NodePtr TargetClass::makeIcon() const {
    if (target.type == "item") return common::createItemIcon({.data = iconOf(target.id)});
    const auto* monster =
        target.type == "monster" ? ixo.data->find<MonsterRow>(target.id) : nullptr;
    if (monster)
        return common::createCharIcon(
            {.data = iconOf(monster->C_ID), .showJob = false, .hideQua = true});
    return ex::sprite(op().img("View/TaskUI2/icon/" + std::string(kind_->icon) + ".png"));
}

bool TargetClass::liesInStages() const {
    return target.type == "stage" || target.type == "monster" || target.type == "item";
}

std::string TargetClass::wayName() const { return kind_->go ? ixo.string(kind_->wayName) : ""; }

bool TargetClass::hasWay() const { return kind_->go || liesInStages(); }

void TargetClass::go() const {
    if (liesInStages())
        ixo.game->openUI(TASK_TARGET_DETAIL, {.taskGuid = taskGuid, .targetIndex = targetIndex});
    else if (kind_->go)
        kind_->go();
}

}  // namespace game::task
