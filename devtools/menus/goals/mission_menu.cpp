#include <algorithm>

#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "commands/missions/mission_messages.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/resources/reward_list.h"
#include "devtools/menus/goals/goal_entries.h"
#include "devtools/menus/goals/goal_menus.h"
#include "features/missions/mission_v2_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

struct Chosen {
  std::optional<std::string> Period;  // empty for live events
  bool IsOnlyMine = true, HasTextKeys = false;
  DebugMenu::TableState Missions;  // by their GUIDs, or by the tracking ids of live events
};

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

// --- Periods

Ptr<MissionSegment> Segment() {
  const auto config = GetConfiguration<MissionV2SegmentationConfigData>();
  return config ? config->GetSegmentForLevel(RunningGame::Current().PlayerLevel()) : nullptr;
}

std::vector<DebugOption> PeriodOptions() {
  std::vector<DebugOption> options;
  if (const auto segment = Segment()) {
    for (const auto& bucket : segment->MissionTimePeriodBuckets)
      if (const auto period = bucket->TimePeriod.GetNoWarning())
        options.push_back({Localize(period->TitleKey), bucket->TimePeriod.Guid});
  }
  options.push_back({"Live events", ""});
  return options;
}

template <class Request>
void SendForPeriod(const std::string& period, Request request = {}) {
  request.TimePeriodGuid = period;
  SendCheat(request).Forget();
}

void ListStreak(DebugMenu& menu, const std::string& guid, const MissionV2TimePeriodProgress& period,
                const MissionV2TimePeriodData& rules) {
  menu.Number("Streak step", period.StreakStep, [guid, step = period.StreakStep](int64_t wanted) {
    CheatMissionV2AdjustStreakStep_Request request;
    request.StreakStepDelta = static_cast<int32_t>(wanted - step);
    SendForPeriod(guid, request);
  });
  menu.Value("Streak bonus", std::to_string(int32_t(period.StreakMultiplier(rules) * 100 + 0.5f)) + "%");
}

void ListBonus(DebugMenu& menu, const std::string& guid, const MissionV2TimePeriodProgress& period) {
  const auto bucket = MissionV2Manager::GetMyMissionTimePeriodBucket(guid);
  const bool hasBonus = bucket && !bucket->BonusReward.IsEmpty();
  menu.Value("Bonus", !hasBonus             ? "none"
                      : period.BonusClaimed ? bucket->BonusReward.Name() + ", claimed"
                                            : bucket->BonusReward.Name() + ", available");
  if (!MissionV2Manager::IsBonusRewardClaimable(guid)) return;
  menu.Button("Claim bonus", [guid] {
    ClaimMissionV2BonusReward_Request request;
    request.TimePeriodGuid = guid;
    SendCheat(request).Forget();
  });
}

void ListPeriod(DebugMenu& menu, const std::string& guid) {
  const auto rules = DataLink<MissionV2TimePeriodData>(guid).GetNoWarning();
  const auto* const period = Save().GetTimePeriodProgress(guid);
  if (!rules) return;
  menu.Value("Lasts", Orvex::TimeSpan::FromHours(double(rules->TimePeriodDuration)).ToText());
  menu.Value("First began", Orvex::DateTime::FromUnixMilliseconds(rules->TimePeriodStartTime).ToText());
  if (!period) return menu.Value("Progress", "none");
  const int64_t left = period->EndTime - NetworkTimer::GetServerTime();
  menu.Number("Minutes left", left / Orvex::MS_PER_MINUTE,
              [guid](int64_t minutes) {
                CheatMissionV2AdjustTimePeriodRefresh_Request request;
                request.RefreshTimeValue =
                    NetworkTimer::GetServerTime() + std::max<int64_t>(minutes, 0) * Orvex::MS_PER_MINUTE;
                SendForPeriod(guid, request);
              },
              {-60, -1, 1, 60});
  if (const auto rerolls = rules->RerollProperties)
    menu.Value("Rerolls", std::to_string(period->RerollsUsed) + " used, " +
                              std::to_string(rerolls->FreeRerolls) + " free, " +
                              std::to_string(rerolls->MaxRerolls) + " at most");
  menu.Button("Reset rerolls", [guid] { SendForPeriod<CheatMissionV2ResetRerolls_Request>(guid); });
  ListStreak(menu, guid, *period, *rules);
  ListBonus(menu, guid, *period);
}

void ListEvents(DebugMenu& menu) {
  menu.Value("Running", std::to_string(MissionV2Manager::GetMissionEvents().size()));
  menu.Value("Saved", std::to_string(Save().MissionGlimraMap.size()) + ", which should be as many");
}

// --- Missions

