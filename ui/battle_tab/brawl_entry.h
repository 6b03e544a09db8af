// The way into the running brawl: whoever doesn't know brawls yet reads first what they are, and then the player chooses
// his team. A new season of brawls exchanges the crests of the old one meanwhile.
#pragma once

namespace Zal {

// Nothing happens while no brawl runs.
void EnterBrawl();

}  // namespace Zal
