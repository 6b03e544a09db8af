#include "session/start_up/login_module.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/visitor.h"
#include "net/runtime/session_information.h"
#include "net/webservices/manifest.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/failure_chain.h"
#include "session/login/login_manager.h"
#include "session/start_up/user_bootstrap.h"
#include "session/states/current_state.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// The new game begins behind it.
void TellOfLostAccount() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupInfo::TITLE_KEY, Localize("IDS_ACCOUNT_LOST_TITLE"));
  parameters->addParam(PopupInfo::MESSAGE_KEY, Localize("IDS_ACCOUNT_LOST_DESC"));
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  PopupManager::Instance().Show(PopupInfo::POPUP_ID, parameters);
}

}  // namespace

void LoginBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE1");
  _listeners.Add(EventDelegate::BootstrapCancelEvent, this, &LoginBootstrapModule::OnBootstrapCancel);
  const bool isPlayerThere = Engine::World::Current().Get<Engine::Device>().IsPlayerThere();
  LoginManager::Instance().Login(
      [this, module = weak_from_this()](bool success) {
        if (const auto waiting = module.lock()) Attempt([&] { LoginCallback(success); });
      },
      isPlayerThere ? nullptr : OrvexNetWrapper::GetService<OrvexNet::Visitor>().Get());
}

void LoginBootstrapModule::OnBootstrapCancel(const EventDelegate::Properties&) {
  LoginManager::Instance().CancelLogin();
}

void LoginBootstrapModule::LoginCallback(bool success) {
  LoginManager& manager = LoginManager::Instance();
  manager.HasAutoReloginFailed = !success;
  if (!success) {
    const auto error = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->Error();
    Logger.LogError("Orvexnet bootstrap failed with Error: " + Engine::Describe(error));
    _owner.LogBootstrapStepsEvent("bootstrap_login", "failed");
    return Failure(New<OrvexNetBootstrapFailed>(error));
  }
  Logger.LogInfo(Orvex::Format("AccountId = \"{0}\".", manager.AccountId()));
  if (MustReload()) return;
  if (OrvexNetWrapper::GetService<OrvexNet::Visitor>()->HasLostAccount()) TellOfLostAccount();
  BundleManifest& manifest = AssetBundleManager::Instance().Manifest;
  manifest.Use(OrvexNetWrapper::GetService<OrvexNet::Manifest>()->Response());
  manifest.CleanupCachedAssetBundles();
  LocalDataManager::Instance().SaveSingleEntry(
      "CustomerKey", OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->CustomerId());
  _owner.LogBootstrapStepsEvent("bootstrap_login", "completed");
  EventDelegate::FireConnectedToGameServer();
  Done();
}

// The reload ends this start-up.
bool LoginBootstrapModule::MustReload() const {
  const bool isPlaying = !IsAt(GameState::Bootstrap);
  if (!isPlaying || !OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->HasDeviceChanged()) return false;
  Logger.LogInfo(
      "Device used to log in last time was different, we need a full bootstrap to reload everything just in case.");
  // Who was told that another device took over needs no second popup.
  LoginManager& manager = LoginManager::Instance();
  const bool isTold = FailureChain(manager.LastExceptionReceived).Is<OrvexNet::DisconnectionBumpException>();
  manager.ReloadGame(isTold ? LoginManager::ReloadPopup::Hidden : LoginManager::ReloadPopup::Shown);
  return true;
}

}  // namespace Zal
