#include "content/fonts/font_style_applier.h"

#include "content/fonts/font_styles.h"
#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"

namespace Zal {

void UiTextFontStyleApplier::Describe(Engine::Fields& fields) {
  fields("Style", Style);
  fields("_text", _text, Engine::OnSameObject{});
}

void UiTextFontStyleApplier::UpdateFontStyle() {
  if (Style.empty())
    return LogWrapper::LogError("UiTextFontStyleApplier is missing its Style, Path: " + Path());
  if (_text) GetWorld().Get<FontStyles>().Apply(*_text, Style);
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
