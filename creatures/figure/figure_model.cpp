#include "creatures/figure/figure_model.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Lerp;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;
using Ring = MeshBuilder::Ring;

const Colour IVORY{0.97f, 0.93f, 0.8f, 1}, DARK{0.09f, 0.08f, 0.12f, 1}, WHITE{1, 1, 1, 1};

// Limbs come in pairs: the left one, and its mirror image, whose bone is the next one.
struct Side {
  float Sign;
  Vector3 operator()(Vector3 left) const { return {left.X * Sign, left.Y, left.Z}; }
  Vector3 operator()(float out, float up, float forward) const { return {-out * Sign, up, forward}; }
  int operator()(Bone left) const { return int(left) + (Sign < 0); }
};
constexpr Side SIDES[] = {{1}, {-1}};
constexpr Vector3 HEAD(0.235f, 0.215f, 0.22f);  // half as wide, as high and as long
constexpr Vector3 EYE(-0.13f, 0.05f, 0.15f);    // the left one, from the middle of the head

// Its solids, which have fewer sides from afar; small balls are left out there.
class FigureSolids : public MeshBuilder {
 public:
  explicit FigureSolids(FigureDetail detail) : _detail(detail) {}

  void AddTube(const std::vector<Ring>& rings, const Skin& skin, int sides) {
    MeshBuilder::AddTube(rings, skin, Sides(sides));
  }
  void AddBall(Vector3 middle, Vector3 radii, const Skin& skin, int sides) {
    constexpr float SMALL = 0.07f;
    if (_detail == FigureDetail::Fine || radii.Length() > SMALL)
      MeshBuilder::AddBall(middle, radii, skin, Sides(sides));
  }
  void AddCone(Vector3 foot, Vector3 tip, float radius, const Skin& skin, int sides) {
    MeshBuilder::AddCone(foot, tip, radius, skin, Sides(sides));
  }

 private:
  int Sides(int fine) const { return _detail == FigureDetail::Fine ? fine : std::max(fine / 2, 4); }

  const FigureDetail _detail;
};

class FigureBuilder {
 public:
  FigureBuilder(const FigurePlan& plan, const Skeleton& skeleton, FigureDetail detail)
      : _plan(plan), _skeleton(skeleton), _skin(plan.Back, plan.Belly), _builder(detail) {}

  Engine::Ptr<Engine::Mesh> Make(const std::string& name) {
    _builder.AddTube(_skeleton.Spine, _skin, 16);
    Follow(Bone::Head);
    _builder.AddBall(_skeleton.Head, HEAD, _skin, 18);
    AddLeg(_skeleton.Hind, Bone::HindLegLeft, Bone::HindFootLeft);
    AddLeg(_skeleton.Fore, Bone::ForeLegLeft, Bone::ForeFootLeft);
    // So far there may be fur; on eyes, horns and toes there is none.
    const size_t furred = _plan.HasFur ? MeshBuilder(_builder).Build("")->Vertices.size() : 0;
    if (_plan.HasEyes) AddEyes();
    AddMuzzle();
    AddFoot(_skeleton.Hind, Bone::HindFootLeft);
    AddFoot(_skeleton.Fore, Bone::ForeFootLeft);
    AddTailFan();
    AddMarkings();
    if (_plan.Posture == Posture::Flies) AddWings();
    if (_plan.HasHorns) AddHorns();
    if (_plan.HasTusks) AddTusks();
    if (_plan.HasEars) AddEars();
    if (_plan.HasQuills) AddAlongBack({-0.7f, 0, 0.7f}, 0.2f, 0.045f, _plan.Accent);
    if (_plan.HasPlates) AddPlates();
    if (_plan.HasFins) AddFins();
    if (_plan.HasMoss) AddMoss();
    if (_plan.IsRanger) AddHatAndScarf();
    const auto mesh = _builder.Build(name, _skeleton.Places);
    for (size_t i = 0; i < furred; i++)
      mesh->TextureCoordinates[0].push_back({LengthOfFurAt(mesh->Vertices[i]), 0});
    return mesh;
  }

