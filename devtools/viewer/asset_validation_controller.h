// Has each creature checked that the viewer loads, and tells the viewer what the checks find, also about its surroundings. A
// creature as battles have it bears an effect and a health bar meanwhile, so that one sees whether they sit well.
#pragma once
#include "devtools/viewer/viewer_events.h"
#include "engine/scene/component.h"
#include "fx/effects/vfx.h"
#include "ui/battle/health_bars/health_bar.h"

namespace Zal {

class AssetValidationController : public Engine::Component {
 public:
  void SetEffectShown(bool isShown);
  void PutHealthBarOn(Engine::SceneObject& screen) { _screen = screen; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnRequestAsset(AssetType type, const std::string& guid, int32_t index);
  void OnDinoLoaded(bool isSuccess, CreatureType type, const ViewerEvents::Object& creature,
                    const std::string& guid);
  void OnSceneLoaded(const std::vector<Engine::SceneObject*>& roots, const std::string& name);

  void ShowEffect(const ViewerEvents::Object& creature, const CreatureStaticData& species);
  void ShowHealthBar(const CreatureStaticData& species);
  void RemoveEffect();

  bool _isEffectShown = false;
  Engine::Ptr<Vfx> _effect;
  Engine::Ref<Engine::SceneObject> _screen, _bearer;
  float _barHeight = 0;  // above the ground
  Engine::Ref<HealthBar> _healthBar;
  bool _isValidationSequentially = false;  // all creatures, one after the other
};

}  // namespace Zal
