/*
 * Gathers the steps that several marriage screens repeat: access to the player's marriage record,
 * updates of the church's gift list, texts with deadlines and prices, and the drawing of rings and
 * figures. The drawing functions take a holder node from the caller and fill it in place, so they
 * can be called again whenever a screen refreshes.
 */
#include "app/module/social/marriage/MarriageHelpers.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Figure.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

MarriageData& record() { return ixo.user->marriage; }

void syncDiamondList(const Messages<pb::WeddingGifts>& list) {
    if (record().room)
        record().room->guest_diamond_list = parseEach(list, parseMarriageGuestDiamond);
}

void onChurchClosed(Node& owner, std::function<void()> closed) {
    // Church changes of other types pass through this event too and are ignored here.
    ixo.evt->regist(&owner, game::MARRIAGE_CHURCH, [closed](const ChurchChange& change) {
        if (change.notify.type() == WeddingRoom::CLOSED) closed();
    });
}

std::string deadlineText(LocalTime time) {
    const CalendarTime at = TimeData::calendar(time);
    return formatText("%d/%02d/%02d %02d:%02d:%02d", at.year, at.month, at.day, at.hour, at.minute,
                      at.second);
}

std::string diamonds(int64_t amount) { return formatText("[ii={1}] {2}", ITEM_DIAMOND_ID, amount); }

void richIn(Node& holder, std::string markup, double fontSize) {
    // Later calls find the label by its type and change only the markup, so the font size and the
    // anchor of the first call stay. At the default size of 22 the icons are 30 wide.
    if (!common::childOf<ex::RichLabelText>(holder))
        ex::richLabel(op().name("words")
                          .fontSize(fontSize)
                          .icon_width(fontSize + 8)
                          .anchor(holder.anchor())
                          .to(holder));
    common::childOf<ex::RichLabelText>(holder)->setRichText(std::move(markup));
}

std::string pictureOfKind(std::string_view pattern, int kind) {
    // With "card_{1}.png", kind 3 gives "View/Marriage/card_3.png" if a ring exists for it, and
    // otherwise "View/Marriage/card_1.png".
    return "View/Marriage/" + formatText(pattern, ringOfMarriage(*ixo.data, kind) ? kind : 1);
}

void showRing(Node& holder, const Marriage_JiezhiRow& ring) {
    holder.get<Sprite>("picture").setPicture(common::itemPicture(ring.ID));
    Node& sparkle = holder.get("sparkle");
    // Without this, each further call would lay another animation over the last one. The animation
    // names start at 1, so a ring with Number 0 plays "zuanjie1_Add".
    sparkle.removeChildren();
    common::playIn(sparkle, "View/Marriage", formatText("zuanjie{1}_Add", ring.Number + 1));
}

void showFigure(Node& holder, const CharacterLook& look, Facing facing) {
    Character& figure = common::figureIn(holder, look);
    figure.showCircle(false);
    figure.setDirection(facing);
}

void showCouple(const View& view) {
    const RoleSnapshot& partner = record().data.partner;
    CharacterLook boy = ownLook(LEADER), girl = lookOf(partner);
    // Only the partner's image decides the sides: unless it is female, the looks are swapped and
    // the partner stands in "boy".
    if (!isFemale(partner.image)) std::swap(boy, girl);
    showFigure(view.get("boy"), boy, Facing::RIGHT);
    showFigure(view.get("girl"), girl, Facing::LEFT);
}

}  // namespace game::marriage
