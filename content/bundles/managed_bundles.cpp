#include "content/bundles/managed_bundles.h"

#include "content/bundles/asset_bundle_context.h"

namespace Zal {

void ManagedBundles::Register(const std::string& name, const std::vector<std::string>& dependencies) {
  ManagedBundle& bundle = _bundles[name];
  for (const std::string& dependency : dependencies) {
    if (dependency == name) continue;
    bundle.IDependOn.insert(dependency);
    _bundles[dependency].DependingOnMe.insert(name);
  }
}

bool ManagedBundles::SetBundle(const std::string& name, const Engine::Ptr<Engine::Bundle>& bundle) {
  const auto known = _bundles.find(name);
  if (known == _bundles.end()) {
    bundle->Unload();
    return false;
  }
  known->second.Bundle = bundle;
  return true;
}

Engine::Ptr<Engine::Bundle> ManagedBundles::Find(const std::string& name) const {
  const auto known = _bundles.find(name);
  return known == _bundles.end() ? nullptr : known->second.Bundle;
}

// What comes back to a bundle that is being disposed no longer finds it.
void ManagedBundles::Dispose(const std::string& name) {
  const auto disposed = _bundles.extract(name);
  if (!disposed) return;
  const ManagedBundle& bundle = disposed.mapped();
  if (bundle.Bundle) {
    bundle.Bundle->Unload();
    for (const std::string& dependent : bundle.DependingOnMe) Dispose(dependent);
  }
  for (const std::string& dependency : bundle.IDependOn) {
    const auto known = _bundles.find(dependency);
    if (known == _bundles.end()) continue;
    known->second.DependingOnMe.erase(name);
    const bool isNeeded =
        !known->second.DependingOnMe.empty() || AssetBundleContext::SelectionSet().contains(dependency);
    if (bundle.Bundle && !isNeeded) Dispose(dependency);
  }
  Unloaded.Raise(name);
}

}  // namespace Zal
