#include "ui/widgets/text_teletype.h"

#include <algorithm>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/fonts/font_styles.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"

namespace Zal {

void TextTeletype::Describe(Engine::Fields& fields) {
  fields("TextTarget", _textTarget, Engine::OnSameObject{});
  fields("TypingSpeedByCharacterInSeconds", TypingSpeedByCharacterInSeconds);
  fields("TypingSound", TypingSound);
}

void TextTeletype::ArrangeTemplate() {
  TypingSound = MakeScreenSound("Sfx_Typing");
  GetWorld().Get<FontStyles>().Apply(*_textTarget, FontStyles::STORY);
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
  EventDelegate::FireStartTypingText(text);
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

// Blanks come with the letter before them. On a slow device, several letters come with a frame.
Engine::Routine TextTeletype::Type() {
  const auto isAtBlank = [this] {
    return _shown < _colours.size() && _textTarget->Shown().Characters[_shown].Code == ' ';
  };
  size_t typed = 0;
  for (double time = 0; _shown < _colours.size(); time += GetWorld().Clock.Delta()) {
    const auto due = static_cast<size_t>(time / std::max(TypingSpeedByCharacterInSeconds, 0.001f)) + 1;
    for (; typed < due && _shown < _colours.size(); typed++) {
      ShowCharacters(_shown + 1);
      while (isAtBlank()) ShowCharacters(_shown + 1);
      const bool isHeard = TypingSound && typed + 1 >= due && due % 3 == 0;
      if (isHeard) AudioManager::Instance().PlayAudioEventOneOff(TypingSound);
    }
    if (_shown < _colours.size()) co_await Engine::NextFrame();
  }
  _typing = {};
  EventDelegate::FireTypingEnded();
}

}  // namespace Zal
