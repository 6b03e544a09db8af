#include "platform/consent/legal_panel.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "net/runtime/network_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr LegalPanel::Link ORVEX_LINKS[] = {{"IDS_PRIVACY_POLICY", "IDS_ORVEX_PRIVACY_POLICY_LINK"},
                                            {"IDS_TERM_OF_SERVICES", "IDS_ORVEX_TERM_OF_SERVICES_LINK"},
                                            {"IDS_PLAYSAFE", "IDS_PLAYSAFE_LINK"},
                                            {"IDS_FAIRPLAY", "IDS_FAIRPLAY_LINK"}};
constexpr LegalPanel::Link HALVERN_LINKS[] = {{"IDS_PRIVACY_POLICY", "IDS_HALVERN_PRIVACY_POLICY_LINK"}};
constexpr LegalPanel::Link GOOGLE_LINKS[] = {{"IDS_PRIVACY_POLICY", "IDS_GOOGLE_PRIVACY_LINK"},
                                             {"IDS_TERM_OF_SERVICES", "IDS_GOOGLE_TERM_OF_SERVICE_LINK"},
                                             {"IDS_LEGAL_NOTICES", "IDS_GOOGLE_LEGAL_NOTICES_LINK"}};

constexpr LegalPanel::Texts ORVEX{"IDS_ORVEX_LEGAL_NOTICES", "IDS_ORVEX_BY_PROCEEDING_LEGAL_ACCEPTATION",
                                  ORVEX_LINKS};
constexpr LegalPanel::Texts HALVERN{"IDS_HALVERN_LEGAL_NOTICE", "IDS_HALVERN_LEGAL_NOTICE_DESC",
                                    HALVERN_LINKS};
constexpr LegalPanel::Texts GOOGLE{"IDS_GOOGLE_LEGAL_NOTICES", "IDS_GOOGLE_BY_PROCEEDING_LEGAL_ACCEPTATION",
                                   GOOGLE_LINKS};

}  // namespace

OrvexLegal::OrvexLegal() : LegalPanel(ORVEX) {}
HalvernLegal::HalvernLegal() : LegalPanel(HALVERN) {}
GoogleLegal::GoogleLegal() : LegalPanel(GOOGLE) {}

void LegalPanel::Describe(Engine::Fields& fields) {
  fields("_legalTitle", _legalTitle);
  fields("_proceedingMessage", _proceedingMessage);
  fields("_linkButtons", _linkButtons, Engine::Count{static_cast<int>(_texts.Links.size())});
}

// They stand below one another.
void LegalPanel::ArrangeTemplate() {
  for (const auto& button : _linkButtons) button->Owner().Add<Engine::LayoutElement>().PreferredWidth = 270;
}

void LegalPanel::OnEnabled() {
  _legalTitle->SetText(Localize(_texts.Title));
  _proceedingMessage->SetText(Localize(_texts.Message));
  for (size_t i = 0; i < _linkButtons.size(); i++) {
    const Link& link = _texts.Links[i];
    SetLabel(*_linkButtons[i], Localize(link.Label));
    _listeners.Add(_linkButtons[i]->Clicked, [&link] { OpenLink(link.Address); });
  }
}

void LegalPanel::OpenLink(const char* address, const std::string& page) {
  const auto network = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupWebLink::URL_KEY, Localize(address, {network->RootUrl, page}));
  PopupManager::Instance().Show(PopupWebLink::POPUP_ID, parameters);
}

}  // namespace Zal
