#include "engine/painter/scenery.h"

#include <algorithm>
#include <atomic>

#include "engine/painter/picture.h"
#include "engine/painter/pixels.h"
#include "engine/painter/theme.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/rendering/shaped_mesh.h"
#include "engine/rendering/sprite_renderer.h"
#include "engine/scene/world.h"
#include "engine/tasks/together.h"

namespace Engine {

namespace {

constexpr float SUNLIGHT = 0.48f, SKYLIGHT = 0.58f;

// In pictures the sun stands behind who looks at them, and shines on all that he sees: weaker than in the world, or the
// colours would fade.
RenderSettings LightOfPictures() {
  RenderSettings settings;
  settings.SunLight = {0.85f, 0.85f, 0.85f, 1};
  return settings;
}
const RenderSettings LIGHT_OF_PICTURES = LightOfPictures();
constexpr Colour EMBER = Hex(0xFFB347);  // what dissolves

// Where a point of an object, or of one of its bones, is in the world: quicker than asking the object each
// time.
struct Place {
  Vector3 Origin, X{1, 0, 0}, Y{0, 1, 0}, Z{0, 0, 1};

  Place() = default;
  // The object stands at a point of the model.
  explicit Place(const SceneObject& object, Vector3 at = {})
      : X(object.ToWorld({1, 0, 0})), Y(object.ToWorld({0, 1, 0})), Z(object.ToWorld({0, 0, 1})) {
    const Vector3 middle = object.ToWorld({});
    X = X - middle;
    Y = Y - middle;
    Z = Z - middle;
    Origin = middle - Turned(at);
  }
  Vector3 Turned(Vector3 way) const { return X * way.X + Y * way.Y + Z * way.Z; }
  Vector3 operator()(Vector3 point) const { return Origin + Turned(point); }
  bool IsMirrored() const { return X.Cross(Y).Dot(Z) < 0; }
};

// How a material changes the model that is drawn with it.
struct Surface {
  Colour Tint;
  float Dissolved = 0, Shine = 0, Hologram = 0;
  Colour Light;             // that holograms consist of
  float Burning = 0;        // the share of the triangles that are about to dissolve
  float Glow = 0;           // light of its own, which is seen in the dark
  float Distance = 0;       // from the model, for what lies over it
  float Ahead = 0;          // hides what is no farther before it, so that nothing there hides it
  bool IsBehind = false;    // hides nothing but what is behind everything, too
  bool GivesLight = false;  // looks the same in any light
  bool HasFur = false;

  Surface() = default;
  explicit Surface(const Material& material)
      : Dissolved(std::max(material.GetFloat("_Dissolve"), material.GetFloat("_DissolveAmount"))),
        Shine(material.GetFloat("_Shine")),
        Hologram(material.GetFloat("_Hologram")),
        Light(material.GetColour("_HologramColor")),
        Burning(material.GetFloat("_DissolveBurnAmount")),
        Glow(material.Keywords.contains("EMISSIVE") ? material.GetFloat("_MaxEmissive") : 0),
        Distance(material.GetFloat("_OffsetStrength")),
        Ahead(material.GetFloat("_Ahead")),
        IsBehind(material.GetFloat("_Behind") > 0),
        GivesLight(material.GetFloat("_GivesLight") > 0),
        HasFur(material.GetFloat("_FurMaxLength") > 0) {
    if (material.Has(Material::MAIN_COLOUR)) Tint = material.GetColour();
  }
  Colour Of(const Colour& own) const {
    const Colour tinted = Times(own, Tint);
    if (Hologram <= 0 && Shine <= 0) return tinted;
    const float grey = (tinted.R + tinted.G + tinted.B) / 3;
    const Colour hologram = Times({0.25f + 0.3f * grey, 0.65f + 0.35f * grey, 1, 0.55f * tinted.A}, Light);
    const Colour light = Lerp(tinted, hologram, Hologram);
    return Lerp(light, {1, 1, 0.9f, light.A}, Shine);
  }
  // Triangles go one after the other, in no order that could be seen.
  bool Shows(size_t triangle) const { return Dissolved <= 0 || TurnOf(triangle) >= Dissolved; }
  bool Burns(size_t triangle) const {
    return Burning > 0 && Dissolved > 0 && TurnOf(triangle) < Dissolved + Burning;
  }

