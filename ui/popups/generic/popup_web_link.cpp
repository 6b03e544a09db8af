#include "ui/popups/generic/popup_web_link.h"

#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "engine/web/web_client.h"
#include "net/runtime/network_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupWebLink::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_url", _url);
  fields("_openButton", _openButton);
  fields("_closeButton", _closeButton);
}

namespace {

bool IsOnOwnServer(const std::string& url) {
  return OrvexNetWrapper::IsUsable() &&
         url.starts_with(OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl);
}

}  // namespace

bool PopupWebLink::ShowOwnPage(const std::string& url) {
  if (!IsOnOwnServer(url)) return false;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(URL_KEY, url);
  PopupManager::Instance().Show(POPUP_ID, parameters);
  return true;
}

void PopupWebLink::SetPopupParameters(const Parameters& parameters) {
  const auto url = parameters.getParam(URL_KEY);
  _url->SetText(url);
  CloseOnClick(_closeButton);
  if (IsOnOwnServer(url)) {
    SetLabel(*_openButton, Localize("IDS_RETRY"));
    _listeners.Add(_openButton->Clicked, [this, url] { Start(ShowPage(this, url)); });
    Start(ShowPage(this, url));
  } else {
    _title->SetText(Localize("IDS_WEB_LINK"));
    SetLabel(*_openButton, Localize("IDS_WEB_LINK_OPEN"));
    CloseOnClick(_openButton, [this, url] { GetWorld().Get<Engine::Device>().Requests.OpenAddress(url); });
  }
}

// The page's first line is its title.
Engine::Routine PopupWebLink::ShowPage(PopupWebLink* self, std::string url) {
  self->_title->SetText("");
  self->_openButton->Owner().SetActive(false);
  const Engine::WebResponse response =
      co_await self->GetWorld().Get<Engine::WebClient>().Send({.Url = url, .TimeoutSeconds = 10});
  if (response.Result != Engine::WebResult::Success) {
    self->_title->SetText(Localize("IDS_WEB_LINK_FAILED"));
    self->_openButton->Owner().SetActive(true);
    co_return;
  }
  const size_t end = response.Body.find('\n');
  self->_title->SetText(response.Body.substr(0, end));
  self->_url->SetText(end == std::string::npos ? "" : response.Body.substr(end + 1));
}

}  // namespace Zal