 private:
  // As a share of the longest. Around the eyes it is short, or it would hang over them.
  float LengthOfFurAt(Vector3 place) const {
    constexpr float BARE = 0.1f, WHOLE = 0.2f;  // metres from the middle of an eye
    const Vector3 way = place - FromHead({0, EYE.Y + 0.02f, EYE.Z});
    const float distance = Vector3(std::abs(way.X) + EYE.X, way.Y, way.Z).Length();
    return Engine::Clamp01((distance - BARE) / (WHOLE - BARE));
  }
  void Follow(Bone bone) { _builder.Bone = int(bone); }
  Vector3 FromHead(Vector3 way) const { return _skeleton.Head + way; }
  // A place on the skin around the spine, counted in rings, and out to one side from the top.
  Vector3 OnBack(float place, float out, float depth = 1) const {
    const size_t i = std::min(size_t(place), _skeleton.Spine.size() - 2);
    const Ring &here = _skeleton.Spine[i], &next = _skeleton.Spine[i + 1];
    const float share = place - float(i);
    const Vector3 along = (next.Middle - here.Middle).Normalised(), top = along.Cross({1, 0, 0});
    const float width = Lerp(here.Width, next.Width, share), height = Lerp(here.Height, next.Height, share);
    return Lerp(here.Middle, next.Middle, share) + Vector3(out * width * depth, 0, 0) +
           top * (std::sqrt(1 - out * out) * height * depth);
  }
  void FollowSpine(float place) { _builder.Bone = _skeleton.Spine[size_t(place + 0.5f)].Bone; }

  void AddEyes() {
    for (const Side& side : SIDES) {
      AddLashes(side);
      Follow(Bone::Eyes);
      const Vector3 eye = FromHead(side(EYE)), out = side(0.45f, 0.1f, 0.9f).Normalised();
      _builder.AddBall(eye, {0.066f, 0.08f, 0.06f}, WHITE, 14);
      _builder.AddBall(eye + out * 0.034f, {0.042f, 0.056f, 0.034f}, DARK, 12);
      _builder.AddBall(eye + out * 0.062f + Vector3(0.012f, 0.024f, 0), {0.012f, 0.014f, 0.012f}, WHITE, 6);
    }
  }

  // Behind an open eye nobody sees them.
  void AddLashes(const Side& side) {
    Follow(Bone::Head);
    const auto onSkin = [&](float out, float up) {
      const float aside = out / HEAD.X, above = up / HEAD.Y;
      return FromHead(side(out, up, HEAD.Z * std::sqrt(1 - aside * aside - above * above)));
    };
    _builder.AddTube({{onSkin(0.105f, 0.05f), 0.006f, 0.006f},
                      {onSkin(0.125f, 0.032f), 0.011f, 0.011f},
                      {onSkin(0.155f, 0.03f), 0.011f, 0.011f},
                      {onSkin(0.185f, 0.05f), 0.006f, 0.006f}},
                     DARK, 5);
  }

  void AddMuzzle() {
    Follow(Bone::Head);
    const Skin pale(Lerp(_plan.Back, _plan.Belly, 0.6f), _plan.Belly);
    _builder.AddTube({{FromHead({0, -0.06f, 0.1f}), 0.14f, 0.1f},
                      {FromHead({0, -0.07f, 0.22f}), 0.12f, 0.08f},
                      {FromHead({0, -0.07f, 0.29f}), 0.07f, 0.045f}},
                     pale, 14);
    _builder.AddBall(FromHead({0, -0.025f, 0.285f}), {0.036f, 0.024f, 0.022f}, DARK, 8);
    Follow(Bone::Jaw);
    // A strong jaw stands out below the muzzle, with teeth that point up.
    const float strong = _plan.HasJaw ? 1.5f : 0.8f;
    _builder.AddTube({{FromHead({0, -0.13f, 0.02f}), 0.11f * strong, 0.05f},
                      {FromHead({0, -0.15f, 0.16f}), 0.1f * strong, 0.045f * strong},
                      {FromHead({0, -0.14f, 0.17f + 0.1f * strong}), 0.05f * strong, 0.03f * strong}},
                     {_plan.Belly, Lerp(_plan.Belly, DARK, 0.2f)}, 12);
    if (!_plan.HasJaw) return;
    for (const Side& side : SIDES) {
      for (const float place : {0.0f, 1.0f}) {
        const Vector3 gum = FromHead(side(0.07f + 0.055f * place, -0.11f, 0.29f - 0.09f * place));
        _builder.AddCone(gum, gum + side(0.01f, 0.1f - 0.03f * place, 0.02f), 0.024f, IVORY, 6);
      }
    }
  }