 private:
  static float TurnOf(size_t triangle) { return float(uint32_t(triangle) * 2654435761u >> 16) / 65536; }
};

// Fur is as thick as its shader's name says, as in "Fur [5 Shells]".
int ThicknessOfFur(const Material& material) {
  const size_t end = material.Shader.find(" Shells]"), begin = material.Shader.rfind('[', end);
  return end == material.Shader.npos || begin == material.Shader.npos
             ? 0
             : std::clamp(std::atoi(material.Shader.c_str() + begin + 1), 0, 16);
}

constexpr float THICK_FUR = 10, WIDTH_OF_HAIR = 0.02f;  // metres, in thick fur

// Numbers from 0 to 1, the same for a seed each time.
struct Chance {
  uint32_t Seed;
  float Next() { return float((Seed = Seed * 1664525u + 1013904223u) >> 8) / float(1 << 24); }
};

// From which a triangle can be seen.
enum class Sides { Both, Front, Back };

class SceneryMaker {
 public:
  SceneryMaker(const Eye& eye, const RenderSettings& settings, Vector3 sun)
      : _eye(eye),
        _settings(settings),
        _sun(sun.Normalised()),
        _ambience(settings.Ambient == AmbientMode::Flat ? settings.AmbientLight : Colour()) {}
  // For a picture, in which it is never dark.
  explicit SceneryMaker(const Eye& eye)
      : SceneryMaker(eye, LIGHT_OF_PICTURES, eye.ToWorld(LIGHT_OF_PICTURES.Sun)) {
    _isForPicture = true;
  }

  // Each corner goes with its bone, or with the only place when the model has none.
  void Add(const Mesh& mesh, const std::vector<Place>& places, const Surface& surface) {
    const size_t count = mesh.Vertices.size();
    _seen.resize(count), _shades.resize(count), _isLit.assign(count, 0);
    _ahead = surface.Ahead;
    _isBehind = surface.IsBehind;
    const auto placeOf = [&](size_t i) -> const Place& {
      const size_t bone = i < mesh.Bones.size() ? mesh.Bones[i] : 0;
      return places[bone < places.size() ? bone : 0];
    };
    const auto normalOf = [&](size_t i) {
      return i < mesh.Normals.size() ? placeOf(i).Turned(mesh.Normals[i]).Normalised() : Vector3(0, 1, 0);
    };
    for (size_t i = 0; i < count; i++) {
      const Vector3 point = placeOf(i)(mesh.Vertices[i]);
      _seen[i] = _eye.See(surface.Distance != 0 ? point + normalOf(i) * surface.Distance : point);
    }
    // Most corners belong to nothing that is seen.
    const auto light = [&](size_t i) {
      if (std::exchange(_isLit[i], 1)) return;
      const Colour own = surface.Of(i < mesh.Colours.size() ? mesh.Colours[i] : Colour());
      const float distance = _seen[i].Length();
      _shades[i] = surface.GivesLight ? InFog(own, distance) : Lit(own, normalOf(i), distance, surface.Glow);
    };
    // A mirrored model is turned inside out.
    const bool isMirrored = places.front().IsMirrored();
    const Sides closed = isMirrored ? Sides::Back : Sides::Front;
    for (size_t i = 0; i < mesh.Triangles.size() / 3; i++) {
      const int32_t* const triangle = &mesh.Triangles[i * 3];
      const Vector3 &a = _seen[triangle[0]], &b = _seen[triangle[1]], &c = _seen[triangle[2]];
      if (!_eye.MaySee(a, b, c)) continue;
      if (i < mesh.ClosedTriangles && (a.Dot(b.Cross(c)) < 0) == isMirrored) continue;
      _isBurning = surface.Burns(i);
      if (!surface.Shows(i)) continue;
      for (int k = 0; k < 3; k++) light(triangle[k]);
      AddTriangle(triangle, i < mesh.ClosedTriangles ? closed : Sides::Both);
    }
    if (surface.HasFur)
      for (size_t i = 0; i < count; i++) light(i);
    _isBurning = false;
  }

