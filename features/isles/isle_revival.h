// Brings back creatures that fell on an isle: each for a price, or some for nothing at a pool. Nobody stands up before
// the server has said so.
#pragma once
#include "features/isles/isle.h"

namespace Zal {

struct IsleRevival {
  // For its price. It must have one. The node is the one for which he picks his team, if he does.
  static void Offer(const Isle& isle, const Ptr<Creature>& creature, const std::string& node = "");
  // At a pool, which gives once. The callback follows when they are back.
  static void OfferAtPool(const Isle& isle, const std::string& node, const Isle::Creatures& creatures,
                          std::function<void()> whenBack);
};

}  // namespace Zal
