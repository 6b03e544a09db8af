#include "engine/interface/input_field.h"

#include "base/values/text.h"
#include "base/values/utf8.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/fonts/fonts.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"

namespace Engine {

void InputField::Describe(Fields& fields) {
  fields("_text", _text);
  fields("_characterLimit", CharacterLimit);
  fields("_contentType", Content);
  fields("_multiLine", HasManyLines);
  fields("_readOnly", IsReadOnly);
  fields("_textComponent", TextComponent, LeftEmpty{});
  fields("_placeholder", Placeholder, LeftEmpty{});
  Changed.Describe("_onValueChanged", fields);
  Ended.Describe("_onEndEdit", fields);
  Selectable::Describe(fields);
}

void InputField::Set(const std::string& text, bool notifies) {
  const std::string allowed = Allowed(text);
  if (allowed == _text) return;
  _text = allowed;
  _isAllSelected = false;
  if (_keyboard) _keyboard->Text = _text;
  ShowText();
  if (notifies) Changed.Raise(_text);
}

std::string InputField::Allowed(const std::string& text) const {
  std::string allowed;
  bool begins = false;  // a line that was pasted
  for (const char letter : text) {
    const bool isDigit = letter >= '0' && letter <= '9';
    const bool isSign = letter == '-' && allowed.empty();
    const bool isPoint = letter == '.' && !Contains(allowed, '.');
    if (Content == InputContent::WholeNumber && !isDigit && !isSign) continue;
    if (Content == InputContent::DecimalNumber && !isDigit && !isSign && !isPoint) continue;
    if (!HasManyLines && (letter == '\n' || letter == '\r')) {
      begins = !allowed.empty();
      continue;
    }
    // In a single line, the words of several stay apart.
    if (std::exchange(begins, false) && letter != ' ' && allowed.back() != ' ') allowed += ' ';
    allowed += letter;
  }
  return CharacterLimit > 0 ? Orvex::Utf16Prefix(allowed, CharacterLimit) : allowed;
}

void InputField::ShowText() {
  if (!TextComponent) TextComponent = Owner().GetBelow<Text>(Search::All);
  if (TextComponent) {
    const size_t length = Content == InputContent::Password ? Orvex::Utf16Length(_text) : 0;
    TextComponent->HasTags = false;
    TextComponent->SetText(length ? std::string(length, '*') : _text);
  }
  if (Placeholder) Placeholder->SetEnabled(_text.empty());
}

void InputField::OnEnabled() {
  Selectable::OnEnabled();
  ShowText();
}

// --- Focus and typing

void InputField::LoseFocus() {
  InterfaceInput& input = InterfaceInput::Of(GetWorld());
  if (input.Selected().Get() == &Owner()) input.Select(nullptr);
}

void InputField::OnPointerClick(const PointerEvent&) {
  _isAllSelected = false;
  if (IsInteractable()) Focus();
}
void InputField::OnSelect() {
  Selectable::OnSelect();
  _isFocused = !IsReadOnly && IsInteractable();
  if (_isFocused) OpenKeyboard();
}
void InputField::OnDeselect() {
  Selectable::OnDeselect();
  CloseKeyboard();
  _isAllSelected = false;
  if (std::exchange(_isFocused, false)) Ended.Raise(_text);
}

void InputField::OpenKeyboard() {
  KeyboardOptions options;
  options.IsMultiline = HasManyLines;
  options.IsSecure = Content == InputContent::Password;
  options.CharacterLimit = CharacterLimit;
  _keyboard = GetWorld().Get<Device>().Keyboard.Open(_text, options);
}

void InputField::CloseKeyboard() {
  OnScreenKeyboard& keyboard = GetWorld().Get<Device>().Keyboard;
  if (_keyboard && keyboard.Entry() == _keyboard) keyboard.Close();
  _keyboard = nullptr;
}

void InputField::OnDisabled() {
  Selectable::OnDisabled();
  CloseKeyboard();
  _isFocused = _isAllSelected = false;
}

// Follows what the player types on the device's keyboard.
void InputField::OnFrame() {
  if (!_keyboard) return;
  const Ptr<KeyboardEntry> keyboard = _keyboard;
  SetText(keyboard->Text);
  keyboard->Text = _text;
  if (keyboard->Status != KeyboardStatus::Visible) LoseFocus();
}

void InputField::OnTextTyped(const std::string& text) {
  if (!_isFocused) return;
  if (!_isAllSelected) return SetText(_text + text);
  const std::string before = _text;
  _isAllSelected = false;  // also when the same is typed again
  SetText(text);
  // What isn't allowed here, or by those who hear of it, replaces nothing.
  if (!_text.empty()) return;
  SetText(before);
  SelectAll();
}
void InputField::OnBackspace() {
  if (!_isFocused || _text.empty()) return;
  if (_isAllSelected) return SetText("");
  // What is invisible goes with what it follows.
  std::string_view rest = _text;
  char32_t last = 0;
  do {
    size_t end = rest.size() - 1;
    while (end > 0 && (rest[end] & 0xC0) == 0x80) end--;
    std::string_view character = rest.substr(end);
    last = Orvex::TakeCharacter(character);
    rest = rest.substr(0, end);
  } while (!rest.empty() && IsInvisible(last));
  SetText(std::string(rest));
}
void InputField::OnSubmit() {
  if (HasManyLines) return OnTextTyped("\n");
  LoseFocus();
}

}  // namespace Engine
