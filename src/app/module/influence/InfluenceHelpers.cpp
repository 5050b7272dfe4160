/*
 * Gathers what the war's screens share: access to the war's data, pictures and texts, and the
 * clock that keeps them in step. followWar() is the centre: it runs every frame, acts once a
 * second, and moves the player to the ranks when the war is over. WarPopup builds on it, so a
 * subclass with its own viewDidLoad() has to call this one to keep the clock and the close button.
 */
#include "app/module/influence/InfluenceHelpers.h"

#include <algorithm>
#include <sstream>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/manager/GameManager.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/influence/Options.h"
#include "engine/draw/Sprite.h"

namespace game::influence {

using namespace engine;

InfluenceData& war() { return *ixo.influence; }

std::string picture(std::string_view name) {
    return "View/Influence/" + std::string(name) + ".png";
}

void showEmblem(Node& image, int faction) {
    image.setVisible(isFaction(faction));
    if (isFaction(faction))
        dynamic_cast<Sprite&>(image).setPicture(picture(std::to_string(faction)));
}

void showBox(Node& image, int64_t box) {
    const std::vector<BoxView>& known = ixo.data->constants().INFLUENCE_BOXVIEW;
    // The list must not be empty, or at(0) throws.
    if (std::ranges::count(known, box, &BoxView::id) == 0) box = known.at(0).id;
    dynamic_cast<Sprite&>(image).setPicture(picture(std::to_string(box)));
}

IconData headWithStars(const WarSnap& player) {
    IconData head = headOf(player);
    head.star = player.star;
    return head;
}

std::string oreText() {
    return std::to_string(war().role_data.total_mine_num) + "/" + std::to_string(war().maxNum());
}

std::string perHour(double ore) {
    std::ostringstream text;
    // The default six digits would turn 1234567 into "1.23457e+06"; with 14 it stays whole, and
    // 66.5 gives "66.5/h".
    text.precision(14);
    text << ore << "/h";
    return text.str();
}

common::GAFSprite& playEffect(Node& parent, const std::string& name, common::GAFOptions options) {
    return common::playIn(parent, "View/influence", name, std::move(options));
}

void openRules(InfRules page) { ixo.game->openUI(common::INF_RULER, {page}); }

void openRoleDetail(Node& from, const WarSnap& player, bool compact) {
    // The node is held weakly and the player by copy, as the answer may come after both are gone.
    const auto told = [asker = from.weak_from_this(), player,
                       compact](const std::vector<WarTarget>& targets) {
        if (const NodePtr node = asker.lock(); node && node->inScene() && !targets.empty())
            ixo.game->openUI(INF_ROLE_DETAIL, {targets[0], player, compact});
    };
    war().getEnemyInfo({player.username}, told);
}

void followWar(Controller& screen, bool toRanks, std::function<void()> tick) {
    screen.perFrame([&screen, toRanks, tick, last = std::make_shared<LocalTime>()] {
        // exchange() stores the present second and returns the one before, so further frames in
        // the same second stop here.
        if (std::exchange(*last, ixo.time->nowtime()) == ixo.time->nowtime()) return;
        if (toRanks && !war().if_data) return screen.close();
        const bool over = war().updateStatus() == WarStatus::RESULTS;
        if (tick) tick();
        // The flag lives in the shared data, so the next screen doesn't open the ranks again. It
        // is cleared in any other phase, and stays false if openUI() gives null, which leads to
        // another try a second later.
        if (!over) war().resultsShown = false;
        if (over && toRanks && !war().resultsShown)
            war().resultsShown = ixo.game->openUI(INF_RANK) != nullptr;
    });
}

void WarPopup::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    followWar(*this, true, [this] { tick(); });
}

void WarPopup::adjust(ScreenOptions& options) {
    options.swallow = true;
    options.bgFilter = BgFilter::BLACK;
}

}  // namespace game::influence
