#include "features/friendly_battles/friendly_battles.h"

#include <set>

#include "base/values/units_of_time.h"
#include "battle/match/match_controller.h"
#include "commands/battle/computer_accounts.h"
#include "commands/framework/command_ids.h"
#include "commands/social/friend_messages.h"
#include "commands/social/notification_provider.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/friend_events.h"
#include "events/game_state_events.h"
#include "events/line_events.h"
#include "events/match_events.h"
#include "features/friendly_battles/challenge_banner.h"
#include "features/matchmaking/match_making_main.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "net/services/friends.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "social/friendships/friend_action.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/presence/presence_controller.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

void Refuse(int64_t account) {
  const auto request = New<OrvexNet::NotifyRefusalFriendBattleRequest>();
  request->Body->AccountId = account;
  request->Send().Forget();
}

// The game does it for the player, or he himself.
enum class RefusedBy { Game, Player };
void Reject(const FriendChallenge& challenge, RefusedBy whom) {
  Refuse(challenge.Account);
  EventDelegate::FireRejectFriendChallenge(challenge.Account, challenge.Time, whom == RefusedBy::Player);
}

void Say(const char* key, const GamerInfo& gamer) {
  if (ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize(key, {GamerIdProvider::GetPseudoFromGamerId(gamer.GamerId)}));
}

// The player may want to know whom he has met.
void RememberOpponents() {
  const int64_t own = RunningGame::Current().AccountId();
  for (const auto& side : MatchController::Instance().AccountsIdInTheMatch()) {
    for (const int64_t account : std::set(side.begin(), side.end()))
      if (account > 0 && account != own) FriendProvider::Suggest(account);
  }
}

bool IsGone(int64_t account) {
  return PresenceController::Instance().GetStatusForFight(account) == PresenceStatus::Offline;
}

}  // namespace

bool FriendlyBattles::CanLeave() {
  switch (GameStateController::Instance().GetState()) {
    case GameState::MainMenu:
    case GameState::CharacterSheet:
    case GameState::ArenaInfo:
    case GameState::CampaignMap:
    case GameState::TourMap:
      return true;
    default:
      return false;
  }
}

void FriendlyBattles::OnCreated() {
  _listeners.Add(EventDelegate::ChallengeFriend, this, &FriendlyBattles::ChallengeFriend);
  NotificationProvider& news = NotificationProvider::Instance();
  _listeners.Add(news.Received<FriendlyBattleRequest>(),
                 [this](const Ptr<FriendlyBattleRequest>& asked) { Start(Receive(asked->Account())); });
  _listeners.Add(news.Received<FriendlyBattleRequestRefusal>(),
                 [this](const Ptr<FriendlyBattleRequestRefusal>& refused) { OnRefused(refused->Account()); });
  _listeners.Add(EventDelegate::PresenceStatusChanged,
                 [this](int64_t account, PresenceStatus) { OnPresenceChanged(account); });
  _listeners.Add(EventDelegate::NewMatchLoopUUID, [this](const std::string&) {
    if (_state == State::Challenged) Reject(_challenge, RefusedBy::Game);  // he fights elsewhere
    Change(State::None);
  });
  _listeners.Add(EventDelegate::MatchStarted, [](const Ptr<Parameters>&) { RememberOpponents(); });
  _listeners.Add(EventDelegate::MainMenuEntered, this, &FriendlyBattles::OnMainMenuEntered);
  _listeners.Add(EventDelegate::LineReturned, this, &FriendlyBattles::OnLineReturned);
  _listeners.Add(GetWorld().Scenes.Loaded, [](Engine::Scene& scene, Engine::LoadMode) {
    if (scene.Name() == MainMenu_State::SCENE)
      Engine::Instantiate(Engine::Template<ChallengeBanner>(), scene.Roots().front());
  });
}

void FriendlyBattles::Change(State state, const FriendChallenge& challenge) {
  const bool wasReceived = Received();
  _state = state;
  _challenge = challenge;
  if (state == State::None) _absence.Stop();
  if (wasReceived || Received()) TellReceived();
}

