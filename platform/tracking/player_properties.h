// What analytics know of the player when he begins to play: his creatures, battles, resources and collectibles.
#pragma once

namespace Zal {

void TellPlayerProperties();

}  // namespace Zal
