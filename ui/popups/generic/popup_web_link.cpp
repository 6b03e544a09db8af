#include "ui/popups/generic/popup_web_link.h"

#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

void PopupWebLink::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_url", _url);
  fields("_openButton", _openButton);
  fields("_closeButton", _closeButton);
}

void PopupWebLink::SetPopupParameters(const Parameters& parameters) {
  const auto url = parameters.getParam<std::string>(URL_KEY);
  _title->SetText(Localize("IDS_WEB_LINK"));
  _url->SetText(url);
  SetLabel(_openButton, Localize("IDS_WEB_LINK_OPEN"));
  CloseOnClick(_closeButton);
  CloseOnClick(_openButton, [this, url] { GetWorld().Get<Engine::Device>().Requests.OpenAddress(url); });
}

}  // namespace Zal
