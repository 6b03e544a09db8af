#include "features/matchmaking/match_making_main.h"

#include <cmath>
#include <numeric>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"
#include "battle/match/arena_choice.h"
#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/command_ids.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/loading_tips_data.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "events/line_events.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "features/matchmaking/cheater_check.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr float WIDTH = 1080, MARGIN = 60, TIP_PICTURE = 120;
constexpr size_t BRAWLERS = 4;

// The computer has an account of its own on each seat.
std::vector<int64_t> ComputerBrawlers() {
  std::vector<int64_t> accounts(BRAWLERS);
  std::iota(accounts.begin(), accounts.end(), COMPUTER_BRAWLER);
  return accounts;
}

int32_t Trophies() { return PlayerSave::Instance().PlayerStatus->Trophies; }

// With fewer trophies, the computer steps in when nobody is found.
int32_t TrophiesToChoose() {
  const auto rules =
      DataManager::Instance().GetGameModeStaticData(MatchController::Instance().Settings.GameMode);
  return rules ? rules->TrophiesToEnableOptionalAi : 0;
}

// Who has lost so often meets an easy opponent.
bool IsEasyAi(GameMode mode) {
  DataManager& data = DataManager::Instance();
  return mode != GameMode::Tournament &&
         PlayerSave::Instance().PlayerStatus->DefeatsInRow >= data.GetDefeatsInRowToTriggeredEasyMode(mode) &&
         Trophies() < data.GetTrophiesCountToDisableEasyMode(mode);
}

// How strong he is, as soon as the server says so; the computer has no trophies.
std::string DescribeOpponent() {
  const auto trophies = MatchController::Instance().Trophies;
  const std::string own = std::to_string(LoginManager::Instance().AccountId());
  for (const auto& [account, count] : trophies ? *trophies : OrvexNet::GameServerMap())
    if (account != own) return Localize("IDS_MATCHMAKING_OPPONENT", {count.To<int64_t>()});
  return Localize("IDS_MATCHMAKING_FOUND");
}

}  // namespace

void MatchMakingMain::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_arena", _arena);
  fields("_arenaName", _arenaName);
  fields("_waitingText", _waitingText);
  fields("_tip", _tip);
  fields("_tipPicture", _tipPicture);
  fields("_computerTimer", _computerTimer);
  fields("_computerBar", _computerBar);
  fields("_startComputerButton", _startComputerButton);
  fields("_cancelButton", _cancelButton);
}

void MatchMakingMain::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  const float width = WIDTH - 2 * MARGIN;
  // The arena takes the whole width, below the title.
  PlaceFromTop(*_arena, 0, 290, {ArenaBackdrop::SIDE, ArenaBackdrop::SIDE});
  PlaceFromTop(*_title, MARGIN, 170, {width, 100});
  PlaceFromTop(*_arenaName, MARGIN, 1400, {width, 90});
  PlaceFromTop(*_waitingText, MARGIN, 1496, {width, 80});
  PlaceFromTop(*_tipPicture, MARGIN, 1620, {TIP_PICTURE, TIP_PICTURE});
  PlaceFromTop(*_tip, MARGIN + TIP_PICTURE + 20, 1600, {width - TIP_PICTURE - 20, 160});
  PlacePart(*_computerTimer, {MARGIN, 410, width, 70});
  PlacePart(*_computerBar, {290, 370, 500, 20});
  PlacePart(*_startComputerButton, {240, 370, 600, 150});
  PlacePart(*_cancelButton, {290, 190, 500, 130});
  StyleLabel(*_title, 72, Engine::TextAlignment::Centre);
  StyleLabel(*_arenaName, 64, Engine::TextAlignment::Centre);
  StyleLabel(*_waitingText, 56, Engine::TextAlignment::Centre);
  StyleLabel(*_tip, 38, Engine::TextAlignment::Centre);
  StyleLabel(*_computerTimer, 38, Engine::TextAlignment::Centre);
  _tip->Wraps = true;
  _startComputerButton->Owner().SetActive(false);
  _computerBar->Owner().SetActive(false);
}

