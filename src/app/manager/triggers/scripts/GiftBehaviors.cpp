// What stories hand to the player: a job, equipment, a pet, items, and the boxes that they come in.
#include "app/Registry.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/story/Options.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/rewards/StoryBox.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "engine/scene/Director.h"

namespace game::triggers {

namespace {

using namespace engine;

/// Needs the player's finger below the story's UI lock, which is lifted until he has answered.
template <class P = Unread>
class AskingBehavior : public TriggerBehavior<P> {
protected:
    /// Lifts the lock, and gives what puts it back and completes.
    std::function<void()> suspendLock(const char* reason) {
        reason_ = reason;
        suspension_ = this->event().locks.suspendUI(reason_);
        return this->whileAlive([this] {
            answered_ = true;
            AskingBehavior::update(0);
        });
    }
    /// The movie bars would cover the buttons of a screen below them; they come back with the lock.
    void suspendMovie() {
        TownStage& town = this->manager.town;
        inMovie_ = town.movie && town.scene();
        if (!inMovie_) return;
        town.setMovie(false);
        town.scene()->setMenuVisible(false);
    }
    bool answered() const { return answered_; }

    /// An unlock that is still in its delay would take the restored lock with it.
    void update(double) override {
        if (!answered_ || ixo.layers->unlockingUI()) return;
        if (inMovie_) this->manager.town.setMovie(true);
        this->event().locks.resumeUI(std::move(suspension_), reason_);
        this->setCompleted();
    }
    /// Cut short, it leaves the town as it is without a movie.
    void destroy() override {
        town::Scene* scene = this->manager.town.scene();
        if (inMovie_ && scene && !this->manager.town.movie) scene->setMenuVisible(true);
    }

private:
    const char* reason_ = "";
    HeldLocks::Suspension suspension_;
    bool answered_ = false, inMovie_ = false;
};

// ---- choices -----------------------------------------------------------------------------------

/// Its screen stays until the player has chosen: if something else closes it, it comes again.
template <class P>
class ChoiceBehavior : public AskingBehavior<P> {
protected:
    virtual Controller* open(std::function<void()> chosen) = 0;

    void ask(const char* reason) {
        chosen_ = this->suspendLock(reason);
        update(0);
    }

private:
    Controller* screen() const {
        const NodePtr screen = screen_.lock();
        return screen && screen->parent() ? static_cast<Controller*>(screen.get()) : nullptr;
    }
    void update(double seconds) override {
        AskingBehavior<P>::update(seconds);
        if (this->answered() || screen()) return;
        if (Controller* opened = open(chosen_)) screen_ = opened->weak_from_this();
    }
    void destroy() override {
        if (Controller* open = screen()) open->close();
        AskingBehavior<P>::destroy();
    }

    std::function<void()> chosen_;
    std::weak_ptr<Node> screen_;
};

class ChangeJobBehavior : public ChoiceBehavior<Unread> {
    void start() override {
        suspendMovie();
        ask("ChangeJobBehavior");
    }
    Controller* open(std::function<void()> chosen) override {
        return ixo.game->loadUI(story::EVENT_JOB, {std::move(chosen)});
    }
};

struct Offer {
    Offer() = default;
    explicit Offer(const StepCall& call) : equips(readParams<std::vector<int64_t>>(call)) {}
    void check() const {
        if (equips.empty() || std::ssize(equips) > story::EquipOptions::MOST)
            throw std::runtime_error("one to three pieces expected");
        for (const int64_t id : equips) ixo.data->get<EquipRow>(id);
    }
    std::vector<int64_t> equips;
};

class SelectEquipBehavior : public ChoiceBehavior<Offer> {
    void start() override { params().equips.empty() ? setCompleted() : ask("SelectEquipBehavior"); }
    Controller* open(std::function<void()> chosen) override {
        const auto submit = [&service = manager.service, chosen](int index) {
            service.event_submit_params = {index};
            chosen();
        };
        return ixo.game->openUI(
            story::EVENT_EQUIP, {.equips = params().equips, .callback = submit},
            {.uilayer = ixo.layers->topUILayer, .zorder = story::DEPTH::DIALOG});
    }
};

// ---- boxes -------------------------------------------------------------------------------------

struct Box {
    std::optional<int64_t> boxid;
    double x = 0;
    std::array<double, 2> y{};  ///< where it starts, and the ground
    bool touch = false;
    int boxtype = 1;     ///< there is only one
    double speed = 300;  ///< its flip-book has its own
    FIELDS(Box, boxid, x, y, touch, boxtype, speed)
};

class DropBoxBehavior : public AskingBehavior<Box> {
    static constexpr int DEPTH = 110;

