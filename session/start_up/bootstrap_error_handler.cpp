#include "session/start_up/bootstrap_error_handler.h"

#include <algorithm>

#include "core/device/android_helper.h"
#include "core/logging/log_handler.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/outside_login_exception.h"
#include "net/protocol/session_login.h"
#include "net/runtime/preferences.h"
#include "net/runtime/stepped_task.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/error_code.h"
#include "session/login/login_manager.h"
#include "session/login/network_error_parameters.h"
#include "session/login/popup_ban.h"
#include "session/states/current_state.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Ptr;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Bootstrap");

// --- What the player is told

constexpr const char* NO_CONNECTION = "IDS_NETWORK_ERROR_POPUP_TITLE";

void OfferReload(const std::string& title, const std::string& message,
                 const std::string& button = "IDS_RECONNECT") {
  PopupBasic::Open({Localize(title), message}, Localize(button),
                   [](PopupBasic&) { EventDelegate::FireReloadingGame(); });
}

void AskForRoom(const FailureChain& = {}) {
  OfferReload("IDS_DISK_FULL", Localize("IDS_DISK_SPACE_POPUP_PREDOWNLOAD_DESC"), "IDS_OK");
}

void ShowServerError() { OfferReload(NO_CONNECTION, Localize("IDS_NETWORK_ERROR_SERVER")); }
void ShowServerErrorWithCode(const FailureChain& failure) {
  OfferReload(NO_CONNECTION, AddErrorCode(Localize("IDS_NETWORK_ERROR_SERVER"), failure));
}

bool HasCancelledSignIn() {
  return OrvexNetWrapper::IsUsable() && OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->IsCancelled();
}
void ChooseAnew() {
  if (IsAt(GameState::Bootstrap)) return EventDelegate::FireShowFallbackLoginScreen();
  LoginManager::Instance().ReloadGame();
}

// The popup stays until it is known whether the new attempt succeeded.
void Reconnect(PopupBasic& popup) {
  popup.SetSpinningWheelActive(true);
  const auto whenDone = [shown = Engine::Ref<PopupBasic>(popup)](const BootstrapResult& result) {
    if (shown) shown->ClosePopup();
    if (result.Success()) {
      EventDelegate::FireUserReconnected();
    } else {
      BootstrapErrorHandler::Handle(result.Error);
    }
  };
  LoginManager::Instance().StartBootstrap(whenDone, "ReconnectPopup");
}
void OfferReconnection(const FailureChain&) {
  PopupBasic::Open({Localize(NO_CONNECTION), AddErrorCode(Localize("IDS_NETWORK_ERROR_SERVER"))},
                   Localize("IDS_RECONNECT"), &Reconnect);
}

void OfferUpdate(const FailureChain& = {}) {
  PopupBasic::Open(
      {Localize("IDS_GAME_UPDATE_POPUP_TITLE"), AddErrorCode(Localize("IDS_GAME_UPDATE_POPUP_BODY"))},
      Localize("IDS_GAME_UPDATE_POPUP_BUTTON"), [](PopupBasic&) { BootstrapErrorHandler::OpenStorePage(); },
      PopupBasic::AfterClick::StaysEnabled);
}

void ShowOfflineMessage(const FailureChain& failure) {
  OfferReload("IDS_SERVER_MAINTENANCE_POPUP_TITLE",
              AddErrorCode(failure.As<OrvexNet::StatusOfflineException>()->OfflineMessage, failure));
}

void ShowOtherDevice(const FailureChain& failure) {
  OfferReload("IDS_USER_BUMP_POPUP_TITLE", AddErrorCode(Localize("IDS_USER_BUMP_POPUP_BODY"), failure));
}

void ShowBan(const FailureChain& failure) {
  auto parameters = Engine::New<Parameters>();
  NetworkErrorParameters::AddBan(*parameters, *failure.As<OrvexNet::LoginBannedException>());
  PopupManager::Instance().Show(PopupBan::POPUP_ID, parameters);
}

