// Loads each kind of map object once, however many of them the map has. Main thread only.
#pragma once
#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "data/framework/asset_identifier.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class MapObjectCache {
 public:
  using SceneObjectRef = Engine::Ref<Engine::SceneObject>;
  // Without an object, the message says why.
  using Callback = std::function<void(const SceneObjectRef& instance, const std::string& message)>;

  // Puts a new object below the parent. At once when its kind is there, else as soon as it is. What failed is tried anew when it is next
  // asked for. A callback that throws is logged, and harms no other.
  void Instantiate(const AssetIdentifier& asset, const SceneObjectRef& parent, Callback callback);

 private:
  struct Waiting {
    SceneObjectRef Parent;
    Callback Call;
  };
  struct Kind {
    SceneObjectRef Original;
    bool IsLoaded = false;
    std::vector<Waiting> Waiting;
  };
  using Kinds = std::unordered_map<std::string, Kind>;

  static void InstantiateFrom(const SceneObjectRef& original, const Waiting& request);
  static void Answer(const Waiting& request, const SceneObjectRef& instance, const char* message);
  static void Finish(Kinds& kinds, const std::string& name, const SceneObjectRef& original);

  // Loads may end after the cache.
  std::shared_ptr<Kinds> _kinds = std::make_shared<Kinds>();
};

}  // namespace Zal
