/*
 * Works out options whose content no single record holds. Each FillOnlineOption here names its
 * record class in code and loads the records through GetDataFromAssets, so only FolderName narrows
 * the search. Achievements, growth guides and missions then go through Fill, which writes the
 * table and after it the trigger list. Achievements first have their unlock links set, as these
 * must be in the records before they are written. Incubators give no table of records, but one map
 * from GUID to GUID.
 */
#include "devtools/options/derived_definitions.h"

#include "data/framework/record_table.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "data/records/features/requirement_data.h"
#include "data/records/resources/reward_incubator_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "devtools/options/type_helper.h"

namespace Zal {

// The GUIDs under a trigger keep the order of the records. A record with two triggers is listed
// under both, and twice under one if they are equal.
TriggerList TriggeredDefinition::GetTriggerList(const DataDictionary& records) {
  TriggerList triggers;
  for (const auto& [guid, record] : records) {
    const auto* const goal = dynamic_cast<const IProgressable*>(record.Get());
    // Records that can't be progressed or have no requirement end up as null here and are left out
    // of the list.
    const Ptr<RequirementData> requirement = goal ? goal->GetRequirement() : nullptr;
    if (!requirement) continue;
    const RequirementKind kind = requirement->GetKind();
    for (const std::string_view trigger : {kind.Trigger, kind.SecondTrigger})
      if (!trigger.empty()) triggers[std::string(trigger)].push_back(guid);
  }
  return triggers;
}

void TriggeredDefinition::Fill(OnlineOptionsPayload& payload, const DataDictionary& records) const {
  FillPayloadWithDict(payload, records);
  // For the table DB_MISSIONS_V2 this is DB_MISSIONS_V2_TRIGGERS. It stays one option even where
  // the table itself is split into chunks.
  payload.Add(Name + TRIGGERS, Orvex::TypeHelper::Serialize(GetTriggerList(records)).ToJson());
}

// Changes the records themselves, through the pointers in the dictionary. All lists are emptied
// before the first link is added, so a second call gives the same result instead of doubling them.
void AchievementV2Definition::InjectAchievementsToUnlockData(const DataDictionary& records) {
  for (const auto& [_, achievement] : RecordsIn<AchievementV2Data>(records))
    achievement->AchievementsToUnlock.clear();
  for (const auto& [guid, achievement] : RecordsIn<AchievementV2Data>(records)) {
    for (const auto& link : achievement->PrerequisiteAchievements) {
      // A prerequisite that isn't among the records, or isn't an achievement, is passed over. One
      // that is named twice gets two links.
      const Ptr<Record>* const found = records.Find(link.Guid);
      const auto prerequisite = found ? CastRecord<AchievementV2Data>(*found) : nullptr;
      if (prerequisite) prerequisite->AchievementsToUnlock.emplace_back(guid);
    }
  }
}

void AchievementV2Definition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  const DataDictionary achievements = GetDataFromAssets(files, AUTHORED_TYPE<AchievementV2Data>);
  InjectAchievementsToUnlockData(achievements);
  Fill(payload, achievements);
}

void GrowthGuideDefinition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  Fill(payload, GetDataFromAssets(files, AUTHORED_TYPE<GGMissionData>));
}

void MissionV2Definition::FillOnlineOption(const DataFiles& files, OnlineOptionsPayload& payload) const {
  Fill(payload, GetDataFromAssets(files, AUTHORED_TYPE<MissionV2Data>));
}

void IncubatorRarityDefinition::GetModelRarity(const DataDictionary& incubators,
                                               const DataDictionary& rarities, Rarities& found) {
  for (const auto& [guid, record] : incubators) {
    const auto older = CastRecord<RewardIncubatorData>(record);
    const auto newer = CastRecord<RewardIncubatorV2Data>(record);
    const std::string model = older ? older->Model.Guid : newer ? newer->Model.Guid : "";
    // Without this, an incubator with no model would match a rarity that has none either.
    if (model.empty()) continue;
    for (const auto& [rarityGuid, rarity] : RecordsIn<RarityStaticData>(rarities)) {
      // Add refuses a GUID that is there already, so the first match stays, even from an earlier
      // call with the same map. If "rare" and "epic" both show "egg.object", the incubator gets
      // "rare".
      if (rarity->RewardIncubatorModel.Guid == model && found.Add(guid, rarityGuid)) break;
    }
  }
}

void IncubatorRarityDefinition::FillOnlineOption(const DataFiles& files,
                                                 OnlineOptionsPayload& payload) const {
  const DataDictionary rarities = GetDataFromAssets(files, AUTHORED_TYPE<RarityStaticData>);
  // Both calls fill this one map. FolderName applies to all three searches, so it must be empty or
  // a folder above the rarities and both kinds of incubators.
  Rarities found;
  GetModelRarity(GetDataFromAssets(files, AUTHORED_TYPE<RewardIncubatorData>), rarities, found);
  GetModelRarity(GetDataFromAssets(files, AUTHORED_TYPE<RewardIncubatorV2Data>), rarities, found);
  payload.Add(Name, Orvex::TypeHelper::Serialize(found).ToJson());
}

}  // namespace Zal
