// The screen of a raid's lobby. LobbyController does what happens in it; LobbyManager opens it.
#pragma once
#include "core/params/parameter_key.h"
#include "features/raids/lobby/lobby_controller.h"

namespace Zal {

class PopupLobby : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobby";
  static constexpr Key<Ptr<LobbyData>> LOBBY_STORAGE_KEY = "LOBBY_STORAGE_KEY";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFirstFrame() override;

 private:
  static constexpr const char* BLOCKER_ID = "Popup Lobby";

  Ref<Engine::Image> _background;
  Ref<LobbyController> _lobbyController;
};

}  // namespace Zal
