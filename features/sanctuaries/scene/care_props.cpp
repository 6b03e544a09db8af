// What creatures eat and play with in sanctuaries. Their records name those that each likes, such as "food_fish.object".
#include <cmath>
#include <numbers>

#include "core/setup/setup.h"
#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"
#include "fx/effects/vfx_placement.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

constexpr float CIRCLE = 2 * std::numbers::pi_v<float>;

struct Prop {
  const char* Name;
  void (*Build)(MeshBuilder& builder, const Colour& one, const Colour& other);
  uint32_t One, Other;
};

// Five of them lie on a dish.
void Serve(MeshBuilder& builder, void (*add)(MeshBuilder&, Vector3, float, const Colour&), const Colour& one,
           const Colour& other) {
  builder.AddDisc({0, 0.03f, 0}, 0.5f, Hex(0xB9773F), Hex(0x8A5428), 14);
  for (int i = 0; i < 5; i++) {
    const float angle = CIRCLE * float(i) / 5;
    add(builder, Engine::AtAngle(angle, 0.22f) + Vector3(0, 0.1f, 0), angle, i % 2 ? one : other);
  }
}

void Balls(MeshBuilder& builder, const Colour& one, const Colour& other) {
  Serve(
      builder,
      [](MeshBuilder& all, Vector3 place, float, const Colour& colour) {
        all.AddBall(place, {0.15f, 0.13f, 0.15f}, {Hex(0xFFF0C0), colour}, 7);
      },
      one, other);
}

void Roots(MeshBuilder& builder, const Colour& one, const Colour& other) {
  Serve(
      builder,
      [](MeshBuilder& all, Vector3 place, float angle, const Colour& colour) {
        const Vector3 tip = place + Engine::AtAngle(angle + 0.4f, 0.42f);
        all.AddCone(place, tip, 0.11f, colour, 7);
        all.AddBall(place, {0.08f, 0.08f, 0.08f}, {Hex(0x8FD05A), Hex(0x4E9A4A)}, 5);
      },
      one, other);
}

void Fish(MeshBuilder& builder, const Colour& one, const Colour& other) {
  Serve(
      builder,
      [](MeshBuilder& all, Vector3 place, float angle, const Colour& colour) {
        const Vector3 tail = place + Engine::AtAngle(angle, 0.3f);
        all.AddBall(place, {0.14f, 0.08f, 0.14f}, {Hex(0xF2FCFF), colour}, 8);
        all.AddCone(tail, place, 0.12f, colour, 4);
      },
      one, other);
}

void Leaves(MeshBuilder& builder, const Colour& one, const Colour& other) {
  Serve(
      builder,
      [](MeshBuilder& all, Vector3 place, float angle, const Colour& colour) {
        const Vector3 out = Engine::AtAngle(angle, 0.26f), aside = Engine::AtAngle(angle + CIRCLE / 4, 0.1f);
        const Vector3 middle = place + out * 0.5f + Vector3(0, 0.12f, 0);
        all.AddPlate({place, middle + aside, place + out, middle - aside}, colour);
        all.AddPlate({place, middle - aside, place + out, middle + aside}, colour);
      },
      one, other);
}

void Ball(MeshBuilder& builder, const Colour& one, const Colour& other) {
  builder.AddBall({0.5f, 0.3f, 0}, {0.3f, 0.3f, 0.3f}, {one, other}, 12);
}

void Ring(MeshBuilder& builder, const Colour& one, const Colour& other) {
  constexpr int PIECES = 14;
  for (int i = 0; i < PIECES; i++) {
    const float angle = CIRCLE * float(i) / PIECES;
    builder.AddBall(Vector3(0.5f, 0.42f, 0) + Vector3(std::cos(angle), std::sin(angle), 0) * 0.32f,
                    {0.1f, 0.1f, 0.1f}, i % 2 ? one : other, 6);
  }
}

void Branch(MeshBuilder& builder, const Colour& one, const Colour& other) {
  builder.AddCone({0.1f, 0.08f, 0.1f}, {1.05f, 0.16f, -0.1f}, 0.09f, one, 6);
  builder.AddCone({0.5f, 0.1f, 0}, {0.75f, 0.4f, 0.15f}, 0.05f, one, 5);
  builder.AddBall({0.78f, 0.44f, 0.16f}, {0.13f, 0.1f, 0.13f}, other, 6);
}

// Across the mouth that carries it.
void Stick(MeshBuilder& builder, const Colour& one, const Colour& other) {
  builder.AddCone({-0.42f, 0, 0.05f}, {0.4f, 0.05f, -0.02f}, 0.05f, one, 6);
  builder.AddCone({0.12f, 0.03f, 0}, {0.3f, 0.2f, 0.06f}, 0.03f, one, 5);
  builder.AddBall({0.32f, 0.22f, 0.06f}, {0.1f, 0.07f, 0.1f}, other, 6);
}

void Kite(MeshBuilder& builder, const Colour& one, const Colour& other) {
  builder.AddCone({0.5f, 0, 0}, {0.5f, 0.7f, 0}, 0.03f, Hex(0xC99A62), 5);
  constexpr Vector3 LEFT{0.22f, 0.75f, 0}, TOP{0.5f, 1.1f, 0}, RIGHT{0.78f, 0.75f, 0}, FOOT{0.5f, 0.5f, 0};
  builder.AddPlate({LEFT, TOP, RIGHT, FOOT}, one, other);
}

constexpr Prop PROPS[] = {
    {"food_berries", Balls, 0xD8415A, 0x7A4BC8}, {"food_seeds", Balls, 0xD9A441, 0x8A5A2C},
    {"food_stones", Balls, 0x8FA3B5, 0x5D6B8C},  {"food_honey", Balls, 0xFFB02E, 0xE07A1C},
    {"food_roots", Roots, 0xF08A3C, 0xD8602A},   {"food_fish", Fish, 0x4FB4FF, 0x2F7FB8},
    {"food_leaves", Leaves, 0x7BC95A, 0x4E9A4A}, {"food_moss", Leaves, 0xA6DB6C, 0x6F8F3A},
    {"toy_ball", Ball, 0xFF8A7A, 0x3F86E0},      {"toy_boulder", Ball, 0xD0C8B8, 0x8C8272},
    {"toy_float", Ball, 0xFFFFFF, 0xE8303A},     {"toy_ring", Ring, 0xFFC02E, 0xFF8A3C},
    {"toy_log", Branch, 0x8A6240, 0x8A6240},     {"toy_branch", Stick, 0xA07850, 0x6DB34B},
    {"toy_kite", Kite, 0x4FB4FF, 0xFFE27A},      {"toy_feather", Kite, 0xF6F0FF, 0xC071FF}};

}  // namespace

const Setup CARE_PROPS([](Engine::World& world) {
  for (const Prop& prop : PROPS) {
    world.Get<Engine::Templates>().Define(prop.Name, [&prop](Engine::SceneObject& root) {
      MeshBuilder builder;
      prop.Build(builder, Hex(prop.One), Hex(prop.Other));
      root.AddChild("ModelRoot").Add<Engine::MeshRenderer>().Mesh = builder.Build(prop.Name);
      if (prop.Build != &Stick) return;
      root.LocalPosition = {0, -0.04f, 0.22f};
      root.Add<VfxReparent>().NewParent = "Jaw";
    });
  }
});

}  // namespace Zal