// The server doesn't take the account. Trying again would end in the same way.
void OfferOtherLogin(const FailureChain&) {
  PopupBasic::Open({Localize("IDS_LOGIN_REFUSED_TITLE"), Localize("IDS_LOGIN_REFUSED")},
                   Localize("IDS_LOGIN_CHOOSE"), [](PopupBasic&) {
                     const auto authentication = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>();
                     if (OrvexNet::LoginService* const refused = authentication->GetCurrentLoginMethod())
                       return ChooseOtherLogin(*refused);
                     LoginManager::Instance().ReloadGame();
                   });
}

// --- Which of them belongs to which failure of the network

struct Answer {
  bool (*IsFor)(const FailureChain& failure);
  void (*Show)(const FailureChain& failure);
};
template <class... Exceptions>
constexpr Answer On(void (*show)(const FailureChain&)) {
  return {[](const FailureChain& failure) { return (failure.Is<Exceptions>() || ...); }, show};
}

using namespace OrvexNet;
constexpr Answer ANSWERS[] = {
    On<DisconnectionTimeOutException, DisconnectionReachabilityException, TaskTimeoutException,
       StatusConnectivityException>(&OfferReconnection),
    On<LoginOutOfDateException, StatusRetiredException, StatusUnknownBuildKeyException>(&OfferUpdate),
    On<LoginBannedException>(&ShowBan),
    On<LoginInternalException>(&OfferOtherLogin),
    On<PreferencesInsufficientSpaceException>(&AskForRoom),
    On<StatusOfflineException>(&ShowOfflineMessage),
    On<DisconnectionBumpException>(&ShowOtherDevice),
    On<DisconnectionThirdPartyException, OutsideLoginException>(&ShowServerErrorWithCode)};

// What lies deepest says best what happened. The answer is none when nothing in the chain is known.
std::pair<const Answer*, FailureChain> FindAnswer(const FailureChain& failure) {
  if (!failure) return {};
  if (!failure.Is<StatusUnknownBuildKeyException>()) {
    if (const auto deeper = FindAnswer(failure.Cause()); deeper.first) return deeper;
  }
  const auto answer = std::ranges::find_if(ANSWERS, [&](const Answer& one) { return one.IsFor(failure); });
  return {answer == std::end(ANSWERS) ? nullptr : &*answer, failure};
}

}  // namespace

void BootstrapErrorHandler::OpenStorePage() {
  Logger.LogInfo("Opening AppStore page !");
  const auto configuration = OrvexNetWrapper::GetService<OrvexNet::Configuration>();
  Engine::World::Current().Get<Engine::Device>().Requests.OpenAddress(configuration->GetString("StoreURL"));
}

bool BootstrapErrorHandler::IsMoreThanNoConnection(const Ptr<IBootstrapError>& error) {
  const auto login = error.As<OrvexNetBootstrapFailed>();
  const Answer* const answer = login ? FindAnswer(login->Error).first : nullptr;
  return HasCancelledSignIn() || DiskUtil::IsFull() || error.As<InvalidServerProtocol>() ||
         (answer && answer->Show != &OfferReconnection);
}

void BootstrapErrorHandler::Handle(const Ptr<IBootstrapError>& error) {
  if (!error) {
    Logger.LogError("cant handle a null error");
    throw Engine::ArgumentError("cant handle a null error");
  }
  if (HasCancelledSignIn()) return ChooseAnew();
  const IBootstrapError& known = *error;
  Logger.LogError("BootstrapErrorHandler, type = " + Engine::ReadableTypeName(typeid(known).name()));
  if (DiskUtil::IsFull()) {
    AskForRoom();
  } else if (const auto login = error.As<OrvexNetBootstrapFailed>()) {
    const auto [answer, failure] = FindAnswer(login->Error);
    if (answer) {
      answer->Show(failure);
    } else {
      ShowServerError();
    }
  } else if (error.As<InvalidServerProtocol>()) {
    OfferUpdate();
  } else if (error.As<BootstrapException>() || error.As<InvalidAuthoredData>()) {
    ShowServerErrorWithCode({});
  } else {
    ShowServerError();
  }
}

}  // namespace Zal
