#include "fx/effects/effect_shapes.h"

#include <numbers>

#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal::EffectShapes {

using Engine::Colour;
using Engine::MeshBuilder;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr const char* PARTS[] = {"One", "Two", "Three", "Four"};
constexpr float CIRCLE = 2 * std::numbers::pi_v<float>;
constexpr Colour WHITE{1.7f, 1.7f, 1.6f, 1};

// Where several begin that rise.
constexpr Vector3 RISING[] = {{-0.35f, 0, 0}, {0.3f, 0.1f, 0}, {0, 0.3f, 0}, {0.55f, -0.1f, 0}};

Vector3 OnCircle(float turns, float radius) {
  return {std::sin(turns * CIRCLE) * radius, std::cos(turns * CIRCLE) * radius, 0};
}

SceneObject& AddPart(SceneObject& all, Vector3 place, const Engine::Ptr<Engine::Mesh>& mesh) {
  SceneObject& part = all.AddChild(PARTS[all.ChildCount() % std::size(PARTS)]);
  part.LocalPosition = place;
  part.Add<Engine::MeshRenderer>().Mesh = mesh;
  return part;
}
void AddPart(SceneObject& all, Vector3 place, MeshBuilder& shape) {
  AddPart(all, place, shape.Build("Part"));
}

// Bright in its middle.
void DrawStar(MeshBuilder& shape, int points, float outer, float inner, const Colour& colour) {
  std::vector<Vector3> corners{{}};
  for (int i = 0; i <= points * 2; i++)
    corners.push_back(
        OnCircle(static_cast<float>(i) / static_cast<float>(points * 2), i % 2 ? inner : outer));
  shape.AddPlate(corners, WHITE, colour);
}

// A band around a circle, from a share of it to another one, with this width in its middle.
void DrawArc(MeshBuilder& shape, float from, float to, float radius, float width, const Colour& colour) {
  constexpr int STEPS = 36;
  const auto edge = [&](int step, float side) {
    const float share = static_cast<float>(step) / STEPS;
    const float swelling = to - from >= 1 ? 1 : std::sin(share * std::numbers::pi_v<float>);
    return OnCircle(from + (to - from) * share, radius + side * width * swelling / 2);
  };
  for (int i = 0; i < STEPS; i++)
    shape.AddPlate({edge(i, -1), edge(i, 1), edge(i + 1, 1), edge(i + 1, -1)}, colour);
}

// The same, level.
void DrawHoop(MeshBuilder& shape, float radius, float height, const Colour& colour) {
  constexpr int STEPS = 20;
  for (int i = 0; i < STEPS; i++) {
    const Vector3 from = OnCircle(static_cast<float>(i) / STEPS, radius);
    const Vector3 to = OnCircle(static_cast<float>(i + 1) / STEPS, radius);
    shape.AddPlate({{from.X, 0, from.Y}, {to.X, 0, to.Y}, {to.X, height, to.Y}, {from.X, height, from.Y}},
                   colour);
  }
}

void DrawBar(MeshBuilder& shape, float left, float bottom, float right, float top, const Colour& colour) {
  shape.AddPlate({{left, bottom, 0}, {right, bottom, 0}, {right, top, 0}, {left, top, 0}}, colour);
}

// What spreads far around a body is seen whole, also where it would sink into the ground.
void RaiseAboveGround(SceneObject& all) {
  constexpr float METRES = 4;
  for (const auto& part : all.GetAllBelow<Engine::MeshRenderer>(Engine::Search::All))
    part->Material().SetFloat("_Ahead", METRES);
}

void AddArrows(SceneObject& all, float direction, const Colour& colour) {
  for (const float side : {-1.0f, 1.0f}) {
    MeshBuilder arrow;
    arrow.AddPlate({{0, 0.28f * direction, 0}, {-0.2f, 0.03f * direction, 0}, {0.2f, 0.03f * direction, 0}},
                   WHITE, colour);
    DrawBar(arrow, -0.08f, -0.2f * direction, 0.08f, 0.04f * direction, colour);
    AddPart(all, {side * 0.2f, side * 0.12f, 0}, arrow);
  }
}

}  // namespace

void AddSlashes(SceneObject& all, const Colour& colour) {
  for (const float distance : {-0.22f, 0.0f, 0.22f}) {
    MeshBuilder slash;
    DrawArc(slash, 0.08f, 0.42f, 0.75f, 0.13f, distance == 0 ? WHITE : colour);
    AddPart(all, {-0.6f + distance, 0, 0}, slash);
  }
}

