/*
 * Draws the selected piece and handles its growth, first in levels for coins, then in stars for
 * materials. The piece is not stored here: each action asks the screen for the current selection,
 * which may be null. Requests are answered later, so what an answer needs from the old state is
 * copied beforehand, and the answer does nothing once the tab has left the scene. A gain in levels
 * is played as a short animation over the attribute lines, which has to be cut off cleanly when
 * the selection changes.
 */
#include "app/module/goods/equip/StrengthenTab.h"

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/EquipRequests.h"
#include "app/module/goods/equip/EquipUIController.h"
#include "app/module/goods/smelt/Options.h"
#include "app/services/ReminderChecker.h"
#include "app/services/social/ChatManager.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

// ATTRIBUTE_LINES must match the labels lab_p1 to lab_p4 in the layout, since endFlashes fetches
// them all by number. FLASH_AFTER and POP are the delay and the length of one pop step in the
// animations.
constexpr int ATTRIBUTE_LINES = 4, PIECE_MATERIALS = 4, STARS_OF_GAUGE = 10;
constexpr double PIECE_NAME_ROOM = 270, PIECE_LINE_ROOM = 190, FLASH_AFTER = 0.6, POP = 0.1;

// The cap is looked up by star as well as by piece, so it has to be asked again after a star is
// gained.
int maxLevel(const EquipRecord& piece) { return getEquipMaxLv(*ixo.data, piece.id, piece.star); }

bool hasAllStars(const EquipRecord& piece) {
    return piece.star >= getEquipMaxStar(*ixo.data, piece.id);
}

/// What the next star asks for; nothing at the last one.
struct NextStar {
    // Empty when there is no next star.
    std::vector<ItemCount> materials;
    // The default of 1 keeps tooEarly() false at the last star for a leader of level 1 or above.
    int level = 1;
    bool tooEarly() const { return ixo.user->leader.level < level; }
};
// The growth row is that of star + 1: a piece with 3 stars reads the row for 4. A missing row
// gives the same empty result as a piece with all its stars.
NextStar nextStar(const EquipRecord& piece) {
    const Equip_GrowRow* row = equipGrowth(*ixo.data, piece.id, piece.star + 1);
    return row && !hasAllStars(piece) ? NextStar{row->JingMaterial, row->Jing_Level} : NextStar{};
}

/// The piece to look for in its place; 0 when only the forge has better ones.
int64_t betterPiece(const CharacterRecord& hero, const EquipRow& worn) {
    // The job is the hero's, while quality and seat come from the worn piece.
    const Job job = ixo.data->get<CharacterRow>(hero.id).Job_Type;
    return betterEquip(*ixo.data, worn.Quality, worn.Seat, job);
}

}  // namespace

StrengthenTab::StrengthenTab(EquipUIController& screen)
    : EquipTab(screen, "View/EquipUI/StrengthenTabContent.csb") {
    click("btn_strengthen", [this] { strengthen(false); });
    click("btn_strengthen_all", [this] { strengthen(true); });
    click("btn_upgrade", [this] { tryStar(); });
    click("btn_change", [this] { change(); });
    // The piece is looked up at the moment of the click, so the button follows the selection and
    // does nothing without one.
    click("btn_remove", [this] {
        if (const EquipRecord* piece = screen_.getSelectedEquip()) screen_.takeOff({piece->guid});
    });
    click("btn_recommand", [this] { recommend(); });
    click("btn_share", [this] { share(); });
    showEmptyNotice(get("ui_empty"), true, ixo.text("equip.choose_piece"));
}

// ---- drawing -----------------------------------------------------------------------------------

void StrengthenTab::redraw() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    get("ui").setVisible(piece);
    get("ui_empty").setVisible(!piece);
    // Everything below reads the piece, so the empty notice has to be settled before this point.
    if (!piece) return;

    // Relies on a selected piece having a selected hero.
    const CharacterRecord& hero = *screen_.getSelectedChar();
    const auto& row = ixo.data->get<EquipRow>(piece->id);
    writeName(*this, *piece, PIECE_NAME_ROOM);
    get<Label>("lab_require").setText(wearLevelText(row));
    itemIconIn(get("nod_icon"),
               {.data = iconOf(*piece), .showStars = true, .enableTipOnScreen = true});
    // The gauge is full at ten stars, whatever the piece's own maximum: 3 stars give 100.0 * 3 /
    // 10 = 30 percent.
    get<Bar>("pcs_star").setPercent(100.0 * piece->star / STARS_OF_GAUGE);
    get<Label>("lab_level")
        .setText(ixo.text("equip.level_of_piece") + std::to_string(piece->level) + "/" +
                 std::to_string(maxLevel(*piece)));
    writeLines(*this, attributeTexts(*piece), PIECE_LINE_ROOM);

    ReminderRender::of(get("btn_change")).check(checker::checkEquipCouldChange(hero, row.Seat));
    ReminderRender::of(get("btn_strengthen_all")).check(checker::checkEquipCouldStrengthen(*piece));
    ReminderRender::of(get("btn_upgrade")).check(checker::checkEquipCouldUpgrade(*piece));
    get<Button>("btn_recommand")
        .setTitle(ixo.text(betterPiece(hero, row) ? "equip.better_piece" : "equip.to_the_forge"));

    // This one result chooses the panel. With a value the piece can still gain levels and the coin
    // cost is shown; without one the star panel takes its place.
    const std::optional<StrengthenCheck> step = checkEquipStrengthenCondition(*piece);
    get("ui.strengthen").setVisible(step.has_value());
    get("ui.upgrade").setVisible(!step);
    if (step)
        materialsIn(get("coins"), {{ITEM_COIN_ID, step->cost}});
    else
        showStarPanel(*piece);
}

