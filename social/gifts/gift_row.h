// A member's request for DNA: who asks for what, how much was given, and what the player can do about it. A tap on the picture
// tells about the creature.
#pragma once
#include "engine/interface/pointer_event.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "net/services/guild_gifts.h"
#include "ui/widgets/button_simple_states.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class GiftRow : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 224;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(Engine::Ptr<OrvexNet::GuildGift> gift);
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  void OnEnabled() override;
  void ShowProgress(const OrvexNet::GuildGift* before);
  void ShowNote();
  void ShowButton();
  void ExplainWhyNot() const;
  Engine::Routine Act();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<ResourcePreviewLoader> _preview;
  Engine::Ref<Engine::Text> _sender, _wish, _owned;
  Engine::Ref<Engine::Slider> _dnaBar;
  Engine::Ref<Engine::Text> _donated;
  Engine::Ref<ButtonSimpleStates> _giveButton;
  Engine::Ref<Engine::Button> _donatorsButton;

  Engine::Ptr<OrvexNet::GuildGift> _gift;
  Engine::RoutineHandle _growing;  // its bar
};

}  // namespace Zal
