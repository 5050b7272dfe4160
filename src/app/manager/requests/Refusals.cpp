/*
 * Looks up a refused reply's code, falls back to the row for OTHER_CODES and then to a general
 * toast; a row with neither title nor text shows nothing.
 */
#include "app/manager/requests/Refusals.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/GameManager.h"

namespace game {

void tellRefusal(int64_t code, const Refusals& texts) {
    auto row = std::ranges::find(texts, code, &RefusalText::code);
    if (row == texts.end()) row = std::ranges::find(texts, OTHER_CODES, &RefusalText::code);
    if (row == texts.end())
        ixo.game->showTip(ixo.text("common.did_not_work"));
    else if (row->title)
        ixo.game->showMsg(ixo.text(row->title), ixo.text(row->text));
    else if (row->text)
        ixo.game->showTip(ixo.text(row->text));
}

}  // namespace game
