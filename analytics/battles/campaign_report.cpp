#include "analytics/battles/campaign_report.h"

#include <algorithm>

#include "analytics/battles/battle_facts.h"
#include "base/values/time.h"
#include "commands/campaign/campaign_states.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Texts = std::vector<std::string>;

std::string LabelOf(CampaignData::Difficulty difficulty) {
  using Difficulty = CampaignData::Difficulty;
  return difficulty == Difficulty::Friendly   ? "starter"
         : difficulty == Difficulty::Beginner ? "intermediate"
                                              : NOT_AVAILABLE;
}

// Where the mission stands, and what of it the player has reached.
void AddMission(Properties& report, const CampaignProgression& progress, const CampaignStates& states,
                const std::string& guid) {
  const auto mission = DataLink<CampaignMissionData>(guid).GetNoWarning();
  const auto link = states.Campaign().GetChapterDataLink(guid);
  const auto chapter = link.GetNoWarning();
  const auto* const own = progress.GetCampaignMissionProgression(guid);
  const std::string label = chapter ? LabelOf(chapter->ChapterDifficulty) : NOT_AVAILABLE;
  const int32_t index = mission ? states.Campaign().GetMissionIndex(guid) + 1 : 0;
  const auto objectives = int32_t(mission ? mission->SpecialObjectives.size() : 0);
  std::vector<int32_t> reached;
  if (own)
    for (const int32_t objective : own->CompletedSpecialObjectives) reached.push_back(objective + 1);

  report["chapter_guid"] = chapter ? link.Guid : "";
  report["chapter_name"] = chapter ? chapter->Title : "";
  report["chapter_course_index"] = chapter ? chapter->CourseIndex : 0;
  report["mission_guid"] = guid;
  report["mission_name"] = mission ? mission->MissionTitle + "_" + std::to_string(index) + "_" + label : "";
  report["mission_course_index"] = index;
  report["mission_difficulty"] = label;
  report["total_objectives"] = objectives;
  report["total_objectives_completed"] = reached;
  report["special_objective_completed"] = own && !own->NewlyCompletedSpecialObjectives.empty();
  report["special_objective_status"] = objectives == 0                    ? NOT_AVAILABLE
                                       : std::ssize(reached) < objectives ? "Available"
                                                                          : "Completed";
}

void AddLost(Properties& report, const BattleEndEventParameters& battle) {
  Texts ids, names, rarities, levels;
  for (const auto& unit : battle.PlayerUnits) {
    if (!unit || !unit->IsDead() || !unit->CreatureData()) continue;
    ids.push_back(unit->CreatureId);
    names.push_back(unit->CreatureData()->DevName);
    rarities.push_back(unit->CreatureData()->Rarity()->DevName);
    levels.push_back(std::to_string(unit->Level));
  }
  report["player_lost_creatures_ids"] = ids;
  report["player_lost_creatures_name"] = names;
  report["player_lost_creatures_rarity"] = rarities;
  report["player_lost_creatures_level"] = levels;
}

// A mission pays once.
void AddRewards(Properties& report, const Ptr<CampaignMissionData>& mission) {
  report["delta_coins"] = report["delta_hardcash"] = report["delta_brawl_coins"] = std::string(NOT_AVAILABLE);
  Texts dna, creatures;
  int32_t resources = 0, incubators = 0;
  const std::pair<SorvelResourceType, const char*> CURRENCIES[] = {
      {SorvelResourceType::Softcash, "delta_coins"},
      {SorvelResourceType::Hardcash, "delta_hardcash"},
      {SorvelResourceType::BrawlCoins, "delta_brawl_coins"}};
  for (const auto& entry : mission ? mission->RewardList : std::vector<Ptr<CampaignMissionRewardWrapper>>()) {
    const auto reward = entry->RewardItem ? entry->RewardItem->Reward.GetNoWarning() : nullptr;
    if (!reward) continue;
    const std::string amount =
        std::to_string(entry->RewardItem->Quantity ? entry->RewardItem->Quantity->GetValue(0) : 0);
    if (const auto money = reward.As<RewardCurrencyData>()) {
      const auto currency = money->CurrencyResourceData.GetNoWarning();
      for (const auto& [type, name] : CURRENCIES) {
        if (!currency || currency->TypeId != int32_t(type)) continue;
        report[name] = amount;
        resources++;
      }
    } else if (const auto given = reward.As<RewardDnaData>()) {
      const auto species = given->GetCreatureStaticData();
      dna.push_back(amount);
      creatures.push_back(species ? species->DevName : NOT_AVAILABLE);
      resources++;
    } else if (reward.As<RewardIncubatorV2Data>()) {
      incubators++;
    }
  }
  report["delta_dna"] = dna;
  report["creatures_name"] = creatures;
  report["nb_rewards_resources"] = resources;
  report["nb_rewards_incubators"] = incubators;
}

}  // namespace

Properties CampaignReportOf(const BattleEndEventParameters& battle, const CampaignProgression& before) {
  CampaignProgression progress = battle.Campaign ? *battle.Campaign : before;
  progress.MarkNewSince(before);
  const CampaignStates states(progress);
  const std::string& guid = battle.CampaignMissionId;
  const std::string result = battle.IsMatchCanceled ? "Lose" : BattleFacts::ResultOf(battle);
  const bool isFirstWin = result == "Win" && !before.IsClearedOrCompletedState(guid);
  Properties report = {{"campaign_battle_id", std::to_string(RunningGame::Current().AccountId()) + "_" +
                                                  std::to_string(Orvex::DateTime::UtcNow().ToUnixSeconds())},
                       {"result", result},
                       {"first_win", isFirstWin},
                       {"campaign_version", std::to_string(states.Campaign().CampaignVersion)},
                       {"total_missions_completed", int32_t(progress.GetClearedMissions().size())},
                       {"duration", battle.Duration}};
  AddMission(report, progress, states, guid);
  AddRewards(report, isFirstWin ? DataLink<CampaignMissionData>(guid).GetNoWarning() : nullptr);
  AddLost(report, battle);
  BattleFacts::AddFighters(report, battle, BattleFacts::Side::Mine);
  return report;
}

}  // namespace Zal
