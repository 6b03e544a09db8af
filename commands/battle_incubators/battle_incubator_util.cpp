/*
 * Works out what it costs to open an incubator early, and writes prices and durations for the
 * player. PriceToOpen is the base of the other price methods, which each deal with its null result
 * when no price is configured.
 */
#include "commands/battle_incubators/battle_incubator_util.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/speed_up_resource.h"

namespace Zal {

using Orvex::SECONDS_PER_HOUR;
using Orvex::SECONDS_PER_MINUTE;

Ptr<ResourceCost> BattleIncubatorUtil::PriceToOpen(int64_t secondsLeft, const Reduction& reduction) {
  const auto offer = GetConfiguration<SpeedUpResource>();
  if (!offer || !offer->NeededResource) return nullptr;
  int64_t price = offer->PriceOf(secondsLeft);
  // Without a reduction, or with one that isn't valid, the full price stands.
  if (reduction && reduction->IsValid())
    price = CreatureCostReductionEvent::ApplyDiscount(price, reduction->GetEventPercent());
  const auto cost = New<ResourceCost>();
  cost->ResourceData.Guid = offer->NeededResource->NeededCurrencyResource.Guid;
  cost->Amount = New<FixedQuantity>(Orvex::ToInteger<int32_t>(static_cast<double>(price)));
  return cost;
}

int64_t BattleIncubatorUtil::MissingAmountToOpenIncubator(int64_t secondsLeft, const Reduction& reduction) {
  const auto price = PriceToOpen(secondsLeft, reduction);
  // 0 also stands for no configured price; PriceToOpen tells the two apart.
  return price ? price->GetMissingAmount() : 0;
}

std::string BattleIncubatorUtil::ConvertToTotalTimeText(int64_t seconds) {
  if (seconds >= SECONDS_PER_HOUR) {
    const double hours = static_cast<double>(seconds) / SECONDS_PER_HOUR;
    // Hours are rounded, a half to the even number: 5400 seconds (1.5) give 2, and 9000 (2.5) give
    // 2 as well. Minutes below are cut off instead, so 3599 seconds give 59.
    return Localize("IDS_DURATION_HOURS", {static_cast<int64_t>(Orvex::RoundHalfToEven(hours))});
  }
  if (seconds >= SECONDS_PER_MINUTE) return Localize("IDS_DURATION_MINUTES", {seconds / SECONDS_PER_MINUTE});
  return Localize("IDS_DURATION_SECONDS", {seconds});
}

std::string BattleIncubatorUtil::ConvertToNeededCurrencyText(int64_t secondsLeft,
                                                             const Reduction& reduction) {
  const auto usual = PriceToOpen(secondsLeft, nullptr), now = PriceToOpen(secondsLeft, reduction);
  // Both prices need the same configuration, so this check covers the reduced one too.
  if (!usual) return "";
  // The old price is shown only if the reduction changes the number: 80 instead of 100 gives the
  // new cost in bold and then a smaller (100).
  if (now->GetValue(0) == usual->GetValue(0)) return usual->GetCostString();
  return Orvex::Format("<b>{0}</b> <size=75%>({1})</size>", now->GetCostString(), usual->GetValue(0));
}

}  // namespace Zal
