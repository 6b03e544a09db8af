// Gives each game state a bundle context of its own.
#pragma once
#include "content/bundles/asset_bundle_context.h"
#include "core/statemachine/state_bundles.h"

namespace Zal {

class ContextStateBundles : public StateBundles {
 public:
  void Push(const std::vector<std::string>& bundles, const std::string& state, Loaded loaded) override {
    Swap(nullptr, bundles, state, std::move(loaded));
  }
  void Swap(const Context& old, const std::vector<std::string>& bundles, const std::string& state,
            Loaded loaded) override {
    AssetBundleContext::Swap(old, {bundles.begin(), bundles.end()}, std::move(loaded), state);
  }
  void Dispose(const Context& context) override {
    if (!context->IsDisposed()) context->Dispose();
  }
  bool IsDisposed(const Context& context) const override { return context->IsDisposed(); }
};

}  // namespace Zal
