#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/model/goods/EquipRecord.h"
#include "app/module/goods/equip/EquipTab.h"

namespace game::equip {

/// The weapon that was made for the selected hero alone: it is forged, worn and blessed here.
class DestinyTab : public EquipTab {
public:
    explicit DestinyTab(EquipUIController& screen);

    void redraw() override;

protected:
    void left() override;

private:
    /// What the selected hero has of his weapon.
    struct Destiny {
        const EquipRow* row = nullptr;        ///< null: there is none for him
        const EquipRecord* weapon = nullptr;  ///< null: not forged yet
        bool worn = false;
        /// Of the next blessing, or of forging it.
        std::vector<ItemCount> materials() const;
    };
    Destiny destiny() const;
    /// Equipment counts only while the hero wears it.
    int64_t atHand(int64_t material) const;
    /// Whether he has all of the materials that are items, or all that are equipment.
    bool hasItems(const Destiny& destiny) const;
    bool wearsEquipment(const Destiny& destiny) const;

    void showSkill(const Destiny& destiny);
    void showMaterials(std::vector<ItemCount> materials);

    void forge();
    void bless(bool all);
    /// The records have changed already; the screen shows it at the height of the effect.
    void playDestinyEquipBuildEffect(std::function<void()> callback);

    bool playing_ = false;
};

}  // namespace game::equip
