// Lets a lobby's owner look for further players, and shows everybody whether he does.
#pragma once
#include "commands/raids/lobby_data.h"
#include "engine/interface/button.h"
#include "features/raids/lobby/lobby_search_status.h"
#include "ui/popups/popup.h"

namespace Zal {

class LobbyMatchmaking : public Engine::Component {
 public:
  static constexpr float HEIGHT = 90;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The lobby as it was, which may be none, and as it is now.
  void SetLobby(const Ptr<LobbyData>& former, const Ptr<LobbyData>& lobby);
  bool IsOn() const;
  Engine::Event<> Changed;

 private:
  void OnEnabled() override;
  void OnDestroyed() override;

  void PlaceStatus();
  void Refresh();
  void OnStartPressed();
  void OnCancelPressed();
  void TryToStart();
  void Stop();
  void OnLobbyFound(const Ptr<LobbyData>& found);
  Engine::Routine WaitForPlayer();

  Engine::Ref<Engine::Button> _autoFillEnabledButton, _autoFillCancelButton;
  Engine::Ref<LobbySearchStatus> _status;

  Ptr<LobbyData> _lobby;
  bool _isMine = false;
  bool _isStopping = false;  // or moving to a lobby that was found
  bool _isMoving = false;
  bool _isWaitingForPlayer = false;  // somebody has just joined, and may not be there yet
  Engine::RoutineHandle _wait;
};

}  // namespace Zal
