#include "ui/popups/popup_extension.h"

#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupExtension::ClosePopup() { PopupManager::Instance().Close(Owner()); }

}  // namespace Zal
