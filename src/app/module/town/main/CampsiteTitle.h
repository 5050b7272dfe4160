#pragma once

#include "app/extension/mvc/View.h"

namespace game {
struct CampRow;
}

/// The name of the player's campsite on the cards that lead into it.
namespace game::town {

/// Writes it into the card's layout, unseen as yet, and gives the campsite.
const CampRow& fillTitle(View& card);
/// It swells and sends out its own echo, stays for some seconds, and fades.
void playTitle(View& card, double stay, double fade);

}  // namespace game::town
