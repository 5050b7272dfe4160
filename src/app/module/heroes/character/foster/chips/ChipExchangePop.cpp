/*
 * Lets the player cover a hero's shortage of chips with universal ones, by a plain exchange or as
 * part of a star or an awakening. A tap on a button works out the amount and, where universal
 * chips are needed, opens the question, which gets the request as a callback and runs it on a yes.
 * The answer then fills the pop-up again. The panel behind learns of changes through two events,
 * sent on closing or when an answer comes after that.
 */
#include "app/module/heroes/character/foster/chips/ChipExchangePop.h"

#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/ui/StringUtils.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/GrowthRequests.h"
#include "engine/base/Weakly.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

// Needs both the character's row and the player's record of the hero, so the hero must be owned.
StarCost nextStar(int64_t rid) {
    return starCost(*ixo.data, getCharacterRow(rid)->Qualifications, getBaseData(rid)->star);
}

void tellPanel() {
    ixo.evt->post(AFTER_CLOSE_CHIPEXCHANGE_POP);
    ixo.evt->post(CHANGE_FOSTER_LISTCELL);
}

}  // namespace

void ChipExchangePop::viewDidLoad() {
    view().click("b_1", [this] { exchange(1); });
    view().click("b_2", [this] { exchange(10); });
    view().click("b_3", [this] { exchange(50); });
    view().click("b_star", [this] { raiseStar(); });
    view().click("b_awake", [this] { awaken(); });
    // Asks for what is missing after the universal chips are counted: with a gap of 18 and 5 held
    // it is 13, with 20 held it is 0.
    view().click("b_get", [this] {
        ixo.game->openUI(DROP_DETAIL, {.item = {.id = ITEM_CHIP_ALL},
                                       .num = std::max<int64_t>(gap() - held(ITEM_CHIP_ALL), 0)});
    });
    watchHoldings(view(), [this] { init(); });
}

// Runs again after each answer, so it sets both star and awakening buttons anew: a hero who has
// just reached MAX_STAR changes from one to the other.
void ChipExchangePop::init() {
    const CharacterRecord* hero = getBaseData(rid());
    view().get("n_content").setVisible(hero);
    if (!hero) return;
    const int64_t chip = getChipID(rid());
    for (const char* holder : {"n_own", "n_chip"})
        itemIconIn(view().get(holder), {.data = {.id = chip}, .enableTipOnScreen = true});
    itemIconIn(view().get("n_all"), {.data = {.id = ITEM_CHIP_ALL}, .enableTipOnScreen = true});
    write(view(), "t_own",
          ixo.text(isLeader(rid()) ? "foster.own_leader_sparks" : "foster.own_companion_sparks",
                   held(chip)),
          260);
    write(view(), "t_all", ixo.text("foster.borrowed_sparks", held(ITEM_CHIP_ALL)), 260);
    showChips(view(), rid(), cost());
    view().get("b_star").setVisible(hero->star < MAX_STAR);
    view().get("b_awake").setVisible(hero->star >= MAX_STAR);
}

// The flag is cleared as it is read, so one use leads to one notice.
void ChipExchangePop::onExit() {
    if (std::exchange(used_, false)) tellPanel();
}

// A cost given by the opener wins; 0 or less means the next star's price.
int ChipExchangePop::cost() const {
    const int given = arguments(CHIP_EXCHANGE_POP).cost;
    return given > 0 ? given : nextStar(rid()).chips;
}

int64_t ChipExchangePop::gap() const { return cost() - held(getChipID(rid())); }

// Takes what is there when the button asks for more: with 7 held, the button for 50 exchanges 7.
void ChipExchangePop::exchange(int64_t most) {
    used_ = true;
    const int64_t count = std::min(held(ITEM_CHIP_ALL), most);
    if (count <= 0) return ixo.game->showTip(ixo.text("foster.no_borrowed_sparks"));
    ixo.game->openUI(
        CHIP_EXCHANGE_FIRM_POP,
        {.tp = ChipFirmOptions::EXCHANGE,
         .num = count,
         .rid = rid(),
         .cb = weakly(this, [this, count] { askChips(rid(), count, whenAnswered()); })});
}

