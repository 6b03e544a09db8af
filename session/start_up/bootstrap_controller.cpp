#include "session/start_up/bootstrap_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "content/made/game_name.h"
#include "core/developers/debug_options.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/runtime/build_information.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/start_up/bootstrap_error_handler.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Orvex::Format;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Bootstrap.Controller");
const LogLayer& LoggerPerformance = LogHandler::GetLogger("ZAL.Bootstrap.Performance");
constexpr float SLOW_STEP = 4;  // seconds

}  // namespace

void BootstrapController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_gameName", _gameName);
  fields("_progressDetailText", _progressDetailText);
  fields("_stepsLoadingBar", _stepsLoadingBar);
  fields("_stepsText", _stepsText);
  fields("_downloadBar", _downloadBar);
  fields("_downloadText", _downloadText);
  fields("_warningMessage", _warningMessage);
  fields("_versionNumber", _versionNumber);
  fields("_devRevision", _devRevision);
  fields("_supportKey", _supportKey);
  fields("_fallbackLoginButtons", _fallbackLoginButtons);
}

void BootstrapController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  const auto place = [](const Engine::Component& part, float height, float above, Engine::Vector2 size) {
    PutPart(part.Owner(), {}, size);
    Engine::RectOf(part).SetAnchors({0.5f, height}, {0.5f, height});
    Engine::RectOf(part).SetAnchoredPosition({0, above});
  };
  place(*_gameName, 0.81f, 0, Engine::Vector2{GameName::WIDTH, GameName::HEIGHT});
  _gameName->Sprite = Engine::New<Engine::Sprite>(GameName::NAME);
  place(*_stepsLoadingBar, 0, 270, {900, 44});
  place(*_stepsText, 0, 270, {300, 44});
  place(*_progressDetailText, 0, 200, {900, 64});
  place(*_warningMessage, 0, 135, {900, 48});
  for (const auto& text : {_progressDetailText, _stepsText, _warningMessage, _downloadText, _versionNumber,
                           _devRevision, _supportKey}) {
    text->SetText("");
    text->Alignment = Engine::TextAlignment::Centre;
  }
  _downloadBar->Owner().SetActive(false);
  for (const auto& text : {_supportKey, _devRevision, _stepsText, _warningMessage}) text->FontSize = 28;
  for (const auto& text : {_progressDetailText, _warningMessage})
    text->Colour = Engine::Hex(0x5B3A1F);  // on sand
  _progressDetailText->IsBold = true;
}

void BootstrapController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(BootstrapStepStartedEvent, this, &BootstrapController::OnStepsStarted);
  _listeners.Add(BootstrapStepActivatedEvent, this, &BootstrapController::OnStepActivated);
  _listeners.Add(BootstrapDownloadProgressChangedEvent, this, &BootstrapController::OnDownloadProgress);
  _listeners.Add(BootstrapProgressMessageChangedEvent, this, &BootstrapController::OnProgressMessage);
  _listeners.Add(LocalizationBundleLoaded, this, &BootstrapController::ShowVersion);
  _listeners.Add(GameServerConnected, this, &BootstrapController::ShowSupportKey);
  _listeners.Add(OrvexNetInitializedEvent, this, &BootstrapController::Begin);
  _listeners.Add(ShowFallbackLoginScreen, this, &BootstrapController::ShowLoginMethods);
  _listeners.Add(UserLoggedIn, this, &BootstrapController::OnLoggedIn);
  _listeners.Add(_fallbackLoginButtons->Chosen, this, &BootstrapController::OnLoginMethodChosen);
}

// At the first start, the networking framework is yet to come.
void BootstrapController::OnFirstFrame() {
  _land = GetWorld().AddObject("Land").Add<StartUpLand>();
  if (OrvexNetWrapper::IsUsable()) Begin();
}

void BootstrapController::Begin() {
  LoggerPerformance.LogInfo(
      Format("StartFullBootstrap(\"Regular\") called in {0} ms after application startup",
             static_cast<int64_t>(GetWorld().Clock.UnscaledTime() * 1000)));
  StartFullBootstrap("Regular");
}

void BootstrapController::StartFullBootstrap(const std::string& reason) {
  LoginManager::Instance().StartFullBootstrap(
      [self = Engine::Ref(this)](const BootstrapResult& result) {
        if (self) self->OnFullBootstrapCompleted(result);
      },
      reason);
}

void BootstrapController::OnFullBootstrapCompleted(const BootstrapResult& result) {
  _stepTimeElapsed = -1;
  if (result.Success()) {
    Logger.LogInfo("Full Bootstrap completed with success");
    EventDelegate::FireUserReconnected();
  } else if (OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->IsCancelled()) {
    Logger.LogInfo("Full Bootstrap has been canceled");
    ShowLoginMethods();
  } else {
    Logger.LogError("Full Bootstrap failed");
    _fallbackLoginButtons->HideFallbackButtons();
    EventDelegate::FireUserDisconnected();
    BootstrapErrorHandler::Handle(result.Error);
  }
}

