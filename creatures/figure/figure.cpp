#include "creatures/figure/figure.h"

#include "engine/painter/scenery.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Lerp;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;
using Ring = MeshBuilder::Ring;

const Colour IVORY{0.97f, 0.93f, 0.8f, 1}, DARK{0.09f, 0.08f, 0.12f, 1}, WHITE{1, 1, 1, 1};

// The places that everything else is fixed to.
struct Bones {
  std::vector<Ring> Spine;  // from the tip of the tail to the back of the head
  size_t Hip, Chest;        // of the spine's rings
  Vector3 Head;
  float Leg;  // the height of the hips
};

Bones BonesOf(const FigurePlan& plan) {
  const float b = plan.Bulk;
  switch (plan.Posture) {
    case Posture::Stands:
      return {{{{0, 0.78f, -1.1f}, 0.02f, 0.02f},
               {{0, 0.66f, -0.72f}, 0.07f, 0.07f},
               {{0, 0.62f, -0.32f}, 0.17f * b, 0.18f * b},
               {{0, 0.66f, 0}, 0.24f * b, 0.27f * b},
               {{0, 0.84f, 0.24f}, 0.2f * b, 0.22f * b},
               {{0, 1.08f, 0.36f}, 0.12f, 0.13f},
               {{0, 1.22f, 0.44f}, 0.13f, 0.13f}},
              3,
              4,
              {0, 1.27f, 0.54f},
              0.6f};
    case Posture::Flies:
      return {{{{0, 0.92f, -1}, 0.015f, 0.015f},
               {{0, 0.98f, -0.6f}, 0.05f, 0.05f},
               {{0, 1, -0.25f}, 0.13f * b, 0.14f * b},
               {{0, 1.02f, 0.08f}, 0.18f * b, 0.19f * b},
               {{0, 1.12f, 0.36f}, 0.1f, 0.11f},
               {{0, 1.25f, 0.52f}, 0.1f, 0.1f}},
              2,
              3,
              {0, 1.3f, 0.62f},
              0.9f};
    case Posture::Crawls:
      return {{{{0, 0.2f, -1.3f}, 0.02f, 0.03f},
               {{0, 0.24f, -0.85f}, 0.08f, 0.11f},
               {{0, 0.3f, -0.4f}, 0.18f * b, 0.18f * b},
               {{0, 0.33f, 0}, 0.24f * b, 0.21f * b},
               {{0, 0.36f, 0.36f}, 0.22f * b, 0.19f * b},
               {{0, 0.42f, 0.58f}, 0.17f, 0.16f}},
              2,
              4,
              {0, 0.45f, 0.72f},
              0.28f};
    case Posture::Walks:
      break;
  }
  return {{{{0, 0.5f, -1.05f}, 0.02f, 0.02f},
           {{0, 0.62f, -0.74f}, 0.06f, 0.06f},
           {{0, 0.68f, -0.42f}, 0.2f * b, 0.22f * b},
           {{0, 0.66f, -0.05f}, 0.26f * b, 0.27f * b},
           {{0, 0.7f, 0.32f}, 0.23f * b, 0.26f * b},
           {{0, 0.86f, 0.56f}, 0.15f, 0.17f},
           {{0, 0.96f, 0.7f}, 0.15f, 0.15f}},
          2,
          4,
          {0, 1, 0.8f},
          0.56f};
}

class Figure {
 public:
  explicit Figure(const FigurePlan& plan)
      : _plan(plan), _bones(BonesOf(plan)), _skin(plan.Back, plan.Belly) {}

  Engine::Ptr<Engine::Mesh> Make(const std::string& name) {
    _builder.AddTube(_bones.Spine, _skin, 16);
    AddHead();
    AddLegs();
    AddMarkings();
    if (_plan.Posture == Posture::Flies) AddWings();
    if (_plan.HasHorns) AddHorns();
    if (_plan.HasTusks) AddTusks();
    if (_plan.HasEars) AddEars();
    if (_plan.HasQuills) AddAlongBack(0.17f, 0.035f, _plan.Accent);
    if (_plan.HasPlates) AddAlongBack(0.14f, 0.09f, Lerp(_plan.Back, DARK, 0.35f));
    if (_plan.HasFins) AddFins();
    if (_plan.HasMoss) AddMoss();
    Engine::Ptr<Engine::Mesh> mesh = _builder.Build(name);
    for (Vector3& place : mesh->Vertices) place = place * _plan.Size;
    return mesh;
  }

