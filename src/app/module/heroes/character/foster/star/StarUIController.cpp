/*
 * Runs the star panel of a hero, which shows one of three sections: stars to raise, conditions of
 * the awakening, or the awakened kinds with their levels. showHero picks the section from the
 * hero's record, and the buttons send requests whose answers lead back to it, through fill or
 * through the AFTER_AWAKE_LVLUP event. fill also clears the gains rising in the header, so the
 * event path calls showHero directly. The star list remembers in listed_ whose stars it shows, so
 * that it moves to the current star only when the hero changes.
 */
#include "app/module/heroes/character/foster/star/StarUIController.h"

#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/Star_Dsr.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/ui/StringUtils.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/MainData.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/heroes/QualityManager.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

// The number of levels a held button asks for from its second step on; the first step asks for
// one.
constexpr int AWAKENINGS_PER_HOLD = 5;
constexpr Color REACHED{255, 217, 138}, UNREACHED{190, 184, 208};

/// A view in each place of a list.
std::vector<View*> rowsIn(Node& list, const std::string& layout) {
    // Views come back in the order of the list's children, and callers use that order as the
    // number of the condition or kind. The pointers own nothing, so they must not be used after
    // the views are gone.
    std::vector<View*> rows;
    for (const NodePtr& place : list.children())
        rows.push_back(ex::view(op().file(layout).anchor(LEFT_BOTTOM).to(place)).get());
    return rows;
}

}  // namespace

// The base is built first, and the two row lists rely on it, since they look up their places in
// the layout it was given.
StarUIController::StarUIController(Controller& host)
    : GrowthPanel("View/PetUI/Foster/StarUI.csb", host),
      conditions_(rowsIn(get("conditions"), "View/PetUI/Foster/AwakeOpenCell.csb")),
      kinds_(rowsIn(get("kinds"), "View/PetUI/Foster/AwakeCell.csb")) {
    // The count is 0 until showStars has set listed_, and again for a hero without a star list.
    // Rows count from 0 and stars from 1, hence index + 1.
    stars_ = ex::table({.count = [this] { return listed_ ? MAX_STAR : 0; },
                        .size = {0, 72},
                        .make = [] { return make<View>("View/PetUI/Foster/StarCell.csb"); },
                        .fill = [this](View& cell, int index) { fillStar(cell, index + 1); },
                        .slider = "View/PetUI/star_slider_font.png",
                        .sliderBg = "View/PetUI/star_slider_bg.png"},
                       op().to(get("n_list")));
    click("btn_star", [this] { raiseStar(); });
    click("b_awake", [this] { awaken(); });
    for (const char* button : {"chipbtn", "b_toget"})
        click(button, [this] { ixo.game->openUI(CHIP_LESS_GET, {rid()}); });
    for (int kind = 1; kind <= AWAKENING_KINDS; ++kind) {
        View& row = *kinds_[size_t(kind) - 1];
        row.get<Sprite>("i_icon").setPicture(ICON_PATH + ("Awake/" + std::to_string(kind)) +
                                             ".png");
        row.click("i_icon", [this, kind] { ixo.game->openUI(AWAKE_ATTRI, {kind, rid()}); });
        // The first callback raises and tells whether to go on; the second checks the price and
        // may open the exchange.
        holdToGrow(
            row, "b_lvl", [this, kind](int step) { return raiseKind(kind, step); },
            [this, kind] { return canPayKind(kind); });
    }
    onEntered([this] {
        ixo.evt->regist(this, AFTER_AWAKE_LVLUP,
                        [this](const AwakeningGain& gain) { showGains(gain); });
        for (const auto& closed : {AFTER_CLOSE_CHIPEXCHANGE_POP, AFTER_CLOSE_CHIPLESSGET_POP})
            ixo.evt->regist(this, closed, [this] {
                // The chips may have changed in the closed popup, so costs and dots are drawn
                // anew, but not while the panel is out of sight.
                if (shown()) fill();
            });
    });
}

int64_t StarUIController::chips() const { return held(getChipID(rid())); }

void StarUIController::fill() {
    // Removing the tips here rather than in showHero lets showGains refresh the numbers without
    // wiping the lines it has just put up.
    headerOf(*this).get("n_tip").removeChildren();
    showHero();
}

