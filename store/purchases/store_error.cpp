#include "store/purchases/store_error.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "session/login/error_code.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void ShowStoreError(std::string_view messageKey, Callback<> help, std::string_view titleKey,
                    std::string_view helpKey, const std::string& errorCode) {
  std::string message = Localize(messageKey);
  ErrorMessageFormatter::AddErrorCode(message, errorCode, "");
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupStoreError::TITLE_KEY, Localize(titleKey));
  parameters->addParam(PopupStoreError::MESSAGE_KEY, message);
  if (help) parameters->addParam(PopupStoreError::CALLBACK_KEY, std::move(help));
  if (!helpKey.empty()) parameters->addParam(PopupStoreError::ACTION_TEXT_KEY, Localize(helpKey));
  PopupManager::Instance().Show(PopupStoreError::POPUP_ID, parameters);
}

}  // namespace Zal
