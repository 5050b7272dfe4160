/*
 * Turns taps, events and replies into one value, lag_, from which update() decides in each frame
 * how much to draw anew. A tap on a hero or a slot ends in selectionChanged, which tells the tabs
 * built so far and draws at once; events about the records just raise the lag for the next frame.
 * Dressing runs through change, whose reply comes back to onEquip. viewDidLoad has to come before
 * init, which needs the list and the tab bar.
 */
#include "app/module/goods/equip/EquipUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/components/figures/Character.h"
#include "app/config/FunctionIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/SceneManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/CardTab.h"
#include "app/module/goods/equip/DestinyTab.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/EquipRequests.h"
#include "app/module/goods/equip/StrengthenTab.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/ReminderChecker.h"
#include "app/services/town/MainService.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

// Gives the constructors of the tabs one signature, so that TABS can hold them as plain function
// pointers.
template <class Tab>
std::shared_ptr<EquipTab> makeTab(EquipUIController& screen) {
    return std::make_shared<Tab>(screen);
}

// Tabs count from 1, as the tab bar and the nodes "tab_1" and so on do, so an index into TABS or
// tabs_ is the number less one.
enum TabNumber { STRENGTHEN = 1, CARD, DESTINY };
// The order must follow TabNumber, and tabs_ needs a place for each row. A name is what
// EquipOptions::selectTab is compared with.
constexpr struct {
    std::string_view name;
    TextName label;
    const char* title;
    std::shared_ptr<EquipTab> (*make)(EquipUIController&);
} TABS[] = {
    {"strengthen", "common.strengthen_word", "View/EquipUI/title_strengthen.png",
     makeTab<StrengthenTab>},
    {"card", "goods.card_word", "View/EquipUI/title_card.png", makeTab<CardTab>},
    {"destiny", "equip.destiny_tab", "View/EquipUI/title_destiny.png", makeTab<DestinyTab>},
};

// ROW_HEIGHT has to match the height of a hero's cell, since reload turns rows into a scroll
// distance with it.
constexpr double ROW_HEIGHT = 100, CHOOSE_SEAT_AFTER = 0.1, ROW_NAME_ROOM = 290;

// A hero without a row counts as GENERAL, which also brings him the special treatment of an empty
// weapon slot.
Job jobOf(const CharacterRecord& hero) {
    const CharacterRow* row = getCharacterRow(hero.id);
    return row ? row->Job_Type : Job::GENERAL;
}

/// The leader, the campaign's team and the other pets, each group by power.
std::vector<int64_t> listedHeroes() {
    std::vector<int64_t> pets;
    // Pets without a row, or whose row doesn't have Show set, are left out. rowOf then gives -1
    // for them, and init opens with nobody selected.
    for (const CharacterRecord& pet : ixo.user->pets.list)
        if (const CharacterRow* row = getCharacterRow(pet.id); row && row->Show)
            pets.push_back(pet.id);
    std::vector<int64_t> heroes = ixo.user->pets.sort(pets, PetListData::Order::FORMATION).pets;
    heroes.insert(heroes.begin(), LEADER);
    return heroes;
}

Node& slotOf(const View& view, int seat) { return view.get("equip_" + std::to_string(seat)); }

}  // namespace

void EquipTab::explain(TextName text) {
    ixo.game->showMsg(ixo.text("common.quick_word"), ixo.text(text));
}

// ---- coming and going --------------------------------------------------------------------------

EquipUIController::EquipUIController() : SubController({.title = TABS[0].title, .exit = true}) {}

