/*
 * Gives growth panels their hero and ties their buttons to the replies of their requests. The
 * callback owns a token and the panel only watches it, so the panel is busy exactly as long as a
 * callback lives.
 */
#include "app/module/heroes/character/foster/GrowthPanel.h"

#include <stdexcept>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/controls/HoldToRepeat.h"
#include "engine/base/Weakly.h"

namespace game::character {

void GrowthPanel::init(int64_t rid) {
    rid_ = rid;
    fill();
}

const CharacterRecord& GrowthPanel::hero() const {
    if (const CharacterRecord* record = getBaseData(rid_)) return *record;
    throw std::out_of_range("the player has no character " + std::to_string(rid_));
}

const CharacterRow& GrowthPanel::character() const {
    return ixo.data->get<CharacterRow>(hero().id);
}

Answered GrowthPanel::whenAnswered(std::function<void()> then) {
    // A request made while another is open shares its token, so the panel stays busy until both
    // callbacks are gone.
    const std::shared_ptr<void> request = busy() ? request_.lock() : std::make_shared<int>();
    request_ = request;
    accepted_ = false;
    return engine::weakly(this, [this, request, asked = rid_, then = std::move(then)] {
        accepted_ = true;
        if (inScene()) asked == rid_ ? then() : fill();
    });
}

void GrowthPanel::holdToGrow(View& view, std::string_view button, std::function<bool(int)> step,
                             std::function<bool()> began) {
    const auto unlessRefused = [this, step = std::move(step)](int number) {
        // The first step has no reply behind it. Later, no open request and nothing accepted means
        // a refusal.
        const bool refused = number > 1 && !busy() && !accepted_;
        return !refused && step(number);
    };
    common::holdToRepeat(view, button, {.step = unlessRefused, .began = std::move(began)});
}

}  // namespace game::character
