// Puts creatures near a new player until he has a team: those that he needs for it, and doesn't have yet.
#pragma once
#include "map/world/spawns/dino_point_controller.h"

namespace Zal {

class RequiredDinos : public Engine::Component {
 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void Place();
  void Clear();
  void PlaceOne(int32_t index);

  std::vector<Engine::Ref<DinoPointController>> _points;
};

}  // namespace Zal
