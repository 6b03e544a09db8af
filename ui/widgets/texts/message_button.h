// Small parts that say something: a message that unfolds, a warning, a tip.
#pragma once
#include "core/util/localize.h"
#include "engine/interface/button.h"
#include "engine/interface/input_field.h"
#include "engine/interface/text.h"

namespace Zal {

// A button that unfolds a message below itself.
class MessageButton : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetTitleText(const std::string& title) { _titleText->SetText(title); }
  void SetBodyText(const std::string& body) { _bodyText->SetText(body); }
  void ToggleContent();

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _titleText, _bodyText;
  bool _isOpen = false;
};

// Says what is special about a reward.
class RewardWarningBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_text", _text, Engine::OnSameObject{}); }
  // Without a text it isn't seen, and takes no room.
  void SetText(const std::string& text);
  void SetTextFromLocKey(std::string_view locId) { SetText(Localize(locId)); }

 private:
  Engine::Ref<Engine::Text> _text;
};

// Shows one of several texts, chosen when it is first seen.
class DynamicRandomLocalization : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> LocKeys;
  void UpdateText();

 private:
  void OnFirstFrame() override { UpdateText(); }
  Engine::Ref<Engine::Text> _text;
};

// A longer text that the player writes, such as the reason of a report.
class TamrikKeyboard : public Engine::InputField {
 public:
  TamrikKeyboard() {
    HasManyLines = true;
    CharacterLimit = 200;
  }
  // Takes the device's keyboard away.
  void Close() { LoseFocus(); }
};

}  // namespace Zal
