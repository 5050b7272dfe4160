/*
 * Opens what a link in a chat message points to. followLink chooses by the link's type: goods and
 * pets get a pop, guilds, teams and war calls go to other parts of the game. The pops share
 * LinkPop::init, which clears the view, lets the subclass draw its icon and return a sheet of
 * texts, and writes that sheet out. What they show comes from the link and the local tables,
 * without asking the server.
 */
#include "app/module/social/chat/LinkPops.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/services/arena/CompetitionManager.h"
#include "app/services/guild/TerritoryWar.h"
#include "app/services/social/ChatManager.h"

namespace game::chat {

using namespace engine;
using common::write;

namespace {

// The layout has five attribute lines. A pet may fill them all, goods use four at most.
constexpr size_t LINES = 5, LINES_OF_GOODS = 4;

std::vector<common::AttributeLine> firstLines(std::vector<common::AttributeLine> lines) {
    // Only ever shortens: six lines become four, two stay two.
    lines.resize(std::min(lines.size(), LINES_OF_GOODS));
    return lines;
}

std::string levelLine(const ChatLink& link) { return ixo.text("goods.piece_level", link.lvl); }

void answerWarCall(const ChatLink& call) {
    // In a war call lvl carries the time at which the war ends, and guid the territory.
    if (ixo.time->serverTime() >= ServerTime{call.lvl})
        return ixo.game->showTip(ixo.text("chat.war_is_over"));
    // The territory is copied, since the answer comes after the link may be gone. The war data is
    // fetched first because the check below depends on it.
    ixo.user->guild.fetchFightInfo(true, [target = call.guid](const GuildWar&) {
        const int64_t attacked = ixo.user->guild.isAttacking();
        // Zero means that the player attacks nowhere; a call to the war he is already in is let
        // through.
        if (attacked && attacked != target)
            return ixo.game->showTip(ixo.text("guildwar.in_another_war"));
        const auto march = [target] { war::openTerritory(target); };
        if (GuildData::isFormationSet()) return march();
        // Without a formation the team screen comes first, and the march goes on once one is
        // saved.
        ixo.game->openUI(team::TEAM,
                         {.type = BattleType::GUILD_PVP, .disableBattle = true, .onSaved = march});
    });
}

}  // namespace

void LinkPop::init() {
    // The icon and the aptitude are added as children, so those of the link shown before would
    // stay underneath.
    view().get("icon_holder").removeChildren();
    view().get("aptitude").removeChildren();
    const Sheet sheet = present(arguments(PET_LINK).val, view().get("icon_holder"));
    write(view(), "thing_name", sheet.name, 340);
    write(view(), "level_line", sheet.level);
    write(view(), "wear_line", sheet.wear);
    write(view(), "description", sheet.description);
    // All five lines are written, the unused ones with an empty text, or they would keep what the
    // last link left there.
    for (size_t i = 0; i < LINES; ++i)
        write(view(), "attri_" + std::to_string(i + 1),
              i < sheet.attributes.size()
                  ? ixo.text("chat.attribute", sheet.attributes[i].name, sheet.attributes[i].now)
                  : "",
              230);
    leaveOutAttributes(sheet.attributes.empty());
}

void LinkPop::leaveOutAttributes(bool none) {
    constexpr double WHOLE = 430, ROOM = 130;
    // Without attributes the window shrinks from 430 to 300, its content moves down by the same
    // 130, and it is centred again. With attributes the cut is 0, which restores the full size
    // after a shorter pop.
    const double cut = none ? ROOM : 0;
    Node& window = view().get("window");
    view().get("attributes").setVisible(!none);
    view().get("content").setY(-cut);
    window.setSize({window.width(), WHOLE - cut});
    window.setY((view().height() - window.height()) / 2);
}

LinkPop::Sheet PetLinkPop::present(const ChatLink& link, Node& icon) {
    constexpr double BEST_APTITUDE = 30;
    const auto* pet = ixo.data->find<CharacterRow>(link.id);
    // An id that the table does not have gives an empty sheet, so the pop opens blank; the other
    // pops do the same.
    if (!pet) return {};
    common::charIconIn(
        icon,
        {.data = {.id = link.id, .level = int(link.lvl), .star = link.star, .qua = link.qua}});
    Sheet sheet{ixo.string(pet->NAME_ID), ixo.string(pet->CN_DES)};
    if (link.attri.empty()) return sheet;
    // The first number is the aptitude, held between 1 and 30, and the rest are attributes in
    // order. From 42, 10, 20 come aptitude 30, first attribute 10 and second attribute 20.
    const int aptitude = int(std::clamp(link.attri[0], 1.0, BEST_APTITUDE));
    common::aptitudeIn(view().get("aptitude"), {.qua = aptitude});
    for (size_t i = 1; i < link.attri.size() && i <= LINES; ++i)
        sheet.attributes.push_back(
            {ixo.text("goods.attribute_" + std::to_string(i)), formatText("{1}", link.attri[i])});
    return sheet;
}

LinkPop::Sheet EquipLinkPop::present(const ChatLink& link, Node& icon) {
    const auto* equip = ixo.data->find<EquipRow>(link.id);
    if (!equip) return {};
    common::itemIconIn(icon, {.data = {.id = link.id, .star = link.star}, .showStars = true});
    // Computed from the tables for the link's level and star, as the link's own numbers are not
    // used for equipment.
    const auto attributes = getEquipAttributes(*ixo.data, link.id, int(link.lvl), link.star);
    return {.name = ixo.string(equip->NAME_ID),
            .description = common::itemDescription(link.id),
            .level = levelLine(link),
            .wear = ixo.text("chat.level_needed", equip->Equip_Level),
            .attributes = firstLines(common::attributeLines(attributes))};
}

LinkPop::Sheet ItemLinkPop::present(const ChatLink& link, Node& icon) {
    const auto* item = ixo.data->find<ItemRow>(link.id);
    if (!item) return {};
    common::itemIconIn(icon, {.data = iconOf(link.id)});
    // With neither level nor attributes, an item gets the short window.
    return {ixo.string(item->NAME), ixo.string(item->NOTE)};
}

LinkPop::Sheet CardLinkPop::present(const ChatLink& link, Node& icon) {
    const auto* card = ixo.data->find<CardRow>(link.id);
    if (!card) return {};
    common::itemIconIn(icon, {.data = iconOf(link.id)});
    const auto attributes = cardAttributes(*ixo.data, *card, int(link.lvl));
    return {.name = ixo.string(card->NAME_ID),
            .description = ixo.string(card->Description),
            .level = levelLine(link),
            .attributes = firstLines(common::attributeLines(attributes))};
}

void followLink(const ChatLink& link, int key) {
    // Holding the link by reference is enough here, because open is called before followLink
    // returns.
    const auto open = [&link](Screen<LinkOptions> popup) { ixo.game->openUI(popup, {link}); };
    switch (link.tp) {
        case ChatLink::PET:
            return open(PET_LINK);
        case ChatLink::EQUIP:
            return open(EQUIP_LINK);
        case ChatLink::ITEM:
            return open(ITEM_LINK);
        case ChatLink::CARD:
            return open(CARD_LINK);
        case ChatLink::GUILD:
            return void(ixo.game->openUI(guild::GUILD_LIST, {link.guid}));
        case ChatLink::WAR_CALL:
            // A war call is answered only from the guild's channel; in any other a tap on it does
            // nothing.
            if (key == ChatKey::GUILD) answerWarCall(link);
            return;
        case ChatLink::TEAM:
            return ixo.competition->enterShare(std::to_string(link.id));
        case ChatLink::TASK:
            return;
    }
}

}  // namespace game::chat
