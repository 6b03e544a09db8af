#include "ui/popups/generic/purchase_cover.h"

#include "engine/scene/world.h"
#include "events/store_events.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

struct OpenPopup {
  OpenPopup() { PopupManager::Instance().Show(PopupIapLoading::POPUP_ID); }
  ~OpenPopup() {
    if (!PopupManager::IsValid()) return;
    PopupManager::Instance().Close(PopupIapLoading::POPUP_ID);
    EventDelegate::FireCloseIapLoading();
  }
  OpenPopup(const OpenPopup&) = delete;
  OpenPopup& operator=(const OpenPopup&) = delete;
};

struct PresentPopup {
  std::weak_ptr<const OpenPopup> Popup;
};

}  // namespace

PurchaseCover::PurchaseCover() {
  auto& present = Engine::World::Current().Get<PresentPopup>().Popup;
  auto popup = present.lock();
  if (!popup) present = popup = std::make_shared<const OpenPopup>();
  _popup = popup;
}

}  // namespace Zal
