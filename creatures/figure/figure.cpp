#include "creatures/figure/figure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "creatures/figure/figure_model.h"
#include "creatures/figure/figure_states.h"
#include "engine/animation/animator.h"
#include "engine/painter/scenery.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "fx/skins/creature_lod.h"
#include "fx/skins/creature_shaders.h"
#include "fx/skins/daytime_biolum.h"

namespace Zal {

using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float FUR_LENGTH = 0.05f, GLOW = 0.55f;

// Its own, over which effects may lay others.
void Paint(Engine::Material& skin, const FigurePlan& plan) {
  skin.Shader = plan.HasFur ? CreatureShaders::FUR.front() : CreatureShaders::PLAIN;
  if (plan.HasFur) skin.SetFloat("_FurMaxLength", FUR_LENGTH);
  if (plan.Glows) DaytimeBiolum::LetGlow(skin, GLOW);
}

// Creatures are larger than life there.
void LoseDetailFarAway(SceneObject& model, Engine::SkinnedRenderer& skin, Engine::Ptr<Engine::Mesh> coarse,
                       bool hasFur) {
  constexpr float COARSE_FROM = 220, BALD_FROM = 340;  // metres
  const auto hold = [&](const char* name, Engine::Ptr<Engine::Mesh> mesh) -> Engine::SkinnedRenderer& {
    SceneObject& holder = model.AddChild(name);
    holder.SetActive(false);
    auto& held = holder.Add<Engine::SkinnedRenderer>();
    held.Mesh = std::move(mesh);
    held.Bones = skin.Bones;
    return held;
  };
  auto& detail = model.Add<CreatureLOD>();
  detail.SetParts(skin, hold("LOD0", skin.Mesh), hold("LOD1", std::move(coarse)), model, hasFur);
  detail.DistanceLOD1 = COARSE_FROM;
  detail.DistanceLOD2 = BALD_FROM;
}

}  // namespace

SceneObject& AddFigure(SceneObject& parent, const CreatureStaticData& species, FigureLook look,
                       FigureSight sight) {
  return AddFigure(parent, FigurePlan::Of(species, look), species.DevName, sight);
}

SceneObject& AddFigure(SceneObject& parent, const FigurePlan& plan, const std::string& name,
                       FigureSight sight) {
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
  skin.Mesh = MakeFigure(plan, skeleton, name);
  skin.Bones = std::move(bones);
  Paint(skin.Material(), plan);
  if (plan.Glows) skin.Owner().Add<DaytimeBiolum>();
  if (sight == FigureSight::Far) {
    LoseDetailFarAway(model, skin, MakeFigure(plan, skeleton, name, FigureDetail::Coarse), plan.HasFur);
  } else if (plan.HasFur) {
    model.Add<CreatureFurLOD>().SetSkin(skin);
  }
  model.Add<Engine::Animator>().SetController(model.GetWorld().Get<FigureStates>().Of(plan.Posture));
  return model;
}

namespace {

// The body, which reaches beyond the picture, fades out instead of being cut off. Ears and horns are seen to their tips.
void SoftenEdges(Engine::Texture& picture) {
  const float above = 0.04f * float(picture.Height), below = 0.16f * float(picture.Height);
  for (int i = 0; i < picture.Width * picture.Height; i++) {
    const int x = i % picture.Width, y = i / picture.Width;
    const float down =
        Engine::Clamp01(float(y) / float(picture.Height) * 3 - 1.2f);  // from the head to the body
    const float beside = (0.03f + 0.13f * down) * float(picture.Width);
    const float share = Engine::Clamp01(std::min({float(std::min(x, picture.Width - 1 - x)) / beside,
                                                  float(y) / above, float(picture.Height - 1 - y) / below}));
    uint8_t& alpha = picture.Pixels[size_t(i) * 4 + 3];
    alpha = uint8_t(float(alpha) * share * share * (3 - 2 * share));
  }
}

// Seen nearly from the front, as large as its horns and ears let it be.
Engine::Ptr<Engine::Texture> PictureOfHead(const Engine::Mesh& figure, Vector3 head, int size,
                                           const Engine::Material& skin) {
  float top = 0, beside = 0;
  for (size_t i = 0; i < figure.Vertices.size(); i++) {
    if (figure.Bones[i] != int16_t(Bone::Head)) continue;
    top = std::max(top, figure.Vertices[i].Y - head.Y);
    beside = std::max(beside, std::abs(figure.Vertices[i].X - head.X));
  }
  constexpr float NECK = 0.3f, MARGIN = 0.03f, LEAST_HEIGHT = 0.74f,
                  LEAST_SHARE = 0.375f;  // cards write over the neck
  const float height =
      std::max({top + MARGIN + NECK, (top + MARGIN) / (1 - LEAST_SHARE), 1.9f * beside, LEAST_HEIGHT});
  const float above = std::max(top + MARGIN, height / 2 - 0.02f);
  const Vector3 at = head + Vector3(0, above - height / 2, 0), way(0.5f, 0.25f, 1.9f);
  const float fieldOfView = 2 * std::atan(height / 2 / way.Length()) * 180 / std::numbers::pi_v<float>;
  return Engine::PictureOf(figure, at + way, at, fieldOfView, size, skin);
}

}  // namespace

Engine::Ptr<Engine::Sprite> Portraits::Of(const CreatureStaticData& species, FigureLook look) {
  Engine::Ptr<Engine::Sprite>& sprite = _known[int(look)][species.DevName];
  if (sprite) return sprite;
  constexpr int SIZE = 256;
  const FigurePlan plan = FigurePlan::Of(species, look);
  const Skeleton skeleton = Skeleton::Of(plan);
  Engine::Material skin;
  Paint(skin, plan);
  const Engine::Ptr<Engine::Texture> picture =
      PictureOfHead(*MakeFigure(plan, skeleton, species.DevName), skeleton.Head, SIZE, skin);
  SoftenEdges(*picture);
  sprite = Engine::New<Engine::Sprite>(species.DevName, picture, Engine::Rectangle{0, 0, SIZE, SIZE});
  return sprite;
}

}  // namespace Zal
