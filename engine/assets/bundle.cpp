#include "engine/assets/bundle.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/template.h"

namespace Engine {

namespace {

// Templates are copied below a passing object, since a copy without parent would go to the active scene.
void BuildScene(Scene& scene, const std::vector<std::string>& templates) {
  SceneObject& passing = scene.AddRoot("");
  AssetCatalogue& catalogue = scene.GetWorld().Get<AssetCatalogue>();
  for (const std::string& name : templates) {
    Instantiate(*catalogue.Make<SceneObject>(name), &passing).SetParent(nullptr, KeepPlace::Local);
  }
  scene.GetWorld().DestroyNow(passing);
}

Routine LoadInNextFrame(Ptr<Bundle> bundle, std::string name, AssetType type, TaskSource<Asset> done) {
  co_await NextFrame();
  try {
    done.SetResult(bundle->LoadNow(name, type));
  } catch (...) {
    done.SetFailure(std::current_exception());
  }
}

}  // namespace

Bundle::Bundle(World& world, std::string name, BundleContent content)
    : _world(world), _name(std::move(name)), _givesAnyAsset(content.GivesAnyAsset) {
  for (BundledAsset& asset : content.Assets) {
    _facts.insert_or_assign({std::move(asset.Type), std::move(asset.Name)}, std::move(asset.Facts));
  }
  for (BundledScene& scene : content.Scenes) {
    _sceneNames.push_back(scene.Name);
    if (_world.Scenes.IsDefined(scene.Name)) continue;
    _definedScenes.push_back(scene.Name);
    _world.Scenes.Define(
        scene.Name, [templates = std::move(scene.Templates)](Scene& built) { BuildScene(built, templates); });
  }
}

Asset Bundle::LoadNow(const std::string& name, const AssetType& type) {
  const Key key{type.Name(), name};
  const auto known = _loaded.find(key);
  if (known != _loaded.end()) return known->second;
  auto facts = type.IsTemplate() ? _facts.find({"SceneObject", name}) : _facts.find(key);
  if (facts == _facts.end()) facts = _facts.find({"", name});
  if (_isUnloaded || (facts == _facts.end() && !_givesAnyAsset)) return {};
  AssetCatalogue& catalogue = _world.Get<AssetCatalogue>();
  return _loaded[key] = catalogue.Make(name, type, facts == _facts.end() ? AssetFacts() : facts->second);
}

size_t Bundle::ForgetUnused() {
  size_t forgotten = 0, more = 0;
  // Assets may hold others: sprites their textures.
  while ((more = std::erase_if(_loaded, [](const auto& loaded) { return loaded.second.IsUnused(); })) > 0) {
    forgotten += more;
  }
  return forgotten;
}

void Bundle::Unload() {
  _isUnloaded = true;
  _loaded.clear();
  for (const std::string& scene : std::exchange(_definedScenes, {})) _world.Scenes.Undefine(scene);
}

Load<Asset> LoadLater(const Ptr<Bundle>& bundle, const std::string& name, const AssetType& type) {
  const TaskSource<Asset> done;
  Load<Asset> load(done.GetTask());
  World::Current().Routines.Start(LoadInNextFrame(bundle, name, type, done));
  return load;
}

}  // namespace Engine