void ChipExchangePop::raiseStar() {
    const int star = getBaseData(rid())->star;
    if (star >= MAX_STAR) return ixo.game->showTip(ixo.text("foster.all_stars_lit"));
    if (!checkPrice({ITEM_COIN_ID, nextStar(rid()).coins})) return;
    // The old star is kept for the answer, which celebrates only if the record now shows a higher
    // one.
    pay(ChipFirmOptions::STAR, [this, star] {
        askStar(rid(), whenAnswered([star, hero = rid()] {
                    if (getBaseData(hero)->star <= star) return;
                    ixo.game->openUI(STAR_LVL_UP, {hero});
                    ixo.audio->playCommon(sound::STAR);
                }));
    });
}

void ChipExchangePop::awaken() {
    const CharacterRecord& hero = *getBaseData(rid());
    // No cost given and none for a next star leaves nothing to pay for, so the pop-up closes, with
    // a tip if the hero doesn't meet the terms.
    if (cost() == 0) {
        if (!meetsAwakening(*ixo.data, hero)) ixo.game->showTip(ixo.text("common.not_open_yet"));
        return closeSelf();
    }
    const int kind = arguments(CHIP_EXCHANGE_POP).index;
    if (planAwakening(*ixo.data, hero, kind, cost(), 1) == 0)
        return ixo.game->showTip(ixo.text("foster.highest_level"));
    pay(ChipFirmOptions::AWAKENING, [this, kind] {
        askAwakening(rid(), kind, 1,
                     whenAnswered([] { ixo.game->showTip(ixo.text("foster.awakened_further")); }));
    });
}

// With a cost of 30 and 12 own chips the gap is 18: fewer than 18 universal chips end in a tip,
// otherwise the question names 18. A gap of 0 or less sends at once.
void ChipExchangePop::pay(ChipFirmOptions::Purpose purpose, std::function<void()> send) {
    if (gap() > held(ITEM_CHIP_ALL)) return ixo.game->showTip(ixo.text("foster.too_few_sparks"));
    used_ = true;
    if (gap() <= 0) return send();
    // The request captures a bare pointer to this pop-up, so it has to go through weakly in case
    // the pop-up is gone by the time of the yes.
    ixo.game->openUI(CHIP_EXCHANGE_FIRM_POP,
                     {.tp = purpose, .num = gap(), .cb = weakly(this, std::move(send))});
}

std::function<void()> ChipExchangePop::whenAnswered(std::function<void()> then) {
    return [self = shared(this), then = std::move(then)] {
        // Closing has already sent its notice, before this answer came, so the panel must be told
        // again. The follow-up is dropped with the closed pop-up.
        if (!self->inScene()) return tellPanel();
        self->init();
        then();
    };
}

// ---- the question ------------------------------------------------------------------------------

void ChipExchangeFirmPop::viewDidLoad() {
    view().click("b_ok", [this] {
        if (const auto confirmed = arguments(CHIP_EXCHANGE_FIRM_POP).cb) confirmed();
        closeSelf();
    });
}

// The questions stand in the order of the purposes, which count from 1: a tp of 2 picks the
// second. Only an exchange has a line about its gain, and the others clear it.
void ChipExchangeFirmPop::init() {
    constexpr TextName QUESTIONS[] = {"foster.ask_sparks_for_star", "foster.ask_exchange_sparks",
                                      "foster.ask_sparks_for_level"};
    const ChipFirmOptions& options = arguments(CHIP_EXCHANGE_FIRM_POP);
    const std::string gain =
        options.tp == ChipFirmOptions::EXCHANGE
            ? ixo.text("foster.exchange_brings", options.num, itemName(getChipID(options.rid)))
            : "";
    writeRich(view().get("n_question"),
              str::replaceColor(ixo.text(QUESTIONS[options.tp - 1], options.num)), true);
    writeRich(view().get("n_gain"), str::replaceColor(gain), true);
}

}  // namespace game::character
