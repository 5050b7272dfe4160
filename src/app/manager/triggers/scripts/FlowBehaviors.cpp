// What paces a story: waits, locks, the GO arrow, and screens that it opens.
#include <cmath>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/GuideListData.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/story/figures/CharacterNPC.h"

namespace game::triggers {

namespace {

// ---- waiting -----------------------------------------------------------------------------------

class WaitBehavior : public TriggerBehavior<double> {
    void start() override { timers().once(params(), completion()); }
};

// There is no event to hook into here, so the history is asked on each update. A guide that was
// already done before the step began completes it on the first one.
class GuideWaitBehavior : public TriggerBehavior<int64_t> {
    void start() override {}
    void update(double) override {
        if (ixo.user->guide.hasHistory(params())) setCompleted();
    }
};

struct Stretch {
    // The left end, then the right end; a leader who stands exactly on either counts as inside.
    std::array<double, 2> range{};
    FIELDS(Stretch, range)
};

/// Waits for the leader to stand in a stretch of the road.
class LeaderCheckBehavior : public TriggerBehavior<Stretch> {
    static constexpr double WORTH_AN_ARROW = 500;

    // For a stretch from 1000 to 1200, a leader at 300 is 700 short of it and gets the arrow at
    // 1000. One at 2000 is 800 past it and gets the arrow at 1200. One at 900 is near enough to
    // both ends to need none.
    void start() override {
        const story::CharacterNPC* leader = manager.town.master();
        // This doesn't complete the step: update() goes on waiting until there is a leader and he
        // is in place.
        if (!leader) return;
        const auto [min, max] = params().range;
        // The sign is kept on purpose: a leader to the right of `min` gives a negative number and
        // falls through to the test against `max`.
        if (min - leader->x() >= WORTH_AN_ARROW)
            manager.town.showGO(min);
        else if (std::abs(max - leader->x()) >= WORTH_AN_ARROW)
            manager.town.showGO(max);
    }
    void update(double) override {
        const story::CharacterNPC* leader = manager.town.master();
        const auto [min, max] = params().range;
        if (!leader || leader->x() < min || leader->x() > max) return;
        // Halts him inside the stretch; otherwise he could walk out of it again while the next
        // steps run.
        manager.town.stopMaster();
        setCompleted();
    }
};

// ---- leading the player ------------------------------------------------------------------------

/// A place or an NPC, false, or a record that holds only a tag.
struct GoParams {
    GoParams() = default;
    // A number becomes the target. The word false is recognised by the raw text of the call, and
    // anything else leaves both fields unset, so that act() turns to the tag.
    explicit GoParams(const StepCall& call)
        : target(call.value().real()), hide(call.params == "false") {}
    std::optional<double> target;
    bool hide = false;
};

// The first that applies wins: a target, then hiding, then the tag. A tag whose step is no
// GoTarget, or isn't found, leaves the arrow as it was.
class GOBehavior : public InstantBehavior<GoParams> {
    void act() override {
        if (params().target) return manager.town.showGO(*params().target);
        if (params().hide) return manager.town.hideGO();
        if (tag().empty()) return;
        // This step carries the same tag as the one it looks for, so it passes itself along with
        // the search.
        if (auto* talk = dynamic_cast<GoTarget*>(event().getBehaviorByTag(tag(), this))) {
            GoTarget::Go go = talk->getGO();
            // showGO() takes places and NPCs through the same number, hence the cast. The talk's
            // action goes with the arrow.
            manager.town.showGO(double(go.npc), std::move(go.doGO));
        }
    }
};

class LockMoveBehavior : public InstantBehavior<bool> {
    // The leader is stopped in both cases, also when the lock is lifted. Setting the lock alone
    // would say nothing about a walk that is already under way.
    void act() override {
        manager.town.stopMaster();
        manager.town.lockMasterMove = params();
    }
};

/// false takes a lock, a number releases all, anything else one.
struct TouchParams {
    TouchParams() = default;
    // The value reads as whether touching is allowed: false locks, true releases one lock, and a
    // number such as 1 releases all.
    explicit TouchParams(const StepCall& call)
        : lock(call.params == "false"), fully(call.value().real()), keyword(call.keyword) {}
    bool lock = false, fully = false;
    std::string_view keyword;
};

// One class serves both kinds of lock, and battle and campsite alike. The locks are kept by the
// event and not by the step, so one step can take a lock that a later one releases.
template <HeldLocks::Kind KIND>
class TouchBehavior : public InstantBehavior<TouchParams> {
    void act() override {
        const std::string_view keyword = params().keyword;
        // The keyword gives the reason: b_touch becomes battle.touch, and uitouch becomes
        // campsite.uitouch. Locking and unlocking build it in the same way, so a script should
        // release with the keyword it has locked with.
        const std::string reason = keyword.starts_with("b_")
                                       ? "battle." + std::string(keyword.substr(2))
                                       : "campsite." + std::string(keyword);
        HeldLocks& locks = event().locks;
        params().lock ? locks.lock(KIND, reason) : locks.unlock(KIND, reason, params().fully);
    }
};
using TouchScreenBehavior = TouchBehavior<HeldLocks::SCREEN>;
using TouchUIBehavior = TouchBehavior<HeldLocks::UI>;

// ---- screens -----------------------------------------------------------------------------------

struct ModuleParams {
    int id = 0;
    bool trans = false;
    FIELDS(ModuleParams, id, trans)

    void check() const {
        // An id without a path is refused with an exception, so a mistyped page shows up as an
        // error in the script.
        if (GuideHelper::path(id).empty()) throw std::runtime_error("no such page");
    }
};

class OpenModuleBehavior : public InstantBehavior<ModuleParams> {
    void act() override { GuideHelper::openModule(params().id, params().trans); }
};

class SummonBehavior : public InstantBehavior<> {
    void act() override { ixo.game->openUI(summon::SUMMON); }
};

/// Battles are only ever entered by the player.
class StartBattleBehavior : public InstantBehavior<> {
    void act() override {}
};

// The b_ words share their classes with the plain ones and differ only in the reason they lead to.
// Both spellings of startbattle are accepted, and scripts depend on these exact words.
const Keywords flow{
    keyword<WaitBehavior>("wait"),
    keyword<GuideWaitBehavior>("guidewait"),
    keyword<LeaderCheckBehavior>("leadcheck"),
    keyword<GOBehavior>("go"),
    keyword<LockMoveBehavior>("lockmove"),
    keyword<TouchScreenBehavior>("touch"),
    keyword<TouchUIBehavior>("uitouch"),
    keyword<TouchScreenBehavior>("b_touch"),
    keyword<TouchUIBehavior>("b_uitouch"),
    keyword<OpenModuleBehavior>("openmodule"),
    keyword<SummonBehavior>("gacha"),
    keyword<StartBattleBehavior>("startbattle"),
    keyword<StartBattleBehavior>("startbatttle"),
};

}  // namespace

}  // namespace game::triggers