void StarUIController::showHero() {
    headerOf(*this).updateUI(rid());
    // The two flags make the sections exclude each other: stars are shown until past is true, then
    // awake decides between conditions and kinds.
    const bool past = isPastStars(*ixo.data, hero()), awake = hero().awakedata.state;
    get("n_star").setVisible(!past);
    get("n_open").setVisible(past && !awake);
    get("n_awake").setVisible(past && awake);
    if (!past) {
        showStars();
    } else if (!awake) {
        showConditions();
    } else {
        priceIn(get("n_held"), {getChipID(rid())}, {.owned = true});
        for (int kind = 1; kind <= AWAKENING_KINDS; ++kind)
            showKind(*kinds_[size_t(kind) - 1], kind);
    }
    // Both buttons get the result of the same check, whichever section is visible.
    for (const char* button : {"btn_star", "b_awake"})
        PointUtils::update(get(button), checkImproveStarUp(rid()));
}

// ---- stars -------------------------------------------------------------------------------------

void StarUIController::showStars() {
    const bool allLit = hero().star >= MAX_STAR;
    // With all stars lit there is no next star to price, so an empty cost is used and its node is
    // hidden below.
    const StarCost cost = allLit ? StarCost{} : nextStar();
    itemIconIn(get("n_chip"), {.data = {.id = getChipID(rid())}, .enableTipOnScreen = true});
    showChips(*this, rid(), cost.chips);
    if (allLit) write(*this, "t_chips", ixo.text("foster.at_maximum"));
    get("n_cost").setVisible(!allLit);
    priceIn(get("n_cost"), {ITEM_COIN_ID, cost.coins}, {.compact = true});

    // listed_ has to change before reloadData, because the table's count reads it. A GENERAL hero
    // gets 0, which empties the list and shows t_no_stars instead.
    const int64_t before =
        std::exchange(listed_, character().Job_Type == Job::GENERAL ? 0 : hero().id);
    get("t_no_stars").setVisible(!listed_);
    stars_->setVisible(listed_);
    stars_->reloadData(before == listed_);
    // Moves the list only for a newly shown hero, so raising a star leaves the position alone. A
    // hero with 5 stars focuses row 3, which is star 4; with 0, 1 or 2 stars the row is 0.
    if (listed_ && before != listed_) stars_->table().focus(std::max(hero().star - 2, 0), 0);
}

void StarUIController::fillStar(View& cell, int star) {
    const bool lit = star <= hero().star;
    cell.get<Sprite>("i_number").setPicture("View/PetUI/Foster/" + std::to_string(star) + ".png");
    for (const char* part : {"i_bg", "i_star", "i_number"}) setGrayed(cell.get(part), !lit);
    cell.get("i_lock").setVisible(!lit);

    const Star_DsrRow* texts = ixo.data->find<Star_DsrRow>(hero().id);
    // A table with fewer texts than stars leaves the description of the later stars empty.
    const bool told = texts && star <= std::ssize(texts->Star_Dsr);
    write<Label>(cell, "t_des",
                 told ? str::transform(ixo.string(texts->Star_Dsr[size_t(star) - 1])) : "")
        .setTextColor(lit ? REACHED : Color{226, 220, 240});
    cell.click("i_bg", [this, star] { ixo.game->openUI(STAR_DES_POP, {rid(), star}); });
}

StarCost StarUIController::nextStar() const {
    return starCost(*ixo.data, character().Qualifications, hero().star);
}

// Checks run from the star limit through coins to chips, and the first that fails ends the
// attempt, so a lack of both coins and chips is handled as a lack of coins. A lack of chips opens
// their exchange.
void StarUIController::raiseStar() {
    if (hero().star >= MAX_STAR) return ixo.game->showTip(ixo.text("foster.all_stars_lit"));
    const StarCost cost = nextStar();
    if (!checkPrice({ITEM_COIN_ID, cost.coins})) return;
    if (chips() < cost.chips) return void(ixo.game->openUI(CHIP_EXCHANGE_POP, {rid()}));
    // The star count is kept from before the request and compared with the record after the
    // answer. The panel is refreshed either way, but the popup and sound follow only when the
    // count has risen.
    askStar(rid(), whenAnswered([this, before = hero().star] {
                host().guide().setGuideStatus(GuideStatus::PET_STAR_UP);
                ixo.evt->post(CHANGE_FOSTER_LISTCELL);
                fill();
                if (hero().star <= before) return;
                ixo.game->openUI(STAR_LVL_UP, {rid()});
                ixo.audio->playCommon(sound::STAR);
            }));
}

// ---- before the awakening ----------------------------------------------------------------------