// --- The search

void MatchMakingMain::StartMatchMaking(const Ptr<Parameters>& parameters) {
  _parameters = New<Parameters>(parameters);
  const auto friendName = parameters->getParam(SearchParameters::FRIEND_NAME);
  if (!friendName.empty()) _title->SetText(Localize("IDS_FRIENDLY_BATTLE_WAITING", {friendName}));
  ShowArena();
  RestartStrategy(StrategyOfMode());
}

StrategyType MatchMakingMain::StrategyOfMode() const {
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  if (IsEasyAi(mode)) return StrategyType::Ai;
  if (mode == GameMode::Tournament) return StrategyType::Tournament;
  if (mode == GameMode::FriendlyChallenge) return StrategyType::FriendlyBattle;
  if (mode == GameMode::Brawl) return StrategyType::Brawl;
  DataManager& data = DataManager::Instance();
  const auto arena = mode == GameMode::Seasonal ? data.GetMyAccountCurrentArenaData()
                                                : data.GetArenaDataByTrophies(Trophies());
  return arena && arena->ForceAI ? StrategyType::Ai : StrategyType::NormalPvP;
}

FindMatchParameters MatchMakingMain::SearchOf(StrategyType strategy) const {
  if (strategy == StrategyType::Tournament) {
    const auto tournament =
        TournamentEventManager::Instance().GetTournament(MatchController::Instance().EventId);
    if (tournament)
      return FindMatchParameters::ForTournament(_parameters->getParam(SearchParameters::SCORE), *tournament);
  }
  if (strategy != StrategyType::FriendlyBattle)
    return FindMatchParameters::ForPvP(_parameters->getParam(SearchParameters::SCORE));
  return FindMatchParameters::ForFriends(_parameters->getParam(SearchParameters::OWN_ACCOUNT),
                                         _parameters->getParam(SearchParameters::FRIEND),
                                         _parameters->getParam(SearchParameters::WAS_ASKED));
}

void MatchMakingMain::RestartStrategy(StrategyType strategy) {
  Terminate();
  _strategy = strategy;
  _isRunning = true;
  _startTime = GetWorld().Clock.UnscaledTime();
  ReportStart();
  if (strategy == StrategyType::Ai) return CreateMatch(COMPUTER_OPPONENT, "");
  _cancelButton->SetInteractable(true);
  if (strategy == StrategyType::NormalPvP) OfferComputer();
  _search = Start(Search());
}

Engine::Routine MatchMakingMain::Search() {
  if (_strategy != StrategyType::FriendlyBattle) co_await UpdateCheaterFlag();
  LookForOpponent();
}

void MatchMakingMain::LookForOpponent() {
  const auto whenDone = [self = Engine::Ref(*this)](const MatchMakingClient::Opponent& opponent) {
    if (!self) return;
    if (opponent) {
      self->CreateMatch(opponent->AccountIdOther, opponent->LoopAccessToken);
    } else {
      self->HandleMatchNotFound();
    }
  };
  MatchMakingClient::Instance().Begin(SearchOf(_strategy), whenDone);
}

void MatchMakingMain::Terminate() {
  _isRunning = false;
  _search.Stop();
  _creation.Stop();
  _call.End();
  _computerComes = -1;
  _startComputerButton->Owner().SetActive(false);
  if (MatchMakingClient::IsValid()) MatchMakingClient::Instance().Cancel();
}

void MatchMakingMain::BreakOff() {
  ReportEnd("error_generated");
  Terminate();
}

// Nobody is to wait for a player who isn't there. When he has lost the session meanwhile, the search goes on with the next one.
void MatchMakingMain::OnPauseChanged(bool isPaused) {
  if (_isMatchRequested) return;  // it comes, or the search begins anew by itself
  if (isPaused) return BreakOff();
  const bool canGoOn = _parameters && !_isRunning;
  if (canGoOn && LoginManager::Instance().IsConnected()) RestartStrategy(_strategy);
}

