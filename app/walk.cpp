#include "app/walk.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "base/values/numbers.h"
#include "base/values/time.h"
#include "engine/core/error.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr const char* PLACE = "WalkEndedAt";  // "LATITUDE LONGITUDE"
constexpr OrvLatLng LONDON{51.511, -0.085};

bool IsOnEarth(const OrvLatLng& place) { return std::abs(place.Lat) <= 85 && std::abs(place.Lng) <= 180; }

}  // namespace

Walk::Walk(Engine::World& world)
    : _world(world), _place(LONDON), _begin(double(Orvex::DateTime::UtcNow().ToUnixMilliseconds()) / 1000) {
  std::istringstream last(world.Get<Engine::Preferences>().GetText(PLACE));
  OrvLatLng place;
  if (last >> place.Lat >> place.Lng && IsOnEarth(place)) _place = place;
  Tell();
  _listeners.Add(EventDelegate::TeleportEvent, [this](const OrvLatLng& there) {
    Appear(there);
    Tell();
  });
}

void Walk::Replay(const std::string& file) {
  std::ifstream lines(file);
  if (!lines) throw Engine::ArgumentError("The track " + file + " can't be read.");
  _track.clear();
  for (std::string line; std::getline(lines, line);) {
    if (line.empty() || line.starts_with('#')) continue;
    std::istringstream words(line);
    Point point{};
    const bool isPoint =
        words >> point.Seconds >> point.Place.Lat >> point.Place.Lng && IsOnEarth(point.Place);
    if (!isPoint || (!_track.empty() && point.Seconds <= _track.back().Seconds))
      throw Engine::ArgumentError("The track " + file + " doesn't lead on at \"" + line + "\".");
    _track.push_back(point);
  }
  if (_track.empty()) throw Engine::ArgumentError("The track " + file + " is empty.");
  _place = _track.front().Place;
  _begin += _time - _track.front().Seconds;
  _time = _track.front().Seconds;
  _nextFix = _time;
}

void Walk::GoTo(Engine::Vector2 screen) {
  const auto camera = Engine::Camera::Main(_world);
  if (!camera || !RadarManager::IsValid() || !RadarManager::Instance().HasMapService()) return;
  constexpr double LAG = 50;  // metres, by which the map may be behind him
  const OrvLatLng& shown = RadarManager::Instance().GetCurrentPlayerLatLng();
  if (Engine::InterfaceInput::Of(_world).ObjectAt(screen) ||
      GeolocUtils::DistanceInMeter(shown, _place) > LAG)
    return;
  const Engine::Vector2 size = Engine::InterfaceSystem::Of(_world).ScreenSize;
  const Engine::Ray ray = camera->ViewRay({screen.X / size.X, screen.Y / size.Y});
  if (ray.Direction.Y >= 0) return;  // the sky
  const Vector3 ground = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
  _goal = RadarManager::Instance().MapService().FromVector3ToLatLng(ground);
}

void Walk::Appear(const OrvLatLng& place) {
  _goal.reset();
  _track.clear();
  _place = place;
}

void Walk::Step(float seconds) {
  _time += seconds;
  if (_track.empty()) {
    Move(seconds);
  } else {
    FollowTrack();
  }
  if (_time < _nextFix) return;
  _nextFix = std::max(_nextFix + 1, _time);
  Tell();
}

void Walk::Move(float seconds) {
  const MapProjection here(_place);
  if (_keys != Engine::Vector2()) {
    _goal.reset();
    // Ahead is where the camera looks.
    const auto camera = Engine::Camera::Main(_world);
    const Vector3 forward = camera ? camera->Owner().Forward() : Vector3(0, 0, 1);
    const Vector3 ahead = Vector3(forward.X, 0, forward.Z).Normalised(), right(ahead.Z, 0, -ahead.X);
    const Vector3 way = (right * _keys.X + ahead * _keys.Y).Normalised();
    _place = here.ToPlace(way * (SPEED * seconds));
  } else if (_goal) {
    const Vector3 way = here.ToScene(*_goal);
    const float step = SPEED * seconds;
    if (way.Length() <= step) {
      _place = *_goal;
      _goal.reset();
    } else {
      _place = here.ToPlace(way.Normalised() * step);
    }
  }
}

void Walk::FollowTrack() {
  const auto next =
      std::ranges::find_if(_track, [this](const Point& point) { return point.Seconds > _time; });
  if (next == _track.end()) {
    _place = _track.back().Place;
    // From here on he goes where he likes.
    _track.clear();
    _goal.reset();
  } else if (next != _track.begin()) {
    const Point &from = *(next - 1), &to = *next;
    const double share = (_time - from.Seconds) / (to.Seconds - from.Seconds);
    const MapProjection start(from.Place);
    _place = start.ToPlace(start.ToScene(to.Place) * static_cast<float>(share));
  }
}

void Walk::Tell() {
  Engine::LocationFix fix;
  fix.Latitude = static_cast<float>(_place.Lat);
  fix.Longitude = static_cast<float>(_place.Lng);
  fix.HorizontalAccuracy = fix.VerticalAccuracy = 5;
  // By the walk's own time: however fast it is played, he keeps his pace.
  fix.Timestamp = _begin + _time;
  _world.Get<Engine::Device>().Location.SetPosition(fix);
  std::ostringstream place;
  place.precision(10);
  place << _place.Lat << ' ' << _place.Lng;
  _world.Get<Engine::Preferences>().SetText(PLACE, place.str());
}

}  // namespace Zal
