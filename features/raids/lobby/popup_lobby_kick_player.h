// Asks the lobby's owner whether somebody is to leave, and shows who it is. Whoever opens it names the player, and the lobby
// by its LobbyLoopUUID.
#pragma once
#include "commands/raids/lobby_messages.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class PopupLobbyKickPlayer : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobbyKickPlayer";
  static constexpr Key<Ptr<LobbyPlayer>> PLAYER_KEY = "lu";
  static constexpr Key<std::string> LOBBY_KEY = "lbatq";

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnButtonYes();

  Ref<Text> _title;
  Ref<PreviewImageLoader> _gamerIcon;
  Ref<Text> _gamerName;
  Ref<Button> _yesButton, _closeButton;
  Ptr<LobbyPlayer> _lobbyPlayer;
  std::string _lobbyLoopUuid;
};

}  // namespace Zal
