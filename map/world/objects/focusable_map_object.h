// An object on the map that the player can look at closely. While he looks at one thing, all others are hidden.
#pragma once
#include "map/world/objects/cooldown.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/objects/map_object_focus_spawner.h"
#include "map/world/objects/rotation.h"
#include "map/world/places/map_object_type.h"

namespace Zal {

class FocusableMapObject : public MapObjectControllerBase {
 public:
  bool isInteractive() const override;
  std::string EventId() const { return Location ? Location->EventId : ""; }

 protected:
  void OnCreated() override;
  void OnFirstFrame() override;
  void UpdateCullingState(Distance::Value newState) override;
  void Click() override;

  virtual MapObjectType Type() const = 0;
  // Shows the view, and what frames it.
  virtual void Focus() = 0;
  virtual void LeaveFocus() = 0;

 private:
  void OnFocusOpened(const std::string& locationId, MapObjectType type,
                     const Engine::Ref<Engine::SceneObject>& sender);
  void OnFocusClosed(const std::string& locationId, MapObjectType type);
  bool Is(const std::string& locationId, MapObjectType type) const;
};

}  // namespace Zal