bool MatchMakingMain::IsComputerNext() const {
  if (_strategy == StrategyType::NormalPvP) return Trophies() < TrophiesToChoose();
  const auto tournament =
      _strategy == StrategyType::Tournament
          ? TournamentEventManager::Instance().GetTournament(MatchController::Instance().EventId)
          : nullptr;
  return tournament && tournament->GetAi();
}

void MatchMakingMain::HandleMatchNotFound() {
  if (IsComputerNext()) return RestartStrategy(StrategyType::Ai);
  if (_strategy == StrategyType::FriendlyBattle) {
    const bool wasAsked = _parameters->getParam(SearchParameters::WAS_ASKED);
    // Each time for a second. His friend may be away for a moment, and looks for him when he is back.
    constexpr int32_t MOST_TIMES = 15;
    if (wasAsked && ++_timesSearched < MOST_TIMES) return LookForOpponent();
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize(wasAsked ? "IDS_FRIENDLY_BATTLE_WITHDRAWN" : "IDS_FRIENDLY_BATTLE_REFUSED",
                 {_parameters->getParam(SearchParameters::FRIEND_NAME)}));
  } else if (_strategy == StrategyType::Tournament &&
             !TournamentEventManager::Instance().GetTournament(MatchController::Instance().EventId)) {
    ToasterNotificationCenter::Instance().Post("IDS_BATTLE_EVENT_OVER");
  } else {
    MatchController::Instance().Settings.PreviousMatchFailed =
        GameModeSettings::PreviousFailedState::MatchmakingFail;
  }
  OnManualCancel();
}

// --- The match

void MatchMakingMain::CreateMatch(int64_t opponent, const std::string& loopAccessToken) {
  MatchController& match = MatchController::Instance();
  ReportEnd(IsAIAccount(opponent) ? "ai_selected" : "match_found");
  _cancelButton->SetInteractable(false);
  _startComputerButton->Owner().SetActive(false);
  _computerComes = -1;
  _isMatchRequested = true;
  _creation = Start(WaitForMatch());
  if (!LoginManager::Instance().IsConnected()) return;

  const auto parameters = New<Parameters>();
  const GameMode mode = match.Settings.GameMode;
  const size_t seats = mode == GameMode::Brawl ? BRAWLERS : 1;
  const int64_t own = LoginManager::Instance().AccountId();
  if (mode == GameMode::Brawl) {
    parameters->addParam(BattleInputCommandParameters::BRAWL_EVENT_ID, match.EventId);
  } else if (GameModeSettings::HasTournamentEventId(mode)) {
    parameters->addParam(BattleInputCommandParameters::TOURNAMENT_EVENT_ID, match.EventId);
  } else if (IsAIAccount(opponent)) {
    match.Settings.GameMode = GameMode::Pvp_Legacy;
  }
  const bool hasComputerBrawlers = mode == GameMode::Brawl && IsAIAccount(opponent);
  match.SetAccountsIdInTheMatch(
      {std::vector(seats, own), hasComputerBrawlers ? ComputerBrawlers() : std::vector(seats, opponent)});
  if (IsAIAccount(opponent))
    parameters->addParam(BattleInputCommandParameters::PLAYER_CHOOSE_FIGHT_AI, _isComputerChosen);
  if (!loopAccessToken.empty())
    parameters->addParam(BattleInputCommandParameters::LOOP_ACCESS_TOKEN, loopAccessToken);
  EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, parameters);
}

// Then it begins anew, and forgets with whom it was to be.
Engine::Routine MatchMakingMain::WaitForMatch() {
  co_await Engine::UnscaledSeconds(MATCH_CREATION_SECONDS);
  LogWrapper::LogWarning("The server has made no match in time: the search begins anew.");
  MatchController::Instance().SetAccountsIdInTheMatch({});
  _isMatchRequested = false;
  RestartStrategy(_strategy);
}

