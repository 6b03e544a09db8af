// A loaded content bundle. It makes each of its assets when it is first asked for, and hands out the same one
// until the asset is unloaded. Main thread only.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/assets/bundle_file.h"
#include "engine/assets/load.h"

namespace Engine {

class Bundle : public Object {
 public:
  // The bundle's scenes become known to World::Scenes, which loads them by name. Those that are known already
  // stay as they are.
  Bundle(World& world, std::string name, BundleContent content);

  const std::string& Name() const { return _name; }
  const std::vector<std::string>& SceneNames() const { return _sceneNames; }

  // At once. None when the bundle has no such asset of this type, or is unloaded.
  Asset LoadNow(const std::string& name, const AssetType& type);
  template <class T>
  auto LoadNow(const std::string& name) {
    return LoadNow(name, AssetType::Of<T>()).template As<T>();
  }

  // Forgets the assets that nobody else refers to, and answers how many. They load anew when they are asked
  // for.
  size_t ForgetUnused();
  // Ends the bundle with all its assets and scenes. What others still hold of it lives on with them.
  void Unload();

 private:
  using Key = std::pair<std::string, std::string>;  // type and name

  World& _world;
  const std::string _name;
  const bool _givesAnyAsset;
  std::map<Key, AssetFacts> _facts;
  std::map<Key, Asset> _loaded;
  std::vector<std::string> _sceneNames, _definedScenes;
  bool _isUnloaded = false;
};

// Loads an asset from a bundle that is loaded, in a later frame.
Load<Asset> LoadLater(const Ptr<Bundle>& bundle, const std::string& name, const AssetType& type);

}  // namespace Engine
