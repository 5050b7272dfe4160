/*
 * Shows a completed suit on a layer: two effects, and over them the suit's note with a line for
 * each attribute that is of use to the character. Everything hangs on the given layer and removes
 * itself when it has run, so the caller has nothing to clean up.
 */
#include "app/services/goods/SuitBanner.h"

#include "app/Registry.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "engine/anim/FlipBook.h"

namespace game {

using namespace engine;

namespace {

constexpr double ABOVE_CENTRE = 200, LINES_BELOW = 75, LINE_GAP = 10;
constexpr Color GREEN_TEXT{110, 240, 80, 255};

bool isOfUse(int attribute, AttackKind kind) {
    // Magical characters skip physical attack, block and physical crit; the others skip the three
    // magical counterparts. An attribute outside these six is shown to both.
    if (isMagical(kind))
        return attribute != Attrib::PHYATT && attribute != Attrib::BLOCK &&
               attribute != Attrib::PHYCRI;
    return attribute != Attrib::MAGATT && attribute != Attrib::MAGPEN &&
           attribute != Attrib::MAGCRI;
}

void addEffect(Node& layer, Vec2 centre, const char* file) {
    const auto effect = ex::effect(op().file(file).autoRemoveOnFinish(true).to(layer));
    // Moves the effect left by half its width and up by half its height: one of 400 by 200 around
    // (500, 600) is put at (300, 700).
    effect->setPosition(centre + Vec2{-effect->width() / 2, effect->height() / 2});
}

}  // namespace

void showSuitBanner(Node& layer, const Equip_MasterRow& suit, AttackKind kind) {
    const Vec2 centre{layer.width() / 2, layer.height() / 2 + ABOVE_CENTRE};
    addEffect(layer, centre, "View/Equip/dacheng/dacheng.gaf");
    addEffect(layer, centre, "View/Equip/dacheng_Add/dacheng_Add.gaf");

    const auto words = ex::node(op().name("suitBanner").pos(centre).opacity(0).to(layer));
    ex::label(op().str(ixo.string(suit.Note))
                  .fontSize(30)
                  .shadow({BLACK, {1, -1}})
                  .outline({1, BLACK})
                  .to(words));
    double y = -LINES_BELOW;
    for (const AttrAmount& gain : suit.Add_Attri) {
        if (!isOfUse(gain.id, kind)) continue;
        const std::string name = ixo.string(attributeShortTitle(*ixo.data, gain.id));
        const auto line = ex::label(op().str(formatText("{1}+{2}", name, gain.value))
                                        .fontSize(20)
                                        .strColor(GREEN_TEXT)
                                        .y(y)
                                        .to(words));
        y -= line->height() + LINE_GAP;
    }
    // The node starts at opacity 0, hence the fade in. It lasts 0.25 + 0.5 + 0.75 = 1.5 seconds
    // and then goes, along with its labels.
    words->run(
        act::sequence(act::fadeIn(0.25), act::delay(0.5), act::fadeOut(0.75), act::removeSelf()));
}

}  // namespace game
