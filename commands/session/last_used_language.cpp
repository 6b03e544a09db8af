/*
 * Ties the request that reports the player's language to its id. The key "llk" carries it in both
 * directions, and is optional in neither.
 */
#include "commands/session/last_used_language.h"

#include "commands/framework/command_ids.h"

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

}  // namespace Zal
