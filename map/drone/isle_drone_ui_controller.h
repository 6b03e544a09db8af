// The drone's view on a trial isle, with the objectives of the hunt.
#pragma once
#include "map/drone/drone_ui_controller.h"
#include "map/drone/isle_hunt_result.h"

namespace Zal {

class IsleDroneUiController : public DroneUiController {
 public:
  static constexpr const char* SCENE = "IotDroneUi";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetObjectives(const std::vector<DroneObjectiveResult>& objectives);
  // What has become of the objectives, until the player goes on.
  void ShowResult(int32_t dna, int32_t cap, bool countsHighScore) override;
  bool IsRetrying() const { return _huntResult->IsRetrying(); }

 private:
  int32_t LeastRow() const override;
  bool CountsDna() const override;
  Engine::Ref<Engine::Text> _objectives;
  Engine::Ref<IsleHuntResult> _huntResult;
  std::vector<DroneObjectiveResult> _results;
};

}  // namespace Zal
