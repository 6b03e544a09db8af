#include "battle/match/match_controller.h"

#include <algorithm>

#include "analytics/hub/firebase_analytics_manager.h"
#include "battle/match/battle_asset_factory.h"
#include "battle/match/frame_sequencer.h"
#include "battle/match/match_loader.h"
#include "battle/match/match_phases.h"
#include "battle/match/match_recovery.h"
#include "battle/match/match_update_dispatcher.h"
#include "battle/match/replay_manager.h"
#include "battle/match/unit_manager.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "commands/battle/replay_messages.h"
#include "commands/framework/command_ids.h"
#include "data/framework/running_game.h"
#include "events/battle_animation_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "session/match/client_event.h"
#include "session/time/network_timer.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

MatchController::MatchController() = default;
MatchController::~MatchController() = default;

void MatchController::OnCreated() { _phases = std::make_unique<MatchPhases>(); }

void MatchController::OnEnabled() {
  _unitManager = std::make_unique<UnitManager>();
  _frameSequencer = std::make_unique<FrameSequencer>();
  _assets = std::make_unique<BattleAssetFactory>();
  _replays = std::make_unique<ReplayManager>();
  _recovery = std::make_unique<MatchRecovery>();
  Settings = GameModeSettings();
  ListenToMatch();
  ListenToPlayers();
}

void MatchController::OnDisabled() { _loader.reset(); }

void MatchController::ListenToMatch() {
  using namespace EventDelegate;
  const auto append = [](auto& list, const auto& more) { list.insert(list.end(), more.begin(), more.end()); };
  _listeners.Add(EventDelegate::ReadyToGoInBattle, this, &MatchController::LoadBattle);
  _listeners.Add(EventDelegate::SyncMatchState,
                 [this](const Ptr<MatchData>& match) { SyncMatchState(*match); });
  _listeners.Add(ProvideReplayMatchInfos, [this](const Ptr<ReplayInfos>& replay) { PrepareReplay(*replay); });
  _listeners.Add(AddMatchUpdate, [=, this](const auto& updates) { append(_matchUpdates, updates); });
  _listeners.Add(AddClientEvents, [=, this](const auto& events) { append(_clientEvents, events); });
  _listeners.Add(MatchCreated, [this](const Bag& created) { OnMatchCreated(*created); });
  _listeners.Add(MatchStarted, [this](const Bag& started) { OnMatchStarted(*started); });
  _listeners.Add(OnIntendedPhaseChanged, [this](MatchPhase, MatchPhase phase) { _phases->ChangeTo(phase); });
  _listeners.Add(MatchEnded, this, &MatchController::OnMatchEnded);
  _listeners.Add(MatchEndedMeanwhile, this, &MatchController::CatchUpEndedMatch);
  _listeners.Add(EventDelegate::ProcessMatchEnded, this, &MatchController::ProcessMatchEnded);
  _listeners.Add(TriggerDeathIdleEvent, [this](int32_t unitId) {
    if (IsInRaidWithBoss() && GetBossUnit()->Id == unitId) RaidEndOfMatchReady = true;
  });
  _listeners.Add(MatchCreationCanceled, [this](const std::string& loopId) {
    if (!loopId.empty() && loopId == MatchLoopUUID()) ResetMatchValues();
  });
  _listeners.Add(NewMatchLoopUUID, [this](const std::string& uuid) {
    if (uuid != MatchLoopUUID()) _matchUpdates.clear();
    _data.MatchLoopUUID = uuid;
    _keepAlive.Stop();
    _keepAlive = Start(KeepAlive());
  });
  _listeners.Add(OnRevengeEvent,
                 [this](const auto& turns) { _turnOnRevenge = {turns.begin(), turns.end()}; });
  _listeners.Add(AbilityPreviewEvent, [this](int32_t, const std::vector<Ptr<AbilityPreview>>& previews) {
    AbilityPreviewPerTargetUnitId.clear();
    for (const auto& preview : previews) {
      for (const int32_t unitId : preview->AffectedUnitIds)
        AbilityPreviewPerTargetUnitId[unitId].emplace(preview->GetAbilityMatchId(), preview);
    }
  });
}

