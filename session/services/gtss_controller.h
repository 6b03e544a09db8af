// Brings players who want to do something together to one game server ("go to same server"). Clients take part by themselves
// while their players are in the main menu, and decline otherwise. EventDelegate::OnGtssSuccess or OnGtssError tells
// what came of it, unless the request was refused at once or cancelled, or the session is lost. Main thread.
//
//   GtssController::Instance().LaunchGtss({friendId});
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/game_state.h"
#include "net/auth/go_to_same_server.h"
#include "ui/shell/input_block.h"

namespace Zal {

enum class GtssState { Ready, Busy };

class GtssController : public ComponentSingleton<GtssController> {
 public:
  // The player waits until all have answered. Without accounts, nothing happens.
  void LaunchGtss(const std::vector<int64_t>& accounts);
  void CancelGtss();
  // Whether this client goes along when others ask it.
  void SetGtssState(GtssState state);

  // What the server has answered, for developers.
  Engine::Event<const std::string&> Answered;

 private:
  void Tell(const std::string& answer);
  void OnCreated() override;
  void Begin();
  void End();

  GtssState _state = GtssState::Busy;
  InputBlock _wait;
};

}  // namespace Zal
