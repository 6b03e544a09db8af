// Features that open when the player reaches a level, and how the game announces them.
#pragma once
#include "data/records/record.h"
#include "ui/forward.h"

namespace Zal {

enum class Unlockable : int32_t {
  None,
  Battle,
  AEPs,
  Sanctuaries,
  Tournament,
  Raid,
  RaidReveal,
  MultiFusion,
  Pvp,
  EpicRaid,
  LegendaryRaid,
  UniqueRaid,
  ApexRaid,
  Championship,
  BattlePass,
  MissionV2,
  CreatureTracker,
  Tour,
  Recycling,
  ContextualOffers,
  LoginCalendar,
  OmegaRaid,
  Brawl,
  ExpeditionDrone,
  GrowthGuide,
  GenericDna,
  NormalIsleOfTrials,
  HardIsleOfTrials
};
EnumerationNames NamesOf(Unlockable);
// As the server and the player's save call a feature, such as "EpicRaid".
std::string NameOf(Unlockable feature);
std::optional<Unlockable> UnlockableOf(std::string_view name);
// What opens the raids whose boss has this rarity, by its developer name.
std::optional<Unlockable> UnlockableOfRaids(std::string_view rarity);

struct UnlockableData : Record {
  Unlockable FeatureName = Unlockable::None;
  std::string TitleLocID;  // of the feature, and of the popup when nothing else opens with it
  ImageLink IconData;
  bool IsSilentUnlock = false;  // without a popup
  bool IsUnlockedAtFTUEEnd = false;
  int32_t RequiredLevel = 20;
  int32_t NumberOfDaysInNC = 1;  // how long the news centre tells of it
  // Items of the news centre, as its own tool writes them
  std::string UnlockFeatureNewsJson;
  std::string UpcomingFeatureNewsJson;

  AssetIdentifier Icon() const { return IconData.GetOr({"featureIcon", ""}); }

  void Describe(Fields& fields) override;
};
using UnlockableDataWrapper = AuthoredObjectWrapper<UnlockableData>;

struct UnlockableListItem : Record {
  Unlockable FeatureUnlocked = Unlockable::None;
  DataLink<UnlockableData> Data;

  void Describe(Fields& fields) override;
};

struct UnlockableConfiguration : Record {
  // Localisation keys of the popup
  std::string DefaultTitle;  // when several features open at once
  std::string DefaultMultiUnlockDescription;
  std::string DefaultDescription;

  ImageLink DefaultIcon;
  std::vector<Ptr<UnlockableListItem>> UnlockList;

  const std::vector<Ptr<UnlockableListItem>>& GetUnlockableListItems() const { return UnlockList; }
  // None, and a message, when the feature has no entry, or its first one leads nowhere.
  Ptr<UnlockableData> GetUnlockableDataFromList(Unlockable unlockable) const;
  // -1, and messages, in that case.
  int32_t GetUnlockableRequiredLevel(Unlockable unlockable) const;

  void Describe(Fields& fields) override;
};
using UnlockableConfigWrapper = AuthoredObjectWrapper<UnlockableConfiguration>;

}  // namespace Zal
