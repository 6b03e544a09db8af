#include "session/login/login_manager.h"

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/command_analytics.h"
#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/framework/message_queue.h"
#include "commands/session/last_used_language.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/line_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/protocol/game_server_facade.h"
#include "net/protocol/network_behavior.h"
#include "net/protocol/sfc_protocol_decorator.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/language_information.h"
#include "net/runtime/preferences.h"
#include "net/runtime/session_information.h"
#include "net/webservices/manifest.h"
#include "session/framework/login_gates.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/credential_listener.h"
#include "session/login/end_session.h"
#include "session/login/failure_chain.h"
#include "session/login/popup_network_error.h"
#include "session/login/session_recovery.h"
#include "session/start_up/bootstrap_modules.h"
#include "session/start_up/online_option_cache.h"
#include "session/start_up/post_bootstrap_router.h"
#include "session/start_up/user_bootstrap.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Routine;
using OrvexNet::LoginService;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");

// Servers that were away for a moment may have begun anew, with other content. Who lacks some of it goes by their list.
void RenewContentList() {
  const auto list = OrvexNetWrapper::GetService<OrvexNet::Manifest>();
  const Engine::Task<> fetched = list->FetchAsync("", {}, {}, OrvexNet::Manifest::Source::Network);
  fetched.WhenDone([list, fetched] {
    if (fetched.IsSuccessful() && AssetBundleManager::IsValid())
      AssetBundleManager::Instance().Manifest.Use(list->Response());
  });
}

}  // namespace

LoginManager::LoginManager() = default;
LoginManager::~LoginManager() = default;

void LoginManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  _gameServer = OrvexNetWrapper::GetService<OrvexNet::IGameServer>();
  _authentication = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>();
  _listeners.Add(OrvexNetWrapper::GetService<OrvexNet::SfcProtocolDecorator>()->ResponseReceived,
                 [](const OrvexNet::SfcProtocolResponseArgs& args) {
                   AnalyticsManager::Instance().NetworkProfiler.AddData(args.Pending->TimeReceived -
                                                                        args.Pending->TimeSent);
                 });
  _onlineOptionCache = std::make_unique<OnlineOptionCache>();
  _recovery = std::make_unique<SessionRecovery>(*this);
  _credentialListener = New<CredentialListener>();
  _listeners.Add(_authentication->Disconnected, this, &LoginManager::OnDisconnected);
  _listeners.Add(EventDelegate::UserReconnected, &EventDelegate::FireLineReturned);
  if (const auto session = _gameServer.As<OrvexNet::GameServer>())
    _listeners.Add(session->Returned, [this] {
      if (IsBootstrapCompleted()) EventDelegate::FireLineReturned();
      // A download may have been given up meanwhile, because what came fits only the new list.
      const BundleManifest& content = AssetBundleManager::Instance().Manifest;
      if (content.GetBundlesTotalDownloadSize(content.GetAllAssetBundlesName()) > 0) RenewContentList();
    });
  _listeners.Add(EventDelegate::ReloadingGame, this, &LoginManager::OnReloadGame);
  _listeners.Add(EventDelegate::VersionCheckResult, [](bool isPresent) {
    if (!isPresent) EndSessionAndReload(ReloadReason::UNKNOWN);
  });
  _listeners.Add(EventDelegate::RevokePermissionsAndPurgeCredentials, &ForgetPlayer);
  InitializeNetworkInterfaces();
}