void EquipUIController::viewDidLoad() {
    buildList();
    buildSlots();
    view().click("btn_equip_all", [this] { wearBest(); });
    view().click("btn_unequip_all", [this] { takeAllOff(); });
    view().click("btn_suit", [this] {
        if (const CharacterRecord* hero = requireHero()) ixo.game->openUI(EQUIP_SUIT, {hero->id});
    });
    ReminderRender& reminder = ReminderRender::of(view().get("btn_equip_all"));
    reminder.setPointOffset({10, 10});
    reminder.setPointScale(0.8);

    std::vector<std::string> titles;
    for (const auto& tab : TABS) titles.push_back(ixo.text(tab.label));
    const auto allowed = [](int tab) {
        return tab != CARD || ixo.module->checkOpenWithResult(MODULE_ID::equip_card);
    };
    tabBar_ = &tabsIn(view().get("tabs"), {titles, [this](int tab) { showTab(tab); }, allowed});
    for (int tab = 1; tab <= std::ssize(TABS); ++tab)
        view().get<Button>("tab_" + std::to_string(tab)).setZoom(true);
    // A first tab has to be built before frames are drawn: update and getGuideButton use a tab's
    // content without testing for null.
    tabBar_->select(STRENGTHEN);
    perFrame([this] { update(); });
}

void EquipUIController::buildList() {
    heroes_ =
        &listIn<int64_t>(view().get("heroes"), {.layout = "View/EquipUI/HeroCell.csb", .gap = 0});
    heroes_->tapped = [this](int64_t hero, int) { selectCharacter(hero); };
    heroes_->fill = [this](View& cell, int64_t id, int) {
        const CharacterRecord* hero = getBaseData(id);
        if (!hero) return;
        IconData head = iconOf(*hero);
        head.inTeam = id == LEADER || ixo.user->formation.checkInPveList(id);
        // The mark is set when the cell is filled, so a new selection shows up in the list through
        // heroes_->redraw() in update.
        charIconIn(cell.get("icon"), {.data = head, .showJob = false}).select(id == hero_);
        ReminderRender::of(cell).check(checker::checkCharacter(*hero));
    };
}

// The seat is captured by value, as the loop moves on. updateEquipIcon looks up the "badges" node
// made here in every slot, so the slots must be built before the first update.
void EquipUIController::buildSlots() {
    for (int seat = 1; seat <= EquipSlots::COUNT; ++seat) {
        Node& slot = slotOf(view(), seat);
        itemIconIn(slot,
                   {.showBgIfNoData = true, .showStars = true, .showLevel = true, .itemType = seat})
            .onClick([this, seat] { selectEquip(Seat(seat)); });
        // In their own size three badges would hide the piece.
        ex::node(
            op().name("badges").size(156, 146).scale(0.68).anchor(CENTER).pos(42, 42).to(slot));
    }
}

void EquipUIController::init() {
    const EquipOptions& options = arguments(EQUIP);
    // A seat still waiting from an earlier opening would otherwise be chosen for the new hero.
    stop(choosingSeat_);
    seat_.reset();
    hero_ = 0;
    heroes_->show(listedHeroes());
    if (auto* cards = static_cast<CardTab*>(tabs_[CARD - 1])) cards->selectCard(0);

    const int64_t wished = isLeader(options.selectChar) ? LEADER : options.selectChar;
    // A hero who isn't listed leaves hero_ at 0, and the wish for a slot is dropped with him.
    if (const int row = rowOf(wished); row >= 0) {
        hero_ = wished;
        heroes_->scrollTo(row);
        if (options.selectEquip)
            choosingSeat_ =
                once(CHOOSE_SEAT_AFTER, [this, seat = *options.selectEquip] { selectEquip(seat); });
    }
    // A name that matches no tab leaves the present one selected.
    for (int tab = 1; tab <= std::ssize(TABS); ++tab)
        if (TABS[tab - 1].name == options.selectTab) tabBar_->select(tab);
    tabBar_->setLocked(CARD, !ixo.module->checkOpen(MODULE_ID::equip_card).open);
    // hero_ was set directly, without selectCharacter, so the figure and the drawing follow here,
    // for nobody selected as well.
    updateAvatar();
    selectionChanged();
}

