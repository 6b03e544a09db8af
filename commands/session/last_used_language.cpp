#include "commands/session/last_used_language.h"

#include "events/settings_events.h"

namespace Zal {

namespace {
const SfcCommand<SetLastUsedLanguage_Request> SET_LAST_LANGUAGE(CommandIds::SET_LAST_LANGUAGE);
}

void SetLastUsedLanguage_Response::Describe(Fields& fields) {
  fields("llk", LanguageKey);
  Command_Response_Results::Describe(fields);
}

void SetLastUsedLanguage_Request::Describe(Fields& fields) {
  fields("llk", LanguageKey);
  SfcRequestFor::Describe(fields);
}

void SetLastUsedLanguage_Dispatcher::Fill(SetLastUsedLanguage_Request& request) {
  request.LanguageKey = Arguments().getParam<std::string>("llk");
}

void SetLastUsedLanguage_Dispatcher::CommandCallBack(const Ptr<SetLastUsedLanguage_Response>& response) {
  if (response && response->Ok) EventDelegate::OnSetLastLanguage(response);
}

}  // namespace Zal
