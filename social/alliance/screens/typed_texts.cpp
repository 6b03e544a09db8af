#include "social/alliance/screens/typed_texts.h"

#include "content/audio/audio_manager.h"
#include "core/util/localize.h"

namespace Zal {

using OrvexNet::GuildTextFault;
using OrvexNet::GuildTexts;

std::optional<GuildTextFault> MendAlias(Engine::InputField& input) {
  const std::string typed = input.GetText();
  const std::string mended = GuildTexts::KeepAllowedInAlias(typed).substr(0, GuildTexts::LONGEST_ALIAS);
  if (mended != typed) input.SetTextSilently(mended);
  return GuildTexts::FaultOfAlias(typed);
}

std::string ExplainFault(GuildTextFault fault, const std::string& typed, size_t longest) {
  // Who has only begun, or goes on after a blank, has done nothing wrong yet.
  const bool isUnderWay = fault == GuildTextFault::TooSmall || typed.ends_with(' ');
  if (!isUnderWay) AudioManager::Instance().PlayUnavailableChoiceSound();
  switch (fault) {
    case GuildTextFault::InvalidCharacters:
      return Localize("IDS_ERROR_UNSUPPORTED_CHARACTERS");
    case GuildTextFault::TooManySpaces:
      return Localize("IDS_ERROR_TOO_MANY_SPACES");
    case GuildTextFault::TooSmall:
      return Localize("IDS_ERROR_ALLIANCE_DESC_CHAR_MIN", {GuildTexts::SHORTEST_ALIAS});
    case GuildTextFault::TooLong:
      break;
  }
  return Localize("IDS_ERROR_ALLIANCE_DESC_CHAR_LIMIT", {longest});
}

}  // namespace Zal
