// The drone's view on a trial isle, with the objectives of the hunt.
#pragma once
#include "map/drone/drone_ui_controller.h"
#include "map/drone/isle/drone_objectives.h"

namespace Zal {

class IsleDroneUiController : public DroneUiController {
 public:
  static constexpr const char* SCENE = "IotDroneUi";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetObjectives(const std::vector<DroneObjectiveResult>& objectives);

 private:
  Engine::Ref<Engine::Text> _objectives;
};

}  // namespace Zal
