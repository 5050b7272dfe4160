#pragma once

#include <vector>

#include "app/module/common/tips/BaseTip.h"

namespace game {
class Tables;
struct EquipRow;
struct SkillRow;
namespace ex {
class TableNode;
}
}  // namespace game

namespace game::common {

struct AttributeLine;

/// What an item is for, and how many the player has.
class ItemTip : public BaseTip {
public:
    explicit ItemTip(TipContent content);

private:
    void sync(const IconData& data) override;
};

/// What equipment or a card gives; of a fragment, what the whole gives.
class EquipTip : public BaseTip {
public:
    explicit EquipTip(TipContent content);

private:
    void sync(const IconData& data) override;
    void showAttributes(const std::vector<AttributeLine>& attributes);
    void showDestiny(const EquipRow* equip, std::optional<int> bless);
};

/// The things among which a chest lets the player pick one.
class ChestTip : public BaseTip {
public:
    explicit ChestTip(TipContent content);

private:
    void sync(const IconData& data) override;
    void fillRow(View& row, int index) const;

    std::vector<ItemCount> contents_;
    std::shared_ptr<ex::TableNode> list_;
};

/// What is told about an item, equipment or card; empty for an unknown id.
std::string itemDescription(int64_t id);
/// What equipment or a card gives, or the one that a fragment makes.
std::vector<AttributeLine> itemAttributes(const IconData& data, int cardLevel = 0);
/// "10+ (hero's level)"
std::string wearLevelText(const EquipRow& equip, TextName ending = "goods.needed_ending");

/// The values that a destiny weapon's growing skill has at a bless level, as its text takes them.
std::vector<std::string> blessedGains(const Tables& tables, const SkillRow& skill, int bless);

/// The one of the three that suits the thing.
std::shared_ptr<BaseTip> createItemTip(TipContent content);

}  // namespace game::common
