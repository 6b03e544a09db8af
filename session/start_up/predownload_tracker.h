// Tells analytics how the download of the content goes: its start, every fifth of it while the start-up shows a bar, and
// its end.
#pragma once
#include <deque>

#include "engine/scene/component.h"

namespace Zal {

class PredownloadTracker : public Engine::Component {
 protected:
  void OnEnabled() override;
  // At most one record a frame.
  void OnFrame() override;
  void OnQuit() override;

 private:
  using Names = std::vector<std::string>;
  enum class Detail { Full, Skipped };
  struct EventParam {
    std::string Status;
    int32_t CompletionRate;  // in percent
    int64_t Size;            // downloaded, in KiB
    Names BundlesDone, BundlesInProgress, BundlesQueued;
    int32_t Duration;  // in seconds
  };

  void OnPredownloadStarted(int64_t size, const Names& bundles, const std::string& flow,
                            const std::string& assetsVersion);
  void OnQueuedBundleOperationActivated(const std::string& bundleName);
  void OnBundlePredownloaded(bool success, const std::string& bundleName);
  void OnPredownloadedSizeUpdated(int64_t current, int64_t total);
  void OnPredownloadDone();
  void Record(const std::string& status, Detail detail);
  void End(const std::string& status, Detail detail);
  void Raise(const EventParam& event) const;

  int32_t _stepIntervalRate = 20;  // percent
  bool _predownloading = false;
  int32_t _currentStep = 0;
  int64_t _predownloadedSize = 0;  // in bytes
  double _startTime = 0;
  Names _bundlesToPredownload, _activeBundles, _predownloadedBundles;
  std::string _flow, _assetsVersion;
  std::deque<EventParam> _queuedEvents;
};

}  // namespace Zal