void EquipUIController::onEnter() {
    // Several of these events within one frame cost a single redraw, because they merely raise the
    // lag. A change in the bag goes one step further and has the list of heroes compared too.
    const auto changed = [this] { markDirty(); };
    ixo.evt->regist(this, GROW_PET_EQUIP_SYNCED, changed);
    ixo.evt->regist(this, GROW_LEADER_EQUIP_SYNCED, changed);
    ixo.evt->regist(this, GROW_EQUIP_SYNCED, changed);
    ixo.evt->regist(this, GROW_EQUIP_CARD_SYNCED, changed);
    ixo.evt->regist(this, UPDATE_MONEY, changed);
    ixo.evt->regist(this, BAG_ITEM_CHANGED, [this] { fallBehind(Lag::HEROES); });
}

void EquipUIController::onBtnCloseClick() {
    // The options are copied, as they are still needed after the screen is popped.
    const EquipOptions options = arguments(EQUIP);
    // The pet's panel opens on the pet selected last. Opened for pet 12, the screen returns to 15
    // if the player has tapped 15, but to 12 if he has ended on the leader.
    const int64_t shown = hero_ == 0 || hero_ == LEADER ? options.selectChar : hero_;
    if (!popSelf(false)) return;
    if (options.tp == EquipOptions::TO_LEADER) ixo.game->openUI(character::CHARACTER);
    if (options.tp == EquipOptions::TO_PET)
        ixo.game->openUI(
            pet::PET_PRO,
            {.id = shown, .closeTp = pet::PetPanelOptions::TO_LIST, .index = options.index});
}

Controller::GuideButton EquipUIController::getGuideButton(std::string_view name) {
    View& strengthen = *tabs_[STRENGTHEN - 1];
    if (name == "all_levelup") return {&strengthen, &strengthen.get("btn_strengthen_all")};
    if (name == "refine") return {&strengthen, &strengthen.get("btn_upgrade")};
    if (name == "all_equip") return {&view(), &view().get("btn_equip_all")};
    return SubController::getGuideButton(name);
}

// ---- what is selected --------------------------------------------------------------------------

const CharacterRecord* EquipUIController::getSelectedChar() const {
    return hero_ ? getBaseData(hero_) : nullptr;
}

// The pointer leads into the hero's record. Ask for it again after a request instead of keeping
// it.
const EquipRecord* EquipUIController::getSelectedEquip() const {
    const CharacterRecord* hero = getSelectedChar();
    if (!hero || !seat_) return nullptr;
    const std::optional<EquipRecord>& piece = hero->equip_list[*seat_];
    return piece && ixo.data->find<EquipRow>(piece->id) ? &*piece : nullptr;
}

const CharacterRecord* EquipUIController::requireHero() const {
    const CharacterRecord* hero = getSelectedChar();
    if (!hero) ixo.game->showTip(ixo.text("equip.choose_piece_first"));
    return hero;
}

void EquipUIController::showTab(int tab) {
    // A reference to the entry in tabs_, so that the tab built below is remembered and not built
    // twice. The entry doesn't own the tab; the "content" node does, once `made` is gone.
    EquipTab*& content = tabs_[size_t(tab) - 1];
    if (!content) {
        const std::shared_ptr<EquipTab> made = TABS[tab - 1].make(*this);
        made->setName(std::string(TABS[tab - 1].name));
        view().get("content").add(made);
        content = made.get();
    }
    for (EquipTab* each : tabs_)
        if (each) each->setVisible(each == content);
    setTitle(TABS[tab - 1].title);
    content->redraw();
}

void EquipUIController::selectCharacter(int64_t hero) {
    // A tap on the hero already selected does nothing. The seat is kept for the next hero; if his
    // slot is empty, getSelectedEquip gives null.
    if (std::exchange(hero_, hero) == hero) return;
    updateAvatar();
    selectionChanged();
}

// A filled slot is selected. An empty one leaves seat_ as it was and opens the picker, or just
// shows a tip for a weapon when a GENERAL hero has none in the bag. selectionChanged follows in
// each case, so even such a tap ends a held redraw.
void EquipUIController::selectEquip(Seat seat) {
    const CharacterRecord* hero = getSelectedChar();
    if (!hero) return;
    if (hero->equip_list[seat]) {
        seat_ = seat;
    } else if (seat == Seat::WEAPON && jobOf(*hero) == Job::GENERAL && countPieces(seat) == 0) {
        ixo.game->showTip(ixo.text("equip.nothing_fits"));
    } else {
        // The id is captured instead of the screen, because this runs after a fight, when the
        // screen may be gone.
        openPicker(seat, [id = hero->id] {
            ixo.ms->setWaitOpens({{EQUIP, {.selectChar = id}}});
            preloadMain();
        });
    }
    selectionChanged();
}

