#include "engine/painter/scenery.h"

#include <algorithm>
#include <numbers>

#include "engine/painter/picture.h"
#include "engine/painter/theme.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

// Towards the sun, for whoever looks along Z: it stands behind his left shoulder.
const Vector3 SUN = Vector3(-0.45f, 0.8f, -0.4f).Normalised();
constexpr float SUNLIGHT = 0.48f, SKYLIGHT = 0.58f;

struct Eye {
  Vector3 Place, Right, Up, Forward;
  float Near;
  // Pixels of a length that is as long as it is far away.
  float Zoom;
  Vector2 Middle;  // of the picture

  static Eye At(Vector3 place, const Quaternion& rotation, float fieldOfView, Vector2 size) {
    const float slope = std::tan(fieldOfView / 2 * std::numbers::pi_v<float> / 180);
    return {place,
            rotation * Vector3(1, 0, 0),
            rotation * Vector3(0, 1, 0),
            rotation * Vector3(0, 0, 1),
            0.3f,
            size.Y / 2 / slope,
            size / 2};
  }
  // To the right, up and away from the eye.
  Vector3 See(Vector3 place) const {
    const Vector3 way = place - Place;
    return {way.Dot(Right), way.Dot(Up), way.Dot(Forward)};
  }
};

// Where a point of an object, or of one of its bones, is in the world: quicker than asking the object each
// time.
struct Place {
  Vector3 Origin, X{1, 0, 0}, Y{0, 1, 0}, Z{0, 0, 1};

  Place() = default;
  // The object stands at a point of the model.
  explicit Place(const SceneObject& object, Vector3 at = {})
      : X(object.ToWorld({1, 0, 0})), Y(object.ToWorld({0, 1, 0})), Z(object.ToWorld({0, 0, 1})) {
    const Vector3 middle = object.ToWorld({});
    X = X - middle, Y = Y - middle, Z = Z - middle;
    Origin = middle - Turned(at);
  }
  Vector3 Turned(Vector3 way) const { return X * way.X + Y * way.Y + Z * way.Z; }
  Vector3 operator()(Vector3 point) const { return Origin + Turned(point); }
};

// How a renderer's material changes its model.
struct Surface {
  Colour Tint;
  float Dissolved = 0, Shine = 0, Hologram = 0;

  Surface() = default;
  explicit Surface(const Renderer& renderer) {
    const Material* material = renderer.SharedMaterials.empty() ? nullptr : renderer.SharedMaterials[0].Get();
    if (!material) return;
    if (material->Has(Material::MAIN_COLOUR)) Tint = material->GetColour();
    Dissolved = material->GetFloat("_Dissolve"), Shine = material->GetFloat("_Shine");
    Hologram = material->GetFloat("_Hologram");
  }
  Colour Of(const Colour& own) const {
    const Colour tinted{own.R * Tint.R, own.G * Tint.G, own.B * Tint.B, own.A * Tint.A};
    const float grey = (tinted.R + tinted.G + tinted.B) / 3;
    const Colour light =
        Lerp(tinted, {0.25f + 0.3f * grey, 0.65f + 0.35f * grey, 1, 0.55f * tinted.A}, Hologram);
    return Lerp(light, {1, 1, 0.9f, light.A}, Shine);
  }
  // Triangles go one after the other, in no order that could be seen.
  bool Shows(size_t triangle) const {
    return Dissolved <= 0 || float(uint32_t(triangle) * 2654435761u >> 16) / 65536 >= Dissolved;
  }
};

class SceneryMaker {
 public:
  SceneryMaker(const Eye& eye, const RenderSettings& settings, Vector3 sun)
      : _eye(eye), _settings(settings), _sun(sun) {}

  // Each corner goes with its bone, or with the only place when the model has none.
  void Add(const Mesh& mesh, const std::vector<Place>& places, const Surface& surface) {
    _seen.clear(), _shades.clear();
    for (size_t i = 0; i < mesh.Vertices.size(); i++) {
      const size_t bone = i < mesh.Bones.size() ? mesh.Bones[i] : 0;
      const Place& place = places[bone < places.size() ? bone : 0];
      _seen.push_back(_eye.See(place(mesh.Vertices[i])));
      const Colour own = surface.Of(i < mesh.Colours.size() ? mesh.Colours[i] : Colour());
      const Vector3 normal =
          i < mesh.Normals.size() ? place.Turned(mesh.Normals[i]).Normalised() : Vector3(0, 1, 0);
      _shades.push_back(Lit(own, normal, _seen.back().Length()));
    }
    for (size_t i = 0; i + 2 < mesh.Triangles.size(); i += 3) {
      if (surface.Shows(i / 3)) AddTriangle(&mesh.Triangles[i]);
    }
  }

  // What can be seen through comes after what it lies on.
  std::vector<SeenCorner> Take() {
    _solid.insert(_solid.end(), _thin.begin(), _thin.end());
    return std::move(_solid);
  }

