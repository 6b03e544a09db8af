// The content that links name, loaded.
//
//   image.Sprite = GetObjectSync(creature->IconData);
#pragma once
#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/content.h"

namespace Zal {

// At once, from a bundle that is loaded: a Ref for templates, a Ptr for everything else. None, and a message,
// when the bundle isn't loaded or has no such asset; none for an empty link.
template <class T>
auto GetObjectSync(const AssetLink<T>& link) {
  return AssetBundleManager::Instance().LoadAssetSync<T>(link.GetNoWarning());
}

// Loads the bundle first when it isn't there. None when that fails.
template <class T>
auto GetObject(const AssetLink<T>& link) {
  using Loaded = decltype(Engine::Asset().As<T>());
  Engine::TaskSource<Loaded> done;
  if (const auto asset = link.GetNoWarning()) {
    AssetBundleManager::Instance().LoadAssetAsync<T>(
        *asset, [done](const Engine::Asset& loaded, const std::string&) { done.SetResult(loaded.As<T>()); });
  } else {
    done.SetResult(Loaded());
  }
  return done.GetTask();
}

// For live events to come: how they may refer to content and scenes, once a converter reads it
// (base/liveops/converters.h). The service names each type by its identifier.
struct SceneObjectReference {
  static constexpr std::string_view TYPE_ID = "245C27D6-7DB8-4ECF-A1E0-21B4EFBFBB04";
  std::string guid;
  Engine::Ref<Engine::SceneObject> Get() const;
};
struct SpriteReference {
  static constexpr std::string_view TYPE_ID = "B1D8AE09-004F-4C11-8AAB-A70803F0B886";
  std::string guid;
  Engine::Ptr<Engine::Sprite> Get() const;
};
struct SceneReference {
  static constexpr std::string_view TYPE_ID = "BEF42F6F-5B7F-4EBB-B25A-50CAF96B48D6";
  std::string sceneName;
  const std::string& Get() const { return sceneName; }
};

}  // namespace Zal

template <>
struct Engine::ValueTypeFor<Zal::SceneObjectReference> {
  static constexpr PlainValueType<Zal::SceneObjectReference, ValueKind::Other> TYPE{};
};
template <>
struct Engine::ValueTypeFor<Zal::SpriteReference> {
  static constexpr PlainValueType<Zal::SpriteReference, ValueKind::Other> TYPE{};
};
template <>
struct Engine::ValueTypeFor<Zal::SceneReference> {
  static constexpr PlainValueType<Zal::SceneReference, ValueKind::Other> TYPE{};
};
