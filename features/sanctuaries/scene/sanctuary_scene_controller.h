// The world of a sanctuary that the player visits, with its enclosures, of which he sees one. It follows what the server
// tells of the sanctuary, and takes him out when that closes.
#pragma once
#include "engine/rendering/camera.h"
#include "features/sanctuaries/scene/enclosure_controller.h"

namespace Zal {

class SanctuarySceneController : public Engine::Component {
 public:
  static constexpr const char* SCENE_NAME_DAYTIME = "Sanctuary_Interior_Daytime";
  static constexpr const char* SCENE_NAME_NIGHTTIME = "Sanctuary_Interior_Nighttime";
  // By the time where the player is.
  static const char* SceneNameOfNow();

  void AddEnclosure(int32_t enclosureIndex);
  void SetActive(int32_t enclosureIndex);
  // None before one is shown.
  Engine::Ref<EnclosureController> getCurrenEnclosureController() const;
  std::vector<EnclosureController::Point>* GetCurrentEnclosureDinoPoint() const;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary);
  void UpdateRemainingTime(float seconds);
  void MoveCamera(const EnclosureController& enclosure, float seconds);

  Engine::Ref<Engine::Camera> _camera;
  std::vector<Engine::Ref<EnclosureController>> _enclosures;
  int32_t _activeEnclosureIndex = -1;
  bool _lastSanctuaryState = false;  // it was open when it was last told
  float _sanctuaryResetRemainTime = 0;
};

}  // namespace Zal
