#include "content/fonts/font_style_applier.h"

#include "content/fonts/font_manager.h"
#include "core/logging/log_wrapper.h"
#include "events/shell_events.h"

namespace Zal {

void UiTextFontStyleApplier::Describe(Engine::Fields& fields) {
  fields("Style", Style);
  fields("_text", _text, Engine::OnSameObject{});
}

void UiTextFontStyleApplier::OnCreated() {
  if (Style.empty())
    return LogWrapper::LogError("UiTextFontStyleApplier is missing its Style, Path: " + Path());
  _listeners.Add(EventDelegate::FontChange, this, &UiTextFontStyleApplier::UpdateFontStyle);
  UpdateFontStyle();
}

void UiTextFontStyleApplier::UpdateFontStyle() {
  if (!_text || !FontManager::IsValid()) return;
  _text->Font = FontManager::Instance().RequestFontStyle(Style);
}

void DynamicUiTextUpdater::Describe(Engine::Fields& fields) {
  fields("_text", _text, Engine::OnSameObject{});
  fields("_dynamicTextComponent", _dynamicText, Engine::OnSameObject{});
}

void DynamicUiTextUpdater::OnEnabled() {
  _listeners.Add(EventDelegate::FontChange, [this] { _dynamicText->UpdateText(); });
  _dynamicText->UpdateText();
}

}  // namespace Zal
