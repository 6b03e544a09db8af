#include "session/start_up/content_modules.h"

#include "commands/framework/ask.h"
#include "content/bundles/asset_bundle_context.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/device/android_helper.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "net/runtime/device_information.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/start_up/assets_database_module.h"
#include "session/start_up/start_module.h"
#include "ui/popups/generic/popup_not_enough_space.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr int64_t MEBIBYTE = 1048576;
const std::string STARTED = "started", COMPLETED = "completed";

AssetBundleManager& Bundles() { return AssetBundleManager::Instance(); }

std::string AssetsVersion() {
  return OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info()->AssetsVersion;
}
std::string GameVersion() { return OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->GameVersion; }

}  // namespace

// --- Room

auto CheckDiskSpaceModule::GetDependencies() const -> Modules {
  return {typeid(AssetsDatabaseBootstrapModule)};
}

void CheckDiskSpaceModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE1");
  const BundleManifest& manifest = Bundles().Manifest;
  _totalDownloadSize = manifest.GetBundlesTotalDownloadSize(manifest.GetBundlesToLoadAtBootstrap());
  if (_totalDownloadSize == 0) return Done();
  CheckAvailableDiskSpace();
}

void CheckDiskSpaceModule::CheckAvailableDiskSpace() {
  if (_totalDownloadSize < DiskUtil::GetAvailableDiskSpace()) return Done();
  ShowNotEnoughSpacePopup();
}

void CheckDiskSpaceModule::ShowNotEnoughSpacePopup() {
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupNotEnoughSpace::MESSAGE_KEY, Localize("IDS_DISK_SPACE_POPUP_PREDOWNLOAD_DESC"));
  const auto checkAgain = [this, module = weak_from_this()] {
    if (const auto waiting = module.lock()) Attempt([&] { CheckAvailableDiskSpace(); });
  };
  parameters->addParam(PopupNotEnoughSpace::OK_ACTION_KEY, Always(checkAgain));
  PopupManager::Instance().Show(PopupNotEnoughSpace::POPUP_ID, parameters);
}

// --- The download

auto AssetsDownloadBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(StartBootstrapModule)};
}

bool AssetsDownloadBootstrapModule::CanSkipAssetBundleDownload() {
  const auto settings = DataManager::Instance().Data.GameSettingsConfiguration.Get();
  if (!settings) return false;
  const PlayerSave& save = PlayerSave::Instance();
  return save.NbDroneEnd < settings->LateABDownloadCondition01Int ||
         save.PlayerStatus->Level < settings->LateABDownloadCondition02Int;
}

void AssetsDownloadBootstrapModule::OnEnter() {
  FinishedAssetBundleDownload = !CanSkipAssetBundleDownload();
  ShowProgress("IDS_DOWNLOAD_MESSAGE12");
  const BundleManifest& manifest = Bundles().Manifest;
  _totalDownloadSize = manifest.GetBundlesTotalDownloadSize(
      FinishedAssetBundleDownload ? manifest.GetBundlesToLoadAtBootstrap() : BundleManifest::Names{"global"},
      &_bundlesToDownload);
  if (_totalDownloadSize == 0) return PushToContext({"global"});
  // The late download is the one that counts.
  if (!FinishedAssetBundleDownload) return StartDownload();

  After(Ask(GetPredownloadState_Request()), [this](const Ptr<GetPredownloadState_Response>& latest) {
    _currentFlow = FlowAfter(*latest);
    After(Ask(StateNow(_currentFlow, Progress::Started)), [this](const auto&) {
      EventDelegate::FirePredownloadStartedEvent(_totalDownloadSize, _bundlesToDownload, _currentFlow,
                                                 AssetsVersion());
      StartDownload();
    });
  });
}

// Why there is something to download, for those who count that. A download that did not end keeps its reason.
std::string AssetsDownloadBootstrapModule::FlowAfter(const PredownloadState& latest) {
  if (latest.Flow.empty()) return "fresh_new_account";
  if (latest.Status != COMPLETED) return latest.Flow;
  if (latest.GameVersion != GameVersion()) return "client_update";
  return latest.AssetsVersion != AssetsVersion() ? "asset_update" : "fresh_after_login";
}

SetPredownloadState_Request AssetsDownloadBootstrapModule::StateNow(const std::string& flow,
                                                                    Progress progress) {
  SetPredownloadState_Request state;
  state.Flow = flow;
  state.AssetsVersion = AssetsVersion();
  state.Status = progress == Progress::Started ? STARTED : COMPLETED;
  state.GameVersion = GameVersion();
  return state;
}

void AssetsDownloadBootstrapModule::StartDownload() {
  UpdateDownloadBar(0);
  _predownloading = true;
  for (const std::string& bundle : _bundlesToDownload) Bundles().PredownloadBundleAsync(bundle);
}

void AssetsDownloadBootstrapModule::OnUpdate() {
  if (!_predownloading) return;
  if (!Bundles().HasOperationsInProgress()) return Attempt([this] { FinishDownload(); });
  const int64_t downloaded = _totalDownloadSize - Bundles().GetLeftBundlesSizeToDownload();
  UpdateDownloadBar(downloaded);
  if (const auto time = _remainingTime.Update(downloaded, _totalDownloadSize))
    EventDelegate::FireBootstrapProgressMessageChangedEvent(*time);
}

void AssetsDownloadBootstrapModule::FinishDownload() {
  _predownloading = false;
  UpdateDownloadBar(_totalDownloadSize);
  if (Bundles().Manifest.GetBundlesTotalDownloadSize(_bundlesToDownload) > 0) {
    // It stays a download that was started, and goes on at the next start.
    Logger.LogError("Not all content could be downloaded.");
  } else if (FinishedAssetBundleDownload) {
    EventDelegate::FirePredownloadDoneEvent();
    Ask(StateNow(_currentFlow, Progress::Completed)).Forget();
  }
  PushToContext({"global"});
}

// They stay loaded from then on. Those that can't be had are tried again when they are needed.
void AssetsDownloadBootstrapModule::PushToContext(std::vector<std::string> bundles) {
  AssetBundleContext::Push({bundles.begin(), bundles.end()},
                           [this, module = weak_from_this()](bool, const auto&) {
                             const auto waiting = module.lock();
                             if (!waiting) return;
                             Attempt([&] {
                               EventDelegate::FirePreloadFont();
                               Done();
                             });
                           });
}

void AssetsDownloadBootstrapModule::UpdateDownloadBar(int64_t current) const {
  const auto settings = DataManager::Instance().Data.GameSettingsConfiguration.Get();
  const bool isShort = settings && settings->DownloadBarCondition * MEBIBYTE >= _totalDownloadSize;
  if (!isShort) EventDelegate::FireBootstrapDownloadProgressChangedEvent(current, _totalDownloadSize);
}

}  // namespace Zal
