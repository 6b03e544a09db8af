#include "content/bundles/asset_references.h"

#include "engine/rendering/sprite.h"

namespace Zal {

Engine::Ref<Engine::SceneObject> SceneObjectReference::Get() const {
  return GetObjectSync(TemplateLink(guid));
}

Engine::Ptr<Engine::Sprite> SpriteReference::Get() const { return GetObjectSync(ImageLink(guid)); }

}  // namespace Zal
