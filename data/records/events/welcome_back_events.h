// The live events that welcome players who were away for long: a gift, an offer and a pass with two tracks of
// rewards.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"
#include "ui/forward.h"

namespace Zal {

class StoreItemObject;
struct RewardTrackObject;
struct SpecialOfferObject;

// The artwork of the gift's popup.
enum class PopupWelcomeBackGiftVersion : int32_t { Nyssa, TRex };
EnumerationNames NamesOf(PopupWelcomeBackGiftVersion);

struct WelcomeBackGiftEvent : Orvex::GlimraEvent {
  std::string Title;  // these two are localisation keys
  std::string Description;
  Ptr<StoreItemObject> GiftItem;
  PopupWelcomeBackGiftVersion PopupVersion = PopupWelcomeBackGiftVersion::Nyssa;

  // Whether the gift can be shown. Reports what is wrong, and puts settings right that no gift can have.
  bool RuntimeValidate();
  std::string GetDescription() const override { return "Event for welcome back popup & gift"; }

  void Describe(Fields& fields) override;
};

struct WelcomeBackOfferEvent : Orvex::GlimraEvent {
  Ptr<SpecialOfferObject> SpecialOffer;

  // The same for the offer.
  bool RuntimeValidate();
  bool HasPurchaseLeft() const;
  bool IsFreeOffer() const;
  std::string GetDescription() const override { return "Event for offers reserved to returning players"; }

  void Describe(Fields& fields) override;
};

struct WelcomeBackReturnerPassEvent : Orvex::GlimraEvent {
  Ptr<RewardTrackObject> FreeRewardTrack;
  Ptr<RewardTrackObject> PaidRewardTrack;
  Ptr<StoreItemObject> ReturnerPassProduct;  // opens the paid track

  std::string GetDescription() const override { return "Event for welcome back popup & returner pass"; }

  void Describe(Fields& fields) override;
};

// The returner pass. An event may bring other tracks, and another product that opens the paid one.
struct ReturnerPassConfig : Record {
  DataLink<RewardTrackData> FreeTrack;
  DataLink<RewardTrackData> PaidTrack;
  int32_t PointsPerStep = 1;
  Ptr<ResourceCost> StepCost;  // for players without the points
  DataLink<StoreItemData> PaidPassProduct;

  void Describe(Fields& fields) override;
};
using ReturnerPassConfigWrapper = AuthoredObjectWrapper<ReturnerPassConfig>;

}  // namespace Zal
