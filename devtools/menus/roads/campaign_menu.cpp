#include <algorithm>

#include "battle/match/match_controller.h"
#include "commands/campaign/campaign_developer_messages.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/roads/road_menus.h"
#include "events/debug_menu_events.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/campaign_memory.h"
#include "session/player/player_save.h"
#include "ui/team_selection/start_pve_battle.h"

namespace Zal {

namespace {

using Guids = std::vector<std::string>;

struct Chosen {
  DebugMenu::TableState Chapters, Missions;
  std::string Start, End;  // of a range; both may be empty
  bool IsAll = false;
};

std::string TextOf(CampaignEntityState state) {
  constexpr const char* NAMES[] = {"Locked", "Unlocked", "Cleared", "Completed", "Inexistant"};
  return NAMES[size_t(state)];
}

std::string ShortNameOf(const CampaignData& campaign, const std::string& mission) {
  return Localize(campaign.GetChapterDataLink(mission).GetOrDefault()->Title) + " " +
         std::to_string(campaign.GetMissionIndex(mission) + 1);
}

// --- Which missions

void ListChapters(DebugMenu& menu, Chosen& chosen) {
  const CampaignStates states = CampaignManager::States();
  std::vector<DebugMenu::Line> lines;
  for (const auto& chapter :
       states.Campaign().GetChapterList(CampaignData::ANY_COURSE, CampaignData::Difficulty::None, true)) {
    const auto data = chapter.GetOrDefault();
    lines.push_back({chapter.Guid,
                     {std::to_string(data->CourseIndex + 1), Localize(data->Title),
                      states.Campaign().GetDifficultyLocalizedName(data->ChapterDifficulty, false),
                      TextOf(states.GetChapterState(chapter.Guid))}});
  }
  menu.Table(chosen.Chapters, {"Course", "Chapter", "Difficulty", "State"}, std::move(lines));
}

void ListMissions(DebugMenu& menu, Chosen& chosen) {
  const auto chapter = CampaignChapterData::Link(chosen.Chapters.Chosen).GetNoWarning();
  if (chosen.Chapters.Chosen.empty() || !chapter) return;
  const CampaignStates states = CampaignManager::States();
  std::vector<DebugMenu::Line> lines;
  for (const auto& mission : chapter->Missions)
    lines.push_back({mission.Guid,
                     {std::to_string(lines.size() + 1), Localize(mission.GetOrDefault()->MissionTitle),
                      TextOf(states.GetMissionState(mission.Guid))}});
  menu.Table(chosen.Missions, {"Mission", "Title", "State"}, std::move(lines));
  const std::string& mission = chosen.Missions.Chosen;
  if (mission.empty()) return;
  menu.Buttons({{"From here",
                 [&chosen, mission] {
                   chosen.Start = mission;
                   chosen.IsAll = false;
                 }},
                {"To here", [&chosen, mission] {
                   chosen.End = mission;
                   chosen.IsAll = false;
                 }}});
}

// The one that is marked, unless there is a range.
Guids SelectedMissions(const CampaignData& campaign, const Chosen& chosen) {
  if (chosen.IsAll) return campaign.GetAllMissions();
  if (!chosen.Start.empty() && !chosen.End.empty()) return campaign.GetMissionRange(chosen.Start, chosen.End);
  const std::string& end = chosen.Start.empty() ? chosen.End : chosen.Start;
  if (!end.empty()) return {end};
  return chosen.Missions.Chosen.empty() ? Guids() : Guids{chosen.Missions.Chosen};
}

// --- What is done with them

// What they change is news on the map.
void SetMissions(const Guids& missions, bool isWon) {
  CampaignManager::Instance().MarkNewsAsShown();
  if (isWon) CampaignMemory::SetLastMissionTried(missions.back());
  SetCampaignProgression_Request request;
  request.CampaignMissionGuidList = missions;
  request.IsAddCampaignMissionGuidList = isWon;
  SendCheat(request).Forget();
}

template <class Request>
void SendObjectives(const Guids& missions, const std::vector<int64_t>& indices = {}) {
  CampaignManager::Instance().MarkNewsAsShown();
  Request request;
  request.CampaignMissionIds = missions;
  request.SpecialObjectivesIndices = indices;
  SendCheat(request).Forget();
}

void Fight(const std::string& mission) {
  EventDelegate::FireClickCloseDebugMenu();
  const bool isChosenForHim = CampaignMissionData::Link(mission).GetOrDefault()->IsTutorial ||
                              !RunningGame::Current().IsTutorialComplete();
  if (isChosenForHim) {
    FightCampaignMission(mission);
  } else {
    StartCampaignMission(mission);
  }
}

void ListActions(DebugMenu& menu, const Guids& missions) {
  using Reach = SetCompleteMissionSpecialObjectives_Request;
  using Reset = ResetCampaignMissionSpecialObjectives_Request;
  menu.Buttons({{"Fight first", [missions] { Fight(missions.front()); }},
                {"Win", [missions] { SetMissions(missions, true); }},
                {"Reset", [missions] { SetMissions(missions, false); }}});
  menu.Buttons({{"Reach objectives", [missions] { SendObjectives<Reach>(missions); }},
                {"Reset objectives", [missions] { SendObjectives<Reset>(missions); }}});
}

// --- Special objectives

// list adds an entry for each.
void ListObjectives(
    DebugMenu& menu, const std::string& mission,
    const std::function<void(const std::string& label, int64_t index, bool isReached)>& list) {
  const auto data = CampaignMissionData::Link(mission).GetNoWarning();
  const auto* const progress =
      PlayerSave::Instance().Get<CampaignProgression>().GetCampaignMissionProgression(mission);
  for (int32_t i = 0; data && i < std::ssize(data->SpecialObjectives); i++) {
    const CampaignSpecialObjectiveData& objective = *data->SpecialObjectives[size_t(i)];
    list("Objective " + std::to_string(i), i, progress && progress->IsSpecialObjectiveComplete(i));
    const std::string name = Localize(objective.DevNameKey);
    const bool hasText = name != "[" + objective.DevNameKey + "]";
    menu.Value(hasText ? name : objective.DevNameKey, objective.GetDynamicDescription());
  }
}

}  // namespace

void ShowCampaignMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  const CampaignStates states = CampaignManager::States();
  const Guids missions = SelectedMissions(states.Campaign(), chosen);
  menu.Value("Selected", missions.empty() ? "none"
                                          : std::to_string(missions.size()) + ", from " +
                                                ShortNameOf(states.Campaign(), missions.front()) + " to " +
                                                ShortNameOf(states.Campaign(), missions.back()));
  if (!missions.empty()) ListActions(menu, missions);
  menu.Buttons({{"All missions", [&chosen] { chosen.IsAll = true; }}, {"No range", [&chosen] {
                                                                         chosen.Start = chosen.End = "";
                                                                         chosen.IsAll = false;
                                                                       }}});
  ListObjectives(menu, chosen.Missions.Chosen, [&](const std::string& label, int64_t index, bool isReached) {
    menu.Switch(label, isReached, [mission = chosen.Missions.Chosen, index](bool isOn) {
      isOn ? SendObjectives<SetCompleteMissionSpecialObjectives_Request>({mission}, {index})
           : SendObjectives<ResetCampaignMissionSpecialObjectives_Request>({mission}, {index});
    });
  });
  ListMissions(menu, chosen);
  ListChapters(menu, chosen);
}

void ShowSpecialObjectivesMenu(DebugMenu& menu) {
  const MatchController& match = MatchController::Instance();
  const std::string mission =
      match.CampaignMissionData
          ? DataManager::Instance().Data.CampaignMissionData.GuidOf(*match.CampaignMissionData)
          : "";
  if (mission.empty()) return menu.Value("Mission", "none is fought");
  menu.Value("Mission", ShortNameOf(CampaignManager::States().Campaign(), mission));
  // The client hears of it with the battle's end.
  ListObjectives(menu, mission, [&](const std::string& label, int64_t index, bool isReached) {
    menu.Buttons({{isReached ? label + " is reached" : "Reach " + label, [mission, index] {
                     CheatCompleteCampaignSpecialObjectives_Request request;
                     request.LoopUUID = MatchController::Instance().MatchLoopUUID();
                     request.CampaignMissionId = mission;
                     request.SpecialObjectivesIndices = {index};
                     SendCheat(request).Forget();
                   }}});
  });
}

}  // namespace Zal
