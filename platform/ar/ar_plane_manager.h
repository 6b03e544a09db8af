// The level surfaces that the session has recognised. Developers can see them, as pale sheets.
#pragma once
#include "engine/rendering/mesh_renderer.h"
#include "platform/ar/ar_service.h"

namespace Zal {

class ArPlaneManager : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  bool IsPlanesVisible = false;
  static std::vector<ArPlane> Planes();
  // The floor, as a rule; none before anything is recognised.
  static std::optional<ArPlane> FindLowestPlane();

 private:
  void OnFrame() override;

  Engine::Ref<Engine::MeshRenderer> _sheets;
};

}  // namespace Zal
