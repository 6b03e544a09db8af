// Store offers at a moment of progress: a new arena or a new level.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class ConditionUpsellOfferType { None, OneTimeOffer, TimedOffer };

struct ConditionalUpsellData : Record {
  int32_t MinimalLevel = 1;  // the player's level, or the arena that was unlocked
  ConditionUpsellOfferType UpsellType = ConditionUpsellOfferType::None;
  DataLink<Zal::StoreItemData> StoreItemData;
  ImageLink OfferItemImage;
  ImageLink OfferItemBackgroundImage;
  Colour TintColor{1, 1, 1, 1};
  std::string OfferDescription;
  int32_t OfferValue = 0;

  void Describe(Fields& fields) override;
};
using ConditionalUpsellDataWrapper = AuthoredObjectWrapper<ConditionalUpsellData>;

struct ConditionalUpsellDataListContainer : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CUL";

  std::vector<Ptr<ConditionalUpsellData>> ConditionalUpsellDataList;

  void Describe(Fields& fields) override;
};
using ConditionalUpsellDataListContainerWrapper = AuthoredObjectWrapper<ConditionalUpsellDataListContainer>;

struct ConditionalUpsellOfferDB : Record {
  DataLink<ConditionalUpsellDataListContainer> BattleArenaConditionalUpsellOfferData;
  std::vector<DataLink<ConditionalUpsellDataListContainer>> PlayerLevelUpConditionalUpsellOfferData;

  void Describe(Fields& fields) override;
};
using ConditionalUpsellOfferDBWrapper = AuthoredObjectWrapper<ConditionalUpsellOfferDB>;

// An offer as the game server sends it, and as the popup takes it. The session's reader fills it by its
// fields.
struct ConditionalUpsellRawData : Engine::Object {
  // A colour in whole numbers, as the server sends fractions.
  struct ServerColour {
    int64_t R = 0, G = 0, B = 0, A = 0;

    void Describe(Fields& fields);
  };

  int32_t MinimalLevel = 0;
  ConditionUpsellOfferType UpsellType = ConditionUpsellOfferType::None;
  std::string StoreItemDataGuid;
  std::string OfferItemImageGuid;
  std::string OfferItemBackgroundImageGuid;
  ServerColour Tint;
  std::string OfferDescription;
  int32_t OfferValue = 0;

  ConditionalUpsellRawData() = default;
  explicit ConditionalUpsellRawData(const ConditionalUpsellData& data);
  Colour GetTintColor() const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