 private:
  // Limbs come in pairs.
  template <class Add>
  static void OnBothSides(Add add) {
    for (const float side : {-1.0f, 1.0f})
      add([side](float x, float y, float z) { return Vector3(x * side, y, z); });
  }
  Vector3 FromHead(Vector3 way) const { return _bones.Head + way; }

  void AddHead() {
    const float jaw = _plan.HasJaw ? 1.35f : 1;
    _builder.AddBall(_bones.Head, {0.19f, 0.17f, 0.2f}, _skin, 16);
    _builder.AddTube({{FromHead({0, -0.01f, 0.08f}), 0.15f, 0.12f},
                      {FromHead({0, -0.03f, 0.2f * jaw}), 0.12f * jaw, 0.09f},
                      {FromHead({0, -0.04f, 0.32f * jaw}), 0.08f * jaw, 0.06f},
                      {FromHead({0, -0.045f, 0.355f * jaw}), 0.03f, 0.025f}},
                     _skin, 14);
    OnBothSides([&](auto at) {
      _builder.AddBall(_bones.Head + at(0.122f, 0.06f, 0.1f), {0.048f, 0.058f, 0.055f}, WHITE, 10);
      _builder.AddBall(_bones.Head + at(0.15f, 0.062f, 0.125f), {0.026f, 0.036f, 0.034f}, DARK, 8);
      _builder.AddBall(_bones.Head + at(0.04f, 0, 0.34f * jaw), {0.014f, 0.012f, 0.012f}, DARK, 6);
      if (!_plan.HasJaw) return;
      for (int i = 0; i < 3; i++) {
        const Vector3 gum = _bones.Head + at(0.1f - 0.015f * i, -0.08f, 0.24f + 0.07f * i);
        _builder.AddCone(gum, gum + Vector3(0, -0.07f, 0), 0.022f, IVORY, 5);
      }
    });
    if (!_plan.HasJaw) return;
    _builder.AddTube({{FromHead({0, -0.12f, 0}), 0.12f, 0.06f},
                      {FromHead({0, -0.17f, 0.2f}), 0.11f, 0.045f},
                      {FromHead({0, -0.16f, 0.38f}), 0.05f, 0.03f}},
                     Lerp(_plan.Belly, DARK, 0.12f), 12);
  }

  void AddLegs() {
    const bool isUpright = _plan.Posture == Posture::Stands;
    const float thick = _plan.Posture == Posture::Flies ? 0.045f
                        : isUpright                     ? 0.12f
                                                        : 0.085f * std::sqrt(_plan.Bulk);
    const auto leg = [&](const Ring& from, float forward, float thickness) {
      const float out = from.Width * (_plan.Posture == Posture::Crawls ? 1.35f : 0.72f);
      const float ground = _plan.Posture == Posture::Flies ? _bones.Leg - 0.2f : 0;
      const float knee = (_bones.Leg + ground) / 2, z = from.Middle.Z + forward;
      const Skin skin(_plan.Back, Lerp(_plan.Back, DARK, 0.25f));
      OnBothSides([&](auto at) {
        _builder.AddTube(
            {{at(out * 0.9f, _bones.Leg + 0.04f, z), thickness * 1.35f, thickness * 1.5f},
             {at(out, knee, z + (isUpright ? 0.09f : 0.02f)), thickness * 0.8f, thickness * 0.85f},
             {at(out, ground + 0.06f, z - (isUpright ? 0.06f : 0)), thickness * 0.6f, thickness * 0.65f}},
            skin, 10);
        _builder.AddBall(at(out, ground + 0.045f, z + 0.04f), {thickness * 0.85f, 0.05f, thickness * 1.3f},
                         skin, 10);
      });
    };
    leg(_bones.Spine[_bones.Hip], isUpright ? 0 : -0.02f, thick);
    if (!isUpright) return leg(_bones.Spine[_bones.Chest], 0.02f, thick);
    const Ring& chest = _bones.Spine[_bones.Chest];
    OnBothSides([&](auto at) {
      const Vector3 elbow = chest.Middle + at(chest.Width + 0.03f, -0.14f, 0.06f);
      _builder.AddTube({{chest.Middle + at(chest.Width * 0.85f, 0, 0.04f), 0.05f, 0.05f},
                        {elbow, 0.04f, 0.04f},
                        {elbow + Vector3(0, 0, 0.14f), 0.03f, 0.03f}},
                       _skin, 8);
    });
  }