    void start() override {
        town::Scene* scene = manager.town.scene();
        if (!scene) return setCompleted();
        const Box& p = params();
        const auto box = make<story::DropBoxController>(
            story::BoxOptions{p.x, p.y[0], p.y[1], p.touch, suspendLock("DropBoxBehavior")});
        manager.town.dropbox_pos = box->position();
        scene->roadLayer().add(box, DEPTH);
        if (p.boxid) manager.town.addBox(*p.boxid, box);
    }
};

struct LyingBox {
    int64_t boxid = 0;
    FIELDS(LyingBox, boxid)
};

class TouchBoxBehavior : public AskingBehavior<LyingBox> {
    void start() override {
        auto* box = dynamic_cast<story::StoryBox*>(manager.town.getBox(params().boxid));
        box ? box->touchBox(suspendLock("TouchBoxBehavior")) : setCompleted();
    }
};

// ---- what the last report has brought ----------------------------------------------------------

class GetPetBehavior : public AskingBehavior<> {
    void start() override {
        town::Scene* scene = manager.town.scene();
        const int64_t pet = std::exchange(manager.service.getpet_id, 0);
        if (!scene || !pet) return setCompleted();
        suspendMovie();
        showGainPetEffect(pet, scene->node(), suspendLock("GetPetBehavior"));
    }
};

/// An entry of a list; any other value stands for all its entries.
CellValue entryOf(const CellValue& value, size_t index) {
    if (!value.isList()) return value;
    CellParts entries(value);
    CellValue entry;
    for (size_t i = 0; i <= index; ++i)
        if (!entries.next(entry)) return CellValue();
    return entry;
}

/// One item, or with `more` several; each may be given once for every job.
struct Items {
    static constexpr size_t JOBS = 5;
    struct Manner {
        bool more = false;
        std::optional<std::array<double, 2>> pos;  ///< on the road
        FIELDS(Manner, more, pos)
    };

    Items() = default;
    explicit Items(const StepCall& call)
        : manner(readParams<Manner>(call.without("id").without("num"))) {
        const CellValue id = call.field("id"), num = call.field("num");
        const bool perJob = !manner.more || entryOf(id, 0).isList();
        for (size_t job = 0; job < JOBS; ++job) {
            std::vector<int64_t> ids;
            cells::read(perJob ? entryOf(id, job) : id, ids);
            const CellValue counts = perJob ? entryOf(num, job) : num;
            for (size_t i = 0; i < ids.size(); ++i)
                byJob[job].push_back({ids[i], entryOf(counts, i).whole().value_or(1)});
        }
    }
    const std::vector<ItemCount>& ofTheLeader() const {
        const auto* row = ixo.data->find<CharacterRow>(ixo.user->leader.id);
        const size_t job = row ? size_t(row->Job_Type) : 0;
        return byJob[job >= 1 && job <= JOBS ? job - 1 : 0];
    }

    Manner manner;
    std::array<std::vector<ItemCount>, JOBS> byJob;
};

/// Names items in toasts, and lets them fly into the bag of the town's menu.
class AddItemBehavior : public TriggerBehavior<Items> {
    using Menu = town::MenuUIController;
    static constexpr double APART = 0.1, FLIGHT = 0.5;
    static constexpr int DEPTH = 1000;

    Menu* menu() const { return dynamic_cast<Menu*>(manager.townMenu()); }

    void start() override {
        if (!menu() || params().ofTheLeader().empty()) return setCompleted();
        wasHidden_ = !menu()->menuVisible();
        inMovie_ = manager.town.movie;
        if (wasHidden_) menu()->setMenuVisible(true);
        update(0);
    }
    /// It watches the menu, which has only one callback, and ignores a click while it moves.
    void update(double) override {
        if (!menu()) return setCompleted();
        if (flying_ || menu()->moving()) return;
        menu()->nav_state() == Menu::NavState::CLOSED ? menu()->onMenuHandClick() : parsefly();
    }
    void parsefly() {
        flying_ = true;
        double start = 0;
        for (const ItemCount& item : params().ofTheLeader())
            timers().once(start += APART, [this, item] { fly(item); });
        timers().once(start + FLIGHT, completion());
    }
    void fly(const ItemCount& item) {
        if (!menu()) return;
        ixo.game->showTip(
            ixo.text("event.item_gained", formatText("[iii={1}]", item.id), item.count));
        const Vec2 from = takeStart(), way = menu()->getBagPoint() - from;
        common::createItemIcon(
            {.data = iconOf(item)},
            op().name("flyingItem").pos(from).z(DEPTH).to(ixo.layers->uiLayer->view()))
            ->run(act::sequence(
                act::parallel(act::bezierBy(FLIGHT, {50, 100}, way + Vec2{-100, 200}, way),
                              act::scaleTo(FLIGHT, 0.4), act::fadeOut(FLIGHT)),
                act::removeSelf()));
    }
    /// On the screen. Only the first item comes out of a box.
    Vec2 takeStart() const {
        std::optional<Vec2> onRoad = std::exchange(manager.town.dropbox_pos, std::nullopt);
        if (const auto& pos = params().manner.pos; pos && !onRoad) onRoad = {(*pos)[0], (*pos)[1]};
        return onRoad ? manager.town.scene()->roadLayer().toScreen(*onRoad) : director().centre();
    }
    /// A movie that has ended meanwhile has given the menu back for good.
    void destroy() override {
        if (wasHidden_ && inMovie_ == manager.town.movie && menu()) menu()->setMenuVisible(false);
    }

    bool wasHidden_ = false, inMovie_ = false, flying_ = false;
};

const Keywords gifts{
    keyword<ChangeJobBehavior>("changejob"), keyword<SelectEquipBehavior>("selectequip"),
    keyword<DropBoxBehavior>("dropbox"),     keyword<TouchBoxBehavior>("touchbox"),
    keyword<GetPetBehavior>("getpet"),       keyword<AddItemBehavior>("additem"),
};

}  // namespace

}  // namespace game::triggers
