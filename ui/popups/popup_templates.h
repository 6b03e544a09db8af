// Makes popups known by their ids. Each room of popups lists its own in one function, which the game calls at
// its start:
//
//   void DefineGenericPopups(Templates& templates) {
//     DefinePopup<PopupInfo>(templates);
//   }
#pragma once
#include "engine/scene/template.h"

namespace Zal {

// Gives a popup's template what every popup has: its canvas over the screens, and the look of a dialog.
void AddPopupParts(Engine::SceneObject& root);

template <class T>
void DefinePopup(Engine::Templates& templates, std::string_view popupId = T::POPUP_ID) {
  templates.Define(std::string(popupId), [](Engine::SceneObject& root) {
    root.Add<T>();
    AddPopupParts(root);
  });
}

}  // namespace Zal
