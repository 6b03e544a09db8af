#include "session/login/change_player.h"

#include <algorithm>

#include "commands/framework/asked_from_now_on.h"
#include "core/logging/log_handler.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_preferences.h"
#include "net/auth/login_service.h"
#include "net/auth/visitor.h"
#include "net/runtime/cache_library.h"
#include "session/framework/login_gates.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/states/current_state.h"
#include "session/states/intersection_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/server_wait.h"

namespace Zal {

using OrvexNet::CredentialManager;
using OrvexNet::LoginService;
using OrvexNet::Visitor;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");

// Saved no later than the choice that is left to the next player, and there until the last one's age is forgotten. True: he has
// deleted his game.
constexpr const char* IS_GONE = "LastPlayerIsGone";

// Whoever signs in next is asked with which account.
void SignOutEverywhere(const CredentialManager& credentials) {
  for (LoginService* const method : credentials.LoginMethods()) method->ThirdPartyLogout();
}

// On the device. Done twice, it is as good as done once.
void LeaveDevice() {
  const auto credentials = OrvexNetWrapper::GetService<CredentialManager>();
  const auto visitor = OrvexNetWrapper::GetService<Visitor>();
  if (credentials->IsVisitorLinked()) visitor->Forget();
  visitor->OnHandedOver();
  credentials->LeaveChoiceToPlayer();
}

void Leave() {
  LeaveDevice();  // before the session ends, which may change what the device remembers
  LoginManager::Instance().Disconnect();
  SignOutEverywhere(*OrvexNetWrapper::GetService<CredentialManager>());
  FinishChange();
  Engine::World::Current().BeginAnew();
}

// What a broken line holds back is repeated when he is here again. Until then he touches nothing: he has left.
Engine::Routine SendLastChoices(EventDelegate::Parting parting, std::function<void()> whenSaved) {
  constexpr double PATIENCE = 3;  // seconds
  const InputBlock block("The player's last choices being saved");
  const ServerWait wait;
  const Engine::Clock& clock = Engine::World::Current().Clock;
  const double end = clock.UnscaledTime() + PATIENCE;
  // Each of them sends what he has left.
  const auto isMissing = [](const auto& send) { return !send(); };
  while (std::ranges::count_if(parting, isMissing) > 0 && LoginManager::Instance().IsConnected() &&
         clock.UnscaledTime() < end)
    co_await Engine::NextFrame();
  whenSaved();
}

// What a page saves when it closes is saved while there is a session, and by this player.
Engine::Routine ClosePages(std::function<void()> whenSaved) {
  const InputBlock block("The player's pages being closed");
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  const auto asked = std::make_shared<const AskedFromNowOn>();
  PopupManager::Instance().CloseAllPopup();
  co_await Engine::World::Current().Scenes.Load(Intersection_State::SCENE, Engine::LoadMode::Single);
  co_await Engine::NextFrame();  // popups end with the frame in which they close
  EventDelegate::Parting parting = {[asked] { return asked->IsAnswered(); }};
  EventDelegate::FirePlayerLeaves(parting);
  co_await SendLastChoices(std::move(parting), std::move(whenSaved));
}

}  // namespace

void LetPlayerLeave(std::function<void()> whenSaved) {
  EventDelegate::Parting parting;
  EventDelegate::FirePlayerLeaves(parting);
  if (parting.empty()) return whenSaved();
  Engine::World::Current().Routines.Start(SendLastChoices(std::move(parting), std::move(whenSaved)));
}

void CloseGame(std::function<void()> call) {
  EventDelegate::FireGameCloses();
  if (IsAt(GameState::Bootstrap)) return LetPlayerLeave(std::move(call));
  Engine::World::Current().Routines.Start(ClosePages(std::move(call)));
}

void ChangePlayer() {
  Logger.LogInfo("Somebody else may play.");
  const auto preferences = OrvexNetWrapper::GetService<OrvexNet::Preferences>();
  preferences->Set(IS_GONE, false);
  preferences->SaveToDisk();
  CloseGame(&Leave);
}

void ForgetPlayer() {
  Logger.LogInfo("Delete Account Request - Clearing preferences and cache.");
  const auto credentials = OrvexNetWrapper::GetService<CredentialManager>();
  const auto visitor = OrvexNetWrapper::GetService<Visitor>();
  // What leads to another game stays.
  if (visitor->CredentialState == OrvexNet::CredentialState::Connected) visitor->Forget();
  SignOutEverywhere(*credentials);
  const std::optional<std::string> wayBack = credentials->GetWayBack();
  const auto preferences = OrvexNetWrapper::GetService<OrvexNet::Preferences>();
  preferences->Clean();
  preferences->Set(IS_GONE, true);
  if (wayBack) credentials->SetWayBack(*wayBack);  // that others have played here stays known
  credentials->LeaveChoiceToPlayer();
  OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Forget();
  OrvexNetWrapper::GetService<OrvexNet::CacheLibrary>()->Purge(OrvexNet::CachePurge::Everything);
  OrvexNetWrapper::GetService<OrvexNet::LoginPreferences>()->SaveLastAccountId(0);
  LoginManager::Instance().Disconnect();
  FinishChange();
  Engine::World::Current().BeginAnew();
}

void FinishChange() {
  const auto preferences = OrvexNetWrapper::GetService<OrvexNet::Preferences>();
  const std::optional<bool> isGone = preferences->TryGet<bool>(IS_GONE);
  if (!isGone) return;
  LeaveDevice();
  using enum LoginGates::PlayerIs;
  Engine::World::Current().Get<LoginGates>().ForgetAge(*isGone ? Gone : Away);
  preferences->Remove(IS_GONE);
  preferences->SaveToDisk();
}

void ChooseOtherLogin(LoginService& refused) {
  refused.ThirdPartyLogout();
  OrvexNetWrapper::GetService<CredentialManager>()->LeaveChoiceToPlayer();
  Engine::World::Current().BeginAnew();
}

}  // namespace Zal