  // Once with each of its materials: the first is its own, the others lie over it.
  void Add(const Mesh& mesh, const std::vector<Place>& places, const Renderer& renderer) {
    const Material plain;
    if (renderer.SharedMaterials.empty()) Add(mesh, places, plain);
    for (const Ptr<Material>& material : renderer.SharedMaterials)
      Add(mesh, places, material ? *material : plain);
  }
  void Add(const Mesh& mesh, const std::vector<Place>& places, const Material& material) {
    Surface surface(material);
    if (_isForPicture) surface.Glow = 0;
    Add(mesh, places, surface);
    AddFur(mesh, places, surface, material);
  }

  // Hairs that stand on the skin that was added last, as long as its texture coordinates say. Where one can see through
  // it, nobody would see them.
  void AddFur(const Mesh& mesh, const std::vector<Place>& places, const Surface& skin,
              const Material& material) {
    if (skin.Tint.A < 1 || skin.Hologram > 0) return;
    const float scale = places.front().X.Length(), length = material.GetFloat("_FurMaxLength") * scale;
    const float metre = _eye.PixelsOf(scale, _eye.See(places.front()(mesh.Middle)).Z);
    const float thickness = std::min(float(ThicknessOfFur(material)), ThickestFur(metre));
    const size_t furred = std::min({mesh.TextureCoordinates[0].size(), mesh.Normals.size(), _seen.size()});
    if (thickness <= 0 || furred == 0) return;
    constexpr Vector3 HANGING(0, -0.5f, 0);
    _tips.clear();
    for (size_t i = 0; i < furred; i++) {
      const size_t bone = i < mesh.Bones.size() ? mesh.Bones[i] : 0;
      const Place& place = places[bone < places.size() ? bone : 0];
      const Vector3 way = place.Turned(mesh.Normals[i]).Normalised() + HANGING;
      const float share = mesh.TextureCoordinates[0][i].X;
      _tips.push_back(_eye.See(place(mesh.Vertices[i]) + way * (length * share)) - _seen[i]);
    }
    for (size_t i = 0; i < mesh.Triangles.size() / 3; i++) {
      const int32_t* const triangle = &mesh.Triangles[i * 3];
      const bool hasFur = std::all_of(triangle, triangle + 3, [&](int32_t corner) {
        return size_t(corner) < furred && mesh.TextureCoordinates[0][size_t(corner)].X > 0;
      });
      if (hasFur && skin.Shows(i)) AddHairs(triangle, thickness, scale);
    }
  }

  // A band that faces the eye. It gives its own light.
  void AddLine(const std::vector<Vector3>& points, float width, const Colour& colour) {
    constexpr int32_t BAND[] = {0, 1, 2, 1, 3, 2};
    for (size_t i = 0; i + 1 < points.size(); i++) {
      const Vector3 from = _eye.See(points[i]), to = _eye.See(points[i + 1]);
      const Vector3 side = (to - from).Cross(from + to).Normalised() * (width / 2);
      _seen = {from - side, from + side, to - side, to + side};
      _shades.clear();
      for (const Vector3& corner : _seen) _shades.push_back(InFog(colour, corner.Length()));
      AddTriangle(BAND), AddTriangle(BAND + 3);
    }
  }

  void Append(const SceneryMaker& other) {
    _solid.insert(_solid.end(), other._solid.begin(), other._solid.end());
    _thin.insert(_thin.end(), other._thin.begin(), other._thin.end());
  }
  // What can be seen through comes after what it lies on.
  std::vector<SeenCorner> Take() {
    _solid.insert(_solid.end(), _thin.begin(), _thin.end());
    return std::move(_solid);
  }

