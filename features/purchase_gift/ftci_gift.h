// A gift for a purchase, as screens show it.
#pragma once
#include "commands/purchase_gift/purchase_gift_save.h"

namespace Zal {

struct FtciGiftModel {
  std::string GiftDataGuid;
  bool IsFirstPurchaseGift = false;
  bool IsGranted = false;    // he has bought something for it
  bool IsCompleted = false;  // and has collected all of it
  FtciGiftRewards Rewards;   // in the order in which they open

  const FtciGiftRewardModel* Find(GiftRewardState state) const;
  // What he can collect, or gets next; of an offer, the main reward. None when there is nothing left.
  const FtciGiftRewardModel* NextReward() const;
  // While he has bought nothing for it.
  std::string OfferTitle() const;
};

}  // namespace Zal
