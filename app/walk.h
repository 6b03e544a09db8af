// Where the device of this machine's player is. He walks by the arrow keys, to where he clicks with the right
// button, or along a recorded track. The location service hears of it each second. He begins where he stood when
// the game ended.
#pragma once
#include <string>
#include <vector>

#include "engine/core/listeners.h"
#include "engine/math/vector.h"
#include "engine/scene/forward.h"
#include "map/geo/map_projection.h"

namespace Zal {

class Walk {
 public:
  static constexpr float SPEED = 12 / 3.6f;  // metres a second: fast, but nobody takes it for driving

  explicit Walk(Engine::World& world);

  // A track of lines "SECONDS LATITUDE LONGITUDE", in order. Throws ArgumentError for anything else.
  void Replay(const std::string& file);

  // As long as the keys are held: X to the right and Y ahead, each -1, 0 or 1. It ends the way to a place, but no track.
  void SetKeys(Engine::Vector2 keys) { _keys = keys; }
  // To what is seen at that point of the screen, in the units of touches. Nowhere when that is no part of the map, or the map
  // shows another place than his.
  void GoTo(Engine::Vector2 screen);
  void GoTo(const OrvLatLng& place) { _goal = place; }
  // Without a way there. Developers' menus have him do so, too.
  void Appear(const OrvLatLng& place);
  void Step(float seconds);

  const OrvLatLng& Place() const { return _place; }

 private:
  struct Point {
    double Seconds;
    OrvLatLng Place;
  };
  void Move(float seconds);
  void FollowTrack();
  void Tell();

  Engine::World& _world;
  OrvLatLng _place;
  std::optional<OrvLatLng> _goal;
  Engine::Vector2 _keys;
  std::vector<Point> _track;
  double _begin;  // seconds since 1970
  double _time = 0, _nextFix = 0;
  Engine::Listeners _listeners;
};

}  // namespace Zal