  // Spots along the flanks, half sunk in.
  void AddMarkings() {
    const Colour spot = Lerp(_plan.Back, _plan.Accent, 0.65f);
    for (size_t i = _bones.Hip - 1; i <= _bones.Chest; i++) {
      const Ring &here = _bones.Spine[i], &next = _bones.Spine[i + 1];
      for (const float share : {0.1f, 0.6f}) {
        const Vector3 middle = Lerp(here.Middle, next.Middle, share);
        const float width = Lerp(here.Width, next.Width, share),
                    height = Lerp(here.Height, next.Height, share);
        OnBothSides([&](auto at) {
          _builder.AddBall(middle + at(width * 0.8f, height * 0.58f, 0),
                           {width * 0.2f, height * 0.16f, 0.055f}, spot, 8);
        });
      }
    }
  }

  void AddWings() {
    const Vector3 root = _bones.Spine[_bones.Chest].Middle;
    OnBothSides([&](auto at) {
      const Vector3 shoulder = root + at(0.1f, 0.12f, 0.12f), bend = root + at(0.62f, 0.48f, 0.16f);
      const Vector3 tip = root + at(1.25f, 0.34f, -0.12f);
      _builder.AddTube({{shoulder, 0.05f, 0.05f}, {bend, 0.035f, 0.035f}, {tip, 0.01f, 0.01f}}, _skin, 8);
      const Colour edge = Lerp(_plan.Accent, _plan.Back, 0.2f);
      _builder.AddPlate({bend, tip, root + at(0.98f, 0.12f, -0.42f), root + at(0.66f, 0.14f, -0.34f)},
                        _plan.Back, edge);
      _builder.AddPlate({bend, root + at(0.66f, 0.14f, -0.34f), root + at(0.36f, 0.06f, -0.46f),
                         root + at(0.08f, 0.06f, -0.3f), shoulder},
                        _plan.Back, edge);
    });
  }

  void AddHorns() {
    const float length = 0.8f + 0.4f * _plan.Bulk;
    OnBothSides([&](auto at) {
      _builder.AddTube({{_bones.Head + at(0.08f, 0.13f, -0.02f), 0.045f, 0.045f},
                        {_bones.Head + at(0.19f, 0.13f + 0.17f * length, -0.08f), 0.034f, 0.034f},
                        {_bones.Head + at(0.2f, 0.13f + 0.34f * length, 0.04f), 0.006f, 0.006f}},
                       {Lerp(_plan.Accent, IVORY, 0.4f), _plan.Accent}, 8);
    });
  }

  void AddTusks() {
    OnBothSides([&](auto at) {
      _builder.AddTube({{_bones.Head + at(0.09f, -0.08f, 0.22f), 0.034f, 0.034f},
                        {_bones.Head + at(0.15f, -0.06f, 0.38f), 0.028f, 0.028f},
                        {_bones.Head + at(0.14f, 0.1f, 0.48f), 0.005f, 0.005f}},
                       IVORY, 8);
    });
  }

  void AddEars() {
    OnBothSides([&](auto at) {
      _builder.AddTube({{_bones.Head + at(0.1f, 0.1f, -0.04f), 0.03f, 0.02f},
                        {_bones.Head + at(0.17f, 0.32f, -0.12f), 0.075f, 0.02f},
                        {_bones.Head + at(0.2f, 0.56f, -0.28f), 0.01f, 0.01f}},
                       {_plan.Back, _plan.Accent}, 8);
    });
  }

