/*
 * Feeds one hero and plays the growth of its level bar. init settles whose record is used; step
 * and progress read that record afresh at each call, so nothing about the level is stored here but
 * rid_. A tap on a food sends a request through feed, and onFed writes the reply into the model
 * before refresh redraws the texts and foods and animate moves the bar from the old progress to
 * the new.
 */
#include "app/module/heroes/character/FeedUIController.h"

#include "app/Registry.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/goods/Purse.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/ui/Bar.h"
#include "net/Nets.h"
#include "proto/feed.pb.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr size_t FOODS = 5, LINES = 8;
constexpr double SECONDS_PER_PERCENT = 0.01, PULSE = 0.1;

}  // namespace

void FeedUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().get("lv").add(make<LvlUI>(LvlOptions{.scale = 0.7}));
    view().get("n_ani").add(std::make_shared<RoleAniWithEff>(CharacterLook{}));
}

void FeedUIController::init() {
    // The leader is always kept as LEADER, because feed compares rid_ with it to choose the target
    // of the request.
    rid_ = isLeader(arguments(CHARACTER_FEED).rid) ? LEADER : arguments(CHARACTER_FEED).rid;
    const HeroView hero = ownHero(rid_);
    view().get<Label>("lab_name").setText(hero.name);
    childOf<RoleAniWithEff>(view().get("n_ani"))->update(hero.look);
    refresh();
    animate(progress(), progress());
}

Feed_ProjectRow FeedUIController::step(int ahead) const {
    const CharacterRecord* hero = getBaseData(rid_);
    const CharacterRow* row = getCharacterRow(rid_);
    // An unknown hero gives an empty row too, so full() holds for it and feeding stops there.
    if (!hero || !row) return {};
    return getFeedData(*ixo.data, row->Feed_Type, hero->feed.level + ahead);
}

FeedUIController::Progress FeedUIController::progress() const {
    const CharacterRecord* hero = getBaseData(rid_);
    if (!hero) return {};
    // Next_Exp counts only if a further level exists; otherwise needed is 0 and the bar stands at
    // 100 without a division. With 30 of 120 it stands at 25.
    const int needed = step(1).ID ? step(0).Next_Exp : 0;
    return {hero->feed.level, needed > 0 ? 100.0 * double(hero->feed.exp) / needed : 100};
}

void FeedUIController::refresh() {
    showGains();
    const CharacterRecord* hero = getBaseData(rid_);
    const CharacterRow* row = getCharacterRow(rid_);
    view().get<Label>("lab_exp").setText(
        hero && step(1).ID ? ixo.text("common.number_of", hero->feed.exp, step(0).Next_Exp)
                           : ixo.text("character.full"));

    view().get<Label>("hint").setText(
        ixo.text(full() ? "character.feed_full" : "character.feed_hint"));
    showFoods(row ? row->Feed_Item : std::vector<int64_t>());
}

void FeedUIController::showFoods(const std::vector<int64_t>& foods) {
    constexpr double STEP = 120;
    const size_t count = std::min(foods.size(), FOODS);
    const double middle = view().get("foods").width() / 2;
    for (size_t i = 0; i < FOODS; ++i) {
        Node& place = view().get("item" + std::to_string(i + 1));
        place.setVisible(i < count);
        if (i >= count) continue;
        // Centres the row on the holder: three foods stand at -120, 0 and 120 from the middle, two
        // at -60 and 60. With no food the loop has already moved on, so count - 1 is never used
        // wrapped round.
        place.setX(middle + (double(i) - double(count - 1) / 2) * STEP);
        const int64_t food = foods[i], has = held(food);
        ItemIcon& icon = itemIconIn(place, {.data = {.id = food, .num = has}, .showZero = true});
        // Grey is only a look: the icon still takes taps, and feed answers them with the reason
        // for refusing.
        icon.setGray(has == 0 || full());
        icon.onClick([this, food] { feed(food); });
    }
}

