#include "map/world/render/player_figure.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::Skin;
using Engine::Vector3;

namespace {

const Skin JACKET(Hex(0xFFA03C), Hex(0xE06A24)), TROUSERS(Hex(0x3C5C8C), Hex(0x2A4268)), BOOTS(Hex(0x5A4030)),
    FACE(Hex(0xF8CFA4), Hex(0xE8B48A)), HAT(Hex(0x2E6CB4), Hex(0x1F4F8A)), PACK(Hex(0x4FA87A), Hex(0x357C58)),
    HAIR(Hex(0x6B4226));

Engine::Ptr<Engine::Mesh> MakeBody() {
  Engine::MeshBuilder builder;
  builder.AddTube({{{0, 5.4f, 0}, 2, 1.5f},
                   {{0, 7.4f, 0}, 2.5f, 1.8f},
                   {{0, 10, 0}, 2.3f, 1.6f},
                   {{0, 10.8f, 0}, 1, 0.9f}},
                  JACKET);
  builder.AddBall({0, 8.4f, -2.2f}, {1.9f, 2.3f, 1.3f}, PACK, 10);
  builder.AddBall({0, 13.3f, 0}, {2.7f, 2.7f, 2.6f}, FACE);
  builder.AddBall({0, 13.7f, -0.7f}, {2.85f, 2.5f, 2.4f}, HAIR, 10);
  builder.AddBall({0, 15.1f, 0}, {2.9f, 1.7f, 2.9f}, HAT);
  builder.AddTube({{{0, 14.4f, 0.3f}, 4.1f, 4.3f}, {{0, 14.8f, 0.3f}, 3.7f, 3.9f}}, HAT, 14);  // its brim
  for (const float side : {-0.95f, 0.95f})
    builder.AddBall({side, 13.3f, 2.45f}, {0.36f, 0.5f, 0.25f}, Hex(0x25303C), 6);
  return builder.Build("Player");
}

// Hangs down from its joint.
Engine::Ptr<Engine::Mesh> MakeLimb(bool isLeg) {
  Engine::MeshBuilder builder;
  const float length = isLeg ? 4.6f : 4;
  const float width = isLeg ? 0.95f : 0.75f;
  builder.AddTube({{{0, 0.3f, 0}, width, width}, {{0, -length, 0}, width * 0.85f, width * 0.85f}},
                  isLeg ? TROUSERS : JACKET, 8);
  builder.AddBall({0, -length, isLeg ? 0.4f : 0}, {width * 1.05f, width * 0.9f, width * (isLeg ? 1.5f : 1)},
                  isLeg ? BOOTS : FACE, 8);
  return builder.Build(isLeg ? "Leg" : "Arm");
}

}  // namespace

// Houses between him and the camera don't hide him.
void PlayerFigure::Put(Engine::SceneObject& part, Engine::Ptr<Engine::Mesh> mesh) {
  auto& renderer = part.Add<Engine::MeshRenderer>();
  renderer.Mesh = std::move(mesh);
  renderer.SharedMaterials = {_material};
}

void PlayerFigure::OnCreated() {
  constexpr float BEFORE_HOUSES = 45;  // metres
  _material->SetFloat("_Ahead", BEFORE_HOUSES);
  _body = Owner().AddChild("Body");
  Put(*_body, MakeBody());
  constexpr Vector3 JOINTS[] = {{-1.1f, 5.6f, 0}, {1.1f, 5.6f, 0}, {2.5f, 10, 0}, {-2.5f, 10, 0}};
  for (int i = 0; i < 4; i++) {
    _limbs[i] = _body->AddChild(i < 2 ? "Leg" : "Arm");
    _limbs[i]->LocalPosition = JOINTS[i];
    Put(*_limbs[i], MakeLimb(i < 2));
  }
}

// Each arm goes with the leg of the other side.
void PlayerFigure::OnFrame() {
  constexpr float STEPS = 7, SWING = 38, ARMS_APART = 14;
  const Engine::Clock& clock = GetWorld().Clock;
  _stride = Engine::Clamp01(_stride + (IsWalking ? 4 : -4) * clock.Delta());
  const auto phase = float(std::sin(clock.Time() * STEPS));
  for (int i = 0; i < 4; i++) {
    const float swing = (i % 2 ? -phase : phase) * SWING * _stride;
    _limbs[i]->LocalRotation = Engine::Quaternion::FromEuler(swing, 0,
                                                             i < 2    ? 0
                                                             : i == 2 ? ARMS_APART
                                                                      : -ARMS_APART);
  }
  _body->LocalPosition = {0, std::abs(phase) * 0.5f * _stride + 0.1f * phase, 0};
}

}  // namespace Zal
