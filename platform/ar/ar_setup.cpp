#include "platform/ar/ar_setup.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using enum AvailabilityStatus;

namespace {

constexpr int32_t LEAST_SDK_LEVEL = 24;

const LogLayer& Logger = LogHandler::GetLogger("ZAL.AR");

}  // namespace

// --- Before a session

Engine::Task<bool> ArSetup::IsDeviceSupported() {
  ArService* const service = Service();
  if (!service || _world.Get<Engine::Device>().Identity.SdkLevel < LEAST_SDK_LEVEL) co_return false;
  co_await service->CheckAvailability();
  co_return service->State() != ArSessionState::Unsupported;
}

Engine::Task<AvailabilityStatus> ArSetup::Prepare() {
  const bool isSupported = co_await IsDeviceSupported();
  if (!isSupported) co_return NotSupported;
  ArService& service = *Service();
  if (service.State() == ArSessionState::None) co_return Uninitialized;
  if (service.State() == ArSessionState::NeedsInstall) {
    Logger.LogDebug("The service is being installed.");
    co_await service.Install();
    if (service.State() != ArSessionState::Ready) co_return NotInstalled;
  }
  const Engine::Task<PermissionState> answered = RequestPermission(CAMERA);
  switch (co_await answered) {
    case PermissionState::Granted:
      co_return Ready;
    case PermissionState::Denied:
      co_return PermissionDenied;
    default:
      co_return NeedPermission;
  }
}

PermissionState ArSetup::GetPermissionState(const char* permission) const {
  switch (_world.Get<Engine::Device>().Permissions.Status(permission)) {
    case Engine::PermissionStatus::Allowed:
      return PermissionState::Granted;
    case Engine::PermissionStatus::DeniedForGood:
    case Engine::PermissionStatus::Blocked:
      return PermissionState::Denied;
    default:
      return PermissionState::NotGranted;
  }
}

Engine::Task<PermissionState> ArSetup::RequestPermission(const char* permission) const {
  const Engine::TaskSource<> answered;
  const std::function<void()> answer = [answered] { answered.SetResult(); };
  _world.Get<Engine::Device>().Permissions.Request({permission}, answer);
  co_await answered.GetTask();
  co_return GetPermissionState(permission);
}

void ArSetup::OfferSettings(const std::string& page, const char* title, const char* body) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupPermissions::TitleId, Localize(title));
  parameters->addParam(PopupPermissions::BodyId, Localize(body));
  parameters->addParam(PopupPermissions::OkId, Localize("IDS_AR_PERMISSION_OK"));
  parameters->addParam(PopupPermissions::CancelId, Localize("IDS_AR_PERMISSION_CANCEL"));
  PopupManager::Instance().Show(PopupPermissions::POPUP_ID, parameters, [page](Engine::SceneObject& popup) {
    popup.Get<PopupPermissions>()->OnAnswerEvent.Add([page](bool isYes) {
      if (isYes) Engine::World::Current().Get<Engine::Device>().Requests.OpenSettings(page);
    });
  });
}

// --- A session

void ArSetup::Begin(Engine::Camera& camera) {
  if (!Service()) return Logger.LogWarning("There is no camera to begin a session with.");
  _isRunning = true;
  Service()->Begin(camera);
}

void ArSetup::End() {
  if (std::exchange(_isRunning, false) && Service()) Service()->End();
}

// Also one that has found its way at once.
bool ArSetup::IsConnected() const {
  return _isRunning && Service() && Service()->State() >= ArSessionState::SessionInitializing;
}

}  // namespace Zal