  // Spikes from the neck to the tail, which get smaller towards both ends.
  void AddAlongBack(float length, float thickness, const Colour& colour) {
    const std::vector<Ring>& spine = _bones.Spine;
    const float last = float(spine.size() - 2);
    for (float place = 1.2f; place < last; place += 0.24f) {
      const size_t i = size_t(place);
      const Vector3 middle = Lerp(spine[i].Middle, spine[i + 1].Middle, place - i);
      const float width = Lerp(spine[i].Width, spine[i + 1].Width, place - i);
      const float height = Lerp(spine[i].Height, spine[i + 1].Height, place - i);
      const float size = 0.5f + 0.9f * std::sin((place - 1) / (last - 1) * 3.1f);
      for (const float side : {-0.6f, 0.0f, 0.6f}) {
        const Vector3 out(side, std::sqrt(1 - side * side), 0);
        const Vector3 foot = middle + Vector3(out.X * width, out.Y * height, 0) * 0.94f;
        _builder.AddCone(foot, foot + (out + Vector3(0, 0, -0.55f)) * (length * size), thickness * size,
                         {colour, Lerp(colour, DARK, 0.3f)}, 5);
      }
    }
  }

  void AddFins() {
    const Ring &hip = _bones.Spine[_bones.Hip], &chest = _bones.Spine[_bones.Chest];
    const Vector3 tail = _bones.Spine.front().Middle;
    const Colour edge = _plan.Accent;
    const Vector3 front = chest.Middle + Vector3(0, chest.Height * 0.9f, 0),
                  back = hip.Middle + Vector3(0, hip.Height * 0.9f, 0);
    _builder.AddPlate({front, Lerp(front, back, 0.35f) + Vector3(0, 0.26f, 0),
                       Lerp(front, back, 0.8f) + Vector3(0, 0.2f, -0.06f), back},
                      _plan.Back, edge);
    _builder.AddPlate({tail + Vector3(0, 0, 0.24f), tail + Vector3(0, 0.3f, -0.14f),
                       tail + Vector3(0, 0.04f, 0), tail + Vector3(0, -0.16f, -0.1f)},
                      _plan.Back, edge);
    OnBothSides([&](auto at) {
      _builder.AddPlate({_bones.Head + at(0.15f, 0, -0.04f), _bones.Head + at(0.36f, 0.17f, -0.18f),
                         _bones.Head + at(0.38f, -0.02f, -0.22f), _bones.Head + at(0.26f, -0.14f, -0.16f)},
                        _plan.Back, edge);
    });
  }

  void AddMoss() {
    const Colour leaf{0.42f, 0.66f, 0.26f, 1};
    for (size_t i = _bones.Hip; i <= _bones.Chest; i++) {
      const Ring& ring = _bones.Spine[i];
      for (const float side : {-0.5f, 0.05f, 0.55f}) {
        const float size = 0.8f + 0.35f * std::sin(float(i) * 2.1f + side * 5);
        const Vector3 place =
            ring.Middle +
            Vector3(side * ring.Width, ring.Height * (1 - side * side * 0.6f) * 0.92f, side * 0.12f);
        _builder.AddBall(place, {0.13f * size, 0.075f * size, 0.15f * size}, {Lerp(leaf, WHITE, 0.15f), leaf},
                         8);
        _builder.AddBall(place + Vector3(0.03f, 0.07f * size, 0.03f), {0.025f, 0.02f, 0.025f}, _plan.Accent,
                         6);
      }
    }
  }

  const FigurePlan& _plan;
  const Bones _bones;
  const Skin _skin;
  MeshBuilder _builder;
};

}  // namespace

Engine::Ptr<Engine::Mesh> MakeFigure(const FigurePlan& plan, const std::string& name) {
  return Figure(plan).Make(name);
}

Engine::Ptr<Engine::Sprite> Portraits::Of(const CreatureStaticData& species) {
  Engine::Ptr<Engine::Sprite>& sprite = _known[species.DevName];
  if (sprite) return sprite;
  constexpr int SIZE = 256;
  const FigurePlan plan = FigurePlan::Of(species);
  const Vector3 at = (BonesOf(plan).Head + Vector3(0, 0.02f, 0.02f)) * plan.Size;
  const Vector3 from = at + Vector3(1.15f, 0.42f, 1.5f) * plan.Size;
  const Engine::Ptr<Engine::Texture> picture =
      Engine::PictureOf(*MakeFigure(plan, species.DevName), from, at, 32, SIZE);
  sprite = Engine::New<Engine::Sprite>(species.DevName, picture, Engine::Rectangle{0, 0, SIZE, SIZE});
  return sprite;
}

}  // namespace Zal