 private:
  Colour Lit(const Colour& colour, Vector3 normal, float distance) const {
    const float light = SKYLIGHT + SUNLIGHT * std::max(normal.Dot(_sun), 0.0f) + 0.08f * normal.Y;
    const Colour lit{Clamp01(colour.R * light), Clamp01(colour.G * light), Clamp01(colour.B * light),
                     colour.A};
    if (!_settings.HasFog) return lit;
    const float share =
        (distance - _settings.FogStart) / std::max(_settings.FogEnd - _settings.FogStart, 0.01f);
    return Lerp(lit, _settings.FogColour.WithAlpha(colour.A), share);
  }

  SeenCorner Project(Vector3 seen, const Colour& shade) const {
    const float nearness = 1 / seen.Z;
    return {_eye.Middle.X + seen.X * _eye.Zoom * nearness, _eye.Middle.Y - seen.Y * _eye.Zoom * nearness,
            nearness, shade};
  }

  // Cuts off what lies behind the eye.
  void AddTriangle(const int32_t* indices) {
    SeenCorner corners[4];
    int count = 0;
    bool isThin = false;
    for (int i = 0; i < 3; i++) {
      const int32_t here = indices[i], next = indices[(i + 1) % 3];
      const Vector3 &from = _seen[here], &to = _seen[next];
      isThin |= _shades[here].A < 1;
      if (from.Z >= _eye.Near) corners[count++] = Project(from, _shades[here]);
      if ((from.Z >= _eye.Near) == (to.Z >= _eye.Near)) continue;
      const float share = (_eye.Near - from.Z) / (to.Z - from.Z);
      corners[count++] = Project(Lerp(from, to, share), Lerp(_shades[here], _shades[next], share));
    }
    std::vector<SeenCorner>& triangles = isThin ? _thin : _solid;
    for (int i = 1; i + 1 < count; i++) {
      const SeenCorner triangle[] = {corners[0], corners[i], corners[i + 1]};
      if (IsInPicture(triangle)) triangles.insert(triangles.end(), std::begin(triangle), std::end(triangle));
    }
  }

  bool IsInPicture(const SeenCorner (&corners)[3]) const {
    const auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X});
    const auto [top, bottom] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y});
    return right > 0 && bottom > 0 && left < _eye.Middle.X * 2 && top < _eye.Middle.Y * 2;
  }

  const Eye& _eye;
  const RenderSettings& _settings;
  const Vector3 _sun;
  std::vector<Vector3> _seen;
  std::vector<Colour> _shades;
  std::vector<SeenCorner> _solid, _thin;
};

std::vector<Place> PlacesOf(const SkinnedRenderer& renderer) {
  const std::vector<Vector3>& models = renderer.Mesh->BonePlaces;
  std::vector<Place> places;
  for (size_t i = 0; i < renderer.Bones.size() && i < models.size(); i++) {
    places.push_back(renderer.Bones[i] ? Place(*renderer.Bones[i], models[i]) : Place(renderer.Owner()));
  }
  if (places.empty()) places.emplace_back(renderer.Owner());
  return places;
}

}  // namespace

bool AddScenery(World& world, Drawing& drawing) {
  const Ref<Camera> camera = Camera::Main(world);
  if (!camera) return false;
  const RenderSettings& settings = world.Get<RenderSettings>();
  const Vector2 size = drawing.Size();
  const Eye eye = Eye::At(camera->Owner().Position(), camera->Owner().Rotation(), camera->FieldOfView, size);

  // The sky meets the ground where the eye would look level.
  const Colour low = settings.HasFog ? settings.FogColour : Theme::SCREEN_BOTTOM;
  const float horizon = size.Y / 2 - eye.Zoom * eye.Forward.Y / std::max(eye.Up.Y, 0.01f);
  const float unit = 1 / drawing.PixelsPerUnit(), width = size.X * unit, height = size.Y * unit;
  const float above = Clamp(height - horizon * unit, 0, height);
  drawing.Fill(Rectangle{-1, -1, width + 2, height + 2}, 0, low);
  drawing.Fill(Rectangle{-1, height - above, width + 2, above + 1}, 0, {settings.AmbientSky, low});

  SceneryMaker maker(eye, settings, SUN);
  for (const Ref<MeshRenderer>& renderer : world.FindAll<MeshRenderer>()) {
    if (renderer->Mesh && renderer->IsActiveAndEnabled())
      maker.Add(*renderer->Mesh, {Place(renderer->Owner())}, Surface(*renderer));
  }
  for (const Ref<SkinnedRenderer>& renderer : world.FindAll<SkinnedRenderer>()) {
    if (renderer->Mesh && renderer->IsActiveAndEnabled())
      maker.Add(*renderer->Mesh, PlacesOf(*renderer), Surface(*renderer));
  }
  drawing.Add(maker.Take());
  return true;
}

Ptr<Texture> PictureOf(const Mesh& mesh, Vector3 from, Vector3 at, float fieldOfView, int size) {
  constexpr int FINE = 3;  // drawn larger, so that its edges are smooth
  Drawing drawing(size * FINE, size * FINE, float(size * FINE));
  const Eye eye = Eye::At(from, Quaternion::LookRotation(at - from), fieldOfView, drawing.Size());
  const RenderSettings clear;
  SceneryMaker maker(eye, clear, eye.Right * SUN.X + eye.Up * SUN.Y + eye.Forward * SUN.Z);
  maker.Add(mesh, {Place()}, Surface());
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
