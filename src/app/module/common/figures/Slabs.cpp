#include "app/module/common/figures/Slabs.h"

#include "app/Registry.h"
#include "app/components/GainPetUtil.h"
#include "app/config/Card.h"
#include "app/config/Folders.h"
#include "app/config/ItemIds.h"
#include "app/config/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Errors.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double FOLD = 0.03, GLOW = 0.1;
constexpr int PLAIN_SOUND = 22;

bool isNewPet(const Drawn& result) { return result.flag == SummonExtra::Summon_EXTRA_PET; }
bool isOwnedPet(const Drawn& result) { return result.flag == SummonExtra::Summon_EXTRA_EXCHANGE; }

void showFace(Sprite& slab, const Drawn& result) {
    const Vec2 middle{slab.width() / 2, slab.height() / 2};
    const ex::Op place = op().pos(middle).to(slab);
    if (isNewPet(result)) {
        slab.setPicture("View/SummonUI/summon_img_shiban_super.png");
        GAFSprite::show(slab,
                        {.url = std::string(EFFECT_PATH) + "Summon/5050019_Add.gaf",
                         .origin = GAFOrigin::CENTER},
                        middle);
        createCharIcon({.data = iconOf(result.item.id), .showJob = false, .enableTipOnIcon = true},
                       place)
            ->otherBg("View/Common/other/common_item_icon_bg_char.png");
    } else {
        createItemIcon({.data = iconOf(result.item), .enableTipOnIcon = true}, place);
    }
    if (isNewPet(result) || isOwnedPet(result))
        ex::sprite(place.with(op().img("View/SummonUI/summon_img_shibanguang.png")))
            ->run(act::sequence(act::delay(FOLD + GLOW), act::removeSelf()));
}

}  // namespace

Slabs::Slabs(SlabsOptions options) : View("View/Common/Slabs.csb"), options_(options) {
    setAnchor(CENTER);
}

void Slabs::reveal(const std::vector<Drawn>& results, std::function<void()> done) {
    for (const auto& old : std::exchange(slabs_, {})) old.first->remove();
    for (size_t i = 0; i < results.size(); ++i)
        if (Node* slot = find("item_" + std::to_string(results.size() == 1 ? 0 : i + 1)))
            slabs_.emplace_back(
                ex::sprite(op().img("View/SummonUI/summon_img_shiban.png").to(*slot)), results[i]);
    next_ = 0;
    done_ = std::move(done);
    playNextItem();
}

void Slabs::playNextItem() {
    if (next_ == slabs_.size()) return callBack(std::exchange(done_, {}));
    Sprite& slab = static_cast<Sprite&>(*slabs_[next_].first);
    const Drawn result = slabs_[next_++].second;
    slab.run(act::sequence(
        act::scaleXTo(FOLD, 0), act::call([&slab, result] { showFace(slab, result); }),
        act::scaleXTo(FOLD, 1), act::call([this, &slab, result] { turned(slab, result); })));
}

void Slabs::turned(Node& slab, const Drawn& result) {
    const int64_t id = result.item.id;
    const bool card = options_.showCards && ixo.data->find<CardRow>(id);
    const bool pet = isNewPet(result) || isOwnedPet(result);
    ixo.audio->playCommon(pet || card ? options_.gainSound : PLAIN_SOUND);
    const auto goOn = weakly(this, [this] { playNextItem(); });
    if (pet)
        showGainPetEffect(isOwnedPet(result) ? id - petFragment(0) : id, slab, goOn,
                          isOwnedPet(result));
    else if (card)
        showGainCardEffect(id, slab, goOn);
    else
        playNextItem();
}

}  // namespace game::common
