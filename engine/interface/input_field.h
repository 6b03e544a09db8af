// A field that the player types into, at its end. A tap gives it the focus and opens the device's keyboard.
//
// Changed is raised with each change of the text, by typing or by code; SetTextSilently doesn't raise it.
// Ended is raised when the player is done: with the return key, unless that begins a new line, or by leaving the field.
#pragma once
#include <string>

#include "engine/interface/selectable.h"
#include "engine/interface/widget_event.h"

namespace Engine {

struct KeyboardEntry;

enum class InputContent { Standard, WholeNumber, DecimalNumber, Password };

class InputField : public Selectable, public ClickHandler, public KeyHandler {
 public:
  void Describe(Fields& fields) override;

  const std::string& GetText() const { return _text; }
  void SetText(const std::string& text) { Set(text, true); }
  void SetTextSilently(const std::string& text) { Set(text, false); }
  WidgetEvent<const std::string&> Changed;
  WidgetEvent<const std::string&> Ended;

  // In 16-bit units; 0 is no limit. Texts are cut to it.
  int32_t CharacterLimit = 0;
  InputContent Content = InputContent::Standard;
  bool HasManyLines = false;
  bool IsReadOnly = false;

  bool IsFocused() const { return _isFocused; }
  void Focus() { Select(); }
  void LoseFocus();
  // What is typed next replaces the whole text.
  void SelectAll() { _isAllSelected = _isFocused && !_text.empty(); }
  bool IsAllSelected() const { return _isAllSelected; }

  // Where the text is shown, and what is shown instead while it is empty.
  Ref<Text> TextComponent;
  Ref<Graphic> Placeholder;

  void OnPointerClick(const PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;
  void OnTextTyped(const std::string& text) override;
  void OnBackspace() override;
  void OnSubmit() override;

 protected:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void OpenKeyboard();
  void CloseKeyboard();
  void Set(const std::string& text, bool notifies);
  std::string Allowed(const std::string& text) const;
  void ShowText();

  std::string _text;
  bool _isFocused = false, _isAllSelected = false;
  Ptr<KeyboardEntry> _keyboard;
};

}  // namespace Engine
