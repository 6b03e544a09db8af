// What the button of featured news does: opens a page of the web, or leads to a place in the game.
#pragma once
#include "data/records/events/feature_events.h"

namespace Zal {

struct FeaturedNewsAction {
  // Whether there is a button at all.
  static bool IsThere(const FeaturedNewsEvent& news);
  // What they announce isn't open for this player yet.
  static bool IsClosed(const FeaturedNewsEvent& news);
  static void Perform(const FeaturedNewsEvent& news);
};

}  // namespace Zal
