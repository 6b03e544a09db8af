#include "session/start_up/predownload_tracker.h"

#include <algorithm>
#include <cmath>

#include "content/bundles/asset_bundle_manager.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {

void Move(const std::string& name, std::vector<std::string>& from, std::vector<std::string>& to) {
  if (std::erase(from, name) > 0) to.push_back(name);
}

}  // namespace

void PredownloadTracker::OnEnabled() {
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  _listeners.Add(EventDelegate::OnPredownloadStarted, this, &PredownloadTracker::OnPredownloadStarted);
  _listeners.Add(EventDelegate::OnPredownloadDone, this, &PredownloadTracker::OnPredownloadDone);
  _listeners.Add(EventDelegate::BootstrapDownloadProgressChangedEvent, this,
                 &PredownloadTracker::OnPredownloadedSizeUpdated);
  _listeners.Add(bundles.OnQueuedBundleOperationActivatedEvent(), this,
                 &PredownloadTracker::OnQueuedBundleOperationActivated);
  _listeners.Add(bundles.OnBundlePredownloadedEvent, this, &PredownloadTracker::OnBundlePredownloaded);
}

void PredownloadTracker::OnFrame() {
  if (_queuedEvents.empty()) return;
  const EventParam event = std::move(_queuedEvents.front());
  _queuedEvents.pop_front();
  Raise(event);
}

// No frame comes after this one.
void PredownloadTracker::OnQuit() {
  if (_predownloading) End("Closed", Detail::Skipped);
  while (!_queuedEvents.empty()) OnFrame();
}

void PredownloadTracker::OnPredownloadStarted(int64_t, const Names& bundles, const std::string& flow,
                                              const std::string& assetsVersion) {
  if (_predownloading) return;
  _predownloading = true;
  _currentStep = 0;
  _predownloadedSize = 0;
  _startTime = GetWorld().Clock.UnscaledTime();
  _bundlesToPredownload = bundles;
  _activeBundles.clear();
  _predownloadedBundles.clear();
  _flow = flow;
  _assetsVersion = assetsVersion;
  Record("Started", Detail::Full);
}

void PredownloadTracker::OnQueuedBundleOperationActivated(const std::string& bundleName) {
  if (_predownloading) Move(bundleName, _bundlesToPredownload, _activeBundles);
}

void PredownloadTracker::OnBundlePredownloaded(bool success, const std::string& bundleName) {
  if (!_predownloading) return;
  if (!success) return End("Error", Detail::Skipped);
  Move(bundleName, _activeBundles, _predownloadedBundles);
}

void PredownloadTracker::OnPredownloadedSizeUpdated(int64_t current, int64_t total) {
  if (!_predownloading) return;
  _predownloadedSize = current;
  const float percent = std::floor(static_cast<float>(current) / static_cast<float>(total) * 100);
  const int32_t target = static_cast<int32_t>(percent) / _stepIntervalRate;
  // The last step is that of the end.
  while (_currentStep < target && _stepIntervalRate * (_currentStep + 1) <= 99) {
    _currentStep++;
    Record("InProgress", _currentStep == target ? Detail::Full : Detail::Skipped);
  }
}

void PredownloadTracker::OnPredownloadDone() {
  if (_predownloading) End("Completed", Detail::Full);
}

void PredownloadTracker::End(const std::string& status, Detail detail) {
  _currentStep++;
  Record(status, detail);
  _predownloading = false;
}

void PredownloadTracker::Record(const std::string& status, Detail detail) {
  EventParam event{
      .Status = status,
      .CompletionRate = _currentStep * _stepIntervalRate,
      .Size = _predownloadedSize >> 10,
      .Duration = static_cast<int32_t>(std::nearbyint(GetWorld().Clock.UnscaledTime() - _startTime))};
  if (detail == Detail::Full) {
    event.BundlesDone = _predownloadedBundles;
    event.BundlesInProgress = _activeBundles;
    event.BundlesQueued = _bundlesToPredownload;
  }
  _queuedEvents.push_back(std::move(event));
}

void PredownloadTracker::Raise(const EventParam& event) const {
  EventDelegate::FirePredownloadStepChangedEvent(event.Status, event.CompletionRate, event.Size, _flow,
                                                 _assetsVersion, event.BundlesDone, event.BundlesInProgress,
                                                 event.BundlesQueued, event.Duration);
}

}  // namespace Zal
