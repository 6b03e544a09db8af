// Stands between the playback and all who show what abilities do. It passes on what is announced and what happens, and
// tells the playback when everybody has shown it, or that nobody will. Each creature that comes to the match gets its
// effects from it.
#pragma once
#include <map>

#include "fx/battle/vfx_interface_listener.h"

namespace Zal {

class VfxController : public Engine::Component {
 private:
  void OnEnabled() override;

  void OnPushed(const Engine::Ptr<Parameters>& result);
  void OnHappens(int32_t key);
  void OnConsumed(int32_t key);

  std::vector<Engine::Ref<VfxInterfaceListener>> _viewers;
  std::map<int32_t, int32_t> _pending;  // how many still have to show it, by key
};

}  // namespace Zal
