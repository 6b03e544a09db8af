#include "ui/team_selection/pve_initialize_strategy.h"

#include <algorithm>

#include "commands/campaign/campaign_states.h"
#include "commands/creatures/clamped_creature.h"
#include "core/params/callback.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "creatures/stats/opponent.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/analytics_events.h"
#include "session/player/player_save.h"
#include "ui/button_click_parameters.h"
#include "ui/team_selection/challenge_description_parameters.h"
#include "ui/team_selection/collection_trip.h"
#include "ui/team_selection/popup_pve_info.h"
#include "ui/team_selection/start_pve_battle.h"

namespace Zal {

using Engine::New;

namespace {

void OpenDescription(const std::string& title, const std::vector<Ptr<IDescriptionData>>& descriptions,
                     const Ptr<IPveDifficulty>& difficulty) {
  const auto parameters = New<Parameters>();
  using Keys = ChallengeDescriptionParameters;
  parameters->addParam(Keys::TITLE, title);
  parameters->addParam(Keys::DESCRIPTIONS, descriptions);
  parameters->addParam(Keys::DIFFICULTY, difficulty);
  parameters->addParam(Keys::END_TIME, 0);
  parameters->addParam(Keys::DISPLAY_TIMER, false);
  RunningGame::Current().ShowPopup("PopupChallengeDesciption", parameters);
}

void ReportClick(const char* button) {
  EventDelegate::FireButtonClick(New<ButtonClickParameters>("PveTeamSelectPopup", button, 0));
}

}  // namespace

// --- What all battles have in common

PveInitializeStrategy::Creatures PveInitializeStrategy::GetOpponentTeam() const {
  const Ptr<IPveBattleData> battle = GetBattleData();
  Creatures team;
  for (const auto& entry : battle ? battle->GetTeam() : std::vector<Ptr<IBattleCreatureData>>())
    if (const auto creature = MakeOpponent(entry)) team.push_back(creature);
  return team;
}

std::string PveInitializeStrategy::GetArena() const {
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  return arena ? arena->ArenaSceneName : "";
}

PveInitializeStrategy::Slots PveInitializeStrategy::GetPlayerSlots() const {
  const Ptr<IPveBattleData> battle = GetBattleData();
  return battle ? battle->GetPlayerSlots() : Slots();
}

int32_t PveInitializeStrategy::GetPlayerCount() const {
  const Ptr<IPveBattleData> battle = GetBattleData();
  const auto slots = static_cast<int32_t>(GetPlayerSlots().size());
  return slots > 0 ? slots : battle ? battle->GetPlayerCreatureLimit() : 0;
}

PveInitializeStrategy::Creatures PveInitializeStrategy::GetEligibleCreatures() const {
  return ClampCreatures(PlayerSave::Instance().OwnedCreatures());
}

PveInitializeStrategy::Creatures PveInitializeStrategy::ClampCreatures(Creatures creatures) const {
  const Ptr<IPveBattleData> battle = GetBattleData();
  if (!battle || !battle->HasRuleModifiers()) return creatures;
  return Zal::ClampCreatures(creatures, battle->GetModifiersData());
}

// --- Towers

std::string PveChallengeInitializeStrategy::GetEventTitle() const {
  return _challengeData ? Localize(_challengeData->GetName()) : "";
}

std::string PveChallengeInitializeStrategy::GetEventDescription() const {
  return _challengeData ? Localize(_challengeData->GetDescription()) : "";
}

Ptr<IPveBattleData> PveChallengeInitializeStrategy::GetBattleData() const {
  return _challengeData ? _challengeData->GetBattleAfter(_wins) : nullptr;
}

void PveChallengeInitializeStrategy::OnInfoButtonClicked() const {
  if (!_challengeData) return;
  OpenDescription(GetEventTitle(), _challengeData->GetDescriptions(), _challengeData->GetDifficulty());
}

// --- The campaign

std::string CampaignInitializeStrategy::GetEventTitle() const {
  return _missionData ? Localize(_missionData->MissionTitle) : "";
}

std::string CampaignInitializeStrategy::GetEventDescription() const {
  return Localize("IDS_OPPONENT_TEAM_DESC");
}

Ptr<IPveBattleData> CampaignInitializeStrategy::GetBattleData() const {
  return _missionData ? _missionData->BattleData.GetNoWarning() : nullptr;
}

PveInitializeStrategy::Creatures CampaignInitializeStrategy::GetEligibleCreatures() const {
  Creatures creatures = PveInitializeStrategy::GetEligibleCreatures();
  std::ranges::copy(PlayerSave::Instance().SeenCreatures(), std::back_inserter(creatures));
  return creatures;
}

std::string CampaignInitializeStrategy::MissionGuid() const {
  return DataManager::Instance().Data.CampaignMissionData.GuidOf(*_missionData);
}

std::string CampaignInitializeStrategy::GetArena() const {
  const CampaignStates states(PlayerSave::Instance().Get<CampaignProgression>());
  const auto chapter = states.Campaign().GetChapterDataLink(MissionGuid()).GetNoWarning();
  return chapter ? chapter->ArenaSceneName : PveInitializeStrategy::GetArena();
}

std::string CampaignInitializeStrategy::GetMissionNumber() const {
  const CampaignStates states(PlayerSave::Instance().Get<CampaignProgression>());
  const int32_t index = states.Campaign().GetMissionIndex(MissionGuid());
  return index < 0 ? "" : Localize("IDS_MISSION_NUMBER", {index + 1});
}

std::vector<std::string> CampaignInitializeStrategy::GetFormerTeam() const {
  return PlayerSave::Instance().Get<CampaignProgression>().PlayerSavedTeam;
}

std::vector<std::string> CampaignInitializeStrategy::DescribeSpecialObjectives() const {
  const auto* const reached =
      PlayerSave::Instance().Get<CampaignProgression>().GetCampaignMissionProgression(MissionGuid());
  std::vector<std::string> lines;
  for (const auto& objective : _missionData->SpecialObjectives) {
    const bool isMet = reached && reached->IsSpecialObjectiveComplete(static_cast<int32_t>(lines.size()));
    lines.push_back((isMet ? "✓ " : "• ") + objective->GetDynamicDescription());
  }
  return lines;
}

void CampaignInitializeStrategy::OnInfoButtonClicked() const {
  if (!_missionData) return;
  using Descriptions = std::vector<Ptr<IDescriptionData>>;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupPveInfo::BATTLE_DATA_PARAM, GetBattleData());
  parameters->addParam(PopupPveInfo::OBJECTIVE_TITLE_PARAM, GetEventTitle());
  parameters->addParam(PopupPveInfo::OBJECTIVE_ICON_PARAM, _missionData->MissionObjectiveIcon.GetNoWarning());
  parameters->addParam(PopupPveInfo::OBJECTIVE_SUBTITLE_PARAM, GetMissionNumber());
  parameters->addParam(PopupPveInfo::SPECIAL_OBJECTIVES_PARAM, DescribeSpecialObjectives());
  parameters->addParam(PopupPveInfo::MISSION_OBJECTIVE_PARAM, _missionData->MissionObjective);
  parameters->addParam(PopupPveInfo::DESCRIPTIONS_PARAM,
                       Descriptions(_missionData->Descriptions.begin(), _missionData->Descriptions.end()));
  PopupPveInfo::OpenPopup(parameters);
}

bool CampaignInitializeStrategy::ShouldShowCta(const Creature& creature, int32_t requiredLevel) const {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  if (settings && !settings->EnableCampaignShortcut) return false;
  const bool isTooLow = creature.Level < requiredLevel;
  return (isTooLow && creature.HasEnoughDnaToEvolveToLevel(requiredLevel)) ||
         creature.HasOmegaUpgradeAvailable();
}

void CampaignInitializeStrategy::HandleCTACreateOrEvolveClick(const Creature& creature) const {
  ReportClick("go_to_creature_collection");
  const auto comeBack = [mission = MissionGuid()] {
    ReportClick("back_to_mission");
    StartCampaignMission(mission);
  };
  OfferCollectionTrip(creature, Always(comeBack), WayBack::ByBattleTab);
}

}  // namespace Zal
