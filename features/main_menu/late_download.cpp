#include "features/main_menu/late_download.h"

#include "commands/framework/ask.h"
#include "content/bundles/asset_bundle_context.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "session/login/login_manager.h"
#include "session/start_up/content_modules.h"
#include "session/states/current_state.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Download = AssetsDownloadBootstrapModule;

void LateDownload::OnCreated() {
  _listeners.Add(EventDelegate::MainMenuEntered, [this] {
    if (_bundles.empty() && Download::NeedToLateDownloadAB()) Begin();
  });
}

void LateDownload::Begin() {
  AssetBundleManager& content = AssetBundleManager::Instance();
  _flow.clear();
  _remainingTime = {};
  _totalSize =
      content.Manifest.GetBundlesTotalDownloadSize(content.Manifest.GetBundlesToLoadAtBootstrap(), &_bundles);
  if (_bundles.empty()) return End();
  // It goes on while the player looks at something else.
  LoginManager::Instance().ShouldDisconnectUponBackground = false;
  _left = _bundles.size();
  for (const std::string& bundle : _bundles)
    content.PredownloadBundleAsync(bundle, [this](bool, const std::string&) { _left--; });
  const auto asked = Ask(GetPredownloadState_Request());
  asked.WhenDone([self = Engine::Ref(*this), asked] {
    if (self && self->_left > 0 && asked.Result()) self->TellThatItBegins(*asked.Result());
  });
}

void LateDownload::TellThatItBegins(const PredownloadState& latest) {
  _flow = Download::FlowAfter(latest);
  const auto now = Download::StateNow(_flow, Download::Progress::Started);
  Ask(now).Forget();
  EventDelegate::FirePredownloadStartedEvent(_totalSize, _bundles, _flow, now.AssetsVersion);
}

void LateDownload::OnFrame() {
  if (_bundles.empty()) return;
  if (_left == 0) return End();
  const int64_t left = AssetBundleManager::Instance().GetLeftBundlesSizeToDownload();
  const auto time = _remainingTime.Update(_totalSize - left, _totalSize);
  if (time && IsAt(GameState::MainMenu))
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize("IDS_LATE_DOWNLOAD", {*time}));
}

void LateDownload::End() {
  LoginManager::Instance().ShouldDisconnectUponBackground = true;
  const auto bundles = std::exchange(_bundles, {});
  Download::FinishedAssetBundleDownload = true;
  if (AssetBundleManager::Instance().Manifest.GetBundlesTotalDownloadSize(bundles) > 0) return;
  // It may end before the server has said why there was one.
  if (!_flow.empty()) {
    EventDelegate::FirePredownloadDoneEvent();
    Ask(Download::StateNow(_flow, Download::Progress::Completed)).Forget();
  }
  AssetBundleContext::Push({"global"}, [](bool, const auto&) { EventDelegate::FirePreloadFont(); });
}

}  // namespace Zal
