#include <algorithm>

#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "commands/growth_guide/guide_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/store/store_item_data.h"
#include "devtools/menus/goals/goal_entries.h"
#include "devtools/menus/goals/goal_menus.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

struct Chosen {
  DebugMenu::TableState Missions;
};

// As authors know it. Faulty records are marked.
template <class T>
std::string NameOf(const DataLink<T>& link, bool isValid) {
  return link.Name() + (isValid ? "" : " (invalid)");
}

std::string TimeUntil(int64_t time) {
  const int64_t left = time - NetworkTimer::GetServerTime();
  return left < 0 ? "over" : Orvex::TimeSpan::FromMilliseconds(left / 1000 * 1000).ToText();
}

// --- Days

void ListDay(DebugMenu& menu, const DataLink<GGDayData>& link, size_t number,
             const GrowthGuideTrackSave* track, std::vector<DebugMenu::Line>& missions) {
  const std::string title = "Day " + std::to_string(number);
  const auto data = link.GetNoWarning();
  if (!data) return menu.Value(title, "no such record");
  const auto* const day = track ? track->GrowthGuideDaySaves.Find(link.Guid) : nullptr;
  const bool isAhead = day && !day->IsUnlocked(NetworkTimer::GetServerTime());
  menu.Value(title, NameOf(link, data->IsValid(link.Guid)) +
                        (isAhead ? "\nopens in " + TimeUntil(day->DayUnlockTimer) : ""));
  for (const auto& choice : data->DayMissions) {
    const auto list = choice.GetNoWarning();
    const auto mission = list ? list->GetFirstValidMission() : DataLink<GGMissionData>();
    menu.Value("Missions", !list ? "no such record"
                                 : NameOf(choice, list->IsValid(choice.Guid)) + "\n" +
                                       std::to_string(list->MissionList.size()) + ", of which " +
                                       std::to_string(list->GetIndexOfMission(mission)) + " is used");
    const auto* const progress = day ? day->GrowthGuideMissionProgresses.Find(mission.Guid) : nullptr;
    missions.push_back({mission.Guid,
                        {std::to_string(number), mission.IsEmpty() ? "none is valid" : mission.Name(),
                         progress ? TextOfState(progress->GetState()) : "none"}});
  }
  for (const auto& offer : data->DayOffers) {
    const auto record = offer.GetNoWarning();
    const auto* const sold = day ? day->GrowthGuideOffers.Find(offer.Guid) : nullptr;
    menu.Value("Offer", NameOf(offer, record && record->IsValid()) +
                            (sold ? "\nexpires: " + TimeUntil(sold->ExpirationTimer) : ""));
  }
}

// The next day comes earlier, or later.
void ListNextDay(DebugMenu& menu, const GrowthGuideTrackSave& track) {
  const int64_t now = NetworkTimer::GetServerTime();
  std::optional<int64_t> next;
  for (const auto& [_, day] : track.GrowthGuideDaySaves)
    if (!day.IsUnlocked(now)) next = std::min(day.DayUnlockTimer, next.value_or(day.DayUnlockTimer));
  if (!next) return;
  const int64_t left = (*next - now + Orvex::MS_PER_MINUTE - 1) / Orvex::MS_PER_MINUTE;
  menu.Number("Minutes to next day", left,
              [left](int64_t wanted) {
                CheatAdvanceGrowthGuideDay_Request request;
                request.Minutes = left - std::max<int64_t>(wanted, 0);
                SendCheat(request).Forget();
              },
              {-600, -60, -1, 60});
}

// --- Milestones

void ListMilestones(DebugMenu& menu, const std::string& trackGuid, const DataLink<GGMilestoneData>& link,
                    const GrowthGuideTrackSave* track) {
  const auto milestones = link.GetNoWarning();
  if (!milestones) return menu.Value("Milestones", "no such record");
  menu.Value("Milestones", NameOf(link, milestones->IsValid(link.Guid)));
  const auto asked = milestones->GetRequirementAmountList();
  const int64_t most = asked.empty() ? 0 : *std::ranges::max_element(asked);
  if (track)
    menu.Number("Missions done", track->GGMissionsCompleted, [trackGuid, most](int64_t done) {
      CheatUpdateGrowthGuideMilestoneProgress_Request request;
      request.TrackGuid = trackGuid;
      request.MilestoneProgress = static_cast<int32_t>(std::clamp<int64_t>(done, 0, most));
      SendCheat(request).Forget();
    });
  for (size_t i = 0; i < milestones->MilestoneNodeList.size(); i++) {
    const auto& node = milestones->MilestoneNodeList[i];
    const auto data = node.GetOrDefault();
    menu.Value("Milestone " + std::to_string(i),
               NameOf(data->Reward, data->IsValid(node.Guid)) + " for " +
                   std::to_string(data->MissionRequirement) +
                   (track && track->HasCollectedReward(int32_t(i)) ? ", collected" : ""));
  }
}

// --- Missions

void ListMission(DebugMenu& menu, const std::string& guid, const GrowthGuideTrackSave* track) {
  const DataLink<GGMissionData> link(guid);
  const auto data = guid.empty() ? nullptr : link.GetNoWarning();
  if (!data) return;
  menu.Heading(link.Name());
  menu.Value("Description", data->GetDynamicDescription());
  menu.Value("Reward", data->Reward.Name());
  menu.Value("Leads to", TextOf(data->Deeplink));
  if (!track || !data->Requirement) return;
  for (const auto& [_, day] : track->GrowthGuideDaySaves) {
    const auto* const progress = day.GrowthGuideMissionProgresses.Find(guid);
    if (!progress) continue;
    const int64_t before = data->Requirement->GetCurrentAmount(progress->Progress);
    ListProgress(menu, *data->Requirement, progress->Progress,
                 [guid, before](const std::string& adjustment, int64_t amount) {
                   CheatProgressGGMissions_Request request;
                   request.MissionGuid = guid;
                   request.TransformationType =
                       adjustment.empty() ? CheatProgressGGMissions_Request::ADD : adjustment;
                   request.Amount = adjustment.empty() ? amount - before : 0;
                   SendCheat(request).Forget();
                 });
  }
}

void ListTrack(DebugMenu& menu, const DataLink<GGTrackData>& link, Chosen& chosen) {
  const auto data = link.GetNoWarning();
  if (!data) return menu.Heading("A track without a record");
  const auto* const track = PlayerSave::Instance().Get<GrowthGuideSave>().FindTrack(link.Guid);
  menu.Heading(NameOf(link, data->IsValid(link.Guid)) + (track && track->Finished ? ", finished" : ""));
  std::vector<DebugMenu::Line> missions;
  if (track) ListNextDay(menu, *track);
  for (size_t i = 0; i < data->DayList.size(); i++) ListDay(menu, data->DayList[i], i + 1, track, missions);
  ListMilestones(menu, link.Guid, data->MilestoneData, track);
  ListMission(menu, chosen.Missions.Chosen, track);
  menu.Table(chosen.Missions, {"Day", "Mission", "State"}, std::move(missions));
}

}  // namespace

void ShowGrowthGuideMenu(DebugMenu& menu) {
  menu.Buttons({{"Reset guide", [] { SendCheat(CheatResetGrowthGuide_Request()).Forget(); }},
                {"Complete all", [] { SendCheat(CheatCompleteAllMissions_Request()).Forget(); }}});
  const auto config = GetConfiguration<GrowthGuideConfig>();
  for (const auto& track : config ? config->TrackList : std::vector<DataLink<GGTrackData>>())
    ListTrack(menu, track, menu.Keep<Chosen>());
}

}  // namespace Zal