// The ring comes first, since it runs outwards on its own.
void AddBurst(SceneObject& all, const Colour& colour) {
  MeshBuilder ring, burst;
  DrawArc(ring, 0, 1, 0.5f, 0.05f, WHITE);
  DrawStar(burst, 8, 0.5f, 0.2f, colour);
  AddPart(all, {}, ring);
  AddPart(all, {}, burst);
  RaiseAboveGround(all);
}

void AddLargeBurst(SceneObject& all, const Colour& colour) {
  MeshBuilder back, front, ring;
  DrawStar(back, 12, 0.56f, 0.26f, colour);
  DrawStar(front, 8, 0.33f, 0.14f, {1.7f, 1.5f, 0.5f, 1});
  DrawArc(ring, 0, 1, 0.6f, 0.05f, WHITE);
  AddPart(all, {}, ring);
  AddPart(all, {}, back);
  AddPart(all, {0, 0, 0.05f}, front);
  RaiseAboveGround(all);
}

void AddPluses(SceneObject& all, const Colour& colour) {
  for (const Vector3 place : RISING) {
    MeshBuilder plus;
    DrawBar(plus, -0.16f, -0.05f, 0.16f, 0.05f, colour);
    DrawBar(plus, -0.05f, -0.16f, 0.05f, 0.16f, colour);
    AddPart(all, place, plus);
  }
}

void AddHearts(SceneObject& all, const Colour& colour) {
  for (const Vector3 place : RISING) {
    std::vector<Vector3> corners{{}};
    for (int i = 0; i <= 24; i++) {
      const float turn = CIRCLE * static_cast<float>(i) / 24, side = std::sin(turn);
      const float up =
          13 * std::cos(turn) - 5 * std::cos(2 * turn) - 2 * std::cos(3 * turn) - std::cos(4 * turn);
      corners.push_back({0.16f * side * side * side, 0.01f * up, 0});
    }
    MeshBuilder heart;
    heart.AddPlate(corners, WHITE, colour);
    AddPart(all, place, heart);
  }
}

void AddUpArrows(SceneObject& all, const Colour& colour) { AddArrows(all, 1, colour); }
void AddDownArrows(SceneObject& all, const Colour& colour) { AddArrows(all, -1, colour); }

void AddBolt(SceneObject& all, const Colour& colour) {
  MeshBuilder bolt;
  bolt.AddPlate({{0.1f, 0.5f, 0}, {-0.2f, -0.05f, 0}, {0.06f, 0, 0}}, WHITE, colour);
  bolt.AddPlate({{-0.1f, -0.5f, 0}, {0.2f, 0.05f, 0}, {-0.06f, 0, 0}}, WHITE, colour);
  AddPart(all, {}, bolt);
}

void AddExclamation(SceneObject& all, const Colour& colour) {
  MeshBuilder mark;
  mark.AddPlate({{-0.09f, 0.32f, 0}, {0.09f, 0.32f, 0}, {0.04f, -0.02f, 0}, {-0.04f, -0.02f, 0}}, colour);
  DrawBar(mark, -0.055f, -0.17f, 0.055f, -0.07f, colour);
  AddPart(all, {}, mark);
}

void AddTarget(SceneObject& all, const Colour& colour) {
  MeshBuilder target;
  DrawArc(target, 0, 1, 0.34f, 0.06f, colour);
  for (const float side : {-1.0f, 1.0f}) {
    DrawBar(target, -0.03f, side * 0.26f, 0.03f, side * 0.48f, colour);
    DrawBar(target, side * 0.26f, -0.03f, side * 0.48f, 0.03f, colour);
  }
  AddPart(all, {}, target);
}

void AddCross(SceneObject& all, const Colour& colour) {
  MeshBuilder cross;
  DrawArc(cross, 0, 1, 0.24f, 0.07f, colour);
  cross.AddPlate({{-0.2f, -0.14f, 0}, {-0.14f, -0.2f, 0}, {0.2f, 0.14f, 0}, {0.14f, 0.2f, 0}}, colour);
  AddPart(all, {}, cross);
}

