// The base of what frames an object on the map while the player looks at it closely: nothing lies over the object itself.
// The popup goes with the object, and with the map.
//
//   DefineFocusPopup<PopupSupplyDropFocusView>(world);   // in the folder's setup.cpp
#pragma once
#include "engine/scene/template.h"
#include "map/world/places/map_object_type.h"
#include "ui/popups/popup.h"

namespace Zal {

class FocusPopup : public Popup {
 protected:
  // Overrides call these, too.
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnFrame() override;

  // Says the names that the rest of the game is to know.
  virtual std::string BlockerId() const = 0;
  virtual MapObjectType ObjectType() const = 0;
  // The object is still there.
  virtual bool IsObjectThere() const = 0;

  // Where the object stands; set with the popup's parameters.
  std::string _locationId;
};

// Puts the popup's canvas over the screens, without anything behind its parts.
void AddFocusPopupParts(Engine::SceneObject& root);

template <class T>
void DefineFocusPopup(Engine::World& world) {
  world.Get<Engine::Templates>().Define(std::string(T::POPUP_ID), [](Engine::SceneObject& root) {
    root.Add<T>();
    AddFocusPopupParts(root);
  });
}

}  // namespace Zal