 private:
  // Far away, fewer hairs do, which are some pixels wide; farther still, nobody would see any.
  static float ThickestFur(float pixelsOfAMetre) {
    constexpr float LEAST_WIDTH = 4.5f, BALD = 25;
    const float share = pixelsOfAMetre * WIDTH_OF_HAIR / LEAST_WIDTH;
    return pixelsOfAMetre < BALD ? 0 : THICK_FUR * share * share;
  }

  // The same ones each time. Thin fur has wider hairs, so that it still covers the skin.
  void AddHairs(const int32_t* triangle, float thickness, float scale) {
    constexpr float DENSITY = 260;  // in a square metre, for each step of thickness
    const Vector3 first = _seen[triangle[0]], side = _seen[triangle[1]] - first;
    const Vector3 across = side.Cross(_seen[triangle[2]] - first);
    if (across.Dot(first) > 0) return;  // it faces away
    Chance chance{uint32_t(triangle[0] * 31 + triangle[1])};
    const float area = across.Length() / 2 / (scale * scale);
    const int count = int(area * DENSITY * thickness + chance.Next());
    if (count == 0) return;
    const Vector3 aside = side.Normalised() * (WIDTH_OF_HAIR / 2 * scale * std::sqrt(THICK_FUR / thickness));
    for (int i = 0; i < count; i++) {
      const float along = chance.Next(), share = std::sqrt(chance.Next());
      const auto at = [&](const auto& all) {
        return Lerp(all[triangle[0]], Lerp(all[triangle[1]], all[triangle[2]], along), share);
      };
      AddHair(at(_seen), aside, at(_tips) * (0.7f + 0.6f * chance.Next()), at(_shades),
              0.8f + 0.3f * chance.Next());
    }
  }

  void AddHair(Vector3 root, Vector3 aside, Vector3 way, const Colour& colour, float light) {
    constexpr int32_t LAST[] = {0, 1, 2};
    const auto lit = [&colour](float share) {
      return Colour{Clamp01(colour.R * share), Clamp01(colour.G * share), Clamp01(colour.B * share),
                    colour.A};
    };
    const Vector3 corners[] = {root - aside, root + aside, root + way};
    const Colour shades[] = {lit(light), lit(light), lit(light * 1.25f)};
    AddTriangle(LAST, corners, shades);
  }

  Colour Lit(const Colour& colour, Vector3 normal, float distance, float glow) const {
    const float sky = SKYLIGHT * _settings.AmbientIntensity + 0.08f * normal.Y;
    const float sun = SUNLIGHT * std::max(normal.Dot(_sun), 0.0f);
    const Colour& light = _settings.SunLight;
    // Its own light fills up what is missing, or it would bleach colours where it isn't dark.
    const auto lit = [glow](float own, float fromOutside) {
      return Clamp01(own * (fromOutside + glow * std::max(1 - fromOutside, 0.0f)));
    };
    return InFog(
        {lit(colour.R, sky * _ambience.R + sun * light.R), lit(colour.G, sky * _ambience.G + sun * light.G),
         lit(colour.B, sky * _ambience.B + sun * light.B), colour.A},
        distance);
  }

  Colour InFog(const Colour& colour, float distance) const {
    if (!_settings.HasFog) return colour;
    const float share =
        (distance - _settings.FogStart) / std::max(_settings.FogEnd - _settings.FogStart, 0.01f);
    return Lerp(colour, _settings.FogColour.WithAlpha(colour.A), share);
  }

  SeenCorner Project(Vector3 seen, const Colour& shade) const {
    const Vector3 place = _eye.Project(seen);
    constexpr float FAR_AWAY = 1e-4f;
    const float nearness = _ahead > 0 ? 1 / std::max(seen.Z - _ahead, _eye.Near) : place.Z;
    return {place.X, place.Y, _isBehind ? nearness * FAR_AWAY : nearness, _isBurning ? EMBER : shade};
  }

