// What reports say of sanctuaries and the creatures in them. Times are the sanctuary's own, in seconds.
#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"
#include "analytics/map/map_reports.h"
#include "commands/rewards/resource_rewards.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/sanctuary_config.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

constexpr std::string_view ACCESS_TYPES[] = {"None", "Local", "Guild", "CharacterSheet"};

std::string TimeOf(int64_t seconds) { return TrackedTime(Orvex::DateTime::FromUnixSeconds(seconds)); }

std::string NewEventId() {
  return std::to_string(RunningGame::Current().AccountId()) + "_" +
         std::to_string(NetworkTimer::GetServerTime());
}

Properties About(const Ptr<SanctuaryObject>& sanctuary) {
  return {{"access_type", sanctuary ? ACCESS_TYPES[size_t(sanctuary->AccesType)] : ""},
          {"sanctuary_start_timestamp", sanctuary ? TimeOf(sanctuary->SanctuaryActivationTime) : ""},
          {"sanctuary_end_timestamp", sanctuary ? TimeOf(sanctuary->GetDeactivationTime()) : ""},
          {"sanctuary_level", sanctuary ? SanctuaryManager::GetSanctuaryLevel(sanctuary) : 0}};
}

void AddCreature(Properties& report, const Ptr<SanctuaryDinoObject>& creature) {
  const auto species = creature ? creature->Species() : nullptr;
  report["creature_start_timestamp"] = creature ? TimeOf(creature->CreaturePlacementTimeSeconds) : "";
  report["creature_end_timestamp"] = creature ? TimeOf(creature->GetReleaseTime()) : "";
  report["creature_name"] = species ? species->DevName : "";
  report["creature_rarity"] = species ? species->Rarity()->DevName : "";
  report["creature_class"] = species ? species->CreatureClass()->DevName : "";
  report["creature_level"] = creature ? creature->CreatureLevel : 0;
}

int32_t CountSlots(const SanctuaryObject& sanctuary) {
  int32_t slots = 0;
  for (const auto& enclosure : sanctuary.EnclosuresList)
    slots += SanctuaryManager::GetSanctuaryEnclosureTotalSlotsCount(enclosure->EnclosureIndex);
  return slots;
}

// There is no creature when the sanctuary hasn't taken it.
void TellPlaced(const Ptr<SanctuaryObject>& sanctuary, const Ptr<SanctuaryDinoObject>& creature) {
  Properties report = About(sanctuary);
  AddCreature(report, creature);
  const int32_t slots = sanctuary ? CountSlots(*sanctuary) : 0;
  const int32_t open = sanctuary ? SanctuaryManager::GetSanctuaryUnlockedSlotsCount(sanctuary) : 0;
  const int32_t taken = sanctuary ? SanctuaryManager::GetSanctuaryDinoCount(sanctuary) : 0;
  report["placing_event_id"] = NewEventId();
  report["range"] = !sanctuary ? "" : sanctuary->IsLocalAcces ? "In Range" : "Out of Range";
  report["placing_duration"] = creature ? creature->GetStayTimeInSecond() : 0;
  report["account_id"] = creature ? std::any(creature->CreatureOwnerId) : std::any();
  report["nb_slots_locked"] = slots - open;
  report["nb_slots_available"] = open - taken;
  report["nb_slots_maximum"] = slots;
  report["placing_result"] = bool(creature);
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::SanctuaryNbcreaturesplaced, 1);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SanctuaryPlaceCreature, std::move(report));
}

void TellLevel(const Ptr<SanctuaryObject>& sanctuary) {
  Properties report = About(sanctuary);
  const auto levels = DataManager::Instance().Data.SanctuaryLevel.Get();
  const int32_t level = SanctuaryManager::GetSanctuaryLevel(sanctuary);
  report["level_sp_requirements"] = levels ? int32_t(levels->GetRequiredPointsForLevel(level - 1)) : 0;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SanctuaryEvolve, std::move(report));
}

// What others do there isn't told.
void TellCare(const std::string& species, const std::string& kind, const std::vector<Ptr<Reward>>& rewards,
              int64_t points) {
  const auto& sanctuary = SanctuaryManager::Instance().SanctuaryInVisit;
  if (!sanctuary) return;
  const auto creatures = sanctuary->GetDinoList();
  const auto creature =
      std::ranges::find(creatures, species, [](const auto& one) { return one->CreatureId; });
  if (creature == creatures.end()) return;
  int64_t dna = 0;
  for (const auto& reward : rewards)
    if (reward->RewardType == RewardParameters::REWARD_DNA) dna += reward->GetRewardAmount();
  Properties report = About(sanctuary);
  AddCreature(report, *creature);
  report["sanctuary_points"] = points;
  report["dna_rewarded"] = dna;
  report["caring_event_id"] = NewEventId();
  report["owner_account_id"] = (*creature)->CreatureOwnerId;
  report["caring_type"] = kind;
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::SanctuaryNbCareAction, 1);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SanctuaryCare, std::move(report));
}

}  // namespace

void MapReports::FollowSanctuaries() {
  _listeners.Add(EventDelegate::SanctuaryAddedDinoEvent, &TellPlaced);
  _listeners.Add(EventDelegate::SanctuaryTrackingEvolve,
                 [](const Ptr<SanctuaryObject>& sanctuary, int64_t) { TellLevel(sanctuary); });
  _listeners.Add(EventDelegate::SanctuaryGiveCareTracking, &TellCare);
}

}  // namespace Zal
