// What cards and previews say of an item.
#pragma once
#include "store/catalogue/store_item.h"

namespace Zal {

// How much more it brings, and how much less it costs: "+25%", "×2.5", "-30%", or two of them. Empty for what
// is no special offer.
std::string TextOfAdvantage(const StoreItem& item);
// What it gave or cost before: "instead of 1,000".
std::string TextOfFormer(const StoreItem& item);
// Some things are made for the player's level, up to a highest one.
std::string TextOfLevel(const StoreItemObject& item);
// None without an end, or when that is so late that nobody needs to hurry.
std::optional<Orvex::TimeSpan> TimeLeftOf(const StoreItem& item);

}  // namespace Zal
