// What the server says at the beginning of a match: what it is about, who plays, and what happened already when this
// client came.
#include <algorithm>

#include "battle/match/arena_choice.h"
#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "battle/match/unit_manager.h"
#include "battle/model/match_update.h"
#include "commands/creatures/creature.h"
#include "commands/framework/command_ids.h"
#include "commands/tours/tour_battle.h"
#include "core/params/parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "data/records/battles/raid_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/settings/game_mode_static_data.h"
#include "events/battle_hud_events.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "features/live_events/glimra_event_manager.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"

namespace Zal {

namespace {

constexpr double SECONDS_BETWEEN_SIGNS_OF_LIFE = 60;

int64_t LastFrameOf(const std::vector<Ptr<MatchUpdate>>& updates) {
  const auto last =
      std::ranges::max_element(updates, {}, [](const Ptr<MatchUpdate>& update) { return update->UpdateID; });
  return last == updates.end() ? 0 : (*last)->FrameNumber;
}

// That of the player's present step. Without progress, it is the first.
Ptr<IPveBattleData> BattleOfChallenge(const MatchData& matchData) {
  const auto challenge = DataManager::Instance().GetPVEChallenge(matchData.PVEChallengeId);
  const auto& progressions = PlayerSave::Instance().PVEChallengeProgressions;
  const auto progress = progressions.find(matchData.PveEventId);
  const bool hasBegun = progress != progressions.end() && progress->second;
  return challenge ? challenge->GetBattleAfter(hasBegun ? progress->second->WinCounter : 0) : nullptr;
}

// As it was when the battle began: the player's save changes at its end.
Ptr<IPveBattleData> BattleOfTour(const MatchData& matchData) {
  const auto event =
      GlimraEventManager::IsValid() ? GlimraEventManager::Instance().GetEvent(matchData.PveEventId) : nullptr;
  const auto tour = event.As<TourBattleEvent>();
  const auto index = static_cast<int32_t>(matchData.TourBattleNodeIndex);
  const auto node = tour ? TourBattles::NodeOf(*tour, index) : nullptr;
  return node ? TourBattles::MakeNext(*node, PlayerSave::Instance().Get<TourSave>()) : nullptr;
}

}  // namespace

void MatchController::Join(const Ptr<MatchData>& match) {
  if (!IsAt(GameState::Battle)) {
    InitMatchState(*match);
    EventDelegate::OnReadyToGoInBattle();
  } else if (match->Phase == MatchPhase::StartMatch || PlayerIsReady == PlayerStatus::Pending) {
    EventDelegate::OnExecuteDefaultCommand(CommandIds::PLAYER_READY);
  }
  EventDelegate::OnSyncMatchState(match);
}

void MatchController::InitMatchState(const MatchData& matchData) {
  if (_readingMode == ReadingMode::Battle) _data.StartTime = matchData.StartTime;
  if (_lastMatchUpdateIdProcessed == 0 && IsMatchStarted()) _isRejoining = true;
  Settings.DefineGameMode(matchData.GameMode);
  Settings.PreviousMatchFailed = GameModeSettings::PreviousFailedState::None;  // this one is there
  ChooseArena(Settings, matchData);
  // After a restart, the mode is only known now.
  if (!_keepAlive.IsRunning()) _keepAlive = Start(KeepAlive());
}

void MatchController::SyncMatchState(const MatchData& matchData) {
  Settings.DefineBattleTimerMode(matchData.BattleTimerMode);
  _assets->LoadFactory(Settings.GameMode);
  _data.CreationTime = matchData.MatchCreationTime;
  _data.EndTime = matchData.EndTime;
  _data.MatchOwnerId = matchData.MatchOwnerId;
  // Once it is under way, the playback knows who has changed places.
  if (_teams.empty()) _data.MatchTeams = matchData.PlayerTeams;
  _data.MatchAccounts = matchData.Accounts;
  _data.FrameLength = static_cast<uint32_t>(matchData.FrameLength);
  SetAccountsIdInTheMatch(matchData.GetAllAccountId());
  LoadCreatures();
  UpdateFrameNumber();

  _matchUpdates.insert(_matchUpdates.end(), matchData.Match_Update.begin(), matchData.Match_Update.end());
  if (IsMatchStarted()) {
    _catchupUntilFrameNumber = LastFrameOf(matchData.Match_Update);
    _canPlayFrames = true;
    if (IsCatchingUp()) EventDelegate::FireStartCatchingUpEvent();
    if (_lastMatchUpdateIdProcessed == 0) _unitManager->SynchronizeMatchState(matchData.Units);
  }
  ReadSubject(matchData);
}

// What the match is about, as its mode has it.
void MatchController::ReadSubject(const MatchData& matchData) {
  DataManager& data = DataManager::Instance();
  EventId = Settings.GameMode == GameMode::Brawl ? matchData.BrawlEventId : matchData.TournamentEventId;
  PlayerUnitListForRaid = matchData.PlayerUnitListForRaid;
  PVEBattleData = nullptr;
  switch (Settings.GameMode) {
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      CampaignMissionData = DataLink<Zal::CampaignMissionData>(matchData.CampaignMissionId).GetNoWarning();
      if (CampaignMissionData) PVEBattleData = CampaignMissionData->BattleData.GetNoWarning();
      break;
    case GameMode::PvEChallenge:
      PveChallengeId = matchData.PVEChallengeId;
      PVEBattleData = BattleOfChallenge(matchData);
      break;
    case GameMode::Tournament:
      if (const auto tournament = TournamentEventManager::Instance().GetTournament(EventId))
        IsSuddenDeath = tournament->GetSettings().IsSuddenDeath;
      break;
    case GameMode::Tour:
    case GameMode::TourRaid:
      PVEBattleData = BattleOfTour(matchData);
      break;
    case GameMode::Raid:
      RaidData =
          DataLink<Zal::RaidData>(Zal::RaidData::GetRaidDataIdFromRaidId(matchData.RaidId)).GetNoWarning();
      break;
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      IsleId = matchData.IsleGuid;
      IotNodeId = matchData.IotNodeGuid;
      PVEBattleData = data.GetIsleBattleDataByNodeId(IotNodeId);
      break;
    default:
      break;
  }
}

void MatchController::LoadCreatures() {
  if (!_loader) return;
  std::vector<AssetIdentifier> models;
  for (const auto& team : _data.MatchTeams) {
    for (const auto& player : team->Players) {
      for (const auto& creature : player->Deck) {
        const auto species = DataManager::Instance().GetCreatureData(creature->CreatureDataId);
        models.push_back(species->GetCreatureSkinAsset(creature->SkinId, CreatureType::Battle));
      }
    }
  }
  _loader->LoadAssets(std::move(models), MatchLoader::Priority::Main);
}

// --- The first updates

void MatchController::OnMatchCreated(const Parameters& created) {
  if (!_teams.empty()) return;
  _data.CreationTime = created.getParam(MatchUpdateParameters::CREATION_TIME, _data.CreationTime);
  _data.FrameLength = created.getParam(MatchUpdateParameters::FRAME_LENGTH, _data.FrameLength);
  _data.MatchId = created.getParam(MatchUpdateParameters::MATCH_ID, _data.MatchId);
  CreateTeams();
}

void MatchController::CreateTeams() {
  _teams.clear();
  std::vector<int64_t> myTeam;
  std::vector<std::vector<int64_t>> opponentTeams;
  int64_t seat = 0;
  for (const auto& side : AccountsIdInTheMatch()) {
    const auto team = New<BattleTeam>();
    std::vector<int64_t> seats;
    bool isMine = false;
    for (const int64_t accountId : side) {
      if (accountId == MyAccountId) {
        isMine = true;
        MySeatId = seat;
      }
      team->Players.push_back(New<BattlePlayer>(accountId, seat));
      seats.push_back(seat++);
    }
    _teams.push_back(team);
    if (isMine) {
      myTeam = seats;
    } else {
      opponentTeams.push_back(seats);
    }
  }
  EventDelegate::FireAssignPlayers(myTeam, opponentTeams);
}

void MatchController::OnMatchStarted(const Parameters& started) {
  if (_readingMode == ReadingMode::Battle)
    _data.StartTime = started.getParam(MatchUpdateParameters::START_TIME, _data.StartTime);
  AnalyzeDecks();
  UpdateFrameNumber();
}

void MatchController::AnalyzeDecks() const {
  for (const auto& team : _data.MatchTeams) {
    for (const auto& player : team->Players) EventDelegate::OnDeckAnalize(player->SeatId, player->Deck);
  }
}

// --- The players

void MatchController::OnPlayerConnected(const Parameters& connected) {
  using namespace MatchUpdateParameters;
  const auto account = GetMatchAccount(connected.getParam(ID));
  if (!account) return;
  account->PlayerProfileName = connected.getParam(PROFILE_NAME);
  account->PlayerPictureUrl = connected.getParam(PROFILE_PICTURE_URL);
  account->PlayerGamerIcon = connected.getParam(GAMER_ICON, -1);
  account->PlayerTitle = connected.getParam(TITLE, -1);
  account->PlayerGuildId = connected.getParam(GUILD_ID, -1);
  account->PlayerGuildAlias = connected.getParam(GUILD_ALIAS);
  account->PlayerGuildIconId = connected.getParam(GUILD_ICON_ID, -1);
  EventDelegate::FireUpdateMatchPlayerProfile(account->AccountId, account->PlayerProfileName,
                                              account->PlayerPictureUrl, account->PlayerGamerIcon);
}

void MatchController::OnProfiles(const std::vector<Ptr<OrvexNet::GameServerMap>>& profiles) const {
  using namespace MatchUpdateParameters;
  for (const auto& profile : profiles) {
    const auto account = GetMatchAccount(profile->Get<int64_t>(ID.Name));
    if (!account) continue;
    account->PlayerProfileName = profile->Get<std::string>(PROFILE_NAME.Name);
    account->PlayerPictureUrl = profile->Get<std::string>(PROFILE_PICTURE_URL.Name);
    account->PlayerGamerIcon = profile->Get<int64_t>(GAMER_ICON.Name, -1);
    EventDelegate::FireUpdateMatchPlayerProfile(account->AccountId, account->PlayerProfileName,
                                                account->PlayerPictureUrl, account->PlayerGamerIcon);
  }
}

// The first battle is explained to the player, for as long as he likes.
Engine::Routine MatchController::KeepAlive() {
  while (Settings.IsGameModeBattleTuto() && !MatchLoopUUID().empty()) {
    co_await Engine::Seconds(SECONDS_BETWEEN_SIGNS_OF_LIFE);
    EventDelegate::OnExecuteDefaultCommand(CommandIds::KEEP_MATCH_ALIVE);
  }
}

void MatchController::SetAccountsIdInTheMatch(Sides sides) {
  _data.AccountsIdInTheMatch = std::move(sides);
  FirstOpponentAccountId = GetFirstOpponentAccountId();
  OpponentAccountIdResultScreen = FirstOpponentAccountId;
  AllAccountIdResultScreen = AccountsIdInTheMatch();
  FillEmoteMatchPlayers();
}

int32_t MatchController::GetPointsNeeded(int32_t teamIndex) const {
  if (PVEBattleData) {
    const bool isMine = teamIndex == GetMyTeamIndex();
    return isMine ? PVEBattleData->GetBattleWinCount() : PVEBattleData->GetBattleLoseCount();
  }
  if (IsSuddenDeath) return 1;
  const auto rules = DataManager::Instance().GetGameModeStaticData(Settings.GameMode);
  return rules ? rules->PointsNeeded : GameModeStaticData().PointsNeeded;
}

}  // namespace Zal