  float ThicknessOf(const Limb& limb) const { return limb.Thickness * std::sqrt(_plan.Bulk); }

  void AddLeg(const Limb& limb, Bone leg, Bone foot) {
    const float thick = ThicknessOf(limb);
    for (const Side& side : SIDES) {
      _builder.Bone = side(leg);
      const Vector3 root = side(limb.Root), joint = side(limb.Joint), end = side(limb.End);
      _builder.AddTube({{root, thick * 1.25f, thick * 1.4f},
                        {Lerp(root, joint, 0.6f), thick * 1.05f, thick * 1.15f},
                        {joint, thick * 0.85f, thick * 0.9f, side(foot)},
                        {end, thick * 0.75f, thick * 0.75f, side(foot)}},
                       _limbSkin, 12);
    }
  }

  void AddFoot(const Limb& limb, Bone foot) {
    const float thick = ThicknessOf(limb);
    const Skin toes(_plan.Accent, Lerp(_plan.Accent, DARK, 0.3f));
    for (const Side& side : SIDES) {
      const Vector3 end = side(limb.End);
      _builder.Bone = side(foot);
      _builder.AddBall(end + Vector3(0, 0, thick * 0.35f), {thick * 1.05f, thick * 0.62f, thick * 1.25f},
                       _limbSkin, 12);
      for (const float toe : {-0.6f, 0.0f, 0.6f}) {
        _builder.AddBall(end + Vector3(toe * thick, -thick * 0.15f, thick * (1.5f - 0.3f * std::abs(toe))),
                         {thick * 0.26f, thick * 0.3f, thick * 0.34f}, toes, 5);
      }
    }
  }

  // The tail opens like a hand of leaves: all creatures of this world have that.
  void AddTailFan() {
    Follow(Bone::TailEnd);
    const Vector3 end = _skeleton.Spine.front().Middle;
    const Vector3 out = (end - _skeleton.Spine[1].Middle).Normalised(), up = out.Cross({1, 0, 0});
    for (int i = -2; i <= 2; i++) {
      const float aside = 0.55f * float(i), length = 0.3f - 0.03f * float(i * i);
      const Vector3 way =
          (out * std::cos(aside) + Vector3(std::sin(aside), 0, 0) - up * (0.12f * float(i * i))) * length;
      _builder.AddTube({{end - out * 0.03f, 0.025f, 0.025f},
                        {end + way * 0.55f, 0.062f, 0.022f},
                        {end + way * 0.85f, 0.045f, 0.016f},
                        {end + way, 0.006f, 0.006f}},
                       {i % 2 ? _plan.Accent : Lerp(_plan.Accent, _plan.Belly, 0.6f), _plan.Accent}, 8);
    }
  }

  // Spots along the flanks, half sunk in.
  void AddMarkings() {
    const Colour spot = Lerp(_plan.Back, _plan.Accent, 0.65f);
    for (float place = 2.3f; place < 4.5f; place += 0.55f) {
      FollowSpine(place);
      const float size = 1 - 0.25f * std::abs(place - 3.3f);
      for (const float out : {-0.82f, 0.82f}) {
        _builder.AddBall(OnBack(place, out, 0.96f), {0.035f * size, 0.05f * size, 0.06f * size}, spot, 6);
      }
    }
  }