// Each area of the game has a manager for its commands.
void LoginManager::InitializeNetworkInterfaces() {
  CommandServices services = {
      .GameServer = _gameServer,
      .GetServerTime = &NetworkTimer::GetServerTime,
      .IsStartUpComplete = [this] { return IsBootstrapCompleted(); },
      .CallAfterStartUp = [this](std::function<void()> call) { CallAfterStartUp(std::move(call)); }};
  // Of the data that this device has loaded, not of those that the server named. 0 isn't checked.
  services.GetDataVersion = [this] {
    return RunningGame::Current().IsSwitchedOff("version_check") ? 0 : LoadedDataVersion();
  };
  services.Observer = New<CommandAnalytics>();
  services.ReloadGame = [this] {
    // What the player did before his session was lost leaves right after the login, and is answered with this, too.
    if (_authentication->IsRunning())
      return Logger.LogInfo("The server wants the game loaded anew, which has just begun.");
    EndSessionAndReload(ReloadReason::UNSYNCHRONIZED_PROGRESS);
  };
  auto& messages = Owner().Add<MessageQueue>();
  messages.GameServer = _gameServer;
  messages.NetworkTimeOut = OrvexNetWrapper::GetService<OrvexNet::NetworkBehaviorInformation>()->SfcTimeout;
  for (const auto& make : GetWorld().Get<InterfaceManagers>().Make) _interfaces.push_back(make(services));
}

void LoginManager::OnShutDown() {
  _recovery.reset();
  if (_bootstrap) _bootstrap->Destroy();
  if (OrvexNetWrapper::IsUsable()) Disconnect();
}

// --- The start-up

void LoginManager::StartFullBootstrap(BootstrapCallback callback, const std::string& reason) {
  LoadingScreenManager::Instance().CloseLoadingScreen();
  IsColdStart = true;
  Run(FullBootstrap(), std::move(callback), reason);
}

void LoginManager::StartUserBootstrap(BootstrapCallback callback, const std::string& reason) {
  Run(DefaultBootstrap(), std::move(callback), reason);
}

void LoginManager::StartBootstrap(BootstrapCallback callback, const std::string& reason) {
  const bool isPlaying = !IsAt(GameState::Bootstrap);
  if (HasFullBootstrapBeenDoneOnce && isPlaying) {
    StartUserBootstrap(std::move(callback), reason);
  } else {
    StartFullBootstrap(std::move(callback), reason);
  }
}

void LoginManager::Run(const Ptr<UserBootstrap>& bootstrap, BootstrapCallback callback,
                       const std::string& reason) {
  if (_bootstrap) _bootstrap->Destroy();
  _previousBootstrap = std::exchange(_bootstrap, bootstrap);
  _bootstrapDoneCallback = std::move(callback);
  _bootstrap->Start(reason, [this](const BootstrapResult& result) { OnBootstrapEnded(result); });
}

void LoginManager::OnBootstrapEnded(const BootstrapResult& result) {
  IsColdStart = false;
  if (result.Success()) {
    LastExceptionReceived = nullptr;
    HasFullBootstrapBeenDoneOnce = true;
    _authentication->ForgetDeviceChange();
  }
  if (const BootstrapCallback callback = std::exchange(_bootstrapDoneCallback, nullptr)) callback(result);
  if (result.Success()) PostBootstrapRouter::Route(result);
}

void LoginManager::OnFrame() {
  if (!_bootstrap || _isReloading) return;
  _bootstrap->Update();
  WatchSession();
  WatchData();
}

// A lost session comes back by itself, sooner or later. Nobody is kept waiting for it longer than for any
// answer.
void LoginManager::WatchSession() {
  const double now = GetWorld().Clock.UnscaledTime();
  // The reason is known of a session that was given up.
  const bool isNeeded = _bootstrap->Processing() || (IsBootstrapCompleted() && !LastExceptionReceived);
  // A login takes the time that the player needs for his choices. He has none while it asks for the links of his account.
  const bool asksServer =
      _authentication->IsRunning() && _authentication->CurrentProcess() == "GetCredentials";
  if (!isNeeded || (IsLoginInProgress && !asksServer) || IsConnected()) {
    _sessionSeen = now;
    return;
  }
  const auto patience = OrvexNetWrapper::GetService<OrvexNet::NetworkBehaviorInformation>()->SfcTimeout;
  if (patience && now - _sessionSeen >= patience->TotalSeconds()) OnStaysAway();
}

