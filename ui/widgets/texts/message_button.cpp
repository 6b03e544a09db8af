#include "ui/widgets/texts/message_button.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "engine/scene/world.h"

namespace Zal {

// --- A message

void MessageButton::Describe(Engine::Fields& fields) {
  fields("_button", _button);
  fields("_titleText", _titleText);
  fields("_bodyText", _bodyText);
}

void MessageButton::ArrangeTemplate() {
  _titleText->Owner().SetParent(&_button->Owner(), Engine::KeepPlace::Local);
  _titleText->Rect().Stretch(16);
  auto& column = Sibling<Engine::VerticalLayoutGroup>();
  column.ControlsChildWidth = column.ExpandsChildWidth = column.ControlsChildHeight = true;
  column.Spacing = 12;
  Sibling<Engine::SizeFitter>();
}

void MessageButton::OnEnabled() {
  _listeners.Add(_button->Clicked, this, &MessageButton::ToggleContent);
  _bodyText->Owner().SetActive(_isOpen);
}

void MessageButton::ToggleContent() {
  _isOpen = !_isOpen;
  _bodyText->Owner().SetActive(_isOpen);
}

// --- A warning

void RewardWarningBanner::SetText(const std::string& text) {
  _text->SetText(text);
  Owner().SetActive(!text.empty());
}

// --- A tip

void DynamicRandomLocalization::Describe(Engine::Fields& fields) {
  fields("_text", _text, Engine::OnSameObject{});
  fields("_locKeys", LocKeys);
}

void DynamicRandomLocalization::UpdateText() {
  if (LocKeys.empty())
    return LogWrapper::LogWarning("The text \"" + Path() + "\" hasn't available localization");
  const int32_t chosen = GetWorld().Random.Range(0, static_cast<int32_t>(LocKeys.size()));
  _text->SetText(Localize(LocKeys[size_t(chosen)]));
}

}  // namespace Zal
