#include "ui/team_selection/start_pve_battle.h"

#include "analytics/hub/analytics_utilities.h"
#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/command_ids.h"
#include "commands/live_events/forced_creatures.h"
#include "core/params/callback.h"
#include "core/prefs/local_data_manager.h"
#include "data/records/map/campaign_data.h"
#include "engine/core/contains.h"
#include "events/battle_tutorial_events.h"
#include "events/campaign_events.h"
#include "events/command_events.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/team_selection/choose_team.h"
#include "ui/team_selection/slot_validator.h"

namespace Zal {

using Engine::New;
using Team = std::vector<std::string>;

namespace {

// One account meets another. Against a boss, the player comes once for each of his creatures, and each of the opponents has an
// account of its own.
std::vector<std::vector<int64_t>> SidesOf(const PveBattle& battle, const Team& team) {
  const int64_t own = LoginManager::Instance().AccountId();
  std::vector<int64_t> players = {own}, opponents = {COMPUTER_OPPONENT};
  const auto rules = battle.Strategy->GetBattleData();
  if (rules && (battle.Mode == GameMode::TourRaid || battle.Mode == GameMode::IOT_BOSS_BATTLE)) {
    const auto chosen = std::ranges::count_if(team, [](const std::string& one) { return !one.empty(); });
    players.resize(static_cast<size_t>(std::max<int64_t>(chosen, 1)), own);
    for (size_t i = 1; i < rules->GetTeam().size(); i++) opponents.push_back(opponents.back() - 1);
  }
  return {players, opponents};
}

// The computer is found at once.
void ReportStart(GameMode mode) {
  const int64_t now = NetworkTimer::GetServerTime();
  LocalDataManager::Instance().SaveSingleEntry("matchmaking_start_time", now);  // for the battle's own report
  const std::string search = std::to_string(LoginManager::Instance().AccountId()) + "_" + std::to_string(now);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::MatchmakingStart,
                               {{"mm_uid", search}, {"game_mode", std::string(GameModeToString(mode))}});
}

void CreateMatch(const PveBattle& battle, const Team& team) {
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = battle.Mode;
  match.Settings.IsUsingCheatDeck = false;
  match.PVEBattleData = battle.Strategy->GetBattleData();
  match.SetAccountsIdInTheMatch(SidesOf(battle, team));
  const auto parameters = New<Parameters>(battle.Options);
  parameters->addParam(BattleInputCommandParameters::PVE_DINO_PLAYER, team);
  if (battle.WhenStarted) battle.WhenStarted();
  if (battle.Mode == GameMode::Battle_Tuto)
    EventDelegate::FireCampaignStartBattleTutorial(
        battle.Options->getParam(BattleInputCommandParameters::CAMPAIGN_MISSION_ID), team);
  ReportStart(battle.Mode);
  EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, parameters);
}

}  // namespace

void StartPveBattle(const PveBattle& battle) {
  if (AreAllForced(battle.Strategy->GetPlayerSlots())) return CreateMatch(battle, {});
  ChooseTeam(battle.Strategy, CreatureDeckContextId::PVECHALLENGE, battle.DeckId,
             Always([battle](const Team& team) { CreateMatch(battle, team); }));
}

namespace {

constexpr const char* TEAM = "campaign";  // his last one is kept for all missions together

// None for a mission that isn't there.
std::optional<PveBattle> BattleOf(const std::string& missionGuid) {
  const auto mission = DataLink<CampaignMissionData>(missionGuid).GetNoWarning();
  if (!mission) return std::nullopt;
  // Somebody explains the first battle, until it is won.
  const auto rules = mission->BattleData.GetNoWarning();
  const bool isTutorial =
      rules && rules->GetTutoBattleData() &&
      !PlayerSave::Instance().Get<CampaignProgression>().IsClearedOrCompletedState(missionGuid);
  PveBattle battle{.Strategy = New<CampaignInitializeStrategy>(mission),
                   .Mode = isTutorial ? GameMode::Battle_Tuto : GameMode::Campaign,
                   .DeckId = TEAM,
                   .WhenStarted = [missionGuid] { EventDelegate::FireCampaignMissionStarted(missionGuid); }};
  battle.Options->addParam(BattleInputCommandParameters::CAMPAIGN_MISSION_ID, missionGuid);
  return battle;
}

}  // namespace

void StartCampaignMission(const std::string& missionGuid) {
  if (const auto battle = BattleOf(missionGuid)) StartPveBattle(*battle);
}

void FightCampaignMission(const std::string& missionGuid) {
  const auto battle = BattleOf(missionGuid);
  if (!battle) return;
  const auto creatures = battle->Strategy->GetEligibleCreatures();
  const auto rules = battle->Strategy->GetPlayerSlots();
  Team team;
  while (std::ssize(team) < battle->Strategy->GetPlayerCount()) {
    const SlotValidator place(team.size() < rules.size() ? rules[team.size()]->GetConstraints()
                                                         : SlotValidator::Constraints());
    const auto fitting = std::ranges::find_if(creatures, [&](const Ptr<Creature>& creature) {
      const CreatureValidity validity = place.GetCreatureValidity(creature, WrongLevel::IsInvalid);
      return validity.IsCreatureValid && validity.IsLevelValid &&
             !Engine::Contains(team, creature->CreatureDataId);
    });
    team.push_back(fitting == creatures.end() ? "" : (*fitting)->CreatureDataId);
  }
  CreateMatch(*battle, team);
}

}  // namespace Zal
