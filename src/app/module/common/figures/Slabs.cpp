/*
 * Turns over one slab after another to show what was drawn. `reveal` places a closed slab for each
 * result that has a slot and starts `playNextItem`, which flips the slab at `next_` and hands it
 * to `turned`. That plays the sound and effects and leads back to `playNextItem`, at once or after
 * the show for a pet or card. When `next_` reaches the end, `done_` is called.
 */
#include "app/module/common/figures/Slabs.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/IxoAudio.h"
#include "app/module/common/icons/Icons.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Errors.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double FOLD = 0.03, GLOW = 0.1;

bool isNewPet(const Drawn& result) { return result.flag == SummonExtra::Summon_EXTRA_PET; }
bool isOwnedPet(const Drawn& result) { return result.flag == SummonExtra::Summon_EXTRA_EXCHANGE; }

/// Who came, as a new pet or as chips; null for anything else.
const CharacterRow* petOf(const Drawn& result) {
    // Chips have the pet's id above `petFragment(0)`: item petFragment(0) + 7 is pet 7.
    if (isOwnedPet(result)) return ixo.data->find<CharacterRow>(result.item.id - petFragment(0));
    return isNewPet(result) ? ixo.data->find<CharacterRow>(result.item.id) : nullptr;
}

void showFace(View& slab, const Drawn& result) {
    const CharacterRow* pet = petOf(result);
    slab.get("back").setVisible(false);
    slab.get("glow").setVisible(pet);
    // A pet already owned glows like a new one but shows the chips it became.
    if (!pet || isOwnedPet(result)) {
        itemIconIn(slab.get("icon"), {.data = iconOf(result.item), .enableTipOnIcon = true});
        return slab.get<Label>("name").setText(itemName(result.item.id));
    }
    charIconIn(slab.get("icon"),
               {.data = iconOf(pet->ID), .showJob = false, .enableTipOnIcon = true})
        .otherBg("View/Common/other/common_item_icon_bg_char.png");
    slab.get<Label>("name").setText(ixo.string(pet->NAME_ID));
    slab.get<Sprite>("stone").setPicture("View/SummonUI/summon_img_shiban_super.png");
    ex::effect(op().file("Summon/5050019_Add.gaf").loop(true).to(slab.get("light")));
}

}  // namespace

Slabs::Slabs(SlabsOptions options) : View("View/Common/Slabs.csb"), options_(options) {
    setAnchor(CENTER);
}

void Slabs::clear() {
    for (const auto& old : std::exchange(slabs_, {})) old.first->remove();
    next_ = 0;
}

void Slabs::reveal(const std::vector<Drawn>& results, std::function<void()> done) {
    clear();
    // One result goes to "item_0", three go to "item_1" to "item_3". A result without a slot is
    // left out.
    for (size_t i = 0; i < results.size(); ++i)
        if (Node* slot = find("item_" + std::to_string(results.size() == 1 ? 0 : i + 1)))
            slabs_.emplace_back(
                ex::view(op().file("View/Common/Slab.csb").name("slab").anchor(CENTER).to(*slot)),
                results[i]);
    done_ = std::move(done);
    playNextItem();
}

void Slabs::playNextItem() {
    // `done_` is emptied before it is called, so the callback may start another `reveal` with its
    // own.
    if (next_ == slabs_.size()) return callBack(std::exchange(done_, {}));
    View& slab = *slabs_[next_].first;
    // A copy, because the actions below run after this call has returned and `slabs_` may have
    // changed.
    const Drawn result = slabs_[next_++].second;
    // The face changes while the slab has no width, halfway through the turn of 0.06 seconds.
    slab.run(act::sequence(
        act::scaleXTo(FOLD, 0), act::call([&slab, result] { showFace(slab, result); }),
        act::scaleXTo(FOLD, 1), act::call([this, &slab, result] { turned(slab, result); }),
        act::delay(GLOW), act::call([&slab] { slab.get("glow").setVisible(false); })));
}

void Slabs::turned(View& slab, const Drawn& result) {
    const CharacterRow* pet = petOf(result);
    const bool card = options_.showCards && ixo.data->find<CardRow>(result.item.id);
    ixo.audio->playCommon(pet || card ? options_.gainSound : sound::SLAB);
    ex::effect(op().file("Summon/slab_sparks.gaf").autoRemoveOnFinish(true).to(slab.get("sparks")));
    const auto goOn = weakly(this, [this] { playNextItem(); });
    // Plain items don't wait: the next slab begins to turn while this one's glow delay runs.
    if (pet)
        showGainPetEffect(pet->ID, slab, goOn, isOwnedPet(result));
    else if (card)
        showGainCardEffect(result.item.id, slab, goOn);
    else
        playNextItem();
}

}  // namespace game::common