/// What the next level raises; at the top, all that feeding has brought.
void FeedUIController::showGains() {
    const bool top = full();
    const auto now = step(0).attributes(), next = step(1).attributes();
    std::vector<std::pair<std::string, std::string>> lines;
    for (size_t i = 0; i < now.size(); ++i) {
        const auto& [attribute, total] = now[i];
        // Entries are paired by index, so both lists must name the attributes in the same order
        // and next must be no shorter than now.
        const auto& [same, coming] = next[i];
        // Below the top only attributes that will rise are listed: 120 now and 150 next give
        // "+120" and "(+30)". At the top there is no growth to show, so totals above zero are
        // listed instead.
        if (top ? total <= 0 : coming <= total) continue;
        const std::string title = ixo.string(attributeTitle(*ixo.data, attribute));
        lines.emplace_back(formatText("{1}+{2}", title, total),
                           top ? "" : formatText("(+{1})", coming - total));
    }
    // Cuts surplus lines and pads with empty ones, which hide the labels left over from an
    // earlier, longer list.
    lines.resize(LINES);
    for (size_t i = 0; i < LINES; ++i) {
        const auto& [total, growth] = lines[i];
        const std::string number = std::to_string(i + 1);
        ex::set(view().get("lab_attri_" + number), op().str(total).visible(!total.empty()));
        ex::set(view().get("lab_attri_grow_" + number), op().str(growth).visible(!growth.empty()));
    }
}

void FeedUIController::showLevel(int level) { childOf<LvlUI>(view().get("lv"))->updateUI(level); }

void FeedUIController::feed(int64_t food) {
    if (!checkPrice({food, 1}, "common.too_few_items")) return;
    if (full()) return ixo.game->showTip(ixo.text("character.feed_full"));
    pb::FeedReq req;
    // The request names the leader as 0, whatever LEADER is.
    req.set_target(rid_ == LEADER ? 0 : rid_);
    pb::Item& bite = *req.add_food();
    bite.set_id(food);
    bite.set_num(1);
    // The reply may come after the screen has closed; the captured pointer keeps the controller
    // alive until then.
    nets.ask("feed", req, [self = shared(this)](const pb::FeedResp& resp) { self->onFed(resp); });
}

void FeedUIController::onFed(const pb::FeedResp& resp) {
    // Must be read before the syncs below, which overwrite the record it comes from.
    const Progress before = progress();
    if (resp.has_leader()) syncLeader(resp.leader());
    if (resp.has_pet()) ixo.user->pets.syncPet(parsePet(resp.pet()));
    if (resp.has_rsync()) syncGeneral(resp.rsync());
    // The model is brought up to date even if the screen has gone; only the drawing is left out.
    if (!inScene()) return;
    refresh();
    animate(before, progress());
}

void FeedUIController::animate(Progress from, Progress to) {
    Bar& bar = view().get<Bar>("exp");
    Node& panel = view().get("panel");
    // A bite may cut the show of the one before short.
    bar.stopActions();
    // A show cut short in mid-swell would leave the panel enlarged.
    panel.setScale(1);
    showLevel(from.level);
    // No level gained: the bar glides straight to its place, taking 0.25 s to reach 25 percent.
    // Equal progress, as on opening, is set without any motion.
    if (from.level >= to.level) {
        if (from.percent == to.percent) return bar.setPercent(to.percent);
        bar.run(act::progressTo(to.percent * SECONDS_PER_PERCENT, to.percent).ease("sineOut"));
        return;
    }

    childOf<RoleAniWithEff>(view().get("n_ani"))->start(RoleAniWithEff::Act::WIN);
    const auto swell = [&](double scale) {
        return act::on(shared(&panel), act::scaleTo(PULSE, scale));
    };
    // Each level gained fills the bar, pulses the panel, shows the new level and empties the bar.
    // From level 3 at 40 percent to level 5 at 25: 40 to 100 in 0.6 s, then 0 to 100 in 0.5 s,
    // then 0 to 25 in 1 s.
    std::vector<Action> steps;
    for (int level = from.level + 1; level <= to.level; ++level)
        steps.push_back(act::sequence(
            steps.empty()
                ? act::progressTo((100 - from.percent) * SECONDS_PER_PERCENT, 100).ease("in:2")
                : act::progressTo(0.5, 100),
            swell(1.01), act::call([this, level] { showLevel(level); }), swell(1),
            act::call([&bar] { bar.setPercent(0); })));
    steps.push_back(act::progressTo(1, to.percent).ease("out:2"));
    bar.run(act::sequence(std::move(steps)));
}

}  // namespace game::character
