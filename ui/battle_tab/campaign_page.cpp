#include "ui/battle_tab/campaign_page.h"

#include <algorithm>

#include "commands/campaign/campaign_progression.h"
#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/map/campaign_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/campaign_events.h"
#include "session/player/player_save.h"
#include "ui/battle_tab/play_reminder.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

constexpr int32_t ROWS = 8;
constexpr float MARGIN = 44, GAP = 14, FIRST_ROW = 90;

bool s_hasBeenHereInThisSession = false;

// None without a campaign.
Ptr<CampaignChapterData> CurrentChapter() {
  const auto& progression = PlayerSave::Instance().Get<CampaignProgression>();
  const auto campaign = DataLink<CampaignData>(progression.CampaignDataGuid).GetNoWarning();
  return campaign ? campaign->FirstChapter.GetNoWarning() : nullptr;
}

}  // namespace

// --- A mission

void CampaignMissionRow::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_name", _name);
  fields("_objective", _objective);
  fields("_completedIcon", _completedIcon);
  fields("_startButton", _startButton);
}

void CampaignMissionRow::ArrangeTemplate() {
  PlacePart(*_plate, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_name, {36, 88, 620, 56});
  PlacePart(*_objective, {36, 30, 620, 46});
  PlacePart(*_completedIcon, {640, 45, 80, 80});
  PlacePart(*_startButton, {736, 35, 220, 100});
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  StyleLabel(*_name, 42, Engine::TextAlignment::Left);
  StyleLabel(*_objective, 30, Engine::TextAlignment::Left);
}

void CampaignMissionRow::OnEnabled() {
  _listeners.Add(_startButton->Clicked, [this] { StartCampaignMission(_missionGuid); });
}

void CampaignMissionRow::Show(const std::string& missionGuid, const CampaignMissionData& mission,
                              State state) {
  _missionGuid = missionGuid;
  _name->SetText(Localize(mission.MissionTitle));
  _objective->SetText(Localize(mission.MissionObjective));
  _completedIcon->Owner().SetActive(state == State::Cleared);
  _startButton->SetInteractable(state != State::Closed);
  SetLabel(*_startButton, Localize("IDS_BATTLE"));
}

// --- The chapter

void CampaignPage::Describe(Engine::Fields& fields) {
  fields("_chapterName", _chapterName);
  fields("_missions", _missions, Engine::Count{ROWS});
}

void CampaignPage::ArrangeTemplate() {
  PlaceFromTop(*_chapterName, MARGIN, 14, {CampaignMissionRow::WIDTH, 64});
  StyleLabel(*_chapterName, 48, Engine::TextAlignment::Centre);
  for (size_t place = 0; place < _missions.size(); place++) {
    PlaceFromTop(*_missions[place], MARGIN, FIRST_ROW + float(place) * (CampaignMissionRow::HEIGHT + GAP),
                 {CampaignMissionRow::WIDTH, CampaignMissionRow::HEIGHT});
  }
}

void CampaignPage::RemindOfMissions() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const auto chapter = CurrentChapter();
  const auto& progression = PlayerSave::Instance().Get<CampaignProgression>();
  const bool hasMissions = chapter && std::ranges::any_of(chapter->Missions, [&](const auto& mission) {
                             return !progression.IsClearedOrCompletedState(mission.Guid);
                           });
  const bool isLongAgo =
      IsReminderDue(GameMode::Campaign, settings ? settings->CampaignPlayReminderDelay : 0);
  if (hasMissions && isLongAgo && !s_hasBeenHereInThisSession)
    return CallToActionHelper::DispatchCampaignPlayReminder();
  CallToActionHelper::RemoveCampaignPlayReminder();
}

void CampaignPage::OnEnabled() {
  s_hasBeenHereInThisSession = true;
  CallToActionHelper::RemoveCampaignPlayReminder();
  _listeners.Add(EventDelegate::CampaignProgressionBootstrapReceivedEvent, this, &CampaignPage::ShowMissions);
  ShowMissions();
}

void CampaignPage::ShowMissions() {
  using State = CampaignMissionRow::State;
  const auto& progression = PlayerSave::Instance().Get<CampaignProgression>();
  const auto chapter = CurrentChapter();
  _chapterName->SetText(chapter ? Localize(chapter->Title) : "");
  bool isOpen = true;
  for (size_t place = 0; place < _missions.size(); place++) {
    const bool isThere = chapter && place < chapter->Missions.size();
    const auto mission = isThere ? chapter->Missions[place].GetNoWarning() : nullptr;
    _missions[place]->Owner().SetActive(bool(mission));
    if (!mission) continue;
    const std::string& guid = chapter->Missions[place].Guid;
    const bool isCleared = progression.IsClearedOrCompletedState(guid);
    _missions[place]->Show(guid, *mission, isCleared ? State::Cleared : isOpen ? State::Open : State::Closed);
    isOpen = isCleared;
  }
}

}  // namespace Zal
