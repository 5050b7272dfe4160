#include "app/module/heroes/character/foster/GrowthPanel.h"

#include <stdexcept>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/controls/Bright.h"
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

void GrowthPanel::offer(engine::Node& button, std::function<bool()> possible) const {
    // The records go a moment before the screen does.
    common::brightWhile(
        button, [this, possible = std::move(possible)] { return getBaseData(rid_) && possible(); });
}

Answered GrowthPanel::whenAnswered(std::function<void()> then) {
    const std::shared_ptr<void> request = busy() ? request_.lock() : std::make_shared<int>();
    request_ = request;
    return engine::weakly(this, [this, request, asked = rid_, then = std::move(then)] {
        if (inScene()) asked == rid_ ? then() : fill();
    });
}

}  // namespace game::character
