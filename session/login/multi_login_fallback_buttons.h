// Lets the player choose how to log in, on the loading screen: a button for each method that this device has.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace OrvexNet {
class LoginService;
}

namespace Zal {

class MultiLoginFallbackButtons : public Engine::Component {
 public:
  Engine::Event<OrvexNet::LoginService&> Chosen;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void ShowFallbackButtons();
  void HideFallbackButtons();
  // A method was chosen, and is being tried.
  void SetInputBlocked(bool isBlocked);

 private:
  void OnDestroyed() override { SetShown(false); }
  static void SetShown(bool isShown);

  struct Method {
    std::string_view Identifier, TextKey;
    Engine::Ref<Engine::Button> MultiLoginFallbackButtons::* Button;
  };
  static const std::vector<Method>& Methods();
  void Choose(std::string_view identifier);
  static std::string LabelOf(const Method& method);

  Engine::Ref<Engine::Text> _selectLoginMethodText;
  Engine::Ref<Engine::Button> _googleButton;
  Engine::Ref<Engine::Button> _facebookButton;
  Engine::Ref<Engine::Button> _gameCenterButton;
  Engine::Ref<Engine::Button> _appleButton;
  Engine::Ref<Engine::Button> _visitorButton;
};

}  // namespace Zal
