// Shows whether something is on: one object while it is, another while it isn't. Without either, the toggle
// on the same object shows it.
#pragma once
#include "engine/interface/toggle.h"

namespace Zal {

class ToggleVisual : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Changes the look only: nobody hears of it.
  void SetState(bool isOn);
  bool IsOn() const { return _isOn; }

 protected:
  Engine::Ref<Engine::SceneObject> _on, _off;

 private:
  bool _isOn = false;
};

}  // namespace Zal
