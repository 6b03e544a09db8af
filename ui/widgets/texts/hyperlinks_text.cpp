#include "ui/widgets/texts/hyperlinks_text.h"

#include "content/audio/audio_manager.h"
#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void HyperlinksText::Describe(Engine::Fields& fields) {
  fields("_text", _text, Engine::OnSameObject{});
  fields("_willColorChangeOnHover", WillColorChangeOnHover);
  fields("_hoverColor", HoverColor);
  fields("_willOpenInGameLink", WillOpenInGameLink);
}

void HyperlinksText::OnLateFrame() {
  const int32_t link = _text->LinkAt(Engine::InterfaceInput::Of(GetWorld()).Position());
  if (link != _currentLink) ChangeCurrentLink(link);
}

void HyperlinksText::ChangeCurrentLink(int32_t link) {
  // A new text has its own colours, and perhaps other links.
  if (!_originalColors.empty() && _text && _text->GetText() == _colouredText) {
    const int32_t first = _text->Link(_currentLink).FirstCharacter;
    for (size_t i = 0; i < _originalColors.size(); i++)
      _text->SetCharacterColour(first + int32_t(i), _originalColors[i]);
  }
  _originalColors.clear();
  _currentLink = link;
  if (link < 0 || !WillColorChangeOnHover) return;
  _colouredText = _text->GetText();
  const Engine::TextLink& hovered = _text->Link(link);
  for (int32_t i = 0; i < hovered.CharacterCount; i++) {
    _originalColors.push_back(_text->CharacterColour(hovered.FirstCharacter + i));
    _text->SetCharacterColour(hovered.FirstCharacter + i, HoverColor);
  }
}

void HyperlinksText::OnPointerClick(const Engine::PointerEvent& event) {
  const int32_t link = _text->LinkAt(event.Position);
  if (link < 0) return;
  const std::string address = _text->Link(link).Id;
  AudioManager::Instance().PlayGenericUiTapSound();
  if (WillOpenInGameLink) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(URL_KEY, address);
    PopupManager::Instance().Show(WEB_LINK_POPUP, parameters);
  } else {
    GetWorld().Get<Engine::Device>().Requests.OpenAddress(address);
  }
  OnLinkOpened(address);
}

}  // namespace Zal
