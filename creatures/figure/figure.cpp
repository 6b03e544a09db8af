#include "creatures/figure/figure.h"

#include <algorithm>

#include "creatures/figure/figure_model.h"
#include "creatures/figure/figure_states.h"
#include "engine/animation/animator.h"
#include "engine/painter/scenery.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector3;

SceneObject& AddFigure(SceneObject& parent, const CreatureStaticData& species, FigureLook look) {
  const FigurePlan plan = FigurePlan::Of(species, look);
  const Skeleton skeleton = Skeleton::Of(plan);
  SceneObject& model = parent.AddChild("ModelRoot");
  model.Tag = "Dino";
  model.LocalScale = Vector3(1, 1, 1) * plan.Size;
  std::vector<Ref<SceneObject>> bones;
  for (int i = 0; i < int(Bone::Count); i++) {
    const Bone bone = Bone(i), above = Skeleton::ParentOf(bone);
    SceneObject& object = (bone == above ? model : *bones[size_t(above)]).AddChild(Skeleton::NameOf(bone));
    object.LocalPosition = skeleton.Places[i] - (bone == above ? Vector3() : skeleton.Places[size_t(above)]);
    bones.push_back(object);
  }
  auto& skin = model.AddChild("Mesh").Add<Engine::SkinnedRenderer>();
  skin.Mesh = MakeFigure(plan, skeleton, species.DevName);
  skin.Bones = std::move(bones);
  skin.Material();  // its own, over which effects may lay others
  model.Add<Engine::Animator>().SetController(model.GetWorld().Get<FigureStates>().Of(plan.Posture));
  return model;
}

namespace {

// The body, which reaches beyond the picture, fades out instead of being cut off.
void SoftenEdges(Engine::Texture& picture) {
  const float margin = 0.08f * float(picture.Width);
  for (int i = 0; i < picture.Width * picture.Height; i++) {
    const int x = i % picture.Width, y = i / picture.Width;
    const int edge = std::min({x, picture.Width - 1 - x, picture.Height - 1 - y});
    const float share = Engine::Clamp01(float(edge) / margin);
    uint8_t& alpha = picture.Pixels[size_t(i) * 4 + 3];
    alpha = uint8_t(float(alpha) * share * share * (3 - 2 * share));
  }
}

}  // namespace

Engine::Ptr<Engine::Sprite> Portraits::Of(const CreatureStaticData& species, FigureLook look) {
  Engine::Ptr<Engine::Sprite>& sprite = _known[int(look)][species.DevName];
  if (sprite) return sprite;
  constexpr int SIZE = 256;
  const FigurePlan plan = FigurePlan::Of(species, look);
  const Skeleton skeleton = Skeleton::Of(plan);
  const Vector3 at = skeleton.Head + Vector3(0, 0.04f, 0);
  const Engine::Ptr<Engine::Texture> picture = Engine::PictureOf(
      *MakeFigure(plan, skeleton, species.DevName), at + Vector3(1.1f, 0.42f, 1.6f), at, 32, SIZE);
  SoftenEdges(*picture);
  sprite = Engine::New<Engine::Sprite>(species.DevName, picture, Engine::Rectangle{0, 0, SIZE, SIZE});
  return sprite;
}

}  // namespace Zal
