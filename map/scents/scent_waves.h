// What is seen of a scent: a circle around the player in its colour, from which waves go out.
#pragma once
#include "data/records/map/pheromone_data.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

class ScentWaves : public Engine::Component {
 public:
  void Show(const PheromoneData& scent);

 private:
  void OnFrame() override;
  Engine::MeshRenderer& AddRing(const Engine::Colour& inside, const Engine::Colour& rim);

  std::vector<Engine::Ref<Engine::MeshRenderer>> _waves;
};

}  // namespace Zal
