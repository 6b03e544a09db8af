// The way into the running brawl. With a new season of brawls, the crests of the old one are exchanged first. Then the
// player chooses his team; whoever doesn't know brawls yet reads before what they are.
#pragma once
#include "ui/battle/brawl/crest_exchange.h"

namespace Zal {

class BrawlEntry {
 public:
  // Nothing happens while no brawl runs.
  void Enter();
  // Who has turned to another page is left alone there.
  void Leave() { _crests.Stop(); }

 private:
  CrestExchange _crests;
};

}  // namespace Zal
