// A store front: which sections it has, and which items each section sells. Live events can bring another
// one.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/store/shop_category.h"

namespace Zal {

enum class StoreSectionType { Grid, SpecialOffer, NonVIP, Ftci, Count };

struct StoreSectionData : Record {
  std::string SectionId;
  StoreSectionType SectionType = StoreSectionType::Grid;
  std::string TitleName;
  Colour TitleBackgroundColor{1, 1, 1, 1};
  ShopCategory RedirectCategory = ShopCategory::Top;  // links to this part of the store lead here
  std::string AnalyticSubContext;
  std::vector<DataLink<StoreItemData>> StoreItems;
  SorvelResourceType HeaderCurrency{};  // 0 for none

  void Describe(Fields& fields) override;
};
using StoreSectionDataWrapper = AuthoredObjectWrapper<StoreSectionData>;

enum class StoreFront { Base, BattlePass, GrowthGuide };
EnumerationNames NamesOf(StoreFront);

struct IStoreConfig {
  StoreFront StoreFrontType = StoreFront::Base;
  std::vector<DataLink<StoreSectionData>> Sections;

  virtual ~IStoreConfig() = default;
  // One that can't be found is none.
  std::vector<Ptr<StoreSectionData>> GetSectionList() const;
  bool IsValid(const std::string& errorPrefix) const;
};

struct StoreConfigData : Record, IStoreConfig {
  void Describe(Fields& fields) override;
};
using StoreConfigDataWrapper = AuthoredObjectWrapper<StoreConfigData>;

struct StoreConfigObject : Orvex::GlimraObject, IStoreConfig {
  void Describe(Fields& fields) override;
};

// Items that together can be bought only so many times between two resets.
struct StoreItemsPurchaseLimit : Record {
  int32_t PurchaseLimit = 1;
  int32_t ResetTimeUtc = 24;  // the hour of the day
  std::vector<DataLink<StoreItemData>> StoreItems;

  void Describe(Fields& fields) override;
};
using StoreItemsPurchaseLimitWrapper = AuthoredObjectWrapper<StoreItemsPurchaseLimit>;

}  // namespace Zal
