// Makes popups known by their ids. Each folder lists its own in its setup (core/setup/setup.h):
//
//   const Setup GENERIC_POPUPS([](Engine::World& world) {
//     DefinePopup<PopupInfo>(world);
//   });
#pragma once
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

// Gives a popup's template what every popup has: its canvas over the screens, and the look of a dialog.
void AddPopupParts(Engine::SceneObject& root);

template <class T>
void DefinePopup(Engine::World& world, std::string_view popupId = T::POPUP_ID) {
  world.Get<Engine::Templates>().Define(std::string(popupId), [](Engine::SceneObject& root) {
    root.Add<T>();
    AddPopupParts(root);
  });
}

// The same for a popup that is a whole screen, and not a dialog.
void AddScreenPopupParts(Engine::SceneObject& root);

template <class T>
void DefineScreenPopup(Engine::World& world, std::string_view popupId = T::POPUP_ID) {
  world.Get<Engine::Templates>().Define(std::string(popupId), [](Engine::SceneObject& root) {
    AddScreenPopupParts(root);
    root.Add<T>();
  });
}

}  // namespace Zal
