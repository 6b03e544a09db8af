// Tables that come with what a server would otherwise have to search them for: which records a game event concerns, and
// the rarity of each incubator.
#pragma once
#include "devtools/options/online_option_definition.h"

namespace Zal {

// The keys of the records that react to a trigger, by its GUID (data/records/achievements/requirement_triggers.h).
using TriggerList = Orvex::Dictionary<std::string, std::vector<std::string>>;

// A table whose records ask something of the player. The option KEY_TRIGGERS has its trigger list.
struct TriggeredDefinition : DictionaryDefinition {
  static constexpr const char* TRIGGERS = "_TRIGGERS";

  static TriggerList GetTriggerList(const DataDictionary& records);

 protected:
  void Fill(OnlineOptionsPayload& payload, const DataDictionary& records) const;
};

struct AchievementV2Definition : TriggeredDefinition {
  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
  // Tells each achievement which others have it as a prerequisite.
  static void InjectAchievementsToUnlockData(const DataDictionary& records);
};
struct GrowthGuideDefinition : TriggeredDefinition {
  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
};
struct MissionV2Definition : TriggeredDefinition {
  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
};

// The rarity of each incubator, by the incubator's GUID: the first one that shows the same model.
struct IncubatorRarityDefinition : DictionaryDefinition {
  using Rarities = Orvex::Dictionary<std::string, std::string>;

  void FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const override;
  static void GetModelRarity(const DataDictionary& incubators, const DataDictionary& rarities,
                             Rarities& found);
};

}  // namespace Zal
