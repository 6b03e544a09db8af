// The way into a brawl: the player picks his team, and an opponent is looked for. Main thread only.
#pragma once
#include "data/records/forward.h"
#include "engine/core/ptr.h"

namespace Zal {

class BrawlEvent;

void StartBrawl(const Engine::Ptr<BrawlEvent>& brawl);

}  // namespace Zal
