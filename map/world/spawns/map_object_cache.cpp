#include "map/world/spawns/map_object_cache.h"

#include "content/bundles/asset_bundle_manager.h"
#include "engine/core/log.h"
#include "engine/scene/template.h"

namespace Zal {

void MapObjectCache::Instantiate(const AssetIdentifier& asset, const SceneObjectRef& parent,
                                 Callback callback) {
  const std::string& name = asset.NameWithinBundle();
  const auto [place, isNew] = _kinds->try_emplace(name);
  if (place->second.IsLoaded) return InstantiateFrom(place->second.Original, {parent, callback});
  place->second.Waiting.push_back({parent, std::move(callback)});
  if (!isNew) return;
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  bundles.AwaitAsset<Engine::SceneObject>(
      bundles, asset, [kinds = std::weak_ptr(_kinds), name](const Engine::Asset& loaded, const std::string&) {
        if (const auto known = kinds.lock()) Finish(*known, name, loaded.As<Engine::SceneObject>());
      });
}

void MapObjectCache::Finish(Kinds& kinds, const std::string& name, const SceneObjectRef& original) {
  const std::vector<Waiting> waiting = std::exchange(kinds[name].Waiting, {});
  if (original) {
    kinds[name].Original = original;
    kinds[name].IsLoaded = true;
    for (const Waiting& request : waiting) InstantiateFrom(original, request);
    return;
  }
  kinds.erase(name);
  const char* message = "Loaded asset is Null";
  for (const Waiting& request : waiting) {
    Answer(request, nullptr, message);
    message = "Loaded asset is Null (was waiting on a copy)";
  }
}

void MapObjectCache::InstantiateFrom(const SceneObjectRef& original, const Waiting& request) {
  if (!request.Parent) return Answer(request, nullptr, "Parent is destroyed might be not in radar");
  Answer(request, Engine::Instantiate(*original, request.Parent.Get()), "");
}

// Others wait for the same model, or are asked for next: one that can't use it leaves them alone.
void MapObjectCache::Answer(const Waiting& request, const SceneObjectRef& instance, const char* message) {
  try {
    request.Call(instance, message);
  } catch (...) {
    Engine::LogMistake(
        "Map", "An object of the map couldn't be set up: " + Engine::Describe(std::current_exception()));
  }
}

}  // namespace Zal