void FriendlyBattles::TellReceived() {
  PresenceController::Instance().SetChallenger(Received() ? _challenge.Account : 0);
  ReceivedChanged.Raise();
}

// --- The player challenges

bool FriendlyBattles::CanFight(PresenceStatus presence) const {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const char* reason = nullptr;
  if (settings && !settings->FriendlyBattlesEnabled) {
    reason = "IDS_FRIENDLY_BATTLE_CLOSED";
  } else if (!PlayerSave::Instance().IsPvpUnlocked()) {
    reason = "IDS_FRIENDLY_BATTLE_DISABLED_PVP_LOCKED";
    EventDelegate::FireFriendlyChallengedLocked();
  } else if (presence == PresenceStatus::BattleLocked) {
    reason = "IDS_FRIENDLY_BATTLE_DISABLED_FRIEND_PVP_LOCKED";
  } else if (presence != PresenceStatus::Available) {
    reason = "IDS_FRIENDLY_BATTLE_FRIEND_BUSY";
  }
  if (reason) ToasterNotificationCenter::Instance().Post(reason);
  return !reason;
}

void FriendlyBattles::ChallengeFriend(int64_t account, const GamerInfo& gamer) {
  if (Received() && _challenge.Account == account) return Accept();
  if (_state != State::None || !CanLeave()) return;
  if (IsComputerChallenged) return FightComputer();
  if (!CanFight(PresenceController::Instance().GetStatusForFight(account))) return;
  TrackFriendAction(FriendAction::InviteBattle, account);
  Change(State::Challenging, {account, gamer, NetworkTimer::GetServerTime()});
  PresenceController::Instance().SetStatus(PresenceStatus::AskingForBattle);
  LookForFriend(false);
  Start(TellFriend(account));
}

void FriendlyBattles::FightComputer() {
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = GameMode::FriendlyChallenge;
  match.Settings.IsUsingCheatDeck = true;
  match.SetAccountsIdInTheMatch({{RunningGame::Current().AccountId()}, {FirstAccountOf(AIName::Norman)}});
  EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, New<Parameters>());
}

void FriendlyBattles::LookForFriend(bool isAsked) {
  MatchController::Instance().Settings.GameMode = GameMode::FriendlyChallenge;
  const auto search = New<Parameters>();
  search->addParam(SearchParameters::OWN_ACCOUNT, RunningGame::Current().AccountId());
  search->addParam(SearchParameters::FRIEND, _challenge.Account);
  search->addParam(SearchParameters::WAS_ASKED, isAsked);
  search->addParam(SearchParameters::FRIEND_NAME,
                   GamerIdProvider::GetPseudoFromGamerId(_challenge.Friend.GamerId));
  OpenSearch(search);
}

// Only once the search is there, which he finds when he accepts, and which ends when he refuses at once.
Engine::Routine FriendlyBattles::TellFriend(int64_t account) {
  co_await Engine::Until(
      [this] { return _state != State::Challenging || GetWorld().Find<MatchMakingMain>(); });
  if (_state != State::Challenging) co_return;
  const auto request = New<OrvexNet::NotifyFriendBattleRequest>();
  request->Body->AccountId = account;
  co_await request->Send();
  if (!request->Continue() && _state == State::Challenging && _challenge.Account == account)
    CallOff("IDS_FRIENDLY_BATTLE_NOT_SENT");
}

// --- A friend does

Engine::Routine FriendlyBattles::Receive(int64_t account) {
  // Who is being challenged, and wants the same, looks for the player already.
  if ((_state == State::Challenged || _state == State::Challenging) && _challenge.Account == account)
    co_return;
  const FriendChallenge challenge{account, {}, NetworkTimer::GetServerTime()};
  if (_state != State::None || !PlayerSave::Instance().IsPvpUnlocked())
    co_return Reject(challenge, RefusedBy::Game);
  Change(State::Challenged, challenge);
  PresenceController::Instance().SetStatus(PresenceStatus::ReceivedBattleInvite);
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds({account});
  if (_state != State::Challenged || _challenge.Account != account) co_return;
  const auto info = infos.find(account);
  if (info != infos.end()) _challenge.Friend = info->second;
  _challenge.IsNamed = true;
  const std::string pseudo = GamerIdProvider::GetPseudoFromGamerId(_challenge.Friend.GamerId);
  EventDelegate::FireReceivedFriendChallenge(account, pseudo, challenge.Time);
  TellReceived();
  EventDelegate::FirePostReceivedFriendChallenge(account, pseudo, challenge.Time);
}

