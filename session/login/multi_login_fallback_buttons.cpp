#include "session/login/multi_login_fallback_buttons.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/leads_on.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/visitor.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "social/gamer_id_provider.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

const std::vector<MultiLoginFallbackButtons::Method>& MultiLoginFallbackButtons::Methods() {
  using Self = MultiLoginFallbackButtons;
  static const std::vector<Method> METHODS = {
      {"Google", "IDS_GOOGLE_PLAY", &Self::_googleButton},
      {"Facebook", "IDS_FACEBOOK", &Self::_facebookButton},
      {"GameCenter", "IDS_GAME_CENTER", &Self::_gameCenterButton},
      {"Apple", "IDS_APPLE_SIGNIN", &Self::_appleButton},
      {OrvexNet::Visitor::IDENTIFIER, "IDS_PLAY_AS_GUEST", &Self::_visitorButton}};
  return METHODS;
}

void MultiLoginFallbackButtons::Describe(Engine::Fields& fields) {
  fields("_selectLoginMethodText", _selectLoginMethodText);
  fields("_googleButton", _googleButton);
  fields("_facebookButton", _facebookButton);
  fields("_gameCenterButton", _gameCenterButton);
  fields("_appleButton", _appleButton);
  fields("_visitorButton", _visitorButton);
}

void MultiLoginFallbackButtons::ArrangeTemplate() {
  constexpr float WIDTH = 700;
  Owner().Add<Engine::Panel>();
  Owner().Add<Engine::Image>();
  _selectLoginMethodText->FontSize = 46;
  _selectLoginMethodText->IsBold = true;
  for (const Method& method : Methods()) {
    Engine::SceneObject& button = (this->*method.Button)->Owner();
    button.Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
    button.Add<Engine::LeadsOn>();
  }
  Owner().SetActive(false);
}

void MultiLoginFallbackButtons::ShowFallbackButtons() {
  LoadingScreenManager::Instance().CloseLoadingScreen();
  EventDelegate::FireMultiLoginButtonShown();
  SetShown(true);
  SetInputBlocked(false);
  UIManager::Instance().FreeAllInputs();
  _selectLoginMethodText->SetText(Localize("IDS_CHOOSE_LOGIN"));
  const auto credentials = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>();
  const auto available = credentials->GetAvailableLoginMethods();
  const std::string wayBack = credentials->GetWayBack().value_or(std::string(Methods().front().Identifier));
  for (const Method& method : Methods()) {
    Engine::Button& button = *(this->*method.Button);
    button.Owner().SetActive(std::ranges::any_of(
        available, [&](const auto* service) { return service->Identifier() == method.Identifier; }));
    button.Owner().Get<Engine::LeadsOn>()->SetEnabled(method.Identifier == wayBack);
    SetLabel(button, LabelOf(method));
    button.Clicked.Clear();
    button.Clicked.Add([this, &method] { Choose(method.Identifier); });
  }
  Owner().SetActive(true);
}

// Whoever plays as a guest reads whose game he goes on with.
std::string MultiLoginFallbackButtons::LabelOf(const Method& method) {
  if (method.Identifier != OrvexNet::Visitor::IDENTIFIER) return Localize(method.TextKey);
  const std::optional<int64_t> guest = OrvexNetWrapper::GetService<OrvexNet::Visitor>()->KnownAccount();
  if (!guest) return Localize(method.TextKey);
  const std::string name = GamerIdProvider::LastPseudoOnDevice(*guest);
  return name.empty() ? Localize("IDS_GO_ON_AS_GUEST") : Localize("IDS_GO_ON_AS", {name});
}

void MultiLoginFallbackButtons::Choose(std::string_view identifier) {
  const auto credentials = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>();
  if (OrvexNet::LoginService* const method = credentials->GetLoginMethod(identifier)) Chosen.Raise(*method);
}

void MultiLoginFallbackButtons::HideFallbackButtons() {
  SetShown(false);
  Owner().SetActive(false);
}

void MultiLoginFallbackButtons::SetShown(bool isShown) {
  if (LoginManager::IsValid()) LoginManager::Instance().IsFallbackScreenShown = isShown;
}

void MultiLoginFallbackButtons::SetInputBlocked(bool isBlocked) {
  for (const Method& method : Methods()) (this->*method.Button)->SetInteractable(!isBlocked);
}

}  // namespace Zal
