// The player's conversation with those who help players. Whoever answers there can also delete the account.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "commands/framework/messages.h"

namespace Zal {

struct SupportMessage {
  void Describe(Fields& fields);
  bool IsFromPlayer = false;
  int64_t Time = 0;  // milliseconds since 1970
  std::string Text;  // from the desk, a localisation key
};

class SupportConversation_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<SupportMessage> Messages;
  // Among which the player is asked to choose now: localisation keys.
  std::vector<std::string> Answers;
  int32_t UnreadCount = 0;
  // This was his last message: the session has ended, and nothing is left of him.
  bool IsAccountDeleted = false;
};

class GetSupportConversation_Request : public SfcRequestFor<SupportConversation_Response> {
 public:
  void Describe(Fields& fields) override;
  // He opens the desk, and reads it all. What he had begun there before doesn't count any more.
  bool IsOpened = false;
  // He is still there, and reads what has come since.
  bool IsRead = false;
};

// Sent again as it was, it stands there once. Earlier clients give it no number.
class WriteToSupport_Request : public SfcRequestFor<SupportConversation_Response>, public IOperationRequest {
 public:
  void Describe(Fields& fields) override;
  std::string Text;
  // The answer that he has chosen; empty when he wrote himself.
  std::string Answer;
  // What brings him, such as DELETE_ACCOUNT; empty for anything else.
  std::string Topic;
  // What helps to help him, as far as he lets the desk know: by its name.
  std::map<std::string, std::string> Facts;

  static constexpr const char* DELETE_ACCOUNT = "delete_account";
  static constexpr size_t LONGEST_TEXT = 1000;
};

struct SupportAnswers {
  static constexpr const char* KEEP_ACCOUNT = "IDS_ACCOUNT_DELETE_HELPSHIFT_2";
  static constexpr const char* DELETE_ACCOUNT = "IDS_ACCOUNT_DELETE_HELPSHIFT_3";
  // The word that the player writes to confirm it, in any of the game's languages, and exactly so.
  static bool IsConfirmation(std::string_view text);
};

}  // namespace Zal
