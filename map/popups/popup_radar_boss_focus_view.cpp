#include "map/popups/popup_radar_boss_focus_view.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/figure/voice.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/leads_on.h"
#include "events/game_state_events.h"
#include "features/raids/information/popup_raid_calendar.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/unlocks/unlock_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/raid_schedule_manager.h"
#include "map/world/sun_times.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

const char* UnlockTextFor(Unlockable raids) {
  switch (raids) {
    case Unlockable::EpicRaid:
      return "IDS_UNLOCK_RAID_EPIC";
    case Unlockable::LegendaryRaid:
      return "IDS_UNLOCK_RAID_LEGENDARY";
    case Unlockable::UniqueRaid:
      return "IDS_UNLOCK_RAID_UNIQUE";
    case Unlockable::ApexRaid:
      return "IDS_UNLOCK_RAID_APEX";
    case Unlockable::OmegaRaid:
      return "IDS_UNLOCK_RAID_OMEGA";
    default:
      return "IDS_UNLOCK_RAID_RARE";
  }
}

// Empty for a raid that the player may take part in.
std::string WhatIsMissing(const RarityStaticData& rarity) {
  if (UnlockManager::Instance().IsRaidRarityUnlocked(rarity)) return "";
  const auto raids = UnlockableOfRaids(rarity.DevName);
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  if (!raids || !unlocking) return Localize("IDS_RAID_LOCKED");
  return Localize(UnlockTextFor(*raids), {unlocking->GetUnlockableRequiredLevel(*raids)});
}

}  // namespace

void PopupRadarBossFocusView::Describe(Fields& fields) {
  fields("_closeButton", _closeButton);
  fields("_calendarButton", _calendarButton);
  fields("_infoButton", _infoButton);
  fields("_dinoName", _dinoName);
  fields("_dinoLevel", _dinoLevel);
  fields("_raidDay", _raidDay);
  fields("_distanceText", _distanceText);
  fields("_unlockText", _unlockText);
  fields("_raidRewardPreview", _raidRewardPreview);
  fields("_matchMakeButton", _matchMakeButton);
  fields("_createButton", _createButton);
  fields("_campaignButton", _campaignButton);
}

void PopupRadarBossFocusView::ArrangeTemplate() {
  FocusPopup::ArrangeTemplate();
  _matchMakeButton->Owner().Add<Engine::LeadsOn>();
  _raidDay->FontSize = 28;  // the longest day fits between the corners
}

void PopupRadarBossFocusView::OnEnabled() {
  FocusPopup::OnEnabled();
  CloseOnClick(_closeButton);
  SetLabel(*_calendarButton, Localize("IDS_RAID_CALENDAR_BUTTON"));
  SetLabel(*_createButton, Localize("IDS_RAID_CREATE_LOBBY"));
  SetLabel(*_matchMakeButton, Localize("IDS_RAID_AUTO_JOIN"));
  SetLabel(*_campaignButton, Localize("IDS_RAID_TO_CAMPAIGN"));
  _listeners.Add(_campaignButton->Clicked, this, &PopupRadarBossFocusView::GoToCampaign);
  _listeners.Add(_createButton->Clicked, [this] { OpenLobby(Lobby::Own); });
  _listeners.Add(_matchMakeButton->Clicked, [this] { OpenLobby(Lobby::OfOthers); });
  _listeners.Add(_infoButton->Clicked, [this] { PopupRaidInfo::OpenPopup(_raid); });
  _listeners.Add(_calendarButton->Clicked, [] { OpenCalendar(); });
}

void PopupRadarBossFocusView::OnDisabled() {
  if (_dinoController) _dinoController->ResetFocusView();
  FocusPopup::OnDisabled();
}

void PopupRadarBossFocusView::SetPopupParameters(const Parameters& parameters) {
  _dinoController = parameters.getParam(RadarDinoController::CONTROLLER_KEY);
  _raid = _dinoController ? _dinoController->DinoPoint()->GetRaidData() : nullptr;
  if (!_raid) return ClosePopup();
  _locationId = _dinoController->LocationId();
  ShowText(*_dinoController->DinoStaticData());
  Speak(*this, *_dinoController->DinoStaticData(), &CreatureSounds::RadarWalk);
  _raidRewardPreview->SetRaidRewardPreview(_raid);
  ExplainRaids();
}

// Once, as soon as the player may take part in them.
void PopupRadarBossFocusView::ExplainRaids() {
  const bool isTold = PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted;
  if (isTold || !UnlockManager::Instance().IsUnlocked(Unlockable::Raid)) return;
  PopupTutorial::OpenRaidPopupTutorial();
  PopupTutorial::SetRaidTutoDone(true);
}

void PopupRadarBossFocusView::ShowText(const CreatureStaticData& boss) {
  constexpr std::array DAYS = {"IDS_SUNDAY",   "IDS_MONDAY", "IDS_TUESDAY", "IDS_WEDNESDAY",
                               "IDS_THURSDAY", "IDS_FRIDAY", "IDS_SATURDAY"};
  const auto today = static_cast<size_t>(SunTimes::Instance().GetDayWeek());
  _dinoName->SetText(Localize(boss.LocalizedKeyName));
  _dinoLevel->SetText(Localize("IDS_RAID_CREATURELEVEL", {_raid->GetBossLevel()}));
  _raidDay->SetText(Localize("IDS_RAID_DAY", {Localize(DAYS.at(today % DAYS.size()))}));
  const std::string missing = WhatIsMissing(*boss.Rarity());
  _unlockText->SetText(missing);
  _createButton->Owner().SetActive(missing.empty());
  _matchMakeButton->Owner().SetActive(missing.empty());
  _campaignButton->Owner().SetActive(!missing.empty());
}

void PopupRadarBossFocusView::UpdateView() {
  _dinoController->UpdateRotation();
  _distanceText->SetText(TextOfDistance(_dinoController->GetDistance()));
}

void PopupRadarBossFocusView::OpenLobby(Lobby lobby) {
  _createButton->SetInteractable(false);
  _matchMakeButton->SetInteractable(false);
  LobbyManager::Instance().CreateLobby({.RaidDataId = DataManager::Instance().Data.RaidDataDB.GuidOf(*_raid),
                                        .Place = _dinoController->DinoPoint()->CenterPoint(),
                                        .IsMatchmaking = lobby == Lobby::OfOthers});
  ClosePopup();
}

// Its victories bring DNA and coins, by which the player reaches the levels that open raids.
void PopupRadarBossFocusView::GoToCampaign() {
  ClosePopup();
  EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, "CampaignTabStart");
}

void PopupRadarBossFocusView::OpenCalendar() {
  const auto& week = RaidScheduleManager::Instance().WeekDays();
  if (week.empty()) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupRaidCalendar::RAID_CALENDAR_DATA_PARAM, week);
  if (const RaidDailyData* const today = RaidScheduleManager::Instance().GetTodayRaidData())
    parameters->addParam(PopupRaidCalendar::TODAY_PARAM, static_cast<int32_t>(today->Day));
  PopupManager::Instance().Show(PopupRaidCalendar::POPUP_ID, parameters);
}

void PopupRadarBossFocusView::ClosePopup() {
  PopupManager::Instance().Close(PopupRaidCalendar::POPUP_ID);
  FocusPopup::ClosePopup();
}

}  // namespace Zal
