#include "content/bundles/asset_bundle_context.h"

#include <algorithm>
#include <vector>

#include "core/device/android_helper.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"

namespace Zal {
namespace {

AssetBundleContext::Loader loader;
std::vector<AssetBundleContext::Context> stack;

void ForgetAll() {
  loader = {};
  stack.clear();
}

Engine::Routine PopWhenIdle(AssetBundleContext::Context context) {
  while (context->Busy) co_await Engine::NextFrame();
  AssetBundleContext::Pop(context);
}

}  // namespace

void AssetBundleContext::Initialize(Loader newLoader) {
  if (!loader.LoadBundleAsyncFn) Engine::World::AtEnd(&ForgetAll);
  loader = std::move(newLoader);
}

bool AssetBundleContext::HasRoomFor(int64_t downloadSize) {
  return downloadSize <= 0 || DiskUtil::GetAvailableDiskSpace() >= downloadSize;
}

void AssetBundleContext::Push(const BundleNames& bundlesInNewContext, OnContextLoaded callback,
                              const std::string& stateTypeName, bool disposeDuringLoadingScreen) {
  try {
    const int64_t downloadSize = loader.DownloadSizeFn ? loader.DownloadSizeFn(bundlesInNewContext) : 0;
    if (!HasRoomFor(downloadSize)) {
      EventDelegate::FireSpaceIsNotEnoughEvent();
      return callback(false, nullptr);
    }
    const auto context = Engine::New<AssetBundleContext>();
    context->_bundlesInContext = context->_bundlesAwaitingLoad = bundlesInNewContext;
    context->_callback = std::move(callback);
    context->OwnerStateTypeName = stateTypeName;
    stack.push_back(context);
    if (disposeDuringLoadingScreen) {
      context->_listeners.Add(EventDelegate::OnLoadingScreenCompleted, context.Get(),
                              &AssetBundleContext::Dispose);
    }
    LoadAll(context);
    if (downloadSize > 0) EventDelegate::FireDownloadOperationPushedEvent();
  } catch (...) {
    LogWrapper::LogException();
  }
}

void AssetBundleContext::LoadAll(const Context& context) {
  if (context->_bundlesInContext.empty()) return std::exchange(context->_callback, nullptr)(true, context);
  for (const std::string& bundle : context->_bundlesInContext) {
    loader.LoadBundleAsyncFn(
        bundle, [context](bool success, const std::string& name) { ReportLoad(context, success, name); });
  }
}

void AssetBundleContext::ReportLoad(const Context& context, bool success, const std::string& bundleName) {
  if (!success) {
    LogWrapper::LogErrorFormat("Failed to load bundle {0}", bundleName);
    context->_success = false;
  }
  context->_bundlesAwaitingLoad.erase(bundleName);
  if (!context->_bundlesAwaitingLoad.empty()) return;
  if (const OnContextLoaded callback = std::exchange(context->_callback, nullptr)) {
    callback(context->_success, context);
  }
}

void AssetBundleContext::Swap(const Context& contextToPop, const BundleNames& bundlesToSelect,
                              OnContextLoaded callback, const std::string& stateTypeName,
                              bool disposeDuringLoadingScreen) {
  Push(bundlesToSelect, std::move(callback), stateTypeName, disposeDuringLoadingScreen);
  Pop(contextToPop);
}

void AssetBundleContext::Pop(const Context& context) {
  if (!context) return;
  const auto place = std::ranges::find(stack, context);
  if (place == stack.end()) return LogWrapper::LogError("Cannot pop a bundle context twice.");
  BundleNames unselected = context->_bundlesInContext;
  context->_disposed = true;
  stack.erase(place);
  for (const std::string& bundle : SelectionSet()) unselected.erase(bundle);
  loader.UnloadAssetBundleFn(unselected);
}

AssetBundleContext::BundleNames AssetBundleContext::SelectionSet() {
  BundleNames selected;
  for (const Context& context : stack) {
    selected.insert(context->_bundlesInContext.begin(), context->_bundlesInContext.end());
  }
  return selected;
}

void AssetBundleContext::Dispose() {
  _listeners.Clear();
  const auto place = std::ranges::find(stack, this, &Context::Get);
  const Context self = place == stack.end() ? nullptr : *place;
  if (!self) {
    LogWrapper::LogError("Cannot pop a bundle context twice.");
  } else if (Busy) {
    Engine::World::Current().Routines.Start(PopWhenIdle(self));
  } else {
    Pop(self);
  }
}

}  // namespace Zal