void StrengthenTab::showStarPanel(const EquipRecord& piece) {
    NextStar next = nextStar(piece);
    // Cuts the list for drawing alone. tryStar calls nextStar again and bills the full list.
    if (next.materials.size() > PIECE_MATERIALS) next.materials.resize(PIECE_MATERIALS);
    materialsIn(get("materials"), next.materials, {.step = 104});
    get("img_complete").setVisible(hasAllStars(piece));
    get("btn_upgrade").setBright(!next.tooEarly() && !hasAllStars(piece));

    auto& tip = get<Label>("lab_tip");
    // A leader's level that is too low comes first; after that the text depends on whether all
    // stars are reached.
    tip.setText(next.tooEarly() ? ixo.text("equip.needs_leader_level") + std::to_string(next.level)
                                : ixo.text(hasAllStars(piece) ? "equip.fully_refined"
                                                              : "equip.what_refining_does"));
    tip.setTextColor(next.tooEarly() ? Color{255, 110, 100} : Color{217, 208, 236});
}

// ---- levels and stars --------------------------------------------------------------------------

void StrengthenTab::strengthen(bool all) {
    // Both buttons end here; they differ in the check that sets the target level and in the
    // tutorial step reported afterwards.
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return explain("equip.choose_piece_to_strengthen");
    const auto plan =
        all ? checkEquipStrengthenAllCondition(*piece) : checkEquipStrengthenCondition(*piece);
    // No plan means that there is nothing to strengthen, the same case in which redraw shows the
    // star panel instead.
    if (!plan) return;
    // A plan that gets no further than the present level means that the coins don't cover even
    // one: at level 12, reached = 12 shows the tip and sends nothing.
    if (plan->reached <= piece->level) return ixo.game->showTip(ixo.text("common.cannot_afford"));

    // The record is copied into before, as the answer arrives later and flashGrowth compares the
    // old level and star with the new ones.
    const auto grown = [this, all, before = *piece](const EquipRecord& now) {
        if (!inScene()) return;
        if (all) screen_.guide().setGuideStatus(GuideStatus::EQUIP_ONEKEY_UP);
        flashGrowth(before, now);
        ixo.audio->playCommon(sound::EQUIP_LEVEL);
    };
    ask::strengthen(screen_.ownerId(), piece->guid, plan->reached, weakly(this, grown));
}

// The refusals run from the general to the particular, and each has its own message. nextStar is
// asked after the check for all stars, so its empty result doesn't pass for a star without cost.
void StrengthenTab::tryStar() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return explain("equip.choose_piece_first");
    if (hasAllStars(*piece)) return explain("equip.fully_refined");
    // A star needs the level cap of the present star: with a cap of 40, a piece at 39 is sent back
    // to strengthening.
    if (piece->level != maxLevel(*piece)) return explain("equip.strengthen_fully_first");
    const NextStar next = nextStar(*piece);
    if (next.tooEarly()) return ixo.game->showTip(ixo.text("equip.leader_too_low_for_star"));

    // Three outcomes: all held raises the star at once, something lacking is refused with a tip,
    // and otherwise the alert popup gets the materials and runs raise if it calls back.
    const StarBill bill = starBill(*ixo.data, next.materials, held);
    // Hero and piece are captured by value, because the popup may call this later, when another
    // piece could be selected.
    const auto raise = [this, hero = screen_.ownerId(), worn = *piece] { raiseStar(hero, worn); };
    if (bill.allHeld())
        raise();
    else if (!bill.lacking.empty())
        ixo.game->showTip(ixo.text(bill.lacking.front() == ITEM_COIN_ID
                                       ? "common.lacks_orun"
                                       : "equip.no_shop_has_materials"));
    else
        ixo.game->openUI(EQUIP_ALERT, {next.materials, weakly(this, raise)});
}

