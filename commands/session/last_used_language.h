// Tells the server in which language the player plays, for what it writes to him by itself.
#pragma once
#include "commands/framework/messages.h"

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

}  // namespace Zal
