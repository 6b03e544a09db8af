// The way to those who help players: what is often asked, and a conversation. Others hear of it by
// EventDelegate::HelpShiftUserReply, once a message of the player's has arrived, and HelpShiftSessionEnded, when he leaves.
#pragma once
#include "commands/support/support_messages.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class SupportDesk : public ComponentSingleton<SupportDesk> {
 public:
  // The backend can switch the desk off.
  static bool IsEnabledByServer();

  // The desk's pages of questions and answers: all, or those about devices on which creatures can't be shown in the player's
  // surroundings.
  static void ShowFaq();
  static void ShowCameraFaq();
  // Asks first whether the desk may know the player's data, unless he was asked before. The text stands there as his first
  // message, for him to send.
  void ShowConversation(const std::string& text = "", const std::string& topic = "");

  bool HasUnreadMessages() const { return _unreadCount > 0; }
  // The mailbox hears of it.
  void SetUnreadCount(int32_t count);

 private:
  void OnCreated() override;
  Engine::Routine WatchMessages();

  int32_t _unreadCount = 0;
  Engine::RoutineHandle _watching;
};

}  // namespace Zal
