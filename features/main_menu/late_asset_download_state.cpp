#include "features/main_menu/late_asset_download_state.h"

#include "commands/framework/ask.h"
#include "commands/session/predownload_state.h"
#include "content/bundles/asset_bundle_context.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "session/login/login_manager.h"
#include "session/start_up/content_modules.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Download = AssetsDownloadBootstrapModule;

void LateAssetDownloadState::Begin() {
  if (!Download::NeedToLateDownloadAB()) return Done();
  const BundleManifest& manifest = AssetBundleManager::Instance().Manifest;
  _totalSize =
      manifest.GetBundlesTotalDownloadSize(manifest.GetBundlesToLoadAtBootstrap(), &_bundlesToDownload);
  if (_totalSize == 0) return Finish();
  // The download goes on while the player looks at something else.
  LoginManager::Instance().ShouldDisconnectUponBackground = false;
  for (const std::string& bundle : _bundlesToDownload)
    AssetBundleManager::Instance().PredownloadBundleAsync(bundle);
  _downloading = true;
  const auto asked = Ask(GetPredownloadState_Request());
  asked.WhenDone([this, asked, step = weak_from_this()] {
    if (!step.expired() && _downloading && asked.Result()) TellThatItBegins(*asked.Result());
  });
}

void LateAssetDownloadState::TellThatItBegins(const PredownloadState& latest) {
  _currentFlow = Download::FlowAfter(latest);
  const auto now = Download::StateNow(_currentFlow, Download::Progress::Started);
  Ask(now).Forget();
  EventDelegate::FirePredownloadStartedEvent(_totalSize, _bundlesToDownload, _currentFlow, now.AssetsVersion);
}

void LateAssetDownloadState::OnUpdate() {
  if (!_downloading) return;
  if (AssetBundleManager::Instance().HasOperationsInProgress()) return TellTime();
  _downloading = false;
  const bool isComplete =
      AssetBundleManager::Instance().Manifest.GetBundlesTotalDownloadSize(_bundlesToDownload) == 0;
  // It may end before the server has said why there was one.
  if (isComplete && !_currentFlow.empty()) {
    EventDelegate::FirePredownloadDoneEvent();
    Ask(Download::StateNow(_currentFlow, Download::Progress::Completed)).Forget();
  }
  Finish();
}

void LateAssetDownloadState::TellTime() {
  const int64_t left = AssetBundleManager::Instance().GetLeftBundlesSizeToDownload();
  const auto time = _remainingTime.Update(_totalSize - left, _totalSize);
  if (time) ToasterNotificationCenter::Instance().PostLocalizedText(Localize("IDS_LATE_DOWNLOAD", {*time}));
}

// What couldn't be had is tried again when it is needed.
void LateAssetDownloadState::Finish() {
  AssetBundleContext::Push({"global"}, [step = weak_from_this()](bool, const auto&) {
    Download::FinishedAssetBundleDownload = true;
    EventDelegate::FirePreloadFont();
    if (const auto waiting = std::static_pointer_cast<LateAssetDownloadState>(step.lock())) waiting->Done();
  });
}

void LateAssetDownloadState::End() { LoginManager::Instance().ShouldDisconnectUponBackground = true; }

}  // namespace Zal
