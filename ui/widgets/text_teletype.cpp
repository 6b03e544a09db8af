#include "ui/widgets/text_teletype.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "events/shell_events.h"

namespace Zal {

void TextTeletype::Describe(Engine::Fields& fields) {
  fields("TextTarget", _textTarget, Engine::OnSameObject{});
  fields("TypingSpeedByCharacterInSeconds", TypingSpeedByCharacterInSeconds);
  fields("TypingSound", TypingSound);
}

void TextTeletype::ArrangeTemplate() { TypingSound = MakeScreenSound("Sfx_Typing"); }

void TextTeletype::OnEnabled() {
  _listeners.Add(EventDelegate::StartTyping, this, &TextTeletype::StartTypingText);
}

void TextTeletype::OnDisabled() {
  _listeners.Clear();
  Skip();
}

void TextTeletype::StartTypingText(const std::string& text) {
  _typing.Stop();
  _textTarget->SetText(text);
  _shown = 0;
  _colours.clear();
  for (int32_t i = 0; i < _textTarget->CharacterCount(); i++) {
    _colours.push_back(_textTarget->CharacterColour(i));
    _textTarget->SetCharacterColour(i, _colours[i].WithAlpha(0));
  }
  _typing = Start(Type());
}

void TextTeletype::Skip() {
  if (!IsTyping()) return;
  _typing.Stop();
  ShowCharacters(_colours.size());
  EventDelegate::FireTypingEnded();
}

void TextTeletype::ShowCharacters(size_t count) {
  for (; _shown < count; _shown++) {
    _textTarget->SetCharacterColour(static_cast<int32_t>(_shown), _colours[_shown]);
  }
}

// Blanks come with the letter before them.
Engine::Routine TextTeletype::Type() {
  for (size_t i = 0; i < _colours.size(); i++) {
    if (i > 0 && _textTarget->Shown().Characters[i].Code != ' ') {
      if (TypingSound) AudioManager::Instance().PlayAudioEventOneOff(TypingSound);
      co_await Engine::Seconds(TypingSpeedByCharacterInSeconds);
    }
    ShowCharacters(i + 1);
  }
  _typing = {};
  EventDelegate::FireTypingEnded();
}

}  // namespace Zal
