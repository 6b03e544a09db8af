// A creature on the map: near the player, it appears with a light, and a tap on it opens its view. The server hears first
// of a species that the player has never met. Main thread only.
#pragma once
#include "core/params/parameter_key.h"
#include "data/framework/forward.h"
#include "engine/physics/collider.h"
#include "map/world/spawns/geo_dino_controller.h"

namespace Zal {

class DinoPointController;

class RadarDinoController : public GeoDinoController, public Engine::IPressListener {
 public:
  static constexpr const char* FOCUS_POPUP = "PopupRadarDinoFocus";
  static constexpr const char* RAID_POPUP = "PopupRadarBossFocusView";
  // Keys of their parameters.
  static constexpr Key<Engine::Ref<RadarDinoController>> CONTROLLER_KEY = "RadarDinoController";
  static constexpr Key<bool> IS_NEW_KEY = "IsNewDino";

  // Its place on the map has chosen the species, and how it stands, in degrees.
  void Begin(DinoPointController& point, float rotation);
  const Engine::Ref<DinoPointController>& DinoPoint() const { return _point; }

  // The player has hunted it often enough: he sees a shimmer of it, without a ring and other effects.
  void TurnHolo();

  Engine::Event<> OnClick;
  // As if it were tapped.
  void ForceFocus();
  // To the player, in whole metres along the ground.
  int32_t GetDistance() const;
  // Whether it is near enough for links to lead to its raid. Taps do so from farther away, too.
  bool IsCloseEnoughOfPlayer() const;

 private:
  void OnPressed() override { _isPressValid = IsClickable(); }
  void OnClicked() override;
  void OnMapObjectFocusViewEvent(const std::string& locationId, MapObjectType type,
                                 const Engine::Ref<Engine::SceneObject>& sender, bool isClosed) override;

  static bool IsClickable();
  bool IsInteractive() const;
  void OnFocus();
  void DiscoverDino();
  void ShowFocusViewPopup(const char* popup, bool isNew);
  void AddLights(const DinoPointController& point);
  void AddCircle();
  Engine::Ref<Engine::SceneObject> AddEffect(const std::optional<AssetIdentifier>& effect,
                                             Engine::SceneObject& parent);
  void TakeOff();
  static float GetNextFlyingHeight();

  Engine::Ref<DinoPointController> _point;
  Engine::Ref<Engine::SceneObject> _flier;         // the model of one that flies
  Engine::Ref<Engine::SceneObject> _flightEffect;  // hidden while the player looks at it closely
  std::vector<Engine::Ref<Engine::SceneObject>> _effects;
  float _flyingHeight = 0;
  bool _isPressValid = false;
  bool _isHologram = false;
  // One species at a time is told to the server.
  static inline bool _isRequestingServer = false;
};

}  // namespace Zal
