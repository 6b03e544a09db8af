// Keep a text in the font and the language that the player reads. For screens to come: only their test uses them.
#pragma once
#include "base/localisation/dynamic_text.h"
#include "engine/interface/text.h"

namespace Zal {

// Sets the text beside it in a style: one of assets/data/FontStyleObjectData, such as "font_title". Texts of
// templates need none for the usual styles (font_styles.h).
class UiTextFontStyleApplier : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Style;
  void UpdateFontStyle();

 private:
  void OnCreated() override { UpdateFontStyle(); }
  Engine::Ref<Engine::Text> _text;
};

// Shows what the DynamicText beside it makes of its pattern, and asks it again in a new language.
class DynamicUiTextUpdater : public Engine::Component, public Orvex::ILocalizable {
 public:
  void Describe(Engine::Fields& fields) override;
  void UpdateText(const std::string& text) override { _text->SetText(text); }

 private:
  void OnEnabled() override;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Orvex::DynamicText> _dynamicText;
};

}  // namespace Zal
