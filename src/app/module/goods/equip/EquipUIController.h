#pragma once

#include <array>
#include <optional>

#include "app/manager/SubController.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/lists/CellList.h"

namespace game::common {
class TabBar;
}

namespace game::equip {

class EquipTab;

/// "Equip": where the leader and the pets are dressed. The heroes stand on the left, the slots of
/// the selected one in the middle, and on the right the tabs in which a piece grows.
///
/// It keeps only what is selected; all else is read from the records when it is drawn.
class EquipUIController : public SubController {
public:
    EquipUIController();

    /// LEADER or a pet, as requests name a wearer; 0 while nobody is selected.
    int64_t ownerId() const { return hero_; }
    const CharacterRecord* getSelectedChar() const;
    /// Null for an empty slot, or for a piece that the tables don't know.
    const EquipRecord* getSelectedEquip() const;

    /// Puts a piece from the bag on the selected hero, if his level allows it.
    void wear(const EquipRecord& piece, std::function<void()> done = {});
    void takeOff(const std::vector<int64_t>& guids);
    /// Of the pieces in the bag, those for a slot of the selected hero; weapons of his own calling.
    int countPieces(Seat seat) const;
    void openPicker(Seat seat, std::function<void()> turnBack = {});

    /// Tab, slots and badges are drawn anew in the next frame, or `now`.
    void markDirty(bool now = false);
    /// Only the tab.
    void markTabDirty() { fallBehind(Lag::TAB); }
    /// While it is held the screen goes on showing what it shows, until the player selects anew.
    void holdRedraw(bool held) { lag_ = held ? Lag::HELD : Lag::HEROES; }
    /// A hero wears something else.
    void onEquip();

    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { onEquip(); }
    void onBtnCloseClick() override;

private:
    void buildList();
    void buildSlots();
    void showTab(int tab);

    void selectCharacter(int64_t hero);
    void selectEquip(Seat seat);
    void selectionChanged();
    void change(const std::vector<int64_t>& guids, int sound, std::function<void()> done = {});
    void wearBest();
    void takeAllOff();
    /// Tells the player when nobody is selected.
    const CharacterRecord* requireHero() const;

    /// How far what the screen shows is behind the records.
    enum class Lag {
        NONE,
        TAB,
        CONTENT,  ///< the tab, slots and badges
        HEROES,   ///< these, and who is in the list
        HELD      ///< all, and it stays so for now
    };
    void fallBehind(Lag lag);
    void update();
    void reload();
    int rowOf(int64_t hero) const;
    void updateEquipIcon();
    void updateAvatar();

    common::CellList<int64_t>* heroes_ = nullptr;
    common::TabBar* tabBar_ = nullptr;
    std::array<EquipTab*, 3> tabs_{};  ///< each is built when it is first shown

    int64_t hero_ = 0;
    std::optional<Seat> seat_;
    engine::TimerId choosingSeat_;
    Lag lag_ = Lag::NONE;
};

}  // namespace game::equip