  // Cuts off what lies behind the eye.
  void AddTriangle(const int32_t* indices, Sides sides = Sides::Both) {
    AddTriangle(indices, _seen.data(), _shades.data(), sides);
  }
  void AddTriangle(const int32_t* indices, const Vector3* seen, const Colour* shades,
                   Sides sides = Sides::Both) {
    SeenCorner corners[4];
    int count = 0;
    bool isThin = false;
    if (std::all_of(indices, indices + 3, [shades](int32_t corner) { return shades[corner].A <= 0; })) return;
    for (int i = 0; i < 3; i++) {
      const int32_t here = indices[i], next = indices[(i + 1) % 3];
      const Vector3 &from = seen[here], &to = seen[next];
      isThin |= shades[here].A < 1;
      if (from.Z >= _eye.Near) corners[count++] = Project(from, shades[here]);
      if ((from.Z >= _eye.Near) == (to.Z >= _eye.Near)) continue;
      const float share = (_eye.Near - from.Z) / (to.Z - from.Z);
      corners[count++] = Project(Lerp(from, to, share), Lerp(shades[here], shades[next], share));
    }
    std::vector<SeenCorner>& triangles = isThin ? _thin : _solid;
    for (int i = 1; i + 1 < count; i++) {
      const SeenCorner triangle[] = {corners[0], corners[i], corners[i + 1]};
      if (!IsInPicture(triangle) || !Shows(triangle, sides)) continue;
      for (const SeenCorner& corner : triangle) triangles.push_back(corner);
    }
  }

  static bool Shows(const SeenCorner (&corners)[3], Sides sides) {
    const auto& [a, b, c] = corners;
    const bool isFront = (b.X - a.X) * (c.Y - a.Y) > (c.X - a.X) * (b.Y - a.Y);
    return sides == Sides::Both || isFront == (sides == Sides::Front);
  }

  bool IsInPicture(const SeenCorner (&corners)[3]) const {
    const auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X});
    const auto [top, bottom] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y});
    return right > 0 && bottom > 0 && left < _eye.Size().X && top < _eye.Size().Y;
  }

  const Eye& _eye;
  const RenderSettings& _settings;
  const Vector3 _sun;
  const Colour _ambience;
  bool _isForPicture = false;
  std::vector<Vector3> _seen;
  std::vector<Vector3> _tips;  // of hairs, from where they stand
  std::vector<Colour> _shades;
  std::vector<uint8_t> _isLit;
  float _ahead = 0;  // of the present surface
  bool _isBehind = false;
  bool _isBurning = false;  // the present triangle
  std::vector<SeenCorner> _solid, _thin;
};

bool IsInSight(const Mesh& mesh, const Place& place, const Eye& eye) {
  if (mesh.Radius <= 0) return true;
  const float scale = std::max({place.X.Length(), place.Y.Length(), place.Z.Length()});
  // Limbs may reach further than they do where the model stands still.
  const float reach = mesh.BonePlaces.empty() ? 1 : 1.5f;
  return eye.Sees(place(mesh.Middle), mesh.Radius * scale * reach);
}

std::vector<Place> PlacesOf(const SkinnedRenderer& renderer) {
  const std::vector<Vector3>& models = renderer.Mesh->BonePlaces;
  std::vector<Place> places;
  for (size_t i = 0; i < renderer.Bones.size() && i < models.size(); i++) {
    places.push_back(renderer.Bones[i] ? Place(*renderer.Bones[i], models[i]) : Place(renderer.Owner()));
  }
  if (places.empty()) places.emplace_back(renderer.Owner());
  return places;
}

Ptr<Mesh> ShapeOf(const MeshRenderer& renderer) { return renderer.Mesh; }
Ptr<Mesh> ShapeOf(const SkinnedRenderer& renderer) {
  const auto shaped = renderer.ShapeWeights.empty() ? nullptr : renderer.Mesh.As<ShapedMesh>();
  return shaped ? shaped->With(renderer.ShapeWeights) : renderer.Mesh;
}

struct Model {
  Ptr<Mesh> Shape;
  const Renderer& Look;
  std::vector<Place> Places;
};