  // Two pairs, like leaves.
  void AddWings() {
    const Colour edge = Lerp(_plan.Accent, WHITE, 0.15f);
    for (const Side& side : SIDES) {
      _builder.Bone = side(Bone::WingLeft);
      const Vector3 root = _skeleton.Places[size_t(_builder.Bone)];
      const auto leaf = [&](Vector3 tip, float width) {
        const Vector3 across = Vector3(0, 0.25f, 1).Normalised() * width;
        const Vector3 end = root + side(tip.X, tip.Y, tip.Z);
        const auto at = [&](float along, float forward) { return Lerp(root, end, along) + across * forward; };
        _builder.AddPlate({root, at(0.3f, 0.7f), at(0.65f, 1), at(0.9f, 0.6f), end, at(0.85f, -0.5f),
                           at(0.55f, -0.8f), at(0.25f, -0.5f)},
                          _plan.Back, edge);
        _builder.AddTube({{root, 0.03f, 0.03f}, {at(0.6f, 0.1f), 0.018f, 0.018f}, {end, 0.006f, 0.006f}},
                         _skin, 6);
      };
      leaf({0.86f, 0.42f, 0.16f}, 0.2f);
      leaf({0.6f, 0.2f, -0.42f}, 0.13f);
    }
  }

  void AddHorns() {
    Follow(Bone::Head);
    const float length = 0.8f + 0.4f * _plan.Bulk;
    for (const Side& side : SIDES) {
      _builder.AddTube({{FromHead(side(0.1f, 0.15f, -0.02f)), 0.05f, 0.05f},
                        {FromHead(side(0.24f, 0.17f + 0.12f * length, -0.08f)), 0.04f, 0.04f},
                        {FromHead(side(0.27f, 0.17f + 0.26f * length, 0.02f)), 0.022f, 0.022f},
                        {FromHead(side(0.2f, 0.17f + 0.36f * length, 0.08f)), 0.006f, 0.006f}},
                       {Lerp(_plan.Accent, IVORY, 0.4f), _plan.Accent}, 8);
    }
  }

  void AddTusks() {
    Follow(Bone::Jaw);
    for (const Side& side : SIDES) {
      _builder.AddTube({{FromHead(side(0.09f, -0.13f, 0.16f)), 0.034f, 0.034f},
                        {FromHead(side(0.17f, -0.1f, 0.28f)), 0.03f, 0.03f},
                        {FromHead(side(0.19f, 0.04f, 0.35f)), 0.006f, 0.006f}},
                       IVORY, 8);
    }
  }

  void AddEars() {
    Follow(Bone::Head);
    for (const Side& side : SIDES) {
      _builder.AddTube({{FromHead(side(0.12f, 0.14f, -0.05f)), 0.04f, 0.03f},
                        {FromHead(side(0.25f, 0.28f, -0.1f)), 0.09f, 0.03f},
                        {FromHead(side(0.42f, 0.3f, -0.18f)), 0.07f, 0.02f},
                        {FromHead(side(0.54f, 0.22f, -0.24f)), 0.012f, 0.01f}},
                       {_plan.Back, _plan.Accent}, 10);
    }
  }

  // Spikes from the neck to the tail, which get smaller towards both ends.
  void AddAlongBack(std::initializer_list<float> rows, float length, float thickness, const Colour& colour) {
    for (float place = 2.1f; place < 5; place += 0.3f) {
      FollowSpine(place);
      const float size = 0.55f + 0.6f * std::sin((place - 2) * 1.05f);
      for (const float out : rows) {
        const Vector3 foot = OnBack(place, out, 0.92f), up = (foot - OnBack(place, out, 0)).Normalised();
        const Vector3 back = (OnBack(place - 0.1f, out) - OnBack(place, out)).Normalised();
        _builder.AddCone(foot, foot + (up + back * 0.5f) * (length * size), thickness * size,
                         {colour, Lerp(colour, DARK, 0.3f)}, 6);
      }
    }
  }

  // Like shingles, each over the next.
  void AddPlates() {
    const Colour dark = Lerp(_plan.Back, DARK, 0.3f);
    for (float place = 2.2f; place < 4.8f; place += 0.5f) {
      FollowSpine(place);
      const Vector3 up = (OnBack(place, 0) - OnBack(place, 0, 0)).Normalised();
      const Vector3 radii(0.13f, 0.14f - 0.09f * std::abs(up.Y), 0.14f - 0.09f * std::abs(up.Z));
      for (const float out : {-0.55f, 0.55f, 0.0f}) {
        _builder.AddBall(OnBack(place, out, 0.95f), radii, {Lerp(dark, _plan.Accent, 0.25f), dark}, 8);
      }
    }
  }

