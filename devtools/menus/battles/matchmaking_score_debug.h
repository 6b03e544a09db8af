// Tells developers which scores a search for an opponent allows just now. There once, and in every scene.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/text.h"

namespace Zal {

class MatchmakingScoreDebug : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_scores", _scores); }
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Ref<Engine::Text> _scores;
  Engine::Listeners _listeners;
};

}  // namespace Zal