void Adjust(const std::string& period, const std::string& mission, const std::string& adjustment,
            int64_t amount) {
  CheatMissionV2Progress_Request request;
  request.TimePeriodGuid = period;
  (period.empty() ? request.TrackingId : request.MissionGuid) = mission;
  request.AffectsAllInTimePeriod = mission.empty();
  request.MissionAdjustType = adjustment;
  request.ProgressValue = amount;
  SendCheat(request).Forget();
}

// Of a period, those that the player has, or all that he could have.
std::vector<std::string> MissionsOf(const std::string& period, bool isOnlyMine) {
  std::vector<std::string> missions;
  if (period.empty()) {
    // Also of an event whose mission isn't saved, which is what he may be looking for.
    for (const auto& event : MissionV2Manager::GetMissionEvents()) missions.push_back(event->TrackingId);
    return missions;
  }
  if (isOnlyMine) {
    const auto* const progress = Save().GetTimePeriodProgress(period);
    for (const auto& [guid, _] : progress ? progress->MissionsMap : MissionsByGuid())
      missions.push_back(guid);
    return missions;
  }
  const auto bucket = MissionV2Manager::GetMyMissionTimePeriodBucket(period);
  const auto pool = bucket ? bucket->MissionSelectionBucket.GetNoWarning() : nullptr;
  for (const auto& mission : pool ? pool->MissionPool : std::vector<DataLink<MissionV2Data>>())
    missions.push_back(mission.Guid);
  return missions;
}

void ListMissions(DebugMenu& menu, const std::string& period, Chosen& chosen) {
  std::vector<DebugMenu::Line> lines;
  for (const std::string& id : MissionsOf(period, chosen.IsOnlyMine)) {
    const auto data = MissionV2Manager::GetMissionData(period, id);
    const auto* const progress = Save().GetMissionProgress(period, id);
    if (data) lines.push_back({id, {data->DevName, progress ? TextOfState(progress->GetState()) : "none"}});
  }
  menu.Table(chosen.Missions, {"Mission", "State"}, std::move(lines));
}

void ListMission(DebugMenu& menu, const std::string& period, const std::string& id, bool hasTextKeys) {
  const auto data = MissionV2Manager::GetMissionData(period, id);
  const auto* const progress = Save().GetMissionProgress(period, id);
  if (!data) return;
  menu.Heading(data->DevName);
  menu.Value("GUID", id);
  menu.Value("Description", hasTextKeys ? data->DescriptionKey : data->GetDynamicDescription());
  if (!progress || !data->Requirement) return;
  ListProgress(menu, *data->Requirement, progress->Progress,
               [period, id](const std::string& adjustment, int64_t amount) {
                 Adjust(period, id, adjustment, amount);
               });
  if (progress->Is(MissionV2Progress::State::ReadyToCollect))
    menu.Button("Claim", [period, id] {
      ClaimMissionV2Reward_Request request;
      request.TimePeriodGuid = period;
      (period.empty() ? request.TrackingId : request.MissionGuid) = id;
      SendCheat(request).Forget();
    });
  if (!period.empty() && progress->Is(MissionV2Progress::State::InProgress))
    menu.Button("Replace", [period, id] {
      RerollMissionV2_Request request;
      request.TimePeriodGuid = period;
      request.MissionGuid = id;
      SendCheat(request).Forget();
    });
}

}  // namespace

void ShowMissionMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  const auto periods = PeriodOptions();
  const std::string period = chosen.Period.value_or(periods.front().Key);
  if (const auto segment = Segment())
    menu.Value("Levels",
               std::to_string(segment->PlayerLevelLower) + " - " + std::to_string(segment->PlayerLevelUpper));
  const auto shown = std::ranges::find(periods, period, &DebugOption::Key);
  menu.Choice("Period", shown == periods.end() ? "" : shown->Text, &PeriodOptions,
              [&chosen](const std::string& guid) { chosen.Period = guid, chosen.Missions.Chosen = ""; });
  if (period.empty()) {
    ListEvents(menu);
  } else {
    ListPeriod(menu, period);
  }
  menu.Buttons({{"Complete all", [=] { Adjust(period, "", GoalAdjustment::COMPLETE, 0); }},
                {"Reset all", [=] { Adjust(period, "", GoalAdjustment::RESET, 0); }}});
  menu.Switch("Only mine", chosen.IsOnlyMine, [&chosen](bool isOn) { chosen.IsOnlyMine = isOn; });
  menu.Switch("Text keys", chosen.HasTextKeys, [&chosen](bool isOn) { chosen.HasTextKeys = isOn; });
  // Above the others, which may be many.
  ListMission(menu, period, chosen.Missions.Chosen, chosen.HasTextKeys);
  ListMissions(menu, period, chosen);
}

}  // namespace Zal