void AddBlotches(SceneObject& all, const Colour& colour) {
  struct Spot {
    float X, Y, Radius;
  };
  // A drop that has burst, and what runs down from it.
  constexpr Spot SPOTS[] = {{0, 0, 0.26f},        {0.22f, 0.14f, 0.15f}, {-0.21f, 0.1f, 0.13f},
                            {0.1f, -0.2f, 0.14f}, {0.43f, 0.3f, 0.06f},  {-0.4f, -0.12f, 0.07f},
                            {0.1f, -0.75f, 0.07f}};
  MeshBuilder blotch;
  for (const Spot& spot : SPOTS) {
    std::vector<Vector3> corners;
    for (int i = 0; i < 16; i++)
      corners.push_back(Vector3(spot.X, spot.Y, 0) + OnCircle(static_cast<float>(i) / 16, spot.Radius));
    blotch.AddPlate(corners, colour);
  }
  blotch.AddPlate({{0.16f, -0.2f, 0}, {0.1f, -0.7f, 0}, {0.04f, -0.2f, 0}}, colour);
  const auto mesh = blotch.Build("Blotch");
  for (const Vector3 place :
       {Vector3(-0.13f, 0.19f, 1.5f), {0.15f, 0.1f, 1.5f}, {-0.16f, -0.08f, 1.5f}, {0.09f, 0.25f, 1.5f}}) {
    SceneObject& part = AddPart(all, place, mesh);
    part.LocalScale = Vector3(place.X < 0 ? -0.035f : 0.035f, 0.035f, 0.035f);
  }
}

// Light that fades outwards.
void AddRays(SceneObject& all, const Colour& colour) {
  constexpr int RAYS = 11;
  constexpr float LENGTH = 2.4f, WIDTH = 0.45f;  // of the room that each has
  MeshBuilder rays;
  for (int i = 0; i < RAYS; i++) {
    const auto start = static_cast<float>(i);
    rays.AddPlate({{}, OnCircle(start / RAYS, LENGTH), OnCircle((start + WIDTH) / RAYS, LENGTH)}, colour,
                  colour.WithAlpha(0));
  }
  AddPart(all, {}, rays);
}

void AddStars(SceneObject& all, const Colour& colour) {
  for (int i = 0; i < 4; i++) {
    // A quarter turned from one to the next, so that two can be seen from any side.
    MeshBuilder star;
    DrawStar(star, 5, 0.15f, 0.065f, colour);
    const Vector3 place = OnCircle(static_cast<float>(i) / 4, 0.42f);
    AddPart(all, {place.X, 0, place.Y}, star);
    all.Children().back()->LocalRotation = Engine::Quaternion::FromEuler(0, static_cast<float>(i) * 90, 0);
  }
}

void AddDrops(SceneObject& all, const Colour& colour) {
  for (const Vector3 place :
       {Vector3(-0.38f, 0, 0.2f), {0.38f, 0.05f, -0.2f}, {0, 0.1f, 0.5f}, {0.05f, 0, -0.5f}}) {
    MeshBuilder drop;
    drop.AddBall({}, {0.1f, 0.1f, 0.1f}, colour, 8);
    drop.AddCone({0, 0.04f, 0}, {0, 0.27f, 0}, 0.088f, colour, 8);
    AddPart(all, place, drop);
  }
}

void AddBubbles(SceneObject& all, const Colour& colour) {
  for (const Vector3 place :
       {Vector3(-0.4f, 0, 0.3f), {0.42f, 0.1f, 0.2f}, {0.05f, 0.15f, 0.5f}, {0.15f, 0, -0.4f}}) {
    MeshBuilder bubble;
    bubble.AddBall({}, {0.11f, 0.11f, 0.11f}, colour, 8);
    AddPart(all, place, bubble);
  }
}

void AddCrumbs(SceneObject& all, const Colour& colour) {
  for (const Vector3 place :
       {Vector3(-0.2f, 0.2f, 0.1f), {0.18f, 0.2f, 0.15f}, {0.02f, 0.2f, -0.2f}, {0.1f, 0.2f, 0.25f}}) {
    MeshBuilder crumb;
    crumb.AddBall({}, {0.045f, 0.04f, 0.045f}, colour, 5);
    AddPart(all, place, crumb);
  }
}

void AddDome(SceneObject& all, const Colour& colour) {
  MeshBuilder dome, rim;
  dome.AddBall({}, {1.05f, 0.95f, 1.05f}, colour, 16);
  DrawHoop(rim, 1.06f, 0.05f, colour.WithAlpha(1));
  AddPart(all, {}, dome);
  AddPart(all, {}, rim);
}

void AddRing(SceneObject& all, const Colour& colour) {
  MeshBuilder ring;
  DrawHoop(ring, 0.8f, 0.1f, colour);
  AddPart(all, {}, ring);
}

void AddRings(SceneObject& all, const Colour& colour) {
  for (int i = 0; i < 3; i++) AddRing(all, colour);
}

void AddShackles(SceneObject& all, const Colour& colour) {
  for (const float tilt : {-14.0f, 14.0f}) {
    MeshBuilder shackle;
    DrawHoop(shackle, 0.75f, 0.09f, colour);
    AddPart(all, {0, 0.25f, 0}, shackle);
    all.Children().back()->LocalRotation = Engine::Quaternion::FromEuler(tilt, 0, tilt);
  }
}

}  // namespace Zal::EffectShapes
