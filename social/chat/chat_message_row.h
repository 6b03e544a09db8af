// One message in the chat: what a player says, on his side of the screen, or what has happened in the alliance.
#pragma once
#include <functional>

#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"
#include "net/services/chat_client.h"
#include "ui/widgets/movements.h"

namespace Zal {

class ChatMessageRow : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 992;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Answers its height; 0 for what isn't shown.
  float Show(const Engine::Ptr<OrvexNet::ChatMessage>& message);
  // It springs up before the player.
  void Arrive() { Start(PopIn(*_bubble->Owner().Parent(), 0, 0.5f)); }
  const Engine::Ptr<OrvexNet::ChatMessage>& Message() const { return _message; }
  // Somebody else's message was tapped.
  std::function<void(const Engine::Ptr<OrvexNet::ChatMessage>&)> Tapped;

  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  float ShowNotice();
  float ShowText();
  float Place(const std::string& head, const std::string& text, float left, float width);

  Engine::Ref<Engine::GradientImage> _bubble;
  Engine::Ref<Engine::Text> _sender, _time, _content;
  Engine::Ptr<OrvexNet::ChatMessage> _message;
};

}  // namespace Zal