void EquipUIController::selectionChanged() {
    for (EquipTab* tab : tabs_)
        if (tab) tab->selectionChanged();
    // HELD is the highest lag, and markDirty alone couldn't lower it. Releasing it sets HEROES,
    // which outranks the CONTENT of markDirty, so everything held back is drawn now.
    if (lag_ == Lag::HELD) holdRedraw(false);
    markDirty(true);
}

// ---- dressing ----------------------------------------------------------------------------------

int EquipUIController::countPieces(Seat seat) const {
    // Needs a selected hero; callers test for one first.
    return ixo.user->equips.getEquipCount(seat, jobOf(*getSelectedChar()));
}

// Needs a selected hero. The job narrows the choice for weapons alone; other slots are offered
// pieces of every job.
void EquipUIController::openPicker(Seat seat, std::function<void()> turnBack) {
    const CharacterRecord& hero = *getSelectedChar();
    const auto chosen = [this, seat](Controller& picker, const EquipRecord& piece) {
        // The seat is selected and the picker closed when the reply has come. If the level is too
        // low or the request is refused, the picker stays open for another choice.
        wear(piece, [this, seat, close = closer(picker)] {
            seat_ = seat;
            selectionChanged();
            close();
        });
    };
    ixo.game->openUI(EQUIP_SELECT,
                     {.equipPos = seat,
                      .jobType = seat == Seat::WEAPON ? std::optional(jobOf(hero)) : std::nullopt,
                      .charId = hero.id,
                      .onSelect = weakly(this, chosen),
                      .turnBack = std::move(turnBack)});
}

void EquipUIController::wear(const EquipRecord& piece, std::function<void()> done) {
    const CharacterRecord* hero = requireHero();
    if (!hero) return;
    // The required level itself is enough: a piece for level 30 is refused at 29 and goes on at
    // 30.
    if (hero->level < ixo.data->get<EquipRow>(piece.id).Equip_Level)
        return ixo.game->showTip(ixo.text("equip.level_too_low"));
    change({piece.guid}, sound::EQUIP_ON, std::move(done));
}

void EquipUIController::wearBest() {
    if (const CharacterRecord* hero = requireHero())
        change(ixo.user->equips.getBestEquips(*hero), sound::EQUIP_ON);
}

void EquipUIController::takeOff(const std::vector<int64_t>& guids) {
    change(guids, sound::EQUIP_OFF);
}

void EquipUIController::takeAllOff() {
    const CharacterRecord* hero = requireHero();
    if (!hero) return;
    std::vector<int64_t> worn;
    for (const auto& piece : hero->equip_list)
        if (piece) worn.push_back(piece->guid);
    takeOff(worn);
}

// The common way for putting on and taking off. An empty list sends nothing, plays nothing and
// doesn't run `done`; that covers a bare hero in takeAllOff.
void EquipUIController::change(const std::vector<int64_t>& guids, int sound,
                               std::function<void()> done) {
    if (guids.empty()) return;
    ask::change(hero_, guids, weakly(this, [this, sound, done = std::move(done)] {
                    // The reply may come when the screen is no longer in the scene; then drawing,
                    // sound and `done` are left out.
                    if (!inScene()) return;
                    // Before `done`, which may draw at once: with the lag already at HEROES, that
                    // one drawing covers the list as well.
                    onEquip();
                    ixo.audio->playCommon(sound);
                    if (done) done();
                }));
}

// The figure changes right away; list, slots and tab wait for the next update.
void EquipUIController::onEquip() {
    fallBehind(Lag::HEROES);
    updateAvatar();
}

// ---- drawing -----------------------------------------------------------------------------------

