/*
 * Gives the calls that found, edit, delete and report a guild their JSON names, their one-letter
 * codes and their checks. Bodies are held against limits on ids, texts, icons and location codes,
 * and the first breach throws. For refusals, each failure enumeration has a table of codes, and
 * most have a table of texts in the same order. So an enumerator, its code and its text have to
 * move together.
 */
#include "net/services/alliance_founding.h"

#include "net/services/refusals.h"

namespace OrvexNet {

using Engine::EnumerationName;
using Engine::Optional;

// The argument is not read; its type alone picks the overload. Here "l" is 4,
// CountryCodeIsNotAllowed.
std::span<const EnumerationName> NamesOf(CreateGuildResponse::FailureReason) {
  static constexpr EnumerationName NAMES[] = {{0, "a"}, {1, "c"}, {2, "d"}, {3, "g"}, {4, "l"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(EditGuildFailure) {
  // Codes mean something only within their own enumeration: "p" is LastAliasPending here, but
  // PendingValidation among the change states and PartiallyOutOfDate among the report failures.
  static constexpr EnumerationName NAMES[] = {{0, "o"}, {1, "m"}, {2, "p"}, {3, "a"},
                                              {4, "c"}, {5, "d"}, {6, "l"}, {7, "e"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(GetGuildChangeStateResponse::State) {
  static constexpr EnumerationName NAMES[] = {{0, "n"}, {1, "v"}, {2, "p"}, {3, "r"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(EditGuildSettingFailure) {
  // "n" is IsNotInGuild and "g" UserNotInGuild, two different refusals.
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "n"}, {2, "g"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(DeleteGuildFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "n"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(ReportGuildFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "o"}, {1, "p"}};
  return NAMES;
}

void CreateGuildBody::Describe(Engine::Fields& fields) {
  fields("guildAlias", GuildAlias);
  fields("guildDescription", GuildDescription);
  fields("guildIconId", GuildIconId);
  fields("guildLocationCode", LocationCode, Optional{});
  // Founding may set the guild's type at once. Later it changes through EditGuildSettingBody, as
  // EditGuildBody has no such field.
  fields("type", Type, Optional{});
}

void CreateGuildResponse::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId, Optional{});
  fields("failureReasonCode", Failure, Optional{});
}

void EditGuildBody::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("guildAlias", GuildAlias);
  fields("guildDescription", GuildDescription);
  fields("guildIconId", GuildIconId);
  fields("guildLocationCode", LocationCode, Optional{});
}

void GetGuildChangeStateResponse::Describe(Engine::Fields& fields) {
  fields("currentGuildAliasChangeState", Alias);
  fields("currentGuildDescriptionChangeState", Description);
}

void EditGuildSettingBody::Describe(Engine::Fields& fields) {
  fields("type", Type);
  fields("guildId", GuildId);
}

void DeleteGuildBody::Describe(Engine::Fields& fields) { fields("guildId", GuildId); }

void ReportGuildBody::Describe(Engine::Fields& fields) {
  fields("offenderGuildId", OffenderGuildId);
  fields("category", Category);
  fields("guildAlias", GuildAlias);
  fields("guildDescription", GuildDescription);
  // The doubled n belongs to the name on the wire, though the member is spelt with one.
  fields("additionnalInformation", AdditionalInformation, Optional{});
}

// --- Checks

namespace {

void ValidateIcon(int64_t iconId) {
  // This is 9007199254740991. A double holds every whole number up to there, but 2^53 + 1 would be
  // rounded to 2^53.
  constexpr int64_t HIGHEST = (int64_t(1) << 53) - 1;  // that JSON readers keep exactly
  if (iconId < 0 || iconId > HIGHEST)
    throw Engine::FormatError(
        Orvex::Format("A valid guild icon Id between 0 to {0} must be provided.", HIGHEST));
}

void ValidateCreation(const CreateGuildBody& body) {
  GuildTexts::ValidateAlias(body.GuildAlias);
  GuildTexts::ValidateDescription(body.GuildDescription);
  ValidateIcon(body.GuildIconId);
  // A missing code and an empty one both have length 0 and pass. Otherwise size() counts bytes:
  // "FRA" passes, "FR" throws.
  const size_t length = body.LocationCode.value_or("").size();
  if (length != 0 && length != 3)
    throw Engine::FormatError("A valid guild location code must be exactly 3 characters.");
}

// The same limits on texts and icon as at founding, after the id of the guild that is to change.
void ValidateEdit(const EditGuildBody& body) {
  ValidateGuildId(body.GuildId);
  GuildTexts::ValidateAlias(body.GuildAlias);
  GuildTexts::ValidateDescription(body.GuildDescription);
  ValidateIcon(body.GuildIconId);
}

const Validator<CreateGuildBody> CREATION(&ValidateCreation);
const Validator<EditGuildBody> EDIT(&ValidateEdit);
const Validator<DeleteGuildBody> DELETION([](const DeleteGuildBody& body) { ValidateGuildId(body.GuildId); });

// The texts follow the order of CreateGuildResponse::FailureReason: index 3 is
// PlayerAlreadyInAGuild in both. A text put in the middle would shift those after it.
constexpr std::string_view NOT_CREATED[] = {"GuildAliasAlreadyExist", "AliasContainsUnallowedCharacter",
                                            "DescriptionContainsUnallowedCharacter", "PlayerAlreadyInAGuild",
                                            "CountryCodeIsNotAllowed"};
constexpr std::string_view NOT_EDITED[] = {"NoUpdateRemaining",       "IsNotAuthorized",
                                           "LastAliasPending",        "AliasAlreadyExists",
                                           "AliasUnallowedCharacter", "DescriptionUnallowedCharacter",
                                           "InvalidCountryCode",      "TooManyChangesRefused"};
// Index 0 belongs to IsNotAuthorized, index 1 to IsNotInGuild.
constexpr std::string_view NOT_DELETED[] = {
    "The caller is not the guild master or does not have the guild permission to do this action.",
    "The caller is not in a guild."};
constexpr std::string_view NOT_REPORTED[] = {
    "No guild found or the reported alias / description has already been changed.",
    "The Alias or (exclusively) the Description is out of date."};

// Each table is a template argument of Refuse, so every response gets a function of its own. That
// needs arrays with static storage, which is why they stand at namespace scope.
const Validator<CreateGuildResponse> CREATED(&Refuse<NOT_CREATED>);
const Validator<EditGuildResponse> EDITED(&Refuse<NOT_EDITED>);
const Validator<DeleteGuildResponse> DELETED(&Refuse<NOT_DELETED>);
const Validator<ReportGuildResponse> REPORTED(&Refuse<NOT_REPORTED>);

}  // namespace

}  // namespace OrvexNet