void LoginManager::OnStaysAway() {
  const auto reason = std::make_exception_ptr(OrvexNet::DisconnectionTimeOutException());
  const bool isPlaying = !_bootstrap->Processing();
  if (!isPlaying) _bootstrap->Fail(New<OrvexNetBootstrapFailed>(reason));
  Disconnect();
  if (!isPlaying) return;
  LastExceptionReceived = reason;
  _recovery->OnStaysAway();
}

// Data may be replaced while a session is away. Who plays on sees old prices; a battle is still fought to its end.
void LoginManager::WatchData() {
  const GameStateController& states = GameStateController::Instance();
  const bool mayReload = IsOnline() && !IsLoginInProgress && !IsAutoReloginInProgress &&
                         !IsNetworkErrorPopupCurrentlyShown && _recovery->MayShowPopups() &&
                         !states.IsInCurrentState(GameState::Battle) &&
                         !states.IsInCurrentState(GameState::Bootstrap);
  if (mayReload && ServerDataVersion().value_or(LoadedDataVersion()) != LoadedDataVersion())
    ReloadGame(ReloadPopup::Shown, ReloadReason::OUTDATED_OO_AT_COLDSTART);
}

bool LoginManager::IsBootstrapCompleted() const { return _bootstrap && _bootstrap->IsBootstrapCompleted(); }

namespace {

Routine WaitForStartUp(const LoginManager* manager, std::function<void()> call) {
  while (!manager->IsBootstrapCompleted()) co_await Engine::NextFrame();
  call();
}

}  // namespace

void LoginManager::CallAfterStartUp(std::function<void()> call) {
  Start(WaitForStartUp(this, std::move(call)));
}

int64_t LoginManager::LoadedDataVersion() const {
  return _onlineOptionCache->GetOnlineOptionsCachedVersion();
}

std::optional<int64_t> LoginManager::ServerDataVersion() {
  return OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->OnlineOptionsVersion();
}

// Versions are checksums: none is older than another.
bool LoginManager::AreOnlineOptionsOutdated() const {
  if (IsAutoReloginInProgress && !HasAutoReloginFailed) return false;
  const std::optional<int64_t> current = ServerDataVersion();
  if (!current) return true;
  Logger.LogInfo(
      Orvex::Format("OO Cached version {0} - OO Server version {1}.", LoadedDataVersion(), *current));
  return LoadedDataVersion() != *current;
}

// --- Reloading

void LoginManager::ReloadGame(ReloadPopup popup, ReloadReason reason) {
  Logger.LogInfo(Orvex::Format("ReloadGame, reason {0}", static_cast<uint32_t>(reason)));
  if (popup == ReloadPopup::Hidden) return EventDelegate::FireReloadingGame();
  const bool isOtherDevice = FailureChain(LastExceptionReceived).Is<OrvexNet::DisconnectionBumpException>() ||
                             (reason == ReloadReason::UNKNOWN && _authentication->HasDeviceChanged());
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupNetworkError::RELOAD_GAME_KEY, true);
  parameters->addParam(PopupNetworkError::ERROR_KEY, isOtherDevice
                                                         ? NetworkErrorPopupType::LoggedInAnotherDevice
                                                         : NetworkErrorPopupType::Reload);
  if (!isOtherDevice) parameters->addParam(PopupNetworkError::RELOAD_REASON_KEY, reason);
  if (IsConnectionPopupShown()) {
    EventDelegate::FireReloadNetworkErrorPopup(parameters);
  } else {
    _recovery->ShowNetworkErrorPopup(parameters);
  }
}

void LoginManager::ShowNetworkErrorPopup() { _recovery->ShowNetworkErrorPopup(); }

// In the next world, which knows only what the server tells it: nobody has to forget anything.
void LoginManager::OnReloadGame() {
  if (std::exchange(_isReloading, true)) return;
  if (_bootstrap && !IsLoginInProgress) _bootstrap->Cancel("OnReloadGame");
  CloseGame([] { Engine::World::Current().BeginAnew(); });
}

// --- The session