  void AddFins() {
    const Colour edge = _plan.Accent;
    for (const float place : {2.6f, 3.4f, 4.2f}) {
      FollowSpine(place);
      const Vector3 front = OnBack(place + 0.3f, 0, 0.9f), back = OnBack(place - 0.4f, 0, 0.9f);
      const Vector3 up = (OnBack(place, 0) - OnBack(place, 0, 0)).Normalised();
      _builder.AddPlate(
          {front, Lerp(front, back, 0.5f) + up * 0.2f, back + up * 0.24f + (back - front) * 0.3f, back},
          _plan.Back, edge);
    }
    Follow(Bone::Head);
    for (const Side& side : SIDES) {
      _builder.AddPlate({FromHead(side(0.18f, 0, -0.04f)), FromHead(side(0.36f, 0.2f, -0.14f)),
                         FromHead(side(0.42f, 0.02f, -0.2f)), FromHead(side(0.32f, -0.14f, -0.14f))},
                        _plan.Back, edge);
    }
  }

  void AddMoss() {
    const Colour leaf{0.42f, 0.66f, 0.26f, 1};
    for (float place = 2.4f; place < 4.6f; place += 0.5f) {
      FollowSpine(place);
      for (const float out : {-0.55f, 0.05f, 0.6f}) {
        const float size = 0.8f + 0.3f * std::sin(place * 4.2f + out * 5);
        const Vector3 foot = OnBack(place, out, 0.96f);
        _builder.AddBall(foot, {0.12f * size, 0.07f * size, 0.13f * size}, {Lerp(leaf, WHITE, 0.15f), leaf},
                         8);
        _builder.AddBall(foot + Vector3(0.03f, 0.07f * size, 0.03f), {0.025f, 0.02f, 0.025f}, _plan.Accent,
                         6);
      }
    }
  }

  // As the rangers wear them.
  void AddHatAndScarf() {
    const Skin felt(Engine::Hex(0xE3BE82), Engine::Hex(0xA87C48)), band(Engine::Hex(0x7A4A2A)),
        scarf(Engine::Hex(0xE8503C), Engine::Hex(0xB0342A));
    constexpr float BRIM = 0.14f;  // above the middle of the head
    const auto round = [this](float up, float radius) {
      return Ring{FromHead({0, BRIM + up, -0.02f}), radius, radius};
    };
    Follow(Bone::Head);
    _builder.AddTube({round(0, 0.25f), round(0.008f, 0.4f), round(0.028f, 0.4f), round(0.05f, 0.25f)}, felt,
                     24);
    _builder.AddTube({round(0.03f, 0.252f), round(0.085f, 0.244f)}, band, 20);
    _builder.AddTube({round(0.08f, 0.24f), round(0.18f, 0.215f), round(0.23f, 0.16f), round(0.22f, 0.02f)},
                     felt, 20);
    Follow(Bone::Neck);
    const Ring& neck = _skeleton.Spine.back();
    constexpr float OVER_FUR = 0.14f;
    _builder.AddBall(neck.Middle - Vector3(0, 0.07f, 0),
                     {neck.Width + OVER_FUR, 0.085f, neck.Height + OVER_FUR}, scarf, 16);
    const Vector3 knot = neck.Middle + Vector3(0.05f, -0.09f, neck.Height + OVER_FUR - 0.02f);
    _builder.AddBall(knot, {0.045f, 0.045f, 0.04f}, scarf, 8);
    _builder.AddTube({{knot, 0.03f, 0.02f},
                      {knot + Vector3(0.03f, -0.12f, 0.05f), 0.055f, 0.016f},
                      {knot + Vector3(0.05f, -0.22f, 0.06f), 0.03f, 0.01f}},
                     scarf, 8);
  }

  const FigurePlan& _plan;
  const Skeleton& _skeleton;
  const Skin _skin, _limbSkin{_plan.Back, Lerp(_plan.Back, DARK, 0.2f)};
  FigureSolids _builder;
};

}  // namespace

Engine::Ptr<Engine::Mesh> MakeFigure(const FigurePlan& plan, const Skeleton& skeleton,
                                     const std::string& name, FigureDetail detail) {
  return FigureBuilder(plan, skeleton, detail).Make(name);
}

}  // namespace Zal
