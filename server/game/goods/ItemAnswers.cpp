// What an item brings when it is used, with a choice or without.
#include <algorithm>

#include "app/config/goods/ItemRules.h"
#include "proto/bag.pb.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::ItemFunction;
using Goods = std::vector<game::ItemCount>;

/// Takes so many of an item out of the bag, and tells what they do.
const ItemFunction& useUp(const Role& role, Trade& trade, int64_t id, int64_t count) {
    // Points into the tables and not into the bag, so it can still be read after the last item is
    // gone.
    const ItemFunction& function = rowOf<game::ItemRow>(role.tables(), id).FUNCTION;
    require(function.code != ItemFunction::NONE, "That can't be used here.");
    // Counts come from the client; zero and negative ones must not reach the trade.
    require(count > 0, "Say how many to use.");
    trade.take(id, count);
    return function;
}

int leaderLevel(const Role& role) { return int(role.data().leader().level()); }

/// Each box holds one of the things of the leader's level.
Goods openBoxes(const Role& role, int64_t id, int64_t count) {
    constexpr int64_t MOST_AT_ONCE = 1'000'000;  // everybody else waits meanwhile
    const auto& box = rowOf<game::Show_BoxRow>(role.tables(), id);
    // The contents depend on the leader's level, and there may be no band for it.
    const game::BoxBand* band = game::boxContents(box, leaderLevel(role));
    require(band && !band->items.empty(), "The box doesn't open at your level.");
    require(count <= MOST_AT_ONCE, "That many can't be opened at once.");
    Goods found;
    // Each box rolls for itself, so the same thing may come up many times. The loop runs once per
    // box, which is why the count is limited above.
    for (int64_t i = 0; i < count; ++i)
        game::addItem(found, {band->items[rollDice(int(band->items.size()))], 1});
    return found;
}

// useItems refuses what this accepts, and useWithChoice refuses the rest, so an item works through
// only one of the two. A LEVEL_BOX offers a choice only if its Open_List isn't empty.
bool offersChoice(const Role& role, int64_t id, const ItemFunction& function) {
    return function.code == ItemFunction::PICK_ONE ||
           (function.code == ItemFunction::LEVEL_BOX &&
            !rowOf<game::Show_BoxRow>(role.tables(), id).Open_List.empty());
}

pb::ItemUseResp useItems(Role& role, const pb::ItemUseReq& req) {
    require(req.items_size() > 0, "Say what to use.");
    pb::ItemUseResp resp;
    Trade trade(role, resp);
    for (const pb::Item& item : req.items()) {
        const ItemFunction& function = useUp(role, trade, item.id(), item.num());
        require(!offersChoice(role, item.id(), function), "Choose what you want first.");
        // Boxes are rolled one by one, while other items have fixed contents that are multiplied:
        // three items that hold 5 of something give 15.
        if (function.code == ItemFunction::SHOW_BOX || function.code == ItemFunction::LEVEL_BOX)
            trade.give(openBoxes(role, item.id(), item.num()));
        else
            for (const auto& [id, count] : function.contents) trade.give(id, count * item.num());
    }
    return resp;
}

/// What one of an item gives for a choice.
Goods chosen(const Role& role, const pb::ItemUseSelectReq& req, const ItemFunction& function) {
    constexpr const char* UNKNOWN = "There is no such choice.";
    // Counted from 1 for PICK_ONE, so 1 means the first of the contents. For a box it must match a
    // choice's own index, which needn't be its place in the list.
    const int64_t index = req.select_idx();
    if (function.code == ItemFunction::PICK_ONE) {
        require(index >= 1 && index <= std::ssize(function.contents), UNKNOWN);
        return {function.contents[index - 1]};
    }
    const auto choices =
        game::boxChoices(rowOf<game::Show_BoxRow>(role.tables(), req.item_id()), leaderLevel(role));
    // Only the choices open at the leader's level are searched, so one for another level is
    // refused as unknown.
    const auto choice = std::ranges::find(choices, index, &game::BoxChoice::index);
    require(choice != choices.end(), UNKNOWN);
    Goods set;
    // The choice is a whole set, with one of each thing in it.
    for (const int64_t id : choice->band->items) set.push_back({id, 1});
    return set;
}

pb::ItemUseSelectResp useWithChoice(Role& role, const pb::ItemUseSelectReq& req) {
    pb::ItemUseSelectResp resp;
    Trade trade(role, resp);
    const ItemFunction& function = useUp(role, trade, req.item_id(), req.num());
    require(offersChoice(role, req.item_id(), function), "There is nothing to choose.");
    // The choice is made once for all the items used: a set of two things taken with 4 boxes gives
    // 4 of each.
    for (const auto& [id, count] : chosen(role, req, function)) trade.give(id, count * req.num());
    return resp;
}

const Answers itemAnswers{
    {"item.use", useItems},
    {"item.useselect", useWithChoice},
};

}  // namespace

}  // namespace server
