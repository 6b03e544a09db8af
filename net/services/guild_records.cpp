#include "net/services/guild_records.h"

#include "base/values/text.h"
#include "engine/core/contains.h"

namespace OrvexNet {

namespace {

bool IsLetterOrDigit(char letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
         (letter >= 'a' && letter <= 'z');
}
bool IsAllowedInAlias(std::string_view character) {
  return character == " " || (character.size() == 1 && IsLetterOrDigit(character[0]));
}
bool IsAllowedInDescription(std::string_view character) {
  constexpr std::string_view SIGNS = "!\"#'()*+,-./:;?@", ACCENTED = "àèìòùÀÈÌÒÙáéíóúýÁÉÍÓÚÝâêîôûÂÊÎÔÛ";
  if (character.size() == 1) return IsAllowedInAlias(character) || Engine::Contains(SIGNS, character[0]);
  return character.size() == 2 && Engine::Contains(ACCENTED, character);
}

std::string Keep(const std::string& text, bool (*isAllowed)(std::string_view)) {
  std::string kept;
  for (size_t first = 0; first < text.size();) {
    size_t next = first + 1;
    while (next < text.size() && (text[next] & 0xC0) == 0x80) next++;
    const auto character = std::string_view(text).substr(first, next - first);
    if (isAllowed(character)) kept += character;
    first = next;
  }
  return kept;
}

bool HasTooManySpaces(const std::string& text) {
  return text.starts_with(' ') || text.ends_with(' ') || Engine::Contains(text, "  ");
}

template <class Validate>
std::optional<GuildTextFault> FaultOf(Validate validate, const std::string& text) {
  try {
    validate(text);
  } catch (const GuildTextException& exception) {
    return exception.Fault;
  }
  return std::nullopt;
}

}  // namespace

void GuildTexts::ValidateAlias(const std::string& alias) {
  using Orvex::Format;
  const auto fail = [](const std::string& message, GuildTextFault fault) {
    throw GuildTextException(message, fault);
  };
  if (alias.empty()) fail("Guild alias is null or empty.", GuildTextFault::TooSmall);
  if (KeepAllowedInAlias(alias) != alias)
    fail(Format("Guild alias \"{0}\" has invalid characters.", alias), GuildTextFault::InvalidCharacters);
  if (HasTooManySpaces(alias))
    fail(Format("Guild alias \"{0}\" has too many spaces.", alias), GuildTextFault::TooManySpaces);
  if (alias.size() < SHORTEST_ALIAS)
    fail(Format("Guild alias \"{0}\" is too short, minimum is {1}.", alias, SHORTEST_ALIAS),
         GuildTextFault::TooSmall);
  if (alias.size() > LONGEST_ALIAS)
    fail(Format("Guild alias \"{0}\" is too long, maximum is {1}.", alias, LONGEST_ALIAS),
         GuildTextFault::TooLong);
}

void GuildTexts::ValidateDescription(const std::string& description) {
  using Orvex::Format;
  if (KeepAllowedInDescription(description) != description)
    throw GuildTextException(Format("Guild description \"{0}\" has invalid characters.", description),
                             GuildTextFault::InvalidCharacters);
  if (HasTooManySpaces(description))
    throw GuildTextException(Format("Guild description \"{0}\" has too many spaces.", description),
                             GuildTextFault::TooManySpaces);
  if (size_t(Orvex::Utf16Length(description)) > LONGEST_DESCRIPTION)
    throw GuildTextException(
        Format("Guild description \"{0}\" is too long, maximum is {1}.", description, LONGEST_DESCRIPTION),
        GuildTextFault::TooLong);
}

std::optional<GuildTextFault> GuildTexts::FaultOfAlias(const std::string& alias) {
  return FaultOf(&ValidateAlias, alias);
}
std::optional<GuildTextFault> GuildTexts::FaultOfDescription(const std::string& description) {
  return FaultOf(&ValidateDescription, description);
}
std::string GuildTexts::KeepAllowedInAlias(const std::string& alias) {
  return Keep(alias, &IsAllowedInAlias);
}
std::string GuildTexts::KeepAllowedInDescription(const std::string& description) {
  return Keep(description, &IsAllowedInDescription);
}

void ValidateGuildId(int64_t guildId) {
  if (guildId < 1) throw Engine::FormatError(Orvex::Format("Guild Id {0} is invalid.", guildId));
}

}  // namespace OrvexNet
