// Tells the server in which language the player plays, for what it writes to him by itself.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class SetLastUsedLanguage_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string LanguageKey;
};

class SetLastUsedLanguage_Request : public SfcRequestFor<SetLastUsedLanguage_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string LanguageKey;  // such as "en-US"
};

class SetLastUsedLanguage_Dispatcher : public NetworkCommand<SetLastUsedLanguage_Request> {
 public:
  explicit SetLastUsedLanguage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_LAST_LANGUAGE) {}

 protected:
  void Fill(SetLastUsedLanguage_Request& request) override;
  void CommandCallBack(const Ptr<SetLastUsedLanguage_Response>& response) override;
};

}  // namespace Zal
