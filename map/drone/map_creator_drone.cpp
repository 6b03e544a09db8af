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
// Beside the way from the drone to the creature: up to where everything lies flat, and from where nothing bows.
constexpr float FLAT = 5, UPRIGHT = 13;
constexpr float RISING = 2.5f;  // of its height, a second
// Lower ones are gone: by night, their lit windows would lie on the ground like the teeth of a comb.
constexpr float LOWEST = 0.12f;
constexpr const char* LOAD_TRACE = "Map.LoadMap";

Vector3 Flat(Vector3 way) { return {way.X, 0, way.Z}; }

}  // namespace

// The drone sees nothing from within a house.
float MapCreatorDrone::Sight::HeightAt(Vector3 place) const {
  const Vector3 toPlace = Flat(place - Creature);
  const float along = Engine::Clamp01(toPlace.Dot(Way) / std::max(Way.Dot(Way), 1.0f));
  return Engine::Clamp01(((toPlace - Way * along).Length() - FLAT) / (UPRIGHT - FLAT));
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
      _buildings.push_back({building, building.Position()});
    }
  }
  const Sight sight = PresentSight();
  for (Building& building : _buildings) building.Height = sight.HeightAt(building.Place);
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
  for (auto& [building, place, height] : _buildings) {
    height += Engine::Clamp(sight.HeightAt(place) - height, -most, most);
    building->LocalScale.Y = std::max(height, 0.01f);
    building->SetActive(height > LOWEST);
  }
}

}  // namespace Zal
