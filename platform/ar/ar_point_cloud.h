// Shows what the session has recognised in the player's surroundings, as points of light: they tell him where he has
// looked, and where the ground is.
#pragma once
#include <optional>

#include "engine/rendering/mesh_renderer.h"

namespace Zal {

class ArPointCloud : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void StartPointCloud() { _isRunning = true; }
  void StopPointCloud();
  // The recognised point that is seen nearest to the middle of the screen.
  std::optional<Engine::Vector3> GetPointCloseToScreenCenter() const;
  // Whether something has been recognised around there: what stands farther away would be behind a wall, or in the air.
  static bool IsKnown(Engine::Vector3 place);

  float ParticleSize = 0.0042f;  // of a point, for each metre that it is away

 private:
  void OnFrame() override;

  Engine::Ref<Engine::MeshRenderer> _particles;
  bool _isRunning = false;
};

}  // namespace Zal
