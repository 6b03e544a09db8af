// What somebody has said last in the alliance's chat, in the alliance's hub. A tap opens the chat.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"
#include "net/services/chat_client.h"

namespace Zal {

class GuildChatWidget : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr Engine::Vector2 SIZE{472, 190};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Show();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<Engine::Text> _timePlayerName, _mostRecent;
  // A lively chat changes it only now and then.
  bool _isDirty = true;
  float _cooldown = 0;  // seconds
};

}  // namespace Zal
