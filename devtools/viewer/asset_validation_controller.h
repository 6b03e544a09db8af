// Has each creature checked that the viewer loads, and tells the viewer what the checks find, also about its surroundings. A
// creature as battles have it bears an effect meanwhile, so that one sees whether that sits well.
#pragma once
#include "devtools/viewer/viewer_events.h"
#include "engine/core/listeners.h"
#include "engine/scene/component.h"
#include "fx/effects/vfx.h"

namespace Zal {

class AssetValidationController : public Engine::Component {
 public:
  void SetEffectShown(bool isShown);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnRequestAsset(AssetType type, const std::string& guid, int32_t index);
  void OnDinoLoaded(bool isSuccess, CreatureType type, const ViewerEvents::Object& creature,
                    const std::string& guid);
  void OnSceneLoaded(const std::vector<Engine::SceneObject*>& roots, const std::string& name);

  void ShowEffect(const ViewerEvents::Object& creature, const CreatureStaticData& species);
  void RemoveEffect();

  bool _isEffectShown = false;
  Engine::Ptr<Vfx> _effect;
  bool _isValidationSequentially = false;  // all creatures, one after the other
  Engine::Listeners _listeners;
};

}  // namespace Zal
