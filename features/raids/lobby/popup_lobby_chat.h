// The quick chat of a raid's lobby: nobody types, everybody chooses from ready-made sentences and emotes, and may address
// one of the others.
#pragma once
#include "commands/raids/lobby_data.h"
#include "data/records/battles/raid_lobby_chat_data.h"
#include "engine/interface/image.h"
#include "features/raids/lobby/message_feed.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class LobbyController;

class PopupLobbyChat : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLobbyChat";
  static constexpr Key<Ref<LobbyController>> LOBBY_CONTROLLER_KEY = "LOBBY_CONTROLLER_KEY";
  static constexpr int32_t MAINMENU_INDEX_FOR_EMOTES = 6;

  static void Open(LobbyController& lobby);
  // What a message says, without its sender.
  static std::string TextOf(const LobbyMessage& message);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static std::string TextOfKey(const std::string& locId);

  // --- What is said
  void Add(const LobbyMessage& message);
  void SendMessage();
  bool IsInCooldown() const;

  // --- Composing
  void ShowMenu(int32_t menu);
  std::string LabelOf(int32_t choice) const;
  void ShowColour(int32_t choice, bool isShown);
  void Choose(int32_t choice);
  void ShowPlayers();
  void TogglePlayer(size_t place);
  void TakeBack();
  void ShowPreview();

  Ref<Engine::Image> _background;
  Ref<Text> _title;
  Ref<MessageFeed> _chatBox;
  Ref<Text> _sentencePreview;
  std::vector<Ref<Button>> _playerTags, _choices;
  std::vector<Ref<PreviewImageLoader>> _colours;  // of the choices
  Ref<Button> _backButton, _sendButton, _takeBackButton, _closeButton;

  Ref<LobbyController> _lobby;
  int32_t _menu = 0;                      // 0 for the main one, then as RaidLobbyChatData counts
  std::string _chosen;                    // a sentence's key, or "emote_" and its place in the tray
  std::vector<Ptr<LobbyPlayer>> _others;  // who can be addressed
  Ptr<LobbyPlayer> _tagged;
  bool _wasTaggedLast = false;  // and not the sentence
};

}  // namespace Zal
