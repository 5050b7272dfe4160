/*
 * Compares what the client believes a player owns with what the server has stored. Each side is
 * flattened into a map from a readable name to a number, and both go through the same add()
 * overloads, so that the same thing gets the same name on either side. differingHoldings() then
 * walks the two maps together and writes a line for each name whose numbers differ.
 */
#include "monkey/Holdings.h"

#include <map>

#include "app/Registry.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "server/game/Role.h"

using namespace game;
using std::to_string;

namespace {

/// Numbers under their names; 0 is the same as none.
struct Holdings {
    // Because zeros are left out, a record that is missing and one that holds 0 compare as equal.
    // A name given twice keeps the last value other than 0.
    void add(const std::string& name, int64_t value) {
        if (value != 0) numbers[name] = value;
    }
    void add(const ItemData& item) { add("item " + to_string(item.id), item.num); }
    // Card 7 with id 31, level 3 and used 0 becomes "card 7" = 31 and "card 7 level" = 3, with no
    // entry for its use.
    void add(const CardRecord& card) {
        const std::string name = "card " + to_string(card.guid);
        add(name, card.id);
        add(name + " level", card.level);
        add(name + " used", card.used);
    }
    // The owner is part of the name, so a piece worn on one side but in the bag on the other shows
    // up under both names.
    void add(const EquipRecord& equip, const std::string& owner = "bag") {
        const std::string name = owner + " equipment " + to_string(equip.guid);
        add(name, equip.id);
        add(name + " level", equip.level);
        add(name + " star", equip.star);
        add(name + " blessing", equip.bless_level);
        // The card is in the name as well as the value, so the order of the cards in the piece
        // makes no difference.
        for (const int64_t card : equip.cards) add(name + " holds " + to_string(card), card);
    }
    void add(const CharacterRecord& hero) {
        const std::string name = "hero " + to_string(hero.id);
        add(name + " level", hero.totalLv());
        add(name + " star", hero.star);
        add(name + " quality", hero.evolve);
        add(name + " feeding", hero.feed.level);
        for (const Learned& talent : hero.talent_list)
            add(name + " talent " + to_string(talent.id), talent.level);
        // By their places, since a destiny weapon lends the client's hero another skill.
        for (size_t i = 0; i < hero.skill_list.size(); ++i)
            add(name + " skill " + to_string(i + 1), hero.skill_list[i].level);
        // An entry of the list may be null and is passed over; the others are named after the
        // hero.
        for (const auto& worn : hero.equip_list)
            if (worn) add(*worn, name);
    }

    std::map<std::string, int64_t> numbers;
};

Holdings onTheClient() {
    const UserInfoCache& user = *ixo.user;
    Holdings has;
    has.add("coins", user.role.zcoin);
    has.add("diamonds", user.role.diamond);
    has.add("VIP level", user.role.vip_level);
    has.add("pet experience", user.role.pet_exp_pool);
    has.add("talent points", user.role.talent_val);
    for (const auto& item : user.items.list) has.add(item);
    for (const auto& card : user.cards.list) has.add(card);
    for (const auto& equip : user.equips.list) has.add(equip);
    for (const auto& pet : user.pets.list) has.add(pet);
    has.add(user.leader);
    return has;
}

// The names given here must match those in onTheClient() letter for letter, or equal numbers would
// be reported as two differences. Items, cards, equipment and heroes are first parsed into record
// types that add() takes from the client too.
Holdings onTheServer(const pb::RoleData& role) {
    Holdings has;
    has.add("coins", role.wealth().z());
    has.add("diamonds", role.wealth().diamond());
    has.add("VIP level", role.vip_info().vip_level());
    has.add("pet experience", role.other_data().pet_exp_pool());
    has.add("talent points", role.other_data().talent_val());
    for (const auto& item : role.item_list()) has.add(parseItem(item));
    for (const auto& card : role.card_list()) has.add(parseCard(card));
    for (const auto& equip : parseEquipList(role.equip_list())) has.add(equip);
    for (const auto& pet : role.pet_list()) has.add(parseCharacter(pet));
    has.add(parseCharacter(role.leader()));
    return has;
}

}  // namespace

std::string differingHoldings(const server::Role& role) {
    auto client = onTheClient().numbers, server = onTheServer(role.data()).numbers;
    if (client == server) return {};
    // Names that only the client has join the server's map as 0, while existing ones stay as they
    // are. The loop below then meets every name of either side by walking one map.
    for (const auto& [name, value] : client) server.try_emplace(name, 0);
    std::string lines;
    // client[name] adds a 0 where the client lacks the name, which is harmless since the loop
    // walks the other map. Each line begins with its break, to follow a heading: coins of 500 and
    // 450 give "coins: 500, on the server 450".
    for (const auto& [name, value] : server)
        if (client[name] != value)
            lines += "\n  " + name + ": " + to_string(client[name]) + ", on the server " +
                     to_string(value);
    return lines;
}
