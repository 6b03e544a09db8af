// Types a text letter by letter, as a character of the tutorial speaks. Raises EventDelegate::TypingTextEnded
// when all of it is there.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/interface/text.h"

namespace Zal {

class TextTeletype : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void StartTypingText(const std::string& text);
  // Shows the rest at once.
  void Skip();
  bool IsTyping() const { return _typing.IsRunning(); }

  float TypingSpeedByCharacterInSeconds = 0.03f;
  Engine::Ptr<AudioEvent> TypingSound;  // may be none

 private:
  void OnDisabled() override { Skip(); }
  Engine::Routine Type();
  void ShowCharacters(size_t count);

  Engine::Ref<Engine::Text> _textTarget;
  std::vector<Engine::Colour> _colours;  // of each character, once it is shown
  size_t _shown = 0;
  Engine::RoutineHandle _typing;
};

}  // namespace Zal
