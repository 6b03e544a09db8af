#include "features/purchase_gift/ftci_gift.h"

#include <algorithm>

#include "core/util/localize.h"

namespace Zal {

const FtciGiftRewardModel* FtciGiftModel::Find(GiftRewardState state) const {
  const auto found = std::ranges::find(Rewards, state, &FtciGiftRewardModel::State);
  return found == Rewards.end() ? nullptr : &*found;
}

const FtciGiftRewardModel* FtciGiftModel::NextReward() const {
  const auto found = std::ranges::find_if(Rewards, [this](const FtciGiftRewardModel& reward) {
    return IsGranted ? reward.State == GiftRewardState::Unlocked || reward.IsUnlockedNext
                     : reward.IsMainReward();
  });
  return found == Rewards.end() ? nullptr : &*found;
}

std::string FtciGiftModel::OfferTitle() const {
  return Localize(IsFirstPurchaseGift ? "IDS_FTCI_FIRST_PURCHASE_TITLE" : "IDS_FTCI_RETURN_PURCHASE_TITLE");
}

}  // namespace Zal
