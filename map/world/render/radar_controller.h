// Turns the map with the player's finger, or with his device. It also notices a new part of the day, which brings other
// creatures, another season, and another place far away, and asks the server what the player has caught so far. Main thread
// only.
#pragma once
#include <optional>

#include "data/framework/running_game.h"
#include "data/records/map/radar_setting.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Zal {

enum class MapRotationMode { Manual, Gyroscope };

class RadarController : public Engine::Component {
 public:
  static constexpr std::string_view ROTATION_MODE_KEY = "RotationMode";  // in the preferences

  void NextMapRotationMode();

  // By how many degrees a finger turns the map on its way between two points of the screen, whose middle is where the
  // player stands.
  static float AngleOf(Engine::Vector2 from, Engine::Vector2 to, Engine::Vector2 middle, float screenWidth);

 private:
  struct MapTime {
    DayMoment Moment{};
    int32_t WeekDay = 0;
    std::optional<RadarSceneSettingEnum> Season;  // none when nothing dresses the map up

    static MapTime Now();
    bool operator==(const MapTime&) const = default;
  };

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  void SetRotationMode(MapRotationMode mode);
  bool IsInteractive() const;
  void FollowFinger();
  void FollowHeading();
  void CheckTimeAndPlace();
  static void AskForCatches();

  MapRotationMode _rotationMode = MapRotationMode::Manual;
  std::optional<MapTime> _time;  // for which the map was made
  std::optional<Engine::Vector2> _lastTouch;
  bool _isFromMap = false;  // the latest touch began there
};

}  // namespace Zal
