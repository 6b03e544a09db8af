// How the player leaves the present game to whoever plays next, and with what he finds it again.
#pragma once
#include <string>

#include "core/params/callback.h"

namespace Zal {

// Whether the player may link the present game with an account at another service: no child may, and nobody whom somebody
// older lets play in his game.
bool MayLink();
// The services with which the present game is linked, as players call them. None for a guest's.
std::string NamesOfLinks();

// Children ask their parents first. Another guest hears what may become of his game, and may stay then.
void LetOthersPlay(const Callback<>& stay);
// Does the same for who is about to leave the game. None where nobody else has played, and while he can't.
Callback<> OfferToLetOthersPlay();

}  // namespace Zal
