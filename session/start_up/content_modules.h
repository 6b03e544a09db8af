// Get the content that the game needs before the main menu: room for it, then the download.
#pragma once
#include "commands/session/predownload_state.h"
#include "core/params/parameters.h"
#include "session/start_up/bootstrap_module.h"
#include "session/start_up/remaining_time.h"

namespace Zal {

// Waits until the device has room for what is yet to be downloaded.
class CheckDiskSpaceModule : public BaseStateBootstrapModule {
 public:
  explicit CheckDiskSpaceModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "CheckDiskSpace") {}
  Modules GetDependencies() const override;

 private:
  void OnEnter() override;
  void CheckAvailableDiskSpace();
  void ShowNotEnoughSpacePopup();

  int64_t _totalDownloadSize = 0;
};

// Downloads the content, and tells the server and the player how far it is. New players begin with the bundle
// "global" alone, in which their first creatures are, and get the rest from the main menu later.
class AssetsDownloadBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit AssetsDownloadBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "AssetsDownload") {}
  Modules GetDependencies() const override;

  // Whether the player is new enough to play without the rest.
  static bool CanSkipAssetBundleDownload();
  // Whether the last start-up was to download the content itself, or a late download has ended since. Some may be missing.
  static inline bool FinishedAssetBundleDownload = false;
  // Whether a player who began without is new no more.
  static bool NeedToLateDownloadAB() { return !FinishedAssetBundleDownload && !CanSkipAssetBundleDownload(); }

  // What the server is told of a download: why there is one, and whether it has ended. Both are for late ones, too.
  enum class Progress { Started, Completed };
  static std::string FlowAfter(const PredownloadState& latest);
  static SetPredownloadState_Request StateNow(const std::string& flow, Progress progress);

 private:
  void OnEnter() override;
  void OnUpdate() override;
  void StartDownload();
  void FinishDownload();
  void PushToContext(std::vector<std::string> bundles);
  void UpdateDownloadBar(int64_t current) const;

  std::vector<std::string> _bundlesToDownload;
  int64_t _totalDownloadSize = 0;
  bool _predownloading = false;
  std::string _currentFlow;
  RemainingTime _remainingTime;
};

}  // namespace Zal