// --- The player chooses how to log in

// Children come here with a grown-up.
void BootstrapController::ShowLoginMethods() {
  Logger.LogDebug("Showing FallBack MultiLogin Screen");
  // A login that was broken off may have left somebody signed in. He is asked with which account each time.
  for (OrvexNet::LoginService* const method :
       OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->LoginMethods())
    method->ThirdPartyLogout();
  _fallbackLoginButtons->ShowFallbackButtons();
  SetProgressShown(false);
}

void BootstrapController::SetProgressShown(bool isShown) {
  for (const auto& text : {_progressDetailText, _stepsText, _warningMessage})
    text->Owner().SetActive(isShown);
  _stepsLoadingBar->Owner().SetActive(isShown);
}

void BootstrapController::OnLoginMethodChosen(OrvexNet::LoginService& method) {
  EventDelegate::FireMultiLoginButtonPressed(std::string(method.Identifier()));
  _fallbackLoginButtons->SetInputBlocked(true);
  SetProgressShown(true);  // he sees that it is being tried
  LogInWith(method);
}

// A login may be waiting for it.
void BootstrapController::LogInWith(OrvexNet::LoginService& method) {
  LoginManager& manager = LoginManager::Instance();
  manager.SetLoginMethod(&method);
  if (!manager.IsLoginInProgress) StartFullBootstrap("OnLoginButtonPressed");
}

void BootstrapController::OnLoggedIn(bool success) {
  if (!success) return EventDelegate::FireUserDisconnected();
  _fallbackLoginButtons->HideFallbackButtons();
  SetProgressShown(true);
}

// --- Progress

void BootstrapController::OnStepsStarted(int32_t steps) {
  _steps = steps;
  ShowStep(0);
}

void BootstrapController::ShowStep(int32_t index) {
  _stepsText->SetText(Format("{0}/{1}", index, _steps));
  _stepsLoadingBar->SetNormalisedValue(static_cast<float>(index) / static_cast<float>(std::max(_steps, 1)));
}

void BootstrapController::OnStepActivated(int32_t index) {
  _step = index;
  _stepTimeElapsed = 0;
  ShowStep(index);
}

// Above the end of the bar, or in the middle while there is none.
void BootstrapController::LetMascotRun() {
  const Engine::Rectangle bar = Engine::RectOf(*_stepsLoadingBar).WorldRectangle();
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  const float progress = _stepsLoadingBar->Owner().IsActive() ? _stepsLoadingBar->NormalisedValue() : 0.5f;
  _land->RunTo({(bar.X + bar.Width * progress) / screen.X, (bar.Y + bar.Height * 1.4f) / screen.Y});
}

// While the player is asked something, the start-up waits for him.
void BootstrapController::OnFrame() {
  const bool isPlayerAsked = (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen()) ||
                             _fallbackLoginButtons->Owner().IsActive() ||
                             GetWorld().Get<Engine::Device>().Questions.Current();
  LetMascotRun();
  _land->ShowMascot(!isPlayerAsked);
  if (_stepTimeElapsed < 0 || isPlayerAsked) return;
  _stepTimeElapsed += GetWorld().Clock.Delta();
  if (_stepTimeElapsed < SLOW_STEP) return;
  _stepTimeElapsed = -1;
  Logger.LogError(
      Format("Bootstrap step index {0} is taking too long. Please check the logs for more details.", _step));
}

void BootstrapController::OnDownloadProgress(int64_t current, int64_t total) {
  constexpr int64_t MEBIBYTE = 1048576;
  const bool isOver = current >= total;
  _downloadBar->Owner().SetActive(!isOver);
  _downloadText->Owner().SetActive(!isOver);
  if (isOver) return;
  _downloadText->SetText(Localize("IDS_LOADING_PROGRESS", {current / MEBIBYTE, total / MEBIBYTE}));
  _downloadBar->SetNormalisedValue(static_cast<float>(current) / static_cast<float>(total));
}

void BootstrapController::OnProgressMessage(const std::string& messageId) {
  if (messageId.empty()) return;
  const bool isKey = messageId.starts_with("IDS_DOWNLOAD_");
  _progressDetailText->SetText(isKey ? Localize(messageId) : messageId);
}

void BootstrapController::ShowVersion() {
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  _versionNumber->SetText(Localize("IDS_VERSION", {build->GameVersion}));
  _warningMessage->SetText(Localize("IDS_LOADING_WARNING"));
  // Until a step says what it does.
  if (_progressDetailText->GetText().empty()) _progressDetailText->SetText(Localize("IDS_LOADING"));
  if (DebugOptions::IsCheatEnabled())
    _devRevision->SetText(Localize("IDS_REVISION", {build->DevelopmentVersion}));
}

void BootstrapController::ShowSupportKey() {
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  _supportKey->SetText(Localize("IDS_SUPPORT_KEY", {session->CustomerId()}));
}

}  // namespace Zal
