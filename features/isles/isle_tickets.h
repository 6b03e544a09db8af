// The tickets of an isle, as the player reads about them, and the way to more: free ones come with each day, and a few can be
// bought.
//
//   IsleTickets::OfferMore(isle);       // sells one, or says why not
#pragma once
#include "features/isles/isle.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct IsleTickets {
  // "3/5"
  static std::string Describe(const Isle& isle);
  static bool CanBuy(const Isle& isle) {
    return isle.CountPurchasesLeft() > 0 && isle.TimeToNextPurchase() < 1;
  }
  static void OfferMore(const Isle& isle);
  // In milliseconds; 0 on the last day, when the isle closes before.
  static int64_t TimeToFreeOnes(const Isle& isle);
  // The timer isn't to be seen on the last day.
  static void CountDownToFreeOnes(Timer& timer, const Isle& isle);
  // When none is left. On the last day, only how long the isle is open.
  static std::string TellWhenFreeOnesCome(const Isle& isle);
  // Tells of new ones, once.
  static void TellOfFreeOnes();
};

}  // namespace Zal
