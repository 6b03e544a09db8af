#include "store/screens/offer_texts.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/percent.h"
#include "core/util/short_number.h"
#include "data/framework/running_game.h"
#include "session/player/player_save.h"
#include "store/catalogue/special_offer.h"

namespace Zal {

std::string TextOfAdvantage(const StoreItem& item) {
  if (!item.SpecialOffer) return "";
  const auto& [bonus, discount] =
      std::pair(item.SpecialOffer->Offer->BonusPercentage, item.SpecialOffer->Offer->DiscountPercentage);
  std::vector<std::string> advantages;
  if (bonus > 100)
    advantages.push_back(Localize("IDS_OFFER_TIMES", {TextOfHundredths(bonus)}));
  else if (bonus > 0)
    advantages.push_back(InPercent(Orvex::Format("+{0}", bonus)));
  if (discount > 0 && (bonus <= 0 || !item.SpecialOffer->IsForReturners))
    advantages.push_back(Localize("IDS_PRICE_REDUCTION", {discount}));
  return Orvex::Join(advantages, "  ");
}

std::string TextOfFormer(const StoreItem& item) {
  const auto instead = [](const std::string& former) {
    return former.empty() ? "" : Localize("IDS_STORE_INSTEAD", {former});
  };
  const auto& offer = item.SpecialOffer;
  const auto former = offer ? offer->Offer->ItemToReplace : nullptr;
  const auto amount = former && former->ItemProduct ? former->ItemProduct->ResourceProduct : nullptr;
  std::vector<std::string> changed;
  if (amount && offer->Offer->BonusPercentage > 0 && !offer->IsForReturners)
    changed.push_back(TextOfNumber(amount->Amount));
  if (former && offer->Offer->DiscountPercentage > 0 && former->ItemCost)
    changed.push_back(former->ItemCost->GetCostString());
  if (!changed.empty()) return instead(Orvex::Join(changed, " · "));
  const auto& price = item.Object->PriceToSlash;
  return price ? instead(price->GetCostString()) : "";
}

std::optional<Orvex::TimeSpan> TimeLeftOf(const StoreItem& item) {
  std::optional<Orvex::TimeSpan> left;
  if (item.SpecialOffer)
    left = item.SpecialOffer->Event->Actual.EndIn();
  else if (item.OfferEnd > 0)
    left = Orvex::TimeSpan::FromMilliseconds(item.OfferEnd - NetworkTimer::GetServerTime());
  return left && left->TotalDays() <= 365 ? left : std::nullopt;
}

std::string TextOfLevel(const StoreItemObject& item) {
  const auto cost = item.ItemCost ? item.ItemCost->ResourceCost : nullptr;
  const auto reward = item.ItemProduct && item.ItemProduct->RewardProduct
                          ? item.ItemProduct->RewardProduct->RewardData.GetNoWarning()
                          : nullptr;
  const auto prices = cost && cost->PlayerLevelQuantityValue
                          ? std::ssize(cost->PlayerLevelQuantityValue->PlayerLevelQuantityList)
                          : 0;
  const int64_t most = std::max<int64_t>(prices, reward ? reward->MaximumLevel() : 0);
  const int32_t level = RunningGame::Current().PlayerLevel();
  // There is no higher one, or the item grows no further.
  const bool isHighest = PlayerSave::Instance().PlayerStatus->ExperienceToNextLevel < 1;
  return isHighest || (most > 0 && level >= most) ? Localize("IDS_MAX_LEVEL")
                                                  : Localize("IDS_CONTAINER_LEVEL", {level});
}

}  // namespace Zal
