/*
 * Checks the gift and the offer for returning players, and binds the fields of their events and of
 * the pass to the data. Each RuntimeValidate builds an EventCheck, which keeps the verdict while
 * the settings are gone through: some problems are only logged, some are also put right in the
 * event, and some make it invalid. IsValidWith comes last and joins the verdict with that of the
 * product.
 */
#include "data/records/events/welcome_back_events.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/events/special_offer_object.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/reward_track_data.h"
#include "data/records/store/store_item_object.h"

namespace Zal {

// The names stand in the order of the enum: Nyssa is written as "c" and TRex as "tr".
EnumerationNames NamesOf(PopupWelcomeBackGiftVersion) {
  static constexpr auto NAMES = NumberedNames("c", "tr");
  return NAMES;
}

void WelcomeBackGiftEvent::Describe(Fields& fields) {
  fields("t", Title);
  fields("d", Description);
  fields("gi", GiftItem);
  fields("pv", PopupVersion);
}

void WelcomeBackOfferEvent::Describe(Fields& fields) { fields("so", SpecialOffer); }

void WelcomeBackReturnerPassEvent::Describe(Fields& fields) {
  fields("frt", FreeRewardTrack);
  fields("prt", PaidRewardTrack);
  fields("rpp", ReturnerPassProduct);
}

void ReturnerPassConfig::Describe(Fields& fields) {
  fields("ft", FreeTrack);
  fields("pt", PaidTrack);
  fields("pps", PointsPerStep);
  fields("sc", StepCost);
  fields("pk", PaidPassProduct);
}

namespace {

// Checks an event and keeps the result. Every problem is reported; only some make the event invalid.
class EventCheck {
 public:
  // The inner parentheses are needed: they make a std::string first, as two plain character
  // pointers can't be added.
  EventCheck(const char* kind, const Orvex::GlimraEvent& event)
      : _prefix(kind + (" \"" + event.TemporalName + "(" + event.TrackingId + ")\"")) {}

  void Report(const char* problem) const { LogWrapper::LogError(_prefix + problem); }
  void Fail(const char* problem) {
    Report(problem);
    _isValid = false;
  }
  template <class T>
  void Correct(T& setting, T expected, const char* problem) const {
    // A setting that is already right is neither logged nor written, so a second check of the same
    // event stays quiet about it.
    if (setting == expected) return;
    Report(problem);
    setting = expected;
  }
  bool IsValidWith(const Ptr<ProductObject>& product) {
    if (!product) Fail(" has a missing ItemProduct inside one of the StoreItemObjects.");
    // The product is asked before _isValid, so that its own problems are reported even when the
    // event has failed already.
    return product && product->IsValid(_prefix) && _isValid;
  }

 private:
  const std::string _prefix;
  bool _isValid = true;
};

void CheckForWhom(const EventCheck& check, StoreItemObject& item) {
  check.Correct(item.Visibility, StoreItemVisibility::Everyone, " Visbility is not Everyone");
  check.Correct(item.Subscription, SubscriptionType::None, " Subscription is not None");
}

}  // namespace

bool WelcomeBackGiftEvent::RuntimeValidate() {
  EventCheck check("Welcome Back Gift Event", *this);
  // An empty text is replaced by a default key and doesn't make the gift invalid.
  if (Title.empty()) {
    check.Report(" doesn't contain a Title.");
    Title = "IDS_WELCOMEBACK_GAMERID";
  }
  if (Description.empty()) {
    check.Report(" doesn't contain a Description.");
    Description = "IDS_WELCOMEBACK_GIFT";
  }
  // Everything below reads the gift item, so the check must stop here without one.
  if (!GiftItem) {
    check.Report(" has not GiftItem.");
    return false;
  }
  check.Correct(GiftItem->TemplateType, StoreItemTemplateType::Gift, " PrefabType is not Gift");
  CheckForWhom(check, *GiftItem);
  check.Correct(GiftItem->ShowItemLevel, false, " ShowItemLevel is true");
  check.Correct(GiftItem->ForPlayerLevelUpConditionalUpsellOffer, false,
                " ForPlayerLevelUpConditionalUpsellOffer is true");
  if (GiftItem->ItemId.empty()) check.Fail(" doesn't contain an ItemId inside GiftItem.");
  if (GiftItem->HasCost()) check.Fail(" has ItemCost inside GiftItem.");
  return check.IsValidWith(GiftItem->ItemProduct);
}

bool WelcomeBackOfferEvent::RuntimeValidate() {
  EventCheck check("Welcome Back Offer Event", *this);
  const Ptr<StoreItemObject> item = SpecialOffer ? SpecialOffer->ItemToSell : nullptr;
  if (!item) {
    check.Report(" ItemToSell is null");
    return false;
  }
  CheckForWhom(check, *item);
  if (item->ItemId.empty()) check.Fail(" doesn't contain an ItemId inside GiftItem.");
  // The cases exclude each other: an item of another template fails at once, a free offer must
  // have no cost, and any other welcome back offer must have one.
  if (!item->IsWelcomeBackOffer()) {
    check.Fail(" PrefabType is not WelcomeBackExclusiveOffer or WelcomeBackFreeOffer");
  } else if (IsFreeOffer()) {
    if (item->HasCost()) check.Fail(" Item WelcomeBackFreeOffer has a Cost");
  } else if (!item->HasCost()) {
    check.Fail(" Item WelcomeBackOffer has no Cost");
  }
  return check.IsValidWith(item->ItemProduct);
}

bool WelcomeBackOfferEvent::HasPurchaseLeft() const {
  // Without an offer the limit is 0, so no purchase is left. With a limit of 2, the answer is true
  // after 0 or 1 purchases and false after 2.
  const int64_t allowed = SpecialOffer ? SpecialOffer->LimitedQuantity : 0;
  return allowed > RunningGame::Current().SpecialOfferPurchases(TrackingId);
}

bool WelcomeBackOfferEvent::IsFreeOffer() const {
  const Ptr<StoreItemObject> item = SpecialOffer ? SpecialOffer->ItemToSell : nullptr;
  return item && item->TemplateType == StoreItemTemplateType::WelcomeBackFreeOffer;
}

}  // namespace Zal
