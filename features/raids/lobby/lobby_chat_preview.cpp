#include "features/raids/lobby/lobby_chat_preview.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/lobby_events.h"
#include "features/raids/lobby/emote_pictures.h"
#include "features/raids/lobby/lobby_controller.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float BUTTON_WIDTH = 210, GAP = 20, WIDTH = 992;

}  // namespace

void LobbyChatPreview::Describe(Engine::Fields& fields) {
  fields("_openChatButton", _openChatButton);
  fields("_unread", _unread);
  fields("_textMessagePreview", _textMessagePreview);
}

void LobbyChatPreview::ArrangeTemplate() {
  PlacePart(*_openChatButton, {0, 0, BUTTON_WIDTH, HEIGHT});
  _unread->PutOn(*_openChatButton, {CallToActionId::LobbyChatMessages});
  PlacePart(*_textMessagePreview, {BUTTON_WIDTH + GAP, 0, WIDTH - BUTTON_WIDTH - GAP, HEIGHT});
  StyleLabel(*_textMessagePreview, 34, Engine::TextAlignment::Left);
  _textMessagePreview->Owner().Add<EmotePictures>();
}

void LobbyChatPreview::SetLobby(LobbyController& lobby) { _lobby = lobby; }

// What was said in the last lobby is over.
void LobbyChatPreview::OnCreated() { CallToActionHelper::ClearCategory(CallToActionId::LobbyChatMessages); }

void LobbyChatPreview::OnEnabled() {
  SetLabel(*_openChatButton, Localize("IDS_LOBBY_CHAT"));
  _listeners.Add(EventDelegate::LobbyPopupChatMessageReceivedEvent, this, &LobbyChatPreview::Show);
  _listeners.Add(_openChatButton->Clicked, [this] {
    _textMessagePreview->SetText("");
    PopupLobbyChat::Open(*_lobby);
  });
}

void LobbyChatPreview::Show(const Ptr<LobbyMessage>& message) {
  if (PopupManager::Instance().IsPopupOpen(PopupLobbyChat::POPUP_ID) || message->WasSentByCurrentPlayer())
    return;
  const std::string name = GamerIdProvider::GetPseudoFromGamerId(message->GetSenderGamerId());
  _textMessagePreview->SetText(name + ": " + PopupLobbyChat::TextOf(*message));
}

}  // namespace Zal
