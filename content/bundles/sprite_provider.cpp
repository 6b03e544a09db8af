#include "content/bundles/sprite_provider.h"

#include "content/bundles/asset_bundle_manager.h"

namespace Zal {

void SpriteProvider::GetSprite(const std::optional<AssetIdentifier>& wanted, Callback callback) {
  if (!wanted) return callback(nullptr);
  const AssetIdentifier& asset = *wanted;
  const auto loaded = _shared->Loaded.find(asset);
  if (loaded != _shared->Loaded.end()) return callback(loaded->second);
  std::vector<Callback>& waiting = _shared->Waiting[asset];
  waiting.push_back(std::move(callback));
  if (waiting.size() > 1) return;

  AssetBundleManager::Instance().LoadAssetAsync<Engine::Sprite>(
      asset, [shared = _shared, asset = *wanted](const Engine::Asset& result, const std::string& name) {
        const Engine::Ptr<Engine::Sprite> sprite = result.As<Engine::Sprite>();
        if (sprite) {
          shared->Loaded[asset] = sprite;
        } else {
          LogWrapper::LogAssertion(
              "Failed to load " + name +
              ". The sprite is already downloading or there is another problem downloading it.");
        }
        const auto callbacks = std::move(shared->Waiting[asset]);
        shared->Waiting.erase(asset);
        for (const Callback& callback : callbacks) callback(sprite);
      });
}

}  // namespace Zal
