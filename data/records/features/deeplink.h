// Links within the game: where a button of a mission, of news or of a gift leads.
#pragma once
#include <functional>

#include "data/records/record.h"
#include "data/records/store/shop_category.h"

namespace Zal {

enum class DeeplinkLocation : int32_t {
  None,
  BattleMenu,
  Store,
  Roster,
  Map,
  Social,
  Campaign,
  Guild,
  Achievements,
  GuildMissions,
  Inventory,
  TournamentMenu,
  AllianceChampionship,
  PlayerProfile,
  Friendslist,
  Referrals,
  BattlePass,
  Missions,
  Tour,
  ExpeditionDrone,
  IsleOfTrials
};
EnumerationNames NamesOf(DeeplinkLocation);  // news and gifts write these, missions the numbers
std::string TextOf(DeeplinkLocation);        // for analysts and developers

struct StoreDeeplinkInfo : Record {
  ShopCategory StoreSection = ShopCategory::Top;
  std::string SpecifiedItemId;  // a store item to open; may be empty

  void Describe(Fields& fields) override;
};

struct DeeplinkParameter : Engine::Object {
  DeeplinkLocation Location = DeeplinkLocation::None;
  std::string EntryPointNameForAnalytics;
  std::function<void()> CloseMenuCallback;  // nobody sets it
};

struct StoreDeeplinkParameter : DeeplinkParameter {
  Ptr<Zal::StoreDeeplinkInfo> StoreDeeplinkInfo;
};

}  // namespace Zal
