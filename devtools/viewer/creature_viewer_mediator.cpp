#include "devtools/viewer/creature_viewer_mediator.h"

#include "base/toolbox/scene_extensions.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "devtools/viewer/viewer_scenes.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/template.h"

namespace Zal {

void CreatureViewerMediator::OnCreated() {
  _sceneList = ViewerScenes::Define(GetWorld());
  Start(LoadEnvironmentScene(_sceneList.front()));
}

void CreatureViewerMediator::OnEnabled() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _listeners.Add(events.ClickAssetSelectButton, this, &CreatureViewerMediator::OnRequestAsset);
  _listeners.Add(events.SelectMultiAssets, this, &CreatureViewerMediator::OnRequestAssets);
}

void CreatureViewerMediator::OnDisabled() { GetWorld().Get<Engine::RenderSettings>() = {}; }

void CreatureViewerMediator::OnRequestAsset(AssetType type, const std::string& guid, int32_t index) {
  if (type == AssetType::Environment) {
    Start(LoadEnvironmentScene(guid));
    return;
  }
  _currentCreatureScrollIndex = index;
  _isMultipleAssetsRequest = false;
  _pendingRequestAssets.push_back(guid);
}

// The first one stands for no creature.
void CreatureViewerMediator::OnRequestAssets(AssetType type, const std::deque<std::string>& guids) {
  if (type != AssetType::Creature || guids.empty()) return;
  _currentCreatureScrollIndex = 0;
  _isMultipleAssetsRequest = true;
  _pendingRequestAssets = guids;
  _pendingRequestAssets.pop_front();
}

// --- Surroundings

// Whoever asks for another scene meanwhile gets that one alone.
Engine::Routine CreatureViewerMediator::LoadEnvironmentScene(std::string name) {
  const std::string before = std::exchange(_lastLoadedScene, name);
  if (before == name) co_return;
  KeepCreature();
  _creatureTurntable = nullptr;
  if (!before.empty()) co_await GetWorld().Scenes.Unload(before);
  Engine::Scene* const scene = co_await GetWorld().Scenes.Load(name, Engine::LoadMode::Additive);
  if (name != _lastLoadedScene) {
    co_await GetWorld().Scenes.Unload(name);
    co_return;
  }
  InitScene(*scene);
  ViewerEvents::Of(GetWorld()).ViewerSceneLoaded.Raise(scene->Roots(), name);
}

void CreatureViewerMediator::InitScene(Engine::Scene& scene) {
  _creatureTurntable = nullptr;
  for (Engine::SceneObject* const root : scene.Roots())
    if (!_creatureTurntable) _creatureTurntable = Orvex::FindObject(*root, ViewerScenes::PEDESTAL);
  if (_creature) PlaceCreature();
}

// --- The creature

void CreatureViewerMediator::OnFrame() {
  if (_isLoadingCreature || _pendingRequestAssets.empty()) return;
  if (_isMultipleAssetsRequest) _currentCreatureScrollIndex++;
  const std::string guid = _pendingRequestAssets.front();
  _pendingRequestAssets.pop_front();
  InstantiateCreature(guid);
}

void CreatureViewerMediator::InstantiateCreature(const std::string& guid) {
  for (const auto& former : {_creature, _stand})
    if (former) GetWorld().Destroy(*former);
  _creature = _stand = nullptr;
  const auto species = DataManager::Instance().Data.CreatureStaticData.Find(guid);
  _creatureName = species ? species->DevName : "";
  _loadedKind = Kind;
  if (!species) return ViewerEvents::Of(GetWorld()).ViewerDinoRemoved.Raise();
  _isLoadingCreature = true;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::SceneObject>(
      Engine::Ref<Engine::Component>(*this), species->GetCreatureSkinAsset(Kind),
      [this, guid](const Engine::Asset& asset, const std::string&) {
        OnDinoLoaded(asset.As<Engine::SceneObject>(), guid);
      });
}

void CreatureViewerMediator::OnDinoLoaded(const Engine::Ref<Engine::SceneObject>& original,
                                          const std::string& guid) {
  _isLoadingCreature = false;
  if (original) {
    _creature = Engine::Instantiate(*original, &Owner());
    _creature->SetName(CREATURE_MODEL_NAME);
    PlaceCreature();
    LoadStand(*DataManager::Instance().Data.CreatureStaticData.Find(guid));
  }
  ViewerEvents::Of(GetWorld()).ViewerDinoLoaded.Raise(bool(original), Kind, _creature, guid);
}

void CreatureViewerMediator::LoadStand(const CreatureStaticData& species) {
  const auto stand = species.Family()->CharacterSheet()->CharacterSheetNode.GetNoWarning();
  if (!stand) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::SceneObject>(
      Engine::Ref<Engine::Component>(*this), *stand,
      [this, creature = _creature](const Engine::Asset& asset, const std::string&) {
        const auto original = asset.As<Engine::SceneObject>();
        if (!original || !creature || creature != _creature) return;
        _stand = Engine::Instantiate(*original, &Owner());
        PlaceCreature();
      });
}

void CreatureViewerMediator::KeepCreature() {
  for (const auto& kept : {_creature, _stand})
    if (kept) kept->SetParent(&Owner(), Engine::KeepPlace::Local);
}

void CreatureViewerMediator::PlaceCreature() {
  constexpr float ASIDE = 208;  // degrees: it looks past the developer
  KeepCreature();
  if (_creatureTurntable) {
    if (_stand) _stand->SetParent(_creatureTurntable.Get(), Engine::KeepPlace::Local);
    _creature->SetParent(_stand ? _stand.Get() : _creatureTurntable.Get(), Engine::KeepPlace::Local);
  }
  _creature->LocalPosition = {};
  _creature->LocalRotation = Engine::Quaternion::FromEuler(0, ASIDE, 0);
}

}  // namespace Zal