void MatchController::ListenToPlayers() {
  using namespace EventDelegate;
  _listeners.Add(GameServerConnected, [this] {
    if (const int64_t accountId = RunningGame::Current().AccountId()) MyAccountId = accountId;
  });
  _listeners.Add(PlayerConnected, [this](const Bag& connected) { OnPlayerConnected(*connected); });
  _listeners.Add(PlayerReady, [this](const Bag& ready) {
    if (ready->getParam(MatchUpdateParameters::ID) == MyAccountId) PlayerIsReady = PlayerStatus::Ready;
  });
  _listeners.Add(SyncMatchPlayerProfile, [this](const auto& profiles) { OnProfiles(profiles); });
  _listeners.Add(UserDisconnected, [this] { _canPlayFrames = false; });
  _listeners.Add(GetPlayerGuildTotalScoreSuccess, [this](int64_t accountId, int64_t score) {
    PlayersGuildTotalScores.emplace(accountId, score);
  });
  _listeners.Add(GameStateChangeTriggeredEvent, [this](GameState left, GameState) {
    if (left != GameState::Battle) return;
    _isResultShown = false;
    _myPlayer = nullptr;
    _bossUnit = nullptr;
    if (_loader) ResetMatchValues();  // he has left before its end
  });
}

void MatchController::LoadBattle() {
  if (!_loader) _loader = std::make_unique<MatchLoader>();
  if (!_isRejoining) {
    EventDelegate::FirePrepareBattleLoadingEvent();
    FirebaseAnalyticsManager::TrackSelectContent("battle", std::string(Settings.GameModeName()));
  }
  LoadingScreenManager::Instance().ShowLoadingScreen(_isRejoining ? GameState::None : GameState::Battle);
  _loader->LoadBattleScene(Settings.BattleArenaName, Settings.BattleStaticArenaName);
}

// --- Every frame

void MatchController::OnFrame() {
  if (!_loader) return;
  _loader->Update();
  if (!_loader->AreAllAssetsLoaded()) return;
  if (_readingMode == ReadingMode::Battle) {
    _recovery->Watch({.LastUpdate = _lastMatchUpdateIdProcessed,
                      .HasGap = PlayerIsReady == PlayerStatus::Ready && !_matchUpdates.empty(),
                      .IsPlaying = !_frameSequencer->IsIdle() && !_frameSequencer->IsStuck(),
                      .IsEnding = CurrentPhase() == MatchPhase::MatchEnd});
    if (!_loader) return;
  }
  if (!IsReadyToPlay()) return;
  PlayUpdates();
  if (_isOver) return ResetMatchValues();
  PlayFrames();
  if (_isRejoining) FinishRejoining();
  UpdateFrameNumber();
  if (_readingMode == ReadingMode::Replay) PlayReplay();
}

// The server hears once that the battle has been loaded, and begins when all players are ready.
bool MatchController::IsReadyToPlay() {
  if (PlayerIsReady == PlayerStatus::NotReady) {
    _canPlayFrames = true;
    const bool isReplay = _readingMode == ReadingMode::Replay;
    PlayerIsReady = isReplay ? PlayerStatus::Ready : PlayerStatus::Pending;
    if (!isReplay) EventDelegate::OnExecuteDefaultCommand(CommandIds::PLAYER_READY);
  }
  LoadingScreenManager& loading = LoadingScreenManager::Instance();
  if (loading.IsLoadingScreenActive()) loading.CloseLoadingScreen();
  if (PlayerIsReady == PlayerStatus::Pending) return false;
  if (IsMatchStarted()) _canPlayFrames = true;
  return true;
}

void MatchController::PlayUpdates() {
  if (_readingMode == ReadingMode::Battle) {
    for (const auto& update : _matchUpdates) {
      if (update->UpdateID != MatchUpdate::OUT_OF_ORDER)
        _newestFrame = std::max(_newestFrame, static_cast<uint32_t>(std::max(update->FrameNumber, 0)));
    }
    UpdateFrameNumber();
  }
  if (!_matchUpdates.empty())
    _lastMatchUpdateIdProcessed = MatchUpdateDispatcher::Dispatch(_matchUpdates, _lastMatchUpdateIdProcessed);
  if (!_clientEvents.empty()) {
    _lastClientEventIdProcessed =
        ClientEventDispatcher::Dispatch(_clientEvents, _lastClientEventIdProcessed, _data.FrameNumber);
  }
}

