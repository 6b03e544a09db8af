// Lines of text, the latest at the lower end. Who scrolls back has time to read before the end comes into view again.
#pragma once
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"

namespace Zal {

class MessageFeed : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // May have tags.
  void Add(const std::string& line);

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<Engine::ScrollView> _scrollRect;
  Engine::Ref<Engine::Text> _lines;
  std::string _text;
  float _untilReturn = 0;  // seconds
};

}  // namespace Zal
