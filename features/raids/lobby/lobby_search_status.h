// Tells in the lobby how its search for further players goes on, and how long the present part of it takes. To be seen only
// meanwhile. Developers read in which pool the lobby is, too.
#pragma once
#include "commands/raids/raid_matchmaking_messages.h"
#include "engine/interface/text.h"

namespace Zal {

class LobbySearchStatus : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_text", _text); }
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void OnStatusReceived(const Ptr<RaidMatchmakingStatus_Response>& status);

  Engine::Ref<Engine::Text> _text;
  std::string _said;
  bool _hasTimer = false;
};

}  // namespace Zal