void EquipUIController::markDirty(bool now) {
    fallBehind(Lag::CONTENT);
    if (now) update();
}

// Relies on the order of Lag. After CONTENT a call with TAB changes nothing, and HELD outlasts
// whatever is reported meanwhile.
void EquipUIController::fallBehind(Lag lag) { lag_ = std::max(lag_, lag); }

void EquipUIController::update() {
    if (lag_ == Lag::NONE || lag_ == Lag::HELD) return;
    // Cleared before drawing, so that a lag reported while drawing isn't lost but served in the
    // next frame.
    const Lag lag = std::exchange(lag_, Lag::NONE);
    if (lag == Lag::HEROES) reload();
    // The levels build on each other: HEROES does all three steps, CONTENT leaves out the list's
    // members, and TAB comes down to the last line.
    if (lag >= Lag::CONTENT) {
        heroes_->redraw();
        updateEquipIcon();
    }
    tabs_[size_t(tabBar_->selected()) - 1]->redraw();
}

int EquipUIController::rowOf(int64_t hero) const {
    const std::vector<int64_t>& listed = heroes_->items();
    const auto found = std::ranges::find(listed, hero);
    return found == listed.end() ? -1 : int(found - listed.begin());
}

void EquipUIController::reload() {
    std::vector<int64_t> listed = listedHeroes();
    // Mostly nothing has moved, and the scroll position is then left alone.
    if (listed == heroes_->items()) return;
    // Has to be read before the update replaces the items it searches.
    const int before = rowOf(hero_);
    heroes_->update(std::move(listed));
    // The selected hero stays where he is seen, and the others move past him.
    TableView& table = heroes_->table().table();
    // From row 4 to row 6 the offset grows by (6 - 4) * 100 = 200. With nobody selected, or a hero
    // who has left the list, nothing is scrolled.
    if (const int now = rowOf(hero_); now >= 0)
        table.scrollTo(table.offset() + Vec2{0, (now - before) * ROW_HEIGHT});
}

// With nobody selected the slots are drawn empty, and the empty BadgeSet takes the place of the
// former hero's badges.
void EquipUIController::updateEquipIcon() {
    const CharacterRecord* hero = getSelectedChar();
    for (int number = 1; number <= EquipSlots::COUNT; ++number) {
        const auto seat = Seat(number);
        const EquipRecord* piece =
            hero && hero->equip_list[seat] ? &*hero->equip_list[seat] : nullptr;
        ItemIcon& icon = itemIconIn(slotOf(view(), number), {piece ? iconOf(*piece) : IconData{}});
        const bool weaponless = hero && seat == Seat::WEAPON && jobOf(*hero) == Job::GENERAL;
        // The test for a hero must come first, as countPieces reads the selected one.
        icon.setPlusBg(hero && !piece && !weaponless && countPieces(seat) == 0);
        icon.select(piece && seat == seat_);
        ReminderRender::of(slotOf(view(), number).get("badges"))
            .check(hero ? checker::checkEquip(*hero, seat) : BadgeSet());
    }
    ReminderRender::of(view().get("btn_equip_all"))
        .check(hero ? checker::checkCharacterEquipCouldChange(*hero) : BadgeSet());
    tabBar_->setDot(STRENGTHEN, hero && checker::checkEquipStrengthenTab(*hero));
    tabBar_->setDot(CARD, hero && checker::checkEquipCardTab(*hero));
}

// Not part of update: the figure is made anew on a selection and after dressing, while other
// changes to the records leave it standing.
void EquipUIController::updateAvatar() {
    const CharacterRecord* hero = getSelectedChar();
    write(view(), "lab_hero", hero ? getRoleName(hero->id) : ixo.text("equip.choose_hero_first"),
          ROW_NAME_ROOM);
    Node& stand = view().get("nod_char");
    stand.removeChildren();
    if (hero)
        stand.add(make<Character>(
            ownLook(hero_), CharacterOptions{.showBase = true, .autoFit = true, .onlyIdle = true}));
}

}  // namespace game::equip
