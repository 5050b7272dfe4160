/*
 * Shows one character from two sources: the config row for the id gives name, description and
 * qualification, and the player's own record gives the star colour and the power. Either may be
 * missing. Without a row the name comes from the icon data, the number is 0 and the aptitude badge
 * is hidden.
 */
#include "app/module/common/tips/CharTip.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/config/table/Tables.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "engine/text/Label.h"

namespace game::common {

using engine::Label;

CharTip::CharTip(TipContent content)
    : BaseTip("View/Common/CharTip.csb", 120, std::move(content)) {}

void CharTip::sync(const IconData& data) {
    const auto* row = ixo.data->find<CharacterRow>(data.id);
    charIconIn(get("icon"), {data});
    setName(row ? ixo.string(row->NAME_ID) : data.name);
    setType(ixo.text("goods.kind_hero"));
    setDescription(described(row && row->CN_DES ? ixo.string(row->CN_DES) : ""));
    get<Label>("quality").setText(std::to_string(row ? row->Qualifications : 0));
    // A leader's letter follows from the stars, and not from this number.
    get("aptitude").setVisible(row && !isLeader(data.id));
    // Filled only with a row at hand, since the qualification is read from it.
    if (row) aptitudeIn(get("aptitude"), {.qua = row->Qualifications});

    // Null when there is no record of this character; the name is then white and the power is
    // hidden, not shown as 0.
    const CharacterRecord* owned = getBaseData(data.id);
    get<Label>("name").setTextColor(owned ? qualityColor(owned->star) : engine::WHITE);
    auto& power = get<Label>("power");
    power.setVisible(owned);
    if (owned) power.setText(std::to_string(ixo.calculator->calculate(*owned).power));
}

}  // namespace game::common
