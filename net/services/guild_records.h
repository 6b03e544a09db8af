// What the calls about alliances share.
#pragma once
#include <map>

#include "engine/fields/fields.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

// Whether a player comes in at once, or asks first.
enum class GuildType : int32_t { Open, Closed };

// An answer that says what went wrong, if anything.
template <class Reason>
struct GuildAnswer : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("failureReasonCode", Failure, Engine::Optional{}); }
  std::optional<Reason> Failure;
};

enum class GuildTextFault : int32_t { TooSmall, TooLong, InvalidCharacters, TooManySpaces };
class GuildTextException : public Engine::FormatError {
 public:
  GuildTextException(const std::string& message, GuildTextFault fault) : FormatError(message), Fault(fault) {}
  const GuildTextFault Fault;
};
struct GuildTexts {
  static constexpr size_t SHORTEST_ALIAS = 5, LONGEST_ALIAS = 25, LONGEST_DESCRIPTION = 140;
  // These two throw a GuildTextException when an alliance can't have such a text.
  static void ValidateAlias(const std::string& alias);
  static void ValidateDescription(const std::string& description);
  // None for a text that is valid.
  static std::optional<GuildTextFault> FaultOfAlias(const std::string& alias);
  static std::optional<GuildTextFault> FaultOfDescription(const std::string& description);
  // The same text without the characters that it can't have.
  static std::string KeepAllowedInAlias(const std::string& alias);
  static std::string KeepAllowedInDescription(const std::string& description);
};
void ValidateGuildId(int64_t guildId);

}  // namespace OrvexNet
