// The bundles that are loaded or about to be, and which of them need each other. A bundle ends with the last
// one that needs it, unless a bundle context selects it, and all that need it end with it. Main thread only.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/assets/bundle.h"
#include "engine/core/event.h"

namespace Zal {

class ManagedBundles {
 public:
  // Makes a bundle known, with those that it needs.
  void Register(const std::string& name, const std::vector<std::string>& dependencies);
  // Hands over what was loaded. Answers false, and ends it, when nobody wants the bundle any more.
  bool SetBundle(const std::string& name, const Engine::Ptr<Engine::Bundle>& bundle);
  // None while it isn't loaded.
  Engine::Ptr<Engine::Bundle> Find(const std::string& name) const;
  void Dispose(const std::string& name);

  Engine::Event<const std::string&> Unloaded;

 private:
  struct ManagedBundle {
    Engine::Ptr<Engine::Bundle> Bundle;
    std::set<std::string> DependingOnMe, IDependOn;
  };
  std::map<std::string, ManagedBundle> _bundles;
};

}  // namespace Zal