std::vector<Model> ModelsInSight(const Eye& eye) {
  std::vector<Model> models;
  const auto add = [&](const auto& renderer, std::vector<Place> places) {
    if (IsInSight(*renderer->Mesh, places.front(), eye))
      models.push_back({ShapeOf(*renderer), *renderer, std::move(places)});
  };
  for (const Ref<MeshRenderer>& renderer : eye.Visible<MeshRenderer>())
    if (renderer->Mesh) add(renderer, {Place(renderer->Owner())});
  for (const Ref<SkinnedRenderer>& renderer : eye.Visible<SkinnedRenderer>())
    if (renderer->Mesh) add(renderer, PlacesOf(*renderer));
  return models;
}

// Several cores share the corners evenly, and what they see is put together in the models' order.
void AddModels(const std::vector<Model>& models, SceneryMaker& maker) {
  constexpr size_t SHARES = 8;
  size_t all = 1;
  for (const Model& model : models) all += model.Shape->Vertices.size();
  std::vector<SceneryMaker> makers(SHARES, maker);
  const auto addShare = [&](size_t share) {
    size_t before = 0;
    for (const Model& model : models) {
      if (before * SHARES / all == share) makers[share].Add(*model.Shape, model.Places, model.Look);
      before += model.Shape->Vertices.size();
    }
  };
  std::atomic<size_t> next = 0;
  DoTogether([&] {
    for (size_t share = next++; share < SHARES; share = next++) addShare(share);
  });
  for (const SceneryMaker& each : makers) maker.Append(each);
}

}  // namespace

void AddScenery(World& world, const Eye& eye, Drawing& drawing) {
  const RenderSettings& settings = world.Get<RenderSettings>();
  // The sky meets the ground where the eye would look level.
  const Colour low = settings.HasFog ? settings.FogColour : Theme::SCREEN_BOTTOM;
  const float unit = 1 / drawing.PixelsPerUnit(), width = eye.Size().X * unit, height = eye.Size().Y * unit;
  const float above = Clamp(height - eye.Horizon() * unit, 0, height);
  drawing.Fill(Rectangle{-1, -1, width + 2, height - above + 2}, 0, low);
  drawing.Fill(Rectangle{-1, height - above, width + 2, above + 1}, 0, {settings.AmbientSky, low});

  SceneryMaker maker(eye, settings, settings.Sun);
  AddModels(ModelsInSight(eye), maker);
  for (const Ref<LineRenderer>& line : eye.Visible<LineRenderer>())
    maker.AddLine(line->Points, line->Width, line->Tint());
  drawing.Add(maker.Take());
}

std::vector<SeenCorner> SeeModel(const SkinnedRenderer& model, const Eye& eye) {
  SceneryMaker maker(eye);
  const Ptr<Mesh> shape = ShapeOf(model);
  if (shape) maker.Add(*shape, PlacesOf(model), model);
  return maker.Take();
}

Ptr<Texture> PictureOf(const Mesh& mesh, Vector3 from, Vector3 at, float fieldOfView, int size,
                       const Material& skin) {
  constexpr int FINE = 3;  // drawn larger, so that its edges are smooth
  Drawing drawing(size * FINE, size * FINE, float(size * FINE));
  const Eye eye(from, Quaternion::LookRotation(at - from), fieldOfView, drawing.Size());
  SceneryMaker maker(eye);
  maker.Add(mesh, {Place()}, skin);
  drawing.Add(maker.Take());
  Picture picture(size * FINE, size * FINE);
  drawing.DrawOn(picture);

  auto texture = New<Texture>(mesh.Name, size, size);
  texture->Pixels.resize(size_t(size) * size * 4);
  for (int i = 0; i < size * size; i++) {
    int sums[4] = {};
    for (int k = 0; k < FINE * FINE; k++) {
      const uint8_t* pixel = picture.Row(i / size * FINE + k / FINE) + (i % size * FINE + k % FINE) * 4;
      for (int part = 0; part < 4; part++) sums[part] += pixel[part];
    }
    const int covered = std::max(sums[3], 1);
    for (int part = 0; part < 3; part++) texture->Pixels[i * 4 + part] = uint8_t(sums[part] * 255 / covered);
    texture->Pixels[i * 4 + 3] = uint8_t(sums[3] / (FINE * FINE));
  }
  return texture;
}

}  // namespace Engine
