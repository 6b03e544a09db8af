// An offer that pops up where it fits what the player does: its texts, its picture, when it shows and what it
// sells.
#pragma once
#include "data/records/store/contextual_offer_triggers.h"

namespace Zal {

// For all offers together. All times are in hours.
struct ContextualOffersConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "CTX_OFF_CFG";

  int32_t GlobalCooldownAfterPurchase = 0;  // until the next new offer
  int32_t GlobalCooldownNoPurchase = 0;     // the same after a refusal
  int32_t OfferDurationInShop = 0;          // for one that the player has seen

  void Describe(Fields& fields) override;
};
using ContextualOffersConfigurationWrapper = AuthoredObjectWrapper<ContextualOffersConfiguration>;

enum class TriggerType { OnEnter, OnExit };
EnumerationNames NamesOf(TriggerType);

struct ContextualOfferData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CTX_OFFER";

  bool IsEnabled = true;
  std::string DebugName;
  std::string TitleLoc;
  std::string SubtitleLoc;
  std::string DescriptionLoc;
  DataLink<CreatureStaticData> Creature3d;  // without one, the banner, or what the player has just seen
  std::string Background3dImageCDN;         // behind the creature
  std::string Banner2dImageCDN;
  bool IsQueueable = false;  // it stays in the store for a while
  bool IsOneTimeOffer = false;
  int32_t ResetCooldown = 0;  // in hours, before a player sees the offer again
  Zal::TriggerType TriggerType = Zal::TriggerType::OnEnter;
  Ptr<ContextualOfferTriggerData> Trigger = New<CreatureLabTriggerData>();
  std::vector<DataLink<StoreItemData>> Rewards;  // up to three

  // An offer that is switched off isn't valid, but no problem either.
  bool IsValid(const std::string& guid) const;
  bool Sells(const std::string& itemGuid) const;

  void Describe(Fields& fields) override;
};
using ContextualOfferDataWrapper = AuthoredObjectWrapper<ContextualOfferData>;

}  // namespace Zal