void LoginManager::Login(LoginCallback callback, LoginService* method) {
  if (method) _chosenLoginService = method;
  if (IsConnected() && !_authentication->IsRunning()) {
    Logger.LogInfo("GameServerManager is already connected !");
    return callback(true);
  }
  if (method && !method->IsValid()) {
    Logger.LogInfo("Login method is invalid on this platform");
    return callback(false);
  }
  if (method) Logger.LogInfo("Logging with: " + std::string(method->Identifier()));
  _login = Start(RunLogin(std::move(callback), _login));
}

Routine LoginManager::RunLogin(LoginCallback callback, Engine::RoutineHandle earlier) {
  const int32_t number = ++_loginCount;
  IsLoginInProgress = true;
  // Another start-up may have been given up in the middle of it.
  _authentication->Cancel();
  while (earlier.IsRunning()) co_await Engine::NextFrame();
  if (number != _loginCount) co_return;
  co_await RunAuthentication(_chosenLoginService);
  if (number != _loginCount) co_return;
  _chosenLoginService = nullptr;
  const bool success = _authentication->Continue();
  // What this world knows is another player's.
  if (success && _player.value_or(AccountId()) != AccountId()) co_return GetWorld().BeginAnew();
  if (success) {
    _player = AccountId();
    AnalyticsManager::Instance().SetUserID(std::to_string(AccountId()));
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::AccountId, AccountId());
  }
  // Before the login, only those are asked who choose how to log in, or are new in a country whose law wants it.
  const LoginGates& gates = GetWorld().Get<LoginGates>();
  const auto isAsked = std::make_shared<bool>(success && gates.IsAgeMissing());
  if (*isAsked) gates.AskForAge([isAsked] { *isAsked = false; });
  while (*isAsked && number == _loginCount) co_await Engine::NextFrame();
  if (number != _loginCount) co_return;
  IsLoginInProgress = false;
  EventDelegate::FireUserLoggedIn(success);
  callback(success);
}

Routine LoginManager::RunAuthentication(LoginService* method) {
  _authentication->Cancel();
  // A lost session that is just coming back gives way to the new one.
  _gameServer->Disconnect();
  const LoginGates& gates = GetWorld().Get<LoginGates>();
  const OrvexNet::Bootstrap::Args arguments = {.LoginMethod = method,
                                               .Manifest = true,
                                               .Listener = gates.MakeListener(),
                                               .AV2SessionId = gates.AnalyticsSession,
                                               .ThirdPartyIdentifiers = gates.AddIdentifiers};
  co_await OrvexNet::Bootstrap::Run(_authentication, arguments);
}

void LoginManager::CancelLogin() {
  Logger.LogDebug("CancelLogin");
  _authentication->Cancel();
}

void LoginManager::SetLoginMethod(LoginService* method) {
  _chosenLoginService = method;
  const auto choose = std::exchange(LoginMethodRequiredArgs, {}).SetLoginService;
  if (choose && method) choose(*method);
}

void LoginManager::Disconnect() {
  Logger.LogInfo("Requesting a shutdown disconnection to the gameserver manager");
  if (_chosenLoginService) _chosenLoginService->Logout();
  _gameServer->Disconnect(std::make_exception_ptr(OrvexNet::DisconnectionShutdownException()));
}

void LoginManager::OnDisconnected(std::exception_ptr reason) {
  if (!reason) return;
  LastExceptionReceived = reason;
  if (!SessionRecovery::IsMeant(reason)) EndLinking();
  // A start-up can't go on without the session that it began with.
  const bool isStarting = _bootstrap && _bootstrap->Processing();
  if (!isStarting) {
    _recovery->OnDisconnected(reason);
  } else if (!SessionRecovery::IsMeant(reason)) {
    _bootstrap->Fail(New<OrvexNetBootstrapFailed>(reason));
  }
}

int64_t LoginManager::AccountId() const {
  return OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AccountId().value_or(0);
}

void LoginManager::SaveLastLanguage() {
  SetLastUsedLanguage_Request request;
  request.LanguageKey = OrvexNetWrapper::GetService<OrvexNet::LanguageInformation>()->GetLanguageTag();
  Ask(request).Forget();
}

}  // namespace Zal
