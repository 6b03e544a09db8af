// The device's on-screen keyboard, which shows and edits one text at a time. Tests type into it; the keys of a
// real keyboard go to the field itself.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/ptr.h"

namespace Engine {

enum class KeyboardStatus { Visible, Done, Canceled, LostFocus };

struct KeyboardOptions {
  bool Autocorrects = true;
  bool IsMultiline = false;
  bool IsSecure = false;
  std::string Placeholder = {};
  // In 16-bit units; 0 for none.
  int32_t CharacterLimit = 0;
};

// One text being typed. The game may change the text while it is.
struct KeyboardEntry {
  std::string Text;
  KeyboardOptions Options;
  KeyboardStatus Status = KeyboardStatus::Visible;
};

class OnScreenKeyboard {
 public:
  // The entry that was open before loses the focus.
  Ptr<KeyboardEntry> Open(std::string text, KeyboardOptions options = {}) {
    Close();
    return _entry = New<KeyboardEntry>(KeyboardEntry{std::move(text), std::move(options)});
  }
  // Ends the entry: as the player does with the keyboard's own buttons, or by turning to something else.
  void Close(KeyboardStatus how = KeyboardStatus::LostFocus) {
    if (_entry) _entry->Status = how;
    _entry = nullptr;
  }

  bool IsVisible() const { return _entry != nullptr; }
  // What is being typed, or none.
  const Ptr<KeyboardEntry>& Entry() const { return _entry; }

 private:
  Ptr<KeyboardEntry> _entry;
};

}  // namespace Engine
