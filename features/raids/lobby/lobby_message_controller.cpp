#include "features/raids/lobby/lobby_message_controller.h"

#include <algorithm>

#include "core/util/localize.h"
#include "events/lobby_events.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

std::string LobbyMessageController::TextOf(const LobbyMessage& message) {
  if (message.ContainsPseudoInformation())
    return Localize(message.LocId, {GamerIdProvider::GetPseudoFromGamerId(message.GetSenderGamerId())});
  if (message.Parameters.size() == 1) return Localize(message.LocId, {message.Parameters.front()});
  return Localize(message.LocId);
}

void LobbyMessageController::SetSystemMessages(const LobbyData::Messages& messages) {
  for (const auto& message : messages) {
    if (message->MessageId <= _lastSeenMessageId) continue;
    _lastSeenMessageId = message->MessageId;
    if (!message->LocId.empty()) _feed->Add(TextOf(*message));
  }
}

void LobbyMessageController::SetChatMessages(const LobbyData::Messages& messages) {
  const bool isChatOpen = PopupManager::Instance().isPopupOpenAndActive(PopupLobbyChat::POPUP_ID);
  for (const auto& message : messages) {
    if (message->MessageId <= _lastSeenChatMessageId) continue;
    _lastSeenChatMessageId = message->MessageId;
    EventDelegate::FireLobbyPopupChatMessageReceivedEvent(message);
    if (isChatOpen || message->WasSentByCurrentPlayer()) continue;
    CallToActionHelper::DispatchLobbyChatMessage(std::to_string(message->MessageId),
                                                 CallToActionHelper::IdType::LobbyChatMessages);
  }
}

}  // namespace Zal