// The server has called a match off: perhaps there is another one with the player in it.
void MatchMakingMain::TryResumeMatch(const std::string& matchId) {
  const std::string& loop = MatchController::Instance().MatchLoopUUID();
  if (_isMatchRequested && (loop.empty() || loop == matchId)) AskForMatch();
}

void MatchMakingMain::AskForMatch() {
  _asksForMatch = true;
  EventDelegate::OnExecuteDefaultCommand(CommandIds::MATCH_IN_PROGRESS);
}

// After a reconnection, too: then the start-up itself leads back into the match.
void MatchMakingMain::OnMatchResumed(bool isInProgress) {
  const bool wasAsked = std::exchange(_asksForMatch, false);
  if (!_isMatchRequested) return;
  if (isInProgress) {
    if (wasAsked) EventDelegate::OnExecuteDefaultCommand(CommandIds::JOIN_MATCH);
    return;
  }
  _isMatchRequested = false;
  MatchController::Instance().SetAccountsIdInTheMatch({});
  RestartStrategy(_strategy);
}

// One search goes on when the computer steps in.
void MatchMakingMain::ReportStart() {
  if (!_reportedSearch.empty()) return;
  const int64_t now = NetworkTimer::GetServerTime();
  _reportedSearch = std::to_string(LoginManager::Instance().AccountId()) + "_" + std::to_string(now);
  _reportedSince = _startTime;
  _reportedRange = 0;
  LocalDataManager::Instance().SaveSingleEntry("matchmaking_start_time", now);  // for the battle's own report
  EventDelegate::Properties report = {
      {"mm_uid", _reportedSearch},
      {"game_mode", std::string(GameModeToString(MatchController::Instance().Settings.GameMode))}};
  AddLiveEvent(report, MatchController::Instance().EventId);
  EventDelegate::FireTrackingStartMatchmaking(report);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::MatchmakingStart, std::move(report));
}

void MatchMakingMain::ReportEnd(const char* result) {
  if (_reportedSearch.empty()) return;
  const int64_t duration = int64_t((GetWorld().Clock.UnscaledTime() - _reportedSince) * 1000);
  const FindMatchParameters search = SearchOf(_strategy);
  EventDelegate::Properties report = {
      {"mm_uid", std::exchange(_reportedSearch, "")},
      {"game_mode", std::string(GameModeToString(MatchController::Instance().Settings.GameMode))},
      {"result", std::string(result)},
      {"duration", duration},
      {"mm_player_power_score", search.BaseValue},
      {"mm_player_power_score_range", _reportedRange},
      {"mm_player_bracket", search.Bracket}};
  AddLiveEvent(report, MatchController::Instance().EventId);
  EventDelegate::FireTrackingEndMatchmaking(report);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::MatchmakingEnd, std::move(report));
}

void MatchMakingMain::OnManualCancel() {
  ReportEnd("match_canceled");
  Terminate();
  _parameters = nullptr;  // he is on his way out: nothing begins anew
  _cancelButton->SetInteractable(false);
  MatchController& match = MatchController::Instance();
  const bool isAmongFriends = match.Settings.GameMode == GameMode::FriendlyChallenge;
  Navigation_Persistent_Datas::Instance().EndOfCombatState =
      isAmongFriends ? EndOfCombatState::FriendlyChallenge : EndOfCombatState::BattleMenu;
  match.SetAccountsIdInTheMatch({});
  match.Settings.Reset();
  match.ResetEventId();
  GameStateController::GoToRadar(false).Forget();
}

// --- The screen

