// A light that glides over a button or a reward again and again, as long as it is active:
//
//   _shine->PutOn(*_trackerButton);    // in ArrangeTemplate
//   _shine->Activate(true);
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class ShineController : public Engine::MeshGraphic {
 public:
  void Describe(Engine::Fields& fields) override;

  void PutOn(const Engine::Component& control) { _control = control.Owner(); }
  void Activate(bool isActive) { _isActive = isActive; }

 private:
  void OnFirstFrame() override;
  void OnFrame() override;

  Engine::Ref<Engine::SceneObject> _control;
  bool _isActive = false;
  float _shinePower = 0.5f;
  // In widths of the control, of which the light crosses so many before it begins anew.
  float _shineWidth = 0.16f, _shineSpeed = 0.9f, _shineLoopPosition = 3.5f;
};

}  // namespace Zal
