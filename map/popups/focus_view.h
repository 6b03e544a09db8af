// What the player sees of a thing on the map while he looks at it closely: its parts stand at the edges of the screen,
// and the thing itself between them. Where they stand is said in assets/layouts/, in a file of the popup's id.
//
//   DefineFocusView<RadarDinoFocusViewPopup>(world);   // in a folder's setup.cpp, in place of DefinePopup
#pragma once
#include "engine/scene/template.h"
#include "map/forward.h"
#include "ui/popups/popup.h"

namespace Zal {

class FocusView : public Popup {
 public:
  // The player's choice between metres and feet.
  static std::string TextOfDistance(int32_t metres);

 protected:
  // The bars of the map are away meanwhile, and the map hears no touches.
  void OnEnabled() override;
  void OnDisabled() override;
  // Tells the map that the view is over.
  void OnDestroyed() override;

  // What the view is about. The view closes by itself when it is gone, or the map is left.
  void Follow(const Ref<Engine::Component>& thing, std::string locationId, MapObjectType type);
  bool CloseWithoutThing();

 private:
  Ref<Engine::Component> _thing;
  std::string _locationId;
  MapObjectType _type{};
};

void AddFocusViewParts(Engine::SceneObject& root);

template <class T>
void DefineFocusView(Engine::World& world) {
  world.Get<Engine::Templates>().Define(std::string(T::POPUP_ID), [](Engine::SceneObject& root) {
    root.Add<T>();
    AddFocusViewParts(root);
  });
}

}  // namespace Zal
