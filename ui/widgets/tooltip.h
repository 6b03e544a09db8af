// Explains a part of the screen in a bubble beside it. The next touch closes it.
//
//   _listeners.Add(_shieldButton->Clicked, [this] { Tooltip::Show(*_shieldButton, title, text); });
//
//   fields("_shieldHint", _shieldHint, OnSameObject{});       // a Ref<TooltipTrigger> on the part itself:
//   _shieldHint->SetText(title, text);                        // explains it while it is held
#pragma once
#include "engine/interface/text.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class Tooltip : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The title may be empty. Only one tooltip is shown at a time: this one replaces any other.
  static void Show(const Engine::Component& target, const std::string& title, const std::string& text);
  static void Hide();

 protected:
  // For tooltips that show more than words: what they are put on, and what brings one beside its target.
  static Engine::SceneObject& ScreenOf(const Engine::Component& target);
  void Explain(const Engine::Component& target, const std::string& title, const std::string& text);

 private:
  virtual float LeastWidth() const { return 0; }
  void OnEnabled() override;
  void PlaceBeside(const Engine::Rectangle& target);

  Engine::Ref<Engine::Text> _title, _description;
};

class TooltipTrigger : public HoldEventTrigger {
 public:
  void SetText(std::string title, std::string text) { _title = std::move(title), _text = std::move(text); }
  // Until the next touch.
  void Explain() const { Tooltip::Show(*this, _title, _text); }

 private:
  void OnCreated() override;

  std::string _title, _text;
};

}  // namespace Zal
