#include "session/login/multi_login_fallback_buttons.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_element.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/visitor.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

const std::vector<MultiLoginFallbackButtons::Method>& MultiLoginFallbackButtons::Methods() {
  using Self = MultiLoginFallbackButtons;
  static const std::vector<Method> METHODS = {
      {"Google", "IDS_GOOGLE_PLAY", &Self::_googlePlayButton},
      {"Facebook", "IDS_FACEBOOK", &Self::_facebookButton},
      {"GameCenter", "IDS_GAME_CENTER", &Self::_gameCenterButton},
      {"Apple", "IDS_APPLE_SIGNIN", &Self::_appleButton},
      {OrvexNet::Visitor::IDENTIFIER, "IDS_PLAY_AS_GUEST", &Self::_visitorButton}};
  return METHODS;
}

void MultiLoginFallbackButtons::Describe(Engine::Fields& fields) {
  fields("_selectLoginMethodText", _selectLoginMethodText);
  fields("_googlePlayButton", _googlePlayButton);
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
  for (const Method& method : Methods())
    (this->*method.Button)->Owner().Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
  Owner().SetActive(false);
}

void MultiLoginFallbackButtons::ShowFallbackButtons() {
  LoadingScreenManager::Instance().CloseLoadingScreen();
  EventDelegate::FireMultiLoginButtonShown();
  SetShown(true);
  SetInputBlocked(false);
  UIManager::Instance().FreeAllInputs();
  _selectLoginMethodText->SetText(Localize("IDS_CHOOSE_LOGIN"));
  const auto available =
      OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetAvailableLoginMethods();
  for (const Method& method : Methods()) {
    Engine::Button& button = *(this->*method.Button);
    button.Owner().SetActive(std::ranges::any_of(
        available, [&](const auto* service) { return service->Identifier() == method.Identifier; }));
    button.Owner().GetBelow<Engine::Text>(Engine::Search::All)->SetText(Localize(method.TextKey));
    button.Clicked.Clear();
    button.Clicked.Add([this, &method] { Choose(method.Identifier); });
  }
  Owner().SetActive(true);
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
