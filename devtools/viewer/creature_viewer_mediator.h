// The heart of the creature viewer: keeps one creature and its surroundings, loads what the developer picks, one creature
// after the other, and tells the other parts of the viewer.
#pragma once
#include <deque>

#include "content/bundles/asset_bundle_manager.h"
#include "devtools/viewer/viewer_events.h"

namespace Zal {

class CreatureViewerMediator : public Engine::Component {
 public:
  // The creature is known by it.
  static constexpr const char* CREATURE_MODEL_NAME = "ViewerCreature";

  const std::vector<std::string>& SceneList() const { return _sceneList; }
  // As which kind creatures are loaded from now on.
  CreatureType Kind = CreatureType::Lab;
  // While creatures are yet to come.
  bool IsBusy() const { return _isLoadingCreature || !_pendingRequestAssets.empty(); }
  // Where the present creature stands in the list; 0 for none.
  int32_t CurrentIndex() const { return _currentCreatureScrollIndex; }
  // None while nobody is shown.
  const Engine::Ref<Engine::SceneObject>& Creature() const { return _creature; }
  // What was loaded last, for labels; without a name for no creature.
  CreatureType LoadedKind() const { return _loadedKind; }
  const std::string& CreatureName() const { return _creatureName; }
  const std::string& SceneName() const { return _lastLoadedScene; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void OnRequestAsset(AssetType type, const std::string& guid, int32_t index);
  void OnRequestAssets(AssetType type, const std::deque<std::string>& guids);

  Engine::Routine LoadEnvironmentScene(std::string name);
  void InitScene(Engine::Scene& scene);

  void InstantiateCreature(const std::string& guid);
  void OnDinoLoaded(const Engine::Ref<Engine::SceneObject>& original, const std::string& guid);
  // On the pedestal, where there is one. There it is tied to what its family needs, as in the game.
  void PlaceCreature();
  void LoadStand(const CreatureStaticData& species);
  // What stays when the surroundings go.
  void KeepCreature();

  std::vector<std::string> _sceneList;
  std::string _lastLoadedScene, _creatureName;
  CreatureType _loadedKind = CreatureType::Lab;
  Engine::Ref<Engine::SceneObject> _creatureTurntable, _creature, _stand;
  std::deque<std::string> _pendingRequestAssets;
  bool _isMultipleAssetsRequest = false;
  bool _isLoadingCreature = false;
  int32_t _currentCreatureScrollIndex = 0;
};

}  // namespace Zal