// The piece is copied into the answer's handler, so the result popup receives the state from
// before the star.
void StrengthenTab::raiseStar(int64_t hero, const EquipRecord& piece) {
    ask::raiseStar(hero, piece.guid, weakly(this, [this, piece](const EquipRecord&) {
                       if (!inScene()) return;
                       screen_.guide().setGuideStatus(GuideStatus::EQUIP_REFINE);
                       ixo.game->openUI(EQUIP_UPGRADE_RESULT, {piece});
                       ixo.audio->playCommon(sound::EQUIP_STAR);
                   }));
}

void StrengthenTab::flashGrowth(const EquipRecord& before, const EquipRecord& now) {
    endFlashes();
    const EquipRecord* shown = screen_.getSelectedEquip();
    // The selection may have moved on while the request was under way; the lines then belong to
    // another piece and must not flash.
    if (!shown || shown->guid != now.guid) return;
    // Gain i belongs to label lab_p(i + 1), so the gains have to come in the order in which the
    // lines are written. Attributes without growth are skipped.
    const std::vector<EquipAttribute> gains =
        getEquipAttriAdd(*ixo.data, now.id, before.level, now.level, before.star, now.star);
    for (int i = 0; i < std::min<int>(ATTRIBUTE_LINES, int(gains.size())); ++i)
        if (gains[size_t(i)].attri > 0) flash(get("lab_p" + std::to_string(i + 1)));

    Node& sparks = get("sparks");
    playIn(sparks, "View/Equip", "strengthen", {.loop = false, .has_add = true});
    sparks.after(FLASH_AFTER,
                 [&sparks] { ixo.game->showStr(&sparks, {}, {ixo.text("equip.is_stronger")}); });
}

/// A copy keeps the old value until it pops.
void StrengthenTab::flash(Node& line) {
    // The cast is unchecked, so the line must be a Label.
    const auto copy = std::static_pointer_cast<Label>(line.clone());
    copy->setName("flash");
    get("flashes").add(copy);
    // The real line is hidden while its copy stands in, so it can receive its new text unseen.
    line.setVisible(false);
    const auto turn = [](double scale, Color color) {
        return act::parallel(act::scaleTo(POP, scale), act::tintTo(POP, color)).ease("sineInOut");
    };
    // The copy waits 0.6 s, takes over the line's text, grows to 1.5 in green and shrinks back in
    // white, 0.1 s each, so the line returns after about 0.8 s. The text is read at the pop, not
    // at the start, which leaves time for a redraw. Removal stays last, since the earlier steps
    // work on the copy.
    copy->run(act::sequence(act::delay(FLASH_AFTER), act::call([&line, &words = *copy] {
                                words.setText(static_cast<Label&>(line).text());
                            }),
                            turn(1.5, {0, 255, 0}), turn(1, WHITE),
                            act::call([&line] { line.setVisible(true); }), act::removeSelf()));
}

// Run before each new flash and on a change of selection.
void StrengthenTab::endFlashes() {
    get("sparks").stopActions();
    get("sparks").removeChildren();
    get("flashes").removeChildren();
    // Removing a copy halfway also drops the step that would show its line again, so all four are
    // made visible here.
    for (int i = 1; i <= ATTRIBUTE_LINES; ++i) get("lab_p" + std::to_string(i)).setVisible(true);
}

// ---- other pieces ------------------------------------------------------------------------------

void StrengthenTab::change() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return;
    const Seat seat = ixo.data->get<EquipRow>(piece->id).Seat;
    // Without a piece for this seat the picker would open empty, so the player gets an explanation
    // instead.
    if (screen_.countPieces(seat) == 0) return explain("equip.nothing_fits");
    screen_.openPicker(seat);
}

void StrengthenTab::recommend() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return;
    // The same lookup as for the button's title in redraw, so the button does what it says: a
    // better piece opens its drop details, 0 opens the forge.
    const int64_t better =
        betterPiece(*screen_.getSelectedChar(), ixo.data->get<EquipRow>(piece->id));
    if (better)
        ixo.game->openUI(DROP_DETAIL, {.item = iconOf(better), .num = 1});
    else
        ixo.game->openUI(smelt::SMELT);
}

void StrengthenTab::share() {
    const EquipRecord* piece = screen_.getSelectedEquip();
    if (!piece) return ixo.game->showTip(ixo.text("equip.choose_piece_first"));
    ixo.chat->share({.tp = ChatLink::EQUIP,
                     .id = piece->id,
                     .guid = piece->guid,
                     .lvl = piece->level,
                     .star = piece->star});
}

}  // namespace game::equip
