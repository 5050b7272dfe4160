#pragma once

#include <string>

#include "app/model/heroes/Account.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

/// Anybody's leader or pet to look at, with all that its attributes are worked out from:
///
///     ixo.calculator->calc_role_attrib(detail.record, detail.account)
template <class Record>
struct Detail {
    Record record;
    Account account;
    std::string nickname;  ///< of its player
};
using HeroDetail = Detail<HeroRecord>;
using PetDetail = Detail<CharacterRecord>;

}  // namespace game
