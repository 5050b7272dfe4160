/*
 * Picks the text for a refused request: the row of its code, else that of OTHER_CODES, else a
 * general tip.
 */
#include "app/components/Refusals.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/GameManager.h"

namespace game {

namespace {

constexpr int64_t DID_NOT_WORK = 400438;

}  // namespace

void tellRefusal(int64_t code, const Refusals& texts) {
    auto row = std::ranges::find(texts, code, &RefusalText::code);
    if (row == texts.end()) row = std::ranges::find(texts, OTHER_CODES, &RefusalText::code);
    // A title asks for a message, a text alone for a tip; a row with neither stays silent.
    if (row == texts.end())
        ixo.game->showTip(DID_NOT_WORK);
    else if (row->title != 0)
        ixo.game->showMsg(ixo.string(row->title), ixo.string(row->text));
    else if (row->text != 0)
        ixo.game->showTip(row->text);
}

}  // namespace game
