// Switches that are no toggles: something else decides whether they are on.
#pragma once
#include "ui/widgets/toggle_visual.h"

namespace Zal {

// Shows whether something is on, and in grey that this can't be changed now.
class ToggleState : public ToggleVisual {
 public:
  void Describe(Engine::Fields& fields) override;

  void SwitchState() { SetState(!IsOn()); }
  // One that is greyed becomes usable again, unless it is in that state already.
  void SetState(bool isOn);
  void SetInteractable(bool isInteractable);

 private:
  void OnFirstFrame() override { ToggleVisual::SetState(IsOn()); }

  Engine::Colour _toggleDisableColor{0.5f, 0.5f, 0.5f, 1};
  bool _isInteractable = true;
  // What was greyed, and its own colour.
  Engine::Ref<Engine::Graphic> _greyed;
  Engine::Colour _defaultInteractableColor;
};

// A button whose label says what it does next: "Mute" or "Unmute". Subclasses follow what it switches.
class ToggleButtonTextUpdater : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Localisation keys.
  std::string InactiveText, ActiveText;
  void Toggle(bool isActive);

 protected:
  virtual bool CheckIfActiveOnEnable() const = 0;
  virtual void Subscribe(Engine::Listeners& listeners) = 0;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Text> _buttonText;
};

// How the drone of the dart game is steered: each tap chooses the next way.
class DroneSettingToggle : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnChangeSetting();

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _settingText;
};

}  // namespace Zal
