// Loads the content that states need, and lets go of it. The machine of the game states is given one.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/ptr.h"

namespace Zal {

class AssetBundleContext;

class StateBundles {
 public:
  using Context = Engine::Ptr<AssetBundleContext>;
  // Called once, maybe at once. There is no context when the device has no room for the content.
  using Loaded = std::function<void(bool success, const Context& context)>;

  virtual ~StateBundles() = default;

  // Loads bundles on top of all others that are in use.
  virtual void Push(const std::vector<std::string>& bundles, const std::string& state, Loaded loaded) = 0;
  // The same, and lets go of a context; what both need stays loaded. There may be no context to let go of.
  virtual void Swap(const Context& old, const std::vector<std::string>& bundles, const std::string& state,
                    Loaded loaded) = 0;
  // Lets go of a context, once what it is busy with has ended. Nothing happens the second time.
  virtual void Dispose(const Context& context) = 0;
  virtual bool IsDisposed(const Context& context) const = 0;
};

}  // namespace Zal
