#include "map/popups/focus_popup.h"

#include "engine/interface/canvas_group.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

void AddFocusPopupParts(Engine::SceneObject& root) {
  root.Add<Engine::Canvas>().SetSortingLayer("Popup");
  root.Add<Engine::CanvasGroup>();
  root.Add<UiCanvas>();
  root.Add<PopupInterface>();
  root.Add<PopupExtension>();
}

void FocusPopup::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::OnHideBottomHud(BlockerId());
}

void FocusPopup::OnDisabled() {
  Popup::OnDisabled();
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud(BlockerId());
}

void FocusPopup::OnDestroyed() { EventDelegate::OnCloseFocusMapObject(_locationId, ObjectType()); }

void FocusPopup::OnFrame() {
  const bool isMapShown = RadarManager::IsValid() && RadarManager::Instance().isMapActive();
  if (!isMapShown || !IsObjectThere()) ClosePopup();
}

}  // namespace Zal
