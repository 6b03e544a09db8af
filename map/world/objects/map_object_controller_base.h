// The base of what makes an object on the map work: hears of taps and of the player's distance, and hides what is too
// far away.
#pragma once
#include "engine/physics/collider.h"
#include "map/world/objects/map_object_distance_check.h"
#include "map/world/objects/map_object_location.h"

namespace Zal {

class MapObjectFocusSpawner;

class MapObjectControllerBase : public Engine::Component, public Engine::IPressListener {
 public:
  Engine::Event<> Clicked;
  // Where it stands. Subclasses find it out.
  Engine::Ref<MapObjectLocation> Location;

  // Out of range without a distance check.
  Distance::Value GetDistanceState() const;
  virtual bool IsInRange() const;
  // The player's map has objects of this kind (data/records/map/map_layer_data.h).
  virtual bool IsLayerActive() const { return true; }
  // A tap on the object counts.
  virtual bool isInteractive() const;
  // As if the player had tapped the object, wherever his finger is.
  void ForceFocus();

 protected:
  // Overrides of these call them, too.
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // Four times a second while it is enabled.
  virtual void Execute() {}
  virtual void UpdateCullingState(Distance::Value newState);
  virtual void RangeChanged() {}
  // What a tap leads to.
  virtual void Click() { Clicked.Raise(); }

  Engine::Ref<MapObjectDistanceCheck> _mapObjDistance;
  Engine::Ref<MapObjectFocusSpawner> _mapObjectSpawner;
  bool _isFocused = false;  // the player looks at it closely

 private:
  void OnClicked() final;
  void InternalRangeChanged(Distance::Value newState);
};

}  // namespace Zal