void FriendlyBattles::Accept() {
  if (!Received() || !CanLeave()) return;
  TrackFriendAction(FriendAction::AcceptBattle, _challenge.Account, {.Since = _challenge.Time});
  EventDelegate::FireAcceptFriendChallenge(_challenge.Time);
  Change(State::Accepted, _challenge);
  LookForFriend(true);
}

void FriendlyBattles::Decline() {
  if (!Received()) return;
  TrackFriendAction(FriendAction::RejectBattle, _challenge.Account, {.Since = _challenge.Time});
  Reject(_challenge, RefusedBy::Player);
  Change(State::None);
  PresenceController::Instance().SetAvailable();
}

// --- Nothing comes of it

void FriendlyBattles::CallOff(const char* reason) {
  const GamerInfo gamer = _challenge.Friend;
  const bool isLooking = _state == State::Challenging || _state == State::Accepted;
  if (_state == State::Challenging) EventDelegate::FireCancelChallengeFriend(_challenge.Account, false);
  Change(State::None);
  PresenceController::Instance().SetAvailable();
  if (isLooking) EventDelegate::FireForceExitMatchmaking();
  // Of one that he hasn't read yet he needn't read the end.
  if (!gamer.GamerId.empty()) Say(reason, gamer);
}

void FriendlyBattles::OnRefused(int64_t account) {
  if (_state == State::None || _challenge.Account != account) return;
  if (_state != State::Challenging) EventDelegate::FireChallengerCancelled(account);
  CallOff(_state == State::Challenging ? "IDS_FRIENDLY_BATTLE_REFUSED" : "IDS_FRIENDLY_BATTLE_WITHDRAWN");
}

void FriendlyBattles::OnPresenceChanged(int64_t account) {
  if (_state == State::None || _challenge.Account != account) return;
  _absence.Stop();
  if (IsGone(account)) _absence = Start(WaitForReturn(account));
}

// A challenge waits for who was away. That it was withdrawn meanwhile the server tells, but not after so long a time; and nobody
// tells that the challenger has gone.
void FriendlyBattles::OnLineReturned() {
  constexpr int64_t LONGEST_WITHDRAWAL = 2 * Orvex::MS_PER_MINUTE;
  if (_state != State::Challenged) return;
  const int64_t account = _challenge.Account;
  if (NetworkTimer::GetServerTime() - _challenge.Time > LONGEST_WITHDRAWAL) return OnRefused(account);
  _absence.Stop();
  _absence = Start(WaitForReturn(account));
}

// His line may be back in a moment.
Engine::Routine FriendlyBattles::WaitForReturn(int64_t account) {
  co_await Engine::UnscaledSeconds(LONGEST_ABSENCE);
  if (!IsGone(account)) co_return;
  // He may come back later.
  if (_state == State::Challenged)
    Reject(_challenge, RefusedBy::Game);
  else
    Refuse(account);
  CallOff("IDS_FRIENDLY_BATTLE_FRIEND_GONE");
}

// Without a match: he has left the search, or it has found nobody.
void FriendlyBattles::OnMainMenuEntered() {
  if (_state != State::Challenging && _state != State::Accepted) return;
  if (_state == State::Challenging) {
    TrackFriendAction(FriendAction::CancelBattle, _challenge.Account);
    EventDelegate::FireCancelChallengeFriend(_challenge.Account, true);
  }
  Refuse(_challenge.Account);
  Change(State::None);
  PresenceController::Instance().SetAvailable();
}

}  // namespace Zal
