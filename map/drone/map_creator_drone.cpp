#include "map/drone/map_creator_drone.h"

#include "analytics/hub/performance_trace.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "map/drone/drone_land.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/map_projection.h"
#include "map/world/map_theme.h"

namespace Zal {

using Engine::Vector3;

namespace {

// Smaller than on the map, as the creature is: it looks over the roofs, and so does the drone.
constexpr float SCALE = 0.4f;
constexpr float SIGHT = 190, REACH = DroneLand::MEADOW + 14;  // metres
// From a wall to the way from the drone to the creature: up to where everything lies flat, and from where nothing bows.
constexpr float FLAT = 2, UPRIGHT = 10;
constexpr float RISING = 2.5f;  // of its height, a second
// Lower ones are gone: by night, their lit windows would lie on the ground like the teeth of a comb.
constexpr float LOWEST = 0.12f;
constexpr const char* LOAD_TRACE = "Map.LoadMap";

Vector3 Flat(Vector3 way) { return {way.X, 0, way.Z}; }

// From its middle to its walls, to the east and to the north. Its shadow lies on the ground.
Vector3 HalfOf(const Engine::Mesh& building) {
  constexpr float GROUND = 1;
  Vector3 half;
  for (const Vector3& corner : building.Vertices)
    if (corner.Y > GROUND)
      half = {std::max(half.X, std::fabs(corner.X)), 0, std::max(half.Z, std::fabs(corner.Z))};
  return half * SCALE;
}

}  // namespace

// The drone sees nothing from within a house.
float MapCreatorDrone::Sight::HeightOf(const Building& building) const {
  const Vector3 toPlace = Flat(building.Place - Creature);
  const float along = Engine::Clamp01(toPlace.Dot(Way) / std::max(Way.Dot(Way), 1.0f));
  const Vector3 aside = toPlace - Way * along, out = aside.Normalised();
  const float wall = std::fabs(out.X) * building.Half.X + std::fabs(out.Z) * building.Half.Z;
  return Engine::Clamp01((aside.Length() - wall - FLAT) / (UPRIGHT - FLAT));
}

void MapCreatorDrone::OnCreated() {
  _listeners.Add(EventDelegate::DinoCreated,
                 [this](const Engine::Ref<Engine::SceneObject>& creature) { _creature = creature; });
}

void MapCreatorDrone::Create(const OrvLatLng& place) {
  PerformanceTrace::Start("MAP", LOAD_TRACE, {{"gamemode", "Drone"}});
  Owner().LocalScale = Vector3(1, 1, 1) * SCALE;
  Owner().LocalPosition.Y = -0.45f * SCALE;  // streets and lawns lie a little higher than the ground
  SetLight();
  const TownColours colours = MapTheme::CurrentColours();
  const MapProjection projection(place);
  const auto cornerOf = [&projection](const MapTile& tile) {
    return projection.ToScene(GeolocUtils::CornerOfTile({tile.X, tile.Y + 1, tile.Zoom}));
  };
  const MapTile here = MapTile::At(place.Lat, place.Lng, Town::ZOOM);
  const float side = cornerOf({here.X, here.Y - 1, here.Zoom}).Z - cornerOf(here).Z;
  constexpr float FARTHEST = SIGHT / SCALE, NEAR = REACH / SCALE;
  const int reach = int(FARTHEST / side) + 1;
  for (int i = 0; i < (2 * reach + 1) * (2 * reach + 1); i++) {
    const MapTile tile{here.X + i % (2 * reach + 1) - reach, here.Y + i / (2 * reach + 1) - reach, here.Zoom};
    const Vector3 corner = cornerOf(tile), middle = corner + Vector3(side / 2, 0, side / 2);
    if (middle.Length() > FARTHEST + side / 2) continue;
    Engine::SceneObject& block = Owner().AddChild("Block");
    block.LocalPosition = corner;
    std::vector<TownThing> things;
    const bool isNear = middle.Length() < NEAR + side * 0.7f;
    block.Add<Engine::MeshRenderer>().Mesh =
        isNear ? Town::BuildApart(tile, side, colours, things) : Town::Build(tile, side, colours);
    for (const auto& [foot, model] : things) {
      Engine::SceneObject& building = block.AddChild("Building");
      building.LocalPosition = foot;
      building.Add<Engine::MeshRenderer>().Mesh = model;
      _buildings.push_back({building, building.Position(), HalfOf(*model)});
    }
  }
  const Sight sight = PresentSight();
  for (Building& building : _buildings) building.Height = sight.HeightOf(building);
  PerformanceTrace::Attributes how = PerformanceTrace::Player();
  how.emplace_back("success", "True");
  PerformanceTrace::Stop(LOAD_TRACE, how);
}

void MapCreatorDrone::SetLight() const {
  const TownColours colours = MapTheme::CurrentColours();
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  settings.FogStart = 50;
  settings.FogEnd = SIGHT;
}

MapCreatorDrone::Sight MapCreatorDrone::PresentSight() const {
  const auto eye = Engine::Camera::Main(GetWorld());
  const Vector3 creature = _creature ? _creature->Position() : Vector3(),
                from = eye ? eye->Owner().Position() : creature;
  return {creature, Flat(from - creature)};
}

void MapCreatorDrone::OnLateFrame() {
  const float most = RISING * GetWorld().Clock.Delta();
  const Sight sight = PresentSight();
  for (Building& building : _buildings) {
    building.Height += Engine::Clamp(sight.HeightOf(building) - building.Height, -most, most);
    building.Object->LocalScale.Y = std::max(building.Height, 0.01f);
    building.Object->SetActive(building.Height > LOWEST);
  }
}

}  // namespace Zal