void MatchController::PlayFrames() {
  if (_canPlayFrames) {
    const int32_t frame =
        _frameSequencer->ProcessFrames(static_cast<int32_t>(_data.FrameNumber), IsCatchingUp());
    // With nothing left to show, this client has caught up.
    _lastFrameNumberProcessed = frame == -1 && IsCatchingUp() ? _catchupUntilFrameNumber : frame;
  }
  if (_catchupUntilFrameNumber == -1 || _lastFrameNumberProcessed < _catchupUntilFrameNumber) return;
  _catchupUntilFrameNumber = -1;
  EventDelegate::FireFinishedCatchingUpEvent();
}

void MatchController::FinishRejoining() {
  if (_teams.empty()) CreateTeams();
  AnalyzeDecks();
  for (const auto& team : _data.MatchTeams) {
    for (const auto& player : team->Players) {
      EventDelegate::OnInitializeBattlePoints(GetAccountTeamIndex(player->AccountId),
                                              static_cast<int32_t>(player->Points), 0);
    }
  }
  _unitManager->FinalizeRejoin();
  _isRejoining = false;
}

// What the server has told was so by then, however late it is by this client's clock.
void MatchController::UpdateFrameNumber() {
  const int64_t past = NetworkTimer::GetServerTime() - _data.StartTime;
  if (IsMatchStarted() && past > 0 && _data.FrameLength > 0)
    _data.FrameNumber = static_cast<uint32_t>(past / _data.FrameLength);
  _data.FrameNumber = std::max(_data.FrameNumber, _newestFrame);
}

// --- Resets

void MatchController::ResetMatchValues() {
  _playToEnd = _isRejoining = _isOver = false;
  _loader.reset();
  _unitManager->Clear();
  _frameSequencer->Clear();
  _replays->Clear();
  _recovery->Reset();
  _data.Reset();
  _keepAlive.Stop();
  _teams.clear();
  _turnOnRevenge.clear();
  _matchUpdates.clear();
  _clientEvents.clear();
  _lastMatchUpdateIdProcessed = _lastClientEventIdProcessed = 0;
  _newestFrame = 0;
  _catchupUntilFrameNumber = -1;
  _readingMode = ReadingMode::Battle;
  FirstOpponentAccountId = 0;
  PlayerIsReady = PlayerStatus::NotReady;
  PlayerHasSentJoinRequest = PlayerChooseFightAI = RaidEndOfMatchReady = false;
  _phases->ChangeTo(MatchPhase::StartMatch);
  ResetEventId();
  PveChallengeId.clear();
  PlayersGuildTotalScores.clear();
  Trophies = nullptr;
  AbilityIndexPerSeatId.clear();
}

void MatchController::ResetEventId() {
  PreviousEventId = std::exchange(EventId, {});
  IsSuddenDeath = false;
}

// --- Questions about time and turns

MatchPhase MatchController::CurrentPhase() const { return _phases->Current(); }

int64_t MatchController::GetMatchStartTime() const { return IsMatchStarted() ? _data.StartTime : -1; }

int64_t MatchController::GetMatchCurrentTime() const {
  return ConvertFrameNumberToTimeStamp(_data.FrameNumber);
}

int64_t MatchController::ConvertFrameNumberToTimeStamp(uint32_t frameNumber) const {
  return IsMatchStarted() ? _data.StartTime + int64_t{frameNumber} * _data.FrameLength : -1;
}

bool MatchController::IsMyTurntoPlay() const {
  return _readingMode == ReadingMode::Battle &&
         (Settings.GameMode == GameMode::Undefined || _data.PlayerTurnId == MyAccountId);
}

bool MatchController::IsLastActionInCreatureTurn(const IntendedAction& action) const {
  return _frameSequencer->IsLastActionInCreatureTurn(action);
}

}  // namespace Zal
