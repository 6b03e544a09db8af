// Tells developers which scores a search for an opponent allows just now; "g" marks one at the server for matchmaking. There
// once, and in every scene.
#pragma once
#include "engine/interface/text.h"
#include "net/services/global_matchmaking.h"

namespace Zal {

class MatchmakingScoreDebug : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_scores", _scores); }
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void Show(const std::string& bracket, int64_t min, int64_t max, const std::string& self);

  Engine::Ref<Engine::Text> _scores;
  Engine::Ptr<OrvexNet::GlobalMatchmaking> _globalMatchmaking;
};

}  // namespace Zal