void StarUIController::showConditions() {
    // Positions in the list of conditions, which must match the order awakeningConditions returns.
    // conditions_ needs at least as many rows as that list has entries.
    constexpr size_t LEVEL = 0, SKILLS = 1, QUALITY = 2;
    const auto conditions = awakeningConditions(*ixo.data, hero());
    for (size_t i = 0; i < conditions.size(); ++i) {
        const auto [met, has, needs] = conditions[i];
        View& row = *conditions_[i];
        row.get<Sprite>("i_icon").setPicture(ICON_PATH + ("Awake/open_" + std::to_string(i + 1)) +
                                             ".png");
        const std::string goal = i == QUALITY ? qua::getCDes(needs) : std::to_string(needs);
        write<Label>(row, "t_name",
                     ixo.text("foster.awakening_needs_" + std::to_string(i + 1), goal), 230)
            .setTextColor(met ? REACHED : UNREACHED);
        const std::string reached =
            i == LEVEL ? getShowLv(hero(), LvStyle::PLAIN) : std::to_string(has);
        // Skills and quality are counted out of 1, although their goal text still uses needs: a
        // quality condition with needs 5 shows its progress out of 1, not out of 5.
        write(row, "t_progress",
              ixo.text("common.number_of", reached, i == SKILLS || i == QUALITY ? 1 : needs));
        row.get("i_met").setVisible(met);
    }
}

void StarUIController::awaken() {
    if (!meetsAwakening(*ixo.data, hero()))
        return ixo.game->showTip(ixo.text("common.not_open_yet"));
    // Kind 0 with 0 levels asks for the awakening itself; raiseKind uses the same request with a
    // kind from 1 and at least one level. The success popup waits for the record to say the hero
    // is awakened.
    askAwakening(rid(), 0, 0, whenAnswered([this] {
                     fill();
                     ixo.evt->post(CHANGE_FOSTER_LISTCELL);
                     if (hero().awakedata.state) ixo.game->openUI(AWAKE_SUCCESS_POP, {rid()});
                 }));
}

// ---- after it ----------------------------------------------------------------------------------

void StarUIController::showKind(View& row, int kind) {
    // A negative level marks a kind that isn't shown. The row is still filled, which does no harm
    // while it is hidden, and it appears once the level reaches 0.
    const int level = hero().awakedata.list()[size_t(kind) - 1];
    row.setVisible(level >= 0);
    const WakeupRow* gains =
        awakening(*ixo.data, character().Job_Type, character().Qualifications, kind);
    write(row, "t_name", gains ? ixo.string(gains->Title) : "", 140);
    write(row, "t_level", ixo.text("common.level_number", level));

    const bool atTop = level >= topAwakening(*ixo.data, hero());
    row.get("n_cost").setVisible(!atTop);
    row.get("t_max").setVisible(atTop);
    priceIn(row.get("n_cost"), {getChipID(rid()), ixo.data->constants().AWAKE_PER_LV_COST_PIECE},
            {.fontSize = 18});
    ex::gray(row.get("b_lvl"), atTop);
}

// Compares the chips with the price of a single level, even when a hold would ask for more. The
// popup it opens is given the price and the kind as well as the hero.
bool StarUIController::canPayKind(int kind) {
    const int price = ixo.data->constants().AWAKE_PER_LV_COST_PIECE;
    const bool enough = chips() >= price;
    if (!enough) ixo.game->openUI(CHIP_EXCHANGE_POP, {rid(), price, kind});
    return enough;
}

// Step 0 passes 1 to planAwakening and later steps pass 5, together with the chips at hand. A
// result of 0 sends nothing and returns false; true means that a request went out, not that it was
// answered.
bool StarUIController::raiseKind(int kind, int step) {
    const int levels =
        planAwakening(*ixo.data, hero(), kind, chips(), step == 0 ? 1 : AWAKENINGS_PER_HOLD);
    if (levels > 0)
        askAwakening(rid(), kind, levels, whenAnswered([kind, levels] {
                         // While the panel is registered, this event runs showGains, which also
                         // redraws the hero. Calling fill here would remove the lines it raised.
                         ixo.evt->post(AFTER_AWAKE_LVLUP, {kind, levels});
                         ixo.evt->post(CHANGE_FOSTER_LISTCELL);
                     }));
    return levels > 0;
}

// Lists what the new levels added, not the total: a gain of 12 raised by 5 levels reads as 60.
// Without a config row the list is empty, but the hero is still redrawn.
void StarUIController::showGains(const AwakeningGain& gain) {
    std::vector<std::string> lines;
    if (const WakeupRow* row =
            awakening(*ixo.data, character().Job_Type, character().Qualifications, gain.index))
        for (const AttrAmount& each : row->Para)
            lines.push_back(
                formatText("{1}+{2}", attributeTitleOf(each.id), each.value * gain.num));
    ixo.game->showStr(&headerOf(*this).get("n_tip"), {}, lines);
    showHero();
}

Controller::GuideButton StarUIController::getGuideButton(std::string_view name) {
    if (name != "star_btn") return {};
    return {this, &get("btn_star")};
}

}  // namespace game::character
