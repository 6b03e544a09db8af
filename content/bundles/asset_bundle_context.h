// The content bundles that one owner needs: a game state, a screen, a load chain. A bundle stays loaded while
// any context selects it, so an owner that hands over to another pushes the new context first. Main thread
// only.
//
//   AssetBundleContext::Push({"arena", "creatures"}, [this](bool success, const auto& context) {...});
//   context->Dispose();
#pragma once
#include <functional>
#include <set>
#include <string>

#include "engine/core/listeners.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Zal {

class AssetBundleContext : public Engine::Object {
 public:
  using Context = Engine::Ptr<AssetBundleContext>;
  using BundleNames = std::set<std::string>;
  using OnBundleLoaded = std::function<void(bool success, const std::string& bundleName)>;
  // Called once, when all bundles have been loaded or have failed. There is no context when the device has no
  // room for them.
  using OnContextLoaded = std::function<void(bool success, const Context& context)>;

  // Who loads and unloads the bundles.
  struct Loader {
    std::function<void(const BundleNames& bundleNames)> UnloadAssetBundleFn;
    std::function<void(const std::string& bundleName, OnBundleLoaded callback)> LoadBundleAsyncFn;
    // The bytes that have to be downloaded first, with all that the bundles depend on. May be missing when
    // nothing is ever downloaded.
    std::function<int64_t(const BundleNames& bundleNames)> DownloadSizeFn = nullptr;
  };
  static void Initialize(Loader loader);

  // The context of a game state has the state's name.
  static void Push(const BundleNames& bundlesInNewContext, OnContextLoaded callback,
                   const std::string& stateTypeName = "", bool disposeDuringLoadingScreen = false);
  // Pushes a new context, then pops one, if there is one.
  static void Swap(const Context& contextToPop, const BundleNames& bundlesToSelect, OnContextLoaded callback,
                   const std::string& stateTypeName = "", bool disposeDuringLoadingScreen = false);
  static void Pop(const Context& context);
  // What all contexts together select.
  static BundleNames SelectionSet();
  // Whether the device has it.
  static bool HasRoomFor(int64_t downloadSize);

  // Something is being loaded from these bundles: Dispose waits until it is done.
  bool Busy = false;
  std::string OwnerStateTypeName;

  // Pops the context, once it isn't busy.
  void Dispose();
  bool IsDisposed() const { return _disposed; }
  bool ContainsBundle(const std::string& bundleName) const { return _bundlesInContext.contains(bundleName); }

 private:
  static void LoadAll(const Context& context);
  static void ReportLoad(const Context& context, bool success, const std::string& bundleName);

  BundleNames _bundlesInContext;
  BundleNames _bundlesAwaitingLoad;
  OnContextLoaded _callback;
  bool _success = true;
  bool _disposed = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