void MatchMakingMain::OnEnabled() {
  _title->SetText(Localize("IDS_MATCHMAKING_TITLE"));
  SetLabel(*_cancelButton, Localize("IDS_CANCEL"));
  SetLabel(*_startComputerButton, Localize("IDS_MATCHMAKING_FIGHT_COMPUTER"));
  auto& tips = DataManager::Instance().PlayerTipList;
  if (tips.empty()) DataManager::Instance().ResetPlayerTipList();
  if (!tips.empty()) {
    _tip->SetText(Localize(tips.front()->Body));
    if (const auto picture = tips.front()->Icon.GetNoWarning()) _tipPicture->LoadImageFromBundle(*picture);
    tips.erase(tips.begin());
  }
  _listeners.Add(_cancelButton->Clicked, this, &MatchMakingMain::OnManualCancel);
  _listeners.Add(_startComputerButton->Clicked, [this] {
    _isComputerChosen = true;
    RestartStrategy(StrategyType::Ai);
  });
  _listeners.Add(MatchMakingClient::Instance().Widened, [this](const MatchmakingMakeRequest& wanted) {
    _reportedRange = wanted.MatchPointsSelf - wanted.MatchPointsLow;
  });
  _listeners.Add(EventDelegate::ForceExitMatchmaking, this, &MatchMakingMain::OnManualCancel);
  // While the match is being made, there is no way back.
  _listeners.Add(EventDelegate::BackButtonPressedEvent, [this] {
    if (_cancelButton->IsInteractable()) OnManualCancel();
  });
  _listeners.Add(EventDelegate::NewMatchLoopUUID, [this](const std::string&) {
    _creation.Stop();
    _call.Begin([this] {
      if (_isMatchRequested && !MatchController::Instance().PlayerHasSentJoinRequest) AskForMatch();
    });
  });
  _listeners.Add(EventDelegate::MatchCreationCanceled, this, &MatchMakingMain::TryResumeMatch);
  _listeners.Add(EventDelegate::MatchResumed,
                 [this](bool isInProgress, const auto&, bool) { OnMatchResumed(isInProgress); });
  _listeners.Add(EventDelegate::UserDisconnected, this, &MatchMakingMain::BreakOff);
  _listeners.Add(EventDelegate::UserReconnected, [this] {
    const bool hasJustBegun = _isRunning && _startTime == GetWorld().Clock.UnscaledTime();
    if (!_isMatchRequested && _parameters && !hasJustBegun) RestartStrategy(_strategy);
  });
  // Also after a session that comes back by itself, when the search was broken off meanwhile.
  _listeners.Add(EventDelegate::LineReturned, [this] {
    if (!_isMatchRequested && _parameters && !_isRunning) RestartStrategy(_strategy);
  });
}

void MatchMakingMain::OnDisabled() { Terminate(); }

void MatchMakingMain::ShowArena() {
  const MatchController& match = MatchController::Instance();
  GameModeSettings settings = match.Settings;
  MatchData coming;
  if (GameModeSettings::HasTournamentEventId(settings.GameMode)) coming.TournamentEventId = match.EventId;
  ChooseArena(settings, coming);
  _arena->Show(settings.BattleArenaName);
  _arenaName->SetText(ShownArenaOf(match).Name);
}

void MatchMakingMain::OfferComputer() {
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(Trophies());
  if (arena && Trophies() >= TrophiesToChoose()) _computerComes = _startTime + arena->SecondsToShowAiButton;
}

void MatchMakingMain::OnFrame() {
  if (!_isRunning) return;
  const double now = GetWorld().Clock.UnscaledTime();
  _waitingText->SetText(_isMatchRequested ? DescribeOpponent()
                                          : Localize("IDS_MATCHMAKING_TIME", {int64_t(now - _startTime)}));
  const bool isComputerNear = _computerComes >= 0 && now < _computerComes;
  _computerTimer->SetText(
      isComputerNear ? Localize("IDS_MATCHMAKING_COMPUTER_IN", {int64_t(std::ceil(_computerComes - now))})
                     : "");
  _computerBar->Owner().SetActive(isComputerNear);
  if (isComputerNear)
    _computerBar->SetNormalisedValue(float((_computerComes - now) / (_computerComes - _startTime)));
  if (_computerComes >= 0 && !isComputerNear) _startComputerButton->Owner().SetActive(true);
}

}  // namespace Zal
