#include "fx/creatures/remains.h"

#include "engine/scene/world.h"
#include "fx/creatures/body_effects.h"

namespace Zal {

namespace {

constexpr float DELAY = 0.15f, LIFE = 1.6f;  // seconds

// Goes as soon as nothing of it is to be seen.
class Remains : public Engine::Component {
  void OnFirstFrame() override { Start(Vanish()); }
  Engine::Routine Vanish() {
    co_await Engine::Seconds(LIFE);
    GetWorld().Destroy(Owner());
  }
};

}  // namespace

void LeaveRemains(const Engine::SceneObject& creature, Engine::SceneObject& place) {
  for (const auto& skin : GetSkinsOf(creature)) {
    if (!skin->Mesh || skin->SharedMaterials.empty()) continue;
    Engine::SceneObject& remains = place.AddChild("Remains");
    auto& image = remains.Add<Engine::SkinnedRenderer>();
    TakePosture(image, *skin);
    remains.Add<VfxDissolveMaterialAnimator>().Prepare({image}, skin->SharedMaterials.front(), DELAY);
    remains.Add<Remains>();
  }
}

}  // namespace Zal
