// Which bundles are being loaded, and which were loaded or let go just now.
#pragma once
#include <deque>

#include "engine/interface/text.h"

namespace Zal {

class BundleOverlay : public Engine::Component {
 public:
  static constexpr double FadeTime = 15;  // seconds
  static constexpr size_t MaxLines = 30;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void OnFrame() override;
  void Add(const std::string& line);

  struct Line {
    std::string Text;
    double Time;
  };
  Engine::Ref<Engine::Text> _underWay, _latest;
  std::deque<Line> _lines;
  Engine::Listeners _listeners;
};

}  // namespace Zal
