#include "ui/popups/generic/popup_info.h"

#include "core/params/callback.h"
#include "data/records/resources/resource_type_data.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupInfo::Tell(const std::string& title, const std::string& message) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE_KEY, title);
  parameters->addParam(MESSAGE_KEY, message);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_message", _message);
  fields("_closeButton", _closeButton);
}

void PopupInfo::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _message->SetText(parameters.getParam(MESSAGE_KEY));
  _picture->ShowOrHide(parameters.getParam(PICTURE_KEY));
  CloseOnClick(_closeButton, parameters.getParam(CLOSE_BUTTON_KEY));
  if (const auto escape = parameters.getParam(ESCAPE_ACTION_KEY)) SetBackAction(escape);
}

}  // namespace Zal
